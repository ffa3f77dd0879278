#include "engine/platform/device/x11/DisplayWatch.h"

#include <SDL_loadso.h>
#include <SDL_syswm.h>
#include <poll.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

void engine::EndWithDisplay([[maybe_unused]] SDL_Window* window) {
#ifdef SDL_VIDEO_DRIVER_X11
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  // SDL has loaded this library already; the program is not linked with it.
  void* library = SDL_LoadObject("libX11.so.6");
  auto connectionOf = reinterpret_cast<int (*)(::Display*)>(SDL_LoadFunction(library, "XConnectionNumber"));
  if (!connectionOf) return;
  static const int connection = connectionOf(info.info.x11.display);
  [[maybe_unused]] static const bool isWatched = [] {
    std::thread([] {
      // Without any events to wait for, poll() only reports the end of the connection.
      pollfd end{connection, 0, 0};
      while (poll(&end, 1, -1) < 1) {
      }
      // Gives the program time to end by itself.
      std::this_thread::sleep_for(std::chrono::seconds(1));
      std::fputs("error: The display has gone.\n", stderr);
      std::_Exit(EXIT_FAILURE);
    }).detach();
    return true;
  }();
#endif
}
