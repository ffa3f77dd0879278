#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {

class AudioClip;

// Plays one clip at a time, in the interface or at a place in the scene. The clip goes on while the player cannot hear
// it, and stops when the object becomes inactive.
class AudioSource final : public Component {
 public:
  std::shared_ptr<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // also changes the speed
  bool loop = false;
  bool mute = false;
  bool playOnAwake = false;
  // At 0 the sound is equally loud everywhere. At 1 it gets quieter from `minDistance` on, is silent at `maxDistance`,
  // and is louder on the side where its object is.
  float spatialBlend = 0;
  float minDistance = 0, maxDistance = 50;

  void Play();  // from the start
  void Stop();
  void Pause();
  void Resume();
  // Plays the sound in addition to the clip. It cannot be stopped.
  void PlayOneShot(const std::shared_ptr<AudioClip>& sound, float loudness = 1) const;

  bool IsPlaying() const { return isPlaying_ && !isPaused_; }
  float Time() const { return static_cast<float>(time_); }  // position in the clip, in seconds
  void SetTime(float seconds);

  ~AudioSource() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Loudness {
    float left = 0, right = 0;
  };
  Loudness Hear() const;
  static void UpdateAll();
  void Advance(double now);
  void Sound();
  void Silence();
  void End();

  std::shared_ptr<AudioClip> playing_;  // `clip` may be exchanged while this plays
  double time_ = 0;
  double heardAt_ = 0;  // the real time up to which `time_` has been advanced
  bool isPlaying_ = false, isPaused_ = false;
  int voice_ = 0;
};

}  // namespace engine
