#pragma once

#include <cstdint>
#include <string>

// What the game knows of the phone or the computer on which it runs.
namespace engine::Device {

// The phones' native code uses the same numbers.
enum class Network { None = 0, Wifi = 1, Mobile = 2 };

struct Description {
  std::string OperatingSystem;
  std::string Model;
  // The renderer sets GraphicsDevice and ShaderLevel.
  std::string GraphicsDevice;
  int ShaderLevel = 0;
  // Language and, if it matters, script or country, as in "en", "zh-Hans" and "zh-Hant".
  std::string Language;
  // Whether this is a phone or a tablet, which is played with fingers alone.
  bool IsHandheld = false;
};

// Main thread only.
const Description& Describe();
// Replaces the device's own description. Used by the renderer for its part, and by tests.
void SetDescription(Description description);

Network NetworkState();
// Makes NetworkState() return this state.
void SetNetworkState(Network state);

// Returns the memory that this process uses now, in bytes.
std::int64_t AllocatedMemory();

}  // namespace engine::Device
