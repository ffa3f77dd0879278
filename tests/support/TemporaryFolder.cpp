/*
 * Makes a uniquely named folder in the system's temporary directory and deletes it at the end.
 */
#include "tests/support/TemporaryFolder.h"

#include "engine/platform/files/Files.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

TemporaryFolder::TemporaryFolder() : path_((std::filesystem::temp_directory_path() / "kivra-test-XXXXXX").string()) {
  // mkdtemp() replaces the six X in path_ itself, so path_ then names the real folder.
  if (!mkdtemp(path_.data())) throw std::runtime_error("Cannot make a folder for the test.");
}

TemporaryFolder::~TemporaryFolder() { engine::Files::Remove(path_); }
