/*
 * Turns a place of the ranking into a figure, asking the server for the player's look only if it
 * is not stored yet. Two members keep late answers in order: wanted_ is the place chosen last,
 * while shownId_ is the player whose figure was really put up. They differ while a look is on its
 * way, and the earlier figure stays until then. Looks from answers and from Remember are kept in
 * looks_, and all figures go through SetRankerView.
 */
#include "game/ui/screens/ranking/board/RankerView.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/RankingRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/board/RankerLookView.h"
#include "schema/design/Level.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Ranking.h"

static const engine::Declares<RankerView> declaredRankerView("RankerView", [](auto& type) {
  type.Field("innerBG", &RankerView::innerBG);
  type.Field("mask", &RankerView::mask);
  type.Field("shadow", &RankerView::shadow);
  type.Field("avatarButton", &RankerView::avatarButton);
});

// Ranks 1 to 3 have backgrounds of their own, so 2 gives "Two". Everything else, including the 0
// that stands for no rank, gives "FourandAll".
static const char* BackgroundOf(std::int32_t rank) {
  constexpr const char* kFirst[] = {"One", "Two", "Three"};
  return rank >= 1 && rank <= 3 ? kFirst[rank - 1] : "FourandAll";
}

// A newer look replaces the stored one. Id 0 means that there is no player, so nothing is stored
// under it.
void RankerView::Remember(std::int64_t avatarId, const RankerLook& look) {
  if (avatarId != 0 && look.Outfit) looks_[avatarId] = look;
}

// Only Remember fills looks_, so the figure put up by ShowPlayer does not by itself make the
// player's town known.
std::int64_t RankerView::TownOf(std::int64_t avatarId) const {
  auto known = looks_.find(avatarId);
  return known == looks_.end() ? 0 : known->second.TownId;
}

void RankerView::ShowRanker(const RankingPlace& place, UIRankingTab tab) {
  if (place.AvatarId == 0) return ShowNobody();
  // This must be worked out before wanted_ is overwritten. Choosing player 7 twice while the
  // answer is pending sends one request, but choosing 7, 9 and 7 again before any answer sends
  // three, because wanted_ is then 9.
  bool isAwaited = wanted_.AvatarId == place.AvatarId && !request_.expired();
  wanted_ = place;
  auto known = looks_.find(place.AvatarId);
  if (known != looks_.end()) return SetRankerInfo(place, known->second);
  if (!isAwaited) AskForLook(place, tab);
}

void RankerView::AskForLook(const RankingPlace& place, UIRankingTab tab) {
  // The id is captured by value because `place` is a reference that need not outlive this call.
  // The lambda is generic because the two requests are answered with different types, for which
  // LookOf has an overload each.
  auto show = [this, id = place.AvatarId](const auto& ack) {
    RankerLook look = LookOf(ack.Ranker());
    Remember(id, look);
    // The player may have chosen somebody else meanwhile.
    if (wanted_.AvatarId == id) SetRankerInfo(wanted_, look);
  };
  if (tab == UIRankingTab::Fame) {
    request_ = NetworkHelper::SendFameRankingRanker(place.AvatarId, {})
                   ->Releasing(GetComponentInParent<RankingWidget>(true)->Wait())
                   ->OnSuccess<Kivra::FameRankingRankerAck>(object, show);
  } else {
    request_ = NetworkHelper::SendRankingRanker(place.AvatarId, {})->OnSuccess<Kivra::RankingRankerAck>(object, show);
  }
}

void RankerView::SetRankerInfo(const RankingPlace& place, const RankerLook& look) {
  if (!look.Outfit) return;
  auto appearence = std::make_shared<CharacterAppearenceData>();
  appearence->CopyFrom(look.Gender, *look.Outfit);
  SetRankerView(place.AvatarId, appearence, place.Rank);
}

void RankerView::ShowPlayer(std::int32_t rank) {
  const MyAvatarData& player = Me();
  // Set before the early return, so that a late answer for somebody else no longer matches and
  // cannot replace the player's own figure.
  wanted_ = {.Rank = rank, .AvatarId = player.ID};
  if (shownId_ == player.ID || !player.Appearence) return;
  auto appearence = std::make_shared<CharacterAppearenceData>();
  appearence->CopyFrom(*player.Appearence);
  SetRankerView(player.ID, appearence, rank);
}

void RankerView::SetRankerView(std::int64_t avatarId, std::shared_ptr<CharacterAppearenceData> appearence,
                               std::int32_t rank) {
  shownId_ = avatarId;
  innerBG->texture = ResourceHelper::Get3DCharacterBGTexture(BackgroundOf(rank));
  auto* figure = innerBG->GetComponent<RankerLookView>();
  // The appearance has to be in place before ShowAppearence, which hands it to UIManager.
  figure->avatarAppearence = std::move(appearence);
  figure->ShowAppearence();
  mask->texture = UIManager::Instance().rankerViewRT;
  SetAvatarButtonEnable(true, avatarId == DataManager::Instance().MyAvatarID);
}

void RankerView::ShowNobody() {
  wanted_ = {};
  shownId_ = 0;
  innerBG->GetComponent<RankerLookView>()->HideAppearence();
  innerBG->texture = ResourceHelper::Get3DCharacterBGTexture(BackgroundOf(0));
  mask->texture = nullptr;
  SetAvatarButtonEnable(false, false);
}

// The button and its shadow appear only if there is a ranker and the player has reached the level
// for town trips. With a required level of 10, a player of level 9 sees neither. Beside the
// player's own figure the button may be visible, but enableButton is false.
void RankerView::SetAvatarButtonEnable(bool hasRanker, bool isMine) const {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::TownTrip);
  bool mayTravel = hasRanker && Me().Level >= level;
  avatarButton->object->SetActive(mayTravel);
  avatarButton->enableButton = !isMine;
  shadow->SetActive(mayTravel);
}
