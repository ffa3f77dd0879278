#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <array>

class ElementStencil;
class TraitCoroutineQ;

// A fruit tree as it is seen: bare, with fruit, or wilted. What happens to it is shown one thing after the other, once
// its model is there.
class TreeObject final : public ModelHolder {
 public:
  enum class E_ANIM_TYPE { shake01 };

  void SetResourceInfo(int bundle, std::int32_t treeRefID, std::string resName);
  // It is to grow through these three when its model comes.
  void SetSproutInfo(std::string sprout1, std::string sprout2, std::string sprout3);
  void SetTreeState(bool wilted, engine::DateTime fruitAt);
  void EnqueueTreeState(bool wilted, engine::DateTime fruitAt);
  void UpdateView();
  void EnqueueUpdateView();
  // Of the trunk.
  void EnableCollider();
  void DisableCollider();

  // While it is placed; and while it is selected, if its ground favours it.
  void UpdateElement(bool placeable);
  void HideCreateElement();
  void ShowSelectElement() override;
  void HideSelectElement() override { HideCreateElement(); }

  void UpdateLuckyPowder();
  void PlayUsePowderEffect();

  // Gives the clip's seconds.
  float PlayAnim(E_ANIM_TYPE type);
  void StopAnim();
  // After each, the trunk is in nobody's way until the next UpdateView.
  void OnShakeTree();
  void OnStrikeTree();
  void OnWiltTree();
  void OnReviveTree();

  engine::Vector3 GetTargetLookAtPosition() const override { return object->Position() + engine::Vector3::Up(); }

  bool isWilt = false;
  engine::DateTime fruitGrowAt;
  std::int32_t element = 0;
  bool isPlaceable = false;
  std::int32_t luckyPowder = 0, luckyPowderCount = 0;
  bool isSprout = false;

 private:
  using Part = engine::Ref<engine::SceneObject>;

  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;
  void OnSetupModel() override;
  void OnFreeModel() override;

  TraitCoroutineQ& Queue() const;
  // The crown that suits its state.
  Part DueCrown() const;
  engine::Routine BecomeTree();
  engine::Routine ShakeTree();
  engine::Routine StrikeTree();
  engine::Routine ChangeCrown(bool revives);

  Part treeFruit, treeNormal, treeWilt, treeGround;
  engine::Ref<ElementStencil> stencil;
  std::array<std::string, 3> sproutResNames_;
};
