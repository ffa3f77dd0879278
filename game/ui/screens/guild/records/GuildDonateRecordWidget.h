#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/ListPages.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Label;
}
struct HistorySlotData;

// Lists what members have put into the guild's stores and taken out, in a period that the player chooses. Days begin
// and end by the servers' clock.
class GuildDonateRecordWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildDonateRecord Widget";

  static void Open();

  // ---- The calendar
  void QueryDateClick() { ShowCalenEle(); }
  void SelectStartAndEndTime(engine::DateTime day);
  void LastMonthBtnClick();
  void NextMonthBtnClick();
  void SureDatePanel();
  void CloseDatePanel();

  // ---- The records
  void QueryBtnClick();
  // Called when `row` becomes visible. Requests the next page if it is the last row.
  void RecordListCallback(int row);
  void OnClickRank();
  void CloseBtnClick() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> dateGo, dateBgBtn, recordList, toptitle;
  engine::Ref<engine::Label> inquireTxt;

 private:
  void ShowCalenEle();
  void SelectPanelShow() const;
  void MoveMonths(int months);
  void ForgetDays();
  void DrawLine() const;
  void SetRecordData(const Kivra::AssociationAccessRecordInfo* page);

  bool isSelectDate = false;
  engine::DateTime lastMonth, curMonth;  // first days of the two months that are shown
  engine::DateTime startTime, endTime;   // the chosen period; the lowest date if no day is chosen
  int OptCount = 0;                      // how many ends of the period the player has touched
  std::vector<std::shared_ptr<HistorySlotData>> dataList;
  ListPages pages_;
};
