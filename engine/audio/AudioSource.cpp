/*
 * Plays clips through the mixer, but keeps the time of each source by the clock. Play() enters the
 * source in Playing() and Sound() starts a voice; from then on UpdateAll() has each source advance
 * its time and pass its current loudness to the voice. Without a mixer the time still runs, so a
 * sound ends when it would have ended anyway. A voice_ of 0 means that the source has no voice.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <cmath>
#include <utility>
#include <vector>

namespace engine {
namespace {

std::vector<AudioSource*>& Playing() {
  // Never deleted, so a source that is destroyed while the process ends can still take itself out.
  static auto& sources = *new std::vector<AudioSource*>;
  return sources;
}

}  // namespace

static const Declares<AudioListener> audioListener("AudioListener");
static const Declares<AudioSource> audioSource("AudioSource", [](auto& type) {
  type.Field("clip", &AudioSource::clip);
  type.Field("volume", &AudioSource::volume);
  type.Field("pitch", &AudioSource::pitch);
  type.Field("loop", &AudioSource::loop);
  type.Field("mute", &AudioSource::mute);
  type.Field("playOnAwake", &AudioSource::playOnAwake);
  type.Field("spatialBlend", &AudioSource::spatialBlend);
  type.Field("minDistance", &AudioSource::minDistance);
  type.Field("maxDistance", &AudioSource::maxDistance);
  type.Operation("Play", &AudioSource::Play);
  type.Operation("Stop", &AudioSource::Stop);
});

// Takes the source out of Playing(), where UpdateAll() would otherwise meet a dangling pointer.
AudioSource::~AudioSource() { Stop(); }
void AudioSource::OnEnable() {
  if (playOnAwake) Play();
}
void AudioSource::OnDisable() { Stop(); }

void AudioSource::Play() {
  Stop();
  if (!clip || !IsActiveAndEnabled()) return;
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::Update, UpdateAll);
  // Kept apart from `clip`, so setting another clip does not disturb the sound that is playing.
  playing_ = clip;
  isPlaying_ = true;
  Playing().push_back(this);
  Sound();
}

void AudioSource::Stop() {
  // Has to come before End(), which forgets the voice without stopping it.
  Silence();
  End();
}

void AudioSource::End() {
  if (isPlaying_) std::erase(Playing(), this);
  isPlaying_ = isPaused_ = false;
  time_ = 0;
  voice_ = 0;
  playing_ = nullptr;
}

void AudioSource::Pause() {
  if (!isPlaying_) return;
  // The source stays in Playing(), but Advance() passes it over, so time_ keeps the place for
  // Resume().
  isPaused_ = true;
  Silence();
}

void AudioSource::Resume() {
  if (!std::exchange(isPaused_, false)) return;
  Sound();
}

void AudioSource::SetTime(float seconds) {
  // A time set before Play() is lost, because Play() begins with Stop().
  time_ = std::max(seconds, 0.0f);
  if (!IsPlaying()) return;
  Silence();
  Sound();
}

void AudioSource::PlayOneShot(const std::shared_ptr<AudioClip>& sound, float loudness) const {
  Mixer* mixer = Audio::CurrentMixer();
  if (!sound || !mixer) return;
  auto [left, right] = Hear();
  // The voice is not remembered, so Stop() and Pause() do not reach this sound, and its loudness
  // stays as it was at the start.
  mixer->Start({sound, 0, pitch, left * loudness, right * loudness});
}

void AudioSource::Sound() {
  // Set even without a mixer, and again after a pause, so that Advance() does not count the time
  // in between.
  heardAt_ = Clock::RealTime();
  Mixer* mixer = Audio::CurrentMixer();
  if (!mixer) return;
  auto [left, right] = Hear();
  // The mixer takes the start as a sample position: 1.5 seconds at 44,100 a second is 66,150.
  voice_ = mixer->Start({playing_, time_ * playing_->Frequency(), pitch, left, right, loop});
}

void AudioSource::Silence() {
  Mixer* mixer = Audio::CurrentMixer();
  if (mixer && voice_) mixer->Stop(voice_);
  voice_ = 0;
}

AudioSource::Loudness AudioSource::Hear() const {
  float loud = mute ? 0 : Clamp01(volume) * Audio::Volume();
  AudioListener* listener = AudioListener::Current();
  if (spatialBlend <= 0 || !listener) return {loud, loud};
  Vector3 way = object->Position() - listener->object->Position();
  float distance = way.Length();
  // With distances from 1 to 11, a sound 6 away has a nearness of 0.5. The lower bound of 0.001
  // prevents a division by zero when both distances are equal.
  float near = 1 - Clamp01((distance - minDistance) / std::max(maxDistance - minDistance, 0.001f));
  loud *= Lerp(1, near, spatialBlend);
  float side = distance > 0 ? Dot(way, listener->object->Right()) / distance * spatialBlend : 0;
  // Only the ear turned away gets quieter: a side of 0.5, to the right, halves the left and leaves
  // the right as it is.
  return {loud * (1 - std::max(side, 0.0f)), loud * (1 + std::min(side, 0.0f))};
}

void AudioSource::UpdateAll() {
  // A copy, because a source whose sound ends is removed from Playing().
  static auto& all = *new std::vector<AudioSource*>;
  all = Playing();
  double now = Clock::RealTime();
  for (AudioSource* source : all) source->Advance(now);
}

void AudioSource::Advance(double now) {
  if (isPaused_) return;
  // Half a second at pitch 2 plays one second of the clip. Neither a negative pitch nor a clock
  // that steps back can rewind it.
  time_ += std::max(now - std::exchange(heardAt_, now), 0.0) * std::max(pitch, 0.0f);
  double length = playing_->Length();
  if (time_ >= length) {
    // End() lets the mixer play the rest of the sound, because the loudspeaker is a moment behind.
    if (!loop || length <= 0) return End();
    // A long frame can pass several runs: with a length of 2, the time 5 becomes 1.
    time_ = std::fmod(time_, length);
  }
  Mixer* mixer = Audio::CurrentMixer();
  if (!mixer) return;
  auto [left, right] = Hear();
  // Sent each frame, so that moving objects and changed settings are heard while the sound plays.
  mixer->Change(voice_, pitch, left, right, loop);
}

}  // namespace engine
