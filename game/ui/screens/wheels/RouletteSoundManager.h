#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

// Plays the sounds of the wheels of fortune. A wheel ticks faster than a clip lasts, so several audio sources take
// turns. One object serves all wheels until the game ends.
class RouletteSoundManager final : public engine::Component {
 public:
  using Clip = std::shared_ptr<engine::AudioClip>;

  // Returns nullptr before the first wheel is shown.
  static RouletteSoundManager* Instance();

  void PlaySound(const Clip& clip);
  void PlaySoundA() { PlaySound(audioClipA); }
  void PlaySoundB() { PlaySound(audioClipB); }
  void PlaySoundC() { PlaySound(audioClipC); }
  void StopSoundA();
  void StopAllSounds();
  void SetVolume(float newVolume);

  void Awake() override;

  Clip audioClipA, audioClipB, audioClipC;  // a tick, the stop at a prize, and the final blinking
  int maxConcurrentSounds = 5;
  float volume = 1;

 private:
  std::vector<engine::Ref<engine::AudioSource>> audioSources;
  std::size_t currentAudioSourceIndex = 0;
};
