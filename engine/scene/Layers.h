#pragma once

#include <string>
#include <string_view>
#include <vector>

// Every object is on a layer. Cameras and physics queries select objects by their layers. The game names the layers
// once at its start. After that, templates can use the names.
namespace engine::Layers {

inline constexpr int kCount = 32;

// Sets the names of the layers, beginning with layer 0. An empty name means that the layer is unused.
void SetNames(std::vector<std::string> names);
// Returns an empty string if the layer has no name.
const std::string& NameOf(int layer);
// Returns the layer's number, or -1 if no layer has this name.
int Find(std::string_view name);

// Makes colliders on this layer notice only each other; colliders on other layers do not notice them. Rays still hit
// them.
void SetApart(int layer);
// Returns the layers whose colliders those on `layer` notice, with one bit for each layer.
int NoticedFrom(int layer);

}  // namespace engine::Layers
