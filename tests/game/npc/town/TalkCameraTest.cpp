/*
 * Measures how much of the picture is covered by things that stand before the player or the talker
 * during a dialog. One test talks to the active outdoor townsfolk in turn, the other holds a call
 * without a talker on both sides of the houses. Both move the player first and let the camera
 * settle, then leave the measuring to a shared helper, which returns to the normal state for the
 * next round.
 */
#include "engine/render/camera/Camera.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/SceneHelper.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

namespace {

using engine::Matrix;
using engine::Vector3;

class TalkCamera : public AmongTownsfolk {
 protected:
  // What stands before the player fills at most so much of the picture, once the camera has come to rest.
  void ExpectFreeView(NPC* talker, const std::string& where) {
    constexpr float kArm = 0.8f, kKnee = 0.5f;
    UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(nullptr, talker ? talker->identity() : nullptr,
                                                                      talker ? talker->identity()->refID : 0));
    Pass(2);
    Picture(where);
    const engine::Camera& camera = *GameManager::Scene->MainCamera();
    const Vector3 player = Player().object->Position();
    Vector3 nearest = talker ? talker->object->Position() : player;
    auto depth = [&](const Vector3& place) { return camera.View().Point(place).z; };
    // The nearer of the two sets the limit, less an arm's length of 0.8. It serves as the far
    // plane below, so the speakers themselves are not counted.
    float before = std::min(depth(player), depth(nearest)) - kArm;
    Matrix aboveTheWords;  // three quarters of the picture
    // Stretches the heights from -0.5 to 1 over the full range from -1 to 1, which cuts off the
    // lowest quarter: (-0.5 - 0.25) / 0.75 is -1, and (1 - 0.25) / 0.75 is 1.
    aboveTheWords.m[1][1] = 1 / 0.75f;
    aboveTheWords.m[3][1] = -0.25f / 0.75f;
    Matrix lens = Matrix::Perspective(camera.fieldOfView, camera.Aspect(), camera.nearClip, before);
    float filled = camera.Filled(aboveTheWords * lens * camera.View(), player.y + kKnee);
    EXPECT_LT(filled, 0.1f) << where;
    UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>());
    Pass(0.5);
  }
};

TEST_F(TalkCamera, NothingFillsThePictureWhoeverOfTheTownTalks) {
  situation = "Village";
  Arrive();
  // A copy, so the loop does not depend on the manager's list while time passes. Someone who has
  // left meanwhile shows as an empty reference and is skipped.
  std::vector<engine::Ref<NPC>> people = NPCManager::Instance().GetNPCList();
  int talks = 0;
  for (auto& npc : people) {
    if (!npc || !npc->object->IsActive() || !npc->isOutdoor) continue;
    GridPos cell;
    float height = 0, angle = 0;
    SceneHelper::FindEmptyPositionAroundActor2(npc.Get(), 2, 3, cell, height, angle);
    Player().WarpTo(Vector2(cell.gridX, cell.gridY));
    Pass(0.5);
    ExpectFreeView(npc.Get(), "talk-" + std::to_string(npc->identity()->refID));
    talks++;
  }
  // Keeps the test from passing when hardly anybody was there to talk to.
  EXPECT_GT(talks, 5);
}

TEST_F(TalkCamera, NorAtACallBehindAHouse) {
  situation = "Village";
  Arrive();
  for (const auto& [id, building] : BuildingManager::Instance().Ctrls) {
    building->EnsureModelLoaded();
    const engine::SceneObject* house = building->GetSceneObject();
    if (!house) continue;
    for (float side : {-6.0f, 6.0f}) {
      // The two places lie diagonally across the house, at (-3, -6) and (3, 6) from it. One that
      // can't be walked on is left out.
      Vector3 place = house->Position() + Vector3(side / 2, 0, side);
      GridPos cell(Vector2{place.x, place.z});
      if (!GridSystem::Instance().IsWalkable(true, cell.gridX, cell.gridY)) continue;
      Player().WarpTo(Vector2(place.x, place.z));
      GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
      Pass(1);
      ExpectFreeView(nullptr, fmt::format("call-{}-{}", id.ToString(), side));
    }
  }
}

}  // namespace
