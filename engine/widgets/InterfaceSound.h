#pragma once

#include <memory>

namespace engine {
class AudioClip;
}

// Short sounds that belong to no place in the scene: a button, a reward.
namespace engine::InterfaceSound {

// Of all of them, from 0 to 1.
float Volume();
void SetVolume(float volume);

void Play(const std::shared_ptr<AudioClip>& clip, float volume = 1, float pitch = 1);

}  // namespace engine::InterfaceSound
