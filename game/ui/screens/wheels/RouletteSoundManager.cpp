/*
 * Shares a pool of audio sources among overlapping sounds. Awake makes the first object the one
 * that Instance returns and creates the sources. PlaySound then takes them in turn, while stopping
 * and changing the volume go through the whole pool.
 */
#include "game/ui/screens/wheels/RouletteSoundManager.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Vector.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceSound.h"

static const engine::Declares<RouletteSoundManager> declaredRouletteSoundManager("RouletteSoundManager");
static engine::Ref<RouletteSoundManager> wheelSounds;

RouletteSoundManager* RouletteSoundManager::Instance() { return wheelSounds.Get(); }

void RouletteSoundManager::Awake() {
  // A later object destroys itself, so the first keeps its sources and its place in the turn.
  if (wheelSounds) return object->Destroy();
  wheelSounds = this;
  object->KeepAcrossScenes();
  for (int i = 0; i < maxConcurrentSounds; i++) audioSources.push_back(object->AddComponent<engine::AudioSource>());
}

void RouletteSoundManager::PlaySound(const Clip& clip) {
  if (!clip || audioSources.empty()) return;
  engine::AudioSource* source = audioSources[currentAudioSourceIndex].Get();
  // With five sources, index 4 is followed by 0, so a sixth sound takes over the first source even
  // if that one still plays.
  currentAudioSourceIndex = (currentAudioSourceIndex + 1) % audioSources.size();
  source->clip = clip;
  // The player may have turned the interface's sounds off.
  source->volume = volume * engine::InterfaceSound::Volume();
  source->Play();
}

void RouletteSoundManager::StopSoundA() {
  for (const auto& source : audioSources) {
    // The clips share the sources, so the clip is compared to leave other sounds playing.
    if (source->IsPlaying() && source->clip == audioClipA) source->Stop();
  }
}

void RouletteSoundManager::StopAllSounds() {
  for (const auto& source : audioSources) source->Stop();
}

void RouletteSoundManager::SetVolume(float newVolume) {
  volume = engine::Clamp01(newVolume);
  for (const auto& source : audioSources) source->volume = volume * engine::InterfaceSound::Volume();
}
