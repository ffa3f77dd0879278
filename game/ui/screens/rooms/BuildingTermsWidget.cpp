/*
 * Shows a building that the player cannot open yet, together with the level and the quest that it
 * asks for. SetTargetRef() stores a design id without its type, so OnUpdateView() has to find out
 * which table the id belongs to.
 */
#include "game/ui/screens/rooms/BuildingTermsWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/rooms/BuildingGrade.h"
#include "schema/text/Quest.h"

static const engine::Declares<BuildingTermsWidget, PopupBaseType1> declaredBuildingTermsWidget(
    "BuildingTermsWidget", [](auto& type) {
      type.Operation("OnClickClose", &BuildingTermsWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BuildingTermsWidget::OnClickClose);
    });

void BuildingTermsWidget::Start() { SetupViewTransform(object->At("Child")); }

void BuildingTermsWidget::OnUpdateView() {
  // The shop table is asked first, so an id that is in both tables counts as a shop. If neither
  // table has it, the view stays as it was.
  auto next = BuildingGrade::Of(IdentifierType::Shop, nextRefId);
  if (!next) next = BuildingGrade::Of(IdentifierType::BeautyShop, nextRefId);
  if (!next) return;
  viewTransform->At<TWidgetTitle>("Title")->Text = next->Name;
  viewTransform->At<engine::Label>("Desc")->text = next->Desc;
  viewTransform->At<engine::TextureWidget>("Icon")->texture = next->Icon();
  viewTransform->At<engine::Label>("Terms/1/Label")->text = StringUtil::GetLevel(next->LevLimit);
  // The level counts as reached when it equals the limit.
  viewTransform->At("Terms/1/Checked")->SetActive(Me().Level >= next->LevLimit);
  // A QuestLimit without an entry among the quest texts leaves the name in the sentence empty.
  auto guide = Designs().L10N.QuestGuide->Item(next->QuestLimit);
  viewTransform->At<engine::Label>("Terms/2/Label")->text =
      StringUtil::GetUIString("QuestLimit", guide ? guide->Name() : "");
  viewTransform->At("Terms/2/Checked")->SetActive(false);
}
