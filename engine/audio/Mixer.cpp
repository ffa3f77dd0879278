/*
 * Adds up the playing voices into one stereo stream. Start() puts a voice in the list, Change()
 * and Stop() find it by its number and set only what it should move towards, and Mix() advances
 * each voice, moves its current volume nearer to the wanted one and drops it once it has ended.
 * The lock guards the list, because Mix() runs on another thread than its callers' own.
 */
#include "engine/audio/Mixer.h"

#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// With each sample, the volume goes this part of the way to the wanted volume, so that no click is heard.
constexpr float kSoftness = 0.005f;

}  // namespace

int Mixer::Start(Sound sound) {
  std::lock_guard guard(lock_);
  Voice voice{++latest_, std::move(sound)};
  // A new voice begins at its wanted volume; only later changes are gradual.
  voice.left = voice.sound.left;
  voice.right = voice.sound.right;
  voices_.push_back(std::move(voice));
  return latest_;
}

void Mixer::Change(int number, float speed, float left, float right, bool loops) {
  std::lock_guard guard(lock_);
  auto voice = std::ranges::find(voices_, number, &Voice::number);
  if (voice == voices_.end()) return;
  voice->sound.speed = speed;
  voice->sound.left = left;
  voice->sound.right = right;
  voice->sound.loops = loops;
}

void Mixer::Stop(int number) {
  std::lock_guard guard(lock_);
  auto voice = std::ranges::find(voices_, number, &Voice::number);
  if (voice == voices_.end()) return;
  // The voice stays in the list so that Mix() can fade it out. Skip() drops it at once, as nobody
  // hears it.
  voice->isEnding = true;
  voice->sound.left = voice->sound.right = 0;
}

void Mixer::Mix(std::span<float> samples) {
  std::ranges::fill(samples, 0.0f);
  std::lock_guard guard(lock_);
  std::erase_if(voices_, [&](Voice& voice) { return !Add(voice, samples); });
  for (float& sample : samples) sample = std::clamp(sample, -1.0f, 1.0f);
}

void Mixer::Skip(double seconds) {
  std::lock_guard guard(lock_);
  std::erase_if(voices_, [seconds](Voice& voice) {
    Sound& sound = voice.sound;
    auto length = static_cast<double>(sound.clip->Samples().size() / sound.clip->Channels());
    sound.position += std::max(sound.speed, 0.0f) * sound.clip->Frequency() * seconds;
    if (sound.loops && length > 0) sound.position = std::fmod(sound.position, length);
    return voice.isEnding || sound.position >= length;
  });
}

bool Mixer::Add(Voice& voice, std::span<float> samples) {
  Sound& sound = voice.sound;
  const std::vector<std::int16_t>& from = sound.clip->Samples();
  int channels = sound.clip->Channels();
  auto length = static_cast<double>(from.size() / channels);
  // A clip of 22050 Hz at speed 1 gives a step of 0.5, so the position moves one clip sample in
  // two output samples. A negative speed counts as 0.
  double step = std::max(sound.speed, 0.0f) * sound.clip->Frequency() / static_cast<double>(kFrequency);
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    if (sound.position >= length) {
      if (!sound.loops || length == 0) return false;
      sound.position = std::fmod(sound.position, length);
    }
    auto at = static_cast<std::size_t>(sound.position);
    // The last sample blends into the first one in a loop, otherwise into itself, so nothing is
    // read past the end.
    std::size_t next = at + 1 < static_cast<std::size_t>(length) ? at + 1 : sound.loops ? 0 : at;
    auto part = static_cast<float>(sound.position - static_cast<double>(at));
    auto value = [&](int channel) {
      float a = from[at * channels + channel], b = from[next * channels + channel];
      return (a + (b - a) * part) / 32768;
    };
    voice.left += (sound.left - voice.left) * kSoftness;
    voice.right += (sound.right - voice.right) * kSoftness;
    samples[i] += value(0) * voice.left;
    // In a clip with one channel this is channel 0 again, so both sides get the same sound.
    samples[i + 1] += value(channels - 1) * voice.right;
    sound.position += step;
  }
  constexpr float kSilence = 1e-4f;
  return !voice.isEnding || voice.left + voice.right > kSilence;
}

}  // namespace engine
