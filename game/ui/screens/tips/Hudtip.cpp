/*
 * Gives the tips of the HUD their view node and a backscreen that hides them. Live tips also run a
 * loop that calls the subclass's Refresh() about once a second. Each view update starts that loop
 * afresh.
 */
#include "game/ui/screens/tips/Hudtip.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/screens/hud/HUDSupport.h"

static const engine::Declares<HudtipDayBox, PopupBaseTooltip> declaredHudtipDayBox("HudtipDayBox");
static const engine::Declares<HudtipEmerald, PopupBaseTooltip> declaredHudtipEmerald("HudtipEmerald");
static const engine::Declares<HudtipFieldPoint, PopupBaseTooltip> declaredHudtipFieldPoint("HudtipFieldPoint");
static const engine::Declares<HudtipInteriorPoint, PopupBaseTooltip> declaredHudtipInteriorPoint("HudtipInteriorPoint");
static const engine::Declares<HudtipProsperityPoint, PopupBaseTooltip> declaredHudtipProsperityPoint(
    "HudtipProsperityPoint");
static const engine::Declares<HudtipHeart, PopupBaseTooltip> declaredHudtipHeart("HudtipHeart");

void Hudtip::Start() { SetupViewTransform(object->At("Child")); }

void Hudtip::OnSetupView() {
  UseBackscreen(GetComponentInParent<engine::Panel>(), [this] { Hide(); }, false);
}

void LiveHudtip::OnUpdateView() {
  // Without this, a second view update would leave two loops running, each calling Refresh().
  StopAllRoutines();
  StartRoutine(KeepFresh());
}

// Removes the gray look that a button of the tip may have.
void LiveHudtip::OnDestroy() { GUIUtil::ClearGrayByNode(object); }

engine::Routine LiveHudtip::KeepFresh() {
  // Tested before the first Refresh(), so in the player's own town the view stays as its template
  // and OnSetupView() left it. Once the test fails, the loop ends until the next view update.
  while (HUDSupport::HasData() && !DataManager::Instance().IsInMyTown()) {
    Refresh();
    co_yield engine::WaitForRealSeconds(1);
  }
}
