#include "game/ui/screens/guild/joining/ApplyAssociationWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/HudNews.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/joining/ApplySlot.h"
#include "game/ui/screens/guild/joining/AutojoinWidget.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"

#include <algorithm>

static const engine::Declares<ApplyAssociationWidget, PopupBaseType1> declaredApplyAssociationWidget(
    "ApplyAssociationWidget", [](auto& type) {
      type.Operation("OnClickSet", &ApplyAssociationWidget::OnClickSet);
      type.Operation("OnClickClose", &ApplyAssociationWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ApplyAssociationWidget::OnClickClose);
    });

using GuildScreens::Guild;
using Applicants = std::vector<std::shared_ptr<Kivra::CommonAvatar>>;

static Applicants& ListedApplicants() {
  auto& listed = Guild().AssociationApplyRecordNoti;
  if (!listed) listed = std::make_shared<Kivra::AssociationApplyRecordNoti>();
  return listed->ApplyAvatars();
}

void ApplyAssociationWidget::Open(bool returnsToGuild) {
  UIManager::Instance().ChangeToGUIView<ApplyAssociationWidget>(
      kID, GUIViewOption::Default,
      [returnsToGuild](ApplyAssociationWidget& view) { view.IsReturnGuildInfoWidget = returnsToGuild; });
}

void ApplyAssociationWidget::Start() { SetupViewTransform(object->At("Child")); }

void ApplyAssociationWidget::OnUpdateView() {
  viewTransform->At("BackPanel")->SetActive(Guild().ISHaveRoot(Kivra::AssociationPermission::Apply));
  Guild()
      .ApplicantsChangedAt.Skip(1)
      .Subscribe([this] {
        pages_.Take(Guild().AssociationApplyRecordNoti->Pages());
        RefreshList();
      })
      .EndWith(whileShown);
  Guild().ApplicantsFailed.Subscribe([this] { pages_.Fail(); }).EndWith(whileShown);
  Guild().ApplicantJudged.Subscribe([this](Kivra::AuditStatus verdict) { OnJudged(verdict); }).EndWith(whileShown);
  Guild().ApplicantsLetIn.Subscribe([this] { AskForApplicants(); }).EndWith(whileShown);
  AskForApplicants();
}

void ApplyAssociationWidget::AskForApplicants() {
  constexpr int kPageSize = 4;
  ListedApplicants().clear();
  viewTransform->At("Empty")->SetActive(false);
  pages_.Begin(kPageSize, [this](int page) {
    NetworkHelper::SendAssociationApplyRecordReq(Guild().AssociationId(), page, kPageSize,
                                                 engine::Guarded(this, [this] { pages_.Fail(); }));
    return true;
  });
}

void ApplyAssociationWidget::RefreshList() {
  std::vector<UIReuseGrid::Item> rows;
  for (const auto& applicant : ListedApplicants()) {
    auto row = std::make_shared<ApplySlotData>();
    row->Name = applicant->NickName();
    row->Lv = applicant->LevelPoint();
    row->BoomPoint = applicant->BoomPoint();
    row->AvatarId = applicant->AvatarId();
    rows.push_back(std::move(row));
  }
  viewTransform->At("Empty")->SetActive(rows.empty());
  auto* list = viewTransform->At<UIReuseGrid>("ListPanel/Slots");
  list->Fill(std::move(rows), UIReuseGrid::Place::Kept);
  list->m_ReuseScrollView->DisableSpring();
  StopAllRoutines();
  StartRoutine(ListPages::Watch(list, [this] { ReqNext(); }));
}

void ApplyAssociationWidget::Decide(const ApplySlotData& applicant, Kivra::AuditStatus verdict) {
  std::int64_t avatarId = applicant.AvatarId;
  auto onRefused = engine::Guarded(this, [this, avatarId] {
    auto found = std::ranges::find(decided_, avatarId, [](auto& one) { return one.applicant->AvatarId(); });
    if (found == decided_.end()) return;
    Decided decided = *found;
    decided_.erase(found);
    PutBack(decided);
  });
  Applicants& listed = ListedApplicants();
  auto place = std::ranges::find(listed, avatarId, [](auto& one) { return one->AvatarId(); });
  if (place == listed.end()) return;
  decided_.push_back({*place, place - listed.begin()});
  NetworkHelper::SendAssociationApplyAuditReq(Guild().AssociationId(), avatarId, verdict, Kivra::AssociationGrade::R1,
                                              onRefused);
  OnClickOperate(avatarId);
}

void ApplyAssociationWidget::OnClickOperate(std::int64_t avatarId) {
  constexpr std::size_t kFew = 3;
  std::erase_if(ListedApplicants(), [avatarId](const auto& one) { return one->AvatarId() == avatarId; });
  pages_.Remove();
  RefreshList();
  HudNews::View = true;
  if (ListedApplicants().size() <= kFew) JobHelper::Push(engine::Guarded(this, [this] { ReqNext(); }));
}

void ApplyAssociationWidget::OnJudged(Kivra::AuditStatus verdict) {
  if (decided_.empty()) return;
  Decided first = decided_.front();
  decided_.pop_front();
  if (verdict == Kivra::AuditStatus::Max) PutBack(first);
}

void ApplyAssociationWidget::PutBack(const Decided& decided) {
  Applicants& listed = ListedApplicants();
  listed.insert(listed.begin() + std::min(decided.place, std::ssize(listed)), decided.applicant);
  RefreshList();
}

void ApplyAssociationWidget::OnClickSet() {
  if (IsExpanded()) AutojoinWidget::Open();
}

void ApplyAssociationWidget::OnClickClose() {
  if (!IsExpanded()) return;
  wasClosed_ = true;
  UIManager::Instance().ChangeToBasicState();
  Hide();
}

void ApplyAssociationWidget::OnEndShrink() {
  if (wasClosed_ && IsReturnGuildInfoWidget) GuildInfoWidget::Open();
}
