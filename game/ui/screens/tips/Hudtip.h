#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Appears beside an item of the HUD and explains what it counts. A touch anywhere else closes it.
class Hudtip : public PopupBaseTooltip {
 public:
  void Start() override;
  void OnSetupView() override;
};

// Tips with a fixed text in their template.
class HudtipDayBox final : public Hudtip {};
class HudtipEmerald final : public Hudtip {};
class HudtipFieldPoint final : public Hudtip {};
class HudtipInteriorPoint final : public Hudtip {};
class HudtipProsperityPoint final : public Hudtip {};
class HudtipHeart final : public Hudtip {};

// A tip about something that the player can do in other towns. There it is refreshed every second, in the player's own
// town never.
class LiveHudtip : public Hudtip {
 public:
  void OnUpdateView() override;
  void OnDestroy() override;

 protected:
  virtual void Refresh() = 0;

 private:
  engine::Routine KeepFresh();
};
