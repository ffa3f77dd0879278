#pragma once

#include "game/data/NonAssetArgs.h"
#include "game/data/player/AssetArgs.h"

#include <utility>

// All changes in a server's answer, for the event log.
struct EventLogArgs {
  static EventLogArgs New(AssetArgs asset, NonAssetArgs nonAsset) { return {std::move(asset), std::move(nonAsset)}; }

  AssetArgs Asset;
  NonAssetArgs NonAsset;
};
