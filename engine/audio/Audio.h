#pragma once

namespace engine {
class Mixer;
}

// The output of sound. Without a loudspeaker the game is silent, but each sound still ends after its usual time. A
// loudspeaker that is connected later is found within seconds.
namespace engine::Audio {

// Open() returns false if this machine has no loudspeaker now.
bool Open();
void Close();
bool IsOpen();

// The volume of all sounds together, from 0 to 1.
float Volume();
void SetVolume(float volume);

// Returns nullptr before Open() and after Close().
Mixer* CurrentMixer();

}  // namespace engine::Audio
