/*
 * Checks how InstanceID compares, hashes and prints, and how the lock of each feature admits one
 * request at a time. LockStorage::Reset puts fresh locks in place, so a request that holds an old
 * one can still release it without freeing the new one.
 */
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/InstanceID.h"

#include <gtest/gtest.h>

#include <unordered_set>

namespace {

TEST(InstanceID, TellsKindNumberAndTown) {
  InstanceID farm{IdentifierType::Farm, 5, 0};
  std::unordered_set<InstanceID> ids{farm,
                                     {IdentifierType::Farm, 5, 8},
                                     {IdentifierType::Farm, 5, 40},
                                     {IdentifierType::Farm, 6, 0},
                                     {IdentifierType::Tree, 5, 0},
                                     farm};
  EXPECT_EQ(ids.size(), 5u);
  EXPECT_EQ(farm.GetHashCode(), 23 << 24);
  EXPECT_EQ((InstanceID{IdentifierType::Farm, 5, 40}.GetHashCode()), 23);
  // The town takes part in comparing and hashing but is left out of the text.
  EXPECT_EQ((InstanceID{IdentifierType::Farm, 12, 3}.ToString()), "Farm(12)");
  EXPECT_EQ(InstanceID::InvalidID.ToString(), "Undefined(0)");
  EXPECT_EQ(ToString(IdentifierType::Master), "Master");
}

TEST(Locks, LetOneRequestThrough) {
  LockStorage::Reset();
  // The test keeps this pointer because after Reset LockStorage::Letter leads to another lock.
  auto lock = LockStorage::Letter;
  std::vector<bool> told;
  auto watch = lock->Lock.Subscribe([&](bool isLocked) { told.push_back(isLocked); });
  EXPECT_FALSE(lock->Unlock());
  EXPECT_TRUE(lock->TryLock());
  EXPECT_FALSE(lock->TryLock());
  EXPECT_FALSE(LockStorage::Package->IsLocked()) << "each feature has its own";

  LockStorage::Reset();
  EXPECT_TRUE(LockStorage::Letter->TryLock()) << "back in the menu, everything is free";
  EXPECT_TRUE(lock->Unlock()) << "the request under way gives back the lock that it took";
  EXPECT_TRUE(LockStorage::Letter->IsLocked());
  // The refused TryLock and the Reset told the listener nothing.
  EXPECT_EQ(told, (std::vector<bool>{false, true, false}));
}

}  // namespace
