/*
 * Runs the pop-up of a growing crop: its time left, the price of finishing it at once, and the
 * lucky powder it can take. OnUpdateView finds the plot, subscribes to its lock, to the chances
 * told and to powder given, and starts the countdown; these end in OnBeginShrink. The chosen
 * powder in _currTicketID and the latest chances in ProbabilityData are shared by the views, so a
 * change of either must be followed by redrawing them. The plot is held weakly, and Plot() is
 * asked anew because the crop can go in the meantime.
 */
#include "game/ui/screens/farm/CropInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/actions/FarmActions.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/LuckRequests.h"
#include "game/net/requests/RankingRequests.h"
#include "game/services/SoundManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/flyins/SinkItem.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/luck/LuckyLvWidget.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "game/ui/screens/masters/ChooseWorkMasterButton.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/storage/LuckyItemChooseButton.h"
#include "game/ui/screens/wheels/RoulettePerviewWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Lucky.h"
#include "schema/design/Ranking.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/StarProduct.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<CropInfoWidget, PopupBaseType0> declaredCropInfoWidget("CropInfoWidget", [](auto& type) {
  type.Field("name", &CropInfoWidget::name);
  type.Field("remainedTime", &CropInfoWidget::remainedTime);
  type.Field("crystalCount", &CropInfoWidget::crystalCount);
  type.Field("tButtonEnabler", &CropInfoWidget::tButtonEnabler);
  type.Field("LuckyPowderUse", &CropInfoWidget::LuckyPowderUse);
  type.Field("LuckyPowderInfo", &CropInfoWidget::LuckyPowderInfo);
  type.Field("SelectView", &CropInfoWidget::SelectView);
  type.Field("LuckyProbView", &CropInfoWidget::LuckyProbView);
  type.Field("DragView", &CropInfoWidget::DragView);
  type.Field("LuckyValue", &CropInfoWidget::LuckyValue);
  type.Field("LuckyCountLabel", &CropInfoWidget::LuckyCountLabel);
  type.Field("ExpGauge", &CropInfoWidget::ExpGauge);
  type.Field("clip", &CropInfoWidget::clip);
  type.Operation("OnClickCrystal", &CropInfoWidget::OnClickCrystal);
  type.Operation("OnClickLuckyPowderUse", &CropInfoWidget::OnClickLuckyPowderUse);
  type.Operation("OnClickLuckyPowderInfo", &CropInfoWidget::OnClickLuckyPowderInfo);
  type.Operation("OnClickLuckyPowderAd", &CropInfoWidget::OnClickLuckyPowderAd);
  type.Operation("OnClickLuckyPointHelp", &CropInfoWidget::OnClickLuckyPointHelp);
  type.Operation("OnClickLuckyPowderHelp", &CropInfoWidget::OnClickLuckyPowderHelp);
  type.Operation("OnClickLuckyLvHelp", &CropInfoWidget::OnClickLuckyLvHelp);
  type.Operation("OnClickLuckyLvView", &CropInfoWidget::OnClickLuckyLvView);
  type.Operation("ShowSelectView", &CropInfoWidget::ShowSelectView);
  type.Operation("OnNavigateBack", &CropInfoWidget::OnNavigateBack);
});

namespace {

// Colours the text after it. It is not closed, because the gain comes last in its label.
constexpr std::string_view kGain = "[98FD09]";

std::string PowderName(std::int32_t ticketID) {
  auto ticket = Designs().Ticket->Item(ticketID);
  return ticket ? BlueprintExtensions::L10N(ticket)->ExtName() : "";
}

// Returns the key of the text that says why this powder cannot be used on the plot, or an empty string if it can.
std::string_view PowderRefusal(const FarmData& plot, std::int32_t ticketID) {
  // Both checks return true when the powder may be used, whatever their names suggest. The order
  // decides which reason the player sees if several apply.
  if (!plot.CheckUsedOtherStardust(ticketID)) return "Cannot_Use_With_Other_Stardust";
  if (!plot.CheckDuplicateUsage(ticketID)) return "Cannot_Use_Stardust_BlueStarPowder";
  return Me().OpenDrop ? "" : "Cannot_Use_Stardust_01";
}

}  // namespace

void CropInfoWidget::Awake() {
  SetupViewTransform(object->At("Child"));
  if (!LuckLvData::LuckyPowder.empty()) _currTicketID = LuckLvData::LuckyPowder.front()->TicketID();
  // The answer can come before a plot is known or after the crop has gone; UpdateWholeLuckyPoint
  // checks for that itself.
  NetworkHelper::SendRankingRecord(Kivra::Blueprint::RankingPeriod::Month, Kivra::Blueprint::RankingCategory::Boom,
                                   GOAction<>::New(object)->OnLive([this] { UpdateWholeLuckyPoint(); }));
}

// Keeps the powder that was chosen last, as long as the player has some of it. Otherwise chooses one that the player
// has and can use on this plot.
void CropInfoWidget::ChoosePowder() {
  auto isHeld = [](std::int32_t ticketID) { return Me().Ticket->GetCount(ticketID) > 0; };
  // The kept powder is not tested against the plot here; OnClickLuckyPowderUse does that and tells
  // the player the reason.
  if (isHeld(_currTicketID)) return;
  const auto& powders = LuckLvData::LuckyPowder;
  auto held = std::ranges::find_if(powders, [&](const auto& powder) {
    return isHeld(powder->TicketID()) && PowderRefusal(*Plot(), powder->TicketID()).empty();
  });
  // If the player holds none that fits, the old choice stays with its count of 0, and a click on
  // it leads to OnClickLuckyPowderInfo.
  if (held != powders.end()) _currTicketID = (*held)->TicketID();
}

// Null when the plot's controller is gone or nothing is planted. The pointer is borrowed from the
// controller, so it should not be kept beyond the present call.
FarmData* CropInfoWidget::Plot() const {
  auto plot = _farmCtrl.lock();
  return plot && plot->Data->HasCrop() ? plot->Data.get() : nullptr;
}

void CropInfoWidget::OnUpdateView() {
  auto plot = FarmManager::Instance().FindShownBy(GetComponent<TFollowObject>()->Target());
  _farmCtrl = plot;
  // If the pop-up is updated for another plot, the subscriptions of the old one must end first,
  // and its chances are dropped rather than shown for the new crop.
  _disposables.Clear();
  ProbabilityData.reset();
  if (!Plot() || Plot()->CanHarvest()) return CloseAsGrown();

  const FarmData& data = *Plot();
  // Tests the crop again, because the lock can change after the crop has ripened or gone.
  plot->Lock
      .Subscribe([this](bool isLocked) { tButtonEnabler->enableButton = !isLocked && Plot() && !Plot()->CanHarvest(); })
      .EndWith(_disposables);
  LuckLvData::ChancesTold
      .Subscribe([this](const StarProductProbabilityData& chances) {
        ProbabilityData = chances;
        SetLuckyProbView();
      })
      .EndWith(_disposables);
  // Skip(1) drops the first value, so opening the pop-up does not play the powder sound.
  LuckLvData::PowderGivenAt.Skip(1)
      .Subscribe([this] {
        UpdateLuckyPowderView(true);
        SetLuckyPointView();
      })
      .EndWith(_disposables);
  // Asked after subscribing to ChancesTold, so that the answer finds its listener.
  NetworkHelper::GetStarProductProbability(static_cast<std::int32_t>(data.FarmID), data.CropRef->ID(),
                                           Kivra::FieldType::Farm);
  name->text = BlueprintExtensions::L10N(data.CropRef)->ExtName();
  // The end time is a function that reads GrowAt from the plot, so it is not fixed at opening;
  // without a crop it gives a default time.
  Countdown([this] { return Plot() ? Plot()->GrowAt : engine::DateTime(); }, 0.5,
            [this](engine::TimeSpan left) { ShowTimeLeft(left); }, [this] { CloseAsGrown(); })
      .EndWith(_disposables);

  // Comes before the views, because they draw the powder in _currTicketID.
  ChoosePowder();
  ShowOrHideLuackyView();
  UpdateLuckyPowderView(false);
  if (auto* worker = GetComponentInChildren<ChooseWorkMasterButton>(true)) worker->SetWorkContent(plot);
  SetLuckyPointView();
  SetLuckyProbView();
  SetDragView();
}

// Ends the countdown and the listeners as soon as closing begins, so none of them calls a view
// that is on its way out.
void CropInfoWidget::OnBeginShrink() { _disposables.Clear(); }

void CropInfoWidget::ShowTimeLeft(engine::TimeSpan left) {
  bool isFree = Plot()->IsZorvinStarCrop();
  std::int32_t price = isFree ? 0 : DataHelper::CalcCrystalOnSkipFarmProduct(Plot()->GrowAt);
  crystalCount->text = isFree ? StringUtil::GetUIString("Free") : ToNumberString(price);
  TDoubleClickButton::SetPrice(crystalCount->object->Parent(), price);
  // A free crop has the price 0, which is met even without crystals, so it is marked as
  // affordable.
  WidgetExtensions::SetFulfilled(crystalCount.Get(), Me().Money->FxCrystal.Value() >= price);
  remainedTime->text = isFree ? "" : StringUtil::GetFullTimeSpanString(left);
}

// Serves a ripe crop and a missing one alike. LuckyPointWidget goes too, since it may have been
// opened for this crop.
void CropInfoWidget::CloseAsGrown() {
  if (WidgetManager::Instance().IsActive(LuckyPointWidget::kID)) WidgetManager::Instance().Hide(LuckyPointWidget::kID);
  UIManager::Instance().DeselectObject();
}

void CropInfoWidget::ShowOrHideLuackyView() {
  // Only star crops take powder. What a golden seed becomes depends on the weather alone, so it takes none.
  for (const auto& view : {LuckyPowderUse, LuckyPowderInfo, LuckyProbView, DragView})
    view->SetActive(Plot()->IsZorvinStarCrop());
  SelectView->SetActive(false);
}

void CropInfoWidget::UpdateLuckyPowderView(bool playSound) {
  std::int32_t held = Me().Ticket->GetCount(_currTicketID);
  WidgetExtensions::SetFulfilled(LuckyPowderUse->At<engine::Label>("Label"), held >= 1);
  for (const auto& view : {LuckyPowderUse, LuckyPowderInfo}) {
    view->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetTicketIconTextureById(_currTicketID);
  }
  LuckyPowderInfo->At<engine::Label>("Label")->text = std::to_string(held);
  LuckyPowderInfo->At<engine::Label>("NameLabel")->text = PowderName(_currTicketID);
  if (playSound) SoundManager::Instance().PlayUI(-1, clip, 1, false);
}

void CropInfoWidget::SetLuckyPointView() {
  UpdateWholeLuckyPoint();
  if (Plot()) LuckyCountLabel->text = std::to_string(Plot()->LuckyPowderCount);
}

// The points shown are those of the powder plus a fixed extra while a helper works on a star crop:
// 30 points and an extra of 10 would show 40. LuckyPowder holds points, whereas LuckyPowderCount
// is the number that SetLuckyPointView shows separately.
void CropInfoWidget::UpdateWholeLuckyPoint() {
  if (!Plot() || !LuckyValue) return;
  std::int32_t points = Plot()->LuckyPowder;
  if (Plot()->IsZorvinStarCrop() && Plot()->HelperId > 0) {
    points += ConstantOf(Kivra::Blueprint::ConstantType::Increase_Luck_Value);
  }
  LuckyValue->At<engine::Label>("NumLabel")->text =
      fmt::format("{}:[FAD712]{}[-]", StringUtil::GetUIString("Master_Lucky_Point_01"), points);
}

// Amounts are hundredths of a percent, so 1250 reads 12.5%. The raise is cut to what remains below
// the ceiling: with current 1250, buff 300 and ceiling 1400 it is 150, shown as +1.5%. Without a
// buff the current chance stands alone.
std::string CropInfoWidget::GetProbability(std::int64_t current, std::optional<std::int64_t> buff,
                                           std::int64_t ceiling) {
  auto percent = [](double hundredths) { return static_cast<float>(hundredths) / 100; };
  auto now = static_cast<double>(current);
  std::string chance = fmt::format("{}{}%", StringUtil::GetUIString("Master_Rental_15"), percent(now));
  if (!buff) return chance;
  // The inner max keeps a chance already above its ceiling from getting a negative raise; the
  // raise is then 0, shown as +0% without the colour.
  double raise = std::min(static_cast<double>(*buff), std::max(static_cast<double>(ceiling) - now, 0.0));
  return fmt::format("{}{}  {:+}%", chance, raise > 0 ? kGain : "", percent(raise));
}

void CropInfoWidget::SetLuckyProbView() {
  auto step = LuckLvData::GetLuckySystemConfig(LuckLvData::Level);
  // Without a row for the level the need is 0, and the gauge stays empty instead of dividing by 0.
  std::int32_t need = step ? step->LuckyExp() : 0;
  ExpGauge->object->At<engine::Label>("Lv/Value")->text = std::to_string(LuckLvData::Level);
  ExpGauge->object->At<engine::Label>("Exp")->text = fmt::format("{} / {}", LuckLvData::Exp, need);
  ExpGauge->SetValue(need != 0 ? static_cast<float>(LuckLvData::Exp) / static_cast<float>(need) : 0);

  auto write = [this](std::string_view label, std::string text) {
    LuckyProbView->At<engine::Label>(label)->text = std::move(text);
  };
  // Until the chances arrive, both levels show the player's own and the chances are blank, so
  // nothing of an earlier plot remains.
  if (!ProbabilityData) {
    for (auto label : {"CurrLabel", "NextLabel"}) write(label, std::to_string(LuckLvData::Level));
    for (auto label : {"CopperLabel", "SilverLabel", "GoldLabel"}) write(label, "");
    return;
  }
  const StarProductProbabilityData& odds = *ProbabilityData;
  write("CurrLabel", std::to_string(odds.CurrLevel));
  write("NextLabel", fmt::format("{}{}", odds.NextLevel != odds.CurrLevel ? kGain : "", odds.NextLevel));

  const Kivra::StarProductProbability none;
  const auto& kinds = odds.NextProbabilityBuff;
  // The servers do not tell how blue dust raises the chances.
  bool isTold = kinds && _currTicketID != GameConfig::Contents::TicketRefID_RoseCoin;
  bool isPlain = _currTicketID == GameConfig::Contents::TicketRefID_LuckyPowder;
  // Null means that no raise is known, which leaves the current chance alone in the label; the
  // plain powder and the others have lists of their own.
  auto raise = !isTold ? nullptr : isPlain ? kinds->NormalProbabilities() : kinds->SpecialProbabilities();
  const auto &now = odds.CurrProbability ? *odds.CurrProbability : none, &more = raise ? *raise : none;
  auto writeChance = [&](std::string_view label, bool canCome, auto current, auto buff, auto ceiling) {
    auto known = raise ? std::optional(buff) : std::nullopt;
    write(label, canCome ? GetProbability(current, known, ceiling) : StringUtil::GetUIString("Master_Rental_16"));
  };
  writeChance("CopperLabel", odds.CopperLimit, now.CopperProbability(), more.CopperProbability(),
              odds.CopperFruitProbIncrease);
  writeChance("SilverLabel", odds.SilverLimit, now.SliverProbability(), more.SliverProbability(),
              odds.SilverFruitProbIncrease);
  writeChance("GoldLabel", odds.GoldenLimit, now.GoldenProbability(), more.GoldenProbability(),
              odds.GoldenFruitProbIncrease);
}

// The drag action is built with the ticket number, so this must run again whenever _currTicketID
// changes.
void CropInfoWidget::SetDragView() {
  auto plot = _farmCtrl.lock();
  engine::SceneObject* soil = plot ? plot->GetSceneObject() : nullptr;
  if (!soil) return;
  auto* button = DragView->At<LuckyItemChooseButton>("LuckyBtn");
  InputTarget touched{.target = soil, .identity = soil->GetComponent<Identity>()};
  button->action = std::make_shared<FarmActionSelect::FarmActionLuckyDrag>(touched, _currTicketID);
  button->SetItemView(_currTicketID);
}

void CropInfoWidget::OnClickCrystal() {
  auto plot = _farmCtrl.lock();
  // TryLock comes last in the test, so an early return never leaves the plot locked. While the
  // lock is held a second click stops here; the request is given the plot to unlock.
  if (!IsExpanded() || !Plot() || !plot->TryLock()) return;
  const FarmData& data = *Plot();
  // The price is worked out again at the click, since the one on the label may lag behind.
  NetworkHelper::SendFarmCropFinishNow(static_cast<std::int32_t>(data.FarmID), data.CropRef->ID(),
                                       DataHelper::CalcCrystalOnSkipFarmProduct(data.GrowAt))
      ->Unlock(plot)
      ->OnUnderflowCrystal(OfferCrystals())
      ->Then([soil = engine::Ref(plot->GetSceneObject())](std::string) {
        // The plot's object may be destroyed before the answer comes, hence the check.
        if (soil) UIManager::Instance().DeselectTarget(soil.Get());
      });
}

void CropInfoWidget::OnClickLuckyPowderUse() {
  if (!Plot()) return;
  // With none left the click leads to the offer; only a held powder is tested against the plot.
  if (Me().Ticket->GetCount(_currTicketID) < 1) return OnClickLuckyPowderInfo();
  if (std::string_view refusal = PowderRefusal(*Plot(), _currTicketID); !refusal.empty()) {
    return WidgetManager::Instance().Alert(AlertMessageType::Info, refusal);
  }
  // Lets one request run at a time. The flag is set after the checks above, because their returns
  // would not clear it.
  if (std::exchange(isReq, true)) return;
  auto target = NetworkHelper::PowderTarget(*Plot());
  NetworkHelper::SendUseLuckyPowderReq({target}, 0, Kivra::FieldType::Farm, _currTicketID, false)
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { isReq = false; })))
      ->Then(object, [this](std::string result) {
        bool isStrewn = result == "Success";
        if (isStrewn) PlayLuckyPowderAnim();
        UpdateLuckyPowderView(isStrewn);
        SetLuckyPointView();
        SetDragView();
      });
}

void CropInfoWidget::PlayLuckyPowderAnim() {
  // Adding the three local positions gives the place in the space of this pop-up's parent. It
  // holds only while LuckyPowderInfo sits directly below viewTransform, that directly below
  // object, and none is scaled or turned.
  engine::Vector3 place = LuckyPowderInfo->LocalPosition() + viewTransform->LocalPosition() + object->LocalPosition();
  auto* sink = FlyInEffect::Spawn<SinkItem>("Sink Lucky Powder", place + engine::Vector3(0, 70, 0));
  if (!sink) return;
  sink->startDelayInSec = 0;
  sink->value = "-1";
  sink->HoldFX();
}

void CropInfoWidget::OnClickLuckyPowderInfo() {
  if (GameManager::EntryMeta->CBT) {
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Insufficient_Star_Dust");
  }
  if (WidgetManager::Instance().IsActive(NewAllShopWidget::kID)) return;
  std::string offer = _currTicketID == GameConfig::Contents::TicketRefID_RoseCoin ? "BlueStarPack" : "DailyLucky";
  UIManager& ui = UIManager::Instance();
  // This pop-up and the selection are cleared before the shop opens, so the shop starts from the
  // basic state.
  Hide();
  ui.DeselectObject();
  ui.ChangeToBasicState();
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [offer](NewAllShopWidget& shop) {
    if (auto* events = shop.GetEventPage()) events->InitialTabSelect(PayEventType::DailyItemEvent, offer);
  });
}

void CropInfoWidget::OnClickLuckyPowderAd() {
  if (RewardAds* ads = RewardAds::Find(); ads && Plot()) ads->PlayPowderAd(static_cast<std::int32_t>(Plot()->FarmID));
}

void CropInfoWidget::OnClickLuckyPointHelp() {
  if (!Plot()) return;
  // Plot() has just succeeded, so the lock gives a controller. The pop-up receives the owning
  // pointer to the data, not the borrowed one from Plot().
  WidgetManager::Instance().Show<LuckyPointWidget>(
      [farm = _farmCtrl.lock()->Data](auto* points) { points->SetInfo(farm); });
}

void CropInfoWidget::OnClickLuckyPowderHelp() { OpenHelp(6710); }

void CropInfoWidget::OnClickLuckyLvHelp() { OpenHelp(6701); }

void CropInfoWidget::OpenHelp(std::int32_t faqGroupID) {
  Hide();
  FAQWidget::Open(faqGroupID);
}

void CropInfoWidget::OnClickLuckyLvView() {
  Hide();
  UIManager& ui = UIManager::Instance();
  if (ui.HudCanOpenUI()) ui.ChangeToGUIView(LuckyLvWidget::kID, GUIViewOption::Default);
}

void CropInfoWidget::ShowSelectView() {
  const auto& powders = LuckLvData::LuckyPowder;
  auto* grid = SelectView->At<engine::Grid>("bg/grid");
  // Entry i belongs to powder i, so the entries must come in the order of the powders.
  auto entries = GUIUtil::CreateItem(grid->object, static_cast<int>(powders.size()), true);
  auto onClick = [](engine::SceneObject* button, std::function<void()> action) {
    // Entries can be reused when the list opens again; without Clear one click would then run
    // several actions.
    button->GetComponent<engine::Button>()->onClick.Clear();
    button->GetComponent<engine::Button>()->onClick.Add(std::move(action));
  };
  for (std::size_t i = 0; i < entries.size(); ++i) {
    std::int32_t ticketID = powders[i]->TicketID();
    engine::SceneObject* entry = entries[i];
    entry->SetName(std::to_string(ticketID));
    entry->At<engine::Label>("Label")->text = std::to_string(Me().Ticket->GetCount(ticketID));
    entry->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetTicketIconTextureById(ticketID);
    // The plain powder gets no preview button, and OnClickPerView relies on that: a number above 0
    // other than the special powder's opens the blue dust preview.
    entry->At("Perview")->SetActive(ticketID != GameConfig::Contents::TicketRefID_LuckyPowder);
    onClick(entry, [this, ticketID] { OnClickSelectLucky(ticketID); });
    onClick(entry->At("Perview"), [this, ticketID] { OnClickPerView(ticketID); });
  }
  SelectView->SetActive(true);
  grid->Reposition();
}

void CropInfoWidget::OnClickSelectLucky(std::int32_t ticketID) {
  SelectView->SetActive(false);
  // Set before the three redraws, which read it.
  _currTicketID = ticketID;
  SetLuckyProbView();
  SetDragView();
  UpdateLuckyPowderView(false);
}

void CropInfoWidget::OnClickPerView(std::int32_t ticketID) {
  constexpr std::int32_t kSpecialPowderCards = 502;
  if (ticketID == GameConfig::Contents::TicketRefID_SpecialLuckyPowder) {
    RoulettePerviewWidget::Open(kSpecialPowderCards, PowderName(ticketID) + " " + StringUtil::GetUIString("Detail"));
  } else if (ticketID > 0) {
    RoulettePerviewWidget::OpenBlueStarDust();
  }
}

void CropInfoWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }
