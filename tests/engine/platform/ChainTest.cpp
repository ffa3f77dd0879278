/*
 * Checks signing, number reading and call encoding for Ethereum against fixed results. Numbers
 * travel between these methods as strings of 32 bytes, highest byte first, which is why the tests
 * compare them as 64 hex digits.
 */
#include "engine/platform/crypto/Chain.h"

#include "engine/platform/crypto/Hash.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// The example transaction of EIP-155.
TEST(Chain, SignsTransactionsAsPublished) {
  // The encoding drops leading zeros: the gas limit of 21000 appears in the result as 82 5208, two
  // bytes long. A fixed result can be expected only because signing the same transaction with the
  // same key gives the same signature.
  Chain::Transaction transaction{.Nonce = Chain::NumberOf(9),
                                 .GasPrice = *Chain::ReadNumber("0x4a817c800"),
                                 .GasLimit = Chain::NumberOf(21000),
                                 .To = std::string(20, '\x35'),
                                 .Value = *Chain::ReadNumber("1000000000000000000"),
                                 .ChainId = 1};
  EXPECT_EQ(
      Hash::ToHex(Chain::Sign(transaction, std::string(32, '\x46'))),
      "f86c098504a817c800825208943535353535353535353535353535353535353535880de0b6b3a76400008025a028ef61340bd939bc2195"
      "fe537567866003e1a15d3c71ff63e1590620aa636276a067cbe9d8997f761aecb703304b3800ccf555c9f3dc64214b297fb1966a3b6d83");
}

TEST(Chain, ReadsNumbersOf256Bits) {
  // This is 2^256 - 1, the largest number that fits.
  const std::string most = "115792089237316195423570985008687907853269984665640564039457584007913129639935";
  struct {
    std::string text, digits;
  } cases[] = {{"0", "00"}, {"171", "ab"}, {"0xAb", "ab"}, {"65536", "010000"}, {most, std::string(64, 'f')}};
  for (auto& c : cases) {
    EXPECT_EQ(Hash::ToHex(Chain::ReadNumber(c.text).value_or("")), std::string(64 - c.digits.size(), '0') + c.digits)
        << c.text;
  }
  for (std::string wrong : {"", "0x", "-1", "1a", " 1", "0x1g"}) EXPECT_FALSE(Chain::ReadNumber(wrong)) << wrong;
  // Ending in 6 instead of 5 makes it 2^256, just one too many, so the overflow must be noticed at
  // the very last digit.
  EXPECT_FALSE(Chain::ReadNumber(most.substr(0, most.size() - 1) + "6"));
  EXPECT_FALSE(Chain::ReadNumber(most + "0"));
}

TEST(Chain, CallsOperationsByTheirHash) {
  std::string data = Chain::CallOf("burn(uint256)", {*Chain::ReadNumber("171")});
  // The first four bytes come from the hash of the operation's signature; the argument follows,
  // filled up to 32 bytes: 62 zeros and "ab".
  EXPECT_EQ(Hash::ToHex(data), "42966c68" + std::string(62, '0') + "ab");
}

}  // namespace
}  // namespace engine
