#pragma once

#include "game/foundation/Action.h"
#include "game/interaction/UIStateBase.h"

// The camera shows a building that has been upgraded, with sparks over it.
class UIStateBuildingUpgradeFx final : public UIStateBase {
 public:
  // With height 0 the building says where the sparks go. The callback has to change the state; without one the player
  // is free afterwards.
  UIStateBuildingUpgradeFx(engine::SceneObject* target, float height, bool gradeUp, Core::Action<> nextFunc);

  void Enter() override;
  void Update() override;
  void Leave() override;

 private:
  void ShowUpgrade();
  void CreateEffect(std::string_view name, const Vector3& place);

  engine::Ref<engine::SceneObject> target, widgetObj, fxObj;
  float height;
  bool gradeUp;
  Core::Action<> nextFunc;
  float time = 0;
};
