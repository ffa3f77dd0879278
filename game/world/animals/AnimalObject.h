#pragma once

#include "game/world/animals/AnimalHolder.h"

enum class E_ANIMAL_STATE { NONE, IDLE, GUARD, WALK, RUN, DISAPPEAR, KICKSUCCESS };

// A wild animal as it is seen: it fades in, looks about and strolls near its slot until it is chased away.
class AnimalObject final : public AnimalHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t animalRefID, std::string resName, std::string boneName,
                       float walkSpeed, float runSpeed, std::int32_t slotID);
  bool ModelObjIsNull() const { return !IsLoaded(); }

  E_ANIMAL_STATE GetCurrentState() const { return static_cast<E_ANIMAL_STATE>(CurrentStateID()); }
  void UpdateState(bool forced) override;
  // It halts and stands guard, and wanders no more until its state is next updated.
  void EnqueueIdleState();
  // Draws one of the nine cells to the south-west of the given one.
  static engine::Vector2 GetRadomLogicPos(GridPos cell);

  void EnableAlpha();
  void DisableAlpha();
  void SetAlpha(float alpha);
  void InitShadow();

  void Awake() override;

  bool animalStad = false;  // a tutorial wants it to stay where it is

 protected:
  void OnSetupModel() override;
  void OnFreeModel() override { SetAlpha(1); }

 private:
  engine::Routine Appear();
  engine::Routine Wander();
  void UseFadingShader(bool resetAlpha);

  std::int32_t slotID = 0;
};
