#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the beauty shop. (The beginning of it.)

class BeautyShopActionEnter final : public UnbuiltAction<BeautyShopActionEnter> {
 public:
  BeautyShopActionEnter() : UnbuiltAction(ActionButtonID::BuildingEnter, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionUpgrade final : public UnbuiltAction<BeautyShopActionUpgrade> {
 public:
  BeautyShopActionUpgrade() : UnbuiltAction(ActionButtonID::BuildingUpgrade, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionRepair final : public UnbuiltAction<BeautyShopActionRepair> {
 public:
  BeautyShopActionRepair() : UnbuiltAction(ActionButtonID::BuildingRepair, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionSelect final : public UnbuiltAction<BeautyShopActionSelect> {
 public:
  BeautyShopActionSelect() : UnbuiltAction(ActionButtonID::BeautyShopSelect, {IdentifierType::BeautyShop}) {}
};
