/*
 * Mouse gestures are recorded with times first and then replayed at a low frame rate, so that
 * several events reach the game within one frame. Each test notes clicks or swipes, calls Play()
 * to send them through SDL to a real window while the clock is turned by hand, and then looks at
 * what the town did. Play() empties the record, so every gesture has to be noted before it and the
 * next one starts at time zero.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/time/Clock.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "schema/design/Crop.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/support/MouseEvents.h"
#include "tests/support/game/StartedGame.h"

#include <cstdlib>
#include <functional>
#include <vector>

namespace {

using engine::Vector2;

// Opens a window before the town exists. Because of that, each frame reads the window's events before the game looks
// for touches.
struct WindowFirst {
  // SlowFrames names this base before PlayedFields, so this constructor runs first. The driver has
  // to be set before the window opens, since SDL reads the variable when it starts its video part.
  WindowFirst() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Open();
    engine::Window::Close();
  }
  static void Open() { engine::Window::Open("Kivra", 1280, 720); }
};

// On a slow computer, a whole movement of the mouse can happen within one frame.
class SlowFrames : protected WindowFirst, public PlayedFields {
 protected:
  // Click() and the swipes note the events that a mouse sends, with many small steps on the way. Play() sends them.
  void Click(Vector2 point) {
    // The number is the pause after the event. Two clicks in a row thus send events at 0, 0.06,
    // 0.16 and 0.22 seconds.
    Note(SDL_MOUSEBUTTONDOWN, point, 0.06);
    Note(SDL_MOUSEBUTTONUP, point, 0.1);
  }
  void Swipe(Vector2 from, Vector2 to) { SwipeAlong({from, to}, 0.25); }
  // Needs at least two points. Each leg gets 20 moves, and the time is shared equally between the
  // legs. A plain swipe has steps of 0.0125 seconds; at 3 frames per second its first frame, at
  // 0.167, takes the press and 14 moves, and the next takes the rest and the release.
  void SwipeAlong(const std::vector<Vector2>& way, double seconds) {
    constexpr int kSteps = 20;
    Note(SDL_MOUSEBUTTONDOWN, way.front(), 0);
    const double step = seconds / kSteps / static_cast<double>(way.size() - 1);
    for (std::size_t next = 1; next < way.size(); next++) {
      for (int i = 1; i <= kSteps; i++) {
        Note(SDL_MOUSEMOTION, Lerp(way[next - 1], way[next], static_cast<float>(i) / kSteps), step);
      }
    }
    Note(SDL_MOUSEBUTTONUP, way.back(), 0.2);
  }
  // Plays the noted events at this frame rate. The clock is turned by hand, so the test does not have to wait.
  void Play(int framesPerSecond) {
    Open();
    // The window gets the focus first, as when the press brings the player back from another window.
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_GAINED;
    SDL_PushEvent(&event);
    const double frame = 1.0 / framesPerSecond;
    auto next = deeds_.begin();
    // Frames fall in the middle of their interval, and about five more follow the last noted time,
    // so the game can react to the release before the window closes.
    for (double time = frame / 2; time < now_ + 5 * frame; time += frame) {
      for (; next != deeds_.end() && next->at <= time; ++next) {
        // Noted points count y from the bottom of the screen, SDL from the top: with a height of
        // 720, y = 160 is sent as 560.
        PushMouse(next->type, static_cast<int>(next->point.x),
                  engine::Screen::Height() - static_cast<int>(next->point.y));
      }
      // Only the part beyond 1/60 is turned here, which leaves the usual 1/60 to Frame(). At 3
      // frames per second that is about 0.317 seconds.
      engine::Clock::Turn(frame - 1.0 / 60);
      StartedGame::Frame();
    }
    engine::Window::Close();
    deeds_.clear();
    now_ = 0;
    Pass(2);
  }

  // The seed menu has to be on its way already, since this waits for it; the tests tap the soil
  // first.
  engine::SceneObject* FindSeed() {
    return WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kCarrot);
  }
  static Vector2 OnScreen(const engine::Vector3& place) {
    return GameManager::Scene->MainCamera()->WorldToScreen(place).XY();
  }

 private:
  struct Deed {
    double at;
    Uint32 type;
    Vector2 point;
  };
  // Stamps the event with the current time and only then moves that time on.
  void Note(Uint32 type, Vector2 point, double seconds) {
    deeds_.push_back({now_, type, point});
    now_ += seconds;
  }

  std::vector<Deed> deeds_;
  double now_ = 0;
};

TEST_F(SlowFrames, LetSeedsBeDraggedOutOfTheirMenu) {
  EnterAt({8.5f, 12.5f}, R"({"Town": {"FarmList": {"FarmNo=10": {"CropRef": 0}}}})");
  // Every rate sows a plot of its own, so a crop from an earlier round cannot satisfy the check.
  for (auto [rate, plot] : {std::pair{3, 10}, {8, 11}, {15, 12}}) {
    Tap(Soil(plot));
    Pass(1.5);
    Swipe(PointOf(FindSeed()), OnScreen(Soil(plot)->Position()));
    Play(rate);
    ASSERT_TRUE(Plot(plot)->Data->CropRef) << rate;
    EXPECT_EQ(Plot(plot)->Data->CropRef->ID(), kCarrot) << rate;
  }
}

TEST_F(SlowFrames, LetWholeRowsBeSownAndHarvestedInAStroke) {
  EnterAt({8.5f, 12.5f}, R"({"Town": {"FarmList": {"FarmNo=10": {"CropRef": 0}}}})");
  const int row[] = {10, 11, 12};
  // The tool is passed as a function because it appears only after the tap on the soil. The way
  // has four points and so three legs. In 0.5 seconds at 4 frames per second, the frame at 0.375
  // covers the moves over both plot 10 and plot 11, so the game must look at the way between
  // touches and not only at the last point.
  auto work = [&](const std::function<engine::SceneObject*()>& findTool, int rate, double seconds) {
    Tap(Soil(row[0]));
    Pass(1.5);
    std::vector<Vector2> way{PointOf(findTool())};
    for (int no : row) way.push_back(OnScreen(Soil(no)->Position()));
    SwipeAlong(way, seconds);
    Play(rate);
    WaitUntil(IsFree);
  };
  for (auto [rate, seconds] : {std::pair{4, 0.5}, {5, 1.5}, {8, 0.5}}) {
    SCOPED_TRACE(testing::Message() << seconds << " seconds at " << rate);
    work([&] { return FindSeed(); }, rate, seconds);
    for (int no : row) EXPECT_TRUE(Plot(no)->Data->HasCrop()) << no;
    Skip(180);
    Pass(2);
    // The harvest also empties the row for the sowing of the next round.
    work([&] { return WaitFor("FarmHarvest"); }, rate, seconds);
    for (int no : row) EXPECT_FALSE(Plot(no)->Data->HasCrop()) << no;
  }
}

TEST_F(SlowFrames, LetCardsBeDraggedOutOfTheCatalogue) {
  constexpr std::int32_t kLantern = 41001;
  EnterAt({11, 9}, R"({"Town": {"FarmList": []}})");
  Touch("FieldDeco");
  Pass(1);
  Touch("Tabs/" + std::to_string(PropSelectWidget::TabArtifactShop) + "/Off/Back");
  Pass(0.5);
  auto* catalogue = WidgetManager::Instance().Get<PropSelectWidget>(PropSelectWidget::kID);
  Swipe(PointOf(catalogue->FindSlot(kLantern)), PointOf(GridPos(12, 7)));
  Play(3);
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::PlaceOutdoor);
}

// A thing under the mouse must not react when a drag begins there.
TEST_F(SlowFrames, LetTheTownBeDragged) {
  EnterAt({-1, 4});
  const struct {
    const char* what;
    Vector2 stand;
    engine::Vector3 place;
  } cases[] = {{"a house", {-1, 4}, Find(InstanceID(IdentifierType::Factory, 1))->Position()},
               {"the river", {-39, -16}, {-44, -0.5f, -16}}};
  for (auto& c : cases) {
    for (int rate : {3, 8}) {
      StandAt(c.stand);
      // The start is taken after StandAt(), because the same place lies elsewhere on the screen
      // once the view has moved.
      Vector2 from = OnScreen(c.place), way(90, 140);
      Swipe(from, from + way);
      Play(rate);
      EXPECT_TRUE(IsFree()) << c.what << " at " << rate;
      Vector2 went = OnScreen(c.place) - from;
      // Measures how far the place went along the swipe: the product must exceed 80 % of 90 * 90 +
      // 140 * 140 = 27700, that is 22160.
      EXPECT_GT(Dot(went, way), 0.8f * way.SquareLength()) << c.what << " at " << rate;
    }
  }
}

TEST_F(SlowFrames, LetTheTownBeDraggedAgainAndAgain) {
  EnterAt({-1, 4});
  auto wayOf = [this](int swipes) {
    StandAt({-1, 4});
    // All swipes are noted before the single Play(). They start 0.45 seconds apart, so at 3 frames
    // per second the frame at 0.5 gets the release of the first together with the press of the
    // second.
    for (int i = 0; i < swipes; i++) Swipe({600, 160}, {690, 300});
    Play(3);
    return Distance(GameManager::Scene->CameraController->GetLookAtPos(),
                    AvatarManager::Instance().GetPlayerCharacter()->object->Position());
  };
  float once = wayOf(1);
  EXPECT_GT(wayOf(4), 3 * once);
}

TEST_F(SlowFrames, LetBothOfTwoQuickClicksCount) {
  EnterAt({-6, 8}, R"({"Town": {"FactoryList": {"FactoryNo=1": {"State": "WaitForBuild", "BuildAt": "now-00:01:00"},
                                               "FactoryNo=2": {"State": "WaitForBuild", "BuildAt": "now-00:01:00"},
                                               "FactoryNo=4": {"State": "WaitForBuild", "BuildAt": "now-00:01:00"},
                                               "FactoryNo=5": {"State": "WaitForBuild", "BuildAt": "now-00:01:00"}}}})");
  int opened = 0;
  // At 3 frames per second, the first frame gets the whole first click and the press of the
  // second, as these happen by 0.16 and the frame is at 0.167. Each rate opens two other sites,
  // and the count of requests runs on from 2 to 4.
  for (auto [rate, one, other] : {std::tuple{3, 1, 2}, {8, 4, 5}}) {
    for (int site : {one, other}) Click(PointOf(InstanceID(IdentifierType::Factory, site)));
    Play(rate);
    EXPECT_EQ(servers->CountOf("FactoryCompleteReq"), opened += 2) << rate;
  }
}

}  // namespace
