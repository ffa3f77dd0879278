#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/locators/Locator.h"

#include <cstdint>
#include <optional>
#include <string>

class CharacterBase;
class PondFishingContestData;
class TownData;

// Hangs over a character with the name, or with how it does in a contest. When the character is not to be seen, the
// mark waits at the edge of the screen.
class CharacterLocator : public Locator {
 public:
  enum class GameType : std::int32_t { None = 0, Pondfishing = 1, LemurGame = 2 };

  std::int64_t visitorID = 0;  // whose character it is

  void OnClick();

  void Start() override;
  void Update() override;

 protected:
  // How the character does in a contest.
  struct Standing {
    GameType game = GameType::None;
    bool isJoined = false;   // takes part in somebody else's game
    std::int32_t score = 0;  // or the weight of the fishes in grams
    std::int32_t rank = 0;   // 0 for none
    bool operator==(const Standing&) const = default;
  };

  // What is shown is chosen anew with the next frame.
  void SetDirtyView() { dirtyView_ = true; }
  void SetDirtyStanding() { dirtyStanding_ = true; }
  virtual void UpdateView() = 0;
  virtual bool IsFishing(const TownData& town) const = 0;
  virtual Standing FindLemurStanding(const TownData& town) const = 0;
  virtual void WatchLemurGame(const TownData& town) = 0;
  GameType GameActive() const { return standing_.game; }
  // In a lemur game that somebody else has opened.
  bool IsGuest() const;

  // Always grows from nothing, also out of one that is still shrinking.
  bool UpdateVisibility(bool visible);
  bool IsInScreen() const { return isInScreen_; }
  // False when that is new: the view that belongs there comes with the next frame.
  bool SetInScreen(bool isInScreen);
  // So much higher stand the signs that are more than a name.
  static constexpr float kSignRise = 60;
  // Of the interface: above the head, the higher the steeper the camera looks; and of the neck.
  engine::Vector2 FindHead();
  engine::Vector2 FindNeck();
  // The same place, or one right beside it where nothing covers the name. Nothing when it would be read as somebody
  // else's there.
  std::optional<engine::Vector2> KeepNameClear(engine::Vector2 place);
  // Below "DRT".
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
  engine::Vector2 followed_;  // the point that it keeps to
  double looksAgainAt_ = 0;   // for room, while there is none
};
