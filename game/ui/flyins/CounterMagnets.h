#pragma once

#include "game/ui/flyins/Magnet.h"
#include "schema/wire/Forward.h"

// What flies to a counter or a button of the HUD. The kinds differ in little more than where that is.
class CounterMagnet : public Magnet {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture) { SetChildTexture("Icon", std::move(texture)); }

  std::string value;  // the amount
  // Another place to go, for which no HUD is needed.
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

// Hearts and emeralds share one counter, which turns to what is coming.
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
  // All guilds look alike in flight.
  void SetEmblem(const std::shared_ptr<Kivra::GuildEmblem>&) {}

 private:
  void AimAt(MainHUDWidget& hud) override;
};

// Points on their way within the mission screen, which may close under them.
class MagnetMission final : public CounterMagnet {
 public:
  void SetTargetTransform(engine::SceneObject* target) { targetTransform = target; }

 private:
  void Prepare() override;
  bool Aim() override { return HeadFor(targetTransform.Get()); }
  void AimAt(MainHUDWidget&) override {}
};
