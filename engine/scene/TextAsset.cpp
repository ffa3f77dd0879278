/*
 * Defines a maker for "text" assets that moves the given bytes into a TextAsset.
 */
#include "engine/scene/TextAsset.h"

#include "engine/scene/Resources.h"

namespace engine {

static const AssetMaker<TextAsset> textAssetMaker("text", [](std::string bytes, const std::string&) {
  return std::make_shared<TextAsset>(std::move(bytes));
});

}  // namespace engine
