/*
 * Plays a town whose workshops hold finished products and checks that the signs over them stay
 * visible, near their things and clear of each other. One test drags the camera over the workshops
 * while a component in the scene compares each frame with the last one, because flickers and jumps
 * do not show in a single picture. The other test looks at each workshop in turn, near and far,
 * with and without the player beside it. Both go through three screen sizes and ask FaultsOfSigns
 * at every stop.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/locators/CharacterLocator.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/game/longday/SignFaults.h"
#include "tests/support/AllActive.h"
#include "tests/support/game/PlayedTown.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cmath>
#include <map>

namespace {

using engine::Vector2;

// A scale of 0.5 or less counts as hidden even while the object is active, so a sign that is only
// scaled away counts as gone.
bool IsSeen(const TFollowObject& sign) { return sign.sign->object->IsActive() && sign.object->LocalScale().x > 0.5f; }

// Checks every frame how the signs and names over the town change.
class Watcher final : public engine::Component {
 public:
  void LateUpdate() override {
    for (auto* sign : AllActive<TFollowObject>()) {
      if (!sign->sign || !sign->Target()) continue;
      // The x position tells things of the same name apart in the log.
      Note(sign, fmt::format("{} {}", sign->Target()->Name(), sign->Target()->Position().x), IsSeen(*sign),
           *sign->object, *sign->Target());
    }
    for (auto* locator : AllActive<CharacterLocator>()) {
      const auto& name = *locator->object->At("DRT/nick");
      // Uses the world scale, so a name also counts as hidden when one of its parents is scaled
      // down.
      Note(locator, "a name", name.IsActive() && name.WorldScale().x > 0.5f, *locator->object, *locator->attachTo);
    }
  }

  int Changes = 0;   // how often a sign or name appeared or disappeared
  int Flickers = 0;  // changes less than 0.4 s after the last one
  int Jumps = 0;     // how often a sign moved far from one frame to the next, relative to its thing

 private:
  struct Seen {
    bool IsSeen = false;
    Vector2 Shift;
    double Since = 0;
  };

  void Note(const void* key, const std::string& name, bool isSeen, const engine::SceneObject& shown,
            const engine::SceneObject& target) {
    constexpr float kLeap = 40;
    // Taking away the thing's place on the screen removes the movement of the camera: if sign and
    // thing both move by 30 points in a frame, the shift stays the same and nothing is counted.
    Vector2 shift = shown.LocalPosition().XY() - GUIUtil::TownWorldToUIScreenPoint(target.Position());
    // The first sight of a key only stores its state and is no change. Since stays 0 then, so the
    // first real change is measured from the start of the clock.
    auto [last, isNew] = last_.try_emplace(key, Seen{isSeen, shift});
    if (isNew) return;
    Seen& before = last->second;
    double now = engine::Clock::Time();
    if (before.IsSeen != isSeen) {
      Changes++;
      if (now - before.Since < 0.4) {
        Flickers++;
        engine::Log("signs: {} {} after {:.2f}", name, isSeen ? "comes" : "goes", now - before.Since);
      }
      before.Since = now;
    } else if (isSeen && (shift - before.Shift).Length() > kLeap) {
      Jumps++;
      engine::Log("signs: {} jumps by {:.0f}", name, (shift - before.Shift).Length());
    }
    // Stored in every frame, also while hidden, so the shift is compared with the last frame and
    // not with the last change. A glide of 30 points a frame is never a jump, while a single step
    // of 41 points is one.
    before.IsSeen = isSeen;
    before.Shift = shift;
  }

  // The key is the address of the component that follows the thing. It is only compared and never
  // dereferenced, so an entry may outlive its sign. A component that LateUpdate skips keeps its
  // last entry and is compared with that when it returns.
  std::map<const void*, Seen> last_;
};
const engine::Declares<Watcher> watcher("TestWatcher");

// All workshops have finished products.
constexpr const char* kFullTown = R"({"Town": {"FactoryList": {
  "FactoryNo=1": {"ProductList": [
    {"ProductNo": 1, "ItemRef": 20119, "FinishAt": "now-00:04:00", "State": "WaitOrComplete"},
    {"ProductNo": 2, "ItemRef": 20122, "FinishAt": "now-00:03:00", "State": "WaitOrComplete"}]},
  "FactoryNo=2": {"ProductList": [
    {"ProductNo": 3, "ItemRef": 20120, "FinishAt": "now-00:10:00", "State": "WaitOrComplete"},
    {"ProductNo": 4, "ItemRef": 54002, "FinishAt": "now-00:06:00", "State": "WaitOrComplete"},
    {"ProductNo": 5, "ItemRef": 54003, "FinishAt": "now-00:05:00", "State": "WaitOrComplete"}]},
  "FactoryNo=3": {"ProductList": [
    {"ProductNo": 6, "ItemRef": 9411, "FinishAt": "now-00:12:00", "State": "WaitOrComplete"}]},
  "FactoryNo=4": {"ProductList": [
    {"ProductNo": 7, "ItemRef": 9411, "FinishAt": "now-00:12:00", "State": "WaitOrComplete"}]},
  "FactoryNo=5": {"State": "Normal", "ProductList": [
    {"ProductNo": 8, "ItemRef": 9411, "FinishAt": "now-00:12:00", "State": "WaitOrComplete"},
    {"ProductNo": 9, "ItemRef": 54003, "FinishAt": "now-00:05:00", "State": "WaitOrComplete"}]}}}})";
// Must match the FactoryNo entries above, because the second test looks up the workshops from 1 to
// this number and stops at one that has no sign.
constexpr int kWorkshops = 5;

class Signs : public PlayedTown {
 protected:
  // The size is set before the game measures the screen; the other way round it would measure the
  // old one.
  static void Turn(int width, int height) {
    engine::Screen::SetSize(width, height);
    GameManager::MeasureScreen();
  }
};

TEST_F(Signs, HangStillWhileTheCameraPassesSlowlyOverAFullTown) {
  situation = "Village";
  Enter(kFullTown);
  WaitForAnswer("TownLoadFinishedReq");
  Pass(5);
  for (Vector2 screen : {Vector2(1080, 810), Vector2(1280, 720), Vector2(1600, 720)}) {
    Turn(static_cast<int>(screen.x), static_cast<int>(screen.y));
    Pass(1);
    // The camera looks at the workshops. Dragging it moves their signs under the HUD on all sides.
    GameManager::Scene->CameraController->SetLookAtTarget(Find(InstanceID(IdentifierType::Factory, 2))->Position());
    Pass(3);
    // Added only after the camera had three seconds at its new place, so that turning the screen
    // and moving to the workshops do not count as jumps or flickers.
    auto* seen = engine::SceneObject::New("Watcher")->AddComponent<Watcher>();
    int picture = 0;
    for (Vector2 way : {Vector2(0.1f, 0.5f), Vector2(-0.5f, 0), Vector2(0.5f, -0.1f), Vector2(0.4f, 0.1f),
                        Vector2(-0.1f, -0.5f), Vector2(-0.1f, -0.3f), Vector2(-0.3f, 0.5f), Vector2(0.2f, 0.3f)}) {
      // Puts the middle of the way on the middle of the screen. For the way (-0.5, 0) on 1280x720
      // the finger starts at (960, 360) and ends at (320, 360).
      Vector2 from = screen / 2 - Vector2(way.x * screen.x, way.y * screen.y) / 2;
      auto moveBy = [&](float part, double seconds) {
        finger.Move(from + Vector2(way.x * screen.x, way.y * screen.y) * part, seconds);
      };
      finger.Press(from);
      moveBy(0.1f, 0.1);  // moves on at once, because a finger that rests on a thing would pick it up
      // The stops lie at 0.4, 0.7 and 1.0 of the way. Eight ways with three stops each make 24
      // pictures for a screen size.
      for (int part = 1; part <= 3; part++) {
        moveBy(0.1f + 0.3f * static_cast<float>(part), 1.5);
        finger.Rest(0.7);  // gives signs that make way for others the time to glide
        std::string name = fmt::format("pass {}x{} {:02}", screen.x, screen.y, ++picture);
        Picture(name);
        EXPECT_THAT(FaultsOfSigns(), testing::IsEmpty()) << name;
      }
      finger.Release();
      Pass(0.5);
    }
    engine::Log("signs: {} came or went, {} flickered, {} jumped", seen->Changes, seen->Flickers, seen->Jumps);
    EXPECT_EQ(seen->Flickers, 0);
    EXPECT_EQ(seen->Jumps, 0);
    // Removed before the screen turns to the next size, which the old watcher would still count.
    // The next round starts with a new one at zero.
    seen->object->DestroyNow();
  }
}

// The signs of finished products must be seen, because players look for them.
TEST_F(Signs, HangAtWhateverWorkshopThePlayerLooksAtOrStandsBeside) {
  situation = "Village";
  Enter(kFullTown);
  WaitForAnswer("TownLoadFinishedReq");
  Pass(5);
  CameraController& camera = *GameManager::Scene->CameraController;
  PlayerCharacter& player = *AvatarManager::Instance().GetPlayerCharacter();
  for (Vector2 screen : {Vector2(1080, 810), Vector2(1280, 720), Vector2(1600, 720)}) {
    Turn(static_cast<int>(screen.x), static_cast<int>(screen.y));
    for (float zoom : {1.0f, 2.0f}) {  // the zoom: near and far
      camera.SetZoomRate(zoom);
      for (int number = 1; number <= kWorkshops; number++) {
        const engine::SceneObject* workshop = Find(InstanceID(IdentifierType::Factory, number));
        auto signs = AllActive<TFollowObject>();
        auto sign = std::ranges::find(signs, workshop, &TFollowObject::Target);
        // Ends the test if no active sign belongs to the workshop, because the iterator is
        // dereferenced below.
        ASSERT_NE(sign, signs.end());
        for (bool isBeside : {false, true}) {
          engine::Vector3 place = workshop->Position();
          // The y of this Vector2 is the z of the world, so the player stands three units from the
          // workshop's position along z.
          if (isBeside) player.WarpTo(Vector2{place.x, place.z + 3});
          isBeside ? camera.SetLookAtTarget(player.object) : camera.SetLookAtTarget(place);
          Pass(2.5);
          std::string name =
              fmt::format("{}x{} {} {} {}", screen.x, screen.y, zoom, isBeside ? "beside" : "at", number);
          Picture(name);
          // FaultsOfSigns passes over hidden signs, so without this check a sign that has vanished
          // would raise no fault.
          EXPECT_TRUE(IsSeen(**sign)) << name;
          EXPECT_THAT(FaultsOfSigns(), testing::IsEmpty()) << name;
        }
      }
    }
  }
}

}  // namespace
