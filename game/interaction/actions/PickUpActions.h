#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What the player walks up to and picks up. (The beginning of it.)

class LetterActionSelect final : public UnbuiltAction<LetterActionSelect> {
 public:
  LetterActionSelect() : UnbuiltAction(ActionButtonID::LetterSelect, {IdentifierType::Letter}) {}
};

class LetterAdvertActionSelect final : public UnbuiltAction<LetterAdvertActionSelect> {
 public:
  LetterAdvertActionSelect() : UnbuiltAction(ActionButtonID::LetterSelect, {IdentifierType::LetterAdvert}) {}
};

class PackageActionSelect final : public UnbuiltAction<PackageActionSelect> {
 public:
  PackageActionSelect() : UnbuiltAction(ActionButtonID::LetterSelect, {IdentifierType::Package}) {}
};

class DailyGiftActionSelect final : public UnbuiltAction<DailyGiftActionSelect> {
 public:
  DailyGiftActionSelect() : UnbuiltAction(ActionButtonID::DailyGift, {IdentifierType::DailyGift}) {}
};

class TreasureBoxSelect final : public UnbuiltAction<TreasureBoxSelect> {
 public:
  TreasureBoxSelect() : UnbuiltAction(ActionButtonID::TreasureBox, {IdentifierType::TreasureBox}) {}
};
