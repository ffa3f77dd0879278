#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the nodes of a chain of contracts are sent. A number is its bytes, the highest first: most have up to 256 bits.
namespace engine::Chain {

// Of "1234" or "0x4d2", in 32 bytes. Nothing for other texts and for numbers that are too large.
std::optional<std::string> ReadNumber(std::string_view text);
std::string NumberOf(std::uint64_t value);

// The data that calls a contract's operation, "burn(uint256)" say, with arguments of 32 bytes each.
std::string CallOf(std::string_view operation, const std::vector<std::string>& arguments);

struct Transaction {
  std::string Nonce, GasPrice, GasLimit;
  // The receiver's 20 bytes.
  std::string To;
  std::string Value, Data;
  // It is valid on this chain only.
  std::uint64_t ChainId = 0;
};
// The bytes that a node takes, signed with the sender's key (EIP-155). Their Keccak256 is the transaction's name.
std::string Sign(const Transaction& transaction, std::string_view key);

}  // namespace engine::Chain
