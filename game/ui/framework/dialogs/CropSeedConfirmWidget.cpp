/*
 * Shows the icons of the seeds in `items` and passes the player's choice to one of two handlers.
 * Set `items` before the view is updated, because OnUpdateView reads them. Navigating back counts
 * as No.
 */
#include "game/ui/framework/dialogs/CropSeedConfirmWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"

static const engine::Declares<CropSeedConfirmWidget, PopupBaseType1> declaredCropSeedConfirmWidget(
    "CropSeedConfirmWidget", [](auto& type) {
      type.Operation("OnOkClick", &CropSeedConfirmWidget::OnOkClick);
      type.Operation("OnCancelClick", &CropSeedConfirmWidget::OnCancelClick);
      type.Operation("OnNavigateBack", &CropSeedConfirmWidget::OnCancelClick);
    });

void CropSeedConfirmWidget::Awake() { SetupViewTransform(object->At("Child")); }

void CropSeedConfirmWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void CropSeedConfirmWidget::OnUpdateView() {
  Result = QuestionResult::None;
  auto* grid = viewTransform->At<engine::Grid>("Item/Grid");
  std::size_t index = 0;
  for (engine::SceneObject* slot : grid->object->Children()) {
    // The slots already exist in the grid. With two items and five slots, the first two slots are
    // shown and three are switched off. Items beyond the last slot are not shown.
    slot->SetActive(index < items.size());
    if (index < items.size()) {
      slot->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(items[index]);
    }
    ++index;
  }
  grid->Reposition();
}

void CropSeedConfirmWidget::OnOkClick() { Answer(QuestionResult::Yes, okHandler); }

void CropSeedConfirmWidget::OnCancelClick() { Answer(QuestionResult::No, cancelHandler); }

void CropSeedConfirmWidget::Answer(QuestionResult answer, GOAction<>::Pointer handler) {
  if (!IsExpanded()) return;
  // Hides and stores the result first, so the handler can read `Result` or show the dialog again.
  Hide();
  Result = answer;
  if (handler) handler->Do();
}
