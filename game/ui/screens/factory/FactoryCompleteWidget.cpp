/*
 * Shows a row of product icons in a marker that floats over a workshop. ShowCompleteProducts fits
 * the background and the cells to the number of items, and can be called again with a longer or
 * shorter list. FloatOver ties the marker to its workshop.
 */
#include "game/ui/screens/factory/FactoryCompleteWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/factory/FactoryWidget.h"

static const engine::Declares<FactoryCompleteWidget, WorldMarker> declaredFactoryCompleteWidget(
    "FactoryCompleteWidget", [](auto& type) { type.Field("itemsGrid", &FactoryCompleteWidget::itemsGrid); });

// The marker gives way while the factory screen is open.
bool FactoryCompleteWidget::IsSeen() const { return WorldMarker::IsSeen() && !IsViewOpen(FactoryWidget::kID); }

void FactoryCompleteWidget::ShowCompleteProducts(const std::vector<std::int32_t>& itemIDs) {
  // A wide marker gets a panel of its own, so that it covers its neighbours completely.
  engine::SceneObject* childView = object->At("Child");
  // Three items or more count as wide. A marker that shrinks to two loses the panel it got
  // earlier.
  if (itemIDs.size() > 2) {
    GOHelper::GetOrAddComponent<engine::Panel>(childView)->depth = 1;
  } else if (auto* panel = childView->GetComponent<engine::Panel>()) {
    engine::SceneObject::Destroy(panel);
  }

  auto count = static_cast<int>(itemIDs.size());
  auto* background = childView->At<engine::Sprite>("BG");
  // One item gives a width of 100, and three give 100 + 86 * 2 = 272. The height stays as it is.
  background->SetSize({bgWidthDefault + bgWidthGap * static_cast<float>(count - 1), background->Size().y});
  auto cells = GUIUtil::CreateItem<engine::TextureWidget>(itemsGrid->object, count, true);
  for (std::size_t i = 0; i < itemIDs.size(); i++)
    cells.at(i)->texture = ResourceHelper::GetStuffIconTextureById(itemIDs[i]);
  // The grid places the cells once their number is settled.
  itemsGrid->Reposition();
}

void FactoryCompleteWidget::FloatOver(engine::SceneObject* workshop) {
  auto* follow = GetComponent<TFollowObject>();
  follow->SetTarget(workshop);
  // The marker's own object is the one that follows the workshop.
  follow->selfTarget = object;
  follow->height = 2.5f;
}
