#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the shops of a town, and with what they display. (The beginning of it.)

class DisplayActionSelect final : public UnbuiltAction<DisplayActionSelect> {
 public:
  DisplayActionSelect() : UnbuiltAction(ActionButtonID::DisplaySelect, {IdentifierType::Display}) {}
};

class ShopActionEnter final : public UnbuiltAction<ShopActionEnter> {
 public:
  ShopActionEnter() : UnbuiltAction(ActionButtonID::BuildingEnter, {IdentifierType::Shop}) {}
};

class ShopActionUpgrade final : public UnbuiltAction<ShopActionUpgrade> {
 public:
  ShopActionUpgrade() : UnbuiltAction(ActionButtonID::BuildingUpgrade, {IdentifierType::Shop}) {}
};

class ShopActionRepair final : public UnbuiltAction<ShopActionRepair> {
 public:
  ShopActionRepair() : UnbuiltAction(ActionButtonID::BuildingRepair, {IdentifierType::Shop}) {}
};

class ShopActionSelect final : public UnbuiltAction<ShopActionSelect> {
 public:
  ShopActionSelect() : UnbuiltAction(ActionButtonID::ShopSelect, {IdentifierType::Shop}) {}
};
