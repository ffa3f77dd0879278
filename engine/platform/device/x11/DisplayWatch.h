#pragma once

struct SDL_Window;

namespace engine {

// Ends the program when the connection to the display is lost. Otherwise the display's driver would wait forever, in
// the middle of a frame.
void EndWithDisplay(SDL_Window* window);

}  // namespace engine
