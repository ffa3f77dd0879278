/*
 * Plays the music, the ambience and the effects. Music and ambience have one channel each, and a
 * new clip passes from Load() through a cross-fade function and Begin() to FadeTo(), which starts
 * it when the old one has faded out. Effects take their sources from a pool that grows on demand.
 * Music chosen with PlayBackground() is kept in `ownMusic_` and goes before the music of the place
 * until PlayBgmAndAmbienceSound() or UnloadGame() drops it. Awake() has to run first, because the
 * routines run on `manager_`.
 */
#include "game/services/SoundManager.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceSound.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/BuildingData.h"
#include "game/world/sky/SkyManager.h"

#include <algorithm>

using engine::AudioClip;
using engine::AudioSource;
using engine::Ref;
using engine::SceneObject;
namespace Setting = GameConfig::CurrentSetting;

namespace {

constexpr float kMaxDistance = 50, kPanLevel = 0.5f;
// Effects in the town play at half the requested volume and the ambience at a tenth: 0.8 becomes
// 0.4 or 0.08. PlayUI() takes the volume as it is.
constexpr float kInTownVolume = 0.5f, kAmbienceVolume = 0.1f;
constexpr double kStep = 0.05;  // seconds
// With kStep, a fade takes 20 * 0.05 = 1 second.
constexpr int kStepsOfAFade = 20;
constexpr std::string_view kTitleMusic = "BGM-Title";

// Runs the routines that fade and move sounds.
class SoundRunner final : public engine::Component {};

// Returns the clip's name without folder and extension.
std::string_view NameOf(const AudioClip& clip) {
  std::string_view name = clip.Name();
  // Without a slash, rfind() returns npos, and npos + 1 is 0, so nothing is cut off.
  // "SoundMusic/BGM-Title.wav" becomes "BGM-Title", the form that IsBoundFor() compares with.
  name.remove_prefix(name.rfind('/') + 1);
  return name.substr(0, name.rfind('.'));
}

std::string FileOf(std::string_view clipName) { return std::string(clipName) + ".wav"; }

AudioSource* NewSource(std::string name, SceneObject* parent, float spatialBlend, bool loop) {
  auto* source = SceneObject::New(std::move(name), parent)->AddComponent<AudioSource>();
  source->minDistance = 0;
  source->maxDistance = kMaxDistance;
  source->spatialBlend = spatialBlend;
  source->loop = loop;
  return source;
}

// Starts from the present volume: from 0.8, step 5 gives 0.6 and step 20 gives 0. The source may
// disappear during a wait, so it is checked again after each one. The volume is left at 0, and
// whoever plays the source next has to set it.
engine::Routine FadeOut(Ref<AudioSource> source) {
  float volume = source->volume;
  for (int step = 1; step <= kStepsOfAFade && source; step++) {
    source->volume = volume * (1 - static_cast<float>(step) / kStepsOfAFade);
    co_yield engine::WaitForSeconds(kStep);
  }
  if (source) source->Stop();
}

// A `length` of 0 means no time limit. The loop also ends when the sound is over or the target is
// gone or inactive. Stopping the source then makes it free for the next effect.
engine::Routine Follow(Ref<AudioSource> source, Ref<SceneObject> target, float length) {
  double start = engine::Clock::Time();
  auto hasTimeLeft = [&] { return length == 0 || engine::Clock::Time() - start < length; };
  while (source && source->IsPlaying() && hasTimeLeft() && target && target->IsActive()) {
    source->object->SetPosition(target->Position());
    co_yield engine::WaitForSeconds(kStep);
  }
  if (source) source->Stop();
}

}  // namespace

void SoundManager::Awake() {
  if (manager_) return;
  SceneObject* sound = SceneObject::New("Sound");
  sound->KeepAcrossScenes();
  manager_ = sound->AddComponent<SoundRunner>();
  SceneObject* ear = SceneObject::New("Audio Listener", sound);
  audioListener_ = ear->AddComponent<engine::AudioListener>();
  background_ = {NewSource("Background Music", ear, 0, true)};
  ambience_ = {NewSource("Ambience Sound", ear, 0, true)};
  asPool_.clear();
}

void SoundManager::UnloadGame() {
  ownMusic_.reset();
  StopBackground();
  StopEffect();
}

engine::AudioListener* SoundManager::GetAudioListener() const { return audioListener_.Get(); }

// Music and ambience.

SoundManager::Music SoundManager::MusicOfThePlace() {
  // An empty name stands for the title music, which PlayMusic() puts in its place.
  if (!GameManager::IsTownScene()) return {.name = GameManager::CurrentScene == SceneType::Avatar ? "BGM-Avatar" : ""};
  DataManager& data = DataManager::Instance();
  if (data.IsOutdoor()) {
    if (data.Town && data.Town->IsNftLand()) return {.name = "BGM-NFT-Land"};
    return {.name = SkyManager::Instance().IsNight() ? "BGM-Outdoor-Night" : "BGM-Outdoor-Day"};
  }
  // Indoors, the building's own music comes first, if it has any. Names that end in "Home" are
  // loaded with bundle number -1, others with 0.
  auto building = data.Buildings.Find(data.GetWorldScene().BuildingID);
  std::string name = building && !(*building)->BGM.empty() ? (*building)->BGM : "BGM-Indoor-Home";
  return {name.ends_with("Home") ? -1 : 0, name};
}

void SoundManager::PlayBgmAndAmbienceSound() {
  ownMusic_.reset();
  UpdateMusicOfPlace();
}

void SoundManager::UpdateMusicOfPlace() {
  if (!manager_) return;
  PlayMusic(ownMusic_ ? *ownMusic_ : MusicOfThePlace());
  // Fades out the ambience, because no place has one of its own.
  if (ambience_.source->IsPlaying()) Begin(ambience_, FadeOut(ambience_.source));
}

void SoundManager::PlayBackground(int bundleNumber, std::string_view clipName, float volume) {
  // Stored before PlayMusic() checks the setting, so UpdateMusicOfPlace() knows the choice even if
  // the music is off now.
  ownMusic_ = {bundleNumber, std::string(clipName), volume};
  PlayMusic(*ownMusic_);
}

void SoundManager::PlayMusic(const Music& music) {
  if (!manager_ || !Setting::BackgroundMusic) return;
  // Cancels a clip that is still being loaded, even if the new request is for the music that already plays: the latest
  // request counts.
  AsyncLoaderManager::Instance().CancelAsyncOperation(background_.asyncOpID);
  if (IsBoundFor(background_, music.name.empty() ? kTitleMusic : music.name)) return;
  if (music.name.empty()) {
    CrossFadeBackground(engine::Resources::Load<AudioClip>("SoundMusic/" + std::string(kTitleMusic)), music.volume);
  } else {
    Load(background_, music.bundleNumber, music.name, music.volume, &SoundManager::CrossFadeBackground);
  }
}

void SoundManager::PlayAmbience(int bundleNumber, std::string_view clipName, float volume) {
  if (!manager_ || !Setting::FXSound) return;
  AsyncLoaderManager::Instance().CancelAsyncOperation(ambience_.asyncOpID);
  if (IsBoundFor(ambience_, clipName)) return;
  Load(ambience_, bundleNumber, clipName, volume, &SoundManager::CrossFadeAmbience);
}

bool SoundManager::IsBoundFor(const Channel& channel, std::string_view clipName) {
  // During a fade, the clip to come counts, not the one still heard: on the way from A to B, the
  // answer is true for B and false for A. A mere fade-out has no next clip, so a request for the
  // fading clip starts it again.
  if (channel.routine.IsRunning()) return channel.nextClip == clipName;
  return channel.source->IsPlaying() && NameOf(*channel.source->clip) == clipName;
}

void SoundManager::Load(Channel& channel, int bundleNumber, std::string_view clipName, float volume,
                        CrossFade crossFade) {
  std::string file = FileOf(clipName);
  if (!GameConfig::IsSupportedAsyncLoading()) {
    return (this->*crossFade)(ResourceHelper::Load<AudioClip>(E_BUNDLE_TYPE::SoundMusic, bundleNumber, file), volume);
  }
  // The callback keeps a reference to the channel, so the channel has to stay in place while the
  // clip loads. The callers pass only `background_` and `ambience_`.
  channel.asyncOpID = AsyncLoaderManager::Instance().Load(
      [=] { return ResourceHelper::LoadAsync(E_BUNDLE_TYPE::SoundMusic, bundleNumber, file, typeid(AudioClip)); },
      [=, this, &channel](std::int64_t id, const std::shared_ptr<engine::Asset>& clip) {
        // A clip whose request has since been replaced by a newer one is dropped.
        if (id != channel.asyncOpID) return;
        channel.asyncOpID = 0;
        (this->*crossFade)(std::static_pointer_cast<AudioClip>(clip), volume);
      });
}

void SoundManager::CrossFadeBackground(const std::shared_ptr<AudioClip>& clip, float volume) {
  // If the clip could not be loaded, the present sound plays on.
  if (clip && manager_) Begin(background_, FadeTo(&background_, clip, volume));
}

void SoundManager::CrossFadeAmbience(const std::shared_ptr<AudioClip>& clip, float volume) {
  if (clip && manager_) Begin(ambience_, FadeTo(&ambience_, clip, volume * kAmbienceVolume));
}

void SoundManager::Begin(Channel& channel, engine::Routine routine) {
  // Two routines must not change the same source. `nextClip` is cleared before the new routine
  // starts, because FadeTo() sets it, and clearing it later could erase the new name.
  channel.routine.Stop();
  channel.nextClip.clear();
  channel.routine = manager_->StartRoutine(std::move(routine));
}

engine::Routine SoundManager::FadeTo(Channel* channel, std::shared_ptr<AudioClip> clip, float volume) {
  channel->nextClip = NameOf(*clip);
  // Both clips use the same source, so the new one has to wait for the end of the fade. It then
  // needs its volume set, because FadeOut() leaves 0.
  co_yield FadeOut(channel->source);
  channel->source->clip = std::move(clip);
  channel->source->volume = volume;
  // The player may have switched off the sound during the fade.
  if (channel == &background_ ? Setting::BackgroundMusic : Setting::FXSound) channel->source->Play();
}

void SoundManager::Stop(Channel& channel) {
  // A clip still loading or a running FadeTo() would otherwise start the sound again later.
  AsyncLoaderManager::Instance().CancelAsyncOperation(channel.asyncOpID);
  channel.routine.Stop();
  if (channel.source) channel.source->Stop();
}

void SoundManager::StopEffect() {
  StopAmbience();
  for (Channel& channel : asPool_) Stop(channel);
}

void SoundManager::Clear() {
  if (!manager_) return;
  // The fade-out replaces a running FadeTo(), so the clip that it was going to start does not
  // play.
  for (Channel* channel : {&background_, &ambience_}) Begin(*channel, FadeOut(channel->source));
  for (Channel& channel : asPool_) {
    if (channel.source && channel.source->IsPlaying()) Begin(channel, FadeOut(channel.source));
  }
}

void SoundManager::ApplyBackgroundMusic() {
  if (inAdvertBGMMute || !Setting::BackgroundMusic) return StopBackground();
  // This also drops music chosen with PlayBackground(), so the music of the place returns.
  PlayBgmAndAmbienceSound();
}

void SoundManager::ApplyFXSound() {
  engine::InterfaceSound::SetVolume(Setting::FXSound ? 1 : 0);
  // With effects on, this only ends a running fade of the ambience. UpdateMusicOfPlace() begins a
  // new one if the ambience still plays.
  Setting::FXSound ? ambience_.routine.Stop() : StopEffect();
  UpdateMusicOfPlace();  // also without effects, because this is called when night falls
}

// Effects.

AudioSource* SoundManager::PlayUI(int bundleNumber, std::string_view clipName, float volume, bool loop) {
  Channel* channel = PrepareEffect(bundleNumber, clipName, volume, loop);
  if (!channel) return nullptr;
  // The source moves with the listener, so its distance stays 0 wherever the listener goes.
  channel->source->object->SetParent(audioListener_->object);
  channel->source->object->SetLocalPosition({});
  channel->source->Play();
  return channel->source.Get();
}

AudioSource* SoundManager::PlayPosition(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                        const engine::Vector3& position) {
  Channel* channel = PrepareEffect(bundleNumber, clipName, volume * kInTownVolume, loop);
  if (!channel) return nullptr;
  channel->source->object->SetPosition(position);
  channel->source->Play();
  return channel->source.Get();
}

AudioSource* SoundManager::PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                          SceneObject* target) {
  return PlayGameObject(bundleNumber, clipName, volume, loop, 0, target);
}

AudioSource* SoundManager::PlayGameObject(int bundleNumber, std::string_view clipName, float volume, bool loop,
                                          float length, SceneObject* target) {
  Channel* channel = PrepareEffect(bundleNumber, clipName, volume * kInTownVolume, loop);
  if (!channel) return nullptr;
  // Set before Play(), so that a reused source is not heard from its last place.
  if (target) channel->source->object->SetPosition(target->Position());
  channel->source->Play();
  // Has to come after Play(), because Follow() gives up as soon as the source is not playing.
  Begin(*channel, Follow(channel->source, target, length));
  return channel->source.Get();
}

SoundManager::Channel* SoundManager::PrepareEffect(int bundleNumber, std::string_view clipName, float volume,
                                                   bool loop) {
  if (!manager_ || !Setting::FXSound) return nullptr;
  // The clip is loaded first, so a missing one takes no source. The caller has to play the
  // returned source at once, because until then it still counts as free.
  auto clip = ResourceHelper::Load<AudioClip>(E_BUNDLE_TYPE::SoundMusic, bundleNumber, FileOf(clipName));
  if (!clip) return nullptr;
  Channel& channel = GetUsableAudioSource();
  channel.source->object->SetName(std::string(clipName));
  channel.source->clip = std::move(clip);
  channel.source->volume = volume;
  channel.source->loop = loop;
  return &channel;
}

SoundManager::Channel& SoundManager::GetUsableAudioSource() {
  // Adds a source only if all others are playing, so the pool grows to the largest number of
  // effects heard at once.
  auto free = std::ranges::find_if(asPool_, [](const Channel& one) { return one.source && !one.source->IsPlaying(); });
  if (free == asPool_.end()) return asPool_.emplace_back(NewSource("Audio Source", manager_->object, kPanLevel, false));
  // An earlier Follow() may still be waiting for its next step and would move the new sound to the
  // old target.
  free->routine.Stop();
  // PlayUI() may have left the source attached to the listener.
  free->source->object->SetParent(manager_->object);
  return *free;
}
