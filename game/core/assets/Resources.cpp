/*
 * Finds whole files in memory, either among the application's own resources or in the GameData
 * archive without a number. Backslashes in a path become slashes first. A missing file gives
 * nullptr, or an empty string from OpenText().
 */
#include "game/core/assets/Resources.h"

#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/ResourceHelper.h"

#include <algorithm>

namespace {

using Bytes = std::shared_ptr<const std::string>;

std::string WithSlashes(std::string_view path) {
  std::string name(path);
  std::ranges::replace(name, '\\', '/');
  return name;
}

// Removes the last extension, because the names of the application's own files have none.
Bytes FindInApp(std::string_view path) {
  std::string name = WithSlashes(path);
  auto dot = name.rfind('.'), slash = name.rfind('/');
  // Only a dot after the last slash begins an extension: "data/items.bytes" becomes "data/items",
  // but "data/v1.2/items" stays whole.
  if (dot != std::string::npos && (slash == std::string::npos || dot > slash)) name.resize(dot);
  auto asset = engine::Resources::Load<engine::TextAsset>(name);
  return asset ? asset->Bytes : nullptr;
}

}  // namespace

Bytes BinaryResourceInApp::Find(std::string_view path) const { return FindInApp(path); }

Bytes BinaryResourceInBundle::Find(std::string_view path) const {
  auto asset = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1, WithSlashes(path));
  return asset ? asset->Bytes : nullptr;
}

Bytes TextResource::Find(std::string_view path) const { return FindInApp(path); }

std::string TextResource::OpenText(std::string_view path) {
  // This leaves `stream` alone, so a file that was opened before stays the current one.
  Bytes text = FindInApp(path);
  return text ? *text : std::string();
}
