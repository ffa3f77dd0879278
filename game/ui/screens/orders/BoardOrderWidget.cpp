/*
 * Builds the row of order cards and turns their clicks into requests to the server. While the
 * screen is expanded, a change of the board's data replaces the whole row, so the answers to
 * pop-ups hold on to the order and not to its card. Supplying, refusing and skipping a wait share
 * the board's lock: TryLock takes it and the request's Unlock gives it back. A delivery runs from
 * OnClickDeliver, perhaps through a question about the last seeds, to SendSupply, which may go
 * through a crystal payment and come back to itself.
 */
#include "game/ui/screens/orders/BoardOrderWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/AdvertRequests.h"
#include "game/net/requests/BoardOrderRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/orders/BoardOrderSlot.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/props/OrderBoard.h"
#include "schema/design/Advert.h"
#include "schema/wire/Common.h"

#include <algorithm>

static const engine::Declares<BoardOrderWidget, PopupBaseType1> declaredBoardOrderWidget(
    "BoardOrderWidget", [](auto& type) {
      type.Field("orderSlotPrefab", &BoardOrderWidget::orderSlotPrefab);
      type.Field("slotGrid", &BoardOrderWidget::slotGrid);
      type.Field("deleverGage", &BoardOrderWidget::deleverGage);
      type.Field("buffNpcSlot", &BoardOrderWidget::buffNpcSlot);
      type.Field("npcGrid", &BoardOrderWidget::npcGrid);
      type.Operation("OnShowBuffNpc", &BoardOrderWidget::OnShowBuffNpc);
      type.Operation("OnHideBuffNpc", &BoardOrderWidget::OnHideBuffNpc);
      type.Operation("OnClickClose", &BoardOrderWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BoardOrderWidget::OnClickClose);
    });

namespace {

// The advert's card is added right behind the card of this slot, so without an order in the slot
// no advert is shown. The name "2-AD" repeats the number.
constexpr int kSlotBeforeAdvert = 2;

const std::shared_ptr<BoardOrderData>& MyBoard() { return Me().BoardOrder; }

void RefuseOrder(const std::shared_ptr<BoardOrderItemData>& order) {
  // A delivered order cannot be refused. Its card stays on the board until the reward is collected.
  if (MyBoard()->DeliveringOrder == order || MyBoard()->GetDeliveredOrder() == order) return;
  // The question pop-up may have been open for a while, so the order must still be the one in its
  // slot. TryLock comes last, so that the lock is taken only when a request follows that releases
  // it.
  if (BoardOrderWidget::GetOrder(order->SlotNo) == order && MyBoard()->TryLock())
    NetworkHelper::SendBoardOrderRefuse(*order)->Unlock(MyBoard());
}

}  // namespace

BoardOrderWidget* BoardOrderWidget::Find() { return WidgetManager::Instance().Get<BoardOrderWidget>(); }

// Gives null if the board has no order for the slot. For RefuseOrder that means the order is
// outdated.
std::shared_ptr<BoardOrderItemData> BoardOrderWidget::GetOrder(int slotNo) {
  auto found = std::ranges::find(MyBoard()->Orders, slotNo, &BoardOrderItemData::SlotNo);
  return found != MyBoard()->Orders.end() ? *found : nullptr;
}

void BoardOrderWidget::Start() { SetupViewTransform(object->At("Child")); }

void BoardOrderWidget::OnSetupView() {
  // Builds the cards directly, because UpdateView does nothing until the screen is expanded.
  ResetLayout(true);
  viewTransform->At<TWaitPanel>("WaitPanel")->Bind(MyBoard()->Lock).EndWith(this);
  // Skips the first value, as the cards have just been built from the current data.
  MyBoard()->UpdatedAt.Skip(1).Subscribe([this] { UpdateView(); }).EndWith(this);
}

void BoardOrderWidget::Update() {
  PopupBaseType1::Update();
  // Polled on each update, so the gauge follows the balloon's animation without a signal from the
  // board.
  if (viewInitialized) ShowDelivery();
}

// Shows how far the balloon has flown with the delivery.
void BoardOrderWidget::ShowDelivery() {
  OrderBoard* board = OrderBoard::Find();
  // With no board in the scene nothing counts as flying, and the gauge is hidden.
  bool isFlying = board && !board->IsAcceptable;
  deleverGage->object->SetActive(isFlying);
  if (isFlying) deleverGage->SetValue(board->GetAnimProgressValue());
}

// Stops a scroll that is still running. The clip tween holds a plain pointer to the panel, so it
// must not outlast the screen.
void BoardOrderWidget::OnEndShrink() {
  for (int tween : {tweenPosID_, tweenClipID_}) engine::Tweens::Cancel(tween);
}

// ---- The cards

void BoardOrderWidget::UpdateView() {
  if (IsExpanded()) ResetLayout(false);
}

void BoardOrderWidget::ResetLayout(bool isFirst) {
  TransformExtensions::RemoveChildren(slotGrid->object);
  // The former advert card went with the other children. DisableAdvertSlot has nothing to hide
  // unless the loop below adds a new one.
  adSlot_ = nullptr;
  for (const auto& order : MyBoard()->Orders) {
    if (order->SlotNo == OrderBoard::kNoSlot) continue;
    // The slot number becomes the card's name, and FindCard looks the card up by that name. The
    // two have to use the same form.
    AddCard(std::to_string(order->SlotNo))->UpdateSlot(order);
    if (order->SlotNo != kSlotBeforeAdvert || !RewardAds::Find()->IsReadyBoardOrderAd()) continue;
    BoardOrderSlot* advert = AddCard("2-AD");
    advert->UpdateAdSlot();
    adSlot_ = advert->object;
  }
  slotGrid->Reposition();

  ShowDelivery();
  // Scrolls on opening only. A later rebuild would otherwise pull the row away from where the
  // player has moved it.
  if (isFirst) StartRoutine(SetPositionDeliverable());
  TransformExtensions::RemoveChildren(npcGrid->object);
  viewTransform->At("NPC")->SetActive(false);
}

BoardOrderSlot* BoardOrderWidget::AddCard(const std::string& name) {
  auto* card = engine::SceneObject::Instantiate(orderSlotPrefab->Root(), slotGrid->object);
  card->SetName(name);
  // The copy comes with the template's layers, so the card and its children are put on the
  // screen's own layer.
  GOHelper::SetLayerRecursively(card, object->Layer());
  return card->GetComponent<BoardOrderSlot>();
}

BoardOrderSlot* BoardOrderWidget::FindCard(int slotNo) const {
  engine::SceneObject* card = slotGrid->object->Find(std::to_string(slotNo));
  return card ? card->GetComponent<BoardOrderSlot>() : nullptr;
}

void BoardOrderWidget::UpdateSlot(const std::shared_ptr<BoardOrderItemData>& order) {
  if (BoardOrderSlot* card = FindCard(order->SlotNo)) card->UpdateSlot(order);
}

// Waits until the screen is expanded and the frame has ended, since the card positions and the
// panel's size are read below.
engine::Routine BoardOrderWidget::SetPositionDeliverable() {
  while (currentState != WidgetState::Expanded) co_yield nullptr;
  co_yield engine::WaitForEndOfFrame();

  auto cards = slotGrid->ChildList();
  auto first = std::ranges::find_if(
      cards, [](auto* card) { return card->template GetComponent<BoardOrderSlot>()->deliverable; });
  if (first == cards.end()) co_return;
  auto* view = slotGrid->object->Parent()->GetComponent<engine::Panel>();
  float x = (*first)->LocalPosition().x, width = view->Size().x;
  // Leaves the row alone if the card's right edge is already within the panel. With x 300, a cell
  // width of 200 and a panel width of 800, 500 is below 800 and nothing moves.
  if (x + slotGrid->cellWidth < width) co_return;

  constexpr float kSeconds = 0.4f;
  // The distance that brings the card to the middle of the panel. With x 900, the grid at 0, a
  // cell width of 200 and a panel width of 800 it is 900 - 300 = 600.
  float to = x + slotGrid->object->LocalPosition().x - (width - slotGrid->cellWidth) / 2;
  auto moveClip = [view](float offset) { view->SetClipOffset({offset, 0}); };
  // The panel moves by -to while its clip region moves by +to, so the visible window stays in
  // place and the cards slide through it. Both tweens need the same duration and easing, or the
  // window would drift on the way.
  tweenPosID_ = engine::Tweens::MoveLocalX(view->object, -to, kSeconds).Ease(engine::EaseType::easeInCubic).Id();
  tweenClipID_ =
      engine::Tweens::Value(view->object, 0.f, to, kSeconds, moveClip).Ease(engine::EaseType::easeInCubic).Id();
}

// ---- Orders

void BoardOrderWidget::OnClickDeliver(engine::SceneObject* slot) {
  if (!IsExpanded() || MyBoard()->IsLocked() || !MyBoard()->IsIdle()) return;
  // While a delivered order waits for its reward, a click on a card's button collects that reward
  // instead of starting a delivery.
  if (MyBoard()->GetDeliveredOrder()) return RewardAds::CollectDeliveredOrder(0);

  auto* card = slot->GetComponent<BoardOrderSlot>();
  std::vector<std::int32_t> lastSeeds;
  for (const auto& item : card->order->MaterialList) {
    // Gathers the crops of which the delivery would leave nothing to plant. The player has to
    // agree to that before anything is sent.
    if (DataHelper::IsEmptyCropAfterSupply(item->ItemRef(), item->Count(), 0)) lastSeeds.push_back(item->ItemRef());
  }
  if (lastSeeds.empty()) return SendSupply(*card);
  WidgetManager::Instance().CropSeedConfirm(lastSeeds, SupplyLater(card->order, false), nullptr,
                                            GetComponent<engine::Panel>()->depth);
}

void BoardOrderWidget::SendSupply(BoardOrderSlot& card) {
  // Checks the board again, because this also runs from a pop-up's answer, by which time another
  // request or delivery may have begun.
  if (MyBoard()->IsLocked() || !MyBoard()->IsIdle() || MyBoard()->GetDeliveredOrder()) return;
  if (!card.deliverable) {
    // If the player pays for the lacking goods, SupplyLater marks the card as deliverable and
    // calls SendSupply again, which then takes the other branch.
    WidgetManager::Instance().CrystalPayment(card.order->MaterialList, SupplyLater(card.order, true), nullptr,
                                             GetComponent<engine::Panel>()->depth);
  } else if (MyBoard()->TryLock()) {
    NetworkHelper::SendBoardOrderSupply(card.order)->Unlock(MyBoard());
  }
}

GOAction<>::Pointer BoardOrderWidget::SupplyLater(const std::shared_ptr<BoardOrderItemData>& order, bool isBought) {
  return GOAction<>::New(object)->OnLive([this, order, isBought] {
    BoardOrderSlot* card = FindCard(order->SlotNo);
    // The slot may hold a new order by now, so finding a card is not enough: it has to show the
    // very order the player agreed to.
    if (!card || card->order != order) return;
    // A payment stands in for the lacking goods. After the question about seeds `isBought` is
    // false and leaves the value as it is, so a payment may still follow.
    card->deliverable |= isBought;
    SendSupply(*card);
  });
}

void BoardOrderWidget::OnClickSkipWait(engine::SceneObject* slot) {
  // TryLock is the last condition, so a click on a screen that is not expanded does not take the
  // lock and leave it held.
  if (!IsExpanded() || !MyBoard()->TryLock()) return;
  NetworkHelper::SendBoardOrderSkipCoolTime(*slot->GetComponent<BoardOrderSlot>()->order)
      ->Unlock(MyBoard())
      ->OnUnderflowCrystal([] {});
}

void BoardOrderWidget::OnClickTrash(engine::SceneObject* slot) {
  if (!IsExpanded() || MyBoard()->IsLocked()) return;
  auto order = slot->GetComponent<BoardOrderSlot>()->order;
  // An ordinary order is refused at once, a special one only after a question.
  if (!order->SpecialOrder) return RefuseOrder(order);

  auto* question = WidgetManager::Instance().Show<QuestionWidget>();
  question->questionText = StringUtil::GetUIString("OrderBoard_SpecialOrderTrash_Desc");
  // Captures the order itself, as its card may have been replaced before the answer. RefuseOrder
  // then checks that the order is still on the board.
  question->resultCallback = QuestionResultCallback::New(object)->OnLive([order](QuestionResult result) {
    if (result == QuestionResult::Yes) RefuseOrder(order);
  });
}

// ---- The advert, and the townsfolk's boosts

void BoardOrderWidget::DisableAdvertSlot() {
  // The card is hidden, not removed, and the grid closes the gap. The next ResetLayout clears it
  // away with the others.
  if (!adSlot_) return;
  adSlot_->SetActive(false);
  slotGrid->Reposition();
}

void BoardOrderWidget::OnClickPlayAd(engine::SceneObject*) {
  // Hides the card first, so that the advert cannot be started twice from it. Readiness is checked
  // again because it may have changed since the card was made.
  DisableAdvertSlot();
  RewardAds& ads = *RewardAds::Find();
  if (ads.IsReadyBoardOrderAd()) return ads.PlayBoardOrderAd();
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_OutOfAdvert");
  if (ads.boardOrderAdvertRef) NetworkHelper::SendAdvertFailRewardCollect(ads.boardOrderAdvertRef->ID());
}

void BoardOrderWidget::OnClickGiveUpAd(engine::SceneObject*) {
  DisableAdvertSlot();
  if (const auto& advert = RewardAds::Find()->boardOrderAdvertRef) NetworkHelper::SendAdvertAbandon(advert->ID());
}

void BoardOrderWidget::OnShowBuffNpc() {
  viewTransform->At("NPC/Tooltip")->SetActive(true);
  npcGrid->Reposition();
}

void BoardOrderWidget::OnHideBuffNpc() { viewTransform->At("NPC/Tooltip")->SetActive(false); }
