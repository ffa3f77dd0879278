/*
 * Shows the ladder game of a town and handles joining, collecting rewards and collecting the
 * host's share. OnSetupView() binds the clicks once for the life of the widget, while Build()
 * draws the board anew when GameCreatedAt reports a game and keeps that board's subscriptions in
 * disposables. Faces belong to the tops of the rails and rewards to the bottoms; data translates
 * between the two, so it must be generated before a slot is drawn. Requests take the lock of the
 * game data, and changes to a slot's PlayerID or Rewarded redraw its places.
 */
#include "game/ui/screens/ladder/LadderWidget.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/LadderData.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/requests/LadderGameRequests.h"
#include "game/services/SoundManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/chat/HudChatWidget.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/Common.h"
#include "schema/wire/LadderGame.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>

using engine::Label;
using engine::SceneObject;
using FeeType = Kivra::Blueprint::LadderGameFeeItemType;
using Target = Kivra::LadderGamePlayerTarget;

static const engine::Declares<LadderWidget, PopupBaseType1> declaredLadderWidget("LadderWidget", [](auto& type) {
  type.Field("npcIconNames", &LadderWidget::npcIconNames);
  type.Field("countdownTweenType", &LadderWidget::countdownTweenType);
  type.Field("countdownTweenDuration", &LadderWidget::countdownTweenDuration);
  type.Operation("OnNavigateBack", &LadderWidget::OnNavigateBack);
});

static bool Includes(Target all, Target one) { return (static_cast<int>(all) & static_cast<int>(one)) != 0; }

static void PlayTouch() { SoundManager::Instance().PlayUI(-1, "2D-Touch", 0.8f, false); }

void LadderWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

// ---- Opening and closing

void LadderWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LadderWidget::OnSetupView() {
  game = DataManager::Instance().Town->LadderGame;
  viewTransform->At("countdown")->SetActive(false);
  WatchFingers();
  WatchHostsFingers();
  game->GameCreatedAt.Subscribe([this] { Build(); }).EndWith(this);
  SoundManager::Instance().PlayBackground(0, "BGM-LadderGame", 0.8f);
  SoundManager::Instance().StopAmbience();
}

void LadderWidget::OnBeginExpand() {
  // The chat is laid two levels below the confirmation popup, for example at 298 if that is at
  // 300, so that a question covers it.
  int depth = viewTransform->At<engine::Panel>("confirm")->depth - 2;
  WidgetManager::Instance().Show<HudChatWidget>(
      [depth](HudChatWidget* chat) { chat->GetComponent<engine::Panel>()->depth = depth; });
}

void LadderWidget::OnBeginShrink() { WidgetManager::Instance().Hide(HudChatWidget::kID); }

void LadderWidget::OnDestroy() {
  // Brings back the town's music and ambience, which OnSetupView() replaced and stopped, but only
  // if there is still an active town to play them for.
  if (GameManager::IsTownActive()) SoundManager::Instance().PlayBgmAndAmbienceSound();
}

void LadderWidget::OnNavigateBack() { UIManager::Instance().ChangeToBasicState(); }

void LadderWidget::WatchFingers() {
  using namespace ObservableTriggerExtensions;
  // Reads the state and the fee when it is called, because these handlers outlive a single game
  // and the next one may have another fee.
  auto costsCrystals = [this] { return IsOpened() && game->FeeRef && game->FeeRef->ItemType() == FeeType::Crystal; };
  // The numbers follow the order of the children, starting at 1, and must agree with the names
  // that PlaceOf() looks up.
  for (int rail = 1; SceneObject * place : viewTransform->At("ladder/players")->Children()) {
    OnClickWithConfirmAsObservable(place, costsCrystals)
        .Subscribe([this, place, rail] { OnClickPlayerSlot(place, rail); })
        .EndWith(this);
    rail++;
  }
  for (int slotNo = 1; SceneObject * place : viewTransform->At("ladder/rewards")->Children()) {
    OnClickAsObservable(place->At("bg"))
        .Subscribe([this, place, slotNo] { OnClickRewardSlot(place, slotNo); })
        .EndWith(this);
    slotNo++;
  }
  for (const char* name : {"money", "fee"}) {
    SceneObject* shown = viewTransform->At(name);
    OnPressAsObservable(shown).Subscribe([=, this](bool isPressed) { ShowFeeTooltip(shown, isPressed); }).EndWith(this);
  }
  OnPressAsObservable(viewTransform->At("option"))
      .Subscribe([this](bool isPressed) { viewTransform->At("option_panel")->SetActive(isPressed); })
      .EndWith(this);
  OnClickAsObservable(viewTransform->At("commission/button")).Subscribe([this] { OnClickCommission(); }).EndWith(this);
  OnClickAsObservable(viewTransform->At("close_panel/close")).Subscribe([this] { OnNavigateBack(); }).EndWith(this);

  SceneObject* confirm = viewTransform->At("confirm");
  confirm->SetActive(false);
  for (const char* button : {"no", "close"}) {
    // Declining leaves confirmYesHandler set. The next ShowConfirmPopup() replaces it before "yes"
    // can be pressed again.
    OnClickAsObservable(confirm->At(button)).Subscribe([confirm] { confirm->SetActive(false); }).EndWith(this);
  }
  OnClickAsObservable(confirm->At("yes"))
      .Subscribe([this, confirm] {
        confirm->SetActive(false);
        // Emptied first, because the handler may ask the next question.
        if (auto handler = std::exchange(confirmYesHandler, {})) handler();
      })
      .EndWith(this);
}

void LadderWidget::ShowConfirmPopup(std::string_view message, std::function<void()> yesHandler) {
  viewTransform->At("confirm")->SetActive(true);
  viewTransform->At<Label>("confirm/desc")->text = std::string(message);
  confirmYesHandler = std::move(yesHandler);
}

// ---- The game as it is

SceneObject* LadderWidget::PlaceOf(std::string_view list, int number) const {
  return viewTransform->At(fmt::format("ladder/{}/{}", list, number));
}

bool LadderWidget::IsOpened() const { return game->GameState.Value() == Kivra::LadderGameState::Opened; }

bool LadderWidget::IsMine(const LadderGameSlot& slot) const {
  return slot.PlayerID.Value() == DataManager::Instance().MyAvatarID;
}

bool LadderWidget::HasUncollectedReward() const {
  return std::ranges::any_of(game->Slots,
                             [this](const Slot& slot) { return IsMine(*slot) && !slot->Rewarded.Value(); });
}

std::vector<LadderWidget::Slot> LadderWidget::Slots() const {
  // Works on a copy, so erasing does not touch game->Slots. With a SlotCount of 4, slots 1 to 4
  // stay; a slot beyond them has no rail for which a link or a place could be looked up.
  std::vector<Slot> slots = game->Slots;
  std::erase_if(slots, [this](const Slot& slot) { return slot->SlotNo < 1 || slot->SlotNo > game->SlotCount; });
  return slots;
}

void LadderWidget::Build() {
  constexpr int kHeight = 220, kRodSpace = 25, kRodsPerGap = 3, kMargins = 180;
  // Ends the old board's subscriptions and drawing routines before data is replaced, so that none
  // of them goes on with the new links.
  Reset();
  data = std::make_shared<LadderData>(game->SlotCount, kHeight, kRodSpace);
  data->Generate(game->GameSeed.Value(), kRodsPerGap);

  // Five slots give a border of 130 * 5 + 180 = 830.
  viewTransform->At<engine::Widget>("frame/border")
      ->SetWidth(static_cast<float>(SlotWidth * game->SlotCount + kMargins));
  for (const char* list : {"path", "rails", "players", "rewards"}) {
    for (int index = 0; SceneObject * place : viewTransform->At("ladder")->At(list)->Children())
      place->SetActive(index++ < game->SlotCount);
  }
  for (const Slot& slot : Slots()) UpdatePlayerSlot(*slot);
  for (const Slot& slot : Slots()) UpdateRewardSlot(*slot);
  // The ways and rods are placed by the rails' positions, so the grids are laid out before
  // ShowFinishedPaths() draws.
  for (const char* list : {"rails", "players", "rewards"})
    viewTransform->At("ladder")->At<engine::Grid>(list)->Reposition();

  WatchSlots();
  if (IsOpened()) {
    // Waits for the next frame, because a new game may change the state, too. It then builds the board anew in the same
    // frame, which ends this subscription.
    game->GameState.Where([](auto state) { return state == Kivra::LadderGameState::Closed; })
        .First()
        .NextFrame()
        .Subscribe([this] { Run(Reveal()); })
        .EndWith(disposables);
  } else {
    ShowFinishedPaths();
  }
  game->CommissionCollected.Subscribe([this] { UpdateCommission(); }).EndWith(disposables);
  game->NoticeCanSendAt.Subscribe([this] { OnNoticeTimeChanged(); }).EndWith(disposables);
  // The values themselves are dropped: a change of either one is just a signal to update the
  // panels.
  game->GameState.CombineLatest([](auto, auto) { return engine::Unit(); }, game->CanOpenAt)
      .Subscribe([this] { UpdateBottomPanels(); })
      .EndWith(disposables);
  ShowFee();
  ShowBalance();
  viewTransform->At("option_panel")->SetActive(false);
  for (auto [option, bit] : {std::pair("multiple", Target::Multiple), std::pair("friend", Target::Friend),
                             std::pair("guild", Target::Guild)})
    viewTransform->At(fmt::format("option_panel/options/{}/box/check", option))
        ->SetActive(Includes(game->PlayerTarget.Value(), bit));
}

void LadderWidget::WatchSlots() {
  for (const Slot& slot : Slots()) {
    // Skip(1) passes over the first value, since Build() has just drawn it. Otherwise a rebuild
    // would play the touch sound although nobody had joined.
    slot->PlayerID.Skip(1)
        .Subscribe([this, slot] {
          PlayTouch();
          UpdatePlayerSlot(*slot);
          UpdateCommission();
        })
        .EndWith(disposables);
    slot->Rewarded.Skip(1)
        .Subscribe([this, slot] {
          PlayTouch();
          UpdateRewardSlot(*slot);
        })
        .EndWith(disposables);
  }
}

void LadderWidget::UpdatePlayerSlot(const LadderGameSlot& slot) {
  // The face goes to the top of the way that ends at this slot. If slot 5 is reached from rail 2,
  // its player is shown at place 2.
  int rail = data->GetLinkedTopRailNo(slot.SlotNo);
  SceneObject* place = PlaceOf("players", rail);
  place->SetActive(true);
  bool isTaken = slot.PlayerID.Value() != 0, isMine = isTaken && IsMine(slot);
  place->At("nobody")->SetActive(!isTaken);
  place->At("nobody/question")->SetActive(IsOpened());
  // After the game, a place that nobody took shows a profile as well, which is given an NPC's
  // picture below.
  place->At("profile")->SetActive(isTaken || !IsOpened());
  place->At("mine")->SetActive(isMine);
  // The marks on my face and on my reward both use the top rail minus 1, so they match: for a
  // player at the top of rail 3, both are "ZovOvu_My02".
  if (isMine) place->At<engine::Sprite>("mine")->spriteName = fmt::format("ZovOvu_My0{}", rail - 1);

  auto* face = place->At<engine::TextureWidget>("profile");
  ShowProfilePicture(face, slot.PlayerID.Value());
  // The list is indexed by slot number, and slots start at 1, so entry 0 is not reached: five
  // names serve slots 1 to 4. Beyond that, the face keeps what ShowProfilePicture() gave it.
  if (!isTaken && !IsOpened() && slot.SlotNo < std::ssize(npcIconNames))
    face->texture = ResourceHelper::GetNpcIconTexture(npcIconNames[slot.SlotNo] + "_A");
}

void LadderWidget::UpdateRewardSlot(const LadderGameSlot& slot) {
  SceneObject* place = PlaceOf("rewards", slot.SlotNo);
  place->SetActive(true);
  TItem reward;
  if (slot.RewardItem) reward = TItem::Of(slot.ItemType, slot.RewardItem->ItemRef(), slot.RewardItem->Count());
  place->At<engine::TextureWidget>("icon")->texture = reward.FindPicture();
  place->At("lock")->SetActive(IsOpened());
  place->At<Label>("qty")->text = ToNumberString(reward.count);
  // Ticked when the reward was collected, or when a finished game left the slot without a player.
  place->At("checked")->SetActive(slot.Rewarded.Value() || (!IsOpened() && slot.PlayerID.Value() == 0));

  // Marked only after the game. Before that, the mark would tell players which reward their rail
  // leads to.
  bool isMine = !IsOpened() && IsMine(slot);
  place->At("mine")->SetActive(isMine);
  if (isMine)
    place->At<engine::Sprite>("mine")->spriteName =
        fmt::format("ZovOvu_My0{}", data->GetLinkedTopRailNo(slot.SlotNo) - 1);
  auto* beat = place->At<engine::ScaleTween>("icon");
  // The icon beats until the reward is collected. The lines below then take it back to the start
  // of the tween.
  if (isMine && !slot.Rewarded.Value()) return beat->PlayForward();
  beat->Sample(0, false);
  beat->SetEnabled(false);
}

void LadderWidget::UpdateCommission() {
  auto joined = std::ranges::count_if(game->Slots, [](const Slot& slot) { return slot->PlayerID.Value() != 0; });
  auto& fees = Designs().LadderGameFee->Records();
  int ratio = fees.empty() ? 0 : std::prev(fees.end())->second->OwnerRatio();
  // Taken slots are counted, so a player with two places counts twice. With 3 taken, a fee of 5
  // and a ratio of 10, 150 / 100 = 1.5 is rounded up to 2.
  commissionQty = static_cast<int>(
      std::ceil(static_cast<float>(joined) * static_cast<float>(game->FeeItemCount) * static_cast<float>(ratio) / 100));

  for (const char* label : {"commission/info/value", "commission/button/value"})
    viewTransform->At<Label>(label)->text = ToNumberString(commissionQty);
  bool canCollect =
      commissionQty >= 1 && !IsOpened() && DataManager::Instance().IsInMyTown() && !game->CommissionCollected.Value();
  viewTransform->At("commission/button")->SetActive(canCollect);
  viewTransform->At("commission/info")->SetActive(!canCollect);
}

void LadderWidget::ShowFee() {
  bool isMyTown = DataManager::Instance().IsInMyTown();
  SceneObject* fee = viewTransform->At("fee");
  // Visitors do not see the commission panel, so the fee moves to x = 0. Its other coordinates are
  // kept.
  if (!isMyTown) fee->SetLocalPosition({0, fee->LocalPosition().y, fee->LocalPosition().z});
  // A press shows a tooltip only for tickets, so the collider is off for other fees.
  fee->GetComponent<engine::Collider2D>()->SetEnabled(game->FeeRef && game->FeeRef->ItemType() == FeeType::Ticket);
  viewTransform->At<Label>("fee/info/value")->text = ToNumberString(game->FeeItemCount);
  // Cancels requests for confirmation on the players' places, because they show the last game's fee.
  for (SceneObject* place : viewTransform->At("ladder/players")->Children()) TDoubleClickButton::ForceDisable(place);
  viewTransform->At("commission")->SetActive(isMyTown);
  auto icon = game->FeeRef ? TItem::Of(game->FeeRef->ItemType(), game->FeeRef->ItemID(), 1).FindPicture() : nullptr;
  for (const char* place : {"fee/info/icon", "commission/info/icon", "commission/button/icon", "money/icon"})
    viewTransform->At<engine::TextureWidget>(place)->texture = icon;
}

void LadderWidget::ShowBalance() {
  auto* label = viewTransform->At<Label>("money/value");
  auto me = DataManager::Instance().MyAvatar;
  if (!game->FeeRef) return;
  // Both subscriptions end with the board, so that after a new game with another kind of fee the
  // old balance no longer writes to the label.
  if (game->FeeRef->ItemType() == FeeType::Crystal) {
    me->Money->FxCrystal.Subscribe([label](std::int32_t crystals) { label->text = ToNumberString(crystals); })
        .EndWith(disposables);
  } else if (game->FeeRef->ItemType() == FeeType::Ticket) {
    // FxChangedAt only signals a change. The count is looked up each time by the item ID of this
    // game's fee.
    me->Ticket->FxChangedAt
        .Subscribe([label, tickets = me->Ticket, id = game->FeeRef->ItemID()] {
          label->text = ToNumberString(tickets->GetCount(id));
        })
        .EndWith(disposables);
  }
}

void LadderWidget::ShowFeeTooltip(SceneObject* target, bool isPressed) const {
  if (!isPressed) return TItem::HideTooltip();
  if (!game->FeeRef || game->FeeRef->ItemType() != FeeType::Ticket) return;
  TItem::Of(game->FeeRef->ItemType(), game->FeeRef->ItemID(), 1).ShowTooltip(target, {.offersShortCut = true});
}

// ---- What the players do

bool LadderWidget::HasPermission() const { return game->HasPermission(); }

void LadderWidget::OnClickPlayerSlot(SceneObject* place, int rail) {
  // Slots are numbered by the bottom of the way. If the way from rail 2 ends at rail 5, a click on
  // place 2 concerns slot 5, and UpdatePlayerSlot() later puts the face back at place 2.
  int slotNo = data->GetLinkedBottomRailNo(rail);
  auto slot = std::ranges::find(game->Slots, slotNo, [](const Slot& one) { return one->SlotNo; });
  if (slot == game->Slots.end()) return;
  bool isTaken = (*slot)->PlayerID.Value() != 0;
  if (!IsOpened()) {
    // In a finished game, a click shows who another player is. It does nothing on empty places or
    // on one's own.
    if (isTaken && !IsMine(**slot)) UIManager::Instance().ShowAvatarInfo((*slot)->PlayerID.Value());
    return;
  }
  Target target = game->PlayerTarget.Value();
  bool hasJoined = std::ranges::any_of(game->Slots, [this](const Slot& one) { return IsMine(*one); });
  // A player may hold one place, or several if the host allowed it.
  if (isTaken || (hasJoined && !Includes(target, Target::Multiple))) return;
  // The host may join whatever the options say; other players need permission.
  if (DataManager::Instance().IsInMyTown() || HasPermission()) return JoinGame(place, slotNo);
  // Without Guild the text names friends, with Guild and Friend it names both groups, and with
  // Guild alone only the family.
  const char* reason = !Includes(target, Target::Guild)   ? "ladder_opened_for_friend"
                       : Includes(target, Target::Friend) ? "ladder_opened_for_friend_and_family"
                                                          : "ladder_opened_for_family";
  WidgetManager::Instance().Alert(AlertMessageType::Guidance, reason);
}

void LadderWidget::JoinGame(SceneObject* place, int slotNo) {
  // The branches below all lead on to the request, whose Unlock() is the counterpart of this lock.
  if (!game->TryLock()) return;
  auto tellTooFew = [] {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "ladder_alert_not_enough_fee");
  };
  auto& effects = AssetChangesetManager::Instance();
  auto me = DataManager::Instance().MyAvatar;
  AssetArgs assets;
  int count = game->FeeItemCount;
  FeeType type = game->FeeRef ? game->FeeRef->ItemType() : FeeType::None;
  if (type == FeeType::Ticket) {
    std::int32_t ticket = game->FeeRef->ItemID();
    // The cast to void gives both arms the same type. The effect plays only when the balance
    // suffices, and its ID then travels with the request in assets.
    me->Ticket->GetCount(ticket) < count
        ? tellTooFew()
        : void(assets.SetTicketFxID(effects.PlayConsumeEffectTicket(place, ticket, -count)));
  } else if (type == FeeType::Crystal) {
    me->Money->Crystal() < count ? tellTooFew()
                                 : void(assets.SetCrystalFxID(effects.PlayConsumeEffectCrystal(place, -count)));
  }
  // If another player has just taken the place, only a short message is shown. The usual warning would lead back to the
  // town, but another place may still be free.
  constexpr const char* kTaken = "BadSlotPlayerId";
  NetworkHelper::SendLadderGameJoin(static_cast<std::int16_t>(slotNo), 0, assets)
      ->Unlock(game)
      ->OnCatch(kTaken, [] { Jobs::WarnInPassing(kTaken); })
      ->OnUnderflowTicket(tellTooFew)
      ->OnUnderflowCrystal();  // the player was told before the request
}

void LadderWidget::OnClickRewardSlot(SceneObject* place, int slotNo) {
  // The lock picture can outlast the end of the game: it stays until FillPath() has drawn the way
  // to this reward and calls UpdateRewardSlot().
  if (IsOpened() || place->At("lock")->IsActiveSelf()) return;
  auto slot = std::ranges::find(game->Slots, slotNo, [](const Slot& one) { return one->SlotNo; });
  // TryLock() stands last, so that the lock is taken only when a request follows that releases it.
  if (slot == game->Slots.end() || !IsMine(**slot) || (*slot)->Rewarded.Value() || !game->TryLock()) return;
  // Failures only show a short message. The usual warning would lead back to the town, but other rewards may still wait
  // here.
  NetworkHelper::SendLadderGameRewardCollect(static_cast<std::int16_t>(slotNo),
                                             GUIUtil::UIWorldToUIScreenPoint(place->Position()))
      ->Unlock(game)
      ->NoAutoWarning()
      ->OnFailure(Jobs::WarnInPassing);
}

void LadderWidget::OnClickCommission() {
  if (!game->TryLock()) return;
  engine::Vector2 from = GUIUtil::UIWorldToUIScreenPoint(viewTransform->At("commission/button/icon")->Position());
  NetworkHelper::SendLadderGameCommissionCollect(from)->Unlock(game);
}

void LadderWidget::TryCollectRewards() {
  if (!HasUncollectedReward()) return;
  // Stops an earlier run, so that two loops do not collect at the same time.
  collecting.Stop();
  collecting = StartRoutine(CollectRewards());
}

engine::Routine LadderWidget::CollectRewards() {
  std::set<int> tried;  // slots whose reward was requested; a refused one is not requested again
  for (;;) {
    // Waits until the screen has opened: before that, the rewards are not yet in the places from which they fly.
    while (game->IsLocked() || currentState != WidgetState::Expanded) co_yield nullptr;
    // Reset() does not stop this routine, so it has to end by itself once a new game is open.
    if (IsOpened()) co_return;
    // Fetched again in each round, since the slots can change during the waits.
    std::vector<Slot> slots = Slots();
    auto next = std::ranges::find_if(slots, [&](const Slot& slot) {
      return IsMine(*slot) && !slot->Rewarded.Value() && !tried.contains(slot->SlotNo);
    });
    if (next == slots.end()) break;
    int slotNo = (*next)->SlotNo;
    SceneObject* place = PlaceOf("rewards", slotNo);
    // Nothing is requested while the way to this reward is still being drawn.
    if (!place->At("lock")->IsActiveSelf()) tried.insert(slotNo);
    OnClickRewardSlot(place, slotNo);
    // Sets the pace of the requests, and also how often a reward that is still locked is checked
    // again.
    co_yield engine::WaitForSeconds(0.5f);
  }
  // There is no wait between the lock check at the top of this round and this line, so the lock is
  // still free when OnClickCommission() tries to take it.
  if (DataManager::Instance().IsInMyTown() && !game->CommissionCollected.Value()) OnClickCommission();
}
