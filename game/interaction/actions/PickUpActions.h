#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What the player walks up to and picks up. (The beginning of it.)

class LetterActionSelect final : public TargetActionBaseWithNew<LetterActionSelect> {
 public:
  LetterActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class LetterAdvertActionSelect final : public TargetActionBaseWithNew<LetterAdvertActionSelect> {
 public:
  LetterAdvertActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class PackageActionSelect final : public TargetActionBaseWithNew<PackageActionSelect> {
 public:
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

class TreasureBoxSelect final : public UnbuiltAction<TreasureBoxSelect> {
 public:
  TreasureBoxSelect() : UnbuiltAction(ActionButtonID::TreasureBox, {IdentifierType::TreasureBox}) {}
};
