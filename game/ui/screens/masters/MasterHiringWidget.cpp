/*
 * Lets the player pick a length of hire and pay for it with crystals or a ticket, either for a new
 * master or to extend a hire. OpenToHire() or OpenToRenew() sets the static state before the view
 * opens, and OnUpdateView() reads it to fill the screen. OnSelectHireDuration() stores the chosen
 * index, from which the price, the ticket and its picture follow. Both confirm buttons go through
 * Conclude(), which closes the screen before anything is sent. The request therefore runs without
 * the widget, and a successful answer leads to the list of masters.
 */
#include "game/ui/screens/masters/MasterHiringWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/PopupList.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/MasterRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/masters/MasterHiringUtilities.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterLookView.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "schema/design/Constant.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Master.h"

#include <array>
#include <charconv>
#include <sstream>

static const engine::Declares<MasterHiringWidget, PopupBaseType1> declaredMasterHiringWidget(
    "MasterHiringWidget", [](auto& type) {
      type.Field("_masterLookView", &MasterHiringWidget::_masterLookView);
      type.Field("_ticketRCountText", &MasterHiringWidget::_ticketRCountText);
      type.Field("_ticketSrCountText", &MasterHiringWidget::_ticketSrCountText);
      type.Field("_ticketUrCountText", &MasterHiringWidget::_ticketUrCountText);
      type.Field("_ticketMrCountText", &MasterHiringWidget::_ticketMrCountText);
      type.Field("_ticketLrCountText", &MasterHiringWidget::_ticketLrCountText);
      type.Field("_ticketTextureNames", &MasterHiringWidget::_ticketTextureNames);
      type.Field("_durationDescription", &MasterHiringWidget::_durationDescription);
      type.Field("_popupList", &MasterHiringWidget::_popupList);
      type.Field("_durationText", &MasterHiringWidget::_durationText);
      type.Field("_egDoubleClickConfirmBtn", &MasterHiringWidget::_egDoubleClickConfirmBtn);
      type.Field("_egCount", &MasterHiringWidget::_egCount);
      type.Field("_ticketConfirmBtn", &MasterHiringWidget::_ticketConfirmBtn);
      type.Field("_ticketTexture", &MasterHiringWidget::_ticketTexture);
      type.Field("_ticketCount", &MasterHiringWidget::_ticketCount);
      type.Operation("OnSelectHireDuration", &MasterHiringWidget::OnSelectHireDuration);
      type.Operation("OnClickEgConfirmBtn", &MasterHiringWidget::OnClickEgConfirmBtn);
      type.Operation("OnClickTicketConfirmBtn", &MasterHiringWidget::OnClickTicketConfirmBtn);
      type.Operation("OnClickFaqBtn", &MasterHiringWidget::OnClickFaqBtn);
      type.Operation("OnClickCloseBtn", &MasterHiringWidget::OnClickCloseBtn);
      // Navigating back runs the same handler as the close button, so both leave the screen in one
      // way.
      type.Operation("OnNavigateBack", &MasterHiringWidget::OnClickCloseBtn);
    });
static const engine::Declares<HireMasterBtn> declaredHireMasterBtn("HireMasterBtn", [](auto& type) {
  type.Operation("OnClick", &HireMasterBtn::OnClick);
});
static const engine::Declares<MasterHiringTicketBtn> declaredMasterHiringTicketBtn(
    "MasterHiringTicketBtn", [](auto& type) {
      type.Field("TicketID", &MasterHiringTicketBtn::TicketID);
      type.Operation("ShowTooltip", &MasterHiringTicketBtn::ShowTooltip);
      type.Operation("HideTooltip", &MasterHiringTicketBtn::HideTooltip);
    });

namespace {

// The position in this array is the index used throughout the screen. The ticket counts, the
// entries of the popup list, the crystal prices and the texture names must keep the same order, or
// the player would pay for another length than the one shown.
constexpr std::array _ticketIds{MasterHiringUtilities::RTicketID, MasterHiringUtilities::SrTicketID,
                                MasterHiringUtilities::UrTicketID, MasterHiringUtilities::MrTicketID,
                                MasterHiringUtilities::LrTicketID};

// The ticket's CommonVal() is read as seconds, so 86400 is one day. A ticket missing from the
// tables counts as zero time.
engine::TimeSpan HireTimeOf(std::int32_t ticketID) {
  auto ticket = Designs().Ticket->Item(ticketID);
  return engine::TimeSpan::FromSeconds(ticket ? ticket->CommonVal() : 0);
}

std::int32_t HireTicketsHeld(std::int32_t ticketID) { return Me().Ticket->GetCount(ticketID); }
bool CanPayForHire(int crystals) { return Me().Money->Crystal() >= crystals; }

// Returns the handler for a successful answer. This screen has closed by then.
Core::Action<> ShowConclusion() {
  // StillHere() is called when the request is sent, and its result is asked when the answer
  // arrives. The message appears in either case, but the list opens only if that check still
  // holds.
  return [isStillHere = UIManager::Instance().StillHere()] {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Master_Rental_10");
    if (isStillHere()) UIManager::Instance().ChangeToGUIView(MasterListWidget::kID, GUIViewOption::Default);
  };
}

// Extends the master's hire. If it would then last longer than 90 days, the player is asked first.
void RenewHire(std::int32_t ticketID, bool withCrystals, std::int32_t configId) {
  constexpr double kLongDays = 90;
  // The stored master may have been replaced or removed since the screen was opened, so the
  // current one is looked up. If there is none, nothing is sent.
  auto master = MasterScreens::Current(MasterHiringWidget::MasterToRenew);
  if (!master) return;
  // Captures plain values only, because the player may answer the question long after the screen
  // has closed.
  auto send = [=, masterId = master->MasterID()] {
    NetworkHelper::Pay([=] {
      return NetworkHelper::SendMasterRenewReq(masterId, withCrystals, configId);
    })->OnSuccess(ShowConclusion());
  };
  // Adds the new time to what is left now. With 70 days left, a 30-day ticket makes 100 and the
  // player is asked. With 60 left it makes exactly 90, and the request is sent at once.
  engine::TimeSpan left = master->Data->expireTimer() - ServerNow() + HireTimeOf(ticketID);
  left.TotalDays() > kLongDays ? MasterScreens::Ask("Master_Rental_22", send) : send();
}

// Called after the screen has closed. If the player opens it again, Pay() sends no second request before the first is
// answered.
void Hire(bool withCrystals, std::int32_t configId) {
  NetworkHelper::Pay([=] {
    return NetworkHelper::SendMasterHireReq(withCrystals, configId);
  })->OnSuccess(ShowConclusion());
}

}  // namespace

void MasterHiringWidget::OpenToHire() {
  IsHiring = true;
  UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default);
}

void MasterHiringWidget::OpenToRenew(std::shared_ptr<MasterInfo> master) {
  // Both values must be set before the view changes, because OnUpdateView() reads them.
  // OpenToHire() leaves MasterToRenew as it was, so IsHiring alone decides which mode applies.
  IsHiring = false;
  MasterToRenew = std::move(master);
  UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default);
}

void MasterHiringWidget::Start() { SetupViewTransform(object->At("Animating")); }

void MasterHiringWidget::OnUpdateView() {
  ShowMaster();
  const std::array counts{_ticketRCountText, _ticketSrCountText, _ticketUrCountText, _ticketMrCountText,
                          _ticketLrCountText};
  // The view can be updated more than once, so the old entries are removed first. Otherwise the
  // list would grow and its indices would no longer match the tickets.
  HireDurationList.clear();
  for (std::size_t i = 0; i < _ticketIds.size(); i++) {
    counts[i]->text = std::to_string(HireTicketsHeld(_ticketIds[i]));
    HireDurationList.push_back(MasterHiringUtilities::GetOfferText(HireTimeOf(_ticketIds[i])));
  }
  _durationDescription->text = StringUtil::GetUIString(IsHiring ? "Master_Rental_03" : "Master_Rental_05");
  _popupList->items = HireDurationList;
  // Each update goes back to the first length. The direct call below then fills in the price, the
  // ticket and the buttons for it.
  _popupList->Set(HireDurationList.front(), false);
  OnSelectHireDuration();
}

void MasterHiringWidget::ShowMaster() {
  if (IsHiring) {
    // The offered master comes from the server, and the screen may be gone by then. The callback
    // holds only a reference to the view and stops if that is empty. A master to renew already has
    // an appearance, so that case needs no request.
    NetworkHelper::SendMasterHireInfoReq([view = _masterLookView](const Kivra::MasterInfo& offered) {
      if (!view) return;
      view->appearence = std::make_shared<AvatarAppearenceData>();
      for (std::int32_t piece : offered.MountingsList()) view->appearence->SetEquipment(piece);
      view->ShowAppearence();
    });
  } else if (MasterToRenew) {
    _masterLookView->appearence = MasterToRenew->Appearence;
    _masterLookView->ShowAppearence();
  } else {
    DCon::LogError("MasterToRenew is null");
  }
}

std::optional<int> MasterHiringWidget::CrystalPrice() const {
  auto constant = Designs().Constant->Item(Kivra::Blueprint::ConstantType::MasterHireGold);
  if (!constant) {
    DCon::LogError("MasterHireGold constant is null");
    return {};
  }
  std::vector<int> prices;
  bool areNumbers = true;
  std::istringstream text(constant->Value());
  // Splits the value at commas and skips spaces and empty parts, so "10, 20,,30" gives three
  // prices. A part needs only to begin with a number: "12 " is read as 12, while "x" fails.
  for (std::string part; std::getline(text >> std::ws, part, ',');) {
    if (part.empty()) continue;
    areNumbers &= std::from_chars(part.data(), part.data() + part.size(), prices.emplace_back()).ec == std::errc();
  }
  // One bad part rejects the whole list, and so does a wrong number of prices. Thus
  // "10,x,30,40,50" gives no price at all, and the index below fits the list.
  if (!areNumbers || prices.size() != _ticketIds.size()) {
    DCon::LogError("MasterHireGold constant value is invalid: {}", constant->Value());
    return {};
  }
  return prices[static_cast<std::size_t>(_currentSelectedIndex)];
}

std::int32_t MasterHiringWidget::ChosenTicket() const {
  return _ticketIds[static_cast<std::size_t>(_currentSelectedIndex)];
}

void MasterHiringWidget::OnSelectHireDuration() {
  // Without a valid selection, the earlier index and texts stay.
  if (HireDurationList.empty() || _popupList->Index() < 0) return;
  _currentSelectedIndex = _popupList->Index();
  _durationText->text = _popupList->Value();
  // If the price can't be read, the crystal part keeps its old texts, but the ticket part below is
  // still updated.
  if (auto price = CrystalPrice()) {
    _egCount->text = std::to_string(*price);
    TDoubleClickButton::SetPrice(_egDoubleClickConfirmBtn->object, *price);
    WidgetExtensions::SetFulfilled(_egCount.Get(), CanPayForHire(*price));
  }
  bool hasTicket = HireTicketsHeld(ChosenTicket()) > 0;
  _ticketConfirmBtn->enableButton = hasTicket;
  WidgetExtensions::SetFulfilled(_ticketCount.Get(), hasTicket);
  // at() throws if the index is past the end, so _ticketTextureNames needs a name for each ticket.
  _ticketTexture->texture =
      ResourceHelper::GetItemIconTextureByName(_ticketTextureNames.at(static_cast<std::size_t>(_currentSelectedIndex)));
}

// Works as a gate that opens once per showing: the first confirming click closes the screen and
// gets true, and a second click during closing gets false and sends nothing.
bool MasterHiringWidget::Conclude() {
  if (!IsExpanded()) return false;
  UIManager::Instance().ChangeToBasicState();
  return true;
}

// The screen closes before the price is checked, so it also closes when no price can be read or
// the crystals don't suffice. In the latter case the crystal shop opens instead.
void MasterHiringWidget::OnClickEgConfirmBtn() {
  if (!Conclude()) return;
  auto price = CrystalPrice();
  if (!price) return;
  if (CanPayForHire(*price)) {
    // The last argument depends on the payment: the index of the length for crystals, but the
    // ticket's ID for tickets. RenewHire() needs the ticket in both cases, to work out the new
    // length of the hire.
    return IsHiring ? Hire(true, _currentSelectedIndex) : RenewHire(ChosenTicket(), true, _currentSelectedIndex);
  }
  _egDoubleClickConfirmBtn->SetEnabled(false);
  UIManager::Instance().ShowDiamondShopWidget();
}

void MasterHiringWidget::OnClickTicketConfirmBtn() {
  if (!Conclude()) return;
  IsHiring ? Hire(false, ChosenTicket()) : RenewHire(ChosenTicket(), false, ChosenTicket());
}

void MasterHiringWidget::OnClickFaqBtn() { FAQWidget::Open(6840); }
void MasterHiringWidget::OnClickCloseBtn() { Conclude(); }

void MasterHiringTicketBtn::Start() {
  // TicketID must be set before Start() runs, because the icon is loaded only here.
  object->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetTicketIconTextureById(TicketID);
}

void MasterHiringTicketBtn::ShowTooltip() { TItem{TItemType::Ticket, TicketID}.ShowTooltip(object); }
void MasterHiringTicketBtn::HideTooltip() { TItem::HideTooltip(); }
