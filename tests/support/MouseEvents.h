#pragma once

#include <SDL.h>

// Sends a mouse event as the system does. The place is counted from the window's upper left corner.
inline void PushMouse(Uint32 type, int x, int y, Uint8 button = SDL_BUTTON_LEFT) {
  SDL_Event event{};
  event.type = type;
  if (type == SDL_MOUSEMOTION) {
    event.motion.x = x;
    event.motion.y = y;
  } else {
    event.button.x = x;
    event.button.y = y;
    event.button.button = button;
  }
  SDL_PushEvent(&event);
}
