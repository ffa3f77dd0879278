#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the things of guilds and alliances. (The beginning of it.)

class GuildHouseActionSelect final : public UnbuiltAction<GuildHouseActionSelect> {
 public:
  GuildHouseActionSelect() : UnbuiltAction(ActionButtonID::GuildHouseSelect, {IdentifierType::GuildHouse}) {}
};

class GuildPuzzleSelect final : public UnbuiltAction<GuildPuzzleSelect> {
 public:
  GuildPuzzleSelect() : UnbuiltAction(ActionButtonID::GuildPuzzle, {IdentifierType::PuzzleBoard}) {}
};

class GuildRaceLandingPortActionSelect final : public UnbuiltAction<GuildRaceLandingPortActionSelect> {
 public:
  GuildRaceLandingPortActionSelect()
      : UnbuiltAction(ActionButtonID::GuildRace, {IdentifierType::GuildRaceLandingPort}) {}
};

class AllianceActionEnter final : public UnbuiltAction<AllianceActionEnter> {
 public:
  AllianceActionEnter() : UnbuiltAction(ActionButtonID::AllianceLandEnter, {IdentifierType::GuildBoard}) {}
};

class AllianceActionMain final : public UnbuiltAction<AllianceActionMain> {
 public:
  AllianceActionMain() : UnbuiltAction(ActionButtonID::AllianceMain, {IdentifierType::GuildBoard}) {}
};

class GuildBoardActionSelect final : public UnbuiltAction<GuildBoardActionSelect> {
 public:
  GuildBoardActionSelect() : UnbuiltAction(ActionButtonID::GuildBoardSelect, {IdentifierType::GuildBoard}) {}
};

class AllianceWareHouseSelect final : public UnbuiltAction<AllianceWareHouseSelect> {
 public:
  AllianceWareHouseSelect()
      : UnbuiltAction(ActionButtonID::AllianceWareHouseSelect, {IdentifierType::AllianceWarehouse}) {}
};

class AllianceMeetingRoomSelect final : public UnbuiltAction<AllianceMeetingRoomSelect> {
 public:
  AllianceMeetingRoomSelect()
      : UnbuiltAction(ActionButtonID::AllianceMeetingRoomSelect, {IdentifierType::AllianceMeetingRoom}) {}
};

class AllianceActivitySelect final : public UnbuiltAction<AllianceActivitySelect> {
 public:
  AllianceActivitySelect() : UnbuiltAction(ActionButtonID::AllianceActivity, {IdentifierType::AllianceActivity}) {}
};

class WorShipStatueSelect final : public UnbuiltAction<WorShipStatueSelect> {
 public:
  WorShipStatueSelect() : UnbuiltAction(ActionButtonID::WorShipStatue, {IdentifierType::WorShipStatue}) {}
};
