/*
 * Declares one action for each kind of find. None of them has fields of its own: UpdateTarget
 * makes the offer, and Run reads the touched object back from the context.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for things that the player's character walks to and picks up.

class LetterActionSelect final : public TargetActionBaseWithNew<LetterActionSelect> {
 public:
  LetterActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class LetterAdvertActionSelect final : public TargetActionBaseWithNew<LetterAdvertActionSelect> {
 public:
  // Shares its button ID with the plain letter, so the ID alone does not tell the two apart; the
  // target's identifier type does.
  LetterAdvertActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class PackageActionSelect final : public TargetActionBaseWithNew<PackageActionSelect> {
 public:
  // Packages also use the letter's button ID and are told apart by identifier type.
  PackageActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class DailyGiftActionSelect final : public TargetActionBaseWithNew<DailyGiftActionSelect> {
 public:
  DailyGiftActionSelect() : TargetActionBaseWithNew(ActionButtonID::DailyGift) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
