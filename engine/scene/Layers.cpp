/*
 * Keeps the layer names and a bit mask of the layers set apart as shared state, which the setters
 * change and the queries read.
 */
#include "engine/scene/Layers.h"

#include <stdexcept>

namespace engine::Layers {
namespace {

std::vector<std::string> layerNames = {"Default"};
int layersApart = 0;

}  // namespace

void SetNames(std::vector<std::string> names) {
  if (names.size() > kCount) throw std::invalid_argument("There are no more than 32 layers");
  layerNames = std::move(names);
}

const std::string& NameOf(int layer) {
  static const std::string none;
  return layer >= 0 && static_cast<std::size_t>(layer) < layerNames.size() ? layerNames[static_cast<std::size_t>(layer)]
                                                                           : none;
}

int Find(std::string_view name) {
  for (std::size_t i = 0; i < layerNames.size(); i++) {
    if (!name.empty() && layerNames[i] == name) return static_cast<int>(i);
  }
  return -1;
}

void SetApart(int layer) { layersApart |= 1 << layer; }

// After SetApart(3) the mask is 8, so layer 3 gets 8, which is itself alone, and layer 0 gets ~8,
// which is every layer but 3.
int NoticedFrom(int layer) { return layersApart >> layer & 1 ? 1 << layer : ~layersApart; }

}  // namespace engine::Layers
