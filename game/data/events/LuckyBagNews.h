#pragma once

#include "engine/reactive/Stream.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

// A lucky bag has been opened. What was in it is the player's already.
struct LuckyBagNews {
  std::string Title;
  std::shared_ptr<Kivra::LuckyBagEventSet> Set;

  static engine::Stream<LuckyBagNews> Collected;  // PrizeNews
};

inline engine::Stream<LuckyBagNews> LuckyBagNews::Collected;
