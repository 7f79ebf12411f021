// The window and what comes through it: the player's mouse, touch and keys go to the scene, the scene's picture comes
// back. Without a window the same picture is drawn into memory when somebody asks for it.
#pragma once

#include "engine/engine.h"

struct SDL_Renderer;

namespace engine::window {

void Open(const Options& options);
void Close();

// False when the machine refuses.
bool SetFullScreen(bool on);

// Hands over what the player has done since the last call.
void ReadEvents();

// The display has gone, and the window with it.
bool Lost();

// Frames drawn in the last second.
double FrameRate();

// From field units to pixels of the target: the middle of the field is in its middle, the whole height is seen.
Matrix FieldToPixels(int width, int height);

}  // namespace engine::window
