/*
 * Lets the player leave letters, parcels and gifts on the ground, within the limits of the shown
 * land. The inherited loop calls Refresh() to keep counts, waiting times and buttons current. A
 * click hides the tip, then checks for room on the land and for a free cell under the player.
 * Letters and parcels go on to their writing screen, while a gift is sent at once with its cell.
 * Where the cell is unsuitable, a guide opens instead.
 */
#include "game/ui/screens/tips/PostTips.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/social/FriendGiftData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/net/requests/MailRequests.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/post/LetterGuideWidget.h"
#include "game/ui/screens/post/LetterWidget.h"
#include "game/ui/screens/post/PackageWidget.h"
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/finds/PackageManager.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/wire/Common.h"
#include "schema/wire/Letter.h"

using engine::SceneObject;

static const engine::Declares<HudtipLetter, PopupBaseTooltip> declaredHudtipLetter("HudtipLetter", [](auto& type) {
  type.Operation("OnClickSkipCoolTime", &HudtipLetter::OnClickSkipCoolTime);
  type.Operation("OnClickWrite", &HudtipLetter::OnClickWrite);
});
static const engine::Declares<HudtipPackage, PopupBaseTooltip> declaredHudtipPackage("HudtipPackage", [](auto& type) {
  type.Operation("OnClickWrite", &HudtipPackage::OnClickWrite);
});
static const engine::Declares<HudtipDailyGift, PopupBaseTooltip> declaredHudtipDailyGift(
    "HudtipDailyGift", [](auto& type) { type.Operation("OnClickGift", &HudtipDailyGift::OnClickGift); });

namespace {

// How many letters, parcels and gifts may lie on the shown land.
struct PostLimits {
  int letters = 0, packages = 0, gifts = 0;
};

// The default town has its limits in the town table, other lands in the land relation table, under
// a different id. If the row is missing, all limits are 0, and HasRoomForOneMore() then refuses
// everything.
PostLimits LimitsOfTown() {
  auto limitsOf = [](auto design) {
    return design ? PostLimits{design->LetterCountMax(), design->PackageCountMax(), design->FriendGiftCountMax()}
                  : PostLimits();
  };
  const TownData& town = *DataManager::Instance().Town;
  auto& tables = Designs();
  return town.TownRefID == GameConfig::Contents::TownRefID_Default
             ? limitsOf(tables.Town->Item(town.TownRefID))
             : limitsOf(tables.LandRelation->Item(town.TownCfgRefID));
}

template <class Manager>
bool HasRoomForOneMore(int most) {
  // Strictly less, as the new item needs a place too: with a limit of 5, 4 items leave room and 5
  // do not.
  return static_cast<int>(Manager::Instance().Ctrls.Count()) < most;
}

// Returns the cell on which the player stands, or an empty optional if nothing can be left there.
std::optional<GridPos> FreeCellUnderPlayer() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return {};
  GridPos place = player->CurrentGridPos();
  const Grid* cell = GridSystem::Instance().GetGrid(DataManager::Instance().IsOutdoor(), place);
  if (!cell || !cell->TestGridAttribute(GridAttributes::Droppable) || cell->HasOccupant()) return {};
  return place;
}

// Returns true if it has refused and shown the alert, so the caller has only to return.
bool RefuseIndoors(std::string_view alert) {
  if (DataManager::Instance().IsOutdoor()) return false;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, alert);
  return true;
}

// Sets both the click state and the look, in both directions, because a live tip may switch the
// same button back and forth. LiveHudtip::OnDestroy() removes a gray look that is left at the end.
void SetUsable(SceneObject* button, bool isUsable) {
  button->GetComponent<engine::Button>()->SetEnabled(isUsable);
  isUsable ? GUIUtil::SetNodeToColor(button) : GUIUtil::SetNodeToGray(button, true);
}

// Both the countdown and the price for skipping it start from this time, so they agree.
engine::DateTime NextSheetAt(const Kivra::LetterPaperInfo& paper) {
  return paper.LetterPaperLastUpdateAt() + BlueprintStorage::Const.LetterCoolTime;
}

}  // namespace

// -- Letters.

std::int32_t HudtipLetter::GetCrystalCost(engine::DateTime endAt) {
  return DataHelper::CalcCrystalOnSkipLetterWaiting(endAt);
}

// Runs every second and again after a sheet has been bought. With a maximum of 5, 5 sheets show
// the full text, 3 show the countdown alone, and 0 show the countdown beside the price and disable
// writing.
void HudtipLetter::Refresh() {
  constexpr float kBesidePrice = -20;
  auto paper = Me().LetterPaper;
  if (!paper) return;
  bool isFull = paper->LetterPaperCount() >= BlueprintStorage::Const.MaxLetterCount;
  // Full takes precedence, so a maximum of 0 never offers a sheet for sale.
  bool isUsedUp = !isFull && paper->LetterPaperCount() == 0;
  ShowRefill({"Frame/Inner1/Button", "HudLetter_MaxCount", false}, isFull, NextSheetAt(*paper));
  SceneObject* time = viewTransform->At("Frame/Inner1/Button");
  // Moves the countdown aside to make room for the price, and back to the middle once there is a
  // sheet again.
  time->SetLocalPosition({isUsedUp ? kBesidePrice : 0, time->LocalPosition().y, 0});
  SceneObject* price = viewTransform->At("Frame/Inner1/Crystal");
  price->SetActive(isUsedUp);
  if (isUsedUp) {
    // Calculated anew on each refresh, since the price is based on the end of the wait.
    std::int32_t crystals = GetCrystalCost(NextSheetAt(*paper));
    price->At<engine::Label>("Value")->text = NumberExtensions::ToNumberString(crystals);
    TDoubleClickButton::SetPrice(price, crystals);
  }
  SetUsable(viewTransform->At("Frame/WriteButton"), paper->LetterPaperCount() > 0);
}

void HudtipLetter::OnClickSkipCoolTime() {
  MyAvatarData& me = Me();
  if (!me.LetterPaper) return;
  // Calculated at the click, as the shown price may be up to a second old.
  std::int32_t price = GetCrystalCost(NextSheetAt(*me.LetterPaper));
  // The lock comes last, so a player with too few crystals does not take it and leave it held.
  // While it is held, further clicks send nothing.
  if (me.Money->Crystal() < price || !LockStorage::Letter->TryLock()) return;
  NetworkHelper::SendLetterPaperAddNow(price)->Unlock(LockStorage::Letter)->OnSuccess(object, [this] { Refresh(); });
}

void HudtipLetter::OnClickWrite() {
  Hide();
  // The order decides which message the player sees: being indoors comes before a full land, and
  // that before an unsuitable cell. The cell itself is not passed on, it only chooses between the
  // writing screen and the guide.
  if (RefuseIndoors("Alert_CannotDropLetterInBuilding")) return;
  if (!HasRoomForOneMore<LetterManager>(LimitsOfTown().letters)) {
    DialogManager::Instance().SpeakMessage("MPC_TooManyLetters");
  } else if (FreeCellUnderPlayer()) {
    LetterWidget::OpenToWrite();
  } else {
    LetterGuideWidget::Open(UILetterType::Letter);
  }
}

// -- Parcels.

void HudtipPackage::Refresh() { viewTransform->At<engine::Button>("Frame/WriteButton")->SetEnabled(true); }

// Makes the same checks as for a letter, in the same order, but needs no stock of paper.
void HudtipPackage::OnClickWrite() {
  Hide();
  if (RefuseIndoors("Alert_CannotDropPackageInBuilding")) return;
  if (!HasRoomForOneMore<PackageManager>(LimitsOfTown().packages)) {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "HudParcel_Warning_Full");
  } else if (FreeCellUnderPlayer()) {
    PackageWidget::OpenToWrite();
  } else {
    LetterGuideWidget::Open(UILetterType::Package);
  }
}

// -- Gifts.

void HudtipDailyGift::OnSetupView() {
  Hudtip::OnSetupView();
  DataManager& data = DataManager::Instance();
  for (auto& [number, gift] : data.FriendGifts) {
    // Keeps the latest end among the player's own gifts and skips those already over. At 12:00,
    // gifts ending at 11:50, 12:30 and 13:10 give 13:10. If none qualifies, the optional keeps
    // what it had.
    if (gift->SenderId == Me().ID && gift->WillRemoveAt > ownGiftGoesAt_.value_or(ServerNow()))
      ownGiftGoesAt_ = gift->WillRemoveAt;
  }
}

void HudtipDailyGift::Refresh() {
  // Compared with the current time on each refresh, so the button becomes usable again while the
  // tip is open. An end that has passed counts like no gift at all.
  bool mustWait = ownGiftGoesAt_ && *ownGiftGoesAt_ > ServerNow();
  SceneObject* button = viewTransform->At("Frame/Button");
  button->At<engine::Label>("Label")->text = mustWait
                                                 ? StringUtil::GetShortTimeSpanString(*ownGiftGoesAt_ - ServerNow())
                                                 : StringUtil::GetUIString("HudDailyGift_Present");
  button->GetComponent<engine::Button>()->SetNormalSprite(mustWait ? "BtBgH60Gray" : "BtBgH60Cyan");
  SetUsable(button, !mustWait);
}

void HudtipDailyGift::OnClickGift() {
  Hide();
  // Indoors is not refused here, unlike for letters and parcels: the lookup uses the grid that
  // fits where the player is. The cell is kept because the request needs it.
  std::optional<GridPos> cell = FreeCellUnderPlayer();
  if (!HasRoomForOneMore<DailyGiftManager>(LimitsOfTown().gifts)) {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "HudDailyGift_Warning_Full");
  } else if (!cell) {
    LetterGuideWidget::Open(UILetterType::DailyGift);
  } else if (LockStorage::DailyGift->TryLock()) {
    NetworkHelper::SendFriendGiftAdd(ToProtocolPos(*cell))->Unlock(LockStorage::DailyGift);
  }
}
