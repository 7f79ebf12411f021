// Modules are loaded by path, with the scene documents that lie in the folder of their code, and are gone at unload.
// A class that exists once for a loaded path derives from Module and is registered beside its code:
//   REGISTER_MODULE(SquareRoom, "assets/levels/level1/rm_square/mod_square", "rm_square");
// A module that is a namespace keeps its state in a PerLevel struct, which every level start makes afresh.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"
#include "engine/document.h"

namespace engine {

class Module {
 public:
  Module() : owner_(CurrentOwner()) {}
  virtual ~Module() = default;
  Module(const Module&) = delete;
  Module& operator=(const Module&) = delete;
  virtual void Init() {}

  const std::string& Name() const { return name_; }
  const Owner& GetOwner() const { return owner_; }

 private:
  friend Module* LoadModule(std::string_view path);
  std::string name_;
  Owner owner_;
};

// Loads the module's documents and makes the module, without calling Init. Loading a path again inside a running level
// replaces the module and its scene objects. An unknown path is traced and gives nullptr.
Module* LoadModule(std::string_view path);
void UnloadModule(std::string_view name);
Module* FindModule(std::string_view name);

// The module of that name as a T, or nullptr when it isn't loaded: if (auto* map = Loaded<IntMap>("int_map")) ...
template <class T>
T* Loaded(std::string_view name) {
  return dynamic_cast<T*>(FindModule(name));
}

// Runs a member function in the module's own name. A lambda among the arguments becomes the caller's Callback.
template <class T, class Result, class Base, class... Params>
Result Call(T* module, Result (Base::*function)(Params...), std::type_identity_t<Params>... args) {
  RunAs as(module->GetOwner());
  return (module->*function)(std::forward<Params>(args)...);
}

struct ModuleEntry {
  std::string path, name, folder;
  std::function<std::unique_ptr<Module>()> make;
  Renaming renaming = {};  // of a replay, whose folder is that of the scene itself
};
bool RegisterModule(ModuleEntry entry);
const std::vector<ModuleEntry>& RegisteredModules();

// The folder of a source file, as documents are found: "game/levels/level1/rm_square".
std::string FolderOf(std::string_view sourceFile);

#define REGISTER_MODULE(Class, path, name)                \
  [[maybe_unused]] static const bool registered_##Class = \
      ::engine::RegisterModule({path, name, ::engine::FolderOf(__FILE__), [] { return std::make_unique<Class>(); }})

// State of a namespace module. It is a plain struct with its start values; reach it with -> and never keep a pointer.
// PerLevel is made afresh by every level start, PerRun when the engine stops.
enum class Lifetime { Level, Run };
class StateBase {
 public:
  explicit StateBase(Lifetime lifetime);
  StateBase(const StateBase&) = delete;
  StateBase& operator=(const StateBase&) = delete;
  virtual void Reset() = 0;

 protected:
  ~StateBase() = default;
};
template <class State, Lifetime LIFETIME>
class StateOf final : public StateBase {
 public:
  StateOf() : StateBase(LIFETIME) {}
  State* operator->() { return state_.get(); }
  State& operator*() { return *state_; }
  void Reset() override { state_ = std::make_unique<State>(); }

 private:
  std::unique_ptr<State> state_ = std::make_unique<State>();
};
template <class State>
using PerLevel = StateOf<State, Lifetime::Level>;
template <class State>
using PerRun = StateOf<State, Lifetime::Run>;

// Asks for a level switch. It happens after the running callback returns: scene objects and modules go, every PerLevel
// state is made afresh, sounds stop, and then `start` runs. Subscriptions made outside modules stay.
void SwitchLevel(std::function<void()> start);

// For the engine itself: ends every module and makes the PerLevel states afresh.
void UnloadLevel();
void ResetStates(Lifetime lifetime);

}  // namespace engine
