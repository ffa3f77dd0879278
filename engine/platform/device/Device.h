#pragma once

#include <cstdint>
#include <string>

// What the game asks about the phone or the computer that it runs on.
namespace engine::Device {

// The values are what the phones' native side tells, too.
enum class Network { None = 0, Wifi = 1, Mobile = 2 };

struct Description {
  std::string OperatingSystem;
  std::string Model;
  // The renderer fills these two in.
  std::string GraphicsDevice;
  int ShaderLevel = 0;
  // Language and, if it matters, script or country, as in "en", "zh-Hans" and "zh-Hant".
  std::string Language;
  // A phone or a tablet, which is played with fingers alone.
  bool IsHandheld = false;
};

// Main thread only.
const Description& Describe();
// Takes the place of the device's own description: for the renderer's part, for tests, and to try out another phone.
void SetDescription(Description description);

Network NetworkState();
// From now on this is the state, whatever the device says.
void SetNetworkState(Network state);

// The memory that this process takes now, in bytes.
std::int64_t AllocatedMemory();

}  // namespace engine::Device
