/*
 * Connects a tree's data with its scene object. OnLoad() builds the object from the data, and
 * later changes are pushed to it by the update methods, which do nothing while no object exists.
 * The sign that asks for water depends on three things: the wish in helpCueVisible, whether the
 * tree is wilted, and whether a can is pouring. Pouring holds the tree's lock, which EndWatering()
 * gives back whether the animation ends or the tree is unloaded.
 */
#include "game/world/fields/TreeController.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Guarded.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/Discard.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FieldLooks.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"

TreeController::TreeController(std::shared_ptr<TreeData> data) : HolderController({}, GridOccupants::Tree) {
  // Comes before the placement, which is read from Data. It also replaces the empty ID given to
  // the base class.
  SetData(std::move(data));
  Placement = PlacementData(true, Data->GridPos, Kivra::Blueprint::Direction::South, Data->Element);
  if (Data->TreeRef) Placement.SetSizeOffset(Data->TreeRef->Area(), Data->TreeRef->PivotOffset());
}

void TreeController::SetData(std::shared_ptr<TreeData> data) {
  // Reads the number before the next line moves the pointer away.
  SetID({IdentifierType::Tree, data->ID, 0});
  Data = std::move(data);
}

void TreeController::SpawnSprout() {
  if (!IsInCurrentWorld()) return;
  if (Loaded) OnFree();  // removes the preview
  OnLoad(true);
  OnPlace();
}

// Needs Data->TreeRef. The resource, the sprout stages and the state are set before Show(), so
// that the tree can appear in its right form from the start. If the holder cannot be created,
// Object stays null.
void TreeController::OnLoad(bool sproutMode) {
  auto* made = ResourceHelper::CreateTree(-1, 0, "+Tree", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  const Kivra::Blueprint::Tree& design = *Data->TreeRef;
  Object = GOHelper::GetOrAddComponent<TreeObject>(made);
  Object->SetResourceInfo(design.BundleNumber(), design.ID(), design.Name());
  if (sproutMode) Object->SetSproutInfo(design.Sprout1(), design.Sprout2(), design.Sprout3());
  Object->SetTreeState(Data->IsWilted(), Data->FruitAt);
  Show(design.ID());
  SetNeedHelp();
  SetHelpedUser();
  Object->element = Data->Element;
  UpdateLuckyPowder();
}

void TreeController::OnFree() {
  HolderController::OnFree();
  Discard(helperWidget);
  // Unloading ends WateringAnim() with its scene object, so the lock has to be given back here.
  EndWatering();
}

void TreeController::UpdateElement(bool isPlaceable) {
  if (!IsShown()) return;
  // During placement the element comes from the spot under the tree, not from the data. Afterwards
  // the last one is kept.
  if (isPlaceable) Object->element = Placement.Element;
  Object->UpdateElement(isPlaceable);
}

void TreeController::HideCreateElement() {
  if (IsShown()) Object->HideCreateElement();
}

// Also updates the tree while the player is indoors, because nothing calls this again when the player comes out.
void TreeController::UpdateLuckyPowder() {
  if (!Object) return;
  Object->luckyPowder = Data->LuckyPowder;
  Object->luckyPowderCount = Data->LuckyPowderCount;
  Object->UpdateLuckyPowder();
}

void TreeController::PlayUsePowderEffect() {
  // While the player is indoors the flag stays set, so the puff can still be played by a later
  // call.
  if (!IsShown() || !Data->PlayUseEffect) return;
  Object->PlayUsePowderEffect();
  Data->SetPlayUseEffect(false);
}

void TreeController::OnShakeTree() {
  if (Object) Object->OnShakeTree();
}

void TreeController::OnStrikeTree() {
  if (Object) Object->OnStrikeTree();
}

void TreeController::OnWiltTree() {
  if (Object) Object->OnWiltTree();
}

void TreeController::ChangeTreeState() {
  if (!Object) return;
  Object->EnqueueTreeState(Data->IsWilted(), Data->FruitAt);
  // Queued after the state, so that the view is built from the new one. The sign and the helper's
  // picture below do not wait for the queue.
  Object->EnqueueUpdateView();
  SetNeedHelp();
  SetHelpedUser();
}

void TreeController::SetNeedHelp() {
  if (!Object) return;
  DataManager& game = DataManager::Instance();
  bool isUnwanted =
      Data->HelperID != 0 || game.IsInMyTown() || !game.Town || game.Town->ID == GameConfig::Contents::NpcTownID;
  isUnwanted ? HideNeedHelp() : ShowNeedHelp();
}

void TreeController::ShowNeedHelp() {
  helpCueVisible = SetHelpCueLevelLimit(true);
  UpdateHelpCue();
}

void TreeController::HideNeedHelp() {
  helpCueVisible = false;
  UpdateHelpCue();
}

bool TreeController::SetHelpCueLevelLimit(bool visible) const {
  // A level equal to the limit is enough: with a limit of 10, level 9 sees no sign and level 10
  // does.
  return visible && Me().Level >= Data->TreeRef->LevLimit();
}

void TreeController::UpdateHelpCue() {
  if (!Object) return;
  bool isWanted = helpCueVisible && !Data->IsWilted();
  // The sign is created when it is first wanted. After that, this also runs at each change of the
  // interface, through the subscription.
  if (isWanted && !helpCue) {
    FieldLooks::SpawnHelpCue(helpCue, "P_FX_TreeSapClickA01", Object->object,
                             engine::Guarded(this, [this] { UpdateHelpCue(); }));
  }
  // Pouring keeps the sign up even if the tree has meanwhile got its helper and the sign is no
  // longer wanted.
  FieldLooks::ShowHelpCue(helpCue.Get(), isWanted || isPouring_);
}

void TreeController::PlayHelpingFX() {
  // Without a visible sign there is nothing to pour from, so the player leaves the watering state.
  if (!Object || !helpCue || !helpCue->IsActive()) return UIManager::Instance().ChangeToBasicState();
  if (!TryLock()) return;
  // Set before the update, which reads it, and only once the lock is held, because EndWatering()
  // unlocks on the strength of this flag.
  isPouring_ = true;
  UpdateHelpCue();
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(Object->object)->Enqueue(WateringAnim());
}

engine::Routine TreeController::WateringAnim() {
  // Remembers this very state. Comparing the type alone would also end a new watering that the
  // player has begun at another tree.
  std::weak_ptr<UIStateBase> watering = UIManager::Instance().GetUIStateBase();
  engine::SceneObject* can = helpCue ? helpCue->Find("DRT/Anim") : nullptr;
  if (auto* pouring = can ? can->GetComponent<engine::Animation>() : nullptr) pouring->Play("inject01");
  // The wait is fixed and runs even if the can or its animation is not found, so the lock is still
  // given back.
  co_yield engine::WaitForSeconds(4.8f);
  EndWatering();
  JobHelper::Push([watering] {
    // Does nothing if the player has stopped watering meanwhile.
    UIManager& ui = UIManager::Instance();
    if (ui.GetCurrentState() == UIState::TreeWater && watering.lock() == ui.GetUIStateBase()) ui.ChangeToBasicState();
  });
}

void TreeController::EndWatering() {
  Discard(helpCue);
  // Clears the flag as it reads it, so a second call does not unlock again, and a lock taken by
  // someone else is left alone.
  if (std::exchange(isPouring_, false)) Unlock();
}

void TreeController::SetHelpedUser() {
  if (Object) FieldLooks::ShowHelper(helperWidget, Data->HelperID, Object->object, 3);
}
