/*
 * Lists the players who applied to the guild, loads them page by page and sends the verdicts on
 * them. AskForApplicants starts again from an empty list; each answer reaches the widget through
 * the guild's subscriptions, which update pages_ and redraw the rows. RefreshList also starts a
 * watcher on the list that asks for further pages. Decide records a verdict with the guild data,
 * sends it and then adjusts the pages and the list.
 */
#include "game/ui/screens/guild/joining/ApplyAssociationWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/joining/ApplySlot.h"
#include "game/ui/screens/guild/joining/AutojoinWidget.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"

static const engine::Declares<ApplyAssociationWidget, PopupBaseType1> declaredApplyAssociationWidget(
    "ApplyAssociationWidget", [](auto& type) {
      type.Operation("OnClickSet", &ApplyAssociationWidget::OnClickSet);
      type.Operation("OnClickClose", &ApplyAssociationWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ApplyAssociationWidget::OnClickClose);
    });

static bool MayLook() { return Guild().ISHaveRoot(Kivra::AssociationPermission::Apply); }

void ApplyAssociationWidget::Open(bool returnsToGuild) {
  UIManager::Instance().ChangeToGUIView<ApplyAssociationWidget>(
      [returnsToGuild](ApplyAssociationWidget& view) { view.IsReturnGuildInfoWidget = returnsToGuild; });
}

void ApplyAssociationWidget::Start() { SetupViewTransform(object->At("Child")); }

void ApplyAssociationWidget::OnUpdateView() {
  viewTransform->At("BackPanel")->SetActive(MayLook());
  // The first value is skipped, so that the handler, which dereferences
  // AssociationApplyRecordNoti, does not run for it.
  Guild()
      .ApplicantsChangedAt.Skip(1)
      .Subscribe([this] {
        pages_.Take(Guild().AssociationApplyRecordNoti->Pages());
        RefreshList();
      })
      .EndWith(whileShown);
  Guild().ApplicantsFailed.Subscribe([this] { OnFailed(); }).EndWith(whileShown);
  Guild().ApplicantWaitsOn.Subscribe([this] { RefreshList(); }).EndWith(whileShown);
  // After applicants were let in, the loaded pages no longer match, so loading starts over.
  Guild().ApplicantsLetIn.Subscribe([this] { AskForApplicants(); }).EndWith(whileShown);
  AskForApplicants();
}

void ApplyAssociationWidget::AskForApplicants() {
  constexpr int kPageSize = 4;
  // Forget the old applicants before the first page is requested, or they would stay in the list
  // beside the new ones.
  Guild().ForgetApplicants();
  viewTransform->At("Empty")->SetActive(false);
  pages_.Begin(kPageSize, [this](int page) {
    NetworkHelper::SendAssociationApplyRecordReq(Guild().AssociationId(), page, kPageSize,
                                                 engine::Guarded(this, [this] { OnFailed(); }));
    return true;
  });
}

void ApplyAssociationWidget::OnFailed() {
  // Ends the request in pages_ first. A player with the permission sees no message here; without
  // it the "Empty" text is replaced by another one and shown.
  pages_.Fail();
  if (MayLook()) return;
  viewTransform->At<TLocalizedString>("Empty")->stringID = "Alliance_Search_01";
  viewTransform->At("Empty")->SetActive(true);
}

void ApplyAssociationWidget::RefreshList() {
  std::vector<UIReuseGrid::Item> rows;
  for (const auto& applicant : Guild().Applicants()) {
    auto row = std::make_shared<ApplySlotData>();
    row->Name = applicant->NickName();
    row->Lv = applicant->LevelPoint();
    row->BoomPoint = applicant->BoomPoint();
    row->AvatarId = applicant->AvatarId();
    rows.push_back(std::move(row));
  }
  ShowWhetherEmpty();
  auto* list = viewTransform->At<UIReuseGrid>("ListPanel/View/Rows");
  // Keeps the scroll position, because this also runs after a verdict or a further page, when the
  // player is in the middle of the list.
  list->Fill(std::move(rows), UIReuseGrid::Place::Kept);
  list->m_ReuseScrollView->DisableSpring();
  // Stop the earlier watcher before starting a new one, or every refresh would add another. This
  // stops all routines of the widget, so one added elsewhere would end here too.
  StopAllRoutines();
  StartRoutine(ListPages::Watch(list, [this] { ReqNext(); }));
}

// The list does not count as empty while a request for applicants waits for its answer.
void ApplyAssociationWidget::ShowWhetherEmpty() {
  viewTransform->At("Empty")->SetActive(Guild().Applicants().empty() && !pages_.IsAsking());
}

void ApplyAssociationWidget::Decide(const ApplySlotData& applicant, Kivra::AuditStatus verdict) {
  std::int64_t avatarId = applicant.AvatarId;
  // Ignores a verdict on somebody who is no longer an applicant, such as a second press on the
  // same row.
  if (!Guild().IsApplicant(avatarId)) return;
  Guild().DecideAboutApplicant(avatarId);
  // The answer's handler captures the id and not the widget, so it can finish the decision even
  // after the popup has closed.
  NetworkHelper::SendAssociationApplyAuditReq(Guild().AssociationId(), avatarId, verdict, Kivra::AssociationGrade::R1,
                                              [avatarId](bool isGone) { Guild().EndDecision(avatarId, isGone); });
  OnClickOperate();
}

void ApplyAssociationWidget::OnClickOperate() {
  constexpr std::size_t kFew = 3;
  pages_.Remove();
  // With three or fewer applicants left the next page is requested at once, without waiting for
  // the watcher on the list.
  if (Guild().Applicants().size() <= kFew) pages_.AskNext();
  RefreshList();
  HudNews::View = true;
}

void ApplyAssociationWidget::OnClickSet() {
  if (IsExpanded()) AutojoinWidget::Open();
}

void ApplyAssociationWidget::OnClickClose() {
  // Ignored unless the popup is fully expanded, so a repeated press while it shrinks does not
  // close it twice.
  if (!IsExpanded()) return;
  // Set before hiding, so that OnEndShrink can tell this close from a shrink with another cause.
  wasClosed_ = true;
  UIManager::Instance().ChangeToBasicState();
  Hide();
}

void ApplyAssociationWidget::OnEndShrink() {
  // The guild's popup opens only after this one has shrunk, and only if Open was called with
  // returnsToGuild.
  if (wasClosed_ && IsReturnGuildInfoWidget) GuildInfoWidget::Open();
}
