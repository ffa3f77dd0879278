/*
 * Compares hashes, signatures and derived keys with known results. All of them are strings of raw
 * bytes, so hex is read into bytes for the input and written from bytes for the comparison.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Signature, HashesAsPublished) {
  struct {
    std::string text, hash;
  } cases[] = {
      {"", "c5d2460186f7233c927e7db2dcc703c0e500b653ca82273b7bfad8045d85a470"},
      {"abc", "4e03657aea45a94fc7d47ba826c8d667c0d1e6e33a64a036ec44f58fa12d6c45"},
      {"The quick brown fox jumps over the lazy dog",
       "4d741b6f1eb29cb2a9b9911c82f56fa8d73b04959d3d9d222895df6c0b28aa15"},
  };
  for (auto& c : cases) EXPECT_EQ(Hash::ToHex(Signature::Keccak256(c.text)), c.hash) << c.text;
}

// The padding depends on how full the last block is, so lengths around the ends of blocks are tried.
TEST(Signature, HashesTextsOfAnyLength) {
  std::set<std::string> hashes;
  for (int length = 130; length <= 280; length++) {
    // Keccak-256 takes in 136 bytes at a time, so these lengths cross the end of the first block
    // at 136 and of the second at 272.
    std::string hash = Signature::Keccak256(std::string(length, 'a'));
    EXPECT_EQ(hash.size(), 32u);
    EXPECT_TRUE(hashes.insert(hash).second) << length;
  }
}

TEST(Signature, SignsMessagesAsPublished) {
  std::string key = *Hash::FromHex("4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  // The signature has 65 bytes: two numbers of 32 bytes each and a last byte, here 0x1c.
  EXPECT_EQ(Hash::ToHex(Signature::SignPersonalMessage(key, "Some data")),
            "b91467e570a6466aa9e9876cbcd013baba02900b8979d43fe208a4a4f339f5fd"
            "6007e74cd82e037b800186422fc2da167c747ef045e5d18a5f5d4300f8e1a029"
            "1c");
  // A key has 32 bytes and, read as a number, lies below the order of the curve: 33 bytes are one
  // too many, and 32 bytes of 0xFF are too large.
  for (auto& wrong : {std::string(), std::string(32, '\0'), std::string(32, '\xFF'), std::string(33, 'a')}) {
    EXPECT_THROW(Signature::SignPersonalMessage(wrong, "Some data"), std::invalid_argument);
  }
}

// The first test vector of BIP-32.
TEST(Signature, DerivesKeysAsPublished) {
  auto first = Signature::FirstKeyOf(*Hash::FromHex("000102030405060708090a0b0c0d0e0f"));
  EXPECT_EQ(Hash::ToHex(first.Key), "e8f32e723decf4051aefac8e2c93c9c5b214313817cdb01a1494b917c8436b35");
  // The index kHardened by itself means hardened child 0, m/0' in BIP-32; the step after it leads
  // to m/0'/1.
  auto child = Signature::ChildOf(first, Signature::kHardened);
  EXPECT_EQ(Hash::ToHex(child.Key), "edb2e14f9ee77d26dd93b4ecede8d16ed408ce149b6cd80b0715a2d911a0afea");
  EXPECT_EQ(Hash::ToHex(Signature::ChildOf(child, 1).Key),
            "3c6cb8d0f6a264c91ea8b5030fadaa8e538b020f0a387421a12de9319dc93368");
}
