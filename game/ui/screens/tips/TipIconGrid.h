#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string>

namespace engine {
class Grid;
class ScrollView;
class Template;
}  // namespace engine

// The HUD's strip of small icons that tell where in the town something waits. It has a cell for each kind of them, and
// shows those that are active while the player is outdoors.
class TipIconGrid final : public engine::Component {
 public:
  // The grid sorts by these.
  static std::string GetSlotName(const Kivra::Blueprint::TipIconOrder& tipIcon);

  void UpdateView();

  void Awake() override;
  void Start() override;
  void Update() override;

  std::shared_ptr<engine::Template> cellPrefab;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<engine::ScrollView> uiScrollView;  // below this, and hidden indoors
  engine::ReactiveValue<bool> ViewIsDirty;
};
