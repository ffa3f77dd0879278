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

// Plays the music, the ambience, and any number of effects at once. Clips are named without ".wav", and come from the
// sound archive with the number `bundleNumber`; -1 is the usual one. The player has one setting for the music, and one
// for the ambience and the effects.
class SoundManager final : public ManagerBase<SoundManager> {
 public:
  void Awake() override;
  void UnloadGame() override;

  // Plays the music of the place where the player is, in place of any music from PlayBackground().
  void PlayBgmAndAmbienceSound();
  // Fades out the current music, then plays this one. An empty name stands for the music of the title screen.
  void PlayBackground(int bundleNumber, std::string_view clipName, float volume);
  void PlayAmbience(int bundleNumber, std::string_view clipName, float volume);
  void CrossFadeBackground(const std::shared_ptr<engine::AudioClip>& clip, float volume);
  void CrossFadeAmbience(const std::shared_ptr<engine::AudioClip>& clip, float volume);
  void StopBackground() { Stop(background_); }
  void StopAmbience() { Stop(ambience_); }
  // Stops all effects and the ambience.
  void StopEffect();
  // Fades out all sounds.
  void Clear();

  // Call these after the player has changed the settings.
  void ApplyBackgroundMusic();
  void ApplyFXSound();

  // Effects. Each function returns the source that plays the effect, or nullptr if effects are off or there is no such
  // clip. When the effect has ended, the source may play another one.
  engine::AudioSource* PlayUI(int bundleNumber, std::string_view clipName, float volume, bool loop);
  engine::AudioSource* PlayPosition(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                    const engine::Vector3& position);
  // The sound moves with `target` and ends with it, or after `length` seconds unless that is 0.
  engine::AudioSource* PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                      engine::SceneObject* target);
  engine::AudioSource* PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                      float length, engine::SceneObject* target);

  engine::AudioListener* GetAudioListener() const;

  // Set while an advert plays, because it has music of its own.
  bool inAdvertBGMMute = false;

 private:
  struct Channel {
    engine::Ref<engine::AudioSource> source;
    // The routine that fades the source, or moves it with an object. There is only one, because two would disturb each
    // other.
    engine::RoutineHandle routine;
    std::int64_t asyncOpID = 0;  // operation that is loading a clip for the channel; 0 for none
    std::string nextClip;        // the clip that the channel is fading to
  };
  struct Music {
    int bundleNumber = -1;
    std::string name;
    float volume = 1;
  };
  using CrossFade = void (SoundManager::*)(const std::shared_ptr<engine::AudioClip>&, float);

  static Music MusicOfThePlace();
  // Like PlayBgmAndAmbienceSound(), but music from PlayBackground() goes on.
  void UpdateMusicOfPlace();
  void PlayMusic(const Music& music);
  // Returns whether the channel plays the clip, or will play it after the current fade.
  static bool IsBoundFor(const Channel& channel, std::string_view clipName);
  void Load(Channel& channel, int bundleNumber, std::string_view clipName, float volume, CrossFade crossFade);
  static void Stop(Channel& channel);
  void Begin(Channel& channel, engine::Routine routine);
  engine::Routine FadeTo(Channel* channel, std::shared_ptr<engine::AudioClip> clip, float volume);

  // Returns a channel that is ready to play the clip, or nullptr.
  Channel* PrepareEffect(int bundleNumber, std::string_view clipName, float volume, bool loop);
  Channel& GetUsableAudioSource();

  engine::Ref<engine::Component> manager_;  // its object is above the objects of all sources
  engine::Ref<engine::AudioListener> audioListener_;
  Channel background_, ambience_;
  std::optional<Music> ownMusic_;  // from PlayBackground(); replaces the music of the place
  std::vector<Channel> asPool_;
};
