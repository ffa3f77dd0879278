#pragma once

#include <filesystem>
#include <string>

// Something that the build made, such as "application": test programs lie in tests/ of the build folder.
inline std::string InBuildFolder(const std::string& path) {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / path;
}
