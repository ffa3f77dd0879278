// News in one line at the top of the screen, over the town. Important news replaces other news. What cannot be shown at
// once is dropped.

#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatMessage.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/news/LineNotiChatWidget.h"
#include "game/ui/screens/news/LineNotiDropStarWidget.h"
#include "game/ui/screens/news/LineNotiPosyWidget.h"
#include "game/ui/screens/news/LineNotiSpecialtyWidget.h"
#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"
#include "schema/design/Constant.h"
#include "schema/wire/Notice.h"

#include <algorithm>
#include <initializer_list>

using Names = std::initializer_list<std::string_view>;

namespace {

// Kept as a plain name because the functions below only hide this widget and never fill it.
constexpr std::string_view kGacha = "Gacha/LineNotiGachaWidget";

// A gift of more roses than this is a big one.
constexpr std::int32_t kManyRoses = 99;

// Whether the widget is open or about to open. Returns false if it is closing or only kept for later use.
bool IsOpen(const WidgetBaseEx* widget) {
  // The requested state counts as well, so news that was told to open a moment ago already holds
  // its place. A null widget counts as not open.
  return widget && (widget->IsExpanded() || widget->reqState == WidgetBaseEx::WidgetState::Expanded);
}

// Looks the widgets up by name, so one list can mix widgets of different types.
bool IsAnyShown(Names widgets) {
  return std::ranges::any_of(widgets,
                             [](auto widget) { return IsOpen(WidgetManager::Instance().Get<WidgetBaseEx>(widget)); });
}

void Hide(Names widgets) {
  for (std::string_view widget : widgets) WidgetManager::Instance().Hide(widget);
}

// Reuses the widget if it is open, so newer news overwrites the older text in place; otherwise
// opens it first. If no widget can be had, the news is dropped. `news` runs before Tell returns,
// which is why the callers' lambdas may capture their arguments by reference.
template <class T>
void Tell(const Core::Action<T*>& news) {
  T* shown = WidgetManager::Instance().Get<T>();
  if (!IsOpen(shown)) shown = WidgetManager::Instance().Show<T>();
  if (shown) news(shown);
}

bool IsInTown() { return GameManager::IsTownActive() && !UIManager::Instance().IsTutorialMode(); }

// Whether the town is shown as usual: with no screen or dialogue open, and not in the bird's-eye view.
bool IsTownInSight() {
  UIState state = UIManager::Instance().GetCurrentState();
  return IsInTown() && state != UIState::GUIView && state != UIState::Dialog && state != UIState::BirdsEyeView;
}

void TellChatOfRoses(std::string_view sender, std::string_view receiver, std::int32_t count) {
  std::string text = StringUtil::GetUIString("RoseGift_Noti_Chat", std::string(receiver), ToNumberString(count));
  DialogManager::Instance().ChattingNormal(0, sender, 0, "[ff0000]" + text, ChatType::GLOBAL_SYSTEM, ServerNow());
}

}  // namespace

// The special megaphone outranks the ordinary one: it closes an ordinary message, while an
// ordinary message is dropped as long as a special one is open. Other chat types show nothing
// here. A notice of roses is left open in either case.
void UIManager::LineNotiMegaPhone(std::int64_t userID, std::string_view nickName, std::string_view message,
                                  ChatType chatType) {
  if (!IsTownInSight()) return;
  Hide({kGacha, LineNotiSpecialtyWidget::kID});
  if (chatType == ChatType::SPECIALMEGAPHONE) {
    Hide({LineNotiChatWidget::kID});
    Tell<LineSpecialNotiChatWidget>([&](auto* widget) { widget->SetChatInfo(userID, nickName, message); });
  } else if (chatType == ChatType::MEGAPHONE && !IsAnyShown({LineSpecialNotiChatWidget::kID})) {
    Tell<LineNotiChatWidget>([&](auto* widget) { widget->SetChatInfo(nickName, message); });
  }
}

void UIManager::LineNotiPosy(std::string_view sender, std::string_view receiver, std::int32_t ticketRef,
                             std::int32_t count) {
  if (!GameManager::IsTownActive() || !GameConfig::CurrentSetting::ShowPosyLineNoti) return;
  auto special = ConstantOf(Kivra::Blueprint::ConstantType::PosySpecialCount);
  // The chat line has its own rule and comes before the check of what is on screen, so it is
  // written even while a screen or dialogue hides the town. A count equal to the constant is
  // enough.
  if (ticketRef == GameConfig::Contents::TicketRefID_SpecialLuckyPowder && count >= special) {
    TellChatOfRoses(sender, receiver, count);
  }

  // 99 roses are not a big gift, 100 are. Only a big one may appear while megaphone news is open.
  bool isBig = count > kManyRoses;
  if (!IsTownInSight() || (!isBig && IsAnyShown({LineSpecialNotiChatWidget::kID, LineNotiChatWidget::kID}))) return;
  Hide({LineNotiSpecialtyWidget::kID, kGacha});
  auto* shown = WidgetManager::Instance().Get<LineNotiPosyWidget>();
  // A small gift does not replace a big one that is still on show. With 100 roses displayed, a
  // gift of 5 is dropped, but one of 120 takes over the widget.
  if (IsOpen(shown) && shown->count > kManyRoses && !isBig) return;
  Tell<LineNotiPosyWidget>([&](auto* widget) { widget->SetPosyInfo(sender, receiver, ticketRef, count); });
}

// Gives way to megaphone news and roses and closes only the gacha line. A second pick overwrites
// the first, because Tell reuses the open widget.
void UIManager::LineNotiPick(std::string_view nickname, std::int32_t itemRef) {
  if (!IsTownInSight() ||
      IsAnyShown({LineSpecialNotiChatWidget::kID, LineNotiChatWidget::kID, LineNotiPosyWidget::kID}))
    return;
  Hide({kGacha});
  Tell<LineNotiSpecialtyWidget>([&](auto* widget) { widget->SetNotiInfo(nickname, itemRef); });
}

// Tests IsInTown instead of IsTownInSight, so this news also appears over an open screen or a
// dialogue. Only the tutorial, the bird's-eye view and megaphone news hold it back, and it closes
// no other news.
void UIManager::LineNotiDropStar(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo) {
  if (!IsInTown() || GetCurrentState() == UIState::BirdsEyeView ||
      IsAnyShown({LineSpecialNotiChatWidget::kID, LineNotiChatWidget::kID}))
    return;
  Tell<LineNotiDropStarWidget>([&](auto* widget) { widget->SetDropStarInfo(dropStarInfo); });
}
