#pragma once

#include "game/characters/CharacterBase.h"

#include <initializer_list>
#include <string>

// Somebody whom no player steers: one of the townsfolk, or a hired worker. It stands, looks at the player and makes
// room; or walks a way; or follows somebody.
class TownCharacter : public CharacterBase {
 public:
  void Start() override;

  void CheckForIdleLookAt(PhysicalObject* target);
  void CheckForStepAwayFrom(PhysicalObject* target);
  void CheckForFollow(PhysicalObject* target);

 protected:
  // Its frame, after that of every character.
  void UpdateMove(bool looksAtPlayer, bool stepsAwayFromPlayer);
  // True when it was told to give something to the player, or is being given something.
  bool OnGiving(const EventBase& event);
  void BeIdle();

  engine::Ref<CharacterBase> playerCharacter;

 private:
  // False with an emotion, too.
  bool IsFreeIn(std::initializer_list<E_CHARACTER_STATE> states) const;
  // One that has a route leaves it only for somebody who is near its beginning.
  bool MayLeaveRouteFor(const PhysicalObject& target);
  // As PlayAnim, which takes long to find that all is well.
  void KeepPlaying();

  std::string playedName_;  // the latest key for which a clip was looked up
  engine::Ref<engine::AnimationState> playedClip_;
};
