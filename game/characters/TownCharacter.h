#pragma once

#include "game/characters/CharacterBase.h"

#include <initializer_list>
#include <string>

// A character that no player controls: one of the townsfolk, or a hired worker. It stands, looks at the player and
// makes room, or it walks a route, or it follows another character.
class TownCharacter : public CharacterBase {
 public:
  void Start() override;

  void CheckForIdleLookAt(PhysicalObject* target);
  void CheckForStepAwayFrom(PhysicalObject* target);
  void CheckForFollow(PhysicalObject* target);

 protected:
  // Called every frame by the derived classes, after the Update() of the base class.
  void UpdateMove(bool looksAtPlayer, bool stepsAwayFromPlayer);
  // Returns true if the event makes this character give something to the player or receive something.
  bool OnGiving(const EventBase& event);
  void BeIdle();

  engine::Ref<CharacterBase> playerCharacter;

 private:
  // Whether the character is in one of these states and shows no emotion.
  bool IsFreeIn(std::initializer_list<E_CHARACTER_STATE> states) const;
  // Whether the character may leave its route to follow the target. If the target is too far from the start of the
  // route, the character goes back there.
  bool MayLeaveRouteFor(const PhysicalObject& target);
  // Same as PlayAnim(), but takes less time to run while the clip is playing.
  void KeepPlaying();

  std::string playedName_;  // the latest key for which a clip was looked up
  engine::Ref<engine::AnimationState> playedClip_;
};
