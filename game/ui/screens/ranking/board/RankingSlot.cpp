/*
 * Draws one row from its cell data, both for the rows in the list and for the player's own row at
 * the edge. UpdateData takes the data, then fills in texts and marks, then sets widths and
 * positions. Since a row object can be given another place later, each pass sets both states of
 * what it switches instead of relying on the earlier look. A touch goes back to the RankingList
 * above it.
 */
#include "game/ui/screens/ranking/board/RankingSlot.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "game/ui/screens/shared/Crowns.h"

using engine::SceneObject;

static const engine::Declares<RankingSlot> declaredRankingSlot("RankingSlot", [](auto& type) {
  type.Operation("OnClick", &RankingSlot::OnClick);
});

namespace {

struct RowLayout {
  float barX, barWidth, touchX;
  float crown, rank, level, name;
};
// Taking barX as the middle, the narrow bar ends at 0 + 647 / 2 = 323.5 and the wide one at -117 +
// 882 / 2 = 324. The wide row therefore grows to the left, and only the parts on that side are
// moved; the points stay where they are.
constexpr RowLayout kNarrow{0, 647, 0, -270, -272, -190, -133}, kWide{-117, 882, -122, -466, -467, -380, -309};

void SetX(SceneObject& part, float x) {
  engine::Vector3 place = part.LocalPosition();
  part.SetLocalPosition({x, place.y, place.z});
}

// Cuts the decoded text and not its bytes, so that a character stored as several bytes is not
// split by the limit of 16.
std::string ShortNickname(const std::string& nickname) {
  constexpr std::size_t kLongest = 16;
  return engine::Unicode::Encode(engine::Unicode::Decode(nickname).substr(0, kLongest));
}

}  // namespace

void RankingSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type leaves data_ empty: the row keeps its look, and OnClick ignores touches.
  data_ = std::dynamic_pointer_cast<RankingCellData>(cellData);
  if (!data_) return;
  UpdateView();
  ChangePosAdnWid();
}

void RankingSlot::UpdateView() const {
  const RankingPlace& place = data_->Place;
  SceneObject* child = object->At("Child");
  bool isKnown = place.LevelPoint != 0;
  // A player who no longer exists cannot be marked as chosen. This changes the cell shared with
  // the list, not just this row's look.
  if (!isKnown) data_->IsCliked = false;

  ShowCrown(*child->At("Crown"), place.Rank);
  SceneObject* info = child->At("Info");
  info->At<engine::Label>("LabelRank")->text = data_->HasRankNumber ? ToNumberString(place.Rank) : "";
  info->At<engine::Label>("Level/Label")->text = "LV" + ToNumberString(place.LevelPoint);
  info->At<engine::Label>("Name")->text =
      isKnown ? ShortNickname(place.Nickname) : StringUtil::GetUIString("Alert_UnknownUser");
  bool isMyFame = data_->Tab == UIRankingTab::Fame && data_->IsMyRankSlot;
  // In the ranking of fame, the player's own row takes the points from their own data and not from
  // the record, so the two may differ. The braces widen the value to the type of Score.
  info->At<engine::Label>("Point")->text =
      ToNumberString(isMyFame ? std::int64_t{Me().FamePoint.Value()} : place.Score);
  info->At<engine::Sprite>("PointIcon")->spriteName = data_->PointIcon;

  child->At("BG/Mine")->SetActive(data_->IsMyRankSlot);
  child->At("BG/Other")->SetActive(!data_->IsMyRankSlot);
  SceneObject* back = child->At(data_->IsMyRankSlot ? "BG/Mine" : "BG/Other");
  back->At("Select")->SetActive(data_->IsCliked);
  back->At("Normal")->SetActive(!data_->IsCliked);
  back->At("PointBG/1")->SetActive(!data_->IsCliked);
}

void RankingSlot::ChangePosAdnWid() const {
  const RowLayout& layout = IsWide(data_->Tab) ? kWide : kNarrow;
  SceneObject* child = object->At("Child");
  auto* touch = child->GetComponent<engine::BoxCollider2D>();
  touch->SetSize({layout.barWidth, touch->Size().y});
  touch->SetOffset({layout.touchX, touch->Offset().y});
  // Both backgrounds are laid out, though only one is visible, because UpdateView may switch to
  // the other for the next place.
  for (SceneObject* back : child->At("BG")->Children()) {
    for (const char* look : {"Normal", "Select"}) {
      back->At<engine::Sprite>(look)->SetWidth(layout.barWidth);
      SetX(*back->At(look), layout.barX);
    }
  }
  SetX(*child->At("Crown"), layout.crown);
  SetX(*child->At("Info/LabelRank"), layout.rank);
  SetX(*child->At("Info/Level"), layout.level);
  SetX(*child->At("Info/Name"), layout.name);
}

void RankingSlot::OnClick() {
  auto* list = GetComponentInParent<RankingList>(true);
  if (list && data_ && data_->Place.LevelPoint != 0) list->OnClickSlot(data_->Index);
}
