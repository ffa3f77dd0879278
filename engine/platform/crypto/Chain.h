#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Data for the nodes of a blockchain. A number is a string of its bytes, the highest first, because most numbers have
// up to 256 bits.
namespace engine::Chain {

// ReadNumber() converts a text such as "1234" or "0x4d2" to 32 bytes. Returns an empty optional for other texts and for
// numbers that are too large.
std::optional<std::string> ReadNumber(std::string_view text);
std::string NumberOf(std::uint64_t value);

// Returns the data that calls an operation of a contract, such as "burn(uint256)", with arguments of 32 bytes each.
std::string CallOf(std::string_view operation, const std::vector<std::string>& arguments);

struct Transaction {
  std::string Nonce, GasPrice, GasLimit;
  // The receiver's address, 20 bytes.
  std::string To;
  std::string Value, Data;
  // The transaction is valid on this chain only.
  std::uint64_t ChainId = 0;
};
// Returns the bytes to send to a node, signed with the sender's key (EIP-155). Their Keccak256 hash identifies the
// transaction.
std::string Sign(const Transaction& transaction, std::string_view key);

}  // namespace engine::Chain
