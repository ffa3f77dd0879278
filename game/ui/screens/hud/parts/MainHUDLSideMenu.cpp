/*
 * Runs the left edge of the HUD in two modes that Update picks by town. At home, the collect
 * buttons are worked out again only after updateCollection was set by a level-up, a ticket or a
 * change of rights. In a neighbour's town, the quantities are read on each update, but a label is
 * written only if its number differs from the one kept in last. In an NPC town Update does
 * neither. The drawer slides separately, through a tween whose end hides the content.
 */
#include "game/ui/screens/hud/parts/MainHUDLSideMenu.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/storage/MultiCollectHudButton.h"
#include "schema/design/Level.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Letter.h"
#include "schema/wire/TreasureBox.h"

#include <fmt/format.h>

using Kivra::Blueprint::MultiCollectType;
using Kivra::Blueprint::PermitActionType;
using Kivra::Blueprint::TokenType;

static const engine::Declares<MainHUDLSideMenu> declaredMainHUDLSideMenu("MainHUDLSideMenu");

namespace {

constexpr float leftSideActiveDuration = 0.25f;
constexpr float leftSideExpandX = 214, leftSideShrinkX = -120;
// Height of the drawer with three rows of slots, and with four.
constexpr float leftSideDefaultY = 278, leftSideBigY = 356;
constexpr std::size_t kSlotsInThreeRows = 9;
constexpr int kLastLevelWithoutFertilizer = 12;

}  // namespace

void MainHUDLSideMenu::Start() {
  // Only sets the flag. The next Update at home does the work, so several changes in one frame
  // cost one pass.
  WorldEventManager::Instance().OnLevelUpAsObservable().Subscribe([this] { updateCollection = true; }).EndWith(this);
  if (!leftSideToggleOn) SetDrawerContentActive(false);
}

void MainHUDLSideMenu::Update() {
  if (!HUDSupport::HasData()) return;
  if (DataManager::Instance().IsInMyTown()) {
    if (updateCollection) UpdateCollectIcons();
  } else if (!HUDSupport::IsInNpcTown()) {
    UpdateWaterQuantity();
    UpdateFeedQuantity();
    UpdateLetterQuantity();
    UpdateDayBoxQuantity();
    UpdatePackageQuantity();
    UpdateFertilizeQuantity();
    UpdateFieldPetCareQuantity();
    UpdateArtifactMixer();
  }
}

void MainHUDLSideMenu::ShowInMyTown(bool) {
  // Switches off all three groups first, so that nothing from the previous town stays beside the
  // collect buttons.
  Hide();
  GetCollectTarget()->SetActive(true);
  // Subscribes again, because both objects are new after each change of towns.
  auto refresh = [this] { updateCollection = true; };
  ticketChanges_ = Me().Ticket->ChangedAt.Subscribe(refresh);
  if (auto& rights = Me().MultiCollects) rightChanges_ = rights->ChangedAt.Subscribe(refresh);
  // Requests a first pass at once, because the subscriptions may stay silent until something
  // changes.
  refresh();
}

void MainHUDLSideMenu::Hide() {
  for (SceneObject* group : {GetSocialSlots(), GetFeedTarget(), GetCollectTarget()}) group->SetActive(false);
}

// Shows the feed inside an aquarium and the drawer outdoors. If both flags are equal, neither
// appears.
void MainHUDLSideMenu::ShowInResidentTown(bool isOutdoor, bool isAquarium) {
  GetCollectTarget()->SetActive(false);
  GetFeedTarget()->SetActive(isAquarium && !isOutdoor);
  GetSocialSlots()->SetActive(isOutdoor && !isAquarium);
  if (!GetSocialSlots()->IsActiveSelf()) return;

  // On NFT land, this leaves just water and, from level 13, the fertilizer.
  bool takesGifts = !DataManager::Instance().Town->IsNftLand();
  const std::pair<SceneObject*, bool> slots[] = {
      {GetWaterTarget(), true},
      {GetLetterTarget(), takesGifts},
      {GetPackageTarget(), takesGifts},
      {GetDailyGiftTarget(), takesGifts},
      {GetBoxTarget(), takesGifts && HUDSupport::IsPermitted(PermitActionType::TreasureBox)},
      {GetFertilizeTarget(), Me().Level > kLastLevelWithoutFertilizer},
      {GetPetCareTarget(), false},
      {GetLemurGameTarget(), false},
      {GetArtifactMixerTarget(), false},
  };
  // The slots must be switched before the grid is laid out and its children are counted for the
  // background height.
  for (auto [slot, isShown] : slots) slot->SetActive(isShown);

  auto* grid = GetSocialGrid()->GetComponent<engine::Grid>();
  grid->Reposition();
  // Nine children still fit the height of 278, and a tenth makes it 356.
  bool isSmall = grid->ChildList().size() <= kSlotsInThreeRows;
  GetSocialSlots()->At<engine::Sprite>("BG")->SetHeight(isSmall ? leftSideDefaultY : leftSideBigY);
}

void MainHUDLSideMenu::Toggle() {
  leftSideToggleOn = !leftSideToggleOn;
  ShowSocialslot(leftSideToggleOn);
  HUDSupport::PlayMenuSound(leftSideToggleOn);
}

void MainHUDLSideMenu::HideSocialslot() {
  // Does nothing if the drawer is already closed, so callers can repeat it without starting a new
  // tween. Unlike Toggle, it plays no sound.
  if (std::exchange(leftSideToggleOn, false)) ShowSocialslot(false);
}

// Moves the drawer but leaves leftSideToggleOn alone; Toggle and HideSocialslot set the flag
// before they call this.
void MainHUDLSideMenu::ShowSocialslot(bool active) {
  SceneObject* drawer = GetSocialSlots();
  // Stops the earlier slide, because two tweens would pull at the same position, and the end of a
  // closing one could hide the content of a drawer that was opened again.
  engine::Tweens::Cancel(tweenXId);
  tweenXId = engine::Tweens::MoveLocalX(drawer, active ? leftSideExpandX : leftSideShrinkX, leftSideActiveDuration)
                 .OnComplete([this, active] { SetDrawerContentActive(active); })
                 .Id();
  drawer->At("Button/Arrow")->SetLocalAngles({0, 0, active ? 0.0f : 180.0f});
  // Opening shows the content at once so that it slides in with the drawer. Closing leaves it
  // visible until the tween completes.
  if (active) SetDrawerContentActive(true);
}

void MainHUDLSideMenu::SetDrawerContentActive(bool active) {
  GetSocialSlots()->At("BG")->SetActive(active);
  GetSocialGrid()->SetActive(active);
}

void MainHUDLSideMenu::ShowQuantity(Target slot, Count& shown, std::int32_t count, Count maximum) {
  // An empty shown differs from every count, so the first call and the one after SetDirtyView
  // write even a zero. The slot is passed as a method pointer, so its object is looked up only
  // when there is something to write. A count of 3 gives "3/10" with a maximum of 10, and just the
  // number without one.
  if (std::exchange(shown, count) == count) return;
  (this->*slot)()->At<engine::Label>("Qty")->text =
      maximum ? fmt::format("{}/{}", count, *maximum) : ToNumberString(count);
}

void MainHUDLSideMenu::ShowToken(Target slot, Count& shown, TokenType type) {
  // A token type without a design entry leaves both the label and the remembered count untouched.
  if (auto token = BlueprintStorage::Instance().GetTokenByType(type)) {
    ShowQuantity(slot, shown, Me().UpdateToken(type), token->MaxQty());
  }
}

void MainHUDLSideMenu::UpdateWaterQuantity() {
  if (auto bucket = Me().UpdateWaterBucket()) {
    ShowQuantity(&MainHUDLSideMenu::GetWaterTarget, last.water, bucket->FarmWaterBucketCount(),
                 BlueprintStorage::Const.MaxWaterCount);
  }
}

void MainHUDLSideMenu::UpdateFeedQuantity() {
  if (auto feed = Me().UpdateAquariumFeed()) {
    ShowQuantity(&MainHUDLSideMenu::GetFeedTarget, last.feed, feed->AquariumFishFeedCount(),
                 BlueprintStorage::Const.MaxFeedCount);
  }
}

void MainHUDLSideMenu::UpdateLetterQuantity() {
  if (auto paper = Me().UpdateLetterPaper()) {
    ShowQuantity(&MainHUDLSideMenu::GetLetterTarget, last.letter, paper->LetterPaperCount(),
                 BlueprintStorage::Const.MaxLetterCount);
  }
}

void MainHUDLSideMenu::UpdateDayBoxQuantity() {
  auto& box = Me().TreasureBox;
  if (!box || !HUDSupport::IsPermitted(PermitActionType::TreasureBox)) return;
  // Shows what is left, not what was used: with 2 of 5 boxes opened, the slot reads "3/5".
  ShowQuantity(&MainHUDLSideMenu::GetBoxTarget, last.dayBox, box->MaxDailyOpenCount() - box->DailyOpenCount(),
               box->MaxDailyOpenCount());
}

void MainHUDLSideMenu::UpdatePackageQuantity() {
  std::int32_t stamps = Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp);
  // Stamps have no maximum, so the label shows the bare number.
  ShowQuantity(&MainHUDLSideMenu::GetPackageTarget, last.package, stamps, {});
}

void MainHUDLSideMenu::UpdateFertilizeQuantity() {
  ShowToken(&MainHUDLSideMenu::GetFertilizeTarget, last.treeFertilize, TokenType::TreeWater);
}

void MainHUDLSideMenu::UpdateFieldPetCareQuantity() {
  ShowToken(&MainHUDLSideMenu::GetPetCareTarget, last.fieldPetCare, TokenType::PetCare);
}

void MainHUDLSideMenu::UpdateLemurGame() {
  ShowToken(&MainHUDLSideMenu::GetLemurGameTarget, last.lemurGame, TokenType::Lemur);
}

void MainHUDLSideMenu::UpdateArtifactMixer() {
  ShowToken(&MainHUDLSideMenu::GetArtifactMixerTarget, last.artifactMixer, TokenType::ArtifiactMixerHelp);
}

void MainHUDLSideMenu::UpdateCollectIcons() {
  // Cleared before the work, so that a request made during this pass is kept for the next update.
  updateCollection = false;
  bool isPermitted = HUDSupport::IsPermitted(PermitActionType::MultiCollect);
  for (SceneObject* target : {GetFarmCollectTarget(), GetFactoryCollectTarget()}) {
    auto* button = target->GetComponent<MultiCollectHudButton>();
    target->SetActive(isPermitted && IsShowCollectIcon(button->collectType));
    if (target->IsActiveSelf()) button->UpdateView();
  }
  // Closes the gap that a hidden button leaves, so it has to follow the loop.
  GetCollectTarget()->GetComponent<engine::Grid>()->Reposition();
}

bool MainHUDLSideMenu::IsShowCollectIcon(MultiCollectType type) const {
  auto& rights = Me().MultiCollects;
  // The right holds while its end time lies ahead of the server's clock; after that, one ticket is
  // enough. Without rights data, the button stays hidden.
  return rights && (rights->Get(type) > ServerNow() || rights->HasTicketCount(type) > 0);
}
