/*
 * Fills the popup over a touched pet and starts the pet's abilities. OnUpdateView() first finds
 * the pet behind attachTarget and keeps the data of its kind; the later steps get their numbers
 * through Read(), which brings the different kinds into one Standing. canControl, set along with
 * the data, decides whether experience and ability buttons appear. Waiting abilities run
 * countdowns that lead back to InitSkillView(). A click passes through Choose(), which checks the
 * conditions again before another screen opens.
 */
#include "game/ui/screens/pets/PetInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/MyPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/foundation/ServerTime.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/BackscreenEmpty.h"
#include "game/ui/screens/pets/PetFinishFactoryWidget.h"
#include "game/ui/screens/pets/PetItemCollectWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Pet.h"

#include <fmt/format.h>

// The names are plain strings, so renaming a member in C++ does not change the name it is declared
// under.
static const engine::Declares<PetInfoWidget, PopupBaseType0> declaredPetInfoWidget("PetInfoWidget", [](auto& type) {
  type.Field("nameView", &PetInfoWidget::nameView);
  type.Field("expView", &PetInfoWidget::expView);
  type.Field("itemCollect", &PetInfoWidget::itemCollect);
  type.Field("factorySkip", &PetInfoWidget::factorySkip);
  type.Operation("OnClickItemCollect", &PetInfoWidget::OnClickItemCollect);
  type.Operation("OnClickFactoryTimeSkip", &PetInfoWidget::OnClickFactoryTimeSkip);
  type.Operation("OnClickLevelUp", &PetInfoWidget::OnClickLevelUp);
  type.Operation("OnNavigateBack", &PetInfoWidget::OnNavigateBack);
});

void PetInfoWidget::OnUpdateView() {
  // Without a pet the view keeps what it showed before, but canControl is already false, so
  // Choose() refuses a click.
  if (!InitPetData()) return;
  InitInfoView();
  InitExpView();
  InitSkillView();
  CheckLevelUp();
}

void PetInfoWidget::UpdateWidgetState() {
  // The pet can disappear while the popup is open; the popup then closes itself instead of staying
  // without a target.
  if (IsExpanded() && !attachTarget) Hide();
  PopupBaseType0::UpdateWidgetState();
}

void PetInfoWidget::OnBeginExpand() {
  const auto& camera = GameManager::Scene->CameraController;
  if (camera && attachTarget) camera->SetLookAtTarget(attachTarget.Get());
}

void PetInfoWidget::OnBeginShrink() {
  // The callback of a countdown holds a bare this and writes to the labels, so none may go on once
  // the popup closes.
  countdowns_.Clear();
  WidgetManager::Instance().Hide(BackscreenEmpty::kID);
}

// Leaves by clearing the selection, not by hiding the widget directly.
void PetInfoWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }

// Looks up the pet by the Identity on attachTarget and returns false if there is no target, no
// Identity or no such pet.
bool PetInfoWidget::InitPetData() {
  auto* identity = attachTarget ? attachTarget->GetComponent<Identity>() : nullptr;
  auto pet = identity ? PetManager::Instance().Find(identity->ID()).Ctrl : nullptr;
  auto resident = std::dynamic_pointer_cast<FieldPetController>(pet);
  auto companion = std::dynamic_pointer_cast<MyPetController>(pet);
  auto elf = std::dynamic_pointer_cast<ElfPetController>(pet);
  // A cast that fails yields null and so clears the pointer for that kind. Data from a pet shown
  // earlier would otherwise win in Read(), which takes the first pointer that is set.
  fieldPetData = resident ? resident->Data : nullptr;
  myPetData = companion ? companion->Data : nullptr;
  elfPetData = elf ? elf->Data : nullptr;
  canControl = false;
  if (!pet) return false;
  petType = pet->ID().Type();
  PetID = pet->ID().No();
  DataManager& game = DataManager::Instance();
  // A companion must belong to the player, which shows in its number being the player's avatar ID,
  // and an elf must not come from another player. A field pet only needs the player to be in their
  // own town.
  canControl = game.IsInMyTown() && (!companion || PetID == game.MyAvatarID) && (!elf || !elfPetData->FromOtherPlayer);
  return true;
}

PetInfoWidget::Standing PetInfoWidget::Read() const {
  // Generic because the two data types share the names used here, except for the skip time, which
  // the caller therefore passes in. A cool time of 0 or a skip factory of 0 leaves the matching
  // time empty.
  auto ofDesign = [](const auto& pet, engine::DateTime skipAt) {
    const Kivra::Blueprint::Pet& design = *pet.PetRef;
    Standing standing{design.Level(), design.Grade(), pet.Exp, design.Exp()};
    if (design.ItemCollectCoolTime() > 0) standing.collectAt = pet.WillItemCollectAt;
    if (design.ProductTimeSkipFactory() != 0) standing.skipAt = skipAt;
    return standing;
  };
  if (myPetData) return ofDesign(*myPetData, myPetData->WillProductTimeSkipAt);
  if (fieldPetData) return ofDesign(*fieldPetData, fieldPetData->WillProductTimeSkip);
  if (!elfPetData) return {};
  // skipAt is not given and stays empty, so an elf never shows the factory button.
  return {elfPetData->Level(), elfPetData->Rarity(), elfPetData->Exp(), elfPetData->MaxExp, elfPetData->NextSeekAt()};
}

// An elf shows its quality sprite and coloured name, other pets only an icon for their grade. The
// unused parts are blanked, because the same widget may have shown another kind before.
void PetInfoWidget::InitInfoView() {
  std::int32_t grade = Read().grade;
  nameView->At<engine::Sprite>("Icon")->spriteName =
      std::string(elfPetData ? "" : DataHelper::ConvertPetIconType(static_cast<std::int16_t>(grade)));
  nameView->At<engine::Sprite>("Quality")->spriteName =
      elfPetData && grade > 0 ? GUIUtil::GetMasterQualitySpriteName(grade) : "";
  nameView->At<engine::Label>("Name")->text =
      elfPetData ? GUIUtil::ConvertQualityColorName(elfPetData->Name(), grade) : "";
}

void PetInfoWidget::InitExpView() {
  object->At<engine::Sprite>("Child/Info/Frame")->SetHeight(canControl ? 120 : 80);
  expView->SetActive(canControl);
  if (!canControl) return;
  Standing pet = Read();
  expView->At<engine::Label>("Icon/Level")->text = std::to_string(pet.level);
  expView->At<engine::Label>("ExpText")->text = fmt::format("{}/{}", pet.exp, pet.maxExp);
  // The cast keeps the fraction: 30 of 120 gives 0.25, where integer division would give 0. A
  // maximum of 0 shows an empty bar instead of dividing by zero.
  expView->GetComponent<engine::ProgressBar>()->SetValue(
      pet.maxExp > 0 ? static_cast<float>(pet.exp) / static_cast<float>(pet.maxExp) : 0);
}

// No time hides the button, a time that has come shows the "New" mark, and a later one shows the
// time left.
bool PetInfoWidget::ShowAbility(engine::SceneObject& button, std::optional<engine::DateTime> readyAt) {
  button.SetActive(readyAt.has_value());
  if (!readyAt) return false;
  bool isReady = *readyAt <= ServerNow();
  button.At("New")->SetActive(isReady);
  button.At("Time")->SetActive(!isReady);
  if (isReady) return true;
  auto show = [time = engine::Ref(button.At<engine::Label>("Time"))](engine::TimeSpan left) {
    time->text = StringUtil::GetShortTimeSpanString(left);
  };
  // At the end the whole skill view is built again, so the icon changes together with the button.
  // Keeping the countdown in countdowns_ lets it be stopped early.
  Countdown(*readyAt, 1, show, [this] { InitSkillView(); }).EndWith(countdowns_);
  return false;
}

void PetInfoWidget::InitSkillView() {
  // This method runs again on each refresh and after a countdown, so the old countdowns go first;
  // otherwise several would write to the same label.
  countdowns_.Clear();
  // An empty Standing has neither time, which hides both buttons for a pet the player may not
  // control.
  Standing pet = canControl ? Read() : Standing();
  bool canFetch = ShowAbility(*itemCollect, pet.collectAt), canSkip = ShowAbility(*factorySkip, pet.skipAt);
  if (pet.collectAt) {
    auto* icon = itemCollect->At<engine::TextureWidget>("Icon");
    icon->texture = elfPetData ? ResourceHelper::GetItemIconTextureByName("Stuff_food_yogurtsmoothie_B02")
                               : ResourceHelper::GetActionButtonTexture(canFetch ? "UA_Petget" : "UA_PetgetOff");
    // An elf has the same texture in both states, so waiting is shown by tinting it black. Other
    // pets switch to an "Off" texture instead.
    icon->color = elfPetData && !canFetch ? engine::Color(0, 0, 0, 1) : engine::Color(1, 1, 1, 1);
  }
  if (pet.skipAt) {
    factorySkip->At<engine::TextureWidget>("Icon")->texture =
        ResourceHelper::GetActionButtonTexture(canSkip ? "UA_Production" : "UA_ProductionOff");
  }
}

void PetInfoWidget::CheckLevelUp() {
  Standing pet = Read();
  // The level test keeps out the empty Standing, whose 0 of 0 experience would otherwise count as
  // full. With a maximum of 120, 119 is not enough and 120 is.
  isLevelUp = canControl && pet.level != 0 && pet.exp >= pet.maxExp;
  object->At("Child/Info/New")->SetActive(isLevelUp);
}

// Returns true only if the ability may start, and has then already played the effects and
// deselected the pet. The effects come first because they need attachTarget.
bool PetInfoWidget::Choose(std::optional<engine::DateTime> readyAt) {
  if (!canControl || !attachTarget || !readyAt || *readyAt > ServerNow()) return false;
  SceneHelper::SelectVFX::PlayOnce(attachTarget.Get());
  SoundManager::Instance().PlayGameObject(-1, "3D-Crop-Select", 0.5f, false, attachTarget.Get());
  UIManager::Instance().DeselectObject();
  return true;
}

void PetInfoWidget::OnClickItemCollect() {
  // Copied before Choose() deselects the pet, so the next screen does not depend on what that does
  // to this widget.
  InstanceID pet{petType, PetID};
  if (!Choose(Read().collectAt)) return;
  UIManager::Instance().ChangeToGUIView<PetItemCollectWidget>([pet](PetItemCollectWidget& view) { view.PetID = pet; });
}

void PetInfoWidget::OnClickFactoryTimeSkip() {
  // Also read before Choose(). The number is only passed for a field pet; for other kinds it is 0,
  // and isMine marks the player's companion.
  auto fill = [isMine = myPetData != nullptr, number = fieldPetData ? PetID : 0](PetFinishFactoryWidget& view) {
    view.IsMyPet = isMine;
    view.FieldPetNo = static_cast<std::int32_t>(number);
  };
  if (!Choose(Read().skipAt)) return;
  UIManager::Instance().ChangeToGUIView<PetFinishFactoryWidget>(fill);
}
