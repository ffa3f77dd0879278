#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {

class AudioClip;

// Plays one clip at a time, in the interface or somewhere in the scene. It is over when its clip is, whether or not
// anybody can hear it, and when its object becomes inactive.
class AudioSource final : public Component {
 public:
  std::shared_ptr<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // also how fast it plays
  bool loop = false;
  bool mute = false;
  bool playOnAwake = false;
  // 0 is as loud everywhere; 1 becomes silent from the nearer distance to the farther one, and comes from its side.
  float spatialBlend = 0;
  float minDistance = 0, maxDistance = 50;

  void Play();  // from the start
  void Stop();
  void Pause();
  void Resume();
  // Besides the clip that plays; nothing stops it.
  void PlayOneShot(const std::shared_ptr<AudioClip>& sound, float loudness = 1) const;

  bool IsPlaying() const { return isPlaying_ && !isPaused_; }
  float Time() const { return static_cast<float>(time_); }  // in seconds of the clip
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

  std::shared_ptr<AudioClip> playing_;  // the clip may be exchanged meanwhile
  double time_ = 0;
  double heardAt_ = 0;  // up to this moment
  bool isPlaying_ = false, isPaused_ = false;
  int voice_ = 0;
};

}  // namespace engine
