#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <map>
#include <memory>
#include <string_view>

class CharacterAppearenceData;
class RankerLookView;
class TButtonEnabler;
namespace engine {
class TextureWidget;
}

// The figure beside a ranking, with the button that leads to its town. Everybody's look is asked for once.
class RankerView final : public engine::Component {
 public:
  void ShowRanker(const RankingPlace& place, UIRankingTab tab);
  // As the player looks right now.
  void ShowPlayer(std::int32_t rank);
  void ShowNobody();
  // For an answer without a look, nothing: the next touch asks anew.
  void Remember(std::int64_t avatarId, const RankerLook& look);
  // 0 for somebody who is not known yet.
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
  RankingPlace wanted_;  // who was chosen last, though their look may be still to come
  std::int64_t shownId_ = 0;
};
