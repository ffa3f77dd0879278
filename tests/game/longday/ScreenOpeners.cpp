#include "tests/game/longday/ScreenOpeners.h"

#include <map>

// Created at its first use, because the tables register before main, in no particular order.
static std::map<OpenedIn, std::vector<ScreenOpener>>& AllScreenOpeners() {
  static std::map<OpenedIn, std::vector<ScreenOpener>> all;
  return all;
}

ScreenOpeners::ScreenOpeners(OpenedIn place, std::span<const ScreenOpener> screens) {
  auto& all = AllScreenOpeners()[place];
  all.insert(all.end(), screens.begin(), screens.end());
}

std::vector<ScreenOpener> ScreenOpeners::Of(OpenedIn place) { return AllScreenOpeners()[place]; }
