/*
 * Binds each service object to its button and identifier type and leaves the behaviour to Touch.
 * The third constructor argument restricts an action to the player's own town; without it, the
 * action is offered everywhere and Touch itself has to deal with visits.
 */
#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for objects that serve the whole town.

class RouletteActionSelect final : public PropAction<RouletteActionSelect> {
 public:
  // Offered in any town, since a visitor's touch is answered with the effect.
  RouletteActionSelect() : PropAction(ActionButtonID::RouletteSelect, {IdentifierType::Roulette}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Restricted to the own town, so Touch opens the name widget without checking where the player is.
class TownNameActionSelect final : public PropAction<TownNameActionSelect> {
 public:
  TownNameActionSelect() : PropAction(ActionButtonID::TownNameSelect, {IdentifierType::TownSign}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Works in both kinds of town: the owner gets the plate's screen, a visitor a tooltip.
class NamePlateActionSelect final : public PropAction<NamePlateActionSelect> {
 public:
  NamePlateActionSelect() : PropAction(ActionButtonID::NamePlateSelect, {IdentifierType::NamePlate}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Offered everywhere, but the ranking opens only at home and from a minimum level.
class FameStatueSelect final : public PropAction<FameStatueSelect> {
 public:
  FameStatueSelect() : PropAction(ActionButtonID::FameStatue, {IdentifierType::FameStatue}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class AchievementSelect final : public PropAction<AchievementSelect> {
 public:
  AchievementSelect() : PropAction(ActionButtonID::Achievement, {IdentifierType::AchievementStatue}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// The town is settled by the constructor, so Touch is left with the level and the past due check.
class MasterWorkHouseSelect final : public PropAction<MasterWorkHouseSelect> {
 public:
  MasterWorkHouseSelect()
      : PropAction(ActionButtonID::MasterWorkHouseSelect, {IdentifierType::MasterWorkHouse}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class PackingSelect final : public PropAction<PackingSelect> {
 public:
  PackingSelect() : PropAction(ActionButtonID::PackingSelect, {IdentifierType::Packing}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class LandSkillSelect final : public PropAction<LandSkillSelect> {
 public:
  LandSkillSelect() : PropAction(ActionButtonID::LandSkillSelect, {IdentifierType::LandSkill}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Boxes can be touched in any town; the daily maximum is checked in Touch, not when the action is
// offered.
class TreasureBoxSelect final : public PropAction<TreasureBoxSelect> {
 public:
  TreasureBoxSelect() : PropAction(ActionButtonID::TreasureBox, {IdentifierType::TreasureBox}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Must stay available in other towns, because helping with someone else's mixer starts from the
// same touch as using one's own.
class ArtifactMixerSelect final : public PropAction<ArtifactMixerSelect> {
 public:
  ArtifactMixerSelect() : PropAction(ActionButtonID::ArtifactMixer, {IdentifierType::ArtifactMixer}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
