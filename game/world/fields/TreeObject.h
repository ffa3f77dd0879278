#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/objects/ModelHolder.h"

#include <array>

class ElementStencil;
class TraitCoroutineQ;

// The scene object of a fruit tree: bare, with fruit, or wilted. Changes of its look are queued until its model is
// loaded, and shown one after the other.
class TreeObject final : public ModelHolder {
 public:
  enum class E_ANIM_TYPE { shake01 };

  void SetResourceInfo(int bundle, std::int32_t treeRefID, std::string resName);
  // SetSproutInfo() lets the tree grow through these three sprouts when its model is loaded.
  void SetSproutInfo(std::string sprout1, std::string sprout2, std::string sprout3);
  void SetTreeState(bool wilted, engine::DateTime fruitAt);
  void EnqueueTreeState(bool wilted, engine::DateTime fruitAt);
  void UpdateView();
  void EnqueueUpdateView();
  // Switch the collider of the trunk on and off.
  void EnableCollider();
  void DisableCollider();

  // UpdateElement() shows the outline while the player places the tree; ShowSelectElement(), while the tree is selected
  // and its ground favours it.
  void UpdateElement(bool placeable);
  void HideCreateElement();
  void ShowSelectElement() override;
  void HideSelectElement() override { HideCreateElement(); }

  void UpdateLuckyPowder();
  void PlayUsePowderEffect();

  // Returns the clip's length in seconds, or 0 if it cannot be played.
  float PlayAnim(E_ANIM_TYPE type);
  void StopAnim();
  // Each of these switches the trunk's collider off until the next UpdateView().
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
  // Returns the crown for the tree's present state: wilted, with fruit, or bare.
  Part DueCrown() const;
  engine::Routine BecomeTree();
  engine::Routine ShakeTree();
  engine::Routine StrikeTree();
  engine::Routine ChangeCrown(bool revives);

  Part treeFruit, treeNormal, treeWilt, treeGround;
  engine::Ref<ElementStencil> stencil;
  std::array<std::string, 3> sproutResNames_;
};
