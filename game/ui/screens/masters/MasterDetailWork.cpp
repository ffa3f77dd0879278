/*
 * Shows which job a master does or could start, and sends the player's orders about work, food and
 * the work house to the server. While the master works, the page reads the job from WorkInfo().
 * Otherwise it reads chooseWorkData, which counts only in State::SetWork. The click handlers check
 * their conditions first, and then show a dialog or send a request. Answers come later, so the
 * callbacks are tied to this widget or carry just the values they need.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/masters/Master.h"
#include "game/characters/masters/MasterManager.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/net/requests/MasterRequests.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterContentChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/masters/MasterStartWorkPayTimesTipsWidget.h"
#include "game/ui/screens/masters/MasterWorkHouseWidget.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/objects/GridObjectController.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

void MasterDetailWidget::UpdateWorkPage() {
  UpdateWorkContentState();
  ToggleAutoSupplyAdd->Set(master->Data->IsOpenAutoEat(), false);
  BtnSupplyAdd->GetComponent<engine::Sprite>()->color =
      master->IsMaxSupply() ? engine::Color{0, 0, 0, 1} : engine::Color{1, 1, 1, 1};
}

void MasterDetailWidget::UpdateWorkContentState() {
  // A running job wins over a chosen one, so a choice left in chooseWorkData can't hide what the
  // master is doing.
  bool works = master->IsWorking(), hasJob = state == State::SetWork && chooseWorkData;
  auto kind = works ? master->WorkInfo()->WorkKind() : hasJob ? chooseWorkData->workKind : Kivra::WorkKind::None;
  std::int32_t target = works ? master->WorkInfo()->WorkTarget() : hasJob ? chooseWorkData->workTarget() : 0;
  // A working master has content even if the target is 0. For an idle master, target 0 means that
  // nothing is chosen: the icon and name are cleared, the tip appears, and the start button is
  // visible but disabled.
  bool hasContent = works || target != 0;
  WorkIcon->texture = hasContent ? MasterData::GetWorkIconTexture(kind, target) : nullptr;
  WorkName->text = hasContent ? MasterData::GetWorkName(kind, target) : "";
  WorkNoneTips->SetActive(!hasContent);
  BtnStartWork->SetActive(!works);
  BtnStartWork->GetComponent<TButtonEnabler>()->enableButton = hasContent;
  BtnStopWork->SetActive(works);
  BtnGoMaster->SetActive(works);
  WorkTime->object->SetActive(works);
  SetWorkTime();
}

void MasterDetailWidget::SetWorkTime() { MasterScreens::ShowWorkTime(*WorkTime, master.get()); }

void MasterDetailWidget::OnUpdateState() {
  if (MasterScreens::IsSecondOver(lastTime)) SetWorkTime();
}

// The checks go from the widest condition to the narrowest: a place in the work house, a chosen
// workplace, an idle master, and last something to choose. The player is told only about the first
// one that fails. If just the last one fails, the click does nothing.
void MasterDetailWidget::OnClickSelectWorkContent() {
  if (!master->InWorkHouse()) {
    MasterScreens::Ask("Master_SelectWorkContentButNotInWorkHouseTips",
                       engine::Guarded(this, [this] { OnClickSkillTab(); }));
  } else if (state != State::SetWork || !chooseWorkData) {
    MasterScreens::Ask("Master_NeedSelectedBuildOrPropTips", [] {
      WidgetManager::Instance().Hide(kID);
      UIManager::Instance().ChangeToBasicState();
    });
  } else if (master->IsWorking()) {
    AskPlayer::Okay(StringUtil::GetUIString("Master_SelectWorkContentButWorkingTips"), [] {});
  } else if (chooseWorkData->HasContentToChoose()) {
    WidgetManager::Instance().Show<MasterWorkContentSelectWidget>(
        [this](MasterWorkContentSelectWidget* choice) { choice->chooseWorkData = chooseWorkData; });
  }
}

void MasterDetailWidget::OnClickStartWork() {
  using PayTimes = MasterStartWorkPayTimesTipsWidget;
  if (state != State::SetWork || !chooseWorkData) return;
  if (!master->WorkBag().empty()) return MasterScreens::Hint("Master_StartWorkButBagHaveStuffTips");
  // Only Tree work asks how many times to pay. Other kinds of work are sent at once with 0.
  if (chooseWorkData->workKind != Kivra::WorkKind::Tree) return SendToWork(0);
  WidgetManager::Instance().Show<PayTimes>(PayTimes::kID, [this](PayTimes* question) {
    // The count arrives when the player answers, so the callback is bound to this widget's object.
    // SendToWork() then checks again that there is still a job.
    question->SetCallBack(GOAction<int>::New(object)->OnLive([this](int count) { SendToWork(count); }));
  });
}

void MasterDetailWidget::SendToWork(int payTimes) {
  auto job = chooseWorkData;
  if (!job) return;
  // The request names the master stored in the job, not the one on the page. The screen closes
  // only on success, so after a failure the player can try again from the same page.
  NetworkHelper::SendMasterSendToWorkReq(job->master->MasterID(), job->workKind, job->targetCtrl->ID().No(),
                                         job->workTarget(), payTimes)
      ->OnSuccess(object, [this] {
        Hide();
        UIManager::Instance().ChangeToBasicState();
      });
}

void MasterDetailWidget::OnClickStopWork() {
  MasterScreens::Ask("Master_MasterWorkingStopTips",
                     [id = master->MasterID()] { NetworkHelper::SendMasterStopWorkReq(id); });
}

void MasterDetailWidget::OnClickGoMaster() {
  // Keeps its own pointer to the master, because the steps after Hide() still need it.
  auto worker = master;
  if (!worker->IsWorking()) return;
  Hide();
  UIManager::Instance().ChangeToBasicState();
  // The order matters: the camera can turn to the master only in the player's own town, with a
  // position listed and the master active in the scene. If only the last condition fails, the
  // screen just closes.
  if (!DataManager::Instance().IsInMyTown()) {
    ShortCutHelper::PointHome();  // the master works in the player's own town
  } else if (worker->GetManPosNoList(true).empty()) {
    ShortCutHelper::UiMultiTown(0, false);
  } else if (MasterManager::Instance().IsActive(worker->MasterID())) {
    GameManager::Scene->CameraController->SetLookAtTarget(
        MasterManager::Instance().FindMaster(worker->MasterID())->object);
  }
}

void MasterDetailWidget::OnClickAddSupply() {
  using Foods = MasterAddSupplyContentSelectWidget;
  if (master->IsMaxSupply() && CutsceneManager::Instance().HasTutorial()) {
    return MasterScreens::Hint("Master_AddSupplyButSupplyMaxTips");
  }
  WidgetManager::Instance().Show<Foods>(Foods::kID, [this](Foods* choice) { choice->InitData(master); });
}

void MasterDetailWidget::OnToggleAutoSupplyAdd() {
  // The toggle also calls this when it is first shown, without a change.
  if (!master || ToggleAutoSupplyAdd->Value() == master->Data->IsOpenAutoEat()) return;
  // If the request fails, UpdateWorkPage() puts the toggle back to the stored value. Should that
  // call this method again, the values match and no second request goes out.
  NetworkHelper::SendMasterSetAutoEatReq(master->MasterID(), ToggleAutoSupplyAdd->Value())
      ->Releasing(CoverScreen(kID))
      ->OnFailure(object, [this](const std::string&) { UpdateWorkPage(); });
}

// Lets one click through per half second, counted together for the add and remove buttons. After a
// click at 10.0 s, one at 10.3 s is refused and one at 10.5 s passes. A refused click doesn't
// lengthen the wait.
bool MasterDetailWidget::RecordAddOrRemoveMasterToHouse() {
  constexpr double kRest = 0.5;
  if (engine::Clock::Time() < houseButtonsRestUntil_) return false;
  houseButtonsRestUntil_ = engine::Clock::Time() + kRest;
  return true;
}

void MasterDetailWidget::OnClickAddWorkHouse() {
  // The wait starts before RefusesChange() is asked, so a refused change uses up the half second
  // too.
  if (RecordAddOrRemoveMasterToHouse() && !RefusesChange()) DoSetWorkHouse(master->MasterID(), true);
}

void MasterDetailWidget::OnClickRemoveWorkHouse() {
  if (RecordAddOrRemoveMasterToHouse() && !RefusesWhilePacking()) MasterScreens::AskToMoveOut(master->MasterID());
}

void MasterDetailWidget::DoSetWorkHouse(std::int64_t masterId, bool movesIn) {
  auto closeChooser = [] { WidgetManager::Instance().Hide(MasterChooseWidget::kID); };
  if (!movesIn) {
    // A master without a slot is still sent, with slot number 0.
    auto room = MasterScreens::Masters().GetWorkHouseSlotByMasterID(masterId);
    NetworkHelper::SendMasterReadyWorkFlagReq(masterId, false, room ? room->SlotNo() : 0)->OnSuccess(closeChooser);
    return;
  }
  // Takes the first slot that is unlocked and has master ID 0, then returns, so one request is
  // sent at most. With slots locked, taken and free, the third is used. The question below is
  // reached only when no slot fits.
  for (const auto& slot : MasterScreens::Masters().WorkHouseSlots()) {
    if (!slot->IsUnLock() || slot->MasterId() != 0) continue;
    NetworkHelper::SendMasterReadyWorkFlagReq(masterId, true, slot->SlotNo())->OnSuccess(closeChooser);
    return;
  }
  MasterScreens::Ask("Master_WorkHouseSlotFullTips", [] {
    WidgetManager::Instance().Hide(kID);
    UIManager::Instance().ChangeToGUIView(MasterWorkHouseWidget::kID, GUIViewOption::Default);
  });
}
