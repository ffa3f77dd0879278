/*
 * Draws a row of currency counters and animates their numbers. Show() makes them visible and sets
 * the numbers at once through ForceUpdate(); after that, Update() lets Count() move each number
 * towards the amount in the player's data, frame by frame. Awake() has to run first, because it
 * looks up the views and labels that these methods use.
 */
#include "game/ui/screens/hud/parts/MainHUDMoney.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/hud/HUDSupport.h"

#include <algorithm>

static const engine::Declares<MainHUDMoney> declaredMainHUDMoney("MainHUDMoney");

namespace {

// The rows are matched to `counters` by index, so a new row also needs a larger array there.
constexpr struct {
  std::string_view path;
  std::int32_t (*shownAmount)(const MyAvatarData&);
} kCurrencies[] = {
    {"RT/V/Heart", [](const MyAvatarData& me) { return me.Money->FxHeart.Value(); }},
    {"RT/V/Coin", [](const MyAvatarData& me) { return me.Money->FxCoin.Value(); }},
    {"RT/V/Crystal", [](const MyAvatarData& me) { return me.Money->FxCrystal.Value(); }},
    {"RT/V/Emerald", [](const MyAvatarData& me) { return me.Ticket->EmeraldQty.Value(); }},
};

}  // namespace

void MainHUDMoney::Awake() {
  for (std::size_t i = 0; i < counters.size(); i++) {
    counters[i].view = Element(kCurrencies[i].path);
    counters[i].label = counters[i].view->At<engine::Label>("Number");
  }
}

void MainHUDMoney::Update() {
  if (HUDSupport::HasData()) Count(true);
}

void MainHUDMoney::ForceUpdate() { Count(false); }

void MainHUDMoney::Count(bool progress) {
  for (std::size_t i = 0; i < counters.size(); i++) {
    Counter& counter = counters[i];
    std::int32_t amount = kCurrencies[i].shownAmount(Me());
    // A counter that has reached its amount is skipped, which saves building the same text in each
    // frame. ForceUpdate() writes the label in any case.
    if (progress && counter.current == amount) continue;
    counter.current = UpdateQty(amount, counter.current, progress, counter.label.Get());
  }
}

void MainHUDMoney::Show() {
  for (Counter& counter : counters) {
    counter.view->SetActive(true);
    // An effect left active from an earlier time would otherwise appear again together with the
    // counter.
    counter.view->At("FX")->SetActive(false);
    if (SceneObject* add = counter.view->Find("Add")) add->SetActive(DataManager::Instance().IsInMyTown());
  }
  ForceUpdate();
}

void MainHUDMoney::Hide() {
  for (Counter& counter : counters) counter.view->SetActive(false);
}

double MainHUDMoney::UpdateQty(std::int32_t targetValue, double currentValue, bool progress, engine::Label* label) {
  double shown = targetValue;
  if (progress) {
    // The speed is five times the gap, but at least 50 per second, so a gain slows down near its
    // end and still arrives. From 100 to 300 with a frame of 0.02 s, the step is 200 * 5 * 0.02 =
    // 20, which gives 120. For a loss, std::min() picks the lower target at once.
    double perSecond = std::max(targetValue - currentValue, 10.0) * 5;
    shown = std::min(currentValue + perSecond * engine::Clock::DeltaTime(), shown);
  }
  if (label) label->text = ConvertToM(shown);
  return shown;
}

std::string MainHUDMoney::ConvertToM(double number) {
  if (number < 1'000'000) return ToNumberString(number);
  // Cuts off digits in whole numbers, because 1.13 times 100 is a little less than 113.
  std::int64_t hundredths = static_cast<std::int64_t>(number) / 10'000;
  // For 1'234'567 the quotient is 123, which gives "1.23m". 1'999'999 stays at "1.99m" and is not
  // rounded up.
  return ToNumberString(static_cast<double>(hundredths) / 100, "F2") + "m";
}

void MainHUDMoney::PlayFX(std::string_view path) {
  WidgetExtensions::PlayOnce(Element(path)->GetComponent<engine::SpriteAnimation>());
}
