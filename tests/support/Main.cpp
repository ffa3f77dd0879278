#include "engine/platform/files/Files.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  // Tests run side by side and leave the user's own preferences alone. What is saved at the very end still finds it.
  static TemporaryFolder folder;
  engine::Files::SetFolders(folder.Path() + "/data", folder.Path() + "/cache", "");
  return RUN_ALL_TESTS();
}
