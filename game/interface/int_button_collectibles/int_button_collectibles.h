// Tells which of the twelve wooden toys was found: "1_2" is the second one of chapter 1.
#pragma once

#include <string>

namespace interface {

void CollectibleShow(const std::string& toy);

}  // namespace interface
