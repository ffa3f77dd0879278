/*
 * Builds the cells once and afterwards only switches them on and off. Awake makes a cell for each
 * tip in the design tables that TipIconManager also knows. Start subscribes to the tips and to the
 * preparation of a scene, and both merely set ViewIsDirty. Update later calls UpdateView, which
 * copies the state and target of each tip to the cell of the same kind.
 */
#include "game/ui/screens/tips/TipIconGrid.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/TipIconManager.h"
#include "game/ui/screens/tips/TipIcon.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Guide.h"

#include <fmt/format.h>

static const engine::Declares<TipIconGrid> declaredTipIconGrid("TipIconGrid", [](auto& type) {
  type.Field("cellPrefab", &TipIconGrid::cellPrefab);
  type.Field("uiGrid", &TipIconGrid::uiGrid);
  type.Field("uiScrollView", &TipIconGrid::uiScrollView);
});

static constexpr int kTipsRedrawEveryFrames = 5, kTipsThatFillTheStrip = 4;

// The two digits make the order of names match the order of numbers: 2 becomes "02" and comes
// before "10", while a plain "2" would come after it. This holds for orders from 0 to 99.
std::string TipIconGrid::GetSlotName(const Kivra::Blueprint::TipIconOrder& tipIcon) {
  return fmt::format("{:02}_{}", tipIcon.IconOrder(), NameOf(tipIcon.Type()));
}

void TipIconGrid::Awake() {
  for (const auto& [type, tipIcon] : Designs().TipIconOrder->Records()) {
    // The tables may list tips that only a newer client knows.
    if (!TipIconManager::Instance().Tips.contains(static_cast<TipIconType>(tipIcon->Type()))) continue;
    auto* cell = engine::SceneObject::Instantiate(cellPrefab->Root(), uiGrid->object);
    // Stays hidden until UpdateView finds the tip active, so the template's own picture is not
    // seen before SetTip.
    cell->SetActive(false);
    cell->SetName(GetSlotName(*tipIcon));
    cell->GetComponent<TipIcon>()->SetTip(tipIcon);
  }
}

void TipIconGrid::Start() {
  GOHelper::SetLayerRecursively(uiGrid->object, object->Layer());
  auto soil = [this] { ViewIsDirty = true; };
  for (const auto& [type, tip] : TipIconManager::Instance().Tips) tip.Active.Subscribe(soil).EndWith(this);
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(soil).EndWith(this);
}

void TipIconGrid::Update() {
  // Gathers changes into one redraw: with a step of 5, changes in frames 11 and 13 are both drawn
  // in frame 15.
  if (ViewIsDirty.Value() && engine::Clock::FrameCount() % kTipsRedrawEveryFrames == 0) UpdateView();
}

void TipIconGrid::UpdateView() {
  // Cleared first, so that a change during the redraw marks the view again and is not lost.
  ViewIsDirty = false;
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  uiScrollView->object->SetActive(isOutdoor);
  if (!isOutdoor) return;

  int shown = 0;
  // `true` includes inactive cells; without it a hidden cell could not come back. The lookup with
  // at() relies on Awake, which makes cells only for kinds in Tips.
  for (TipIcon* cell : uiGrid->object->GetComponentsInChildren<TipIcon>(true)) {
    const TipIconData& tip = TipIconManager::Instance().Tips.at(cell->Kind());
    cell->object->SetActive(tip.Active.Value());
    cell->attachTo = tip.Target;
    shown += tip.Active.Value();
  }
  // Three active tips are aligned to the right, four or more start at the left.
  uiScrollView->contentPivot = shown < kTipsThatFillTheStrip ? engine::Pivot::Right : engine::Pivot::Left;
  uiGrid->Reposition();
  uiScrollView->ResetPosition();
}
