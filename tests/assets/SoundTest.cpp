/*
 * Drives the one SoundManager through simulated time and checks which clips its sources play, how
 * loudly and where. The fixture installs the archive of sounds, makes loading synchronous and
 * wakes the manager; the tests then ask for sounds, let time pass with Pass or LetFade and read
 * the result. Settings, archives and the current scene are global, so what a test changes has to
 * be put back before the next one runs.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InterfaceSound.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/services/SoundManager.h"
#include "tests/assets/AssetsTest.h"
#include "tests/support/OtherThreads.h"

#include <algorithm>

namespace {

using engine::AudioSource;
using engine::SceneObject;
namespace Setting = GameConfig::CurrentSetting;

class SoundTest : public AssetsTest {
 protected:
  SoundTest() {
    SetArchive(showroom.Archive("soundmusic").shared_from_this());
    Setting::AsyncLoading = false;
    sound.Awake();
    music = engine::Scenes::Find("Background Music")->GetComponent<AudioSource>();
    ambience = engine::Scenes::Find("Ambience Sound")->GetComponent<AudioSource>();
  }
  // Puts the shared state back, since a test may leave async loading on, or effects off, which
  // sets the interface volume to 0. The managers unload while the archive is still installed.
  ~SoundTest() override {
    sound.UnloadGame();
    AsyncLoaderManager::Instance().UnloadGame();
    SetArchive(nullptr);
    Setting::AsyncLoading = wasAsync_;
    Setting::BackgroundMusic = Setting::FXSound = true;
    engine::InterfaceSound::SetVolume(1);
    GameManager::CurrentScene = SceneType::None;
  }

  static void SetArchive(const std::shared_ptr<engine::AssetSource>& archive) {
    for (int number : {-1, 0}) ResourceHelper::SetArchive(E_BUNDLE_TYPE::SoundMusic, number, archive);
  }
  static void Pass(double seconds) { engine::Scenes::Run(seconds); }
  // Outlasts a whole change of music: the fade test below finds the new music at full volume after
  // 0.5 + 0.9 = 1.4 seconds.
  static void LetFade() { Pass(1.5); }
  // Gives the bare file name of the playing clip, a/BGM-Title.ogg becoming BGM-Title, or an empty
  // string when the source is silent. Without a slash, npos + 1 wraps to 0, the start of the name.
  static std::string Heard(const AudioSource* source) {
    if (!source->IsPlaying()) return {};
    const std::string& name = source->clip->Name();
    std::size_t start = name.rfind('/') + 1;
    return name.substr(start, name.rfind('.') - start);
  }

  SoundManager& sound = SoundManager::Instance();
  AudioSource *music, *ambience;

 private:
  // Initialised before the constructor's body runs, so it holds the value from before async
  // loading is turned off.
  bool wasAsync_ = Setting::AsyncLoading;
};

TEST_F(SoundTest, EachPlaceHasItsMusic) {
  DataManager& data = DataManager::Instance();
  auto shop = data.AddShop(7);
  struct {
    SceneType scene;
    bool isIndoors;
    const char *ofBuilding, *heard;
  } places[] = {{SceneType::FrontendMenu, false, "", "BGM-Title"},
                {SceneType::Avatar, false, "", "BGM-Avatar"},
                {SceneType::Outdoor, false, "", "BGM-Outdoor-Day"},
                {SceneType::Indoor, true, "BGM-Indoor-Shop", "BGM-Indoor-Shop"},
                {SceneType::Indoor, true, "", "BGM-Indoor-Home"}};
  for (auto& place : places) {
    GameManager::CurrentScene = place.scene;
    shop->BGM = place.ofBuilding;
    InstanceID room = place.isIndoors ? data.Buildings.begin()->first : InstanceID();
    data.SetCurrentScene(1, 1, room, 0, room, 0, 0);
    sound.PlayBgmAndAmbienceSound();
    LetFade();
    EXPECT_EQ(Heard(music), place.heard);
  }
  // DataManager outlives the test, so the scene and the added shop are removed.
  data.SetCurrentScene(0, 0, {}, 0, {}, 0, 0);
  data.Buildings = {};
}

TEST_F(SoundTest, MusicFadesOutBeforeTheNextBeginsAndIsNotBegunTwice) {
  sound.PlayBackground(-1, "BGM-Avatar", 0.8f);
  LetFade();
  Pass(2);
  sound.PlayBackground(-1, "BGM-Avatar", 0.8f);
  LetFade();
  // About 5 seconds have passed since the first request; had the second one restarted the clip,
  // its time could be 1.5 at most.
  EXPECT_GT(music->Time(), 3);

  sound.PlayBackground(-1, "BGM-LemurGame", 0.5f);
  Pass(0.5);
  EXPECT_EQ(Heard(music), "BGM-Avatar");
  EXPECT_NEAR(music->volume, 0.4, 0.1);
  // Asking again for the same title must not restart the fade: 0.9 seconds later the new music
  // already plays.
  sound.PlayBackground(-1, "BGM-LemurGame", 0.5f);
  Pass(0.9);
  EXPECT_EQ(Heard(music), "BGM-LemurGame");
  EXPECT_EQ(music->volume, 0.5f);

  // Music that is replaced before it has begun is never heard.
  sound.PlayBackground(-1, "BGM-Avatar", 1);
  Pass(0.5);
  // A different title does restart the change: 1.4 seconds after the first request the old music
  // is still heard.
  sound.PlayBackground(-1, "BGM-NFT-Land", 1);
  Pass(0.9);
  EXPECT_EQ(Heard(music), "BGM-LemurGame");
  LetFade();
  EXPECT_EQ(Heard(music), "BGM-NFT-Land");
}

TEST_F(SoundTest, OfMusicThatIsLoadedInTheBackgroundTheLatestWishCounts) {
  Setting::AsyncLoading = true;
  AsyncLoaderManager::Instance().Activate();
  // Loads the two files one after the other.
  auto load = [] {
    for (int files = 0; files < 2; files++) {
      FinishWithOtherThreads();
      AsyncLoaderManager::Instance().Update();
    }
  };
  sound.PlayBackground(-1, "BGM-Avatar", 1);
  sound.PlayBackground(-1, "BGM-LemurGame", 1);
  load();
  LetFade();
  EXPECT_EQ(Heard(music), "BGM-LemurGame");

  // Now the latest wish names the music that is already playing, so the earlier wish for another
  // title has to be dropped.
  sound.PlayBackground(-1, "BGM-Avatar", 1);
  sound.PlayBackground(-1, "BGM-LemurGame", 1);
  load();
  LetFade();
  EXPECT_EQ(Heard(music), "BGM-LemurGame");
}

TEST_F(SoundTest, TheSettingsSilenceMusicAndEffects) {
  sound.PlayBackground(-1, "BGM-Avatar", 1);
  sound.PlayAmbience(-1, "BGM-Outdoor-Night", 1);
  // Nothing is applied here, so the change already under way has to notice the setting itself.
  // Ambience follows the effects setting and plays on, at a tenth of the volume asked for.
  Setting::BackgroundMusic = false;
  LetFade();
  EXPECT_FALSE(music->IsPlaying());
  EXPECT_EQ(Heard(ambience), "BGM-Outdoor-Night");
  EXPECT_FLOAT_EQ(ambience->volume, 0.1f);

  AudioSource* reel = sound.PlayUI(-1, "3D-Fish-Loop", 1, true);
  Setting::FXSound = false;
  sound.ApplyFXSound();
  EXPECT_FALSE(reel->IsPlaying() || ambience->IsPlaying());
  EXPECT_FALSE(sound.PlayUI(-1, "2D-Touch", 1, false));
  EXPECT_EQ(engine::InterfaceSound::Volume(), 0);

  Setting::BackgroundMusic = true;
  sound.ApplyBackgroundMusic();
  LetFade();
  EXPECT_EQ(Heard(music), "BGM-Title");

  // An advert begins while the music is changing.
  sound.PlayBackground(-1, "BGM-Avatar", 1);
  // The flag is down again before time passes, so the mute must cancel the pending change at once.
  sound.inAdvertBGMMute = true;
  sound.ApplyBackgroundMusic();
  sound.inAdvertBGMMute = false;
  LetFade();
  EXPECT_FALSE(music->IsPlaying());
}

TEST_F(SoundTest, EffectsSoundWhereTheyBelongAndShareTheirSources) {
  sound.GetAudioListener()->object->SetPosition({5, 0, 0});
  // Interface sounds play at the listener with the volume asked for; a sound at a position gets
  // half, 0.8 becoming 0.4.
  AudioSource* touch = sound.PlayUI(-1, "2D-Touch", 0.8f, false);
  AudioSource* drop = sound.PlayPosition(-1, "3D-Object-Drop", 0.8f, false, {1, 2, 3});
  EXPECT_EQ(touch->object->Position(), engine::Vector3(5, 0, 0));
  EXPECT_EQ(touch->volume, 0.8f);
  EXPECT_EQ(drop->object->Position(), engine::Vector3(1, 2, 3));
  EXPECT_EQ(drop->volume, 0.4f);
  // Both effects end within this half second, which frees their sources for the next two sounds.
  Pass(0.5);

  SceneObject* fish = SceneObject::New("Fish");
  AudioSource* reel = sound.PlayGameObject(-1, "3D-Fish-Loop", 1, true, fish);
  // The extra argument ends this looping sound early, while the other still plays after 2 seconds.
  AudioSource* limited = sound.PlayGameObject(-1, "3D-Fish-Loop", 1, true, 1.0f, fish);
  EXPECT_EQ(reel, touch);
  EXPECT_EQ(limited, drop);
  fish->SetPosition({0, 0, 9});
  Pass(2);
  EXPECT_TRUE(reel->IsPlaying());
  EXPECT_FALSE(limited->IsPlaying());
  EXPECT_EQ(reel->object->Position(), fish->Position());

  // The source that followed the fish now plays another sound, which must not end with the fish.
  reel->Stop();
  ASSERT_EQ(sound.PlayUI(-1, "2D-Gacha-Step", 1, true), reel);
  AudioSource* following = sound.PlayGameObject(-1, "3D-Fish-Loop", 1, true, fish);
  fish->SetActive(false);
  Pass(0.2);
  EXPECT_TRUE(reel->IsPlaying());
  EXPECT_FALSE(following->IsPlaying());

  sound.Clear();
  LetFade();
  EXPECT_FALSE(reel->IsPlaying());
  EXPECT_FALSE(sound.PlayUI(-1, "Nothing", 1, false));
}

TEST_F(SoundTest, EveryStandInIsAudibleAndSoft) {
  for (const std::string& name : showroom.Names("soundmusic", "sound")) {
    auto clip = showroom.Archive("soundmusic").Load<engine::AudioClip>(name);
    int peak = std::ranges::max(clip->Samples());
    EXPECT_GT(peak, 3000) << name;
    EXPECT_LT(peak, 24000) << name;
    // The sound must not click when it begins again, or ends.
    EXPECT_LT(std::abs(clip->Samples().front() - clip->Samples().back()), 1500) << name;
  }
}

}  // namespace
