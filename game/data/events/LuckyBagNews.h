#pragma once

#include "engine/reactive/Stream.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

// Sent when the player has opened a lucky bag.
struct LuckyBagNews {
  std::string Title;
  std::shared_ptr<Kivra::LuckyBagEventSet> Set;

  static engine::Stream<LuckyBagNews> Collected;  // PrizeNews shows the contents
};

inline engine::Stream<LuckyBagNews> LuckyBagNews::Collected;
