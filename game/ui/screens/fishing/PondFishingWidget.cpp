/*
 * Shows the town's contest, the contests elsewhere and the player's grade, and sends what the
 * player decides there to the servers. OnUpdateView() is the full redraw: it empties timers_, then
 * lets the chosen tab build its page and register its own countdowns and subscriptions there.
 * Clicks only send requests; the screen learns the outcome from the observed town data or from a
 * guarded callback and then redraws. Start() has to run first, since the other methods find their
 * parts through the view transform and the wait panel it sets up.
 */
#include "game/ui/screens/fishing/PondFishingWidget.h"

#include "engine/math/Random.h"
#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenComponent.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/fishing/UIStateFishingFloatThrow.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/flyins/MagnetFish.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/fishing/PondFishingSlots.h"
#include "game/ui/screens/fishing/PondWeight.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/Crowns.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/Pond.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Constant.h"
#include "schema/design/Fish.h"
#include "schema/wire/Fish.h"
#include "schema/wire/PondFishing.h"

#include <fmt/format.h>

using engine::DateTime;
using engine::Label;
using engine::TimeSpan;
using StringUtil::GetUIString;

static const engine::Declares<PondFishingWidget, PopupBaseType1> declaredPondFishingWidget(
    "PondFishingWidget", [](auto& type) {
      using Widget = PondFishingWidget;
      type.Field("rankSlotPrefab", &Widget::rankSlotPrefab);
      type.Field("contestSlotPrefab", &Widget::contestSlotPrefab);
      type.Field("rewardEnabler", &Widget::rewardEnabler);
      type.Operation("OnClickCurrentContestTab", &Widget::OnClickCurrentContestTab);
      type.Operation("OnClickOthersContestTab", &Widget::OnClickOthersContestTab);
      type.Operation("OnClickPondFishingGradeTab", &Widget::OnClickPondFishingGradeTab);
      type.Operation("OnClickStart", &Widget::OnClickStart);
      type.Operation("OnClickJoin", &Widget::OnClickJoin);
      type.Operation("OnClickReward", &Widget::OnClickReward);
      type.Operation("OnClickRandomBox", &Widget::OnClickRandomBox);
      type.Operation("OnClickSkipCoolTime", &Widget::OnClickSkipCoolTime);
      type.Operation("OnClickClose", &Widget::OnClickClose);
      // Going back runs the same handler as closing, so both wait for IsExpanded() and both choose
      // between leaving the view and hiding.
      type.Operation("OnNavigateBack", &Widget::OnClickClose);
    });

namespace {

// Needs a loaded town with pond data, as neither pointer is checked here.
PondFishingData& TownsPond() { return *DataManager::Instance().Town->PondFishing; }

int MostPlayers() { return ConstantOf(Kivra::Blueprint::ConstantType::PondFishingPlayerCountMax); }

// With a last update at 12:00 and a cool time of 30 minutes the result is 12:30. The shown waiting
// time and the price for skipping it both start from this value, so they agree.
DateTime NextTokenAt(const Kivra::AvatarPondFishing& tokens) {
  return tokens.TokenLastUpdateAt() + BlueprintStorage::Const.PondFishingTokenCoolTime;
}

// Slot has to sit on the root object of the template, because the component is looked up there and
// not among the children. The row gets its place only when ArrangeRows() runs.
template <class Slot>
Slot* AddRow(const engine::Template& original, const engine::Grid& rows, std::string name) {
  engine::SceneObject* row = engine::SceneObject::Instantiate(original.Root(), rows.object);
  row->SetName(std::move(name));
  return row->GetComponent<Slot>();
}

// The grid is laid out before the scroll view moves, so that the view works with the new places of
// the rows.
void ArrangeRows(engine::Grid& rows, bool fromStart) {
  rows.Reposition();
  auto* view = rows.GetComponentInParent<engine::ScrollView>(true);
  fromStart ? view->ResetPosition() : view->UpdatePosition();
}

// Turns the camera to the pond. Walks the player to its bank, unless they are up on the hill.
void WalkToPond() {
  constexpr float kHill = 3.9f;
  constexpr engine::Vector2 kBank(-80, -45);
  // Indoors nothing happens at all, not even the turn of the camera.
  if (!DataManager::Instance().IsOutdoor()) return;
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  if (player && player->currentHeight < kHill) {
    // Each axis is shifted on its own, so the target lies between -81.5 and -78.5 in x and between
    // -46.5 and -43.5 in y, and players don't all head for one point.
    engine::Vector2 shift(engine::RandomRange(-1.5f, 1.5f), engine::RandomRange(-1.5f, 1.5f));
    player->MoveTo(MathFunctions::GetRayCastPhysicPosByLogicPos(kBank + shift, LayerDef::maskForGroundHeight));
  }
  // From here on only the camera is concerned. It turns even if the player has not been sent
  // walking, provided that the scene has a ground with a pond.
  Ground* ground = GameManager::Scene ? GameManager::Scene->GetGround() : nullptr;
  CameraController* camera = GameManager::Scene ? GameManager::Scene->CameraController.Get() : nullptr;
  if (!ground || !ground->pond || !camera) return;
  // Without a child of this name the position of the pond object itself is used.
  engine::SceneObject* water = ground->pond->object->Find("TouchCollider");
  camera->SetLookAtGround((water ? water : ground->pond->object)->Position());
  camera->SetZoomRate(2);
}

}  // namespace

void PondFishingWidget::Start() {
  waitPanel = object->At<TWaitPanel>("Child/Others/WaitPanel");
  // Has to come before ShowPage(), which finds the pages through the view transform.
  SetupViewTransform(object->At("Child"));
  // An empty name matches none of the pages, so all four stay hidden until OnUpdateView() chooses
  // one.
  ShowPage("");
  // Tied to the widget and not to timers_, so it survives the redraws and a reward is noticed on
  // whichever tab is open.
  TownsPond().RewardToldAt.Skip(1).Subscribe([this] { UpdateRewardInfo(); }).EndWith(this);
}

void PondFishingWidget::ShowPart(std::string_view path, bool isShown) const {
  viewTransform->At(path)->SetActive(isShown);
}

// The pages exclude one another: showing one hides the other three, and a name outside this list
// hides them all.
void PondFishingWidget::ShowPage(std::string_view shown) const {
  for (std::string_view page : {"Current", "Others", "Rank", "Grade"}) ShowPart(page, page == shown);
}

void PondFishingWidget::Write(std::string_view path, std::string text) const {
  viewTransform->At<Label>(path)->text = std::move(text);
}

void PondFishingWidget::OnUpdateView() {
  // Without this each redraw would leave the countdowns and subscriptions of the last one running
  // beside the new ones, and they would multiply.
  timers_.Clear();
  // Other towns' contests are offered only in the player's own town. The grid is laid out again
  // afterwards to close the gap.
  ShowPart("Tabs/1", DataManager::Instance().IsInMyTown());
  viewTransform->At<engine::Grid>("Tabs")->Reposition();
  // The field is public, so it may hold another number. A value such as 7 falls back to the
  // current contest.
  if (startTab != kOtherContests && startTab != kGrade) startTab = kCurrentContest;
  GUIUtil::MarkChosen(*viewTransform->At("Tabs"), startTab);
  if (startTab == kCurrentContest) ShowCurrentContest();
  if (startTab == kOtherContests) ShowOtherContests();
  if (startTab == kGrade) ShowGrade();
}

// Redraws even if this tab is already open. UpdateRewardInfo() depends on that when a reward
// arrives while the player looks at the contest.
void PondFishingWidget::ChangeTab(std::int32_t tab) {
  startTab = tab;
  OnUpdateView();
}

void PondFishingWidget::OnClickOthersContestTab() {
  if (DataManager::Instance().IsInMyTown()) ChangeTab(kOtherContests);
}

void PondFishingWidget::UpdateRewardInfo() { ChangeTab(kCurrentContest); }

// -- The town's contest.

void PondFishingWidget::ShowCurrentContest() {
  const PondFishingData& pond = TownsPond();
  // The order matters: a waiting reward goes before the ranking, and the ranking is only for those
  // who have joined. Everyone else gets the info page.
  if (pond.JoinState.Value() == PondFishingContestJoinState::HasReward) {
    ShowReward();
  } else if (pond.IsStarted() && pond.IsJoined(DataManager::Instance().MyAvatarID)) {
    ShowRanks();
  } else {
    ShowInfo();
  }
  // Needed after each of the three pages, because OnUpdateView() has dropped the earlier
  // subscriptions.
  FollowContest();
}

// Updates the screen after each change of the town's contest.
void PondFishingWidget::FollowContest() {
  auto showSoon = [this] {
    // Waits until all changes of the servers' message are in the data.
    engine::Timer(0).Subscribe([this] { OnUpdateView(); }).EndWith(timers_);
  };
  const auto& contest = TownsPond().Contest;
  // One subscription notices that the contest is replaced or removed, the other that the same
  // contest has changed. After a replacement the redraw subscribes to the new object.
  contest.Skip(1).Subscribe(showSoon).EndWith(timers_);
  if (contest.Value()) contest.Value()->UpdatedAt.Skip(1).Subscribe(showSoon).EndWith(timers_);
}

void PondFishingWidget::ShowInfo() {
  const PondFishingData& pond = TownsPond();
  const auto& contest = pond.Contest.Value();
  // The greyed join button is the default for a player in another town, whether there is no
  // contest, no free place or no token yet.
  std::string_view button = "ButtonJoinOff", text;
  bool isWaiting = false, canJoin = false;
  if (DataManager::Instance().IsInMyTown()) {
    // Without a contest, or once the next opening time has passed, the player isn't waiting and
    // may start one.
    isWaiting = contest && contest->WillNextOpenAt > ServerNow();
    // The empty name matches none of the four buttons in the loop below, so only the time is shown
    // during the wait.
    button = isWaiting ? "" : "ButtonOn";
    text = isWaiting ? "PondFishing_Wait" : "PondFishing_BeforeStart";
  } else if (!pond.IsStarted()) {
    text = "PondFishing_NoContestInCurrentTown";
  } else if (std::ssize(contest->PlayerList) >= MostPlayers()) {
    text = "PondFishing_ParticipantsFull";
  } else {
    canJoin = true;
    text = "PondFishing_Started";
  }

  ShowPage("Current");
  ShowPart("Current/Reward", false);
  ShowPart("Current/NonReward", true);
  for (std::string_view one : {"ButtonOn", "ButtonOff", "ButtonJoin", "ButtonJoinOff"})
    ShowPart(fmt::format("Current/NonReward/{}", one), one == button);
  ShowPart("Current/NonReward/Time", isWaiting);
  ShowPart("Current/Desc1", false);
  ShowPart("Current/Desc2", true);
  Write("Current/Desc2", GetUIString(text));
  // The contest can't be null here, because isWaiting is true only if it exists.
  if (isWaiting) ShowOpeningTime(contest->WillNextOpenAt);
  if (canJoin) AwaitClose();
  // Has to follow the loop over the buttons. The loop shows ButtonJoinOff even if joining is
  // possible, and ShowTokens() then replaces it with ButtonJoin if the player has a token.
  FollowTokens(canJoin);
}

void PondFishingWidget::ShowOpeningTime(DateTime nextOpenAt) {
  auto show = [this](TimeSpan left) { Write("Current/NonReward/Time/Label", StringUtil::GetFullTimeSpanString(left)); };
  // At the end the whole view is redrawn, and as the opening time is no longer ahead, ShowInfo()
  // replaces the countdown with the start button.
  Countdown(nextOpenAt, 1, show, [this] { OnUpdateView(); }).EndWith(timers_);
}

void PondFishingWidget::AwaitClose() {
  auto close = [this] {
    // Read when the countdown ends and not when it begins, so a player who joins in between still
    // counts as having taken part. Those who didn't join are led to the other contests.
    bool hasTakenPart = TownsPond().JoinState.Value() != PondFishingContestJoinState::NotJoined;
    ChangeTab(hasTakenPart ? kCurrentContest : kOtherContests);
  };
  // Callers must make sure that there is a contest. Nothing is drawn while the time runs, so the
  // step function is empty.
  Countdown(TownsPond().Contest.Value()->WillCloseAt, 1, [](TimeSpan) {}, close).EndWith(timers_);
}

void PondFishingWidget::FollowTokens(bool canJoin) {
  // Drawn once at once, as the timer below fires for the first time only after a second. canJoin
  // stays as it was at this redraw; a change of the contest leads to a new one.
  ShowTokens(canJoin);
  engine::Timer(1, 1).Subscribe([this, canJoin] { ShowTokens(canJoin); }).EndWith(timers_);
}

void PondFishingWidget::ShowTokens(bool canJoin) const {
  auto tokens = Me().UpdatePondFishingToken();
  std::int32_t count = tokens ? tokens->TokenCount() : 0, most = BlueprintStorage::Const.MaxPondFishingTokenCount;
  ShowPart("Current/JoinCount", tokens != nullptr);
  // If joining isn't possible, the button chosen by ShowInfo() must stay as it is, even if the
  // player has tokens.
  if (canJoin) {
    ShowPart("Current/NonReward/ButtonJoin", count > 0);
    ShowPart("Current/NonReward/ButtonJoinOff", count == 0);
  }
  // The buttons are settled before this return, so a player without token data still sees the
  // greyed one.
  if (!tokens) return;
  Write("Current/JoinCount/Count", fmt::format("{}/{}", count, most));
  WidgetExtensions::SetFulfilled(viewTransform->At<Label>("Current/JoinCount/Count"), count > 0);
  // With 2 of 5 tokens this shows the time until the next one, with 5 of 5 the text that no more
  // are gathered.
  Write("Current/JoinCount/Time/Label", count < most
                                            ? StringUtil::GetShortTimeSpanString(NextTokenAt(*tokens) - ServerNow())
                                            : GetUIString("PondFishing_MaxTokenCount"));
  // Skipping the wait is offered only to a player with no token left, so at 1/5 the price is
  // hidden though time still runs.
  ShowPart("Current/JoinCount/Crystal", count == 0);
  Write("Current/JoinCount/Crystal/Value",
        ToNumberString(DataHelper::CalcCrystalOnSkipPondFishingTokenWaiting(NextTokenAt(*tokens))));
}

void PondFishingWidget::ShowRanks() {
  constexpr int kPodium = 3;
  // Has to be read before ShowPage() turns the page on, or it would always be false and the list
  // would never start at its top.
  bool isNew = !viewTransform->At("Rank")->IsActiveSelf();
  ShowPage("Rank");
  const auto& players = TownsPond().Contest.Value()->PlayerList;
  auto* rows = viewTransform->At<engine::Grid>("Rank/View/Grid");
  rows->sorting = engine::Grid::Sorting::Custom;
  // Compares the ranks as numbers. The names of the rows are player numbers and say nothing about
  // the order.
  rows->comesBefore = [](engine::SceneObject* one, engine::SceneObject* other) {
    return one->GetComponent<PondFishingRankSlot>()->Rank() < other->GetComponent<PondFishingRankSlot>()->Rank();
  };
  TransformExtensions::RemoveChildren(rows->object);
  int position = 0;
  // The players are ranked in the order of the list, from 1 on, and are not sorted here.
  for (const auto& player : players) {
    auto* row = AddRow<PondFishingRankSlot>(*rankSlotPrefab, *rows, std::to_string(player->PlayerID.Value()));
    row->SetupSlot(*player, ++position);
  }
  // Fills the podium up to three rows. With two players position is 2, so one row named "empty2"
  // is added with rank 3; with three or more players none is added.
  while (position < kPodium) {
    auto* row = AddRow<PondFishingRankSlot>(*rankSlotPrefab, *rows, fmt::format("empty{}", position));
    row->SetupEmptySlot(++position);
  }
  ArrangeRows(*rows, isNew);  // after a rival's catch the list stays where the player has scrolled it
  Write("Rank/Participants/Info", players.empty() ? "-" : fmt::format("{}/{}", players.size(), MostPlayers()));
  AwaitClose();
}

void PondFishingWidget::ShowReward() {
  const auto& reward = TownsPond().Reward;
  // The join state can announce a reward that isn't in the data. The page then stays as it was,
  // and the caller still follows the contest, so a later change draws it.
  if (!reward) return;
  MagnetFish::HideAll();
  ShowPage("Current");
  ShowPart("Current/Reward", true);
  ShowPart("Current/NonReward", false);
  ShowPart("Current/JoinCount", false);
  std::string rank = ToNumberString(reward->Rank());
  Write("Current/Reward/Rank", GetUIString("PondFishing_Rank", rank));
  ShowCrown(*viewTransform->At("Current/Reward/Crown"), reward->Rank());

  constexpr float kBesideExp = -100;
  bool hasExp = reward->RewardExp() > 0;
  ShowPart("Current/Reward/RewardExp", hasExp);
  // The fame moves 100 units to the left if experience is shown beside it, and otherwise stands in
  // the middle.
  viewTransform->At("Current/Reward/RewardFame")->SetLocalPosition({hasExp ? kBesideExp : 0, 0, 0});
  if (hasExp) {
    viewTransform->At<engine::TextureWidget>("Current/Reward/RewardExp/Icon")->texture =
        ResourceHelper::GetItemIconTextureByName("Exp");
    Write("Current/Reward/RewardExp/Count", ToNumberString(reward->RewardExp()));
  }
  Write("Current/Reward/RewardFame/Count", ToNumberString(reward->RewardFame()));
  Write("Current/Reward/Desc", GetUIString("PondFishing_Congrats", rank));
  ShowPart("Current/Desc2", false);
  ShowPart("Current/Desc1", true);
  Write("Current/Desc1", GetUIString("PondFishing_RewardDesc"));
  // OnClickReward() disables the button, so it has to be enabled here for another try after a
  // refused request.
  rewardEnabler->enableButton = true;
}

// -- Other towns' contests.

void PondFishingWidget::ShowOtherContests() {
  ShowPage("Others");
  const auto& paper = DataManager::Instance().GameSession->FishingPaper;
  if (paper && paper->ExpireAt >= ServerNow()) {
    waitPanel->Stop();
  } else if (!waitPanel->IsPlaying()) {
    // Must play before the request is sent, because UpdatePondFishingInfo() ignores the end of a
    // request if the panel isn't playing.
    waitPanel->Play();
    auto end = engine::Guarded(this, [this] { UpdatePondFishingInfo(); });
    NetworkHelper::SendPondFishingContestPaper()->Releasing(NetworkHelper::Guard(end));
  }
  // Doesn't wait for the answer: contests of an expired paper that are still open are listed in
  // the meantime.
  FillPaper();
}

void PondFishingWidget::FillPaper() {
  auto* rows = viewTransform->At<engine::Grid>("Others/View/Grid");
  TransformExtensions::RemoveChildren(rows->object);
  int count = 0;
  if (const auto& paper = DataManager::Instance().GameSession->FishingPaper) {
    for (const auto& item : paper->Items) {
      // A paper may outlast some of its contests. Only listed ones raise the count, so if the
      // second of three has closed, the rows are named 0 and 1.
      if (item->WillCloseAt() < ServerNow()) continue;
      AddRow<PondFishingSlot>(*contestSlotPrefab, *rows, std::to_string(count++))->Setup(item);
    }
  }
  // An empty list means that there are no contests only when no request is running, since its
  // answer may still bring some.
  ShowPart("Others/Label", count == 0 && !waitPanel->IsPlaying());
  ArrangeRows(*rows, true);
}

// Called when the request for other towns' contests has ended, also after a failure. Must not send it again, or failing
// requests would follow one another without end.
void PondFishingWidget::UpdatePondFishingInfo() {
  if (!waitPanel->IsPlaying()) return;
  // Must come before FillPaper(), which keeps the label for an empty list hidden while the panel
  // plays.
  waitPanel->Stop();
  // If the player has changed tabs, the list is left alone and is filled when they return.
  if (startTab == kOtherContests) FillPaper();
}

// -- The player's grade.

void PondFishingWidget::ShowGrade() {
  ShowPage("Grade");
  const auto& grades = Designs().FishingGrade;
  auto grade = grades->Item(Me().GetFishingGrade());
  if (!grade) return;
  Write("Grade/Ribbon/Title", fmt::format("{} {}", GetUIString("PondFishing_GradeTitle"),
                                          GetUIString("PondFishing_Grade", std::to_string(grade->Grade()))));
  auto describe = [this](const std::string& part, const Kivra::Blueprint::FishingGrade& one) {
    // The time from the cast until the fish is landed. With 2 seconds to cast, 3.5 to nibble and
    // 1.25 to pull, the label shows 6.75.
    float seconds = UIStateFishingFloatThrow::kSecondsToCast + one.FishNibbleTime() + one.FishPullTime();
    Write(part + "/Level", StringUtil::GetLevel(one.Grade()));
    Write(part + "/Label", ToNumberString(seconds, "0.##") + GetUIString("Time_Sec"));
  };
  // A missing next grade marks the highest one, which gets a single description instead of a
  // comparison and a gauge.
  auto next = grades->Item(grade->Grade() + 1);
  ShowPart("Grade/Level", next != nullptr);
  ShowPart("Grade/MaxLevel", next == nullptr);
  if (next) {
    describe("Grade/Level/Before", *grade);
    describe("Grade/Level/After", *next);
    ShowGradeGauge(*grade);
  } else {
    describe("Grade/MaxLevel/Level", *grade);
  }

  // Collecting a reward locks the pond data. This redraws the tab when the lock changes, so the
  // box can be enabled again.
  TownsPond().Lock.Skip(1).Subscribe([this] { OnUpdateView(); }).EndWith(timers_);
  std::int32_t tickets = Me().GetUncollectedFishingGradeRewardTicketCount();
  Write("Grade/RandomBox/Count", ToNumberString(tickets));
  viewTransform->At<TButtonEnabler>("Grade/RandomBox")->enableButton = tickets > 0 && !TownsPond().IsLocked();
  auto* shaking = viewTransform->At<engine::TweenComponent>("Grade/RandomBox/Box");
  // The box shakes as long as there are tickets. Otherwise it is put back to its first position
  // before the tween is turned off, or it could stop askew.
  if (tickets > 0) return shaking->PlayForward();
  shaking->ResetToBeginning();
  shaking->SetEnabled(false);
}

void PondFishingWidget::ShowGradeGauge(const Kivra::Blueprint::FishingGrade& grade) {
  constexpr int kSteps = 5;
  constexpr float kGaugeWidth = 482;
  const auto& mine = Me().FishingGrade;
  std::int32_t size = mine ? mine->Size() : 0;
  // A goal of zero gives 0 instead of a division by zero. With a goal of 6000 grams, 1500 grams
  // give 0.25.
  auto part = [goal = grade.GoalValue()](std::int32_t grams) {
    return goal > 0 ? static_cast<float>(grams) / static_cast<float>(goal) : 0;
  };
  viewTransform->At<engine::ProgressBar>("Grade/Level/Gauge/Bar")->SetValue(part(size));
  Write("Grade/Level/Gauge/Label", fmt::format("{} / {}", ToNumberString(static_cast<float>(size) / 1000, "0.###"),
                                               GetCatchWeight(grade.GoalValue())));
  for (int i = 1; i <= kSteps; i++) {
    // With a goal of 5000 and a reward every 1000 grams, the second step stands for 2000 grams, a
    // part of 0.4, and so lies at 192.8 of the 482 units.
    std::int32_t goal = i * grade.RewardValue();
    engine::SceneObject* step = viewTransform->At(fmt::format("Grade/Level/Gauge/Step/{}", i));
    step->SetLocalPosition({part(goal) * kGaugeWidth, 0, 0});
    // Rewards collected in another grade don't count. With 2000 grams rewarded in this grade, the
    // first two of the steps above are checked.
    bool isCollected = mine && mine->RewardGrade() == grade.Grade() && mine->RewardSize() >= goal;
    step->At("Check")->SetActive(isCollected);
    step->At("Box")->SetActive(!isCollected);
  }
}

// -- What the player does.

void PondFishingWidget::OnClickStart() {
  if (!IsExpanded()) return;
  UIManager& ui = UIManager::Instance();
  // Contests are started in the default town only. Elsewhere the click sends no request for a
  // contest, but closes the view and hands over to the trip there.
  if (DataManager::Instance().Town->TownRefID != GameConfig::Contents::TownRefID_Default) {
    ui.ChangeToBasicState();
    ShortCutHelper::UiMultiTown(GameConfig::Contents::TownRefID_Default, false);
    return;
  }
  NetworkHelper::SendPondFishingContestOpen();
  ui.ChangeToBasicState();
  WalkToPond();
}

void PondFishingWidget::OnClickJoin() {
  if (!IsExpanded()) return;
  // Tokens aren't counted here, because ShowTokens() shows this button only while there is one.
  NetworkHelper::SendPondFishingContestJoin();
  UIManager::Instance().ChangeToBasicState();
  WalkToPond();
}

void PondFishingWidget::OnClickReward() {
  constexpr std::size_t kLargeContest = 6;
  if (!IsExpanded()) return;
  // Stops a second click from sending the request again before the first has been answered.
  rewardEnabler->enableButton = false;
  const auto& reward = TownsPond().Reward;
  const auto& contest = TownsPond().Contest.Value();
  // Decided before the request is sent, as its answer may change the reward and the contest. First
  // of six players counts, first of five or second of six doesn't.
  bool hasWonLargeOne = reward && reward->Rank() == 1 && contest && contest->PlayerList.size() >= kLargeContest;
  // The winner of a large contest stays on this screen, which is updated after the answer. It then still shows the
  // reward if the request was refused.
  auto refresh = engine::Guarded(this, [this] {
    if (IsExpanded()) OnUpdateView();
  });
  NetworkHelper::SendPondFishingContestRewardCollect()->Releasing(NetworkHelper::Guard(refresh));
  if (!hasWonLargeOne) UIManager::Instance().ChangeToBasicState();
}

void PondFishingWidget::OnClickRandomBox() {
  // The lock is tried last, so a click on a view that isn't expanded doesn't take it and leave it
  // held.
  if (!IsExpanded() || !TownsPond().TryLock()) return;
  NetworkHelper::SendPondFishingGradeReward({})->Unlock(DataManager::Instance().Town->PondFishing);
  UIManager::Instance().ChangeToBasicState();
}

void PondFishingWidget::OnClickSkipCoolTime() {
  const auto& tokens = Me().PondFishing;
  if (!IsExpanded() || !tokens) return;
  // The same amount is compared with the player's crystals and sent with the request, so the check
  // and the payment can't differ.
  std::int32_t price = DataHelper::CalcCrystalOnSkipPondFishingTokenWaiting(NextTokenAt(*tokens));
  if (Me().Money->Crystal() < price) return UIManager::Instance().ShowDiamondShopWidget();
  NetworkHelper::Pay([price] { return NetworkHelper::SendPondFishingTokenAdd(price); });
}

void PondFishingWidget::OnClickClose() {
  if (!IsExpanded()) return;
  UIManager& ui = UIManager::Instance();
  // As the main view the widget ends the GUI state; in any other state it hides only itself.
  ui.GetCurrentState() == UIState::GUIView ? ui.ChangeToBasicState() : Hide();
}
