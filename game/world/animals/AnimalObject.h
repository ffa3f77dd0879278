#pragma once

#include "game/world/animals/AnimalHolder.h"

enum class E_ANIMAL_STATE { NONE, IDLE, GUARD, WALK, RUN, DISAPPEAR, KICKSUCCESS };

// The scene object of a wild animal. The animal fades in, looks around and strolls near its slot until it is chased
// away.
class AnimalObject final : public AnimalHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t animalRefID, std::string resName, std::string boneName,
                       float walkSpeed, float runSpeed, std::int32_t slotID);
  bool ModelObjIsNull() const { return !IsLoaded(); }

  E_ANIMAL_STATE GetCurrentState() const { return static_cast<E_ANIMAL_STATE>(CurrentStateID()); }
  void UpdateState(bool forced) override;
  // The animal stops and stands guard. It does not wander until the next UpdateState().
  void EnqueueIdleState();
  // Returns a random position, 1 to 3 cells from `cell` on both axes.
  static engine::Vector2 GetRadomLogicPos(GridPos cell);

  void EnableAlpha();
  void DisableAlpha();
  void SetAlpha(float alpha);
  void InitShadow();

  void Awake() override;

  bool animalStad = false;  // keeps the animal at its place; set by a tutorial

 protected:
  void OnSetupModel() override;
  void OnFreeModel() override { SetAlpha(1); }

 private:
  engine::Routine Appear();
  engine::Routine Wander();
  void UseFadingShader(bool resetAlpha);

  std::int32_t slotID = 0;
};
