// Play scripts: what a player does, a line each, on a clock that never waits. commands.cpp has a row for each command,
// conditions.cpp one for each condition; a new one is a function and its row.
#pragma once

#include <initializer_list>
#include <span>
#include <string>

namespace playtest {

using Words = std::span<const std::string>;

// Thrown by a command: what was expected and what is there.
struct Failure {
  std::string text;
};

// Does what a line says. Throws a Failure.
void Do(Words line);
inline void Do(std::initializer_list<std::string> line) { Do(Words(line.begin(), line.size())); }

struct Answer {
  bool holds;
  std::string there;  // what is there: "the room is rm_menu"
};

// A condition, with or without "not" before it.
Answer Ask(Words condition);

// Plays by the hint button alone until the condition holds. Throws a Failure when that leads nowhere.
void FollowHints(Words condition);

// Does the steps that can be done, in any order, until the condition holds. A seed always does the same. Throws a
// Failure that says what stands against each step.
void FollowAny(int seed, Words condition);
// The same by a player who can't wait.
void FollowImpatiently(int seed, Words condition);

// Solves the puzzle that the player sees, from its start and by hand.
void Solve();

// Presses and drags whatever is there, so many times, at random. A seed always does the same.
void Fumble(int times, int seed);

// Presses everything in the room and its close-ups. Throws a Failure when something doesn't answer.
void TouchEverything();

// A player who has been told what to do next, and does by himself only what goes without saying: waits, skips scenes,
// closes what lies in front. Each throws a Failure when nothing comes of it.
void Go(const std::string& room);
void Touch(const std::string& name);
void Use(const std::string& item, const std::string& place);

// Throws a Failure when a player who closes the game now would not find everything again.
void CheckReload();
// Closes the game and starts it again in the player's chapter, in this very process.
void ContinueLater();

inline constexpr double tick = 1. / 60;
// Lets the game run; it ends early when the game is closed.
void Advance(double seconds);

struct Folders {
  std::string assets;  // of the game
  std::string data;    // where scripts keep the player's files, each in a folder of its own
  std::string shots;
  std::string platform = "linux";  // "android" plays as on a phone
  bool trace = false;              // tells on standard error what is done
};

// Plays a whole script in processes of its own and tells how it went. False when it failed. Each course is another one
// for those who go by a seed.
bool PlayScript(const std::string& file, const Folders& folders, int course = 1);
// A script's seed in the course that is played.
int Seed(int written);

// For the commands that begin and end the game.
// With a level's name it begins there, and so it does after a restart. With a room's, the player was last there.
void StartFresh(const std::string& level, const std::string& room);
enum class Ending { Closed, Killed };
// Ends this process; another one goes on with the next line and the same files.
[[noreturn]] void StartAgain(Ending ending);
// Where a shot of that name goes.
std::string ShotFile(const std::string& name);

}  // namespace playtest
