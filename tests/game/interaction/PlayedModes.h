/*
 * Sends the interface through a fixed series of states, outdoors or indoors, by way of Try, which
 * enters a state, remembers it weakly and goes back to the basic state. LiveStates then tells how
 * many of them something still holds on to. RoundOutdoors needs decoration 1 in the town and
 * RoundIndoors needs furniture 2 in the house, because both use the found object without a check.
 */
#pragma once

#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorEtc.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelect.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelectEtc.h"
#include "game/interaction/states/UIStateBirdsEyeView.h"
#include "game/interaction/states/UIStateJoystick.h"
#include "game/interaction/work/TreeWorkStates.h"
#include "game/interaction/work/UIStateCropHarvest.h"
#include "game/interaction/work/UIStateCropSeed.h"
#include "game/world/helpers/Identity.h"
#include "tests/game/rooms/PlayedRooms.h"

// Enters many modes of the interface and finishes none, to see what they leave behind.
class PlayedModes : public PlayedRooms {
 protected:
  void RoundOutdoors() {
    using enum IdentifierType;
    Try<UIStatePlaceOutdoorReady>();
    for (auto [type, design] : {std::pair(Farm, 1009), {FieldDeco, 41003}, {Factory, 1012}, {Livestock, 32001}}) {
      Try<UIStatePlaceOutdoor>(design, type, kMiddle, 0, 0, 0, 0, 0);
    }
    Try<UIStatePlaceOutdoorSelect>(Find(InstanceID{FieldDeco, 1})->GetComponent<Identity>(), false);
    // This state is entered both with an existing object and with none, since it has to clean up
    // after itself in either case.
    Try<UIStatePlaceOutdoorSelect>(nullptr, true);
    Try<UIStateCropSeed>(nullptr, 50001);
    Try<UIStateCropHarvest>(nullptr);
    Try<UIStateTreeHarvest>(nullptr);
    Try<UIStateJoystick>();
    Try<UIStateBirdsEyeView>();
  }

  void RoundIndoors() {
    Try<UIStatePlaceIndoorReady>();
    Try<UIStatePlaceIndoor>(IdentifierType::Furniture, 40003, kMiddle);
    for (int covering : {40103, 40105, 40106}) Try<UIStatePlaceIndoorEtc>(covering, kMiddle);
    Try<UIStatePlaceIndoorSelect>(Find(InstanceID{IdentifierType::Furniture, 2})->GetComponent<Identity>(), false,
                                  false);
    Try<UIStatePlaceIndoorSelectEtc>(true);
  }

  // Returns how many of the states that were entered still exist.
  auto LiveStates() const {
    return std::ranges::count_if(tried_, [](const auto& state) { return !state.expired(); });
  }

 private:
  static inline const engine::Vector3 kMiddle{640, 360, 0};

  // The arguments are taken by value and handed on as they are, so a nullptr keeps its own type
  // and still converts to the pointer that the state expects.
  template <class State, class... Arguments>
  void Try(Arguments... arguments) {
    UIManager::Instance().ChangeState(std::make_shared<State>(arguments...));
    // A weak pointer does not keep the state alive, so whatever still exists later is held by
    // something else. It is taken before time passes, while the new state is still the current
    // one.
    tried_.push_back(UIManager::Instance().GetUIStateBase());
    Pass(0.05);
    UIManager::Instance().ChangeToBasicState();
    Pass(0.05);
  }

  // It is not cleared between rounds, so LiveStates covers all rounds played so far.
  std::vector<std::weak_ptr<UIStateBase>> tried_;
};
