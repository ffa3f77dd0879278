/*
 * Tests sound from the sources down to the mixer, and the reading of WAV files. The tests of
 * sources mostly run without a loudspeaker, where playing time must pass all the same. Those that
 * open one use SDL's dummy driver, chosen by an environment variable that they remove at the end,
 * so that later tests do not inherit it. The mixer is tested alone, by comparing its samples with
 * sums worked out by hand.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

namespace engine {
namespace {

// Returns a clip with a second of silence.
std::shared_ptr<AudioClip> Second() { return std::make_shared<AudioClip>(std::vector<std::int16_t>(1000), 1, 1000); }

using AudioTest = EngineTest;

TEST_F(AudioTest, SoundsEndInTimeThoughNobodyHearsThem) {
  auto* source = SceneObject::New()->AddComponent<AudioSource>();
  source->clip = Second();
  source->Play();
  Scenes::Run(0.5);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_NEAR(source->Time(), 0.5, 0.05);
  source->clip = nullptr;  // the sound that is playing goes on
  Scenes::Run(0.6);
  // 1.1 seconds have passed, more than the second that the clip lasts.
  EXPECT_FALSE(source->IsPlaying());

  source->clip = Second();
  source->pitch = 2;
  source->Play();
  Scenes::Run(0.6);
  EXPECT_FALSE(source->IsPlaying()) << "twice as fast";

  source->loop = true;
  source->Play();
  Scenes::Run(5);
  EXPECT_TRUE(source->IsPlaying());
  source->Pause();
  float time = source->Time();
  Scenes::Run(0.3);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(source->Time(), time);
  source->Resume();
  EXPECT_TRUE(source->IsPlaying());
  source->object->SetActive(false);
  EXPECT_FALSE(source->IsPlaying());
  source->Play();
  EXPECT_FALSE(source->IsPlaying()) << "an inactive object makes no sound";
}

TEST_F(AudioTest, OneThatBeginsAfterAStallIsHeardWhole) {
  auto* source = SceneObject::New()->AddComponent<AudioSource>();
  source->clip = Second();
  source->Play();
  Scenes::Run(1.2);
  // The clock jumps without a frame. If these five seconds were charged to the sound that starts
  // next, it would be over at once.
  Clock::Turn(5);
  source->Play();
  Scenes::Run(0.1);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_LT(source->Time(), 0.5);
}

// The loudspeaker goes and comes back when the sound server restarts.
TEST_F(AudioTest, ALoudspeakerThatGoesOrComesLaterIsFound) {
  // If three seconds of frames have not opened the loudspeaker, work posted to the main thread
  // gets a chance to run before the answer is read.
  auto isFound = [] {
    Scenes::Run(3);
    if (!Audio::IsOpen()) MainThread::WaitAndRunPosted(10);
    return Audio::IsOpen();
  };
  // SDL takes its driver from this variable, and a name that no driver has makes opening fail.
  setenv("SDL_AUDIODRIVER", "none of this name", 1);
  EXPECT_FALSE(Audio::Open());
  EXPECT_EQ(TakeComplaints().size(), 1u);
  auto* music = SceneObject::New()->AddComponent<AudioSource>();
  music->clip = Second();
  music->loop = true;
  music->Play();
  EXPECT_FALSE(isFound());
  EXPECT_TRUE(TakeComplaints().empty()) << "it is said once";
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  EXPECT_TRUE(isFound());

  // Pretends that the device was unplugged. The next frame has to handle the event and close the
  // audio.
  SDL_Event event{};
  event.type = SDL_AUDIODEVICEREMOVED;
  event.adevice.which = 2;  // number of the first device that is opened by its name
  SDL_PushEvent(&event);
  Scenes::Run();
  EXPECT_FALSE(Audio::IsOpen());
  EXPECT_EQ(TakeComplaints().size(), 1u);
  EXPECT_TRUE(isFound());
  // The music began without a loudspeaker and has to outlast both the failed opening and the loss
  // of the device.
  EXPECT_TRUE(music->IsPlaying());
  Audio::Close();
  unsetenv("SDL_AUDIODRIVER");
}

// A paused device stands for a sound server that hangs.
TEST_F(AudioTest, WhatNobodyHeardIsNotHeardLater) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  ASSERT_TRUE(Audio::Open());
  SDL_PauseAudioDevice(2, 1);  // number of the first device that is opened by its name
  auto click = std::make_shared<AudioClip>(std::vector<std::int16_t>(1000, 8192), 1, 1000);
  // While the device is paused, SDL asks for no samples, so the click of one second is over after
  // three only if its time passes without them.
  SceneObject::New()->AddComponent<AudioSource>()->PlayOneShot(click, 1);
  Scenes::Run(3);
  std::vector<float> samples(200);
  Audio::CurrentMixer()->Mix(samples);
  EXPECT_EQ(*std::ranges::max_element(samples), 0);
  Audio::Close();
  unsetenv("SDL_AUDIODRIVER");
}

TEST_F(AudioTest, TheNewestEarHears) {
  auto* first = SceneObject::New()->AddComponent<AudioListener>();
  auto* second = SceneObject::New()->AddComponent<AudioListener>();
  EXPECT_EQ(AudioListener::Current(), second);
  second->object->DestroyNow();
  EXPECT_EQ(AudioListener::Current(), first);
}

TEST(Mixer, AddsUpWhatSounds) {
  // 32768 stands for full loudness, so 8192 gives 0.25 and 16384 gives 0.5.
  auto level = [](std::int16_t value, int frequency) {
    return std::make_shared<AudioClip>(std::vector<std::int16_t>(frequency / 10, value), 1, frequency);  // 0.1 seconds
  };
  Mixer mixer;
  std::vector<float> samples(200);
  mixer.Start({level(8192, 44100), 0, 1, 1, 0});
  int other = mixer.Start({level(16384, 22050), 0, 1, 0.5f, 1, true});
  mixer.Mix(samples);
  // Samples alternate between left and right, so even places are left. There the first sound adds
  // 0.25 and the second 0.5 at half volume. On the right only the second is heard, at full volume.
  EXPECT_NEAR(samples[100], 0.25f + 0.25f, 0.01f);
  EXPECT_NEAR(samples[101], 0.5f, 0.01f);

  // 8820 values are 4410 for each ear, or 0.1 seconds. The first sound has less than that left.
  std::vector<float> later(44100 / 5);  // until after the end of the first sound
  mixer.Mix(later);
  EXPECT_NEAR(later[later.size() - 2], 0.25f, 0.01f) << "the other one goes on";
  mixer.Stop(other);
  mixer.Mix(later);
  float step = 0;
  // Comparing with the value two places back stays on the same ear. A sound cut off at once would
  // show a step of at least 0.25.
  for (std::size_t i = 2; i < later.size(); i++) step = std::max(step, std::abs(later[i] - later[i - 2]));
  EXPECT_LT(step, 0.01f) << "it fades without a click";
  mixer.Mix(samples);
  EXPECT_EQ(*std::ranges::max_element(samples), 0);

  // Sounds also go on and end while they are skipped because nobody can hear them.
  mixer.Start({level(8192, 44100), 0, 1, 0.25f, 0.25f});
  mixer.Start({level(16384, 44100), 0, 1, 0.5f, 0.5f, true});
  // The first sound lasts 0.1 seconds and ends during the skip. The loop goes on, and 0.5 at half
  // volume gives the 0.25 below.
  mixer.Skip(0.25);
  mixer.Mix(samples);
  EXPECT_NEAR(samples[100], 0.25f, 0.01f);
  // Sounds are numbered in the order of their start, so the loop is two after "other".
  mixer.Stop(other + 2);
  mixer.Skip(0);

  // Five sounds at almost full loudness would add up to about 5.
  for (int i = 0; i < 5; i++) mixer.Start({level(32767, 44100)});
  mixer.Mix(samples);
  EXPECT_EQ(samples[50], 1) << "never louder than that";
}

TEST(AudioClip, ReadsWavFiles) {
  // Writes the lowest byte first, as WAV files need it: 1000 in two bytes becomes E8 03.
  auto number = [](std::uint32_t value, int bytes) {
    std::string text;
    for (int i = 0; i < bytes; i++) text += static_cast<char>(value >> (8 * i));
    return text;
  };
  // 65536 - 2000 has the same 16 bits as -2000.
  std::string samples = number(1000, 2) + number(65536 - 2000, 2) + number(3000, 2) + number(4000, 2);
  // In order: plain PCM, 2 channels, 8000 frames a second, 32000 bytes a second, 4 bytes a frame
  // and 16 bits a sample.
  std::string format = number(1, 2) + number(2, 2) + number(8000, 4) + number(32000, 4) + number(4, 2) + number(16, 2);
  std::string body = "WAVEfmt " + number(16, 4) + format + "data" + number(8, 4) + samples;
  auto clip = AudioClip::Decode("RIFF" + number(static_cast<std::uint32_t>(body.size()), 4) + body);
  EXPECT_EQ(clip->Channels(), 2);
  EXPECT_EQ(clip->Samples(), (std::vector<std::int16_t>{1000, -2000, 3000, 4000}));
  // Four samples in two channels are two frames.
  EXPECT_FLOAT_EQ(clip->Length(), 2 / 8000.0f);
  for (const std::string& wrong :
       {std::string(), std::string("RIFF"), "RIFF" + number(4, 4) + "WAVE", std::string("nothing of the kind")}) {
    EXPECT_THROW(AudioClip::Decode(wrong), std::runtime_error);
  }
}

}  // namespace
}  // namespace engine
