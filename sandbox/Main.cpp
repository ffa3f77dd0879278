/*
 * Starts the sandbox from the command line and holds it until SIGINT or SIGTERM arrives. The order
 * matters: the signals are blocked before the servers' thread exists, the folder is claimed before
 * the kept world in it is touched, and the address is printed once the servers are up. The exit
 * code is 2 for a wrong command line and 1 after an exception.
 */
#include "engine/platform/files/DataFolderClaim.h"
#include "engine/platform/files/Files.h"
#include "sandbox/Sandbox.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <exception>
#include <random>
#include <string_view>
#include <system_error>
#include <vector>

static constexpr const char* kHelp = R"(kivra-sandbox [--fresh] [PORT [SITUATION]]
Runs the servers until it is interrupted, and prints their address. They take PORT and the two behind it, or any three
that are free. SITUATION is a file of sandbox/world/situations; Village unless said.
The world is kept from one start to the next, in the game's data folder (KIVRA_DATA): servers/SITUATION/World.json. Who
wants two of the same at once gives them two folders.
  --fresh  forgets what was kept of it
)";

int main(int count, char** arguments) {
  std::vector<std::string_view> words(arguments + 1, arguments + count);
  bool isFresh = std::erase(words, "--fresh") > 0;
  Sandbox::Options options{.Situation = words.size() > 1 ? std::string(words[1]) : "Village",
                           .Seed = std::random_device()()};
  if (!words.empty()) {
    const char* end = words[0].data() + words[0].size();
    auto [last, error] = std::from_chars(words[0].data(), end, options.WebPort);
    // 65533 is the last port with room for two more, up to 65535. Comparing last with end refuses
    // text such as "8080x".
    if (words.size() > 2 || error != std::errc() || last != end || options.WebPort == 0 || options.WebPort > 65533) {
      std::fputs(kHelp, stderr);
      return 2;
    }
    options.DispatchPort = options.WebPort + 1;
    options.TownPort = options.WebPort + 2;
  }
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGINT);
  sigaddset(&signals, SIGTERM);
  // New threads inherit this mask. Otherwise a signal could end the process before sigwait() sees
  // it.
  pthread_sigmask(SIG_BLOCK, &signals, nullptr);
  try {
    // Not the client's own folder, because a client that runs on this machine, too, keeps its data there.
    std::string folder = engine::Files::Join(engine::Files::DataFolder() + "/servers", options.Situation);
    engine::DataFolderClaim claim(folder);
    options.Kept = folder + "/World.json";
    if (isFresh) engine::Files::Remove(options.Kept);
    auto sandbox = Sandbox::Start(options);
    std::printf("%s\n", sandbox->EntryMetaUrl().c_str());
    // Output to a pipe is buffered, and the program now waits, so a reader would not see the
    // address yet.
    std::fflush(stdout);
    int signal = 0;
    sigwait(&signals, &signal);
    claim.BeginToLeave();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "kivra-sandbox: %s\n", error.what());
    return 1;
  }
}
