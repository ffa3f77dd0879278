#pragma once

#include "engine/scene/Resources.h"

#include <gtest/gtest.h>

#include <filesystem>

// Returns an asset source that is empty until the test puts something into it.
inline std::shared_ptr<engine::AssetSource> EmptyAssets() {
  std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "kivra-no-assets";
  std::filesystem::create_directories(folder);
  return engine::AssetSource::OpenFolder(folder.string());
}
