#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/locators/Locator.h"

#include <cstdint>
#include <string>

class CharacterBase;
class PondFishingContestData;
class TownData;

// A mark above a character, with the name or the character's result in a contest. If the character is off the screen,
// the mark waits at the screen's edge.
class CharacterLocator : public Locator {
 public:
  enum class GameType : std::int32_t { None = 0, Pondfishing = 1, LemurGame = 2 };

  std::int64_t visitorID = 0;  // id of the player whose character it is

  void OnClick();

  void Start() override;
  void Update() override;

 protected:
  // The character's result in a contest.
  struct Standing {
    GameType game = GameType::None;
    bool isJoined = false;   // takes part in another player's game
    std::int32_t score = 0;  // in the fishing contest, the weight of the fish in grams
    std::int32_t rank = 0;   // 0: no rank
    bool operator==(const Standing&) const = default;
  };

  // SetDirtyView() lets the next Update() refresh the view, and SetDirtyStanding() the contest result.
  void SetDirtyView() { dirtyView_ = true; }
  void SetDirtyStanding() { dirtyStanding_ = true; }
  virtual void UpdateView() = 0;
  virtual bool IsFishing(const TownData& town) const = 0;
  virtual Standing FindLemurStanding(const TownData& town) const = 0;
  virtual void WatchLemurGame(const TownData& town) = 0;
  GameType GameActive() const { return standing_.game; }
  // Whether the character's player does not own this town.
  bool IsGuest() const;

  // Shows or hides the mark. It always grows from zero, even if it was still shrinking.
  bool UpdateVisibility(bool visible);
  bool IsInScreen() const { return isInScreen_; }
  // Stores whether the character is on the screen. Returns false if that has changed; the matching view is then shown
  // in the next frame.
  bool SetInScreen(bool isInScreen);
  // Additional height of signs that show more than a name, in points.
  static constexpr float kSignRise = 60;
  // Return points of the interface: one above the character's head, which is higher if the camera looks down more
  // steeply, and one just above the neck.
  engine::Vector2 FindHead();
  engine::Vector2 FindNeck();
  // Returns the part with this path below "DRT".
  engine::SceneObject* Part(const char* path) const;
  void Write(const char* path, const std::string& text) const;
  void UpdateFame(std::int32_t fameRefID) const;

  engine::Ref<CharacterBase> character;
  engine::Ref<engine::SceneObject> activeView;

 private:
  engine::Vector2 FindAboveNeck(float height);
  void UpdateStanding();
  Standing FindFishingStanding(const TownData& town) const;
  void ShowStanding() const;

  Standing standing_;
  bool dirtyView_ = true, dirtyStanding_ = true;
  bool isInScreen_ = false;
  engine::Subscription fishingGameDisposable;
  engine::Vector2 followed_;  // the point that the mark follows
};
