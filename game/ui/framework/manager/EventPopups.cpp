// The screens that open by themselves in the town: offers, news, a new rank.

#include "engine/platform/files/Preferences.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobRunner.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/local/AnnouncementPlayerPrefs.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/states/UIStateGUIView.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/events/LoginEventWidget.h"
#include "game/ui/screens/fame/FameEffectWidget.h"
#include "game/ui/screens/news/AnnouncementDetailWidget.h"
#include "game/ui/screens/news/NoticeWidget.h"
#include "game/ui/screens/shop/ChanceShopWidget.h"
#include "game/ui/screens/shop/LevelChanceShopWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Event.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ChanceShop.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Notice.h"

#include <fmt/format.h>

#include <algorithm>
#include <tuple>

using Key = PlayerLocalData::Key;

namespace {

constexpr std::int16_t kShowsAsPopup = 1;
constexpr int kLevelOfGuide = 4;
constexpr std::string_view kAnnouncementList = "Announcement/AnnouncementWidget";

// A rule marked as new asks for an event that is new to the player; any other rule asks for the
// first sign-in of the day. An EventID of 0 fits every event of the type.
bool Deserves(const Kivra::Blueprint::UIEvent& rule, const EventData& event, bool isNewDay) {
  return engine::Ascii::AreSame(rule.Type(), NameOf(event.EventType)) && !event.isComplete() &&
         (rule.IsNew() ? event.isNew : isNewDay) && (rule.EventID() == 0 || rule.EventID() == event.EventId);
}

// The rules are the outer loop, so their order decides before the order of the player's events.
// Returns null if no event fits.
std::shared_ptr<EventData> FindEventOfDay(bool isNewDay) {
  for (auto& [id, rule] : Designs().UIEvent->Records()) {
    if (rule->ShowType() != kShowsAsPopup) continue;
    for (auto& event : Me().EventData->EventList) {
      if (Deserves(*rule, *event, isNewDay)) return event;
    }
  }
  return nullptr;
}

std::string Today() {
  engine::DateTime now = engine::Clock::LocalNow();
  // The leading zeros keep days distinct: without them, January 11 and November 1 would both end
  // in "111".
  return fmt::format("{:04}{:02}{:02}", now.Year(), now.Month(), now.Day());
}

// Opens the shop with this offer as the current view.
template <class Shop>
void OpenChanceShop(std::int32_t saleItemRef) {
  auto fillIn = [saleItemRef](WidgetBase& widget) {
    if (auto* shop = widget.GetComponent<Shop>()) shop->chanceShopRef = saleItemRef;
  };
  UIManager::Instance().ChangeState(
      std::make_shared<UIStateGUIView>(std::string(Shop::kID), GUIViewOption::Default, fillIn));
}

// Whether the offer was made to this player and is still open. It ends with its time or with the purchase.
bool IsChanceOpen(std::int32_t saleItemRef) {
  return std::ranges::any_of(Me().AvatarChanceShopList, [=](const auto& offer) {
    // A default DateTime stands for an offer without an end.
    bool hasEnd = offer->ExpireAt() != engine::DateTime();
    return offer->SaleItemRef() == saleItemRef && (!hasEnd || offer->ExpireAt() > ServerNow());
  });
}

void OpenEvent(const std::shared_ptr<EventData>& event) {
  LoginEventWidget::Open(event->EventType, event->EventId, true);
}

void OpenExpiredStuff() {
  // Looked at when the job runs, since the barn may have been emptied after the job was pushed.
  if (Me().ExpireBarn.empty()) return;
  UIManager::Instance().ChangeToGUIView("ExpiredStuffWidget", GUIViewOption::HUD);
}

}  // namespace

// Chooses the event that opens after a sign-in.
void UIManager::AddEventPopup() {
  if (popupEvents) return;
  // Even an empty list marks the choice as made, so further calls return above.
  popupEvents.emplace();
  DataManager& data = DataManager::Instance();
  engine::DateTime now = engine::Clock::LocalNow();
  // Compares calendar days, not hours: 23:50 and 00:10 are different days. The old time has to be
  // read before the new one is stored below.
  bool isNewDay = data.Local->GetTime(Key::EventPopup_Time).Date() != now.Date();
  if (auto event = FindEventOfDay(isNewDay)) popupEvents->push_back(event);
  if (isNewDay) data.Local->Set(Key::EventPopup_Time, now);
}

void UIManager::AddLevelGuidePopup() {
  DataManager& data = DataManager::Instance();
  int level = Me().Level;
  if (data.Local->Get(Key::LevelGuidePopup_Level, 0) >= level) return;
  // If another screen is open at level 4, the flag stays up, and a later call can still act on it.
  // Once ShowEventPopUp has stored the level, the check above stops further calls at that level.
  if (level == kLevelOfGuide) needShowLevelGuidePopup = true;
  if (needShowLevelGuidePopup && GetCurrentState() == UIState::Normal) ShowEventPopUp();
}

void UIManager::ShowEventPopUp() {
  DataManager& data = DataManager::Instance();
  // Returns before any flag is taken, so what is pending waits for a later call.
  if (HasTutorial() || IsTutorialMode() || !data.IsInMyTown()) return;
  auto me = data.MyAvatar;

  if (std::exchange(needShowLevelGuidePopup, false)) {
    data.Local->Set(Key::LevelGuidePopup_Level, static_cast<std::int32_t>(me->Level));
    // Empties the list but keeps the optional set, so AddEventPopup does not choose again.
    if (popupEvents) popupEvents->clear();
  }
  // The flag stays up until the offer has arrived. The job gets a copy of the item's number and
  // checks the town again, because the player may have left by the time it runs.
  if (needShowLevelChanceShop && me->AvatarLevelChanceShop) {
    needShowLevelChanceShop = false;
    JobHelper::PushUI(false, [saleItem = me->AvatarLevelChanceShop->SaleItemRef()] {
      if (!DataManager::Instance().IsInMyTown()) return;
      OpenChanceShop<LevelChanceShopWidget>(saleItem);
    });
  }
  // For a newcomer, the events and the fame effect stay pending.
  if (!me->IsNewcomer()) {
    if (popupEvents) {
      // The list is emptied as its events are pushed, so a second call does not push them again.
      // Each job shares ownership of its event.
      for (auto& event : std::exchange(*popupEvents, {})) JobHelper::PushUI(false, [event] { OpenEvent(event); });
    }
    if (!std::exchange(isShowFameEffect, true)) ShowFameEffect();
  }
  if (!me->ExpireBarn.empty()) JobHelper::PushUI(false, OpenExpiredStuff);
  JobHelper::Push(ShowAnnouncement());
}

void UIManager::ShowFameEffect() {
  // Several new ranks are celebrated once. The player's data already has them, and may have newer points by now.
  const auto& changes = Me().FameChangeList;
  // Skips changes of points alone. With the ranks 2 to 2, 2 to 3 and 3 to 4, the second change is
  // found and the widget starts from rank 2.
  auto risen = std::ranges::find_if(changes, [](const auto& change) {
    const auto& fame = change->FameChangeFame();
    return fame && fame->NewFameRef() != fame->OldFameRef();
  });
  if (risen == changes.end()) return;
  std::int32_t oldRank = (*risen)->FameChangeFame()->OldFameRef();
  JobHelper::PushUI(false, [oldRank] {
    Instance().ChangeToGUIView<FameEffectWidget>([oldRank](FameEffectWidget& widget) { widget.oldFameRef = oldRank; });
  });
}

engine::Routine UIManager::ShowAnnouncement() {
  // The flag is taken first, even when news is not allowed at the moment, so this runs at most
  // once each time `_showNoti` is raised.
  if (!std::exchange(_showNoti, false) || !CutsceneManager::Instance().AllowsNews()) co_return;
  auto me = DataManager::Instance().MyAvatar;
  if (me->AnnouncementList.empty()) co_return;

  engine::Preferences& preferences = engine::Preferences::Instance();
  std::string today = Today();
  // The first run on a new day clears both switches, so a choice not to see the news lasts for
  // that day. "0" never equals a date, so a device without a stored day counts as new. This has to
  // happen before the switch is read below.
  if (preferences.GetString("LastDay", "0") != today) {
    preferences.SetInt("IsPopupDisabled", 0);
    preferences.SetInt("isPopupAnnouncementListDisabled", 0);
    preferences.SetString("LastDay", today);
    preferences.Save();
  }
  if (AnnouncementPlayerPrefs::IsPopupDisabled()) co_return;
  Core::Action<> begin = [this] {
    DataManager& data = DataManager::Instance();
    if (data.IsInMyTown()) Runner().StartRoutine(ShowAnnouncementContinuousSync(Me().AnnouncementList));
  };
  JobHelper::PushUI(true, begin);
}

// Takes the list by value, because it is filtered and sorted here and the player's own list may
// change while the routine waits.
engine::Routine UIManager::ShowAnnouncementContinuousSync(Announcements announcements) {
  std::erase_if(announcements, [](auto& announcement) { return announcement->PopupNo() == 0; });
  // Highest PopupNo first, and the later start first among equals: of the numbers 1, 3 and 3, the
  // newer 3 opens first and the 1 last.
  std::ranges::stable_sort(announcements, std::ranges::greater(), [](auto& announcement) {
    return std::tuple(announcement->PopupNo(), announcement->StartTime());
  });
  AnnouncementPlayerPrefs known(announcements);
  WidgetManager& widgets = WidgetManager::Instance();
  for (auto& announcement : announcements) {
    if (known.Contains(*announcement)) continue;
    // The reference points into the routine's own list, which lives on while the routine waits
    // below.
    Core::Action<AnnouncementDetailWidget*> fillIn = [&announcement](AnnouncementDetailWidget* widget) {
      if (!widget) return;
      widget->data = announcement;
      widget->ShowTips();
    };
    // The next announcement opens only when `shown` no longer holds a widget, so they never lie on
    // top of each other.
    engine::Ref<WidgetBase> shown = widgets.Show<AnnouncementDetailWidget>(fillIn);
    while (shown) co_yield nullptr;
  }
  bool isListShown = known.IsPopupAnnouncementListDisabled();
  // Fetched anew, since the player's data may have been replaced or dropped while the
  // announcements were open.
  auto me = DataManager::Instance().MyAvatar;
  // The list shows only announcements that are running.
  bool hasRows = me && std::ranges::any_of(me->AnnouncementList, &AnnouncementData::IsRunning);
  if (!isListShown && hasRows && me->IsDisplayAnnouncementList) {
    widgets.Show(kAnnouncementList);
    isListShown = true;
  }
  // Written even if the list did not open. The value is then the one read before, so a list
  // already shown stays marked.
  known.SaveIsPopupDisabledList(isListShown);
}

engine::Routine UIManager::ShowFiveChance(std::shared_ptr<Kivra::ChanceShopChangeAdd> change) {
  // The offer comes after 12 seconds at the earliest. If a screen opens at second 8 and closes at
  // 20.5, the check at 12 fails, the one at 21 succeeds, and the job is pushed at 31.
  co_yield engine::WaitForSeconds(2);
  auto isWelcome = [this] { return IsBasicState() && CutsceneManager::Instance().AllowsNews() && !HasTutorial(); };
  do {
    while (!isWelcome()) co_yield engine::WaitForSeconds(1);
    co_yield engine::WaitForSeconds(10);
  } while (!isWelcome());  // a screen would interrupt what the player is doing
  // Checked again when the job runs: the player may have bought the offer meanwhile, or another player may have signed
  // in.
  JobHelper::PushUI(false, [saleItem = change->SaleItemRef()] {
    if (IsChanceOpen(saleItem)) OpenChanceShop<ChanceShopWidget>(saleItem);
  });
}

void UIManager::ShowNoticeWidget() {
  auto notice = DataManager::Instance().GameSession->RealTimeNotice;
  std::string language = GameConfig::GetLanguage();
  // The notice appears only if both its title and its content exist in the player's language.
  if (!notice || !notice->Title().Contains(language) || !notice->Content().Contains(language)) return;
  auto* shown = WidgetManager::Instance().Get<NoticeWidget>();
  // A notice that is already expanded is laid out again instead of being opened a second time.
  if (shown && shown->IsExpanded()) {
    shown->ResetLayout();
  } else {
    WidgetManager::Instance().Show(NoticeWidget::kID);
  }
}

JobRunner& UIManager::Runner() {
  // Made on first use, and again if `runner_` no longer holds a runner.
  if (!runner_) {
    auto* object = engine::SceneObject::New("Interface");
    GameManager::Scene->AttachRunner(object);
    runner_ = object->AddComponent<JobRunner>();
  }
  return *runner_;
}
