/*
 * Turns the results of requests and other texts into something the player sees. WarningMessage()
 * leaves the open screen, treats one result specially, logs results that have no entry in kAlerts,
 * and passes the rest of the work to WarnInPassing(), which looks up the alert. ErrorMessage() and
 * InfoMessage() also leave the screen, but put their text into a system pop-up without using the
 * table. SpeakMessage() goes to the dialogue manager and leaves the screens alone.
 */
#include "game/jobs/MessageJobs.h"

#include "engine/thrift/Json.h"
#include "engine/thrift/Record.h"
#include "game/data/DataManager.h"
#include "game/foundation/Debug.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"

#include <nlohmann/json.hpp>

#include <string_view>
#include <unordered_map>

// The results of requests, by name, and the keys of the texts that explain them to the player.
static const std::unordered_map<std::string_view, std::string_view> kAlerts = {
    {"AlreadyChat", "Alert_AlreadyChat"},
    {"AlreadyExpired", "Alert_AlreadyExpired"},
    {"AlreadyFeed", "Alert_AlreadySoldOut"},
    {"AlreadySoldOut", "Alert_AlreadySoldOut"},
    {"AlreadyWatering", "Alert_AlreadySoldOut"},
    {"AssociationStorageCountError", "Alert_AlreadySoldOut"},
    {"BadFieldSlotRef", "Alert_AlreadySoldOut"},
    {"BadFieldSlotRefList", "Alert_AlreadySoldOut"},
    {"BadTreeState", "Alert_AlreadySoldOut"},
    {"BadWildObjectSlotRef", "Alert_AlreadySoldOut"},
    {"NotProposeState", "Alert_AlreadySoldOut"},
    {"NotReadyToCollect", "Alert_AlreadySoldOut"},
    {"UnderflowBlockBoardHandCount", "Alert_AlreadySoldOut"},
    {"AlreadyWater", "Alert_AlreadyWater"},
    {"BadChatGroupState", "Alert_BadChatGroupState"},
    {"CropNotExist", "Alert_CropNotExist"},
    {"BadMinute", "Alert_DwellerBadMinute"},
    {"AlreadyRoundClosed", "Alert_Fashion_AlreadyRoundClosed"},
    {"UnderflowFishFeed", "Alert_FishFeedCountMax"},
    {"NotConnectedAvatar", "Alert_NotConnectedAvatar"},
    {"TargetNotConnected", "Alert_NotConnectedAvatar"},
    {"UnderflowCoin", "Alert_NotEnoughCoin"},
    {"UnderflowMoney", "Alert_NotEnoughCoin"},
    {"UnderflowCoinCrystal", "Alert_NotEnoughCoin"},
    {"UnderflowCrystal", "Alert_NotEnoughCrystal"},
    {"BadCostMoney", "Alert_NotEnoughCrystal"},  // coins and hearts are checked earlier, so crystals are missing
    {"UnderflowCrystalHeart", "Alert_NotEnoughCrystalHeart"},
    {"UnderflowHeart", "Alert_NotEnoughHeart"},
    {"UnderflowTicket", "Alert_NotEnoughTicket"},
    {"TargetAlreadyOnChat", "Alert_OneToOne_State"},
    {"TargetAlreadyProposeOrProposed", "Alert_OneToOne_State"},
    {"SourceAlreadyOnChat", "Alert_OneToOne_Wait"},
    {"SourceAlreadyProposeOrProposed", "Alert_OneToOne_Wait"},
    {"OverflowTownLetter", "Alert_OverflowLetter"},
    {"OverflowTownPackage", "Alert_OverflowPackage"},
    {"OverflowBarnStorage", "Alert_StorageFull"},
    {"OverflowStorage", "Alert_StorageFull"},
    {"OverflowStuff", "Alert_StorageFull"},
    {"TSAccountDuplicate", "Alert_TSAccountDuplicate"},
    {"OverflowTownWateringCount", "Alert_WateringTownCountMax"},
    {"BadTownPermit", "Alliance_Desc_50"},
    {"BeBlock", "Blacklist_Reminder_01"},
    {"CannotWater", "BlueStarPowder_CannotWateringCrop"},
    {"BurnFailed", "BurnFailed"},
    {"SeedCropClose", "Cannot_Use_Stardust_03"},
    {"BadUseTicket", "Cannot_Use_Stardust_BlueStarPowder"},
    {"BadFactoryType", "Empty_Facility"},
    {"BadFriendGiftNo", "HudDailyGift_Limit"},
    {"BadFriendGiftState", "HudDailyGift_Limit"},
    {"BadReleation", "HudDailyGift_Limit"},
    {"BadTownId", "HudDailyGift_Limit"},
    {"OverflowTownFriendGift", "HudDailyGift_Warning_Full"},
    {"AlreadyExist", "HudDailyGift_Warning_Timelimit"},
    {"MainNetDown", "MainNetDown"},
    {"BadWorkSlot", "Master_ChooseWorkListNoneTips"},
    {"BadInsufficientExpenses", "Packing_PackButPackItemCountNoEnough"},
    {"LandExpire", "Payment_Reminder_01"},
    {"OverPurchaseLimit", "PurChaceLimited_CancelPurchase"},
    {"BadCardBagLimitCount", "ShippingTooltip_NotEnough"},
    {"BadCellState", "Shipping_Alert_Loaded"},
    {"BadHanderTarget", "Specialty_Cannot_Hand"},
    {"AlreadyWateringMax", "TreeWater_Error_Count"},
    {"AlreadyTreeWatering", "TreeWater_Error_Friend"},
    {"UnderflowToken", "TreeWater_Error_Zero"},
};

static constexpr std::string_view kWeatherWidget = "WeatherCancelCropGoldenSeedWidget";

// Closes the open screen, and ends work that is done by dragging, such as sowing.
static void LeaveScreens(bool isTransitionOver) {
  // The state is read once, before anything is closed. The drag mode is asked for afterwards, so
  // it is judged by what the first change has left behind.
  UIManager& ui = UIManager::Instance();
  UIState state = ui.GetCurrentState();
  bool isScreen = state == UIState::GUIView || state == UIState::FullScreenView || state == UIState::WebView;
  // A transition is interrupted only if the caller says that it is over. Otherwise the state stays
  // as it is, and just the drag mode can still bring the basic state back.
  if (isScreen || (isTransitionOver && state == UIState::Transition)) ui.ChangeToBasicState();
  if (ui.IsMultiTargetSelectionModeByDrag()) ui.ChangeToBasicState();
}

// Both parameters are taken by value, so the routine owns them in its own frame and does not
// depend on the caller's variables.
engine::Routine Jobs::WarningMessage(std::string message, std::shared_ptr<engine::thrift::Record> debugHint) {
  LeaveScreens(false);
  WidgetManager& widgets = WidgetManager::Instance();
  if (message == "DifferentWeather") {
    // Several requests may fail for the same reason in a row. The check keeps a widget that is
    // already active from being shown again.
    if (!widgets.IsActive(kWeatherWidget)) widgets.Show(kWeatherWidget);
    // This result has no entry in kAlerts. Without leaving here, it would be logged as unknown and
    // followed by the general alert.
    co_return;
  }
  // Known results are an ordinary part of the game, so they are not logged. A result that is added
  // to kAlerts disappears from the log too.
  if (!kAlerts.contains(message)) {
    // Replaces invalid characters in names. Otherwise the player would not be warned at all.
    constexpr auto kReplace = nlohmann::ordered_json::error_handler_t::replace;
    // An indent of -1 keeps the JSON on one line, and `false` leaves characters outside ASCII
    // unescaped. Without a record, the hint is empty and the message is still logged.
    std::string hint = debugHint ? engine::thrift::ToJson(*debugHint).dump(-1, ' ', false, kReplace) : "";
    EventLogManager::Instance().OnPacketWarning(message, hint);
    DCon::LogError("{} {} (@WarningMessage)", message, hint);
  }
  WarnInPassing(message);
}

void Jobs::WarnInPassing(const std::string& message) {
  auto alert = kAlerts.find(message);
  bool isKnown = alert != kAlerts.end();
  // `alert->second` is read only for a known result, because the end iterator must not be
  // dereferenced. For example, "UnderflowCoin" shows "Alert_NotEnoughCoin" as Info, while a name
  // without an entry shows "Alert_TryAgain" as Prohibition.
  WidgetManager::Instance().Alert(isKnown ? AlertMessageType::Info : AlertMessageType::Prohibition,
                                  isKnown ? alert->second : "Alert_TryAgain");
}

engine::Routine Jobs::ErrorMessage(std::string message, MessageHandler closeHandler) {
  DCon::LogWarning("{} (@OnError)", message);
  LeaveScreens(false);
  WidgetManager::Instance().SysMessagePopup(SystemMessageType::Error, message, 0, 0, closeHandler, nullptr);
  co_return;
}

engine::Routine Jobs::InfoMessage(std::string message, MessageHandler closeHandler) {
  // Once the town has loaded, a state that is still Transition may be ended as well. During
  // loading it has to stay, or the message would break into the change of scene.
  LeaveScreens(DataManager::Instance().TownLoadFinished);
  WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, message, 0, 0, closeHandler, nullptr);
  co_return;
}

engine::Routine Jobs::SpeakMessage(std::string messageID) {
  DialogManager::Instance().SpeakMessage(messageID);
  co_return;
}
