#pragma once

#include "game/interaction/TargetActionBase.h"

// What the player walks up to or picks up. (The beginning of it.)

class LetterActionSelect final : public TargetActionBaseWithNew<LetterActionSelect> {
 public:
  LetterActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect, {IdentifierType::Letter}) {}
};

class LetterAdvertActionSelect final : public TargetActionBaseWithNew<LetterAdvertActionSelect> {
 public:
  LetterAdvertActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect, {IdentifierType::LetterAdvert}) {}
};

class PackageActionSelect final : public TargetActionBaseWithNew<PackageActionSelect> {
 public:
  PackageActionSelect() : TargetActionBaseWithNew(ActionButtonID::LetterSelect, {IdentifierType::Package}) {}
};

class WarpActionSelect final : public TargetActionBaseWithNew<WarpActionSelect> {
 public:
  WarpActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarpSelect, {IdentifierType::Warp}) {}
};

class BrandPetSelectTalk final : public TargetActionBaseWithNew<BrandPetSelectTalk> {
 public:
  BrandPetSelectTalk() : TargetActionBaseWithNew(ActionButtonID::Talk, {IdentifierType::BrandPet}) {}
};

class DailyGiftActionSelect final : public TargetActionBaseWithNew<DailyGiftActionSelect> {
 public:
  DailyGiftActionSelect() : TargetActionBaseWithNew(ActionButtonID::DailyGift, {IdentifierType::DailyGift}) {}
};
