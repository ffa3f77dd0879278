/*
 * Lists the player's largest catches in the running contest, with their total weight, the rank and
 * the time left. OnUpdateView sorts the shared record and fills the slots from it, while
 * OnUpdateState keeps the clock current. CurrentRank and GetBestListTarget work as a pair: the
 * first finds the place of a catch, the second the slot for that place.
 */
#include "game/ui/screens/fishing/PondFishingBestWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/fishing/PondWeight.h"
#include "game/ui/screens/shared/Crowns.h"

#include <algorithm>

using engine::Label;

static const engine::Declares<PondFishingBestWidget, PopupBaseType1> declaredPondFishingBestWidget(
    "PondFishingBestWidget", [](auto& type) {
      type.Field("sizeSlot", &PondFishingBestWidget::sizeSlot);
      type.Field("pondFishingTime", &PondFishingBestWidget::pondFishingTime);
    });

// Returns null without a town, a contest or a record of the player in it.
static std::shared_ptr<PondFishingPlayerData> MyAnglersRecord() {
  const auto& town = DataManager::Instance().Town;
  auto contest = town ? town->PondFishing->Contest.Value() : nullptr;
  return contest ? contest->MyRecord : nullptr;
}

void PondFishingBestWidget::Start() { SetupViewTransform(object->At("Child")); }

void PondFishingBestWidget::OnUpdateView() {
  auto mine = MyAnglersRecord();
  if (!mine) return;
  // Sorts the shared record itself, largest first. CurrentRank relies on this order.
  std::ranges::sort(mine->FishSizeList, std::greater());
  for (std::size_t i = 0; i < sizeSlot.size(); i++) {
    std::int32_t size = i < mine->FishSizeList.size() ? mine->FishSizeList[i] : 0;
    sizeSlot[i]->At<Label>("Label-Value")->text = GetCatchWeight(size);
  }
  UpdateRank();
}

void PondFishingBestWidget::UpdateRank() const {
  auto mine = MyAnglersRecord();
  // A total above 0 implies that the record exists, so the rank can be read from it. Otherwise the
  // rank is 0 and its text is empty.
  std::int32_t total = mine ? mine->CalcTotalWeight() : 0, rank = total > 0 ? mine->Rank.Value() : 0;
  engine::SceneObject* weight = viewTransform->At("Rank/Weight");
  weight->At<Label>("Weight-Value")->text = GetCatchWeight(total);
  weight->At<Label>("Contest-Rank")->text =
      total > 0 ? StringUtil::GetUIString("PondFishing_Rank", ToNumberString(rank)) : "";
  ShowCrown(*weight->At<engine::Sprite>("Icon-Rank"), rank);
}

void PondFishingBestWidget::OnUpdateState() {
  const auto& town = DataManager::Instance().Town;
  if (!town || !town->PondFishing->IsStarted()) return;
  engine::TimeSpan left = town->PondFishing->Contest.Value()->WillCloseAt - ServerNow();
  auto seconds = static_cast<std::int64_t>(left.TotalSeconds());
  // The label is rewritten only when the whole second changes, which spares it the work of
  // formatting on each call.
  if (std::exchange(pondFishingRemainingTime, seconds) == seconds || !pondFishingTime) return;
  pondFishingTime->text = StringUtil::GetShortTimeSpanString(left);
}

// The player's record already contains this catch, so `size` is compared with itself, too.
int PondFishingBestWidget::CurrentRank(std::int32_t size) const {
  constexpr std::size_t kPlaces = 3;
  auto mine = MyAnglersRecord();
  if (!mine || mine->FishSizeList.empty()) return 0;
  const auto& sizes = mine->FishSizeList;
  for (std::size_t i = 0; i < std::min(kPlaces, sizes.size()); i++) {
    // With 900, 700 and 500, a catch of 700 gets place 1. Equal sizes share the better place.
    if (size >= sizes[i]) return static_cast<int>(i);
  }
  // Without a match, a full list of three gives 3, and a shorter one gives its last place, such as
  // 1 for two catches.
  return static_cast<int>(sizes.size() < kPlaces ? sizes.size() - 1 : kPlaces);
}

engine::SceneObject* PondFishingBestWidget::GetBestListTarget(int index) const {
  int last = static_cast<int>(sizeSlot.size()) - 1;
  // Place 3 is clamped to the last slot. Without slots the widget's own object is returned.
  return last < 0 ? object : sizeSlot[static_cast<std::size_t>(std::clamp(index, 0, last))].Get();
}
