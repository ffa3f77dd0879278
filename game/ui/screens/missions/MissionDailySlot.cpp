/*
 * Fills one row of the mission list and handles its two buttons. The row's data names only the
 * mission and its type, so UpdateSlot looks up the player's progress in MissionData on each update
 * and picks the button from it. Collecting is passed on to the open MissionCenterWidget, while the
 * shortcut button is handled here.
 */
#include "game/ui/screens/missions/MissionDailySlot.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/missions/MissionCenterWidget.h"
#include "schema/design/DailyMission.h"
#include "schema/design/Guide.h"
#include "schema/text/Quest.h"
#include "schema/wire/Common.h"
#include "schema/wire/DailyMission.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using engine::Label;
using engine::TextureWidget;
using Kivra::DailyMissionLineState;
using Kivra::Blueprint::QuestShortCutType;

static const engine::Declares<MissionDailySlot> declaredMissionDailySlot("MissionDailySlot", [](auto& type) {
  type.Operation("OnClickReward", &MissionDailySlot::OnClickReward);
  type.Operation("OnClickShortCut", &MissionDailySlot::OnClickShortCut);
});

// DailyMissionRef is declared before IsStar and so is set first. IsStar must read the ID through
// that member, because the parameter `line` has already been moved from.
DailyMissionData::DailyMissionData(int index, std::shared_ptr<Kivra::Blueprint::DailyMissionLine> line,
                                   std::string missionType)
    : DailyMissionRef(std::move(line)),
      MissionType(std::move(missionType)),
      IsStar(MissionCenterData::IsStarMission(DailyMissionRef->ID())) {
  // Index belongs to the base struct, so it cannot be set in the initializer list.
  Index = index;
}

// Data of another type makes the cast give null. The row then keeps its old look, and both click
// handlers do nothing.
void MissionDailySlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  dailyData = std::dynamic_pointer_cast<DailyMissionData>(cellData);
  if (dailyData) UpdateSlot();
}

void MissionDailySlot::UpdateSlot() {
  const MyAvatarData& me = Me();
  const auto& design = dailyData->DailyMissionRef;
  const auto* line = me.MissionData->FindLine(design->ID(), dailyData->MissionType);
  // Without a progress entry the row is left as it was, since nothing has been changed up to here.
  if (!line) return;

  object->At<TextureWidget>("Child/Icon")->texture =
      ResourceHelper::GetMissionCenterTexture(fmt::format("Daily{}", NameOf(design->Action())));
  auto texts = BlueprintExtensions::L10N(design);
  auto* title = object->At<Label>("Child/Title");
  title->text = texts->Title();
  title->color = dailyData->IsStar ? engine::Color{1, 0, 0, 1} : engine::Color::Black();
  object->At<Label>("Child/Desc")->text = texts->Desc();

  bool isOpen = line->LineState() == DailyMissionLineState::Opened,
       isClosed = line->LineState() == DailyMissionLineState::Closed;
  // Being done is worked out from the value and is separate from the state. A mission at 10 of 10
  // that is still Opened shows Collect, and once it is Closed it shows Checked instead of the
  // numbers. With a value of 12 and a goal of 10, a daily mission reads "10 / 10" and a permanent
  // one "12 / 10".
  bool isDone = line->LineValue() >= design->GoalValue();
  // The number shown for a permanent mission can be higher than its goal.
  int progress =
      dailyData->MissionType == "TotalMission" ? line->LineValue() : std::min(line->LineValue(), design->GoalValue());
  engine::SceneObject* state = object->At("Child/Rview");
  state->At<Label>("Label")->text =
      fmt::format("{} / {}", ToNumberString(progress), ToNumberString(design->GoalValue()));
  state->At("Label")->SetActive(!isClosed);
  state->At("Collect")->SetActive(isOpen && isDone);
  // An unfinished mission without a first shortcut shows neither button.
  state->At("ShortCut")->SetActive(isOpen && !isDone && design->ShortCut1() != QuestShortCutType::Undefined);
  state->At("Checked")->SetActive(isClosed);

  engine::SceneObject* lock = object->At("Child/LevelLock");
  // A player whose level equals the limit is no longer locked out.
  lock->SetActive(me.Level < design->LevLimit());
  lock->At<Label>("Label")->text = StringUtil::GetLevel(design->LevLimit());
  UpdateRewardView();
}

// Gathers the rewards in a list first, then deals them out to the cells that already exist in the
// scene. The order of the list is the order of the cells.
void MissionDailySlot::UpdateRewardView() {
  const auto& design = *dailyData->DailyMissionRef;
  std::vector<std::pair<std::shared_ptr<engine::Texture>, int>> rewards;
  for (TItem item : {TItem{TItemType::Coin, 0, design.Coin()}, TItem{TItemType::Crystal, 0, design.Crystal()},
                     TItem{TItemType::Heart, 0, design.Heart()}, TItem{TItemType::Exp, 0, design.Exp()}}) {
    // A reward with a count of 0 takes up no cell, so the following ones move up.
    if (item.count > 0) rewards.emplace_back(item.Picture(TItem::Pictures::Splendid), item.count);
  }
  for (const auto& ticket : design.Ticket()) {
    rewards.emplace_back(TItem{TItemType::Ticket, ticket->ItemRef(), ticket->Count()}.Picture(), ticket->Count());
  }
  if (design.Point() > 0) rewards.emplace_back(ResourceHelper::GetMissionCenterTexture("MissonPoint"), design.Point());

  engine::SceneObject* grid = object->At("Child/Rewards");
  engine::SceneObject* star = grid->At("star");
  std::size_t filled = 0;
  for (engine::SceneObject* cell : grid->Children()) {
    // The star lies among the cells but is no reward. It must not use up an entry, and it gets its
    // own visibility below.
    if (cell == star) continue;
    bool isFilled = filled < rewards.size();
    cell->SetActive(isFilled);
    if (!isFilled) continue;
    auto& [picture, count] = rewards[filled++];
    cell->At<TextureWidget>("Icon")->texture = picture;
    cell->At<Label>("Text")->text = ToNumberString(count);
  }
  star->SetActive(dailyData->IsStar);
  // Comes last, so that the layout is made after the cells and the star have been shown or hidden.
  grid->GetComponent<engine::Grid>()->Reposition();
}

void MissionDailySlot::OnClickReward() {
  if (!dailyData) return;
  // The lambda holds its own pointer to the mission, so it does not depend on what `dailyData`
  // points to later.
  WidgetManager::Instance().TryWith<MissionCenterWidget>(MissionCenterWidget::kID,
                                                         [row = dailyData](MissionCenterWidget* center) {
                                                           // Cleared before the call, because this click asks
                                                           // for a single reward and not for a run of GetAll.
                                                           center->IsGetAll = false;
                                                           center->OnClickLineReward(row->Index, row->MissionType);
                                                         });
}

void MissionDailySlot::OnClickShortCut() {
  if (!dailyData) return;
  // Copies what is needed first, because ChangeToBasicState() closes the screen that this row belongs to.
  auto design = dailyData->DailyMissionRef;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  QuestShortCutType first = design->ShortCut1();
  // These two shortcuts leave the current screen open. Any other first shortcut goes back to the
  // basic state before it is tried.
  bool staysHere = first == QuestShortCutType::DailyMission || first == QuestShortCutType::MissionInviteFriends;
  if (!staysHere) UIManager::Instance().ChangeToBasicState();
  // Tries the shortcuts in order and stops at the first that reports success. The message below
  // appears only if all three fail and the mission has a text for that case.
  for (QuestShortCutType way : {first, design->ShortCut2(), design->ShortCut3()}) {
    if (ShortCutHelper::DoShortCut(way, design->GotoId())) return;
  }
  if (!design->AlertMessage().empty()) {
    WidgetManager::Instance().Alert(engine::Vector3(place), AlertMessageType::Info, design->AlertMessage());
  }
}
