#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class AudioClip;
class AudioListener;
class AudioSource;
class Component;
class SceneObject;
}  // namespace engine

// All that is heard: the music, the ambience, and as many effects as sound at once. Clips are named without ".wav" and
// come from the sound archive of the given number; -1 is the usual one. The player's two settings silence the music and
// the rest.
class SoundManager final : public ManagerBase<SoundManager> {
 public:
  void Awake() override;
  void UnloadGame() override;

  // What suits the place where the player is; whoever has played music of its own ends with it.
  void PlayBgmAndAmbienceSound();
  // The same after day and night have changed: music of one's own goes on.
  void UpdateMusicOfPlace();
  // Music of one's own. What plays fades out, then the new one begins. Without a name it is that of the title.
  void PlayBackground(int bundleNumber, std::string_view clipName, float volume);
  void PlayAmbience(int bundleNumber, std::string_view clipName, float volume);
  void CrossFadeBackground(const std::shared_ptr<engine::AudioClip>& clip, float volume);
  void CrossFadeAmbience(const std::shared_ptr<engine::AudioClip>& clip, float volume);
  void StopBackground() { Stop(background_); }
  void StopAmbience() { Stop(ambience_); }
  // The ambience, too.
  void StopEffect();
  // Everything fades out.
  void Clear();

  // After a change of the settings.
  void ApplyBackgroundMusic();
  void ApplyFXSound();

  // Effects. Each gives the source that plays it, which serves the next effect when it has ended; nothing when effects
  // are off or there is no such clip.
  engine::AudioSource* PlayUI(int bundleNumber, std::string_view clipName, float volume, bool loop);
  engine::AudioSource* PlayPosition(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                    const engine::Vector3& position);
  // Goes along with the object and ends with it, or after so many seconds unless that is 0.
  engine::AudioSource* PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                      engine::SceneObject* target);
  engine::AudioSource* PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                      float length, engine::SceneObject* target);

  engine::AudioListener* GetAudioListener() const;

  // An advert brings music of its own.
  bool inAdvertBGMMute = false;

 private:
  struct Channel {
    engine::Ref<engine::AudioSource> source;
    // What fades it or carries it along. There is one at most: two would fight over the source.
    engine::RoutineHandle routine;
    std::int64_t asyncOpID = 0;  // of the clip that is being loaded for it
    std::string nextClip;        // to which it is fading
  };
  struct Music {
    int bundleNumber = -1;
    std::string name;
    float volume = 1;
  };
  using CrossFade = void (SoundManager::*)(const std::shared_ptr<engine::AudioClip>&, float);

  static Music MusicOfThePlace();
  void PlayMusic(const Music& music);
  // Whether the channel plays the clip, or will when its fade is over.
  static bool IsBoundFor(const Channel& channel, std::string_view clipName);
  void Load(Channel& channel, int bundleNumber, std::string_view clipName, float volume, CrossFade crossFade);
  static void Stop(Channel& channel);
  void Begin(Channel& channel, engine::Routine routine);
  engine::Routine FadeTo(Channel* channel, std::shared_ptr<engine::AudioClip> clip, float volume);

  // Ready to play the clip.
  Channel* PrepareEffect(int bundleNumber, std::string_view clipName, float volume, bool loop);
  Channel& GetUsableAudioSource();

  engine::Ref<engine::Component> manager_;  // on the object that all others hang on
  engine::Ref<engine::AudioListener> audioListener_;
  Channel background_, ambience_;
  std::optional<Music> ownMusic_;  // that something plays in place of the town's
  std::vector<Channel> asPool_;
};
