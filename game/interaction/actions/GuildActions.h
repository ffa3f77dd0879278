#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with the things of guilds and alliances. (The beginning of it.)

class GuildHouseActionSelect final : public TargetActionBaseWithNew<GuildHouseActionSelect> {
 public:
  GuildHouseActionSelect() : TargetActionBaseWithNew(ActionButtonID::GuildHouseSelect, {IdentifierType::GuildHouse}) {}
};

class GuildPuzzleSelect final : public TargetActionBaseWithNew<GuildPuzzleSelect> {
 public:
  GuildPuzzleSelect() : TargetActionBaseWithNew(ActionButtonID::GuildPuzzle, {IdentifierType::PuzzleBoard}) {}
};

class GuildRaceLandingPortActionSelect final : public TargetActionBaseWithNew<GuildRaceLandingPortActionSelect> {
 public:
  GuildRaceLandingPortActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::GuildRace, {IdentifierType::GuildRaceLandingPort}) {}
};

class AllianceActionEnter final : public TargetActionBaseWithNew<AllianceActionEnter> {
 public:
  AllianceActionEnter() : TargetActionBaseWithNew(ActionButtonID::AllianceLandEnter, {IdentifierType::GuildBoard}) {}
};

class AllianceActionMain final : public TargetActionBaseWithNew<AllianceActionMain> {
 public:
  AllianceActionMain() : TargetActionBaseWithNew(ActionButtonID::AllianceMain, {IdentifierType::GuildBoard}) {}
};

class GuildBoardActionSelect final : public TargetActionBaseWithNew<GuildBoardActionSelect> {
 public:
  GuildBoardActionSelect() : TargetActionBaseWithNew(ActionButtonID::GuildBoardSelect, {IdentifierType::GuildBoard}) {}
};

class AllianceWareHouseSelect final : public TargetActionBaseWithNew<AllianceWareHouseSelect> {
 public:
  AllianceWareHouseSelect()
      : TargetActionBaseWithNew(ActionButtonID::AllianceWareHouseSelect, {IdentifierType::AllianceWarehouse}) {}
};

class AllianceMeetingRoomSelect final : public TargetActionBaseWithNew<AllianceMeetingRoomSelect> {
 public:
  AllianceMeetingRoomSelect()
      : TargetActionBaseWithNew(ActionButtonID::AllianceMeetingRoomSelect, {IdentifierType::AllianceMeetingRoom}) {}
};

class AllianceActivitySelect final : public TargetActionBaseWithNew<AllianceActivitySelect> {
 public:
  AllianceActivitySelect()
      : TargetActionBaseWithNew(ActionButtonID::AllianceActivity, {IdentifierType::AllianceActivity}) {}
};

class WorShipStatueSelect final : public TargetActionBaseWithNew<WorShipStatueSelect> {
 public:
  WorShipStatueSelect() : TargetActionBaseWithNew(ActionButtonID::WorShipStatue, {IdentifierType::WorShipStatue}) {}
};
