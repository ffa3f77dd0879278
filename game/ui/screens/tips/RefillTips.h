#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/tips/Hudtip.h"
#include "schema/design/Forward.h"

#include <string_view>

// Base of the HUD's tips that show when the player gets the next token or sheet of paper.
class RefillHudtip : public LiveHudtip {
 protected:
  // Where to show the time. If the player can hold no more, the field at `path` shows `fullText` instead and gets
  // another sprite, or turns black if `hasSprites` is false.
  struct Field {
    std::string_view path, fullText;
    bool hasSprites;
  };
  void ShowRefill(const Field& field, bool isFull, engine::DateTime nextAt);
  // Does nothing if the player does not have this token.
  void ShowToken(const Field& field, Kivra::Blueprint::TokenType type);
  // Shows the text `key` with the hours that each new token takes and the largest number of tokens.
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
