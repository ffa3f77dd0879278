#include "engine/platform/files/Files.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  // Each test program gets its own data folder, because they run side by side and must not change the user's
  // preferences. The folder is static so that it still exists when preferences are saved at the very end.
  static TemporaryFolder folder;
  engine::Files::SetFolders(folder.Path() + "/data", folder.Path() + "/cache", "");
  return RUN_ALL_TESTS();
}
