#pragma once

#include "engine/scene/Ref.h"
#include "game/data/player/AssetBasketData.h"
#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

// The player works on several things of one kind in a row. The player first selects them, usually by dragging an item
// over them. Then one request is sent for all (TryAllTargets), or the character walks to one after the other
// (TryToNextTarget), or both.
class WorkStateBase : public UIStateBase {
 public:
  struct TargetSelection {
    int id = 0;  // counts up in the order of selection
    engine::Ref<engine::SceneObject> gameObject;
  };
  using Selection = std::shared_ptr<TargetSelection>;

  explicit WorkStateBase(UIState mode) : UIStateBase(mode) {}

  // Does not change which objects touches can reach.
  void Enter() override;
  void Leave() override;

  // Returns the cost and the yield of the work that the server has not confirmed yet.
  const std::shared_ptr<AssetBasketData>& GetAssetBasket() const { return assetBasket; }

  // Returns whether `target` can be selected. This may end the state, so call it through a shared_ptr.
  bool CanMultiTargetCandidate(engine::SceneObject* target);
  void AddToMultiTargetSelection(engine::SceneObject* target, bool harvestCrop);
  // Returns the first selection whose object still exists, or nullptr. It stays selected.
  Selection PickOutFromMultiTargetSelection();
  void RemoveFromMultiTargetSelection(Selection selection);
  void ClearMultiTargetSelection();

  virtual float zoomRate() const;
  // Called when the selection is complete, for example because the finger has let go.
  virtual void TryAllTargets() {}

 protected:
  // These return whether the target is of the right kind and ready, whether the player has the goods that the work
  // takes, and whether there is room for its yield. If there is no room, OnCheckStorage() sets `storageType` to the
  // full storage.
  virtual bool OnCheckTarget(engine::SceneObject* /*target*/) { return true; }
  virtual bool OnCheckStuff(engine::SceneObject* /*target*/) { return true; }
  virtual bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType);
  // Called before the selection is added to multiTargets.
  virtual void OnAddTarget(const Selection& /*selection*/) {}
  virtual void TryToNextTarget(const Selection& /*selection*/) {}

  // Called by OnCheckStuff() if the player lacks the item that the work on `target` takes. Offers one for crystals.
  void OfferForCrystals(std::int32_t stuffRefID, engine::SceneObject* target);
  // Called in Update() when the character is idle. Goes on to the next target, or ends the state if there is none.
  void WorkOnNextTarget();

  engine::Ref<engine::SceneObject> firstTarget;  // target with which the work has to begin, until it is selected
  std::vector<Selection> multiTargets;
  bool isSelectLock = false;  // true while nothing more can be selected, for example because a storage is full

 private:
  int multiTargetID = 0;
  std::shared_ptr<AssetBasketData> assetBasket = std::make_shared<AssetBasketData>();
  engine::Ref<engine::SceneObject> lastTarget;  // target for which the player was last told of a full storage
};
