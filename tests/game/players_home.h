// A home for the player of one test, where documents are called as on a German machine.
#pragma once

#include <glib.h>

#include <fstream>

#include "tests/temp_folder.h"

class PlayersHome : public TempFolder {
 public:
  PlayersHome() {
    setenv("HOME", Path().c_str(), 1);
    setenv("XDG_CONFIG_HOME", Path().c_str(), 1);
    std::ofstream(*this / "user-dirs.dirs") << "XDG_DOCUMENTS_DIR=\"$HOME/Dokumente\"\n";
    g_reload_user_special_dirs_cache();
  }
};
