#pragma once

#include <memory>

namespace engine {
class AudioClip;
}

// Plays short sounds that belong to no place in the scene, such as those of buttons and rewards.
namespace engine::InterfaceSound {

// The volume of the interface's sounds, from 0 to 1.
float Volume();
void SetVolume(float volume);

void Play(const std::shared_ptr<AudioClip>& clip, float volume = 1, float pitch = 1);

}  // namespace engine::InterfaceSound
