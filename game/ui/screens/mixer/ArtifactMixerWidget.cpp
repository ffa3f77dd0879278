/*
 * Lets the player put decorations into the mixer's slots, shows the chances that result, and
 * starts the mixer. `selectedList` maps slot numbers to the chosen artifacts and is the source for
 * the slots, the chances and the request. A click on the list or on a filled slot changes this map
 * first, then ChangeFreeCount adjusts the list and redraws the rest. Choosing changes only what
 * the screen shows; the choice is sent when the player presses the mixer button.
 */
#include "game/ui/screens/mixer/ArtifactMixerWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/RotationTween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/ArtifactMixerRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Artifact.h"
#include "schema/wire/ArtifactMixer.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<ArtifactMixerWidget, PopupBaseType1> declaredArtifactMixerWidget(
    "ArtifactMixerWidget", [](auto& type) {
      type.Field("artifactGrid", &ArtifactMixerWidget::artifactGrid);
      type.Operation("OnClickSelectedSlot", &ArtifactMixerWidget::OnClickSelectedSlot);
      type.Operation("OnClickExpandSlot", &ArtifactMixerWidget::OnClickExpandSlot);
      type.Operation("OnClickMixer", &ArtifactMixerWidget::OnClickMixer);
      type.Operation("OnClickClose", &ArtifactMixerWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ArtifactMixerWidget::OnClickClose);
    });
static const engine::Declares<ArtifactMixerSlot> declaredArtifactMixerSlot("ArtifactMixerSlot", [](auto& type) {
  type.Operation("OnClickSlot", &ArtifactMixerSlot::OnClickSlot);
});

namespace {

// With fewer chosen artifacts the mixer button stays disabled.
constexpr std::size_t kFewestToMix = 2;
// An event with more days left shows no countdown, because it is not meant to end.
constexpr int kLongestCountdownDays = 150;

std::shared_ptr<engine::Texture> IconToMix(const Kivra::Blueprint::Artifact& artifact) {
  return ResourceHelper::GetFieldDecoIconTextureByName(artifact.BundleNumber(), artifact.Exterior());
}

// Returns the table row of the slot. Slots count from 0, rows from 1.
std::shared_ptr<Kivra::Blueprint::ArtifactMixerSlot> MixerSlotDesign(int index) {
  return Designs().ArtifactMixerSlot->Item(index + 1);
}

// Takes a share from 0 to 1 and keeps at most two decimals, so 0.125 becomes "12.5%".
std::string ChanceText(double chance) { return ToNumberString(chance * 100, "0.##") + "%"; }

}  // namespace

void ArtifactMixerWidget::OnSetupView() {
  artifactGrid->InitData();
  if (!mixerData || !mixerData->ArtifactMixerRef) return;
  // The event must be known before the view is drawn, because the chance rows use its title and
  // end time.
  UpdateCurrentEvent();
  ResetArtifactView();
}

// Sets `currentEvent` to the running event that ends first.
void ArtifactMixerWidget::UpdateCurrentEvent() {
  currentEvent = nullptr;
  for (const auto& event : Me().ArtifactMixerEventList) {
    // Events that are already over by server time are passed over. Of two with the same end, the
    // first in the list stays.
    if (event->EndAt() > ServerNow() && (!currentEvent || event->EndAt() < currentEvent->EndAt())) currentEvent = event;
  }
}

void ArtifactMixerWidget::ResetArtifactView() {
  const DataManager& data = DataManager::Instance();
  std::vector<std::shared_ptr<ArtifactItemData>> artifacts;
  int index = 0;
  for (const auto& prop : data.PropInfo->GetPropDataList(IdentifierType::FieldDeco, data.Town->TownRefID)) {
    auto artifact = Designs().Artifact->Item(prop->refId);
    std::int32_t count = Me().Artifact->GetCount(prop->refId);
    // Lists only artifacts that the player owns and that have a value for the mixer.
    if (count > 0 && artifact && artifact->MixerValue() > 0)
      artifacts.push_back(std::make_shared<ArtifactItemData>(index, artifact, count, false));
    index++;
  }
  artifactGrid->Fill(artifacts);
  viewTransform->At("Empty")->SetActive(artifactGrid->Items().empty());
  UpdateSelectedItems();
  viewTransform->At<Label>("MixerView/Time/Label")->text = StringUtil::GetFullTimeSpanStringExceptSec(
      engine::TimeSpan::FromMinutes(mixerData->ArtifactMixerRef->ProcessTime()));
}

// Redraws all slots from `selectedList` and SlotCount, then the chances and the button. Call it
// after any change to one of these.
void ArtifactMixerWidget::UpdateSelectedItems() {
  for (SceneObject* slot : viewTransform->At("MixerView/Slots")->Children()) {
    int index = GUIUtil::NumberOf(*slot);
    auto chosen = selectedList.find(index);
    bool isEmpty = chosen == selectedList.end();
    slot->At("Open")->SetActive(index < mixerData->SlotCount);
    slot->At("Open/Insert")->SetActive(isEmpty);
    slot->At<engine::TextureWidget>("Open/Icon")->texture = isEmpty ? nullptr : IconToMix(*chosen->second);
    auto design = MixerSlotDesign(index);
    // A closed slot shows its lock and price only if it has a table row. With a SlotCount of 3,
    // slot 3 shows the price from row 4, and a slot without a row shows neither view.
    slot->At("Lock")->SetActive(index >= mixerData->SlotCount && design);
    if (design) slot->At<Label>("Lock/Crystal/Label")->text = ToNumberString(design->CrystalCost());
  }
  UpdateRatioSlots();
  bool canMix = selectedList.size() >= kFewestToMix;
  viewTransform->At<TButtonEnabler>("MixerView/Button")->enableButton = canMix;
  viewTransform->At<engine::RotationTween>("MixerView/Button/Icon")->SetEnabled(canMix);
}

// Adds up the chosen values and bonuses. Values of 30 and 50 with bonuses of 0 and 10 give 90.
// With an ArtifactRatio of 300 the artifact chance is 30% and the ticket chance 70%, and with a
// TicketValue of 40 the ticket row names 2 tickets, as the division drops the rest.
void ArtifactMixerWidget::UpdateRatioSlots() {
  std::int64_t sum = 0;
  for (int filled = 0; const auto& [index, artifact] : selectedList) {
    // The bonus depends on how many slots are filled, not on which ones. Artifacts in slots 0 and
    // 2 get the bonuses of rows 1 and 2.
    auto slot = MixerSlotDesign(filled++);
    sum += artifact->MixerValue() + (slot ? slot->BonusValue() : 0);
  }
  const Kivra::Blueprint::ArtifactMixer& design = *mixerData->ArtifactMixerRef;
  // The chance stops at 1 however high the sum is, which also keeps the ticket chance from going
  // below 0.
  double chance = design.ArtifactRatio() > 0 ? std::min(static_cast<double>(sum) / design.ArtifactRatio(), 1.0) : 0;
  std::int64_t tickets = design.TicketValue() > 0 ? sum / design.TicketValue() : 0;

  SceneObject* rows = viewTransform->At("MixerView/Probability");
  rows->At<Label>("1/Title")->text = StringUtil::GetUIString("ArtifactMixer_Ratio_Ticket", ToNumberString(tickets));
  // With nothing chosen both rows show 0%. Without this case the ticket row would show 100%.
  rows->At<Label>("1/Ratio")->text = ChanceText(selectedList.empty() ? 0 : 1 - chance);
  rows->At<Label>("0/Title")->text =
      currentEvent ? currentEvent->Title() : StringUtil::GetUIString("ArtifactMixer_Ratio_Artifact");
  rows->At<Label>("0/Ratio")->text = ChanceText(chance);
  UpdateEventEndAt(rows->At("0/Time"));
}

void ArtifactMixerWidget::UpdateEventEndAt(SceneObject* timeView) {
  // This runs after each change of the selection, so the earlier countdown has to end before a new
  // one starts.
  disposables.Clear();
  timeView->SetActive(currentEvent && (currentEvent->EndAt() - ServerNow()).Days() <= kLongestCountdownDays);
  if (!timeView->IsActiveSelf()) return;
  auto* label = timeView->At<Label>("Label");
  auto tick = [label](engine::TimeSpan left) { label->text = StringUtil::GetShortTimeSpanString(left); };
  // When the event ends, the next running one takes its place, and redrawing the chances brings in
  // its title and countdown.
  Countdown(currentEvent->EndAt(), 1, tick, [this, label] {
    label->text = "";
    UpdateCurrentEvent();
    UpdateRatioSlots();
  }).EndWith(disposables);
}

// Fills the free slot with the lowest number. If slots 0 and 2 are taken, the artifact goes into
// slot 1. If all open slots are taken, nothing changes.
void ArtifactMixerWidget::OnClickArtifact(std::shared_ptr<Kivra::Blueprint::Artifact> artifact) {
  int index = 0;
  while (selectedList.contains(index)) index++;
  if (index >= mixerData->SlotCount) return;
  selectedList[index] = artifact;
  // Must follow the change of `selectedList`, from which ChangeFreeCount reads whether the
  // artifact is still chosen.
  ChangeFreeCount(artifact->ID(), -1);
}

void ArtifactMixerWidget::OnClickSelectedSlot(SceneObject* slot) {
  // For an empty slot extract() gives an empty handle, and the click has no effect.
  if (auto taken = selectedList.extract(GUIUtil::NumberOf(*slot))) ChangeFreeCount(taken.mapped()->ID(), 1);
}

// The same artifact can lie in several slots, so the mark depends on the whole selection. Of 3
// owned pieces with 2 chosen, the list shows 1 and the mark. After one is taken back it shows 2
// and keeps the mark, because the other piece is still in a slot.
void ArtifactMixerWidget::ChangeFreeCount(std::int32_t artifactRefID, int more) {
  bool isChosen = std::ranges::any_of(selectedList, [=](auto& slot) { return slot.second->ID() == artifactRefID; });
  artifactGrid->ForEachItem<ArtifactItemData>([=](ArtifactItemData* item) {
    if (item->ArtifactRef->ID() != artifactRefID) return;
    item->Count += more;
    item->Selected = isChosen;
  });
  artifactGrid->UpdateAll();
  UpdateSelectedItems();
}

void ArtifactMixerWidget::OnClickExpandSlot() {
  if (!mixerData || !mixerData->TryLock()) return;
  // The screen stays open here, so the slots are redrawn through this action to show the new
  // SlotCount.
  auto redraw = GOAction<>::New(object)->OnLive([this] { UpdateSelectedItems(); });
  NetworkHelper::SendArtifactMixerSlotAdd(mixerData->ArtifactMixerNo, redraw)->Unlock(mixerData);
}

void ArtifactMixerWidget::OnClickMixer() {
  if (!IsExpanded()) return;
  if (mixerData && mixerData->TryLock()) {
    std::vector<std::int32_t> items;
    // Only the IDs are sent, without slot numbers. An artifact that lies in two slots appears
    // twice.
    for (const auto& [index, artifact] : selectedList) items.push_back(artifact->ID());
    // Without a running event the request carries 0.
    std::int32_t event = currentEvent ? currentEvent->ArtifactMixerEventRef() : 0;
    NetworkHelper::SendArtifactMixerItemAdd(event, mixerData->ArtifactMixerNo, items)->Unlock(mixerData);
  }
  // Closes the screen even if the lock was taken and nothing was sent.
  OnClickClose();
}

// ---- A decoration in the list

void ArtifactMixerSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type gives null, and UpdateView then leaves the cell as it is.
  itemData = std::dynamic_pointer_cast<ArtifactItemData>(cellData);
  UpdateView();
}

void ArtifactMixerSlot::UpdateView() {
  if (!itemData) return;
  object->At<engine::TextureWidget>("Child/Icon")->texture = IconToMix(*itemData->ArtifactRef);
  object->At<Label>("Child/Count")->text = ToNumberString(itemData->Count);
  object->At("Child/Select")->SetActive(itemData->Selected);
}

void ArtifactMixerSlot::OnClickSlot() {
  // A count of 0 means that all owned pieces are already in slots. This check keeps the count from
  // going below 0.
  if (!itemData || itemData->Count == 0) return;
  WidgetManager::Instance().TryWith<ArtifactMixerWidget>(
      [this](ArtifactMixerWidget* screen) { screen->OnClickArtifact(itemData->ArtifactRef); });
}
