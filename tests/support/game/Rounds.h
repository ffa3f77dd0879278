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

// What there is more of after all rounds than before them; one goes ahead, to load what stays. The town lives on
// meanwhile. What comes and goes by itself is gone after one of some pauses, and what comes once, such as a wild animal,
// does not come in every attempt.
inline std::string LeftBehindBy(const std::function<void()>& round, const std::function<void()>& pause) {
  round();
  std::string growth;
  for (int attempt = 0; attempt < 3; attempt++) {
    auto before = engine::Census::Take();
    for (int i = 0; i < Rounds(); i++) round();
    for (int i = 0; i < 20 && !engine::Census::GrowthSince(before).empty(); i++) pause();
    growth = engine::Census::GrowthSince(before);
    if (growth.empty()) break;
  }
  return growth;
}
