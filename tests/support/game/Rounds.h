#pragma once

#include "engine/platform/Census.h"

#include <cstdlib>
#include <functional>
#include <string>

// How often a test repeats what must leave nothing behind. KIVRA_ROUNDS=200 shows what only adds up slowly.
inline int Rounds() {
  const char* rounds = std::getenv("KIVRA_ROUNDS");
  return rounds ? std::atoi(rounds) : 3;
}

// What piles up over the rounds, as the census tells it; one round goes ahead, to load what stays. The town lives on
// meanwhile. What comes and goes by itself is gone after one of some pauses, a wild animal does not come in every
// attempt, and over hundreds of rounds far less comes than one thing in four.
inline std::string LeftBehindBy(const std::function<void()>& round, const std::function<void()>& pause) {
  round();
  std::string growth;
  for (int attempt = 0; attempt < 3; attempt++) {
    auto allowed = engine::Census::Take();
    for (int& number : allowed.numbers) number += Rounds() / 4;
    for (int i = 0; i < Rounds(); i++) round();
    for (int i = 0; i < 20 && !engine::Census::GrowthSince(allowed).empty(); i++) pause();
    growth = engine::Census::GrowthSince(allowed);
    if (growth.empty()) break;
  }
  return growth;
}
