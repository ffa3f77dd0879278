/*
 * Walks the player to townspeople and houses, switches to the close camera views and measures how
 * much of the picture is covered by things in front of the people. GoTo places the player, and
 * ExpectFree enters a view, measures and goes back to the normal state, so that each check starts
 * alike. Only the part of the screen that the view's own window leaves open is measured.
 */
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/OcclusionBuffer.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/interaction/states/UIStateEmotion.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/jobs/EmotionJobs.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/design/Avatar.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

namespace {

using engine::Matrix;
using engine::Vector3;

// When the camera shows people from near, nothing may stand in front of them.
class FreeView : public AmongTownsfolk {
 protected:
  // Parts of the screen as x, y, width and height in fractions of its size. The words take the
  // lowest 0.28, since y grows upwards.
  static constexpr engine::Rect kAboveTheWords{0, 0.28f, 1, 0.72f}, kBesideTheWindow{0, 0, 0.5f, 1},
      kBesideTheGestures{0, 0, 0.66f, 1};

  void SetUp() override {
    AmongTownsfolk::SetUp();
    situation = "Village";
    Arrive();
  }

  // Takes over the state, gives the camera two seconds to settle and renders the occluders into a
  // buffer cut down to the given part. The talker may be null; then only the player's distance
  // counts.
  void ExpectFree(std::shared_ptr<UIStateBase> state, const engine::Rect& part, const std::string& where,
                  const NPC* talker = nullptr) {
    constexpr float kArm = 0.8f, kKnee = 0.5f, kMost = 0.15f;
    UIManager::Instance().ChangeState(std::move(state));
    Pass(2);
    Picture(where);
    const engine::Camera& camera = *GameManager::Scene->MainCamera();
    const Vector3 player = Player().object->Position();
    float before = camera.View().Point(player).z;
    // The nearer of the two people sets the limit, so that neither is counted as covering the
    // other.
    if (talker) before = std::min(before, camera.View().Point(talker->object->Position()).z);
    Matrix cut;
    // Stretches the part over the whole view. For a part from 0.28 to 1 in height the scale is 1 /
    // 0.72, about 1.39, and the shift about -0.39, which moves its lower edge from -0.44 to -1 and
    // leaves the upper at 1.
    cut.m[0][0] = 1 / part.width;
    cut.m[1][1] = 1 / part.height;
    cut.m[3][0] = (1 - 2 * part.Center().x) / part.width;
    cut.m[3][1] = (1 - 2 * part.Center().y) / part.height;
    // The far plane ends 0.8 before the nearest person, so walls behind them and the people
    // themselves do not count.
    Matrix lens = Matrix::Perspective(camera.fieldOfView, camera.Aspect(), camera.nearClip, before - kArm);
    engine::OcclusionBuffer occluders = camera.OccludersIn({player, Vector3::One() * 20});
    EXPECT_LT(occluders.Filled(cut * lens * camera.View(), player.y + kKnee), kMost) << where;
    UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>());
    Pass(0.5);
  }

  void GoTo(const Vector3& place) {
    Player().WarpTo(Vector2(place.x, place.z));
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(0.5);
  }
};

TEST_F(FreeView, WhoeverOfTheTownTalks) {
  int talks = 0;
  // Time passes inside the loop, so it runs over a copy of the list and checks each reference
  // before use.
  for (engine::Ref<NPC> npc : std::vector(NPCManager::Instance().GetNPCList())) {
    if (!npc || !npc->object->IsActive() || !npc->isOutdoor) continue;
    GridPos cell;
    float height = 0, angle = 0;
    // Only the cell is used; the height and angle are filled in but not needed here.
    SceneHelper::FindEmptyPositionAroundActor2(npc.Get(), 2, 3, cell, height, angle);
    GoTo(Vector3(static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)));
    std::int32_t id = npc->identity()->refID;
    ExpectFree(std::make_shared<UIStateDialog>(nullptr, npc->identity(), id), kAboveTheWords,
               "talk-" + std::to_string(id), npc.Get());
    talks++;
  }
  // Without this the test would pass if every person were skipped.
  EXPECT_GT(talks, 5);
}

TEST_F(FreeView, AtACallAndAGestureBehindAHouseAndWithANewLookAtItsDoor) {
  engine::Screen::SetSize(1080, 810);  // the size of a tablet
  GameManager::MeasureScreen();
  for (const auto& [id, building] : BuildingManager::Instance().Ctrls) {
    // The model has to be loaded before the scene object is asked for; a building that still has
    // none is skipped.
    building->EnsureModelLoaded();
    const engine::SceneObject* house = building->GetSceneObject();
    if (!house) continue;
    const std::string name = ToString(id.Type()) + std::to_string(id.No());
    for (float side : {-6.0f, 6.0f}) {
      // The player stands off a corner, at -3 and -6 or at 3 and 6 from the house. Places that
      // cannot be walked on are left out.
      Vector3 place = house->Position() + Vector3(side / 2, 0, side);
      GridPos cell(Vector2{place.x, place.z});
      if (!GridSystem::Instance().IsWalkable(true, cell.gridX, cell.gridY)) continue;
      GoTo(place);
      ExpectFree(std::make_shared<UIStateDialog>(nullptr, nullptr, 0), kAboveTheWords,
                 "call-" + name + (side < 0 ? "-south" : "-north"));
      ExpectFree(std::make_shared<UIStateEmotion>(Jobs::SyncEmotion(DataManager::Instance().MyAvatarID,
                                                                    Designs().Emotion->Records().begin()->second, 0,
                                                                    nullptr, Player().currentPosition, false)),
                 kBesideTheGestures, "gesture-" + name + (side < 0 ? "-south" : "-north"));
    }
    // The view for a new look is checked once for each house, at its spawn point, and not for both
    // sides.
    const engine::SceneObject* doorstep = SceneHelper::GetBuildingSpawnPoint(house);
    if (!doorstep) continue;
    GoTo(doorstep->Position());
    ExpectFree(std::make_shared<UIStateChangeAvatar>(), kBesideTheWindow, "look-" + name);
  }
}

}  // namespace
