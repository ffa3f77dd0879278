/*
 * Runs the screen that follows a draw. ApplyGachaNewPickList puts the drawn contents into the
 * screen's fields, either while opening it or in place if it is still open, and UpdateView lays
 * out hidden prizes from them and restarts the box. GachaBox::Play brings back the button panel
 * after a wait, while SetItemActiveAmt moves the prizes to the positions that Start recorded.
 * SetPrice works out from the same fields what can be drawn next, and the flags that ShowPrices
 * sets tell OnClickRaffle later whether the player can pay.
 */
#include "game/ui/screens/draws/GachaNewPickWidget.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/Guard.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/draws/AdvertDrawButton.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaItem.h"
#include "game/ui/screens/draws/GachaWidget.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "schema/design/Gacha.h"
#include "schema/text/Item.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using engine::Vector3;

// Each field is declared under a string of its own, spelled like the member, so renaming a member
// alone leaves its declared name as it was.
static const engine::Declares<GachaNewPickWidget, PopupBaseType1> declaredGachaNewPickWidget(
    "GachaNewPickWidget", [](auto& type) {
      using Screen = GachaNewPickWidget;
      type.Field("onePanle", &Screen::onePanle);
      type.Field("bacthPanle", &Screen::bacthPanle);
      type.Field("oneButton", &Screen::oneButton);
      type.Field("batchButton", &Screen::batchButton);
      type.Field("advertButton", &Screen::advertButton);
      type.Field("advertTexture", &Screen::advertTexture);
      type.Field("advertCountLabel", &Screen::advertCountLabel);
      type.Field("nextAdvertLabel", &Screen::nextAdvertLabel);
      type.Field("color1", &Screen::color1);
      type.Field("color2", &Screen::color2);
      type.Operation("SetItemActiveAmt", &Screen::SetItemActiveAmt);
      type.Operation("OnClickOne", &Screen::OnClickOne);
      type.Operation("OnClickBatch", &Screen::OnClickBatch);
      type.Operation("OnClickAdvertOne", &Screen::OnClickAdvertOne);
      type.Operation("OnClickClose", &Screen::OnClickClose);
    });
static const engine::Declares<GachaBox> declaredGachaBox("GachaBox", [](auto& type) {
  type.Field("GachaNewPickWidget", &GachaBox::GachaNewPickWidget);
  type.Field("animation", &GachaBox::animation);
});

// ---- Opening

engine::Routine GachaNewPickWidget::ApplyGachaNewPickList(std::int32_t cardID, std::int32_t count,
                                                          std::vector<std::int32_t> contents, MyGachas adGachaList) {
  // Captures by value, because the routine pauses below and the lambda is also handed to
  // ChangeToGUIView. Both ways of showing the screen fill the same four fields through it.
  auto fill = [=](GachaNewPickWidget& view) {
    view.cardID = cardID;
    view.count = count;
    view.contents = contents;
    view.adGachaList = adGachaList;
  };
  engine::Ref<GachaNewPickWidget> screen = WidgetManager::Instance().Get<GachaNewPickWidget>();
  // Only a screen that is already open waits. Its state is tested again afterwards, since it can
  // close within these 0.3 seconds, and then the code goes the way of a fresh opening.
  if (screen && screen->IsExpanded()) co_yield engine::WaitForSeconds(0.3f);
  if (!screen || !screen->IsExpanded()) {
    UIManager& ui = UIManager::Instance();
    // The player may have closed this screen or the list of bags meanwhile, and be busy with something else.
    if (!ui.HudCanOpenUI() && !ui.CurrentViewWidgetID().starts_with("Gacha/")) co_return;
    // The HUD is asked again after this change, because a current view under "Gacha/" passes the
    // test above even while the HUD cannot open anything.
    ui.ChangeToBasicState();
    if (ui.HudCanOpenUI()) ui.ChangeToGUIView<GachaNewPickWidget>(fill);
    co_return;
  }
  // Nothing here sets up an open screen a second time, so UpdateView has to be called directly,
  // and after fill, because it reads the new fields.
  fill(*screen);
  screen->UpdateView();
}

void GachaNewPickWidget::Start() {
  // Must happen before the first ShowPrize, which moves items to the local origin. The positions
  // of the layout would be lost, and SetItemActiveAmt needs them as the ends of the flights.
  for (int place = 0; place < std::ssize(pos); place++) pos[place] = ItemAt(place)->LocalPosition();
  SetupViewTransform(object->At("Child"));
}

void GachaNewPickWidget::OnSetupView() {
  UpdateView();
  // A change of the bags can alter prices and free draws while the screen is open. SetPrice alone
  // is enough for that, as UpdateView would restart the box.
  Me().GachaChangedAt.Subscribe([this] { SetPrice(); }).EndWith(this);
}

void GachaNewPickWidget::OnBeginShrink() { LineNotiGachaWidget::ShowNews(); }

SceneObject* GachaNewPickWidget::ItemAt(int place) const {
  return place == 0 ? onePanle->At("Item") : bacthPanle->At(fmt::format("Item{}", place));
}

// For ten cards the result stops at the shorter of the two lists: 3 contents give places 1, 2 and
// 3, 12 contents give 1 to 10, and no contents give an empty list. A count of 1 gives place 0 even
// without contents, so the caller must check that there is a prize.
std::vector<int> GachaNewPickWidget::ShownPlaces() const {
  if (count == 1) return {0};
  std::vector<int> places;
  for (int place = 1; place < std::ssize(pos) && place <= std::ssize(contents); place++) places.push_back(place);
  return places;
}

void GachaNewPickWidget::UpdateView() {
  SetPrice();
  // Switches the box off and on again, so that it starts anew if it is still open from the last draw.
  SceneObject* box = viewTransform->At("GachaBox");
  box->SetActive(false);
  // The buttons stay hidden while the box opens, until Play shows them after 2.5 seconds.
  SetPriceActiveAmt(false);
  onePanle->SetActive(count == 1);
  bacthPanle->SetActive(count != 1);
  // Hides the items of both panels, so none is left over from an earlier draw. SetItemActiveAmt
  // later turns on those that hold a prize.
  for (int place = 0; place < std::ssize(pos); place++) ItemAt(place)->SetActive(false);
  for (int place : ShownPlaces()) {
    // Places for ten cards start at 1 but contents at 0, so place 4 shows contents[3]. Place 0
    // needs its own case, because 0 - 1 would wrap around to a huge index.
    std::size_t card = place == 0 ? 0 : static_cast<std::size_t>(place) - 1;
    if (card < contents.size()) ShowPrize(place, contents[card]);
  }
  box->SetActive(true);
}

void GachaNewPickWidget::ShowPrize(int place, std::int32_t content) {
  SceneObject* item = ItemAt(place);
  // The flight starts here, at the local origin, and ends at pos[place].
  item->SetLocalPosition({});
  auto prize = GachaController::GetBagContent(content);
  // Comes before the null check on purpose: SetItemActiveAmt looks at the data of this icon to
  // decide whether the place flies at all.
  item->At<GachaItem>("Child/Icon")->SetItem(prize);
  if (!prize) return;
  GachaController::SetAwardItem(item, *prize, false);
  item->At("Child/GachaItemAnim")->SetActive(prize->Rare() == Kivra::Blueprint::Rare::Rarity);
  // SetAwardItem has just written the name, but this screen shows its prizes without one.
  item->At("Child/Name")->SetActive(false);
}

void GachaNewPickWidget::SetItemActiveAmt() {
  for (int place : ShownPlaces()) {
    SceneObject* item = ItemAt(place);
    if (!item->At<GachaItem>("Child/Icon")->data) continue;
    // A tween left from an earlier draw would go on changing the scale and position of the item,
    // so it has to end before new ones start.
    engine::Tweens::Cancel(item);
    float seconds = place == 0 ? 0.3f : 0.5f;
    item->SetLocalScale(Vector3::One() * 0.5f);
    item->SetActive(true);
    // The item grows from 0.5 past its full size to 1.1 during the flight. When the move is
    // complete, a last tween settles it at 1 within 0.1 seconds.
    engine::Tweens::Scale(item, Vector3::One() * 1.1f, seconds).Ease(engine::EaseType::easeOutQuad);
    engine::Tweens::MoveLocal(item, pos[place], seconds).Ease(engine::EaseType::easeOutQuad).OnComplete([item] {
      engine::Tweens::Scale(item, Vector3::One(), 0.1f);
    });
  }
}

engine::Routine GachaBox::Play() {
  // The waits add up: the buttons appear at 2.5 seconds and the news at 3.5. The box then turns
  // itself off, which tells ShowLineNoti that later news need not wait.
  co_yield engine::WaitForSeconds(2.5f);
  GachaNewPickWidget->SetPrice();
  GachaNewPickWidget->SetPriceActiveAmt(true);
  co_yield engine::WaitForSeconds(1);
  LineNotiGachaWidget::ShowNews();
  object->SetActive(false);
}

void GachaNewPickWidget::ShowLineNoti() {
  // If the screen is closing, its box never finishes opening and cannot show the news.
  if (!IsExpanded() || !viewTransform->At("GachaBox")->IsActiveSelf()) LineNotiGachaWidget::ShowNews();
}

// ---- What the next draw costs

double GachaNewPickWidget::GetBatchCount(const Kivra::Blueprint::CardBag& bag, bool isContinuous) {
  // Discounts count in ten-thousandths. With OncePrice 150, MultipleDiscount 9000 and
  // SecondDiscount 8000, ten cards cost 150 * 10 * 9000 / 10000 = 1350, and ten after ten others
  // cost 1350 * 8000 / 10000 = 1080. The product is built in 64 bits, since it could overflow 32.
  double price = static_cast<double>(std::int64_t{bag.OncePrice()} * 10 * bag.MultipleDiscount()) / 10000;
  return isContinuous ? price * bag.SecondDiscount() / 10000 : price;
}

std::int32_t GachaNewPickWidget::GetPrice(const MyGacha& bag, int num, bool isContinuous) {
  double price = num == 1 ? bag.Cfg->OncePrice() : GetBatchCount(*bag.Cfg, isContinuous);
  // The floor of 1 is applied after the sale, so no discount can bring the price down to 0. A num
  // other than 1 is priced as ten cards.
  return std::max(GachaController::GetSalePrice(bag, price), 1);
}

std::int32_t GachaNewPickWidget::GetUnTwiceDiscount(const MyGacha& bag) {
  std::int64_t price = std::int64_t{bag.Cfg->OncePrice()} * bag.Cfg->MultipleDiscount() * 10 / 10000;
  return GachaController::GetSalePrice(bag, static_cast<double>(price));
}

void GachaNewPickWidget::SetPriceActiveAmt(bool isShown) { viewTransform->At("ButtonPanel")->SetActive(isShown); }

// An unknown bag hides all three buttons, an advert bag leaves just advertButton, and any other
// bag shows the two paid ones.
void GachaNewPickWidget::SetPrice() {
  using Kivra::Blueprint::CurrencyType;
  auto bag = GachaController::GetCacha(cardID);
  bool isKnown = bag && bag->Cfg, isAdvert = isKnown && bag->Cfg->CurrencyType() == CurrencyType::Advert;
  for (auto* button : {oneButton.Get(), batchButton.Get()}) {
    button->SetEnabled(true);
    button->object->SetActive(isKnown && !isAdvert);
  }
  advertButton->object->SetActive(isAdvert);
  if (isAdvert) {
    SetNextAdvert();
  } else if (isKnown) {
    ShowPrices(*bag);
  }
}

void GachaNewPickWidget::ShowPrices(const MyGacha& bag) {
  auto currency = bag.Cfg->CurrencyType();
  std::int32_t one = GetPrice(bag, 1, false), batch = GetPrice(bag, 10, IsContinuous());
  // CanPay may give no answer. The flag then keeps its last value, which is false until a first
  // answer arrives.
  isQreaterThanOne = GachaController::CanPay(currency, one).value_or(isQreaterThanOne);
  isQreaterThanBatch = GachaController::CanPay(currency, batch).value_or(isQreaterThanBatch);

  SceneObject* panel = viewTransform->At("ButtonPanel");
  auto icon = GachaController::GetPriceIcon(currency);
  for (const char* path : {"One/Icon", "Batch/Icon"}) panel->At<engine::TextureWidget>(path)->texture = icon;
  TDoubleClickButton::SetPrice(oneButton->object, GachaController::CrystalsFor(bag, 1, one));
  TDoubleClickButton::SetPrice(batchButton->object, GachaController::CrystalsFor(bag, 10, batch));
  // A price in tickets also tells how many tickets the player has.
  std::string held = currency == Kivra::Blueprint::CurrencyType::Ticket
                         ? fmt::format("/{}", GachaController::GetTicketCount())
                         : std::string();
  // With 12 tickets in hand, a price of 5 tickets reads "5/12". The reduced price in NewCount is
  // written without this addition.
  auto write = [&](const char* path, std::int32_t price, bool isFulfilled) {
    auto* label = panel->At<Label>(path);
    label->text = std::to_string(price) + held;
    WidgetExtensions::SetFulfilled(label, isFulfilled);
  };
  write("One/Count", one, isQreaterThanOne);
  for (const char* path : {"Batch/Discount/Count", "Batch/Count"}) {
    // Both labels carry the price without the second discount: Batch/Count stands alone, and
    // Batch/Discount/Count appears together with the reduced NewCount. Whether they look fulfilled
    // depends on batch, which includes that discount when it applies.
    write(path, GetUnTwiceDiscount(bag), isQreaterThanBatch);
  }
  for (const char* path : {"One/Icon", "One/Count"}) panel->At(path)->SetActive(!bag.IsFree);
  panel->At("One/Free")->SetActive(bag.IsFree);
  panel->At("Batch/Discount")->SetActive(IsContinuous());
  panel->At("Batch/Count")->SetActive(!IsContinuous());
  auto* reduced = panel->At<Label>("Batch/Discount/NewCount");
  reduced->text = std::to_string(batch);
  WidgetExtensions::SetFulfilled(reduced, isQreaterThanBatch);
  // Set after SetFulfilled, so that color1 or color2 has the last word on this label.
  reduced->color = isQreaterThanBatch ? color1 : color2;
  // SecondDiscount is the share that is still paid: 8000 / 100 = 80, and 100 - 80 gives "-20%OFF".
  panel->At<Label>("Batch/Discount/Depreciate")->text = fmt::format("-{}%OFF", 100 - bag.Cfg->SecondDiscount() / 100);
}

// ---- The next draw

std::int32_t GachaNewPickWidget::GetNextAdVertGachaId(const MyGachas& bags, std::int32_t cardID) {
  // With bags 501, 502 and 503, 501 leads to 502 and 503 back to 501, while a single bag leads to
  // itself. An empty list already ends at the return of 0, so front() is never called on it.
  auto shown = std::ranges::find(bags, cardID, [](const auto& bag) { return bag->ID; });
  if (shown == bags.end()) return 0;
  return std::next(shown) == bags.end() ? bags.front()->ID : (*std::next(shown))->ID;
}

void GachaNewPickWidget::SetNextAdvert() {
  // Ends the updates for the former bag first, so that they do not go on behind the early return
  // below.
  updateRemainingTimeDisposable.End();
  auto next = GachaController::GetCacha(GetNextAdVertGachaId(adGachaList, cardID));
  if (!next || !next->Cfg) {
    advertButton->SetEnabled(false);
    DCon::LogError("AdvertRef is null for gachaId: {}", cardID);
    return;
  }
  nextAdvertLabel->text = StringUtil::GetUIString("Gacha_Pull", BlueprintExtensions::L10N(next->Cfg)->Name());
  updateRemainingTimeDisposable = AdvertDrawButton{advertButton, advertTexture, advertCountLabel}.Show(next->ID);
}

void GachaNewPickWidget::OnClickAdvertOne() {
  if (!IsExpanded()) return;
  // Uses the same list and cardID as SetNextAdvert, so the draw goes to the bag that the button
  // names.
  std::int32_t next = GetNextAdVertGachaId(adGachaList, cardID);
  GachaController::DrawForAdvert(next, AdvertOffer::ForCardBag(next).ID(), adGachaList);
}

void GachaNewPickWidget::OnClickRaffle(std::int16_t order) {
  auto bag = GachaController::GetCacha(cardID);
  if (!IsExpanded() || !bag || !bag->Cfg) return;
  engine::Ref<engine::Button> pressed = order == 1 ? oneButton : batchButton;
  pressed->SetEnabled(false);
  // The callback keeps its own reference to the button and tests it, because the screen may be
  // gone by the time it runs.
  NetworkHelper::Guard guard([pressed] {
    if (pressed) pressed->SetEnabled(true);
  });
  // A free draw covers a single card only, so ten cards depend on the flag alone. The second
  // discount, in turn, is requested only for ten.
  bool canPay = order == 1 ? isQreaterThanOne || bag->IsFree : isQreaterThanBatch;
  GachaController::Draw(*bag, order, canPay, IsContinuous() && order != 1, guard);
}

void GachaNewPickWidget::OnClickClose() {
  // While the screen is still opening, the player has not seen the prizes, so the back key does nothing.
  if (currentState == WidgetState::Expanded) GachaWidget::Open();
}
