// Glasses that show what the cold hides. They blink where there is something to see; elsewhere they say that there
// isn't.
#pragma once

#include <string>
#include <vector>

namespace interface {

// What is seen through them is a group of the room's document. To have looked is a step of the story.
struct VisorRoom {
  std::string layer = {};               // "rm_study_visor"
  std::string event = {};               // "clk_visor_study"
  std::vector<std::string> needs = {};  // steps before there is something to see
};
// When the room has opened.
void VisorShow(const VisorRoom& room = {});
// When the player leaves.
void VisorHide();

}  // namespace interface
