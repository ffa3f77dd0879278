#pragma once

struct SDL_Window;

namespace engine {

// Ends the program when the display goes away. Its driver then waits for it without an end, in the middle of a frame.
void EndWithDisplay(SDL_Window* window);

}  // namespace engine
