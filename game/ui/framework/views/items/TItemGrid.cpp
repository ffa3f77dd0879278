/*
 * Keeps a list of items and shows each in a slot of its own, reusing the slots under this object
 * before it makes new ones. Changes to the list appear only after UpdateView.
 */
#include "game/ui/framework/views/items/TItemGrid.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "schema/wire/Common.h"

static const engine::Declares<TItemGrid> declaredTItemGrid("TItemGrid", [](auto& type) {
  type.Field("slotPrefab", &TItemGrid::slotPrefab);
});

void TItemGrid::AddItem(TItemType type, const Kivra::RewardItem& reward) {
  AddItem(type, reward.ItemRef(), reward.Count());
}

void TItemGrid::UpdateView() {
  std::vector<TItemView*> views = object->GetComponentsInChildren<TItemView>(true);
  while (slotPrefab && views.size() < items.size()) {
    auto* view = engine::SceneObject::Instantiate(slotPrefab->Root(), object)->GetComponent<TItemView>();
    // Without a TItemView the list of views would not grow, and the loop would never end.
    if (!view) break;
    views.push_back(view);
  }
  for (std::size_t i = 0; i < views.size(); i++) {
    // With 5 items and 7 slots, the last two are hidden and kept for a longer list.
    views[i]->object->SetActive(i < items.size());
    if (i < items.size()) views[i]->SetItem(items[i]);
  }
  if (auto* grid = GetComponent<engine::Grid>()) grid->Reposition();
}
