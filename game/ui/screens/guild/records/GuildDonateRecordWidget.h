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

// Who has put what into the guild's stores and who has taken it out, from one day to another. Two months lie side by
// side to choose the days from. All days are those of this device.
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
  // This row comes into view.
  void RecordListCallback(int row);
  void OnClickRank();
  void CloseBtnClick();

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
  engine::DateTime lastMonth, curMonth;
  engine::DateTime startTime, endTime;  // the first and the last day; the lowest date for none
  int OptCount = 0;                     // touches of days
  std::vector<std::shared_ptr<HistorySlotData>> dataList;
  ListPages pages_;
};
