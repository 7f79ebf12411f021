// What the player's character says to itself, in a black bar below the scene. Players can switch it off.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"

namespace common_impl {

// In a search it goes when it was read, for it covers what may be looked for.
void Speak(std::string_view text);
// Unless the player wants no remarks. With several variants the texts are "bbt_x_1" to "bbt_x_<count>", told in turn,
// or by chance but never twice in a row.
void ShowBbt(std::string_view text, int count = 1, bool random = false);
// One text may serve for all of a kind: this is "bbt_bus_use_coin" for "bbt_bus_use_coin_1", and "" if nobody has
// written either.
std::string Written(std::string text);
// If it is written.
void Say(const std::string& text);

// An item was tried where it doesn't belong.
void WrongApply();
// Only the sound of that.
void PlayWrongApply();

// A remark as an answer. Whoever wants none, or where nobody has written one, gets a sound and a shake of the head.
void Answer(const std::string& text);
// In the same words in every chapter.
void AnswerAlike(const std::string& text);
// What a place says to a press while its item is missing: "bbt_bus_use_coin" for "obj_bus_use_coin_1".
void AnswerPress(engine::Object place);
// To an item where a press alone would do.
void AnswerByHand();
// What isn't part of a puzzle. Whoever tries everything is told so now and then.
void AnswerBeside();
// What only catches the eye answers by itself: "bbt_square_look_statue" for "obj_square_look_statue" in this place.
// A place that looks alike in every chapter says it by AnswerAlike.
void BindLooks(engine::Object place, const std::function<void(const std::string&)>& say = Answer);
// Why something comes too early in "safe": "bbt_safe_not_lamp", while "get_lamp" or "use_lamp" isn't done. What holds
// for the whole room is "bbt_office_not_lamp".
void AnswerEarly(const std::string& where, const std::vector<std::string>& needs);

}  // namespace common_impl
