#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for the guild's objects, in the player's town and on the guild's land.

class GuildHouseActionSelect final : public PropAction<GuildHouseActionSelect> {
 public:
  GuildHouseActionSelect() : PropAction(ActionButtonID::GuildHouseSelect, {IdentifierType::GuildHouse}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class GuildPuzzleSelect final : public PropAction<GuildPuzzleSelect> {
 public:
  GuildPuzzleSelect() : PropAction(ActionButtonID::GuildPuzzle, {IdentifierType::PuzzleBoard}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class GuildRaceLandingPortActionSelect final : public PropAction<GuildRaceLandingPortActionSelect> {
 public:
  GuildRaceLandingPortActionSelect() : PropAction(ActionButtonID::GuildRace, {IdentifierType::GuildRaceLandingPort}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// The guild board's button that takes a guild member to the guild's land.
class AllianceActionEnter final : public TargetActionBaseWithNew<AllianceActionEnter> {
 public:
  AllianceActionEnter() : TargetActionBaseWithNew(ActionButtonID::AllianceLandEnter) {}

  bool GetClickable() const override { return true; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// The guild board's button that opens the guild's panel for a member.
class AllianceActionMain final : public TargetActionBaseWithNew<AllianceActionMain> {
 public:
  AllianceActionMain() : TargetActionBaseWithNew(ActionButtonID::AllianceMain) {}

  bool GetClickable() const override { return true; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// If the player's level is too low for guilds, shows the required level. Otherwise opens the screen for joining a
// guild, unless the player is in one.
class GuildBoardActionSelect final : public PropAction<GuildBoardActionSelect> {
 public:
  GuildBoardActionSelect()
      : PropAction(ActionButtonID::GuildBoardSelect, {IdentifierType::GuildBoard}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class AllianceWareHouseSelect final : public PropAction<AllianceWareHouseSelect> {
 public:
  AllianceWareHouseSelect()
      : PropAction(ActionButtonID::AllianceWareHouseSelect, {IdentifierType::AllianceWarehouse}, Where::GuildLand) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class AllianceMeetingRoomSelect final : public PropAction<AllianceMeetingRoomSelect> {
 public:
  AllianceMeetingRoomSelect()
      : PropAction(ActionButtonID::AllianceMeetingRoomSelect, {IdentifierType::AllianceMeetingRoom}, Where::GuildLand) {
  }

 private:
  void Touch(engine::SceneObject* target) override;
};

class AllianceActivitySelect final : public PropAction<AllianceActivitySelect> {
 public:
  AllianceActivitySelect()
      : PropAction(ActionButtonID::AllianceActivity, {IdentifierType::AllianceActivity}, Where::GuildLand) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// If the statue can be worshipped, the player's character walks to it, and then the screen for worshipping opens.
class WorShipStatueSelect final : public PropAction<WorShipStatueSelect> {
 public:
  WorShipStatueSelect() : PropAction(ActionButtonID::WorShipStatue, {IdentifierType::WorShipStatue}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
