/*
 * Leads the player to a cell where a letter, parcel or gift can be left. Open() sets the type
 * before the text is chosen by it. OnClickGoToWrite() finds a cell, closes the guide and sends the
 * player walking, with the type and the town's IDs handed on to Arrive(). That function opens the
 * screen for writing or leaves the gift at once. If a gift's cell has been taken on the way, the
 * guide opens again and the search can start over.
 */
#include "game/ui/screens/post/LetterGuideWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/VectorExtensions.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/post/LetterWidget.h"
#include "game/ui/screens/post/PackageWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/wire/Common.h"

static const engine::Declares<LetterGuideWidget, PopupBaseType1> declaredLetterGuideWidget(
    "LetterGuideWidget", [](auto& type) {
      type.Operation("OnClickGoToWrite", &LetterGuideWidget::OnClickGoToWrite);
      type.Operation("OnClickClose", &LetterGuideWidget::OnClickClose);
      type.Operation("OnNavigateBack", &LetterGuideWidget::OnClickClose);
    });

namespace {

// Indexed by UILetterType.
constexpr const char* kOffers[] = {"Letter_GuideToWrite", "HudParcel_GuideToWrite", "Rose_GuideToWrite",
                                   "HudDailyGift_GuideToPresent"};

// Opens a screen, unless the player has opened another one on the way.
void OpenUndisturbing(void (*open)()) {
  if (UIManager::Instance().IsBasicState()) open();
}

void LeaveGift() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return;
  // Uses the cell where the player now stands, not the one that the search chose before the walk.
  GridPos place = player->CurrentGridPos();
  const Grid* cell = GridSystem::Instance().GetGrid(true, place);
  // Another player may have left something here meanwhile.
  bool isFree = cell && cell->TestGridAttribute(GridAttributes::Droppable) && !cell->HasOccupant();
  if (!isFree) return OpenUndisturbing([] { LetterGuideWidget::Open(UILetterType::DailyGift); });
  // If an earlier gift request still holds the lock, nothing is sent. Otherwise the request itself
  // gives the lock back.
  if (!LockStorage::DailyGift->TryLock()) return;
  NetworkHelper::SendFriendGiftAdd(ToProtocolPos(place))->Unlock(LockStorage::DailyGift);
}

// Called when the player arrives. By then the guide has closed, and the player may be in another town or busy with
// something else.
void Arrive(UILetterType type, std::int64_t townID, std::int32_t townRefID) {
  const DataManager& data = DataManager::Instance();
  // The null check comes first, because there may be no town at the moment of arrival. Both IDs
  // must match the town in which the walk began, and the player must still be outdoors.
  if (!data.Town || data.Town->ID != townID || data.Town->TownRefID != townRefID || !data.IsOutdoor()) return;
  if (type == UILetterType::Letter) {
    OpenUndisturbing(LetterWidget::OpenToWrite);
  } else if (type == UILetterType::Package) {
    OpenUndisturbing(PackageWidget::OpenToWrite);
  } else {
    LeaveGift();
  }
}

}  // namespace

void LetterGuideWidget::Open(UILetterType type) {
  UIManager::Instance().ChangeToGUIView<LetterGuideWidget>([type](LetterGuideWidget& guide) { guide.SetMode(type); });
}

void LetterGuideWidget::Start() { SetupViewTransform(object->At("Child")); }

void LetterGuideWidget::OnSetupView() {
  viewTransform->At<engine::Label>("Desc")->text =
      StringUtil::GetUIString(kOffers[static_cast<std::size_t>(letterType)]);
}

void LetterGuideWidget::OnClickGoToWrite() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  GridPos from = player ? player->CurrentGridPos() : GridPos();
  const Grid* cell = player ? GridSystem::Instance().SearchLetterDroppableGrid(true, from.gridX, from.gridY) : nullptr;
  GridPos place = cell ? GridPos(cell->x, cell->y) : GridPos();
  // Copied before the guide closes, because the walk ends later and its callback must not read
  // this widget.
  UILetterType type = letterType;
  UIManager::Instance().ChangeToBasicState();
  // Comes after the closing, so the guide goes away even if no cell was found. A missing player
  // also ends here, since then no search was made, and so `player` can be used below.
  if (!cell) return;
  // A cell has just grid coordinates, while the camera and the walk need a point on the ground in
  // the world.
  engine::Vector3 goal = MathFunctions::GetRayCastPhysicPosByGridPos(place, LayerDef::maskForGround);
  if (const auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(goal);
  const TownData& town = *DataManager::Instance().Town;
  // The callback keeps copies of the IDs rather than a reference to the town, whose data may be
  // replaced during the walk.
  player->MoveTo(
      goal, 0, [type, townID = town.ID, townRefID = town.TownRefID] { Arrive(type, townID, townRefID); },
      Core::Action<>());
}

void LetterGuideWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
