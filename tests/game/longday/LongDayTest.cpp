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

// Bytes in use. The sanitizers have a heap of their own, of which this knows nothing.
struct Heap {
  static Heap Now() {
    struct mallinfo2 all = mallinfo2();
    char* report = nullptr;
    std::size_t length = 0;
    FILE* stream = open_memstream(&report, &length);
    malloc_info(0, stream);
    fclose(stream);
    // The report begins with the main thread's arena.
    auto first = [&](const char* element) {
      const char* found = std::strstr(report, element);
      return found ? std::atof(std::strstr(found, "size=\"") + 6) : 0;
    };
    double main = first("<system type=\"current\"") - first("<total type=\"fast\"") - first("<total type=\"rest\"");
    std::free(report);
    return {main + static_cast<double>(all.hblkhd), static_cast<double>(all.uordblks + all.hblkhd)};
  }

  // The game's own thread alone, so that the servers cannot hide its growth; and with theirs and the game's helpers.
  double MainThread = 0, Process = 0;
};

// Everything that can pile up.
struct Stock {
  Stock() {
    for (const engine::Scene* scene : {&engine::SceneWorld::The().Active, &engine::SceneWorld::The().Kept}) {
      for (const auto* root : scene->Roots()) Note(*root, "", 0);
    }
  }

  // Tells where to look when there are more objects or components.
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
  // The device has a screen of that shape from now on.
  static void Turn(int width, int height) {
    engine::Screen::SetSize(width, height);
    GameManager::MeasureScreen();
    Play(0.4);  // the interface follows in the next frame
  }

  // Once round the world and through every screen, which takes that many seconds.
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
    // The shops come last: they wait for their next goods only once somebody has looked in.
    Visit([] { SceneHelper::VisitHouse(nullptr); }, OpenedIn::House, SceneHelper::LeaveHouse);
    Visit([] { SceneHelper::VisitBuilding({IdentifierType::Shop, 1}, nullptr); }, OpenedIn::Tailor,
          SceneHelper::LeaveBuilding);
    Visit([] { SceneHelper::VisitBuilding({IdentifierType::Shop, 2}, nullptr); }, OpenedIn::Carpenter,
          SceneHelper::LeaveBuilding);
  }

  // The town lives, so it is brought to rest: the visitors have left, and what lies idle in pools and caches is given
  // back, as when memory runs short. Still somebody always blinks or makes a noise: the lowest of some seconds counts.
  Stock TakeStock() {
    Skip(600);
    Play(10);
    EXPECT_EQ(AvatarManager::Instance().Avatars.size(), 1u);
    GameManager::UnloadUnusedAssets(true, true);
    Play(2);
    Stock stock;
    for (int frames = 0; frames < 25; frames++) {
      WildFishManager::Instance().UnloadTown(false);  // the flocks of the river and the sea come when they like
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
  // Nothing is watched, so frames are long.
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
    UIManager::Instance().ChangeToBasicState();  // whatever has come up by itself
    Play(0.4);
    engine::SeedRandom(1);  // the same animals and townsfolk are about at each arrival
    setOff();
    ASSERT_FALSE(IsWalking()) << "The player stays";
    for (int frames = 0; frames < 300 && !IsWalking(); frames++) Play(0.2);
    WaitUntil(IsWalking);
    Play(0.4);
    StartedGame::LoadAll();  // or what goes to the pools would depend on how far the loading has come
    Play(0.6);
  }

  void Visit(void (*enter)(), OpenedIn place, void (*leave)(std::shared_ptr<WarpContext>)) {
    Go(enter);
    EXPECT_FALSE(DataManager::Instance().IsOutdoor());
    Browse(ScreenOpeners::Of(place));
    Go([leave] { leave(nullptr); });
  }

  // Some screens are kept when they close, and the system's messages are in nobody's books.
  static WidgetBase* Shown(std::string_view id) {
    WidgetManager& widgets = WidgetManager::Instance();
    WidgetBase* widget = id == "System Message Widget" ? widgets.lastSysMessage.Get() : widgets.Get<WidgetBase>(id);
    auto* kept = dynamic_cast<WidgetBaseEx*>(widget);
    if (kept && kept->currentState == WidgetBaseEx::WidgetState::Shrinked) return nullptr;
    return widget && widget->object->IsActive() ? widget : nullptr;
  }

  // As it is, and on a long phone.
  static void LookAt(std::string_view id, engine::Ref<engine::SceneObject> screen) {
    const int width = engine::Screen::Width(), height = engine::Screen::Height();
    Play(0.4);  // it has slid in
    if (screen) ExpectNoFaults(id, *screen);
    EXPECT_THAT(FaultsOfSigns(), testing::IsEmpty()) << "behind " << id;
    Turn(1600, 720);
    if (screen) ExpectNoFaults(id, *screen);  // a tooltip has gone by now
    Turn(width, height);
  }

  // With KIVRA_PICTURES it leaves one.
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

// The first two rounds take a day of their own, in which the game loads what it keeps; so the counts are compared at
// the same hour and place. KIVRA_ROUNDS says how many there are in all.
TEST_F(LongDay, LeavesNothingBehind) {
  const char* asked = std::getenv("KIVRA_ROUNDS");
  const int rounds = std::max(asked ? std::atoi(asked) : 0, 4);
  situation = "Village";
  // A crop that is still growing in the end. No other is of its kind: each model of a pool gets a clip when it is first
  // touched, and they would take turns.
  // In each round a new pet is paid for. The neighbour's letters and presents would lie there on some days only.
  Enter(R"({"Player": {"AvatarMoney": {"Crystal": 40000}}, "Operators": {"NeighboursPost": {"Places": []}},
            "Town": {"FarmList": {"+": [{"FarmNo": 30, "FarmRef": 1009, "TownRef": 1, "Pos": {"X": 7, "Y": 14},
                                         "CropRef": 50006, "GrowAt": "now+3.00:00:00"}]}}})");
  WaitForAnswer("TownLoadFinishedReq");
  Turn(1080, 810);  // a tablet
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
    // The kitten naps when it likes, and blinks only while it is awake. What the carpenter has in the window changes,
    // and some of it is seen elsewhere, too.
    int leeway = kind == Routines || kind == Textures ? 1 : 0;
    EXPECT_LE(last.Counts[kind], second.Counts[kind] + leeway) << name;
  }
  EXPECT_LE(last.Bytes.MainThread, second.Bytes.MainThread * 1.05);
  EXPECT_LE(last.Bytes.Process, second.Bytes.Process * 1.05);
}

}  // namespace
