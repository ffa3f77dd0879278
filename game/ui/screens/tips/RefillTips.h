#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/tips/Hudtip.h"
#include "schema/design/Forward.h"

#include <string_view>

// Tells how long it is until one more comes back of what the player has used up.
class RefillHudtip : public LiveHudtip {
 protected:
  // The field with the time, and what it says when nothing is missing. Then it has another sprite, or turns black.
  struct Field {
    std::string_view path, fullText;
    bool hasSprites;
  };
  void ShowRefill(const Field& field, bool isFull, engine::DateTime nextAt);
  // Nothing for a token that the player does not have.
  void ShowToken(const Field& field, Kivra::Blueprint::TokenType type);
  // The text gets the hours for one token, and how many there can be.
  void DescribeToken(std::string_view key, Kivra::Blueprint::TokenType type);
};

class HudtipArtifactMixer final : public RefillHudtip {
  void OnSetupView() override;
  void Refresh() override;
};

class HudtipLemurGame final : public RefillHudtip {
  void OnSetupView() override;
  void Refresh() override;
};

class HudtipPetCare final : public RefillHudtip {
  void Refresh() override;
};

class HudtipTreeFertilize final : public RefillHudtip {
  void Refresh() override;
};

class HudtipWatering final : public RefillHudtip {
  void Refresh() override;
};

class HudtipFishFeed final : public RefillHudtip {
  void Refresh() override;
};
