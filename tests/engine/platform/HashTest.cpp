/*
 * Compares the hashes and the cipher with published values and checks the text encodings in both
 * directions. Wrong input to the decoding methods gives nullopt, whereas a key or vector of the
 * wrong length is the caller's mistake and throws. Encrypt() is given its vector and is therefore
 * repeatable; Seal() differs on each call and also notices changes.
 */
#include "engine/platform/crypto/Hash.h"

#include "engine/platform/crypto/Cipher.h"
#include "engine/platform/crypto/Random.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Hash, GivesThePublishedValues) {
  EXPECT_EQ(Hash::XxHash32(""), 0x02CC5D05u);
  EXPECT_EQ(Hash::XxHash32("abc"), 0x32D153FFu);
  EXPECT_EQ(Hash::XxHash64("abc"), 0x44BC2CF5AD770999u);
  EXPECT_EQ(Hash::Crc32("123456789"), 0xCBF43926u);
  // A checksum can be continued by passing in the one so far; an empty piece changes nothing.
  EXPECT_EQ(Hash::Crc32("6789", Hash::Crc32("", Hash::Crc32("12345"))), 0xCBF43926u);
  EXPECT_EQ(Hash::ToHex(Hash::Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(Hash::ToHex(Hash::HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
  EXPECT_EQ(
      Hash::ToHex(Hash::HmacSha512("Jefe", "what do ya want for nothing?")),
      "164b7a7bfcf819e2e395fbe73b56e0a387bd64222e831fd610270cd7ea2505549758bf75c05a994a6d034f65f8f0e6fdcaeab1a34d4a"
      "6b4b636e070a38bce737");
}

TEST(Hash, WritesBytesAsTextAndBack) {
  std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff\xfe", "+//+"}, {"foobar", "Zm9vYmFy"}};
  for (auto& [bytes, text] : cases) {
    EXPECT_EQ(Hash::ToBase64(bytes), text);
    EXPECT_EQ(Hash::FromBase64(text), bytes);
  }
  // Line breaks and spaces are skipped, so wrapped text can be read.
  EXPECT_EQ(Hash::FromBase64("Zm9v\r\n YmFy\n"), "foobar");
  // Padding must be present, exact and at the very end, and the URL form with "-" is not accepted.
  for (const char* text : {"Z", "Zg", "Zg=", "Zg===", "Zm9v=", "Zg==Zg==", "Zm-v", "====", "Zm9vY\xc3\xa9=="}) {
    EXPECT_EQ(Hash::FromBase64(text), std::nullopt) << text;
  }
  EXPECT_EQ(Hash::ToHex("\x01\xAB"), "01ab");
  EXPECT_EQ(Hash::FromHex("01aB"), "\x01\xAB");
  EXPECT_EQ(Hash::FromHex("012"), std::nullopt);
  EXPECT_EQ(Hash::FromHex("0g"), std::nullopt);
}

// The example of NIST SP 800-38A, F.2.5. Our padding adds a block to it.
TEST(Cipher, EncryptsAsPublished) {
  std::string key = *Hash::FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4"),
              vector = *Hash::FromHex("000102030405060708090a0b0c0d0e0f"),
              plain = *Hash::FromHex("6bc1bee22e409f96e93d7e117393172a");
  std::string secret = Cipher::Encrypt(key, vector, plain);
  // The 16 bytes of plain text fill a block, so the padding takes a second one; only the first
  // block can be compared with the published example.
  EXPECT_EQ(Hash::ToHex(secret.substr(0, 16)), "f553c79a34da3cb5493954418e8de90d");
  EXPECT_EQ(Cipher::Decrypt(key, vector, secret), plain);
  // The first block alone decrypts to text without padding, and 31 bytes are not whole blocks.
  // Both are refused.
  EXPECT_EQ(Cipher::Decrypt(key, vector, secret.substr(0, 16)), std::nullopt);
  EXPECT_EQ(Cipher::Decrypt(key, vector, secret.substr(1)), std::nullopt);
  EXPECT_THROW(Cipher::Encrypt(key, "short", plain), std::invalid_argument);
}

TEST(Cipher, OpensOnlyWhatNobodyTouched) {
  std::string key = SecureRandom(32), plain = "the player's key", sealed = Cipher::Seal(key, plain, "wallet");
  // Equal texts must not be recognisable by equal results.
  EXPECT_NE(Cipher::Seal(key, plain, "wallet"), sealed);
  EXPECT_EQ(Cipher::Open(key, sealed, "wallet"), plain);
  // An empty text is a valid content and must differ from nullopt, which means failure.
  EXPECT_EQ(Cipher::Open(key, Cipher::Seal(key, "")), "");
  // The third argument is not secret but is bound to the result: what was sealed for the wallet
  // does not open as mail.
  EXPECT_EQ(Cipher::Open(key, sealed, "mail"), std::nullopt);
  EXPECT_EQ(Cipher::Open(SecureRandom(32), sealed, "wallet"), std::nullopt);
  EXPECT_EQ(Cipher::Open(key, "short"), std::nullopt);
  // Goes through every byte, so no part of the sealed text can be changed unnoticed, wherever the
  // nonce, text and checksum lie.
  for (std::size_t i = 0; i < sealed.size(); i++) {
    std::string changed = sealed;
    changed[i] ^= 1;
    EXPECT_EQ(Cipher::Open(key, changed, "wallet"), std::nullopt) << i;
  }
  EXPECT_THROW(Cipher::Seal("short", plain), std::invalid_argument);
}

}  // namespace
}  // namespace engine
