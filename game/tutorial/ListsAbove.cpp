/*
 * Keeps the scroll lists around one object still and scrolls them until that object is visible.
 * Hold() chooses the lists and remembers them in held_, and KeepInView() moves those same lists,
 * which no longer react to the player. A list in held_ stays disabled until a later Hold() leaves
 * it out.
 */
#include "game/tutorial/ListsAbove.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <algorithm>
#include <utility>

using engine::ScrollView;
using engine::Vector2;

void ListsAbove::Hold(const engine::SceneObject* thing) {
  std::vector<engine::Ref<ScrollView>> above;
  for (auto* object = thing ? thing->Parent() : nullptr; object; object = object->Parent()) {
    auto* list = object->GetComponent<ScrollView>();
    // A list that is already disabled counts only if Hold() disabled it before. One that was
    // switched off elsewhere is left alone, so it is not enabled by mistake later.
    if (list && (list->IsEnabled() || std::ranges::find(held_, list) != held_.end())) above.emplace_back(list);
  }
  for (const auto& list : std::exchange(held_, above)) {
    if (list && std::ranges::find(above, list) == above.end()) list->SetEnabled(true);
  }
  for (const auto& list : held_) {
    if (!list->IsEnabled()) continue;
    list->DisableSpring();
    list->SetEnabled(false);
  }
}

void ListsAbove::KeepInView(const engine::SceneObject& thing) const {
  if (held_.empty() || engine::InterfaceInput::IsPressed(thing)) return;
  auto* collider = thing.GetComponent<engine::Collider2D>();
  for (const auto& list : held_) {
    engine::Panel* panel = list && collider ? list->GetPanel() : nullptr;
    // A screen that is opening grows from size zero. At that size nothing can be measured.
    if (!panel || !panel->clips || panel->object->WorldScale().x <= 0) continue;
    engine::Bounds box = collider->WorldBounds();
    Vector2 way =
        panel->ConstrainOffset(panel->object->PointToLocal(box.Min()).XY(), panel->object->PointToLocal(box.Max()).XY())
            .XY();
    if (!list->CanMoveHorizontally()) way.x = 0;
    if (!list->CanMoveVertically()) way.y = 0;
    // An offset of up to 1 is ignored.
    constexpr float kSlack = 1;
    if (way.Length() > kSlack) list->MoveRelative(way);
  }
}
