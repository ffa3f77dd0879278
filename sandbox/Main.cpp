#include "sandbox/Sandbox.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <exception>
#include <random>

// kivra-sandbox [PORT [SITUATION]]: runs until it is interrupted. The two ports behind this one are taken as well.
int main(int count, char** arguments) {
  Sandbox::Options options{.Situation = count > 2 ? arguments[2] : "Village", .Seed = std::random_device()()};
  if (count > 1) {
    const char* end = arguments[1] + std::strlen(arguments[1]);
    auto [last, error] = std::from_chars(arguments[1], end, options.WebPort);
    if (count > 3 || error != std::errc() || last != end || options.WebPort == 0 || options.WebPort > 65533) {
      std::fputs("kivra-sandbox [PORT [SITUATION]]\n", stderr);
      return 2;
    }
    options.DispatchPort = options.WebPort + 1;
    options.TownPort = options.WebPort + 2;
  }
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGINT);
  sigaddset(&signals, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);
  try {
    auto sandbox = Sandbox::Start(options);
    std::printf("%s\n", sandbox->EntryMetaUrl().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&signals, &signal);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "kivra-sandbox: %s\n", error.what());
    return 1;
  }
}
