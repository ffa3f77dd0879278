#pragma once

#include "engine/scene/Ref.h"
#include "game/data/player/AssetBasketData.h"
#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

// The player works on several things of one kind in a row. They are collected by dragging an item over them, and then
// either all go into one request (TryAllTargets), or the character walks to one after the other (TryToNextTarget).
class WorkStateBase : public UIStateBase {
 public:
  struct TargetSelection {
    int id = 0;  // counts in the order of selection
    engine::Ref<engine::SceneObject> gameObject;
  };
  using Selection = std::shared_ptr<TargetSelection>;

  explicit WorkStateBase(UIState mode) : UIStateBase(mode) {}

  // Fingers go on meeting what they met in the state before.
  void Enter() override;
  void Leave() override;

  // What the work costs and brings, as far as the server has not confirmed it yet.
  const std::shared_ptr<AssetBasketData>& GetAssetBasket() const { return assetBasket; }

  // Whether it can be selected. This may end the state: call it through a shared_ptr.
  bool CanMultiTargetCandidate(engine::SceneObject* target);
  void AddToMultiTargetSelection(engine::SceneObject* target, bool harvestCrop);
  // The first whose object is still there. It stays selected.
  Selection PickOutFromMultiTargetSelection();
  void RemoveFromMultiTargetSelection(Selection selection);
  void ClearMultiTargetSelection();

  virtual float zoomRate() const;
  // The finger has let go.
  virtual void TryAllTargets() {}

 protected:
  // Is it of the right kind and ready; has the player what it takes; is there room for what it gives, or which storage
  // is full?
  virtual bool OnCheckTarget(engine::SceneObject* /*target*/) { return true; }
  virtual bool OnCheckStuff(engine::SceneObject* /*target*/) { return true; }
  virtual bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType);
  // It is not among the multiTargets yet.
  virtual void OnAddTarget(const Selection& /*selection*/) {}
  virtual void TryToNextTarget(const Selection& /*selection*/) {}

  // For OnCheckStuff: the one thing from the barn that work on this target takes, and that the player has not.
  void OfferForCrystals(std::int32_t stuffRefID, engine::SceneObject* target);
  // For the Update of a state whose character is idle: on to the next target, or back to walking when there is none.
  void WorkOnNextTarget();

  engine::Ref<engine::SceneObject> firstTarget;  // on which the work began, until it is selected
  std::vector<Selection> multiTargets;
  bool isSelectLock = false;  // a storage is full, or a question is open

 private:
  int multiTargetID = 0;
  std::shared_ptr<AssetBasketData> assetBasket = std::make_shared<AssetBasketData>();
  engine::Ref<engine::SceneObject> lastTarget;  // for which the player was last told of a full storage
};
