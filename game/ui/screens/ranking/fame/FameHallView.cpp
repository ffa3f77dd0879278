/*
 * Fetches the halls of fame one at a time and spreads each over the tabs, the figures and the
 * wall. currentFameHallIndex_ steers it: opening the page or clicking a tab sets it,
 * SendFameHallRequest takes that hall from the cache or asks the server, and SetFameHallRecord
 * draws the hall that the index names. Clear empties the page while an answer is awaited and when
 * the player leaves.
 */
#include "game/ui/screens/ranking/fame/FameHallView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/RankingRequests.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/fame/FameHallMember.h"
#include "game/ui/screens/ranking/fame/FameHallWall.h"
#include "game/ui/screens/ranking/fame/FameSigns.h"
#include "schema/design/Constant.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Fame.h"

static const engine::Declares<FameHallView> declaredFameHallView("FameHallView", [](auto& type) {
  type.Field("categoryFameHallTabs", &FameHallView::categoryFameHallTabs);
  type.Field("labelEmpty", &FameHallView::labelEmpty);
  type.Field("fameHallRankerInfo", &FameHallView::fameHallRankerInfo);
  type.Field("wall", &FameHallView::wall);
  type.Operation("OnClickFameHallCategoryTab", &FameHallView::OnClickFameHallCategoryTab);
});

void FameHallView::RefreshFameHall() {
  currentFameHallIndex_ = 1;
  SendFameHallRequest();
}

void FameHallView::Leave() {
  // With 0 here, an answer that is still on its way no longer matches the number it was asked for
  // and is not drawn.
  currentFameHallIndex_ = 0;
  Clear();
  UIManager::Instance().ClearAllFameHallLookView();
}

void FameHallView::Clear() const {
  for (const auto& member : fameHallRankerInfo) member->Hide();
  labelEmpty->SetActive(false);
  wall->ShowHall(nullptr, 0);
}

void FameHallView::OnClickFameHallCategoryTab(engine::SceneObject* tab) {
  int number = GUIUtil::NumberOf(*tab, -1);
  // A number below 1, the hall that is already open and a click while the rankings wait for an
  // answer change nothing.
  if (number < 1 || number == currentFameHallIndex_ || GetComponentInParent<RankingWidget>(true)->IsWaiting()) return;
  currentFameHallIndex_ = number;
  SendFameHallRequest();
}

void FameHallView::SendFameHallRequest() {
  GUIUtil::MarkChosen(*categoryFameHallTabs, currentFameHallIndex_);
  if (DataManager::Instance().Ranking->IsCachedFameHallData(currentFameHallIndex_)) return SetFameHallRecord();
  Clear();
  // When the answer comes, the player may have opened another hall or page.
  auto show = [this, number = currentFameHallIndex_] {
    if (number == currentFameHallIndex_) SetFameHallRecord();
  };
  NetworkHelper::SendFameHallRecord(currentFameHallIndex_, {})
      ->Releasing(GetComponentInParent<RankingWidget>(true)->Wait())
      ->OnSuccess(object, show);
}

void FameHallView::SetFameHallRecord() {
  auto hall = DataManager::Instance().Ranking->GetFameHallData(currentFameHallIndex_);
  // The tabs are set up from the first hall alone, because the grades of the others are counted
  // down from its grade.
  if (currentFameHallIndex_ == 1) ChangeFameHallTab(hall ? hall->FameRef() : 0);
  UpdateFameHallView(hall.get());
  wall->ShowHall(hall, currentFameHallIndex_);
}

void FameHallView::ChangeFameHallTab(std::int32_t fameRef) const {
  const BlueprintStorage& design = BlueprintStorage::Instance();
  int halls = design.GetConstantInt(Kivra::Blueprint::ConstantType::FameHallNoMax);
  for (engine::SceneObject* tab : categoryFameHallTabs->Children()) {
    // Each tab takes the grade one below that of the tab before. If the first hall has grade 7 and
    // `halls` is 3, the tabs get 7, 6 and 5, and the rest are hidden. A number without a grade
    // hides its tab and uses up none of the halls.
    auto grade = design.Tables.Fame->Item(fameRef--);
    tab->SetActive(grade && halls > 0);
    if (!grade) continue;
    halls--;
    ShowFameSigns(*tab->At<engine::Grid>("On/Table"), *grade, "_50");
    ShowFameSigns(*tab->At<engine::Grid>("Off/Table"), *grade, "_30");
  }
}

void FameHallView::UpdateFameHallView(const Kivra::FameHall* hall) const {
  labelEmpty->SetActive(!hall || hall->RecordList().empty());
  for (std::size_t i = 0; i < fameHallRankerInfo.size(); i++) {
    FameHallMember& member = *fameHallRankerInfo[i];
    // The list may be shorter than the row of figures. Spare figures are hidden, so that none is
    // left from the hall shown before.
    if (hall && i < hall->RecordList().size()) {
      member.SetFameRankerView(*hall->RecordList()[i], hall->FameRef(), static_cast<int>(i));
    } else {
      member.Hide();
    }
  }
}
