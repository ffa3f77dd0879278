#pragma once

#include <filesystem>
#include <string>

// Returns the full path of a file or folder that the build has made, such as "application". Test programs lie in tests/
// of the build folder.
inline std::string InBuildFolder(const std::string& path) {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / path;
}
