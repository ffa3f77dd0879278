#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// The bar above a ranking: what it is about, the time left, and the button to its rewards.
class RankingHeader final : public engine::Component {
 public:
  void ShowTab(UIRankingTab tab) const;
  void ShowTime(const std::string& text) const;
  // Disables the button for a moment, so that a second touch has no effect.
  void PauseButton(engine::SceneObject* button);

  engine::Ref<engine::Sprite> bar, icon;
  engine::Ref<engine::Label> label, time;
  engine::Ref<engine::SceneObject> rewardButton;
};

// Returns the sprite beside the player's own points. Empty for the hall of fame.
const char* GetTrophyName(UIRankingTab tab);
// Whether the ranking has turns that end, so that the time left is shown.
bool HasTurns(UIRankingTab tab);
