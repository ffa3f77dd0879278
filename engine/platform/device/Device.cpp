#include "engine/platform/device/Device.h"

#include <fmt/format.h>

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <optional>
#include <sstream>

#include <sys/utsname.h>
#include <unistd.h>

namespace engine::Device {
namespace {

// Returns an empty string if the file cannot be read, because some systems hide these files from the player.
std::string FirstLine(const std::string& path) {
  std::ifstream file(path);
  std::string line;
  std::getline(file, line);
  return line;
}

std::string OperatingSystem() {
  utsname kernel{};
  return uname(&kernel) == 0 ? fmt::format("{} {}", kernel.sysname, kernel.release) : "Linux";
}

std::string Model() {
  std::string model = FirstLine("/sys/class/dmi/id/product_name");
  return model.empty() ? "Computer" : model;
}

// Returns the language from the user's settings, which look like zh_TW.UTF-8.
std::string Language() {
  std::string setting;
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (value && setting.empty()) setting = value;
  }
  setting = setting.substr(0, setting.find_first_of(".@"));
  std::string language = setting.substr(0, setting.find('_'));
  if (language.empty() || language == "C" || language == "POSIX") return "en";
  if (language != "zh") return language;
  bool isTraditional = setting.ends_with("_TW") || setting.ends_with("_HK") || setting.ends_with("_MO");
  return isTraditional ? "zh-Hant" : "zh-Hans";
}

std::optional<Description>& Known() {
  static std::optional<Description> description;
  return description;
}

// Wifi, because a computer's network costs its player nothing, and servers on the same machine can always be reached.
std::atomic<Network> network = Network::Wifi;

}  // namespace

const Description& Describe() {
  auto& description = Known();
  if (!description) {
    description = {
        .OperatingSystem = OperatingSystem(), .Model = Model(), .GraphicsDevice = "", .Language = Language()};
  }
  return *description;
}

void SetDescription(Description description) { Known() = std::move(description); }

Network NetworkState() { return network; }
void SetNetworkState(Network state) { network = state; }

std::int64_t AllocatedMemory() {
  // The second number counts the pages that are in memory.
  std::istringstream pages(FirstLine("/proc/self/statm"));
  std::int64_t all = 0, resident = 0;
  pages >> all >> resident;
  return resident * ::sysconf(_SC_PAGESIZE);
}

}  // namespace engine::Device
