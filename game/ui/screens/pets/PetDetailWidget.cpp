#include "game/ui/screens/pets/PetDetailWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/masters/MasterManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/characters/pets/PetObject.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/PackingManager.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterLookView.h"
#include "game/ui/screens/pets/PetLookViews.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "game/ui/screens/shared/SkillRows.h"
#include "game/world/CachedSceneObjects.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<PetDetailWidget, PopupBaseType1> declaredPetDetailWidget(
    "PetDetailWidget", [](auto& type) {
      using Detail = PetDetailWidget;
      type.Field("Name", &Detail::Name);
      type.Field("NFTID", &Detail::NFTID);
      type.Field("ExpCount", &Detail::ExpCount);
      type.Field("Level", &Detail::Level);
      type.Field("Quality", &Detail::Quality);
      type.Field("Attr", &Detail::Attr);
      type.Field("ExpBar", &Detail::ExpBar);
      type.Field("SkillGrid", &Detail::SkillGrid);
      type.Field("BtnSetFollow", &Detail::BtnSetFollow);
      type.Field("BtnGoPet", &Detail::BtnGoPet);
      type.Field("BtnCancelFollow", &Detail::BtnCancelFollow);
      type.Field("BtnFeed", &Detail::BtnFeed);
      type.Field("lookView", &Detail::lookView);
      type.Field("playerLookView", &Detail::playerLookView);
      type.Field("masterLookView", &Detail::masterLookView);
      type.Field("targetCharacterEmpty", &Detail::targetCharacterEmpty);
      type.Operation("OnClickClose", &Detail::OnClickClose);
      type.Operation("OnClickSetFollow", &Detail::OnClickSetFollow);
      type.Operation("OnClickCancelFollow", &Detail::OnClickCancelFollow);
      type.Operation("OnClickGoPet", &Detail::OnClickGoPet);
      type.Operation("OnClickFeed", &Detail::OnClickFeed);
      type.Operation("OnClickCharacterAppearence", &Detail::OnClickCharacterAppearence);
    });

static std::shared_ptr<MasterInfo> FindMasterOfElf(std::int64_t masterId) {
  const auto& masters = Me().MasterData;
  return masters ? masters->Find(masterId) : nullptr;
}

void PetDetailWidget::Open(std::shared_ptr<ElfPetData> elf, State state, std::shared_ptr<ChooseFollowPetData> choice) {
  WidgetManager::Instance().Show<PetDetailWidget>([&](PetDetailWidget* detail) {
    detail->elfPet = elf;
    detail->state = state;
    detail->chooseFollowPetData = choice;
  });
}

void PetDetailWidget::Start() { SetupViewTransform(object->At("Child")); }

void PetDetailWidget::OnUpdateView() {
  UseBackscreen(state == State::Packing ? GetComponent<engine::Panel>() : nullptr, {}, true);
  subscribe.Clear();
  if (!elfPet) return Hide();
  elfPet->ChangedAt.Subscribe([this](auto) { UpdateView(); }).EndWith(subscribe);
  lookView->elfPet = elfPet;
  lookView->ShowElfPetView();
}

void PetDetailWidget::OnBeginShrink() {
  subscribe.Clear();
  MainHUDWidget::SetDirtyNewIcon();
  lookView->HideElfPetView();
  playerLookView->HideAppearence();
  masterLookView->HideAppearence();
}

void PetDetailWidget::UpdateView() {
  const ElfPetData& elf = *elfPet;
  Name->text = GUIUtil::ConvertQualityColorName(elf.Name(), elf.Rarity());
  NFTID->text = FillIn(StringUtil::GetUIString("Master_NFTID"), {elf.NFTID()});
  Quality->spriteName = GUIUtil::GetMasterQualitySpriteName(elf.Rarity());
  std::int64_t exp = elf.MaxExp > 0 ? std::clamp(elf.Exp(), 0, elf.MaxExp) : 0, most = std::max(elf.MaxExp, 1);
  ExpBar->SetValue(static_cast<float>(exp) / static_cast<float>(most));
  ExpCount->text = fmt::format("{}/{}({}%)", elf.Exp(), elf.MaxExp, exp * 100 / most);
  Level->text = std::to_string(elf.Level());
  Attr->spriteName = GUIUtil::GetElementSpriteName(static_cast<int>(elf.Element()));
  UpdateCharacterAppearence();
  UpdateSkillPage();
  UpdateButtonState();
}

void PetDetailWidget::UpdateCharacterAppearence() {
  auto target = IsOffered() ? chooseFollowPetData->followTarget : elfPet->followTarget();
  playerLookView->HideAppearence();
  masterLookView->HideAppearence();
  playerLookView->object->SetActive(target == ElfPetFollowTarget::Player);
  masterLookView->object->SetActive(target == ElfPetFollowTarget::Master);
  targetCharacterEmpty->SetActive(target == ElfPetFollowTarget::None);
  if (target == ElfPetFollowTarget::Player) playerLookView->ShowAppearence(false, 1);
  if (target != ElfPetFollowTarget::Master) return;
  auto master = FindMasterOfElf(IsOffered() ? chooseFollowPetData->masterId : elfPet->MasterId());
  masterLookView->appearence = master ? master->Appearence : nullptr;
  masterLookView->ShowAppearence();
}

void PetDetailWidget::UpdateSkillPage() { SkillRows::Show(*SkillGrid, elfPet->Skills(), elfPet->Level() - 1); }

void PetDetailWidget::UpdateButtonState() {
  bool follows = IsOffered() ? elfPet->IsFollowTarget(chooseFollowPetData->followTarget, chooseFollowPetData->masterId)
                             : elfPet->IsFollowTarget();
  BtnCancelFollow->object->SetActive(follows);
  BtnSetFollow->object->SetActive(!follows);
  BtnSetFollow->enableButton = IsOffered();
  BtnFeed->enableButton = BtnGoPet->enableButton = follows && !IsOffered();
}

bool PetDetailWidget::MayAct() const {
  if (state != State::Packing) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Info, "BoxingFactory_UncontrollableElf");
  return false;
}

bool PetDetailWidget::IsLeaderInScene() const {
  bool followsMaster = elfPet->followTarget() == ElfPetFollowTarget::Master;
  if (!followsMaster || MasterManager::Instance().IsActive(elfPet->MasterId())) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Info, "ElfPet_MasterNoInSceneTips");
  return false;
}

engine::SceneObject* PetDetailWidget::FindPetInTown() const {
  PetObject* pet = PetManager::Instance().Find({IdentifierType::ElfPet, elfPet->ElfID()}).Object;
  return pet ? pet->object : nullptr;
}

void PetDetailWidget::OnClickSetFollow() {
  if (!MayAct() || !IsOffered() || !PackingManager::Instance().CheckNFTCanUse(PackType::Elf, elfPet->ElfID())) return;
  // Pushed as a job, so that it runs after the answer's own job, when the elf follows its new leader.
  auto goToLeader = engine::Guarded(this, [this] { OnClickCharacterAppearence(); });
  auto send = [id = elfPet->ElfID(), choice = chooseFollowPetData, goToLeader] {
    NetworkHelper::SendElfPetFollowReq(id, choice->followTarget, choice->masterId)->OnSuccess([goToLeader] {
      JobHelper::Push(goToLeader);
    });
  };
  if (!elfPet->IsFollowTarget() && !chooseFollowPetData->targetElfPet) return send();
  AskPlayer::YesOrNo(StringUtil::GetUIString("ElfPet_SetFollowButHaveFollowTips"), send);
}

void PetDetailWidget::OnClickCancelFollow() {
  if (!MayAct()) return;
  auto goBack = engine::Guarded(this, [this, target = elfPet->followTarget(), masterId = elfPet->MasterId()] {
    if (state == State::SetFollow) ChangeToFollowTargetUI(target, masterId);
  });
  NetworkHelper::SendElfPetFollowReq(elfPet->ElfID(), ElfPetFollowTarget::None, 0)->OnSuccess([goBack] {
    JobHelper::Push(goBack);
  });
}

void PetDetailWidget::OnClickGoPet() {
  if (!MayAct() || !IsLeaderInScene()) return;
  engine::Ref<engine::SceneObject> pet = elfPet->IsInScene() ? FindPetInTown() : nullptr;
  UIManager::Instance().ChangeToBasicState();
  if (auto& camera = GameManager::Scene->CameraController; pet && camera) camera->SetLookAtTarget(pet.Get());
}

void PetDetailWidget::OnClickFeed() {
  if (!MayAct()) return;
  if (!DataManager::Instance().IsInMyTown()) {
    UIManager::Instance().ChangeToBasicState();
    ShortCutHelper::PointHome();  // elves can only be fed in the player's own town
    return;
  }
  if (!DataManager::Instance().IsOutdoor()) {
    Hide();
    ShortCutHelper::ShowArrowAtWarp(false);
    return;
  }
  engine::Ref<engine::SceneObject> pet = IsLeaderInScene() ? FindPetInTown() : nullptr;
  if (!pet) return;
  // Done first, because changing to the basic state later would close the elf's menu again.
  UIManager::Instance().ChangeToBasicState();
  if (auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(pet->Position());
  UIManager::Instance().SelectTarget(pet.Get());
}

void PetDetailWidget::OnClickCharacterAppearence() {
  if (!MayAct()) return;
  if (elfPet->IsFollowTarget()) return ChangeToFollowTargetUI(elfPet->followTarget(), elfPet->MasterId());
  IsHideMater = true;
  UIManager::Instance().ChangeToGUIView<MasterChooseElfWidget>(
      [elf = elfPet](MasterChooseElfWidget& list) { list.elfPet = elf; });
}

void PetDetailWidget::ChangeToFollowTargetUI(ElfPetFollowTarget followTarget, std::int64_t masterId) {
  if (followTarget == ElfPetFollowTarget::None) return;
  UIManager& ui = UIManager::Instance();
  ui.HidePetWidgets();
  if (followTarget == ElfPetFollowTarget::Player) {
    if (const auto& resident = DataManager::Instance().Resident) ui.ShowAvatarInfo(resident->ID);
    return;
  }
  ui.ChangeToGUIView(MasterListWidget::kID, GUIViewOption::Default);
  MasterDetailWidget::Open(FindMasterOfElf(masterId));
}
