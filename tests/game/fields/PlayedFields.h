/*
 * Lets tests work plots and trees with a simulated finger. EnterAt loads the town and places the
 * player, Stroke drags a tool or seed from its menu across things, and Lift ends the drag. Between
 * Stroke and Lift a test can change the town while the finger is still down. The lookups read the
 * live managers and the player's data, so they show the state at the moment of the call.
 */
#pragma once

#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/TreeData.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "tests/support/game/PlayedTown.h"

// The sandbox's town with the player among its plots and trees.
class PlayedFields : public PlayedTown {
 protected:
  static constexpr std::int32_t kCarrot = 50001, kWheat = 20101, kApple = 51001, kStarSeed = 50100;
  static constexpr std::int32_t kCopperStar = 50200, kSilverStar = 50201, kGoldStar = 50203;

  // Once a tree is felled, Tree returns an empty pointer. Soil and Trunk dereference the result
  // and therefore need a plot or tree that exists.
  static std::shared_ptr<FarmController> Plot(int no) { return FarmManager::Instance().Ctrls.Find(no); }
  static std::shared_ptr<TreeController> Tree(int no) { return TreeManager::Instance().Ctrls.Find(no); }
  static engine::SceneObject* Soil(int no) { return Plot(no)->GetSceneObject(); }
  static engine::SceneObject* Trunk(int no) { return Tree(no)->GetSceneObject(); }
  static std::int64_t InSilo(std::int32_t stuff) { return Me().Seed->FindItemByRefID(stuff); }
  static bool IsFree() { return UIManager::Instance().IsBasicState(); }

  // Returns the names of the model's looks ("0" to "2") that are switched on.
  static std::string LooksOf(const ModelHolder& holder) {
    // Stays empty while no model is loaded. Two looks switched on at once would give "01", so
    // comparing with "1" also proves that the others are off.
    std::string looks;
    for (const char* name : {"0", "1", "2"}) {
      if (holder.IsLoaded() && GOHelper::FindChild(holder.Model(), name)->IsActive()) looks += name;
    }
    return looks;
  }

  void EnterAt(engine::Vector2 place, const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    StandAt(place);
  }

  void StandAt(engine::Vector2 place) {
    // The player is moved only when no menu or work is going on. The waits before and after let
    // the scene settle, since touches are aimed through the camera.
    WaitUntil(IsFree);
    Pass(3);
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(place);
    GameManager::Scene->CameraController->SetLookAtTarget(AvatarManager::Instance().GetPlayerCharacter()->object);
    Pass(3);
  }

  // Drags a button out of its menu and over these things. The finger stays down.
  void Stroke(const Place& button, const std::vector<engine::SceneObject*>& things) {
    engine::Vector2 from = PointOf(button);
    finger.Press(from);
    // Pulls the button out of the menu first, before the finger heads for the things.
    Glide(from, from + engine::Vector2(0, -70));
    for (engine::SceneObject* thing : things) {
      Pass(0.3);
      // Aims at the thing's position, even if something else has come up in front of it.
      float height = thing->GetComponent<TreeObject>() ? 1.5f : 0.2f;
      // The screen position is worked out anew for each thing, because the camera may have moved
      // during the stroke.
      engine::Vector3 aim = thing->Position() + engine::Vector3(0, height, 0);
      Glide(from, GameManager::Scene->MainCamera()->WorldToScreen(aim).XY());
    }
  }

  void Lift() {
    finger.Release();
    Pass(0.2);
  }

 private:
  void Glide(engine::Vector2& from, engine::Vector2 to) {
    // Moves in steps, so that things along the way are touched as well. From 0 to 100 the finger
    // stops at 25, 50, 75, 95 and 100.
    for (float part : {0.25f, 0.5f, 0.75f, 0.95f, 1.f}) {
      finger.Move(from + (to - from) * part);
      Pass(0.04);
    }
    // The caller's start point moves along, so the next glide begins where this one ended.
    from = to;
  }
};
