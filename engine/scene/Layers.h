#pragma once

#include <string>
#include <string_view>
#include <vector>

// The layers by which objects are sorted out for cameras and for questions to physics. The game names them once, at its
// start; templates may then write the names.
namespace engine::Layers {

inline constexpr int kCount = 32;

// The name of layer 0, of layer 1 and so on; an empty one is unused.
void SetNames(std::vector<std::string> names);
// Empty when it has none.
const std::string& NameOf(int layer);
// -1 when there is none.
int Find(std::string_view name);

// Colliders on this layer notice each other and nobody else, and nobody else notices them. Rays meet them all the same.
void SetApart(int layer);
// The layers, with a bit for each, whose colliders those on this one notice.
int NoticedFrom(int layer);

}  // namespace engine::Layers
