/*
 * Fills a row in the list of bags and starts draws from it. UpdateData takes the data of a bag,
 * drops the countdowns of the former one and lets UpdateSlot set everything anew. Rows are reused
 * for other bags, so the state of a running draw lives in GachaSlotData and not in the slot.
 * SetPrice stores whether the player can pay, and Draw reads those flags when a button is pressed.
 */
#include "game/ui/screens/draws/GachaSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/Guard.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/draws/AdvertDrawButton.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaPerviewWidget.h"
#include "game/ui/screens/draws/GachaWidget.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Gacha.h"
#include "schema/text/Item.h"
#include "schema/wire/Gacha.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;

static const engine::Declares<GachaSlot, UIReuseScrollViewCell> declaredGachaSlot("GachaSlot", [](auto& type) {
  type.Field("oneButton", &GachaSlot::oneButton);
  type.Field("batchButton", &GachaSlot::batchButton);
  type.Field("advertButton", &GachaSlot::advertButton);
  type.Field("infoButton", &GachaSlot::infoButton);
  type.Field("advertTexture", &GachaSlot::advertTexture);
  type.Field("texture", &GachaSlot::texture);
  type.Field("advertLabel", &GachaSlot::advertLabel);
  type.Field("detailIconObj", &GachaSlot::detailIconObj);
  type.Operation("OnClickOne", &GachaSlot::OnClickOne);
  type.Operation("OnClickBatch", &GachaSlot::OnClickBatch);
  type.Operation("OnClickAdvertOne", &GachaSlot::OnClickAdvertOne);
  type.Operation("OnClickItem", &GachaSlot::OnClickItem);
});

GachaSlotData::GachaSlotData(std::int32_t id, GachaWidget* screen)
    : gacha(GachaController::GetCacha(id)), screen(screen) {}

std::int32_t GachaSlot::GetPrice(const MyGacha& bag, int num) {
  std::int64_t price = bag.Cfg->OncePrice();
  // With OncePrice 150 and MultipleDiscount 9000, ten cards cost 150 * 9000 * 10 / 10000 = 1350.
  // The product is built in 64 bits, since it could overflow 32.
  if (num != 1) price = price * bag.Cfg->MultipleDiscount() * 10 / 10000;
  return std::max(GachaController::GetSalePrice(bag, static_cast<double>(price)), 1);
}

bool GachaSlot::IsAdvert() const { return item->gacha->Cfg->CurrencyType() == Kivra::Blueprint::CurrencyType::Advert; }

void GachaSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // A countdown still running for the former bag would write its time into labels that now belong
  // to another one, so this comes first.
  disposables.Clear();
  // Data of another type gives a null item. The row is then not updated, and IsOpen turns its
  // clicks away.
  item = std::dynamic_pointer_cast<GachaSlotData>(cellData);
  // Forgets a first touch on a button, which was meant for the bag that this row showed before.
  for (auto* draw : {oneButton.Get(), batchButton.Get()}) TDoubleClickButton::ForceDisable(draw->object);
  if (item) UpdateSlot();
}

// Needs an item whose gacha and Cfg are set; UpdateCachList makes rows only from bags that have a
// Cfg. The countdowns started here are added to disposables, which UpdateData has cleared before.
void GachaSlot::UpdateSlot() {
  auto texts = BlueprintExtensions::L10N(item->gacha->Cfg);
  object->At<Label>("Child/Desc")->text = texts->Desc();
  object->At<Label>("Child/Name")->text = texts->Name();
  SetFreeEndTiem();
  SetBagEndTime();
  ShowArt();
  ShowLimit();
  IsAdvert() ? SetAdvert() : SetPrice();
  for (auto* draw : {oneButton.Get(), batchButton.Get()}) draw->object->SetActive(!IsAdvert());
  advertButton->object->SetActive(IsAdvert());
  detailIconObj->SetActive(!IsAdvert());
  // A row that scrolls back into view during its draw gets its buttons locked again, because
  // isDrawing stays with the data.
  EnableDraws();
}

void GachaSlot::ShowArt() {
  using Kivra::Blueprint::LabelResource;
  const Kivra::Blueprint::CardBag& bag = *item->gacha->Cfg;
  auto* art = object->At<engine::Sprite>("Child/BG");
  art->object->SetActive(!IsAdvert());
  texture->object->SetActive(IsAdvert());
  // ArtResource names a texture for an advert bag and a sprite for any other, so only the matching
  // widget is shown and filled.
  if (IsAdvert()) {
    texture->texture = ResourceHelper::GetItemIconTextureByName(bag.ArtResource());
  } else {
    art->spriteName = bag.ArtResource();
  }
  auto* tag = object->At<Label>("Child/Type/Label");
  bool hasTag = bag.LabelResource() != LabelResource::None;
  tag->object->Parent()->SetActive(hasTag);
  if (hasTag) tag->text = StringUtil::GetUIString(fmt::format("Gacha_{}", NameOf(bag.LabelResource())));
}

void GachaSlot::ShowLimit() {
  std::int32_t limit = item->gacha->Cfg->LimitCount(), drawn = item->gacha->Amount;
  auto* label = object->At<Label>("Child/Count");
  // A limit of 0 hides the label. Otherwise 3 draws out of 10 read "3 / 10", and the label stops
  // counting as fulfilled once drawn reaches limit.
  label->object->SetActive(limit > 0);
  label->text = fmt::format("{} / {}", drawn, limit);
  WidgetExtensions::SetFulfilled(label, drawn < limit);
}

void GachaSlot::SetPrice() {
  const MyGacha& bag = *item->gacha;
  auto currency = bag.Cfg->CurrencyType();
  auto icon = GachaController::GetPriceIcon(currency);
  // isAffordable refers to the member that is passed in, so writing a price also sets the flag for
  // Draw. If CanPay gives no answer, the price counts as affordable.
  auto show = [&](const char* part, int num, bool& isAffordable) {
    std::int32_t price = GetPrice(bag, num);
    isAffordable = GachaController::CanPay(currency, price).value_or(true);
    engine::SceneObject* button = object->At(part);
    button->At<engine::TextureWidget>("Icon")->texture = icon;
    auto* label = button->At<Label>("Count");
    label->text = std::to_string(price);
    WidgetExtensions::SetFulfilled(label, isAffordable);
    TDoubleClickButton::SetPrice(button, GachaController::CrystalsFor(bag, num, price));
  };
  show("Child/One", 1, isQreaterThanOne);
  show("Child/Batch", 10, isQreaterThanBatch);
  for (const char* part : {"Child/One/Icon", "Child/One/Count"}) object->At(part)->SetActive(!bag.IsFree);
  object->At("Child/One/Free")->SetActive(bag.IsFree);
}

void GachaSlot::SetAdvert() {
  AdvertDrawButton{advertButton, advertTexture, advertLabel}.Show(item->gacha->ID).EndWith(disposables);
}

void GachaSlot::EnableDraws() {
  // advertButton is not locked here, since isDrawing is set only by Draw, which serves the two
  // paid buttons.
  for (auto* button : {oneButton.Get(), batchButton.Get(), infoButton.Get()}) button->SetEnabled(!item->isDrawing);
}

// ---- Countdowns

void GachaSlot::SetFreeEndTiem() {
  const auto& record = item->gacha->GachaNewFreeTimeRecord;
  // The player waits only if the record has a FreeCDType other than None and no free draw is ready
  // now. The countdown then takes the place of the description.
  bool isWaiting = record && record->FreeCDType() != Kivra::Blueprint::FreeCDType::None && !item->gacha->IsFree;
  object->At("Child/Desc")->SetActive(!isWaiting);
  object->At("Child/FreeEndTime")->SetActive(isWaiting);
  if (isWaiting) CountDown(record->NextTime(), "Child/FreeEndTime", "Gacha_Free_Countdown_Desc");
}

void GachaSlot::SetBagEndTime() {
  engine::DateTime endAt = item->gacha->TakedownTime;
  // A default DateTime stands for a bag without an end.
  bool ends = endAt != engine::DateTime();
  object->At("Child/BagEndTime")->SetActive(ends);
  if (ends) CountDown(endAt, "Child/BagEndTime/Time", "");
}

void GachaSlot::CountDown(engine::DateTime endAt, std::string_view label, std::string_view textKey) {
  // The key is copied into a string, because the lambda outlives this call and a string_view does
  // not keep its text alive. The time left is held at zero or above, so a late update shows no
  // negative time.
  auto show = [text = object->At<Label>(label), key = std::string(textKey)](engine::TimeSpan left) {
    std::string time = StringUtil::GetFullTimeSpanString(std::max(left, engine::TimeSpan()));
    text->text = key.empty() ? time : StringUtil::GetUIString(key, time);
  };
  // Rows that end at the same moment all ask, and AskWhatFollows lets one request through for that
  // time.
  auto ask = [screen = item->screen, endAt] {
    if (screen) screen->AskWhatFollows(endAt);
  };
  Countdown(endAt, 0.5, show, ask).EndWith(disposables);
}

// ---- Drawing

bool GachaSlot::IsOpen() const { return item && item->screen && item->screen->IsExpanded(); }

void GachaSlot::Draw(std::int16_t count) {
  if (!IsOpen()) return;
  const MyGacha& bag = *item->gacha;
  bool canPay = count == 1 ? isQreaterThanOne || bag.IsFree : isQreaterThanBatch;
  // Set before the request starts, so that another press cannot begin a second draw meanwhile.
  item->isDrawing = true;
  EnableDraws();
  // By the time of the answer, the row may show another bag.
  NetworkHelper::Guard guard([drawn = item, slot = engine::Ref(this)] {
    // The flag is cleared on the data that started the draw, whatever the row shows by now. The
    // buttons are touched only if this slot still exists and holds that same data.
    drawn->isDrawing = false;
    if (slot && slot->item == drawn) slot->EnableDraws();
  });
  GachaController::Draw(bag, count, canPay, false, guard);
}

void GachaSlot::OnClickAdvertOne() {
  if (!IsOpen()) return;
  // Draws from this very bag, whereas the result screen goes on to the next one in the list.
  std::int32_t card = item->gacha->ID;
  GachaController::DrawForAdvert(card, AdvertOffer::ForCardBag(card).ID(), item->screen->AdGachaList());
}

void GachaSlot::OnClickItem() {
  // IsOpen has to come first: it also checks item, which IsAdvert uses unchecked. Advert bags have
  // no preview.
  if (IsOpen() && !IsAdvert()) GachaPerviewWidget::Open(item->gacha->ID);
}
