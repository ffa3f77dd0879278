/*
 * Lists the guild's storage records for a period chosen in a calendar of two months. Clicks on
 * days set startTime and endTime; SureDatePanel() keeps them and CloseDatePanel() drops them.
 * QueryBtnClick() then starts the paging in pages_, and each answer comes through the
 * StoreRecordsTold subscription to SetRecordData(), which adds rows. Drawing the last row asks for
 * the next page through RecordListCallback(). isSelectDate decides whether the calendar or the
 * list is visible, and no query starts while the calendar is open.
 */
#include "game/ui/screens/guild/records/GuildDonateRecordWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/DateFormat.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/records/DateSlot.h"
#include "game/ui/screens/guild/records/HistorySlot.h"
#include "game/ui/screens/guild/records/IntegralListWidget.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationStorage.h"

#include <fmt/format.h>

#include <utility>

static const engine::Declares<GuildDonateRecordWidget, PopupBaseType1> declaredGuildDonateRecordWidget(
    "GuildDonateRecordWidget", [](auto& type) {
      type.Field("dateGo", &GuildDonateRecordWidget::dateGo);
      type.Field("dateBgBtn", &GuildDonateRecordWidget::dateBgBtn);
      type.Field("recordList", &GuildDonateRecordWidget::recordList);
      type.Field("toptitle", &GuildDonateRecordWidget::toptitle);
      type.Field("inquireTxt", &GuildDonateRecordWidget::inquireTxt);
      type.Operation("QueryDateClick", &GuildDonateRecordWidget::QueryDateClick);
      type.Operation("LastMonthBtnClick", &GuildDonateRecordWidget::LastMonthBtnClick);
      type.Operation("NextMonthBtnClick", &GuildDonateRecordWidget::NextMonthBtnClick);
      type.Operation("SureDatePanel", &GuildDonateRecordWidget::SureDatePanel);
      type.Operation("CloseDatePanel", &GuildDonateRecordWidget::CloseDatePanel);
      type.Operation("OnClickDateBg", &GuildDonateRecordWidget::CloseDatePanel);
      type.Operation("QueryBtnClick", &GuildDonateRecordWidget::QueryBtnClick);
      type.Operation("OnClickRank", &GuildDonateRecordWidget::OnClickRank);
      type.Operation("CloseBtnClick", &GuildDonateRecordWidget::CloseBtnClick);
      type.Operation("OnNavigateBack", &GuildDonateRecordWidget::CloseBtnClick);
    });

using engine::DateTime;

namespace {

constexpr DateTime kNoDay;
constexpr const char *kEarlierMonth = "date/preDate", *kLaterMonth = "date/curDate", *kDays = "dataList/View/Rows";

DateTime FirstOfThisMonth() {
  DateTime today = ServerNow().Date();
  // On the 17th this adds 1 - 17 = -16 days, which gives the 1st.
  return today.AddDays(1 - today.Day());
}

// Returns the days of six weeks, from the Sunday on or before the first of the month.
std::vector<std::shared_ptr<DateSlotData>> DaysAround(DateTime first) {
  // Six weeks hold any month: at most 6 days before the first plus 31 days make 37 cells.
  constexpr int kCells = 42;
  // If the first is a Wednesday, day 3 counted from Sunday as 0, the grid begins three days
  // earlier.
  DateTime begin = first.AddDays(-static_cast<int>(first.DayOfWeek()));
  std::vector<std::shared_ptr<DateSlotData>> days;
  for (int i = 0; i < kCells; i++) {
    auto& day = *days.emplace_back(std::make_shared<DateSlotData>());
    day.nowtime = begin.AddDays(i);
    // Comparing the month without the year is enough, as 42 days cannot reach the same month of
    // another year.
    day.isShow = day.nowtime.Month() == first.Month();
  }
  return days;
}

std::string_view KeyOf(Kivra::AccessType access) {
  switch (access) {
    case Kivra::AccessType::Take:
      return "Alliance_Desc_19";
    case Kivra::AccessType::Store:
      return "Alliance_Desc_18";
    case Kivra::AccessType::Collect:
      return "Alliance_Desc_47";
    default:
      return "";
  }
}

std::string NameOfStuff(std::int32_t stuffRef) {
  auto stuff = Designs().Stuff->Item(stuffRef);
  // Goods without a design entry get an empty name, so their row reads like "x3".
  return stuff ? BlueprintExtensions::L10N(stuff)->ExtName() : "";
}

}  // namespace

void GuildDonateRecordWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

// Days on this screen begin and end by the servers' clock, like the dates of the records.
void GuildDonateRecordWidget::Start() {
  curMonth = FirstOfThisMonth();
  lastMonth = curMonth.AddMonths(-1);
  SetupViewTransform(object->At("Child"));
}

void GuildDonateRecordWidget::OnUpdateView() {
  // Null news counts as a failed page. News without record info still counts as an answer, which
  // SetRecordData() takes as having zero pages.
  Guild()
      .StoreRecordsTold
      .Subscribe(
          [this](const auto& news) { news ? SetRecordData(news->AssociationAccessRecordInfo().get()) : pages_.Fail(); })
      .EndWith(whileShown);
  SelectPanelShow();
}

void GuildDonateRecordWidget::SelectPanelShow() const {
  dateGo->SetActive(isSelectDate);
  dateBgBtn->SetActive(isSelectDate);
  recordList->SetActive(!isSelectDate);
  toptitle->SetActive(!isSelectDate);
}

// ---- The calendar

void GuildDonateRecordWidget::ShowCalenEle() {
  // Does nothing if the calendar is open already; MoveMonths() therefore resets the flag before it
  // calls this.
  if (std::exchange(isSelectDate, true)) return;
  SelectPanelShow();
  for (auto [place, month] : {std::pair(kEarlierMonth, lastMonth), std::pair(kLaterMonth, curMonth)}) {
    engine::SceneObject* calendar = viewTransform->At(place);
    GuildScreens::Write(calendar, "datetxt", fmt::format("{}-{}", month.Year(), month.Month()));
    calendar->At<UIReuseGrid>(kDays)->Fill(DaysAround(month));
  }
  // The cells were just made anew and carry no marks, so the chosen period has to be drawn again.
  DrawLine();
}

// Takes the clicks in pairs. Clicking the 9th and then the 4th gives start 9 and end 4, which are
// swapped to 4 and 9; a third click forgets both and becomes a new start. Clicking one day twice
// chooses just that day.
void GuildDonateRecordWidget::SelectStartAndEndTime(DateTime day) {
  // Both sides are midnights, so today can still be chosen and only later days are refused.
  if (day > ServerNow().Date()) return WidgetManager::Instance().Alert(AlertMessageType::Info, "Alliance_Desc_46");
  constexpr int kDaysToChoose = 2;
  if (OptCount == kDaysToChoose) ForgetDays();
  OptCount++;
  (startTime == kNoDay ? startTime : endTime) = day;
  if (OptCount == kDaysToChoose && startTime > endTime) std::swap(startTime, endTime);
  DrawLine();
}

// Resets the count together with the dates; SelectStartAndEndTime() relies on the count to know
// when a new pair begins.
void GuildDonateRecordWidget::ForgetDays() {
  OptCount = 0;
  startTime = endTime = kNoDay;
}

void GuildDonateRecordWidget::DrawLine() const {
  for (auto place : {kEarlierMonth, kLaterMonth}) {
    auto* days = viewTransform->At(place)->At<UIReuseGrid>(kDays);
    days->ForEachItem<DateSlotData>([this](DateSlotData* cell) {
      DateTime day = cell->nowtime;
      // For a period from the 4th to the 9th, those two are ends and the 5th to the 8th lie
      // between. A day may stand in both calendars, so isShow limits the marks to the one whose
      // month it belongs to.
      cell->isEnd = cell->isShow && (day == startTime || day == endTime);
      // While only the start is chosen, endTime is the lowest date, so no day lies between.
      cell->isBetween = cell->isShow && startTime != kNoDay && startTime < day && day < endTime;
    });
    days->UpdateAll();
  }
}

void GuildDonateRecordWidget::LastMonthBtnClick() {
  constexpr int kMonthsBack = 3;
  // The earlier month can go back to three months before the current one. In June it starts at May
  // and can move twice, to March.
  if (lastMonth > FirstOfThisMonth().AddMonths(-kMonthsBack)) MoveMonths(-1);
}

void GuildDonateRecordWidget::NextMonthBtnClick() {
  // The later month never passes the current one.
  if (curMonth < FirstOfThisMonth()) MoveMonths(1);
}

void GuildDonateRecordWidget::MoveMonths(int months) {
  lastMonth = lastMonth.AddMonths(months);
  curMonth = curMonth.AddMonths(months);
  // Without this, ShowCalenEle() would return at once and the old months would stay. The chosen
  // days are kept.
  isSelectDate = false;
  ShowCalenEle();
}

void GuildDonateRecordWidget::SureDatePanel() {
  if (startTime == kNoDay) return CloseDatePanel();
  // A single chosen day becomes a period of one day. OptCount stays at 1, so if the calendar is
  // opened again, the next click replaces this end instead of starting anew.
  if (endTime == kNoDay) endTime = startTime;
  isSelectDate = false;
  SelectPanelShow();
  inquireTxt->text = fmt::format("{}-{}-{}     -     {}-{}-{}", startTime.Year(), startTime.Month(), startTime.Day(),
                                 endTime.Year(), endTime.Month(), endTime.Day());
}

void GuildDonateRecordWidget::CloseDatePanel() {
  isSelectDate = false;
  // Drops the period, so that QueryBtnClick() does nothing until days are chosen again.
  ForgetDays();
  inquireTxt->text = StringUtil::GetUIString("Guild_ChooseDays");
  SelectPanelShow();
}

// ---- The records

void GuildDonateRecordWidget::QueryBtnClick() {
  if (isSelectDate || startTime == kNoDay || endTime == kNoDay) return;
  constexpr int kPageSize = 50;
  // endTime is the midnight at which the last day begins, so one day is added to include it: the
  // 4th to the 9th is sent as the 4th to the 10th. Both dates are captured by value, so later
  // pages keep this period even if the player chooses another.
  pages_.Begin(kPageSize, [this, from = startTime, to = endTime.AddDays(1)](int page) {
    NetworkHelper::SendAssociationStorageItemQueryReq(Guild().AssociationId(), page, kPageSize, from, to,
                                                      engine::Guarded(this, [this] { pages_.Fail(); }));
    return true;
  });
}

void GuildDonateRecordWidget::SetRecordData(const Kivra::AssociationAccessRecordInfo* page) {
  // An answer that pages_ does not accept changes nothing on the screen.
  if (!pages_.Take(page ? page->Pages() : 0)) return;
  bool isFirst = pages_.Page() == 1;
  // Old rows are cleared only when the first page of a new query arrives, not when it is
  // requested.
  if (isFirst) dataList.clear();
  if (page) {
    for (const auto& record : page->Records()) {
      auto& row = *dataList.emplace_back(std::make_shared<HistorySlotData>());
      row.time = FormatDate(record->CreateAt(), "yyyy/MM/dd HH:mm:ss");
      row.opt = StringUtil::GetUIString(KeyOf(record->AccessType()));
      row.num = fmt::format("{}x{}", NameOfStuff(record->ItemRef()), record->Count());
      row.owm = record->NickName();
      row.count = record->Score();
    }
  }
  viewTransform->At("Hint")->SetActive(false);
  viewTransform->At("bgEmpty")->SetActive(dataList.empty());
  viewTransform->At<UIReuseGrid>("ListPanel/View/Rows")
      ->Fill(dataList, isFirst ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept);
}

void GuildDonateRecordWidget::RecordListCallback(int row) {
  // With 50 rows, drawing row 49 asks for the next page.
  if (row + 1 >= std::ssize(dataList)) pages_.AskNext();
}

void GuildDonateRecordWidget::OnClickRank() {
  if (IsExpanded()) IntegralListWidget::Open();
}
