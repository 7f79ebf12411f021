// A started engine with the interface's nodes and a level node, on a clock that the test steps.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/engine.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/widget.h"

class InterfaceTest : public testing::Test {
 protected:
  void SetUp() override {
    engine::Start({.assets = ASSETS, .data = data_, .window = false, .sound = false});
    level_ = engine::Create(engine::Kind::Group, "jorv_level_internal", engine::Stage());
    interface::Init();
  }
  void TearDown() override {
    engine::Stop();
    std::filesystem::remove_all(data_);
  }

  static void Run(double seconds) {
    constexpr double STEP = 0.01;
    for (int i = 0; i < seconds / STEP - 0.5; ++i) engine::Tick(STEP);
  }

  engine::Object level_;

 private:
  const std::string data_ = testing::TempDir() + "interface_test";
};
