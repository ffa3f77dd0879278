/*
 * Shows where another player's character is, with one of four views: a sign at the screen's edge,
 * a contest result, a sign for the gui mode or just the name. Subscriptions write names and fame
 * directly, while changes of game or mode only set dirty flags for the next Update(). LateUpdate()
 * then finds the place for the mark and reports through SetInScreen() whether the character is on
 * the screen, which in turn decides the next view.
 */
#include "game/ui/framework/locators/FriendLocatorWidget.h"

#include "engine/math/Bounds.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/traits/TraitVisibility.h"

#include <algorithm>

using engine::Vector2;

static const engine::Declares<FriendLocatorWidget, WidgetBase> declaredFriendLocatorWidget(
    "FriendLocatorWidget", [](auto& type) { type.Operation("OnClick", &FriendLocatorWidget::OnClick); });

// Has to contain each name that UpdateView() can choose, because views are switched on and off
// only by way of this list.
constexpr const char* kFriendLocatorViews[] = {"nick", "pos", "gui", "game"};

void FriendLocatorWidget::Start() {
  CharacterLocator::Start();
  size_ = Part("pos/icon")->GetComponent<engine::BoxCollider2D>()->Size();
  IsGuiMode.Subscribe([this] { SetDirtyView(); }).EndWith(this);
  auto* found = DataManager::Instance().Avatars.Find(visitorID);
  // Without avatar data the name and fame are not filled in, but the contest is still watched,
  // since the base class has started already.
  if (!found || !*found) return;
  (*found)->Nickname.Subscribe([this](const std::string& name) { UpdateNickname(name); }).EndWith(this);
  (*found)->FameRefID.Subscribe([this](std::int32_t fame) { UpdateFame(fame); }).EndWith(this);
}

void FriendLocatorWidget::UpdateNickname(const std::string& nickname) const {
  constexpr std::size_t kShort = 5;
  Write("nick/name", nickname);
  Write("game/nickname", nickname);
  // Counts and cuts whole code points, because a cut between the bytes of one would spoil the
  // text. "Alexander" becomes "Alexa.", while a name of five letters stays as it is.
  std::u32string letters = engine::Unicode::Decode(nickname);
  Write("pos/abbr", letters.size() <= kShort ? nickname : engine::Unicode::Encode(letters.substr(0, kShort)) + ".");
}

void FriendLocatorWidget::UpdateView() {
  // The order sets the priority: off the screen, the sign at the edge wins even during a game, and
  // a game wins over the gui mode.
  activeView = Part(!IsInScreen()                    ? "pos"
                    : GameActive() != GameType::None ? "game"
                    : IsGuiMode.Value()              ? "gui"
                                                     : "nick");
  for (auto* view : kFriendLocatorViews) Part(view)->SetActive(activeView == Part(view));
}

bool FriendLocatorWidget::IsFishing(const TownData& town) const { return town.PondFishing->IsStarted(); }

CharacterLocator::Standing FriendLocatorWidget::FindLemurStanding(const TownData& town) const {
  auto& players = town.LemurGame->Players;
  auto found = std::ranges::find_if(players, [this](auto& player) { return player->PlayerID.Value() == visitorID; });
  if (found == players.end()) return {};
  std::int32_t score = (*found)->TotalScore.Value();
  // Without a score the rank is given as 0, whatever the player's data says, so that nobody wears
  // a crown before the first point.
  return {GameType::LemurGame, IsGuest(), score, score < 1 ? 0 : (*found)->Rank.Value()};
}

void FriendLocatorWidget::WatchLemurGame(const TownData& town) {
  // Start() of the base class calls this only if the town has a lemur game, so the pointer is not
  // checked here.
  const LemurGameData& game = *town.LemurGame;
  auto change = [this] { SetDirtyStanding(); };
  game.State.Subscribe(change).EndWith(this);
  game.LastPlayerAddedAt.Subscribe(change).EndWith(this);
  game.TotalScore.Subscribe(change).EndWith(this);
}

void FriendLocatorWidget::LateUpdate() {
  const UIManager& ui = UIManager::Instance();
  bool isThere = character && character->object->IsActive() && character->traitVisible;
  if (!isThere || !ui.IsAllowCameraMove() || ui.GetCurrentState() == UIState::BirdsEyeView) {
    UpdateVisibility(false);
    return;
  }
  bool isSeen = character->traitVisible->isVisible;
  // `point` stays at the character, while `place` is where the mark goes and may still be raised
  // or moved to the edge.
  Vector2 point = isSeen ? FindHead() : FindNeck(), place = point;
  if (isSeen && activeView == Part("gui")) place.y += kSignRise;
  engine::Rect room =
      WidgetManager::Instance().GetSafeRect({place.x - size_.x / 2, place.y - size_.y / 2, size_.x, size_.y});
  bool isInRoom = room.Contains(point);
  // The character has just come into view or left it, but the matching view is set only in the
  // next Update(). A visible mark therefore stays put for this frame instead of jumping with the
  // old view.
  if (!SetInScreen(isInRoom && isSeen) && IsVisible()) return;
  if (isInRoom && !isSeen) {
    UpdateVisibility(false);  // the character is behind something
    return;
  }
  bool hasRoom = true;
  if (isInRoom) {
    room_.Leave();
  } else {
    Edge edge = FindEdge(room_, place, size_.x / 2);
    place = edge.place;
    // In a crowd, the marks must not cover what can be touched. Each comes or goes once a second at most, so that those
    // who want the same place do not flicker.
    double now = engine::Clock::UnscaledTime();
    // Until staysUntil_ the mark keeps its present state, whatever the edge says. If it appears at
    // 10.0 seconds and its place is taken at 10.4, it disappears at 11.0 at the earliest. Unscaled
    // time keeps that second the same when the game's time is slowed or stopped.
    hasRoom = now < staysUntil_ ? IsVisible() : edge.isClear;
    if (hasRoom != IsVisible()) staysUntil_ = now + 1;
    Part("pos/bg")->SetLocalAngles({0, 0, edge.angle});
  }
  if (UpdateVisibility(hasRoom)) MoveTo(place);
}
