#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// Above a ranking: what it is about, until when, and the button to its rewards.
class RankingHeader final : public engine::Component {
 public:
  void ShowTab(UIRankingTab tab) const;
  void ShowTime(const std::string& text) const;
  // One touch is enough for a moment, whatever the screen does meanwhile.
  void PauseButton(engine::SceneObject* button);

  engine::Ref<engine::Sprite> bar, icon;
  engine::Ref<engine::Label> label, time;
  engine::Ref<engine::SceneObject> rewardButton;
};

// The prize for which a ranking is held; empty for the hall of fame.
const char* GetTrophyName(UIRankingTab tab);
// Whether its turns end, so that the time left is shown.
bool HasTurns(UIRankingTab tab);
