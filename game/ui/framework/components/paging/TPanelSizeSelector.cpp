/*
 * Sets the clip area of a panel from a list by index. Start applies selectedIndex, and UpdatePanel
 * applies another index later; both go through Apply, which writes to the panel and to
 * selectedIndex together.
 */
#include "game/ui/framework/components/paging/TPanelSizeSelector.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"

static const engine::DeclaresRecord<TPanelSize> declaredSize("TPanelSize", [](auto& type) {
  type.Field("center", &TPanelSize::center);
  type.Field("size", &TPanelSize::size);
});

static const engine::Declares<TPanelSizeSelector> declaredTPanelSizeSelector("TPanelSizeSelector", [](auto& type) {
  type.Field("target", &TPanelSizeSelector::target);
  type.Field("panelSizes", &TPanelSizeSelector::panelSizes);
  type.Field("selectedIndex", &TPanelSizeSelector::selectedIndex);
});

void TPanelSizeSelector::Start() {
  if (!target) target = GetComponent<engine::Panel>();
  Apply(selectedIndex);
}

void TPanelSizeSelector::UpdatePanel(int index) {
  if (index != selectedIndex) Apply(index);
}

void TPanelSizeSelector::Apply(int index) {
  // An index outside the list changes nothing: with three sizes, 3 is ignored and selectedIndex
  // keeps its value.
  if (!target || index < 0 || index >= static_cast<int>(panelSizes.size())) return;
  const TPanelSize& size = panelSizes[static_cast<std::size_t>(index)];
  target->clipCenter = size.center;
  target->clipSize = size.size;
  selectedIndex = index;
}
