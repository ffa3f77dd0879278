#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <map>
#include <memory>
#include <string_view>

class CharacterAppearenceData;
class NetMessageContext;
class RankerLookView;
class TButtonEnabler;
namespace engine {
class TextureWidget;
}

// Shows a player of the ranking as a figure beside it, with a button that leads to that player's town.
class RankerView final : public engine::Component {
 public:
  void ShowRanker(const RankingPlace& place, UIRankingTab tab);
  // Shows the player's own figure. `rank` chooses the background.
  void ShowPlayer(std::int32_t rank);
  void ShowNobody();
  // Stores the look, so that it is not requested again. Ignores a look without an outfit.
  void Remember(std::int64_t avatarId, const RankerLook& look);
  // Returns 0 if that player's look is not known yet.
  std::int64_t TownOf(std::int64_t avatarId) const;

  engine::Ref<engine::TextureWidget> innerBG, mask;
  engine::Ref<engine::SceneObject> shadow;
  engine::Ref<TButtonEnabler> avatarButton;

 private:
  void AskForLook(const RankingPlace& place, UIRankingTab tab);
  void SetRankerInfo(const RankingPlace& place, const RankerLook& look);
  void SetRankerView(std::int64_t avatarId, std::shared_ptr<CharacterAppearenceData> appearence, std::int32_t rank);
  void SetAvatarButtonEnable(bool hasRanker, bool isMine) const;

  std::map<std::int64_t, RankerLook> looks_;
  RankingPlace wanted_;                       // the place to show; the look of its player may not have arrived yet
  std::weak_ptr<NetMessageContext> request_;  // the latest request for a look, until its answer is shown
  std::int64_t shownId_ = 0;
};
