#pragma once

#include "game/foundation/Action.h"
#include "game/interaction/UIStateBase.h"

// The camera shows a building that has been upgraded, with sparks over it.
class UIStateBuildingUpgradeFx final : public UIStateBase {
 public:
  // The sparks appear at `height`; 0 stands for the building's own mark for them. If `gradeUp` is true, `height` is not
  // used. `nextFunc` is called at the end and has to change the state. If it is empty, the basic state follows.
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
