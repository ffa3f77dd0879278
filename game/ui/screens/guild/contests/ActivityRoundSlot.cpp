/*
 * Shows one contest round in a list row and adapts the round's wire record to the interface the
 * row reads. Start connects the button and the icons once; UpdateData then stores the row's round
 * and redraws everything from it. The press handlers read that stored round at the time of the
 * press, so they follow the row when it is reused for another round. What is visible depends on
 * the round's status and on the server's clock.
 */
#include "game/ui/screens/guild/contests/ActivityRoundSlot.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/ServerTime.h"
#include "game/text/DateFormat.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/guild/contests/ActivityAwardWidget.h"
#include "schema/wire/Activity.h"

using Kivra::ActivityStatus;

static const engine::DeclaresRecord<ActivityRoundSlot::IconData> declaredIconData("IconData", [](auto& type) {
  using Icon = ActivityRoundSlot::IconData;
  type.Field("eventTrigger", &Icon::eventTrigger);
  type.Field("iconTexture", &Icon::iconTexture);
  type.Field("boxCollider2D", &Icon::boxCollider2D);
});
static const engine::Declares<ActivityRoundSlot, UIReuseScrollViewCell> declaredActivityRoundSlot(
    "ActivityRoundSlot", [](auto& type) {
      type.Field("iconData", &ActivityRoundSlot::iconData);
      type.Field("frame", &ActivityRoundSlot::frame);
      type.Field("timeLabel", &ActivityRoundSlot::timeLabel);
      type.Field("specificLabel", &ActivityRoundSlot::specificLabel);
      type.Field("checkButtonObject", &ActivityRoundSlot::checkButtonObject);
      type.Field("checkButton", &ActivityRoundSlot::checkButton);
      type.Field("buttonLabel", &ActivityRoundSlot::buttonLabel);
    });

ActivityRoundData::ActivityRoundData(int index, std::shared_ptr<Kivra::Round> round)
    : BaseActivityRoundData(index), Round(std::move(round)) {}

engine::DateTime ActivityRoundData::GetStartTime() const { return Round->StartTime(); }
ActivityStatus ActivityRoundData::GetStatus() const { return Round->Status(); }
std::vector<std::shared_ptr<Kivra::RoundDetail>> ActivityRoundData::GetRoundDetails() const {
  return Round->RoundDetails();
}
std::vector<std::shared_ptr<Kivra::ActivityRewardInConf>> ActivityRoundData::GetRewards() const {
  return Round->Rewards();
}
void ActivityRoundData::OnCheckButtonClick() {
  ActivityAwardWidget::Open(GetRewards(), StringUtil::GetUIString("Alliance_Ranking_10"));
}

void ActivityRoundSlot::Start() {
  checkButton->onClick.Add([this] { OnClickCheck(); });
  buttonLabel->text = StringUtil::GetUIString("Alliance_Ranking_08");
  for (const IconData& icon : iconData) {
    // The handler keeps this object and not the loop's reference; ShowTip later reads the icon's
    // number from it.
    engine::SceneObject* shown = icon.iconTexture->object;
    icon.eventTrigger->onPress.Add([this, shown] { ShowTip(shown); });
    icon.eventTrigger->onRelease.Add([] { TItem::HideTooltip(true); });
  }
}

void ActivityRoundSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // A failed cast also clears the stored round, so that later presses find nothing to act on.
  activityRound = std::dynamic_pointer_cast<BaseActivityRoundData>(cellData);
  if (!activityRound) return;
  engine::DateTime start = activityRound->GetStartTime();
  ActivityStatus status = activityRound->GetStatus();
  bool hasBegun = start < ServerNow();
  // The other frame needs both conditions: a row with index 0 whose round has not begun keeps the
  // plain one.
  frame->spriteName = activityRound->Index == 0 && hasBegun ? "Raft_Boxbg02_new01" : "Raft_Boxbg02";
  timeLabel->text = FormatDate(start, "yyyy-MM-dd");
  specificLabel->text = FormatDate(start, "HH:mm:ss");
  // The status alone is not enough. A round marked Ongoing whose start still lies ahead by the
  // server's clock shows its date and no button.
  checkButtonObject->SetActive(status == ActivityStatus::Ongoing && hasBegun);
  timeLabel->object->SetActive(status == ActivityStatus::PreStarted || !hasBegun);
  ShowIcons();
}

void ActivityRoundSlot::ShowIcons() const {
  auto details = activityRound->GetRoundDetails();
  // The loop runs over the icons, not the details, so that icons left over from a reused row are
  // hidden. With three icons and two details the third is switched off; details beyond the last
  // icon are not shown.
  for (std::size_t i = 0; i < iconData.size(); i++) {
    const IconData& icon = iconData[i];
    icon.iconTexture->object->SetActive(i < details.size());
    if (i >= details.size()) continue;
    bool isRevealed = details[i]->ShowDate() < ServerNow();
    icon.iconTexture->texture = isRevealed ? ResourceHelper::GetStuffIconTextureById(details[i]->StuffRef())
                                           : ResourceHelper::GetItemIconTextureByName("Undetermined_Icon_01");
    // The collider follows the reveal because ShowTip does not check the date itself; an enabled
    // collider would let a press name goods that are still secret.
    icon.boxCollider2D->SetEnabled(isRevealed);
  }
}

void ActivityRoundSlot::ShowTip(engine::SceneObject* icon) const {
  // Numbers start at 1 and the details at 0, so icon "2" reads details[1]. A negative number turns
  // into a huge unsigned one and fails the upper bound.
  auto number = static_cast<std::size_t>(GUIUtil::NumberOf(*icon));
  // The decltype is not evaluated, so without a round this gives an empty list and the check below
  // returns.
  auto details = activityRound ? activityRound->GetRoundDetails() : decltype(activityRound->GetRoundDetails())();
  if (number < 1 || number > details.size()) return;
  TItem{TItemType::Stuff, details[number - 1]->StuffRef(), 0}.ShowTooltip(icon, {.offersShortCut = true});
}

void ActivityRoundSlot::OnClickCheck() {
  if (activityRound) activityRound->OnCheckButtonClick();
}
