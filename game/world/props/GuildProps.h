#pragma once

#include "game/world/props/FixedProp.h"

namespace engine {
class SpriteRenderer;
class TextMesh;
}  // namespace engine

// The props for guilds, which stand beyond the railroad. Most of them depend on the level of the town's owner, also for
// visitors. Padlocks appear only after the railroad crossing is open.

// Looks like a ruin until the town's owner has the level for guilds.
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
  // Sends the bird away unless this is the player's own town and the guild's puzzle is complete.
  void UpdateNest();

  engine::Ref<engine::SceneObject> curtain;

 private:
  void OnTownLoaded() override;
  void OnLevelUp() override { OnTownLoaded(); }
  bool IsLocked() const override;
};
