// A list of names that can be pressed, in columns from the left. Five columns are seen at a time, and arrows lead to
// the others. `type` is "room" or "progress", as in the names of the panel's objects.
#pragma once

#include <string>
#include <vector>

#include "engine/object.h"

namespace cheater {

class NameList {
 public:
  struct Row {
    std::string name;
    engine::Color color;
    engine::Callback press;
  };
  explicit NameList(std::string type) : type_(std::move(type)) {}

  void Init();
  // From its first column.
  void Fill(std::vector<Row> rows);
  // A press on a row would also mean all rows before it.
  void MarkAllBefore() { marksBefore_ = true; }

 private:
  void ShowFrom(size_t first);
  void Add(size_t number);
  void Mark(size_t last, bool on) const;
  engine::Object Back(size_t number) const;

  std::string type_;
  std::vector<Row> rows_;
  std::vector<engine::Object> shown_;
  size_t first_ = 0;  // of the rows that are seen
  bool marksBefore_ = false;
};

}  // namespace cheater
