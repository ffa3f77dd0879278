/*
 * Looks up a furniture design and writes its name and points into a timed tooltip. UpdateView()
 * stores the id before Open(), because OnUpdateView() reads it from there.
 */
#include "game/ui/screens/placing/TooltipFurnitureItem.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"

static const engine::Declares<TooltipFurnitureItem, TimedTooltip> declaredTooltipFurnitureItem("TooltipFurnitureItem");

void TooltipFurnitureItem::UpdateView(std::int32_t refId, engine::SceneObject*) {
  refID = refId;
  Open();
}

void TooltipFurnitureItem::OnUpdateView() {
  auto design = Designs().Furniture->Item(refID);
  viewTransform->At<engine::Label>("Name")->text = BlueprintExtensions::L10N(design)->ExtName();
  // A missing design shows 0 points.
  viewTransform->At<engine::Label>("Point/Label")->text = ToNumberString(design ? design->InteriorPoint() : 0);
}

void TooltipFurnitureItem::SetPos(engine::SceneObject* target) {
  // The frame's size goes into the choice of position, so the tooltip is placed according to its
  // own extent.
  engine::Vector2 size = object->At<engine::Widget>("Child/Frame")->Size();
  object->SetPosition(
      engine::Vector3(GUIUtil::GetOptimalPosition(target, static_cast<int>(size.x), static_cast<int>(size.y))));
  // Raises it by 100 local units from the position just set.
  object->SetLocalPosition(object->LocalPosition() + engine::Vector3(0, 100, 0));
}
