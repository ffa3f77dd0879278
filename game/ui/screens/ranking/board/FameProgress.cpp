/*
 * Draws the player's fame points on a scale, together with the scores at which the grade rises or
 * is kept. UpdateMyFameInfo() reads the player's grade and points and sets five bars that share
 * one scale, so that their positions can be compared. The click handlers explain the two scores in
 * a short tooltip.
 */
#include "game/ui/screens/ranking/board/FameProgress.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "schema/design/Ranking.h"
#include "schema/text/Item.h"

#include <algorithm>

static const engine::Declares<FameProgress> declaredFameProgress("FameProgress", [](auto& type) {
  type.Field("score", &FameProgress::score);
  type.Field("upMarker", &FameProgress::upMarker);
  type.Field("downMarker", &FameProgress::downMarker);
  type.Field("upFill", &FameProgress::upFill);
  type.Field("downFill", &FameProgress::downFill);
  type.Field("fameIcon", &FameProgress::fameIcon);
  type.Field("gradeName", &FameProgress::gradeName);
  type.Operation("OnClickShowTooltipUp", &FameProgress::OnClickShowTooltipUp);
  type.Operation("OnClickShowTooltipDown", &FameProgress::OnClickShowTooltipDown);
  type.Operation("HideTooltipFameRanking", &FameProgress::HideTooltipFameRanking);
});

void FameProgress::UpdateMyFameInfo() const {
  const MyAvatarData& player = Me();
  const auto& grades = Designs().Fame;
  auto grade = grades->Item(player.FameRefID.Value());
  // Hides the whole display if the player's grade has no design record, as nothing below can be
  // computed without it.
  object->SetActive(grade != nullptr);
  if (!grade) return;
  int points = player.FamePoint.Value(), up = grade->UpScore(), down = grade->DownScore();
  // Relies on grade IDs running from 1 up to the number of records: among 10 grades, the one with
  // ID 10 is the highest. It has no score to rise to, so its upper marker and fill are hidden.
  bool isHighest = grade->ID() == static_cast<int>(grades->Records().size());
  upMarker->object->SetActive(!isHighest);
  upFill->object->SetActive(!isHighest);
  downMarker->object->SetActive(down > 0);
  downFill->object->SetActive(down > 0);

  // Sets a bar to the value's share of the scale: 300 on a scale of 1200 gives 0.25. The size is
  // at least 1, which prevents a division by zero. The number is written just where the bar has a
  // label for it.
  auto show = [size = static_cast<float>(std::max(grade->GraphSize(), 1))](engine::ProgressBar& bar, int value) {
    bar.SetValue(static_cast<float>(value) / size);
    if (auto* text = bar.object->Find("Thumb/Score")) text->GetComponent<engine::Label>()->text = ToNumberString(value);
  };
  show(*score, points);
  show(*upMarker, up);
  show(*downMarker, down);
  // Each fill ends at its marker. With 500 points, `up` 800 and `down` 200, the fills reach 500
  // and 200.
  show(*upFill, std::min(points, up));
  show(*downFill, std::min(points, down));
  fameIcon->spriteName = grade->FameIcon() + "_50";
  gradeName->text = BlueprintExtensions::L10N(grade)->ExtName();
}

static void ExplainFame(std::string_view textID, engine::SceneObject* anchor) {
  constexpr float kSeconds = 2;
  // Closes a tooltip that is still open from an earlier click, so the new one starts afresh at its
  // own anchor.
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>();
  if (tooltip) tooltip->UpdateViewByText(StringUtil::GetUIString(textID), anchor, kSeconds);
}

void FameProgress::OnClickShowTooltipUp(engine::SceneObject* anchor) { ExplainFame("FameRanking_Up_Point", anchor); }

void FameProgress::OnClickShowTooltipDown(engine::SceneObject* anchor) {
  ExplainFame("FameRanking_Stay_Point", anchor);
}

void FameProgress::HideTooltipFameRanking() { WidgetManager::Instance().Hide(TooltipMessage::kID); }
