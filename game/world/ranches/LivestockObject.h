#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/animals/AnimalHolder.h"

#include <map>

class ElementStencil;
struct LivestockKind;

enum class E_LIVESTOCK_STATE { NONE, IDLE, WALK, RUN, HUNGRY, PRODUCED, HARVEST };

// An animal of a ranch as it is seen: it begs while it is hungry, wanders inside the fence while it produces, and then
// shows what it has made. LivestockKinds.h has the kinds.
class LivestockObject : public AnimalHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t livestockRefID, std::string resName, std::string boneName,
                       float walkSpeed, float runSpeed, std::int32_t ranchNo);
  void SetShadowSize(engine::Vector2 size) { shadowSize = size; }
  void SetLuckyPowder(std::int32_t powder, std::int32_t count);
  // When its product is ready; it looks at its state again by itself then.
  void SetLivestockState(engine::DateTime produceAt);

  virtual const LivestockKind& Kind() const = 0;
  E_LIVESTOCK_STATE GetCurrentState() const { return static_cast<E_LIVESTOCK_STATE>(CurrentStateID()); }
  void UpdateState(bool forced) override;
  void OnFeed() { EnqueueUpdateState(false); }
  void OnGather();

  virtual void SetOutfit(int /*outfitType*/) {}
  void SetEye(int eyeIndex);
  int GetEye() const;
  void InitShadow();
  void UpdateLuckyPowder();
  void PlayUsePowderEffect();
  void ShowSelectElement() override;
  void HideSelectElement() override;

  void Awake() override;
  void Start() override;

  std::int32_t ranchNo = 0;

 protected:
  void OnSetupModel() override;
  void OnFreeModel() override;

 private:
  engine::Routine Wander();
  // False when it stays where it is.
  bool SetOut();
  void HidePowder();

  engine::DateTime produceAt;
  engine::Vector2 shadowSize;
  std::int32_t luckyPowder = 0, luckyPowderCount = 0;
  std::map<std::string, engine::Ref<engine::SceneObject>> powderEffect;  // those that are on
  engine::Ref<ElementStencil> stencil;
};
