/*
 * Keeps a list of the modules that can be loaded and a map of those that are. LoadModule looks a
 * path up in the list, brings the documents, makes the module and files it under its name.
 * Unloading takes it out of the map at once but keeps the object until UnloadLevel, which destroys
 * such objects first and then renews the level's states.
 */
#include "engine/module.h"

#include <algorithm>
#include <map>

#include "engine/document.h"
#include "engine/platform.h"

namespace engine {
namespace {

struct Entry {
  std::unique_ptr<Module> module;
  std::string documents;
  // Stays empty when another module had already brought the shared documents.
  std::vector<Object> roots;
};

std::vector<ModuleEntry>& Registry() {
  // Made on first use, as registrations run from static initialisers of other files, whose order
  // isn't fixed.
  static std::vector<ModuleEntry> registry;
  return registry;
}

std::vector<StateBase*>& States(Lifetime lifetime) {
  static std::map<Lifetime, std::vector<StateBase*>> states;
  return states[lifetime];
}

std::map<std::string, Entry, std::less<>> modules;
// A module may unload itself, or another whose code is still running. So they are only destroyed when the level goes.
std::vector<std::unique_ptr<Module>> unloaded;

}  // namespace

bool RegisterModule(ModuleEntry entry) {
  Registry().push_back(std::move(entry));
  return true;
}
const std::vector<ModuleEntry>& RegisteredModules() { return Registry(); }

// "/game/hall/room.cpp" gives "game/hall"; a name without a slash comes back whole.
std::string FolderOf(std::string_view sourceFile) {
  if (sourceFile.starts_with("/")) sourceFile.remove_prefix(1);
  return std::string(sourceFile.substr(0, sourceFile.rfind('/')));
}

Module* LoadModule(std::string_view path) {
  const auto& registry = RegisteredModules();
  const auto entry =
      std::find_if(registry.begin(), registry.end(), [=](const auto& known) { return known.path == path; });
  if (entry == registry.end()) {
    Trace("no module \"" + std::string(path) + "\"");
    return nullptr;
  }
  // Comes first, so that documents of the replaced module don't count as there and are loaded
  // again.
  UnloadModule(entry->name);
  // Modules that share a folder share its documents: the first one brings them.
  const std::string documents = entry->folder + " " + entry->renaming.to;
  const bool there = std::any_of(modules.begin(), modules.end(), [&](const auto& loaded) {
    return loaded.second.documents == documents && !loaded.second.roots.empty();
  });
  auto roots = there ? std::vector<Object>{} : LoadDocuments(entry->folder, entry->renaming);
  RunAs own(std::make_shared<OwnerToken>());  // what the module's constructor makes is already its own
  // In its constructor the module has no name yet and FindModule doesn't find it.
  auto module = entry->make();
  module->name_ = entry->name;
  Module* made = module.get();
  modules.insert_or_assign(entry->name, Entry{std::move(module), documents, std::move(roots)});
  return made;
}

void UnloadModule(std::string_view name) {
  const auto found = modules.find(name);
  if (found == modules.end()) return;
  found->second.module->GetOwner()->loaded = false;
  for (const Object& root : found->second.roots) root.Delete();
  unloaded.push_back(std::move(found->second.module));
  modules.erase(found);
}

Module* FindModule(std::string_view name) {
  const auto found = modules.find(name);
  return found == modules.end() ? nullptr : found->second.module.get();
}

// They live as long as the program.
StateBase::StateBase(Lifetime lifetime) { States(lifetime).push_back(this); }

void ResetStates(Lifetime lifetime) {
  for (StateBase* state : States(lifetime)) state->Reset();
}

void UnloadLevel() {
  while (!modules.empty()) UnloadModule(std::string(modules.begin()->first));
  // Before the reset, so that destructors still find the level's states.
  unloaded.clear();
  ResetStates(Lifetime::Level);
}

}  // namespace engine
