#include "engine/platform/device/x11/Colors.h"

#include <SDL_hints.h>
#include <SDL_loadso.h>
#include <SDL_syswm.h>
#include <SDL_video.h>
#ifdef SDL_VIDEO_DRIVER_X11
#include <X11/Xutil.h>
#endif

#include <string>
#include <string_view>

static void AskForBits(int perColor) {
  for (auto color : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(color, perColor);
}

void engine::TakeAnyColors() {
  AskForBits(1);
  SDL_SetHint(SDL_HINT_VIDEO_X11_WINDOW_VISUALID, "");
}

void engine::FitColors() {
#ifdef SDL_VIDEO_DRIVER_X11
  if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return;
  // SDL has loaded this library already; the program is not linked with it.
  void* library = SDL_LoadObject("libX11.so.6");
  auto open = reinterpret_cast<decltype(&XOpenDisplay)>(SDL_LoadFunction(library, "XOpenDisplay"));
  auto close = reinterpret_cast<decltype(&XCloseDisplay)>(SDL_LoadFunction(library, "XCloseDisplay"));
  auto depthOf = reinterpret_cast<decltype(&XDefaultDepth)>(SDL_LoadFunction(library, "XDefaultDepth"));
  auto match = reinterpret_cast<decltype(&XMatchVisualInfo)>(SDL_LoadFunction(library, "XMatchVisualInfo"));
  ::Display* display = open && close && depthOf && match ? open(nullptr) : nullptr;
  if (!display) return;
  int screen = DefaultScreen(display), depth = depthOf(display, screen);
  XVisualInfo wide;
  if (depth == 30) {
    AskForBits(10);
  } else if (depth < 24 && match(display, screen, 32, TrueColor, &wide)) {
    // This display has fewer than 24 bits a pixel, but converts the 24 bits of a window that uses `wide`.
    SDL_SetHint(SDL_HINT_VIDEO_X11_WINDOW_VISUALID, std::to_string(wide.visualid).c_str());
  }
  close(display);
#endif
}
