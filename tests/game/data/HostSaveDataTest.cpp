/*
 * Checks that the new-collection mark is saved in a separate file for each player. The manager
 * follows DataManager's MyAvatarID, so changing that number is what switches to another player's
 * file. Setting the mark writes the file and tells the listeners, and files that cannot be read or
 * written lead to complaints instead of exceptions.
 */
#include "game/data/local/HostSaveData.h"

#include "engine/platform/files/Files.h"
#include "game/data/DataManager.h"
#include "tests/support/game/GameTest.h"

#include <gtest/gtest.h>

using HostSaveDataTest = GameTest;

TEST_F(HostSaveDataTest, EachPlayerHasAFile) {
  auto file = [](const char* name) { return engine::Files::DataFolder() + "/" + name + ".hostsavedata"; };
  HostSaveDataManager& manager = HostSaveDataManager::Instance();
  DataManager& data = DataManager::Instance();
  std::vector<bool> told;
  engine::Subscription listener =
      HostSaveData::OnHasNewCollectionChanged.Subscribe([&told](bool value) { told.push_back(value); });

  data.MyAvatarID = 41;
  EXPECT_FALSE(manager.HostSaveData()->HasNewCollection());
  EXPECT_FALSE(engine::Files::Exists(file("41")));
  manager.HostSaveData()->SetHasNewCollection(true);
  EXPECT_EQ(engine::Files::Read(file("41")), R"({"AvatarId":41,"_hasNewCollection":true})");

  // Another player signs in, whose file was copied from the first player's.
  engine::Files::Write(file("42"), R"({"AvatarId":41,"_hasNewCollection":true})");
  data.MyAvatarID = 42;
  EXPECT_TRUE(manager.HostSaveData()->HasNewCollection());
  // The file's name decides whose it is: the copied AvatarId of 41 gives way to 42 on saving.
  manager.HostSaveData()->SetHasNewCollection(false);
  EXPECT_EQ(engine::Files::Read(file("42")), R"({"AvatarId":42,"_hasNewCollection":false})");

  data.MyAvatarID = 41;
  EXPECT_TRUE(manager.HostSaveData()->HasNewCollection());
  // Switching players changed the visible value too, but listeners heard only the two setter
  // calls.
  EXPECT_EQ(told, (std::vector<bool>{true, false}));

  engine::Files::Write(file("43"), "half a fi");
  data.MyAvatarID = 43;
  EXPECT_FALSE(manager.HostSaveData()->HasNewCollection());
  EXPECT_EQ(TakeComplaints().size(), 1u);

  // Without a usable file the callers go on, because they still have to apply other changes.
  engine::Files::MakeFolder(file("44"));
  // A folder in the file's place makes both the read and the write fail, hence two complaints. The
  // mark is then kept in memory.
  data.MyAvatarID = 44;
  EXPECT_NO_THROW(manager.HostSaveData()->SetHasNewCollection(true));
  EXPECT_TRUE(manager.HostSaveData()->HasNewCollection());
  EXPECT_EQ(TakeComplaints().size(), 2u);

  for (const char* name : {"41", "42", "43", "44"}) engine::Files::Remove(file(name));
  data.MyAvatarID = 0;
}
