#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/wire/Forward.h"

// An effect that flies to a counter or a button, usually in the HUD. The subclasses mainly differ in their destination.
class CounterMagnet : public Magnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture) { SetChildTexture("Icon", std::move(texture)); }

  std::string value;  // the amount
  // If set, the effect flies to this object instead, and needs no HUD.
  engine::Ref<engine::SceneObject> targetObj;

 protected:
  bool Aim() override;
};

class MagnetCoin final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetCrystal final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetExp final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetSkillExp final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetGuildExp final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetGuildRacePoint final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetRaftPoint final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

// Hearts and emeralds share one counter, which turns to the kind that is arriving.
class MagnetHeart final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
  void OnFlight(float progress, bool isOver) override;

  bool isHalfWay_ = false;
};

class MagnetEmerald final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
  void Prepare() override;
  void OnFlight(float progress, bool isOver) override;

  bool isHalfWay_ = false;
};

class MagnetFame final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

class MagnetFieldPoint final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
  Hold Appear() override;
};

class MagnetFavor final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
};

class MagnetMailBox final : public CounterMagnet {
  void AimAt(MainHUDWidget& hud) override;
  void Prepare() override;
  void HideForDelay() override { ShowChild("Icon", false); }
};

class MagnetEmblem final : public CounterMagnet {
 public:
  MagnetEmblem() { iconName_ = "Emblem"; }
  // Does nothing: the emblems of all guilds look alike in flight.
  void SetEmblem(const std::shared_ptr<Kivra::GuildEmblem>&) {}

 private:
  void AimAt(MainHUDWidget& hud) override;
};

// Points that fly within the mission screen. The screen may close during the flight.
class MagnetMission final : public CounterMagnet {
 public:
  void SetTargetTransform(engine::SceneObject* target) { targetTransform = target; }

 private:
  void Prepare() override;
  bool Aim() override { return HeadFor(targetTransform.Get()); }
  void AimAt(MainHUDWidget&) override {}
};
