#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/animals/AnimalHolder.h"

#include <map>

class ElementStencil;
struct LivestockKind;

enum class E_LIVESTOCK_STATE { NONE, IDLE, WALK, RUN, HUNGRY, PRODUCED, HARVEST };

// The model of an animal in a ranch. The animal begs while it is hungry, wanders inside the fence while it produces,
// and then shows its product. The kinds of animals are in LivestockKinds.h.
class LivestockObject : public AnimalHolder {
 public:
  void SetResourceInfo(int bundleNumber, std::int32_t livestockRefID, std::string resName, std::string boneName,
                       float walkSpeed, float runSpeed, std::int32_t ranchNo);
  void SetShadowSize(engine::Vector2 size) { shadowSize = size; }
  void SetLuckyPowder(std::int32_t powder, std::int32_t count);
  // Sets when the animal's product is ready. The animal changes its state at that time.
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
  // Starts to walk to another place in the ranch. Returns false if the animal stays where it is.
  bool SetOut();
  void HidePowder();

  engine::DateTime produceAt;
  engine::Vector2 shadowSize;
  std::int32_t luckyPowder = 0, luckyPowderCount = 0;
  std::map<std::string, engine::Ref<engine::SceneObject>> powderEffect;  // the effects that are on, by name
  engine::Ref<ElementStencil> stencil;
};
