#include "engine/math/Random.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Census.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneWorld.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/world/fish/WildFishManager.h"
#include "tests/game/longday/CreatureFaults.h"
#include "tests/game/longday/ScreenFaults.h"
#include "tests/game/longday/ScreenOpeners.h"
#include "tests/game/longday/SignFaults.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/StartedGame.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include <cstdlib>
#include <cstring>
#include <map>

#include <malloc.h>

namespace {

constexpr double kDay = 24 * 3600;

// The bytes in use. With the sanitizers these counts mean nothing, because the sanitizers have a heap of their own.
struct Heap {
  static Heap Now() {
    struct mallinfo2 all = mallinfo2();
    char* report = nullptr;
    std::size_t length = 0;
    FILE* stream = open_memstream(&report, &length);
    malloc_info(0, stream);
    fclose(stream);
    // The report of malloc_info begins with the main thread's arena.
    auto first = [&](const char* element) {
      const char* found = std::strstr(report, element);
      return found ? std::atof(std::strstr(found, "size=\"") + 6) : 0;
    };
    double main = first("<system type=\"current\"") - first("<total type=\"fast\"") - first("<total type=\"rest\"");
    std::free(report);
    return {main + static_cast<double>(all.hblkhd), static_cast<double>(all.uordblks + all.hblkhd)};
  }

  // MainThread counts the game's main thread alone, so that the servers' memory cannot hide its growth. Process counts
  // all threads.
  double MainThread = 0, Process = 0;
};

// Counts everything that could pile up: objects, components, routines, memory and so on.
struct Stock {
  Stock() {
    for (const engine::Scene* scene : {&engine::SceneWorld::The().Active, &engine::SceneWorld::The().Kept}) {
      for (const auto* root : scene->Roots()) Note(*root, "", 0);
    }
  }

  // Returns where in the scenes the numbers of objects and components have changed.
  std::string ChangesSince(const Stock& earlier) const {
    std::map<std::string, int> rises = ByPlace;
    for (const auto& [place, count] : earlier.ByPlace) rises[place] -= count;
    std::string changes;
    for (const auto& [place, rise] : rises) {
      if (rise != 0) changes += fmt::format("\n  {} {:+}", place, rise);
    }
    return changes;
  }

  engine::Census::Counts Counts = engine::Census::Take();
  Heap Bytes = Heap::Now();
  std::map<std::string, int> ByPlace;

 private:
  void Note(const engine::SceneObject& object, std::string path, int depth) {
    if (depth < 4) path += "/" + object.Name();
    ByPlace[path]++;
    for (const auto* component : object.GetComponents<engine::Component>())
      ByPlace[path + ": " + component->Type().Name()]++;
    for (const auto* child : object.Children()) Note(*child, path, depth + 1);
  }
};

class LongDay : public PlayedTown {
 protected:
  // Gives the device a screen of this size.
  static void Turn(int width, int height) {
    engine::Screen::SetSize(width, height);
    GameManager::MeasureScreen();
    Play(0.4);  // the interface adapts in the next frame
  }

  // Visits all places and opens every screen there. With waits, this takes about the given number of seconds.
  void PlayRound(double seconds) {
    double end = engine::Clock::RealTime() + seconds;
    auto rest = [&](int restsLeft) { Skip((end - engine::Clock::RealTime()) / restsLeft); };
    Browse(ScreenOpeners::Of(OpenedIn::Village));
    rest(4);
    Go([] { SceneHelper::SwitchTown(2, nullptr); });
    EXPECT_EQ(Town().TownRefID, 2);
    Browse(ScreenOpeners::Of(OpenedIn::SecondLand));
    rest(3);
    Go([] { SceneHelper::LeaveTown(Sandbox::kNeighbour, 1); });
    EXPECT_EQ(Town().ID, Sandbox::kNeighbour);
    rest(2);
    Go(SceneHelper::LeaveTownToAllianceTown);
    EXPECT_TRUE(DataManager::Instance().IsInAllianceTown());
    rest(1);
    Go([] { SceneHelper::LeaveTown(Me().HomeTownID, 1); });
    EXPECT_TRUE(DataManager::Instance().IsInMyTown());
    // The shops come last, because their goods are renewed only after the player's first visit.
    Visit([] { SceneHelper::VisitHouse(nullptr); }, OpenedIn::House, SceneHelper::LeaveHouse);
    Visit([] { SceneHelper::VisitBuilding({IdentifierType::Shop, 1}, nullptr); }, OpenedIn::Tailor,
          SceneHelper::LeaveBuilding);
    Visit([] { SceneHelper::VisitBuilding({IdentifierType::Shop, 2}, nullptr); }, OpenedIn::Carpenter,
          SceneHelper::LeaveBuilding);
  }

  // Counts everything after the town has come to rest: the visitors have left, and pools and caches are emptied as when
  // memory runs short. Some counts still vary, because people blink and make noises, so the lowest of several frames is
  // taken.
  Stock TakeStock() {
    Skip(600);
    Play(10);
    EXPECT_EQ(AvatarManager::Instance().Avatars.size(), 1u);
    WildFishManager::Instance().UnloadTown(false);  // ends the wild fish, whose number and kinds change at random
    GameManager::UnloadUnusedAssets(true, true);
    Play(2);
    Stock stock;
    for (int frames = 0; frames < 25; frames++) {
      Play(0.2);
      engine::Census::Counts now = engine::Census::Take();
      for (std::size_t kind = 0; kind < engine::Census::kKinds; kind++) {
        stock.Counts.numbers[kind] = std::min(stock.Counts.numbers[kind], now.numbers[kind]);
      }
    }
    engine::Log("long day: the census is {}, the heap {:.0f} of {:.0f} KB", fmt::join(stock.Counts.numbers, " "),
                stock.Bytes.MainThread / 1024, stock.Bytes.Process / 1024);
    return stock;
  }

 private:
  // Lets time pass in long frames, as there are no movements to watch.
  static void Play(double seconds) {
    constexpr double kFrame = 0.2;
    for (double left = seconds; left > kFrame / 2; left -= kFrame) {
      engine::Clock::Turn(kFrame - 1.0 / 60);
      StartedGame::Frame();
    }
  }

  static bool IsWalking() {
    return GameManager::IsTownActive() && !SceneHelper::FindSceneTransition() && UIManager::Instance().IsBasicState();
  }

  void Go(const std::function<void()>& setOff) {
    UIManager::Instance().ChangeToBasicState();  // closes screens that have opened by themselves
    Play(0.4);
    engine::SeedRandom(1);  // so that the same animals and townsfolk appear at each arrival
    setOff();
    ASSERT_FALSE(IsWalking()) << "The player stays";
    for (int frames = 0; frames < 300 && !IsWalking(); frames++) Play(0.2);
    WaitUntil(IsWalking);
    Play(0.4);
    // Otherwise the number of objects in the pools would depend on how far the loading has come.
    StartedGame::LoadAll();
    Play(0.6);
  }

  void Visit(void (*enter)(), OpenedIn place, void (*leave)(std::shared_ptr<WarpContext>)) {
    Go(enter);
    EXPECT_FALSE(DataManager::Instance().IsOutdoor());
    Browse(ScreenOpeners::Of(place));
    Go([leave] { leave(nullptr); });
  }

  // Returns the screen if it is open, otherwise nullptr. Some screens still exist after they have closed, and the
  // manager does not list the system's messages.
  static WidgetBase* Shown(std::string_view id) {
    WidgetManager& widgets = WidgetManager::Instance();
    WidgetBase* widget = id == "System Message Widget" ? widgets.lastSysMessage.Get() : widgets.Get<WidgetBase>(id);
    auto* kept = dynamic_cast<WidgetBaseEx*>(widget);
    if (kept && kept->currentState == WidgetBaseEx::WidgetState::Shrinked) return nullptr;
    return widget && widget->object->IsActive() ? widget : nullptr;
  }

  // Looks for faults of the screen at the present size and at that of a long phone.
  static void LookAt(std::string_view id, engine::Ref<engine::SceneObject> screen) {
    const int width = engine::Screen::Width(), height = engine::Screen::Height();
    Play(0.4);  // until the screen has slid in
    if (screen) ExpectNoFaults(id, *screen);
    EXPECT_THAT(FaultsOfSigns(), testing::IsEmpty()) << "behind " << id;
    Turn(1600, 720);
    if (screen) ExpectNoFaults(id, *screen);  // a tooltip has closed by now
    Turn(width, height);
  }

  // Also saves a picture of the screen if KIVRA_PICTURES is set.
  static void ExpectNoFaults(std::string_view id, const engine::SceneObject& screen) {
    std::string picture = fmt::format("{} {}x{}", id, engine::Screen::Width(), engine::Screen::Height());
    EXPECT_THAT(FaultsOf(screen), testing::IsEmpty()) << picture;
    std::ranges::replace(picture, '/', '-');
    StartedGame::TakePicture(picture);
  }

  void Browse(const std::vector<ScreenOpener>& screens) {
    EXPECT_THAT(CreaturesInEachOther(), testing::IsEmpty());
    for (const char* corner : {"LT", "RT"}) {
      LookAt(corner, WidgetManager::Instance().Find("Main HUD Widget")->At(corner));
    }
    for (const auto& [id, open] : screens) {
      engine::Log("long day: {}", id);
      open(id);
      Play(0.6);
      WidgetBase* screen = Shown(id);
      EXPECT_TRUE(screen) << id << " does not open";
      if (screen) LookAt(id, screen->object);
      UIManager::Instance().DeselectObject();
      UIManager::Instance().ChangeToBasicState();
      if (WidgetBase* widget = Shown(id)) widget->Hide();
      for (int frames = 0; frames < 10 && Shown(id); frames++) Play(0.2);
      EXPECT_FALSE(Shown(id)) << id << " does not close";
    }
  }
};

// During the first two rounds, which take a day together, the game loads what it keeps. So the counts after the second
// round are compared with those after the last one, a day later. KIVRA_ROUNDS sets the number of all rounds.
TEST_F(LongDay, LeavesNothingBehind) {
  const char* asked = std::getenv("KIVRA_ROUNDS");
  const int rounds = std::max(asked ? std::atoi(asked) : 0, 4);
  situation = "Village";
  // The patch adds a crop that is still growing at the end of the test. No other plot has this crop: each model in a
  // pool gets a clip when it is first touched, and the count would depend on which model is used. The player buys a new
  // pet in each round. The neighbour leaves no letters and presents, as they would lie there on some days only. The
  // player has been here before, and so has a calendar of the month.
  Enter(R"({"Player": {"AvatarMoney": {"Crystal": 40000}},
            "Operators": {"NeighboursPost": {"Places": []}, "Account": {"LoginAt": "now"}},
            "Town": {"FarmList": {"+": [{"FarmNo": 30, "FarmRef": 1009, "TownRef": 1, "Pos": {"X": 7, "Y": 14},
                                         "CropRef": 50006, "GrowAt": "now+3.00:00:00"}]}}})");
  WaitForAnswer("TownLoadFinishedReq");
  WaitFor("Login Event Widget/EventView");
  PressBack();
  Turn(1080, 810);  // the size of a tablet
  PlayRound(kDay / 2);
  Turn(1280, 720);
  PlayRound(kDay / 2);
  const Stock second = TakeStock();
  Stock last;
  for (int round = 3; round <= rounds; round++) {
    PlayRound(kDay / (rounds - 2));
    last = TakeStock();
  }

  SCOPED_TRACE("In the scenes:" + last.ChangesSince(second));
  using enum engine::Census::Kind;
  const std::pair<engine::Census::Kind, const char*> kinds[] = {
      {Objects, "objects"},   {Components, "components"},
      {Routines, "routines"}, {Subscriptions, "subscriptions and timers"},
      {Tweens, "tweens"},     {Materials, "materials"},
      {Textures, "textures"}};
  for (auto [kind, name] : kinds) {
    // The number of routines depends on whether the kitten is awake and blinks. The number of textures depends on the
    // goods in the carpenter's window.
    int leeway = kind == Routines || kind == Textures ? 1 : 0;
    EXPECT_LE(last.Counts[kind], second.Counts[kind] + leeway) << name;
  }
  EXPECT_LE(last.Bytes.MainThread, second.Bytes.MainThread * 1.05);
  EXPECT_LE(last.Bytes.Process, second.Bytes.Process * 1.05);
}

}  // namespace
