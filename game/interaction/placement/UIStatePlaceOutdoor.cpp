/*
 * Places a new object by means of a preview that follows the finger. Enter() creates the preview
 * through the OutdoorKind entry of `targetType`, or leaves that to Update() while an earlier
 * request is unanswered. Fits() decides where the object may stand: animals need a ranch, other
 * kinds a single prescribed cell or the general rules. The buttons show the outcome. While
 * `isWaiting_` is set, dragging, dropping and turning leave the object alone. Leave() removes the
 * preview, the ranch overlays and the tutorial's mark.
 */
#include "game/interaction/placement/UIStatePlaceOutdoor.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/grid/meshes/RegionGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/PropFXManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Livestock.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Ranch.h"

#include <algorithm>

namespace {

// Skips ranches that have no controller or no design, so callers can use the placement of each
// result directly.
std::vector<std::shared_ptr<RanchController>> ShownRanchesOf(Kivra::Blueprint::RanchType type) {
  std::vector<std::shared_ptr<RanchController>> found;
  for (const auto& [number, ranch] : DataManager::Instance().Ranches) {
    auto controller = RanchManager::Instance().Ctrls.Find(number);
    if (controller && ranch->RanchRef && ranch->RanchRef->Type() == type) found.push_back(controller);
  }
  return found;
}

// Shared by ShowRanches() and Fits(), so that the marked ranches follow the same rule as the ones
// that accept the animal.
bool HasRoomForAnimal(const RanchData& ranch) {
  return ranch.RanchState == Kivra::RanchState::Normal && !ranch.IsFull();
}

bool DropsWithAThud(IdentifierType type) {
  using enum IdentifierType;
  constexpr IdentifierType kHeavy[] = {Shop,           Aquarium,  BeautyShop, Ranch,     FieldDeco, Factory,
                                       SpecialtyMaker, NamePlate, Facility,   CraftShop, FieldPet,  PetHouse};
  return std::ranges::count(kHeavy, type) > 0;
}

}  // namespace

UIStatePlaceOutdoor::UIStatePlaceOutdoor(std::int32_t refID, IdentifierType targetType, Vector3 touchScreenPos,
                                         std::int32_t coin, std::int32_t crystal, std::int32_t heart,
                                         std::int64_t movingId, std::int32_t petID)
    : UIStatePlaceOutdoorBase(UIState::PlaceOutdoor),
      targetType(targetType),
      propPriceCoin(coin),
      propPriceCrystal(crystal),
      propPriceHeart(heart),
      movingId(movingId),
      petID(petID) {
  targetRefId = refID;
  lastTargetDragPos = touchScreenPos;
}

void UIStatePlaceOutdoor::Enter() {
  using enum IdentifierType;
  UIStatePlaceOutdoorBase::Enter();
  needUpdate = !UIManager::Instance().HasTutorial();
  WidgetManager::Instance().Hide(PropSelectWidget::kID);
  isHeldBack_ = !unanswered.expired();
  // ShowRanches() below needs `livestockType`, so the design is read even if the preview has to
  // wait. Otherwise CreatePlaceTarget() reads it, once it has a preview.
  isHeldBack_ ? ReadDesign() : CreatePlaceTarget(CalcStartPos());

  const MyAvatarData& me = Me();
  if (targetType == FieldDeco || targetType == NamePlate) isUnusedDeco = me.Artifact->GetCount(targetRefId) > 0;
  if (targetType == SpecialtyMaker) isUnusedDeco = me.Specialty->GetCount(targetRefId) > 0;

  targetType == Livestock ? ShowRanches() : ShowEstates();
  autoPlaceDir = Facing::East;
  PropFXManager::Instance().Pause();
}

void UIStatePlaceOutdoor::Leave() {
  DestroyRecommend();
  for (const auto& overlay : ranchGrids) {
    if (overlay) overlay->Destroy();
  }
  if (auto preview = targetCtrl.lock()) preview->HideCreateElement();
  Lower();
  ClearObjects();
  QiuQianProperties.reset();
  UIStatePlaceOutdoorBase::Leave();
}

void UIStatePlaceOutdoor::Update() {
  UIStatePlaceOutdoorBase::Update();
  // The weak pointer expires when the last owner of the callback lets go of it, so no notification
  // is needed. The preview then appears at the current `lastTargetDragPos`, which may have changed
  // since Enter().
  if (!isHeldBack_ || !unanswered.expired()) return;
  isHeldBack_ = false;
  CreatePlaceTarget(CalcStartPos());
  ShowButtons();
}

void UIStatePlaceOutdoor::ClearObjects() {
  if (auto despawn = OutdoorKind::Of(targetType).Despawn) despawn({targetType});
}

void UIStatePlaceOutdoor::CreatePlaceTarget(GridPos cell) {
  auto makePreview = OutdoorKind::Of(targetType).Preview;
  OutdoorKind::Thing preview = makePreview ? makePreview(targetRefId, cell) : OutdoorKind::Thing();
  targetInstance = {targetType};
  isWaiting_ = isPlaceable = false;
  // Without a preview the state goes on with `isPlaceable` false, so the OK button stays disabled
  // and the player can still cancel.
  if (!preview.Ctrl) return;

  // Must come before Hold(), which is given `isFloorTile`.
  ReadDesign();
  Hold(preview, isFloorTile);
  posData.SetDirection(Facing::South);
  SnapTo(cell);
  if (petID != 0) ShowButtons();
}

void UIStatePlaceOutdoor::ReadDesign() {
  using enum IdentifierType;
  using Kivra::Blueprint::ArtifactType;
  const auto& tables = Designs();
  const MyAvatarData& me = Me();
  auto takePrices = [this](const auto& design, std::int32_t stored) {
    // The prices passed to the constructor stay if the object is in the storage or comes from
    // another land. For example, a decoration priced at 500 coins sets `propPriceCoin` to 500 if
    // none is stored, but leaves it alone if two are.
    if (!design || stored > 0 || movingId != 0) return;
    propPriceCoin = design->PriceCoin();
    propPriceCrystal = design->PriceCrystal();
    propPriceHeart = design->PriceHeart();
  };

  if (targetType == FieldDeco || targetType == NamePlate) {
    auto design = tables.Artifact->Item(targetRefId);
    ArtifactType type = design ? design->Type() : ArtifactType::None;
    // Fences and waterways count as floor tiles too, so another one is offered after each of them.
    isFloorTile = type == ArtifactType::FloorTile || type == ArtifactType::Fence || type == ArtifactType::Waterway;
    takePrices(design, me.Artifact->GetCount(targetRefId));
  } else if (targetType == SpecialtyMaker) {
    takePrices(tables.Specialty->Item(targetRefId), me.Specialty->GetCount(targetRefId));
  } else if (targetType == Facility) {
    takePrices(tables.Facility->Item(targetRefId), me.Facility->GetCount2(targetRefId));
  } else if (auto animal = targetType == Livestock ? tables.Livestock->Item(targetRefId) : nullptr) {
    livestockType = animal->Type();
    // Only the coin price is replaced. It is calculated from the animal instead of being read from
    // a fixed field, and no storage is consulted.
    propPriceCoin = DataHelper::CalcCurrentLivestockPrice(*animal);
  }
  isAutoPlace = isFloorTile || targetType == Farm || targetType == Livestock;
}

void UIStatePlaceOutdoor::ShowRanches() {
  for (const auto& ranch : ShownRanchesOf(livestockType)) {
    // The room is tested first, so no effect is spawned for a ranch that cannot take the animal.
    engine::SceneObject* overlay = HasRoomForAnimal(*ranch->Data) ? SpawnOverlay("FX_RanchRegionGrid") : nullptr;
    if (!overlay) continue;
    constexpr float kAboveItsFloor = 0.08f;
    float ground = MathFunctions::GetRaycastHeightByGridPos(ranch->Placement.GridPos, LayerDef::maskForGround);
    // Only the height matters here, since the cells come from `gridRect`. Ground at 1.0 puts the
    // overlay at 1.08, just clear of the floor.
    overlay->SetPosition({0, ground + kAboveItsFloor, 0});
    auto* grid = overlay->GetComponent<RanchRegionGrid>();
    grid->gridOccupant = GridOccupants::Ranch;
    grid->gridRect = ranch->Placement.GetGridRect();
    ranchGrids.emplace_back(overlay);
  }
}

bool UIStatePlaceOutdoor::Fits(const GridRect& rect) {
  if (targetType == IdentifierType::Livestock) {
    // Besides testing the place, this remembers the ranch under the animal, so `selectedRanchId`
    // belongs to the rectangle tested last.
    selectedRanchId = RanchManager::Instance().IsInRectRanchId(rect, livestockType);
    auto ranch = GetOrNull(DataManager::Instance().Ranches, selectedRanchId);
    return ranch && HasRoomForAnimal(*ranch);
  }
  // A prescribed cell replaces the general test completely. It is compared with `posData.GridPos`,
  // not with `rect`, so `posData` must be up to date before the call.
  return QiuQianProperties ? posData.GridPos == *QiuQianProperties : UIStatePlaceOutdoorBase::Fits(rect);
}

void UIStatePlaceOutdoor::ShowButtons() const {
  // The OK button is disabled while an answer is due, even at a suitable place, so the same object
  // cannot be confirmed twice.
  ShowMoveOutdoor(isRotatable, isPlaceable && !isWaiting_, false, false, propPriceCrystal > 0, posData.Element);
}

InputResult UIStatePlaceOutdoor::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  BeginTouch(screenPos);
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoor::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  UIManager& ui = UIManager::Instance();
  // FollowTouch() runs before `isWaiting_` is tested, so the player can still pan the view while
  // the object is frozen.
  if (!FollowTouch(screenPos, !ui.IsTutorialMode()) || isWaiting_) return InputResult::Override;
  needUpdate = !ui.HasTutorial();
  GlideUnder(ray);
  isAutoPlaceState = false;
  ShowButtons();
  recommended_.Watch(posData.PlacePos);
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoor::OnTouchEnd(const Ray& ray, const Vector3&) {
  // A tap beside the object brings it to the finger. An offered object that has not been dragged
  // yet ignores such a tap and is only settled where it is.
  if (targetObj && !isWaiting_ && noHitObject && !isAutoPlaceState) {
    GlideUnder(ray);
    ShowButtons();
  } else {
    Settle();
  }
  EndTouch();
  return InputResult::Override;
}

void UIStatePlaceOutdoor::Settle() {
  // Drop() comes before the buttons are updated, because it can still move the object to another
  // place during a tutorial.
  if (targetObj && !isWaiting_) Drop();
  // The buttons are also shown if there is no preview or a request waits for its answer, because the player needs them
  // to leave.
  if (!isAutoPlaceState || isWaiting_) ShowButtons();
}

void UIStatePlaceOutdoor::Drop() {
  GridPos cell = posData.GridPos;
  SnapTo(cell);
  // The next object of a row goes in the direction in which the player has moved this one.
  if (cell != lastGridPos) {
    // A smaller gridX is tested first and wins over gridY; a larger one counts only if gridY is
    // unchanged. From (10, 10), a move to (9, 12) gives East, to (12, 11) South, and to (12, 10)
    // West.
    autoPlaceDir = cell.gridX < lastGridPos.gridX   ? Facing::East
                   : cell.gridY > lastGridPos.gridY ? Facing::South
                   : cell.gridY < lastGridPos.gridY ? Facing::North
                                                    : Facing::West;
  }

  UIManager& ui = UIManager::Instance();
  // In this tutorial step an animal dropped at an unsuitable place is put on a ranch, so that the
  // player cannot get stuck.
  if (!isPlaceable && ui.IsTutorialMode() && ui.GetTutorialWhitelist().context == "T_BuyChicken")
    SetForcePlaceablePos();
  // The exchange comes first in the condition, so the first drop uses up the sound even for a kind
  // that makes none.
  if (!std::exchange(playDropSound, true) && DropsWithAThud(targetType)) {
    SoundManager::Instance().PlayPosition(-1, "3D-Object-Drop", 0.8f, false, targetObj->Position());
  }
}

void UIStatePlaceOutdoor::SetForcePlaceablePos() {
  auto ranches = ShownRanchesOf(livestockType);
  // Takes the first ranch of the animal's type. If there is none, the animal stays where it was
  // dropped.
  if (!ranches.empty()) SnapTo(ranches.front()->Placement.GridPos);
}

void UIStatePlaceOutdoor::UpdateDir() {
  if (!targetObj || isWaiting_) return;
  TurnAboutPivot();
  ShowButtons();
}

void UIStatePlaceOutdoor::SetRecommendPos(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset) {
  // Show() ignores a second call while an area is visible, so call DestroyRecommend() before
  // marking other cells.
  recommended_.Show(cell, areaSize, pivotOffset);
}
