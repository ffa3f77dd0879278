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

// The HUD's row of small icons for things in the town that wait for the player. It has a cell for each kind of tip and
// shows the active ones while the player is outdoors.
class TipIconGrid final : public engine::Component {
 public:
  // Returns the name of the tip's cell. The grid sorts its cells by name.
  static std::string GetSlotName(const Kivra::Blueprint::TipIconOrder& tipIcon);

  void UpdateView();

  void Awake() override;
  void Start() override;
  void Update() override;

  std::shared_ptr<engine::Template> cellPrefab;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<engine::ScrollView> uiScrollView;  // below this object; hidden indoors
  engine::ReactiveValue<bool> ViewIsDirty;
};
