#pragma once

namespace engine {
class Mixer;
}

// The loudspeaker. Without one the game is silent, and its sounds end in time all the same. One that comes later, or
// comes back, is found within seconds.
namespace engine::Audio {

// False when this machine has none now; that is logged.
bool Open();
void Close();
bool IsOpen();

// Of everything, from 0 to 1.
float Volume();
void SetVolume(float volume);

// Nothing while nobody has opened it.
Mixer* CurrentMixer();

}  // namespace engine::Audio
