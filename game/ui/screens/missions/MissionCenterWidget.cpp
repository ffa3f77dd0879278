/*
 * Shows the daily, weekly and permanent missions and collects their rewards, singly or all in
 * turn. SetupView() is the common redraw: changes of the mission data, tab switches and finished
 * collections lead to it, and currentTab and totalType decide what it fills. Collecting all is a
 * loop through that redraw: IsShowAllRecive() finds what is still collectable and, while IsGetAll
 * is set, requests the first, whose answer redraws and so requests the next. The lock on the
 * mission data keeps a second collecting request from starting meanwhile.
 */
#include "game/ui/screens/missions/MissionCenterWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/MissionRequests.h"
#include "game/services/ImageDownloader.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/flyins/CounterMagnets.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/UIImageLight.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipRewardPreview.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/missions/MissionDailySlot.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/DailyMission.h"
#include "schema/wire/DailyMission.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <set>
#include <tuple>

using engine::Label;
using engine::SceneObject;
using Kivra::DailyMissionLineState;

static const engine::Declares<MissionCenterWidget, PopupBaseType1> declaredMissionCenterWidget(
    "MissionCenterWidget", [](auto& type) {
      type.Field("tabs", &MissionCenterWidget::tabs);
      type.Field("views", &MissionCenterWidget::views);
      type.Field("getAllBtn", &MissionCenterWidget::getAllBtn);
      type.Field("dailyGrid", &MissionCenterWidget::dailyGrid);
      type.Field("weeklyGrid", &MissionCenterWidget::weeklyGrid);
      type.Field("totalGrid", &MissionCenterWidget::totalGrid);
      type.Field("_dailyChallengeBanner", &MissionCenterWidget::_dailyChallengeBanner);
      type.Operation("OnClickTab", &MissionCenterWidget::OnClickTab);
      type.Operation("OnTotalClick", &MissionCenterWidget::OnTotalClick);
      type.Operation("GetAll", &MissionCenterWidget::GetAll);
      type.Operation("OnClickStepReward", &MissionCenterWidget::OnClickStepReward);
      type.Operation("OnPressBGOff", &MissionCenterWidget::OnPressBGOff);
      type.Operation("OnReleaseBGOff", &MissionCenterWidget::OnReleaseBGOff);
      type.Operation("OnClickClose", &MissionCenterWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MissionCenterWidget::OnClickClose);
    });

namespace {

// The type of the missions on each tab.
constexpr std::array<std::string_view, 4> kMissionOfTab = {"", "DailyMission", "WeekMission", "TotalMission"};
// Indexed by TotalType and compared with the design's Neaten() text, so both order and spelling
// matter. The number of a part must lie between 0 and 6.
constexpr std::array<std::string_view, 7> kTotalNames = {"Crop",  "Fruits", "Pasture", "Plant",
                                                         "Field", "Social", "Rests"};
constexpr engine::Color kSelectedOutline{218 / 255.f, 128 / 255.f, 0, 1},
    kOutline{42 / 255.f, 123 / 255.f, 67 / 255.f, 1};

MissionCenterData& Missions() { return *Me().MissionData; }

std::string MissionOf(int tab) { return std::string(kMissionOfTab[static_cast<std::size_t>(tab)]); }
// The position in the table is the tab: "WeekMission" stands at 2 and gives 2. An unknown type
// falls back to the permanent missions.
int TabOf(std::string_view missionType) {
  auto found = std::ranges::find(kMissionOfTab, missionType);
  return found == kMissionOfTab.end() ? MissionCenterWidget::TotalMission
                                      : static_cast<int>(found - kMissionOfTab.begin());
}
std::string_view NameOfTotal(TotalType part) { return kTotalNames[static_cast<std::size_t>(part)]; }

// The order of the missions in the list: those whose reward can be collected come first, those that need a higher level
// last.
enum class LineGroup { Collectable, InProgress, Collected, Locked };
// The order of the tests matters. A collected mission may still meet its goal, so Closed is tested
// first. A reached goal wins over the level limit, so a value of 5 for a goal of 5 is Collectable
// even below that level.
LineGroup GroupOf(const Kivra::DailyMissionLine& line, const Kivra::Blueprint::DailyMissionLine& design) {
  if (line.LineState() == DailyMissionLineState::Closed) return LineGroup::Collected;
  if (line.LineValue() >= design.GoalValue()) return LineGroup::Collectable;
  return Me().Level >= design.LevLimit() ? LineGroup::InProgress : LineGroup::Locked;
}

}  // namespace

void MissionCenterWidget::Start() { SetupViewTransform(object->At("Child")); }

void MissionCenterWidget::OnUpdateView() {
  // The first notification is skipped, because UpdateLevelGuide() draws the screen anyway.
  Missions().ChangedAt.Skip(1).Subscribe([this] { SetupView(); }).EndWith(whileShown);
  UpdateLevelGuide();
}

void MissionCenterWidget::OnBeginShrink() {
  // Ends a run of collecting all. Otherwise a redraw during closing, or the next opening, could
  // send another request.
  IsGetAll = false;
  countdown_.Clear();
  MainHUDWidget::SetDirtyNewIcon();
}

UIReuseGrid* MissionCenterWidget::GridOf(int tab) const {
  return (tab == DailyMission ? dailyGrid : tab == WeekMission ? weeklyGrid : totalGrid).Get();
}
SceneObject* MissionCenterWidget::ViewOf(int tab) const { return views->At(std::to_string(tab)); }

// -- Tabs.

void MissionCenterWidget::UpdateLevelGuide() {
  // Goes first, because it moves currentTab off the hidden tab before ChangeTab() draws it.
  UpdateTabActive();
  ChangeTab(currentTab);
}

// Hides the tab of the level guide, which is not offered in this screen.
void MissionCenterWidget::UpdateTabActive() {
  tabs->At(std::to_string(LevelGuide))->SetActive(false);
  if (currentTab == LevelGuide) currentTab = DailyMission;
}

void MissionCenterWidget::OnClickTab(SceneObject* tab) {
  if (int number = GUIUtil::NumberOf(*tab); number != currentTab) ChangeTab(number);
}

void MissionCenterWidget::ChangeTab(int tab) {
  GUIUtil::MarkChosen(*tabs, tab);
  // The run works on the list in view, so it ends with a switch. A redraw of the same tab, as
  // UpdateLevelGuide() asks for, lets it go on.
  if (tab != currentTab) IsGetAll = false;
  currentTab = tab;
  SetupView();
}

void MissionCenterWidget::SetupView() {
  for (SceneObject* view : views->Children()) view->SetActive(view->Name() == std::to_string(currentTab));
  if (currentTab == TotalMission) {
    UpdateTotal(totalType);
  } else {
    if (currentTab == DailyMission) UpdateDailyChallengeBanner();
    UpdateSlots(currentTab);
    UpdateStep(currentTab);
  }
  for (int tab : {DailyMission, WeekMission, TotalMission}) {
    tabs->At(std::to_string(tab))->At("New")->SetActive(Missions().IsNewMission(MissionOf(tab)));
  }
}

// -- The list of missions.

void MissionCenterWidget::UpdateSlots(int tab) {
  auto rows = ListRows(tab);
  GridOf(tab)->Fill(rows);
  // The grid must be filled by now: while collecting all, this sends the next request, and
  // OnClickLineReward() fetches the row from the grid by its index.
  IsShowAllRecive(rows);
  if (tab == TotalMission) return;
  countdown_.Clear();
  const auto* mission = Missions().Find(MissionOf(tab));
  if (mission && !mission->LineList().empty()) UpdateRefreshTimer(tab, *mission);
}

std::vector<MissionCenterWidget::Row> MissionCenterWidget::ListRows(int tab) const {
  struct Entry {
    std::tuple<LineGroup, int> place;
    std::shared_ptr<Kivra::Blueprint::DailyMissionLine> design;
  };
  std::vector<Entry> entries;
  const auto* mission = Missions().Find(MissionOf(tab));
  if (!mission) return {};
  for (const auto& line : mission->LineList()) {
    auto design = Designs().DailyMissionLine->Item(line->DailyMissionLineRef());
    if (!design) continue;
    bool isElsewhere = line->LineState() == DailyMissionLineState::Hide || design->Neaten() != NameOfTotal(totalType);
    // The permanent tab shows the chosen part alone and drops hidden lines. The other tabs keep
    // every line that has a design.
    if (tab == TotalMission && isElsewhere) continue;
    LineGroup group = GroupOf(*line, *design);
    // Locked missions are placed by the level they need, the others by Sort. A Collectable one
    // with Sort 30 thus precedes one InProgress with Sort 1, and locked ones for levels 8 and 12
    // follow in that order.
    entries.push_back({{group, group == LineGroup::Locked ? design->LevLimit() : design->Sort()}, design});
  }
  std::ranges::stable_sort(entries, {}, &Entry::place);
  std::vector<Row> rows;
  for (auto& entry : entries) {
    // The index must equal the row's position, since the grid is later asked for the row by it.
    rows.push_back(std::make_shared<DailyMissionData>(static_cast<int>(rows.size()), entry.design, MissionOf(tab)));
  }
  return rows;
}

// Only shows the time left. The missions are renewed elsewhere, also while this screen is closed.
void MissionCenterWidget::UpdateRefreshTimer(int tab, const Kivra::DailyMission& mission) {
  auto write = [label = engine::Ref(ViewOf(tab)->At<Label>("PointView/Label"))](engine::TimeSpan left) {
    if (label) label->text = StringUtil::GetShortTimeSpanString(std::max(left, engine::TimeSpan()));
  };
  Countdown(mission.ExpireAt(), 1, write, [write] { write({}); }).EndWith(countdown_);
}

// Gathers the rows whose reward can be collected now, and drives the run that GetAll() starts.
// With three such rows, GetAll() requests the first. After each success the redraw comes back here
// with two, one and then none, which clears IsGetAll and hides the button.
void MissionCenterWidget::IsShowAllRecive(const std::vector<Row>& rows) {
  canReceiveList.clear();
  for (const Row& row : rows) {
    const auto* line = Missions().FindLine(row->DailyMissionRef->ID(), row->MissionType);
    bool isOpen = line && line->LineState() == DailyMissionLineState::Opened;
    if (isOpen && line->LineValue() >= row->DailyMissionRef->GoalValue()) canReceiveList.push_back(row);
  }
  getAllBtn->SetActive(!canReceiveList.empty());
  if (canReceiveList.empty()) IsGetAll = false;
  if (IsGetAll) CollectFirst();
}

void MissionCenterWidget::GetAll() {
  if (canReceiveList.empty()) return;
  IsGetAll = true;
  CollectFirst();
}

void MissionCenterWidget::CollectFirst() {
  Row first = canReceiveList.front();
  OnClickLineReward(first->Index, first->MissionType);
}

// Collects the reward of one mission, after looking its state up again in the current data. On
// success the points go to PointEffect(). On failure the run of collecting all ends, so that the
// failed request is not repeated.
void MissionCenterWidget::OnClickLineReward(int index, const std::string& missionType) {
  auto row = std::dynamic_pointer_cast<DailyMissionData>(GridOf(TabOf(missionType))->GetItem(index));
  auto missions = Me().MissionData;
  // While the screen closes, it still offers what has been collected.
  const auto* line = row ? missions->FindLine(row->DailyMissionRef->ID(), missionType) : nullptr;
  // TryLock() comes last, so that a line refused for another reason does not leave the data locked
  // with no request to release it.
  if (!line || line->LineState() != DailyMissionLineState::Opened || !missions->TryLock()) return;
  // The lock is released ahead of the success handler, which may request the next reward at once
  // and needs it.
  NetworkHelper::SendDailyMissionLineRewardCollect(row->DailyMissionRef->ID(), {}, missionType)
      ->Unlock(missions)
      ->OnSuccess([row] {
        // Updates the screen that is open now, even if it was opened after the request. Otherwise it would go on
        // offering the reward.
        WidgetManager::Instance().TryWith<MissionCenterWidget>(
            [&](MissionCenterWidget* screen) { screen->PointEffect(row->DailyMissionRef->Point(), row->MissionType); });
      })
      ->OnFailure(object, [this](const std::string&) { IsGetAll = false; });
}

// Lets the new points fly to the total where that makes sense, and otherwise just redraws: while
// the screen is still opening, with no points, on another tab, or without a total label.
void MissionCenterWidget::PointEffect(int points, const std::string& missionType) {
  if (currentState == WidgetState::ExpandProgress) return SetupView();
  // The player may have closed the screen meanwhile, and the reward of a star mission leads to another screen.
  if (!IsExpanded()) return;
  int tab = TabOf(missionType);
  SceneObject* total = ViewOf(tab)->Find("PointView/Total/Label");
  if (points == 0 || tab != currentTab || !total) return SetupView();
  // The list changes at once, so that the collected row moves to its new place. The total and the
  // gauge are left to the redraw when the effect arrives.
  UpdateSlots(tab);
  auto* effect = FlyInEffect::Spawn<MagnetMission>("Magnet Mission");
  if (!effect) return SetupView();
  effect->value = ToNumberString(points);
  effect->SetItemTexture(ResourceHelper::GetMissionCenterTexture("MissonPoint"));
  effect->SetTargetTransform(total);
  // The screen may be gone or closing when the effect ends. Guarded() covers the first case and
  // IsExpanded() the second.
  effect->SetFinalizeHandler(engine::Guarded(this, [this] {
    if (IsExpanded()) SetupView();
  }));
}

// -- The gauge.

void MissionCenterWidget::UpdateStep(int tab) {
  const std::string missionType = MissionOf(tab);
  const auto* mission = Missions().Find(missionType);
  const auto& tables = Designs();
  auto type = tables.MissionType->Item(missionType);
  if (!mission || !type) return;
  std::vector<std::shared_ptr<Kivra::Blueprint::DailyMissionStep>> steps;
  int most = 0;
  for (const auto& [id, step] : tables.DailyMissionStep->Records()) {
    if (std::ranges::count(type->Step(), id) == 0) continue;
    steps.push_back(step);
    most = std::max(most, step->Point());
  }
  // Share of the gauge for a number of points, with the highest step as 1. With steps at 20, 50
  // and 100, 50 points give 0.5. Without steps the share is 0, which avoids a division by zero.
  auto partOf = [most](int points) { return most > 0 ? static_cast<float>(points) / static_cast<float>(most) : 0; };

  SceneObject* view = ViewOf(tab);
  view->At<engine::TextureWidget>("PointView/Total/Icon")->texture =
      ResourceHelper::GetMissionCenterTexture("MissonPoint");
  view->At<Label>("PointView/Total/Label")->text = ToNumberString(mission->MissionPoint());
  SceneObject* gauge = view->At("GaugeView");
  gauge->At<engine::ProgressBar>("Gauge")->SetValue(std::min(partOf(mission->MissionPoint()), 1.f));
  constexpr float kRoundEnd = 35;
  // The markers are spread over the bar less 35. A bar 535 wide leaves 500, and a step at half of
  // the points stands at 250.
  float length = gauge->At<engine::Widget>("Gauge/FG")->Width() - kRoundEnd;
  // Brings the last collected step to the numbering of the step IDs. With an offset of 10 and a
  // RewardedStepRef of 2 this gives 12: steps up to ID 12 are checked off, and 13 is next.
  int collected = mission->RewardedStepRef() + MissionCenterData::GetStepId(missionType);
  std::size_t place = 0;
  for (SceneObject* marker : gauge->At("Lines")->Children()) {
    // Markers left over when there are fewer steps are hidden and skipped, which also keeps the
    // index into steps in range.
    marker->SetActive(place < steps.size());
    if (!marker->IsActiveSelf()) continue;
    const auto& step = *steps[place++];
    bool isReached = mission->MissionPoint() >= step.Point(), isCollected = collected >= step.ID();
    marker->SetLocalPosition({length * partOf(step.Point()), 0, 0});
    marker->At<Label>("Label")->text = ToNumberString(step.Point());
    marker->At("Reward/BG")->SetActive(isReached);
    marker->At("Reward/BG_Off")->SetActive(!isReached);
    marker->At("Check")->SetActive(isCollected);
    SceneObject* icon = marker->At("Reward/Icon");
    icon->SetLocalScale({1, 1, 1});
    // Of the steps reached, only the next one to collect pulses.
    icon->GetComponent<engine::ScaleTween>()->SetEnabled(isReached && collected + 1 == step.ID());
    auto* glow = icon->GetComponent<UIImageLight>();
    glow->SetEnabled(isReached || isCollected);
    glow->SetIsAnim(!isCollected);
    if (isCollected) glow->SetShadowDistance({2, 2});
  }
}

void MissionCenterWidget::OnClickStepReward(SceneObject* marker) {
  int step = GUIUtil::NumberOf(*marker);
  std::string missionType = MissionOf(currentTab == DailyMission ? DailyMission : WeekMission);
  auto missions = Me().MissionData;
  const auto* mission = missions->Find(missionType);
  // Steps are collected in order: after step 2 only step 3 is accepted.
  if (!mission || step != mission->RewardedStepRef() + 1) return;
  if (!Designs().DailyMissionStep->Item(step) || !missions->TryLock()) return;
  NetworkHelper::SendDailyMissionStepRewardCollect(step, GUIUtil::UIWorldToUIScreenPoint(marker->Position()),
                                                   missionType)
      ->Unlock(missions);
}

void MissionCenterWidget::OnPressBGOff(SceneObject* marker) {
  std::string missionType = MissionOf(currentTab == DailyMission ? DailyMission : WeekMission);
  int id = GUIUtil::NumberOf(*marker) + MissionCenterData::GetStepId(missionType);
  auto step = Designs().DailyMissionStep->Item(id);
  // A preview that is already open is left as it is.
  if (!step || WidgetManager::Instance().IsActive(TooltipRewardPreview::kID)) return;
  auto* preview = WidgetManager::Instance().Show<TooltipRewardPreview>();
  if (!preview) return;
  preview->Coin = step->Coin();
  preview->Heart = step->Heart();
  preview->Crystal = step->Crystal();
  preview->TicketReward = step->Ticket();
  preview->UpdateView(marker);
}

void MissionCenterWidget::OnReleaseBGOff() { WidgetManager::Instance().Hide(TooltipRewardPreview::kID); }

// -- The permanent missions, grouped by part of the game.

void MissionCenterWidget::OnTotalClick(SceneObject* button) {
  auto part = static_cast<TotalType>(GUIUtil::NumberOf(*button));
  if (part != totalType) UpdateTotal(part);
}

void MissionCenterWidget::UpdateTotal(TotalType part) {
  SetTotalNew();
  // Deselecting goes first. On a redraw both parts are the same, and the other order would leave
  // the button unselected.
  SetSelect(totalType, false);
  SetSelect(part, true);
  // Compared before totalType changes. In turn totalType is set before UpdateSlots(), because
  // ListRows() filters by it.
  if (part != totalType) IsGetAll = false;
  totalType = part;
  UpdateSlots(TotalMission);
}

void MissionCenterWidget::SetSelect(TotalType part, bool isSelected) {
  SceneObject* button = ViewOf(TotalMission)->At("Grid")->At(std::to_string(static_cast<int>(part)));
  button->At("SelectBG")->SetActive(isSelected);
  button->At("BG")->SetActive(!isSelected);
  button->At<Label>("Text")->effectColor = isSelected ? kSelectedOutline : kOutline;
}

// Marks each part of the game that has a finished, uncollected mission. The rows hold just the
// part in view, so this goes through the whole mission data.
void MissionCenterWidget::SetTotalNew() {
  std::set<std::string> finished;
  if (const auto* mission = Missions().Find(MissionOf(TotalMission))) {
    for (const auto& line : mission->LineList()) {
      auto design = Designs().DailyMissionLine->Item(line->DailyMissionLineRef());
      bool isOpen = design && line->LineState() == DailyMissionLineState::Opened;
      if (isOpen && line->LineValue() >= design->GoalValue()) finished.insert(design->Neaten());
    }
  }
  for (SceneObject* button : ViewOf(TotalMission)->At("Grid")->Children()) {
    auto part = static_cast<TotalType>(GUIUtil::NumberOf(*button));
    button->At("New")->SetActive(finished.contains(std::string(NameOfTotal(part))));
  }
}

// -- The banner.

void MissionCenterWidget::UpdateDailyChallengeBanner() {
  constexpr std::string_view kAddress = "DailyChallengeBanner";
  std::string address = StringUtil::GetUIString(kAddress);
  // Getting the key itself back counts as having no address, and the banner stays as it is.
  if (address == kAddress) return;
  auto show = [banner = _dailyChallengeBanner](const std::shared_ptr<engine::Texture>& texture) {
    if (banner && texture) banner->texture = texture;
  };
  GameManager::Tools->imageDownloader->Download(address, ImageDownloader::Answer::New(object)->OnLive(show), false,
                                                true);
}
