#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// What the buttons at the lemur show of the game's price and state. (The beginning of them.)

class TargetActionButtonAddinForLemurGameAdd final : public engine::Component {
 public:
  void Start() override { engine::Pending("TargetActionButtonAddinForLemurGameAdd"); }
};

class TargetActionButtonAddinForLemurGameStartOrJoin final : public engine::Component {
 public:
  void Start() override { engine::Pending("TargetActionButtonAddinForLemurGameStartOrJoin"); }
};

class TargetActionButtonAddinForLemurGameNotice final : public engine::Component {
 public:
  void Start() override { engine::Pending("TargetActionButtonAddinForLemurGameNotice"); }
};
