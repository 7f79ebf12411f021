// Widgets and rules without a level: only the interface's nodes and a level node.
#pragma once

#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/widget.h"
#include "tests/game/game_test.h"

class InterfaceTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    level_ = engine::Create(engine::Kind::Group, "jorv_level_internal", engine::Stage());
    interface::Init();
    engine::Call(engine::LoadModule("assets/levels/common/mod_common_impl"), &engine::Module::Init);
  }

  engine::Object level_;
};
