#pragma once

#include "game/world/props/FixedProp.h"

namespace engine {
class SpriteRenderer;
class TextMesh;
}  // namespace engine

// What stands for guilds beyond the railroad. These show how far the town's owner has come, also to visitors; a padlock
// appears only once the crossing is open.

// A ruin until guilds are permitted.
class GuildHouse final : public FixedProp {
 public:
  GuildHouse();

  void UpdateLevelLock() override;
  void UpdateState(bool isBroken);

  engine::Ref<engine::SceneObject> broken, unbroken;

 private:
  bool IsLocked() const override;
};

// Shows the guild's icon and motto.
class GuildBoard final : public FixedProp {
 public:
  GuildBoard() : FixedProp({IdentifierType::GuildBoard}) {}

  void SetClanIconAndSign();

  engine::Ref<engine::SpriteRenderer> clanIcon;
  engine::Ref<engine::TextMesh> clanName;

 private:
  void OnStart() override { SetClanIconAndSign(); }
  void OnTownLoaded() override { SetClanIconAndSign(); }
};

class GuildRaceLandingPort final : public FixedProp {
 public:
  GuildRaceLandingPort() : FixedProp({IdentifierType::GuildRaceLandingPort}) {}

  void UpdateState();

  engine::Ref<engine::SceneObject> lockPort, unlockPort;

 private:
  void OnTownLoaded() override { UpdateState(); }
  void OnLevelUp() override { UpdateState(); }
};

class PuzzleBoard final : public FixedProp {
 public:
  PuzzleBoard();

  void UpdateCurtain();
  // A bird may stay while the guild's puzzle is complete.
  void UpdateNest();

  engine::Ref<engine::SceneObject> curtain;

 private:
  void OnTownLoaded() override;
  void OnLevelUp() override { OnTownLoaded(); }
  bool IsLocked() const override;
};
