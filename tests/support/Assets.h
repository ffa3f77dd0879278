#pragma once

#include "engine/scene/Resources.h"

#include <gtest/gtest.h>

#include <filesystem>

// A source that holds what the test puts into it, and nothing else.
inline std::shared_ptr<engine::AssetSource> EmptyAssets() {
  std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "kivra-no-assets";
  std::filesystem::create_directories(folder);
  return engine::AssetSource::OpenFolder(folder.string());
}
