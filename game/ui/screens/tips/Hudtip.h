#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Pops up beside an item of the HUD and says what it counts. A touch anywhere else closes it.
class Hudtip : public PopupBaseTooltip {
 public:
  void Start() override;
  void OnSetupView() override;
};

// Tips whose templates say everything.
class HudtipDayBox final : public Hudtip {};
class HudtipEmerald final : public Hudtip {};
class HudtipFieldPoint final : public Hudtip {};
class HudtipInteriorPoint final : public Hudtip {};
class HudtipProsperityPoint final : public Hudtip {};
class HudtipHeart final : public Hudtip {};

// About something that the player does for other people, and only so often. In their towns it is drawn anew each
// second; at home it stays as its template has it.
class LiveHudtip : public Hudtip {
 public:
  void OnUpdateView() override;
  void OnDestroy() override;

 protected:
  virtual void Refresh() = 0;

 private:
  engine::Routine KeepFresh();
};
