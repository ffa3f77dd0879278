/*
 * Shows the rights of the guild's grades as a table of boxes and lets the chairman change them.
 * OnUpdateView asks for the rights and at once shows those already known; SetInitState fills the
 * table again whenever Guild() signals new ones. OnClickSave reads the boxes back through
 * GetTogAll and sends them in one request. Rows is shared by filling and saving, so both cover the
 * same grades and columns.
 */
#include "game/ui/screens/guild/leading/GuildAnthMangeWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/foundation/Debug.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<GuildAnthMangeWidget, PopupBaseType1> declaredGuildAnthMangeWidget(
    "GuildAnthMangeWidget", [](auto& type) {
      type.Field("Chairman", &GuildAnthMangeWidget::Chairman);
      type.Field("ViewChairman", &GuildAnthMangeWidget::ViewChairman);
      type.Field("R3", &GuildAnthMangeWidget::R3);
      type.Field("R2", &GuildAnthMangeWidget::R2);
      type.Field("R1", &GuildAnthMangeWidget::R1);
      type.Field("SaveBtn", &GuildAnthMangeWidget::SaveBtn);
      type.Operation("OnClickSave", &GuildAnthMangeWidget::OnClickSave);
      type.Operation("OnClickClose", &GuildAnthMangeWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildAnthMangeWidget::OnClickClose);
    });

using Kivra::AssociationGrade;

namespace {

// Rights are numbered by column, and the last one is included in the loops over Rows. Only columns
// from kFirstCovered on have their "Grey" cover switched for every viewer.
constexpr int kLastRight = 8, kFirstCovered = 4;

engine::SceneObject* ColumnOf(const engine::SceneObject* row, int right) {
  return row->Find(fmt::format("Grid/{}", right));
}
engine::Toggle* BoxOf(const engine::SceneObject* row, int right) {
  return row->At<engine::Toggle>(fmt::format("Grid/{}/Box", right));
}
bool LeadsGuild() { return Guild().AssociationGrade() == AssociationGrade::Chairman; }

// Returns the rights of a grade, or an empty list if they were not received yet.
const std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>>& RightsOfGrade(AssociationGrade grade) {
  // Static because the function returns a reference, which must outlive the call.
  static const std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> kNone;
  const auto* known = Guild().PermissionDic.Find(grade);
  return known && *known ? (*known)->AssociationPermissions() : kNone;
}

}  // namespace

void GuildAnthMangeWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void GuildAnthMangeWidget::Start() { SetupViewTransform(object->At("Child")); }

void GuildAnthMangeWidget::OnUpdateView() {
  // Listens before it asks, so that the answer finds a listener. The subscription lasts for one
  // showing, since the next OnUpdateView makes a new one.
  Guild().PermissionsChangedAt.Skip(1).Subscribe([this] { SetInitState(); }).EndWith(whileShown);
  WaitingStart();
  // Stops the wait panel once the request is released. Guarded gets this widget because WaitingEnd
  // uses its view.
  NetworkHelper::SendAssociationPermissionQueryReq(Guild().AssociationId())
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { WaitingEnd(); })));
  SetInitState();
  SaveBtn->SetActive(LeadsGuild());
}

// The second value is the first column to fill and save: the co-chairman's row covers rights 2 to
// 8, the other three rows only 5 to 8.
std::vector<GuildAnthMangeWidget::Row> GuildAnthMangeWidget::Rows() const {
  return {{ViewChairman.Get(), 2, AssociationGrade::CoChairman},
          {R3.Get(), 5, AssociationGrade::R3},
          {R2.Get(), 5, AssociationGrade::R2},
          {R1.Get(), 5, AssociationGrade::R1}};
}

void GuildAnthMangeWidget::SetInitState() {
  if (Guild().PermissionDic.empty()) return DCon::Log("PermissionDic is null");
  for (int right = 1; right < kLastRight; right++) BoxOf(Chairman.Get(), right)->Set(true);
  for (const Row& row : Rows()) SetOneJob(row, RightsOfGrade(row.grade));
}

void GuildAnthMangeWidget::SetOneJob(const Row& row, const Rights& rights) const {
  // Starts from cleared boxes, so a right that is absent from the list does not keep an old tick.
  // For viewers other than the chairman, the covers go on.
  for (int right = row.first; right <= kLastRight; right++) {
    BoxOf(row.object, right)->Set(false);
    if (right >= kFirstCovered) ColumnOf(row.object, right)->At("Grey")->SetActive(!LeadsGuild());
  }
  for (const auto& info : rights) {
    int right = static_cast<int>(info->Permission());
    // Right 0 has no column, and a row may lack the column of a right it cannot be given. Both are
    // skipped.
    engine::SceneObject* column = right == 0 ? nullptr : ColumnOf(row.object, right);
    if (!column) continue;
    BoxOf(row.object, right)->Set(info->IsPossess());
    // The chairman sees every column listed for the grade, ticked or not; others see only the
    // rights that the grade has.
    column->SetActive(LeadsGuild() || info->IsPossess());
    // Comes after the first loop, which took the covers off for the chairman, so that default
    // rights are covered for the chairman too.
    if (info->IsDefault()) column->At("Grey")->SetActive(true);
  }
}

void GuildAnthMangeWidget::OnClickSave() {
  if (!IsExpanded()) return;
  Rights changed;
  for (const Row& row : Rows()) GetTogAll(row, changed);
  // If the rights were not received yet, there is nothing to send.
  if (!changed.empty()) NetworkHelper::SendAssociationPermissionEditReq(Guild().AssociationId(), changed);
  OnClickClose();
}

// Adds an entry for each right that may be allotted to this grade, whether or not its box was
// changed. If right 6 of the R3 row can be allotted and is ticked, the entry holds R3, 6 and true.
// Rights not yet received match nothing and add nothing.
void GuildAnthMangeWidget::GetTogAll(const Row& row, Rights& changed) const {
  for (int right = row.first; right <= kLastRight; right++) {
    auto permission = static_cast<Kivra::AssociationPermission>(right);
    bool canChange = std::ranges::any_of(RightsOfGrade(row.grade), [permission](const auto& info) {
      return info->Permission() == permission && info->IsAllot();
    });
    if (!canChange) continue;
    auto& info = *changed.emplace_back(std::make_shared<Kivra::AssociationPermissionInfo>());
    info.SetGrade(row.grade);
    info.SetPermission(permission);
    info.SetIsPossess(BoxOf(row.object, right)->Value());
  }
}

void GuildAnthMangeWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Set before Hide so that OnEndShrink can tell a close by the player, including one after
  // saving, from the screen being hidden by something else. Only the former leads back to the
  // guild's screen.
  wasClosed_ = true;
  Hide();
}

void GuildAnthMangeWidget::WaitingStart() { viewTransform->At<TWaitPanel>("WaitPanel")->Play(); }
void GuildAnthMangeWidget::WaitingEnd() { viewTransform->At<TWaitPanel>("WaitPanel")->Stop(); }

void GuildAnthMangeWidget::OnEndShrink() {
  if (wasClosed_) GuildInfoWidget::Open();
}
