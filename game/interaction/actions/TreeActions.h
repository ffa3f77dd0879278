#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// The work on trees. (The beginning of it.)

class TreeActionHarvest final : public UnbuiltAction<TreeActionHarvest> {
 public:
  TreeActionHarvest() : UnbuiltAction(ActionButtonID::TreeHarvest, {IdentifierType::Tree}) {}
};

class TreeActionCut final : public UnbuiltAction<TreeActionCut> {
 public:
  TreeActionCut() : UnbuiltAction(ActionButtonID::TreeCut, {IdentifierType::Tree}) {}
};

class TreeActionPlant final : public UnbuiltAction<TreeActionPlant> {
 public:
  TreeActionPlant() : UnbuiltAction(ActionButtonID::TreePlant, {IdentifierType::Tree}) {}
};

class TreeActionSelect final : public UnbuiltAction<TreeActionSelect> {
 public:
  TreeActionSelect() : UnbuiltAction(ActionButtonID::TreeSelect, {IdentifierType::Tree}) {}
};
