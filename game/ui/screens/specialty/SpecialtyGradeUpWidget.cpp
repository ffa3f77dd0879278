/*
 * Shows a maker next to a design of a higher grade, and sends the upgrade that uses up another
 * maker from the storage. OnSetupView fixes the two designs; changes of the stored makers or
 * tickets then run four updates, which choose the material and work out whether the button is
 * enabled. A click relies on the results of the last run. The view closes before the request goes
 * out.
 */
#include "game/ui/screens/specialty/SpecialtyGradeUpWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/specialty/SpecialtyComparison.h"
#include "schema/design/Specialty.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

using engine::Label;
using engine::SceneObject;
using engine::TextureWidget;

static const engine::Declares<SpecialtyGradeUpWidget, PopupBaseType1> declaredSpecialtyGradeUpWidget(
    "SpecialtyGradeUpWidget", [](auto& type) {
      type.Operation("OnClickUpgradeConfirm", &SpecialtyGradeUpWidget::OnClickUpgradeConfirm);
      type.Operation("OnClickReqPlus", &SpecialtyGradeUpWidget::OnClickReqPlus);
      type.Operation("OnClickExpandClose", &SpecialtyGradeUpWidget::OnClickExpandClose);
      type.Operation("OnNavigateBack", &SpecialtyGradeUpWidget::OnClickExpandClose);
    });

namespace {

// Returns the first design of this group, in the table's order, with at least this grade. nullptr if there is none.
std::shared_ptr<Kivra::Blueprint::Specialty> FirstOfGrade(std::int32_t groupID, int grade) {
  // The grade is a lower bound, so a gap does no harm: from grade 1, a group with grades 1 and 3
  // gives a design of grade 3.
  for (const auto& [id, design] : Designs().Specialty->Records()) {
    if (design->GroupID() == groupID && design->Grade() >= grade) return design;
  }
  return nullptr;
}

std::string OwnedOfRequired(std::int32_t owned, std::int32_t required) {
  // The bracketed codes colour the owned count red when it is too small: 0 of 1 gives
  // "[FF0000]0[-]/1", and 2 of 1 gives "2/1".
  return owned < required ? fmt::format("[FF0000]{}[-]/{}", owned, required) : fmt::format("{}/{}", owned, required);
}

}  // namespace

void SpecialtyGradeUpWidget::OnSetupView() {
  if (!FindMaker()) return;
  currentRef = specialtyData->SpecialtyMakerRef;
  nextRef = FirstOfGrade(currentRef->GroupID(), currentRef->Grade() + 1);
  // Without a higher grade nothing is filled in, and the empty nextRef makes OnClickUpgradeConfirm
  // do nothing.
  if (!nextRef) return;
  // nextRef is shown even if the present level does not allow the upgrade yet; this lookup, which
  // also takes the level, decides about that.
  possibleGrade = BlueprintStorage::Instance().GetNextGradeSpecialty(currentRef->GroupID(), currentRef->Level(),
                                                                     currentRef->Grade()) != nullptr;
  ShowGrades();

  // UpdateRequirement and UpdateAvailability search for the material separately, so both must run
  // on a change, or materialRefID and hasSpecialty could disagree.
  auto recount = [this] {
    UpdateRequirement();
    UpdateSpecialtyQty();
    UpdateTicketQty();
    UpdateAvailability();
  };
  const MyAvatarData& me = Me();
  me.Specialty->FxChangedAt.Subscribe(recount).EndWith(this);
  me.Ticket->FxChangedAt.Subscribe(recount).EndWith(this);
}

void SpecialtyGradeUpWidget::ShowGrades() {
  SceneObject* grades = viewTransform->At("UpgradeView/Grade");
  for (const auto& [side, design] : {std::pair{"Before", currentRef}, std::pair{"After", nextRef}}) {
    grades->At(side)->At<TextureWidget>("Icon")->texture = ResourceHelper::GetSpecialtyTextureById(design->ID());
    grades->At(side)->At<Label>("Label")->text = ToNumberString(design->Level());
  }
  grades->At<engine::Sprite>("Before/BG")->spriteName = possibleGrade ? "StitchBoxGreen" : "StitchBoxGray";
  grades->At<Label>("Alert")->text =
      StringUtil::GetUIString("Specialty_Cannot_GradeUp", std::to_string(currentRef->Level()));
  grades->At("Alert")->SetActive(!possibleGrade);

  auto* grid = viewTransform->At<engine::Grid>("UpgradeView/Grid");
  CompareSpecialties(grid->object, *currentRef, *nextRef);
  // Comes after the comparison, because that switches reward rows on and off.
  grid->Reposition();
}

std::shared_ptr<StorageSpecialtyItemData> SpecialtyGradeUpWidget::FindMaterial() const {
  // Pairs compare the grade first and then the level, so grade 1 level 5 is used up before grade 2
  // level 1. Among equals, the first one found stays.
  auto rank = [](const auto& item) { return std::pair(item->SpecialtyRef->Grade(), item->SpecialtyRef->Level()); };
  std::shared_ptr<StorageSpecialtyItemData> humblest;
  for (const auto& [id, item] : Me().Specialty->Items) {
    const auto& design = item->SpecialtyRef;
    if (item->Count <= 0 || !design || design->GroupID() != currentRef->GroupID()) continue;
    // A material may have the maker's own grade but no higher one, so a better maker is not used
    // up.
    if (design->Grade() <= currentRef->Grade() && (!humblest || rank(item) < rank(humblest))) humblest = item;
  }
  return humblest;
}

void SpecialtyGradeUpWidget::UpdateAvailability() {
  const auto& tickets = nextRef->MaterialTicket();
  hasSpecialty = FindMaterial() != nullptr;
  // An upgrade without a ticket price counts as having enough tickets.
  enoughTicket = !tickets || Me().Ticket->GetCount(tickets->ItemRef()) >= tickets->Count();
  bool isReady = hasSpecialty && enoughTicket && possibleGrade;
  viewTransform->At<TButtonEnabler>("UpgradeView/UpgradeBtn")->enableButton = isReady;
  viewTransform->At("UpgradeView/UpgradeBtn/Deco")->SetActive(isReady);
}

void SpecialtyGradeUpWidget::UpdateRequirement() {
  SceneObject* slots = viewTransform->At("UpgradeView/Req");
  auto material = FindMaterial();
  // Without material the slot still shows what is needed: the group's first design of grade 1 or
  // more, with its level hidden and 0 as the chosen number.
  auto shown = material ? material->SpecialtyRef : FirstOfGrade(currentRef->GroupID(), 1);
  materialRefID = material ? material->RefID : 0;
  slots->At<TextureWidget>("0/Icon")->texture = ResourceHelper::GetSpecialtyTextureById(shown->ID());
  slots->At("0/Level")->SetActive(material != nullptr);
  slots->At<Label>("0/Level/Label")->text = std::to_string(shown->Level());

  const auto& tickets = nextRef->MaterialTicket();
  slots->At("1")->SetActive(tickets != nullptr);
  if (tickets) {
    slots->At<TextureWidget>("1/Icon")->texture = ResourceHelper::GetTicketIconTextureById(tickets->ItemRef());
  }
  slots->GetComponent<engine::Grid>()->Reposition();
}

void SpecialtyGradeUpWidget::UpdateSpecialtyQty() {
  auto material = FindMaterial();
  viewTransform->At<Label>("UpgradeView/Req/0/Qtys")->text = OwnedOfRequired(material ? material->Count : 0, 1);
}

void SpecialtyGradeUpWidget::UpdateTicketQty() {
  const auto& tickets = nextRef->MaterialTicket();
  if (!tickets) return;
  viewTransform->At<Label>("UpgradeView/Req/1/Qtys")->text =
      OwnedOfRequired(Me().Ticket->GetCount(tickets->ItemRef()), tickets->Count());
}

void SpecialtyGradeUpWidget::OnClickUpgradeConfirm() {
  if (!IsExpanded() || !nextRef) return;
  // A maker with a helper, accepted or not, cannot be upgraded.
  if (specialtyData->HanderId != 0)
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Specialty_Alert_Cannot_Upgrade");
  auto material = Designs().Specialty->Item(materialRefID);
  if (!hasSpecialty || !enoughTicket || !material) return;
  // Only a maker of level 1 and grade 1 is used up without a question. The question keeps the
  // number it was asked about, because a change of the storage may set materialRefID anew while it
  // is open.
  if (material->Level() <= 1 && material->Grade() <= 1) return CloseAndUpgrade(materialRefID);
  // Asks first, because the player has already upgraded the maker that will be used up.
  AskPlayer::YesOrNo(StringUtil::GetUIString("Specialty_Grade_Up_Level_Alert"),
                     engine::Guarded(this, [this, asked = materialRefID] { CloseAndUpgrade(asked); }));
}

void SpecialtyGradeUpWidget::CloseAndUpgrade(std::int32_t material) {
  // Number and maker are copied before the view closes, so the request does not depend on the
  // widget's fields afterwards. If the maker is locked, the view closes and nothing is sent.
  std::int64_t number = specialtyMakerNo;
  auto maker = specialtyData;
  OnClickExpandClose();
  if (maker->TryLock()) NetworkHelper::SendSpecialtyMakerUpgrade(number, material)->Unlock(maker);
}
