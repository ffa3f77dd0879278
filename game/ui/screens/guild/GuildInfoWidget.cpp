/*
 * Leads the player from having no guild, through a search, to the details of their own guild, with
 * one window for each of the three states. Opening calls may come before the view is ready; they
 * then only store the state, and OnUpdateView() draws it later. Searches and detail requests are
 * answered through the shared guild data, whose signals are followed while the view is shown.
 * Search results arrive in portions and are merged into the rows already listed.
 */
#include "game/ui/screens/guild/GuildInfoWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/guild/GuildMemberSlot.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/GuildSlotBase.h"
#include "game/ui/screens/guild/GuildTip.h"
#include "game/ui/screens/guild/joining/BuildAssociationWidget.h"
#include "game/ui/screens/guild/leading/GuildManagerWidget.h"
#include "game/ui/screens/guild/leading/GuildNameWidget.h"
#include "schema/design/Constant.h"
#include "schema/wire/Association.h"
#include "schema/wire/Avatar.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <tuple>

static const engine::Declares<GuildInfoWidget, PopupBaseType1> declaredGuildInfoWidget(
    "GuildInfoWidget", [](auto& type) {
      type.Field("AnnunInput", &GuildInfoWidget::AnnunInput);
      type.Operation("OnClickSearch", &GuildInfoWidget::OnClickSearch);
      type.Operation("OnChangeInput", &GuildInfoWidget::OnChangeInput);
      type.Operation("OnInputChange", &GuildInfoWidget::OnInputChange);
      type.Operation("OnInputSubmit", &GuildInfoWidget::OnInputSubmit);
      type.Operation("OnClickShowAnnoument", &GuildInfoWidget::OnClickShowAnnoument);
      type.Operation("OnClickManage", &GuildInfoWidget::OnClickManage);
      type.Operation("CreateGuild", &GuildInfoWidget::CreateGuild);
      type.Operation("OnClickGo", &GuildInfoWidget::OnClickGo);
      type.Operation("OnClickClose", &GuildInfoWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildInfoWidget::OnClickClose);
    });

namespace {

int MemberLimit() { return ConstantOf(Kivra::Blueprint::ConstantType::AssociationMemberLimit); }

// The cast isn't checked, so this may be used only for rows of the search list, which hold
// GuildCellData, and not for those of the members. The reference lives as long as the row.
const std::shared_ptr<Kivra::AssociationInfo>& GuildOf(const UIReuseGrid::Item& row) {
  return static_cast<const GuildCellData&>(*row).data;
}

}  // namespace

void GuildInfoWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void GuildInfoWidget::OpenSearch() {
  UIManager::Instance().ChangeToGUIView<GuildInfoWidget>([](GuildInfoWidget& view) { view.ShowEmptGuild(true); });
}

void GuildInfoWidget::Start() {
  _emptyWin = object->At("Child/EmptWin");
  _searchWin = object->At("Child/SearchWin");
  _detailWin = object->At("Child/DetailWin");
  _input = object->At<engine::InputField>("Child/Search/Input");
  _input->placeholder = StringUtil::GetUIString("Guild_InputName");
  SetupViewTransform(object->At("Child"));
  OnChangeInput();
}

void GuildInfoWidget::OnUpdateView() {
  // Forgets what an earlier visit found. OnNotFound() and ShowSearch() take a null here as a sign
  // that there is nothing to list.
  Guild().AssociaInfos = nullptr;
  viewTransform->At("GuildTip")->SetActive(false);
  Guild().AssociationsFoundAt.Skip(1).Subscribe([this] { OnFound(); }).EndWith(whileShown);
  Guild().SearchFailed.Subscribe([this] { OnNotFound(); }).EndWith(whileShown);
  Guild().DetailChangedAt.Skip(1).Subscribe([this] { ShowDetail(); }).EndWith(whileShown);
  Guild()
      .ApplicationRefused
      .Subscribe([this] {
        // A refusal matters only if an application made here is still remembered.
        if (!appliedLast) return;
        appliedLast->SetApplicable(true);
        // The guild is marked as applicable before its row is redrawn, and the exchange forgets
        // it, so a second refusal has no effect.
        ShowAgain(*std::exchange(appliedLast, nullptr));
      })
      .EndWith(whileShown);
  // Comes after the subscriptions, so that the answer to a search begun here isn't missed.
  _guildState == GuildState::Joined ? ShowDetail() : ShowEmptGuild(searchesAtOnce_);
}

void GuildInfoWidget::ShowState(GuildState state) {
  _guildState = state;
  _emptyWin->SetActive(state == GuildState::NoGuild);
  _searchWin->SetActive(state == GuildState::Search);
  _detailWin->SetActive(state == GuildState::Joined);
  viewTransform->At("Create")->SetActive(state != GuildState::Joined);
  viewTransform->At("Search")->SetActive(state != GuildState::Joined);
  engine::SceneObject* buttons = viewTransform->At("BackPanel");
  buttons->SetActive(state == GuildState::Joined);
  if (state != GuildState::Joined) return;
  buttons->At("Close")->SetActive(true);
  // The way to the alliance's town is pointless for a player who is already there. The grid is
  // laid out last, when both buttons have been switched.
  buttons->At("Go")->SetActive(!DataManager::Instance().IsInAllianceTown());
  buttons->GetComponent<engine::Grid>()->Reposition();
}

// ---- Without a guild

void GuildInfoWidget::ShowEmptGuild(bool isSeach) {
  // Stored before the check below, so that a call made too early isn't lost: OnUpdateView()
  // repeats it with the same wish to search.
  _guildState = GuildState::NoGuild;
  searchesAtOnce_ = isSeach;
  if (!viewInitialized) return;
  ShowState(GuildState::NoGuild);
  GuildScreens::Write(_emptyWin.Get(), "Label", StringUtil::GetUIString("Alliance_Desc_02"));
  if (isSeach) BeginSearch();
}

void GuildInfoWidget::BeginSearch() {
  WaitingStart();
  // The old rows have to go, because ShowSearch() merges new results into whatever is listed and
  // would mix two searches.
  FoundList()->Fill({});
  _searchWin->At("Inner/Empty")->SetActive(false);
  search_.Begin(_searcName);
}

UIReuseGrid* GuildInfoWidget::FoundList() const { return _searchWin->At<UIReuseGrid>("Inner/View/Rows"); }

void GuildInfoWidget::OnFound() {
  // The state is tested first, so a player in a guild doesn't use up the search. An answer that
  // search_ doesn't accept is ignored.
  if (_guildState == GuildState::Joined || !search_.Take()) return;
  WaitingEnd();
  ShowSearch();
}

void GuildInfoWidget::OnNotFound() {
  if (_guildState == GuildState::Joined || !search_.Fail()) return;
  WaitingEnd();
  // If some guilds have already been found, a failure leaves them listed.
  if (!Guild().AssociaInfos) ShowEmptGuild(false);
}

void GuildInfoWidget::ShowSearch() {
  ShowState(GuildState::Search);
  if (!Guild().AssociaInfos) return ShowEmptGuild(false);
  UIReuseGrid* list = FoundList();
  auto listed = std::move(list->items);
  // Asks only for results after those already listed, so no guild is added twice.
  auto rows = GuildSearch::RowsBeyond(listed.size());
  // Puts the latest results first. The stable sort below keeps that order among guilds of the same
  // size.
  std::ranges::reverse(rows);
  // The largest guilds come first and full ones last. Among guilds of the same size, those found last come first.
  auto place = [limit = MemberLimit()](const auto& row) {
    int members = GuildOf(row)->MemberCount();
    // With a limit of 30, a guild of 12 gets 12 and a full one -1, which puts it behind even an
    // empty guild.
    return members == limit ? -1 : members;
  };
  std::ranges::stable_sort(rows, std::greater(), place);
  std::ptrdiff_t fresh = std::ssize(rows);
  std::ranges::move(listed, std::back_inserter(rows));
  // Both halves must already be in this order: the new rows were just sorted, the listed ones by
  // the last call. On a tie the merge takes the first half, so new sizes 25 and 12 with listed 20
  // and 12 give 25, 20, the new 12, the old 12.
  std::ranges::inplace_merge(rows, rows.begin() + fresh, std::greater(), place);
  _searchWin->At("Inner/Empty")->SetActive(rows.empty());
  list->Fill(std::move(rows), UIReuseGrid::Place::Kept);
  // Ends the watch started by the last call. Otherwise several would run at once and each would
  // ask for the next page.
  StopAllRoutines();
  StartRoutine(ListPages::Watch(list, [this] { ReqNext(); }));
}

void GuildInfoWidget::ShowAgain(const Kivra::AssociationInfo& guild) {
  if (_guildState != GuildState::Search) return;
  UIReuseGrid* list = FoundList();
  for (int place = 0; const auto& row : list->Items()) {
    // Compares addresses, so it finds only the very object that is listed and not a copy of the
    // same guild. Without a match nothing is redrawn.
    if (GuildOf(row).get() == &guild) return list->UpdateItem(place);
    ++place;
  }
}

void GuildInfoWidget::OnClickSearch() {
  if (!IsExpanded()) return;
  // Copied here, so further typing doesn't alter the search until the next click.
  _searcName = _input->text;
  BeginSearch();
}

// The button is always enabled, because an empty name finds all guilds.
void GuildInfoWidget::OnChangeInput() { object->At<TButtonEnabler>("Child/Search/Button")->enableButton = true; }

void GuildInfoWidget::OnInputSubmit() { DCon::Log("The name of a guild: {}", _input->text); }

void GuildInfoWidget::CreateGuild() { BuildAssociationWidget::Open(); }

// ---- In a guild

void GuildInfoWidget::ShowDetail() {
  _guildState = GuildState::Joined;
  if (!viewInitialized) return;
  // Also reached when the guild data changes while the view is open, so a player who is no longer
  // a member is taken out of it.
  if (!Guild().IsJoinAssoiac()) return UIManager::Instance().ChangeToBasicState();
  ShowState(GuildState::Joined);
  bool isKnown = Guild().AssociaDetail && Guild().AssociaDetail->AssociationInfo();
  // ShowState() has just turned the window on. It is hidden again while there is nothing to fill
  // it with.
  _detailWin->SetActive(isKnown);
  if (!isKnown) return AskForDetail();
  WaitingEnd();
  ShowMembers();
  ShowGuild();
}

void GuildInfoWidget::AskForDetail() {
  WaitingStart();
  // The callback only removes the wait panel. The details are drawn by ShowDetail(), which is
  // called again when they change.
  NetworkHelper::SendAssociationDetailReq(Guild().AssociationId())
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { WaitingEnd(); })));
}

void GuildInfoWidget::ShowMembers() {
  std::vector<UIReuseGrid::Item> rows;
  int onlineCount = 0;
  if (const auto& info = Guild().AssociaDetail->AssociationMemberInfo()) {
    // False sorts before true, so members who are online come first, and within both groups the
    // lower grade value leads. An online member of grade 3 stands above an offline one of grade 1.
    std::ranges::stable_sort(info->AssociationMembers(), {},
                             [](const auto& member) { return std::tuple(!member->IsOnline(), member->Grade()); });
    for (const auto& member : info->AssociationMembers()) {
      onlineCount += member->IsOnline();
      rows.push_back(std::make_shared<GuildMemberCellData>(member));
    }
  }
  // Keeps the position, because the chairman may change the grades of several members one after the other.
  _detailWin->At<UIReuseGrid>("Con/View/Rows")->Fill(std::move(rows), UIReuseGrid::Place::Kept);
  GuildScreens::Write(_detailWin.Get(), "InnerBG/People/People",
                      fmt::format("{}/{}", onlineCount, Guild().AssociaDetail->AssociationInfo()->MemberCount()));
}

void GuildInfoWidget::ShowGuild() {
  // ShowDetail() has checked both pointers before it calls this.
  const Kivra::AssociationInfo& guild = *Guild().AssociaDetail->AssociationInfo();
  const std::pair<std::string_view, std::string> texts[] = {
      {"Name", guild.AssociationName()},
      {"President", StringUtil::GetUIString("Alliance_Desc_03") + ":"},
      {"President/President", guild.ChairmanName()},
      {"People", StringUtil::GetUIString("User_Quantity_01")},
      {"People2", StringUtil::GetUIString("User_Quantity_02")},
      {"People2/People", fmt::format("{}/{}", guild.MemberCount(), MemberLimit())},
      {"Icon/signTxt", guild.Sign()}};
  engine::SceneObject* head = _detailWin->At("InnerBG");
  for (const auto& [path, text] : texts) GuildScreens::Write(head, path, text);
  GuildScreens::ShowEmblem(head, "Icon", guild.SignIcon());
  // Only the chairman and co-chairmen can tap the greeting; OnClickShowAnnoument() tests the same
  // right again.
  head->At<engine::BoxCollider2D>("GreetingInput")->SetEnabled(Guild().IsChaitmenOrCoChairman());
  SetAnnoumnet();
}

void GuildInfoWidget::SetAnnoumnet() {
  const auto& detail = Guild().AssociaDetail;
  if (!detail || !detail->AssociationInfo()) return;
  AnnunInput->SetQuietly(detail->AssociationInfo()->Announcement());
  // The text was set quietly, so the counter has to be brought up to date by hand.
  OnInputChange();
  DetailUpdateAnnouncement(detail->AssociationInfo()->Announcement());
}

void GuildInfoWidget::OnInputChange() {
  GuildScreens::Write(
      AnnunInput->object, "Edit/Label",
      fmt::format("{}/{}", engine::Unicode::Decode(AnnunInput->text).size(), GuildNameWidget::kLongest));
}

void GuildInfoWidget::DetailUpdateAnnouncement(const std::string& announcement) {
  GuildScreens::Write(_detailWin.Get(), "InnerBG/GreetingInput/Label", announcement);
}

void GuildInfoWidget::OnShowSet(const GuildMemberCellData& member) {
  auto* tip = viewTransform->At<GuildTip>("GuildTip");
  // The tip is given its member before it is shown, so it doesn't appear with the one chosen last.
  tip->ChangeChoose(static_cast<int>(member.data->Grade()), member.data->AvatarId());
  tip->object->SetActive(true);
}

void GuildInfoWidget::OnClickShowAnnoument() {
  if (IsExpanded() && Guild().IsChaitmenOrCoChairman()) GuildNameWidget::Open();
}

void GuildInfoWidget::OnClickManage() {
  if (IsExpanded()) GuildManagerWidget::Open();
}

void GuildInfoWidget::OnClickGo() {
  if (!IsExpanded()) return;
  // The view is left before the change of town begins.
  UIManager::Instance().ChangeToBasicState();
  SceneHelper::LeaveTownToAllianceTown();
}

void GuildInfoWidget::WaitingStart() { viewTransform->At<TWaitPanel>("WaitPanel")->Play(); }
void GuildInfoWidget::WaitingEnd() { viewTransform->At<TWaitPanel>("WaitPanel")->Stop(); }
