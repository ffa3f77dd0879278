/*
 * Collects a panel's quads and groups neighbours with the same texture and material into runs. A
 * batch is known to the painter for as long as it lives, and each change of its content raises
 * version_, by which the painter sees that it must send the quads again.
 */
#include "engine/render/interface/InterfaceBatch.h"

#include "engine/render/interface/InterfacePainter.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"

#include <stdexcept>
#include <utility>

namespace engine {

InterfaceBatch::InterfaceBatch() { InterfacePainter::The().Add(*this); }
InterfaceBatch::~InterfaceBatch() { InterfacePainter::The().Remove(*this); }

void InterfaceBatch::Clear() {
  vertices_.clear();
  runs_.clear();
  version_++;
}

void InterfaceBatch::Add(std::shared_ptr<Texture> texture, std::span<const InterfaceVertex> quads,
                         std::shared_ptr<Material> material) {
  if (quads.size() % 4 != 0) throw std::invalid_argument("The interface consists of quads with four corners each");
  if (quads.empty()) return;
  vertices_.insert(vertices_.end(), quads.begin(), quads.end());
  // Only the last run is compared, because joining an earlier one would change which quads cover
  // which.
  if (runs_.empty() || runs_.back().texture != texture || runs_.back().material != material) {
    runs_.push_back({std::move(texture), std::move(material), 0});
  }
  runs_.back().quads += quads.size() / 4;
  version_++;
}

}  // namespace engine
