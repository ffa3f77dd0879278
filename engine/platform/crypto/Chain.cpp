/*
 * Builds the bytes of a signed transaction and the data of a contract call. Sign() packs the
 * fields, hashes and signs them with the chain's number, then packs them again with the signature
 * in its place.
 */
#include "engine/platform/crypto/Chain.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"

#include <algorithm>
#include <stdexcept>

namespace engine::Chain {
namespace {

constexpr std::size_t kWord = 32;

std::string_view WithoutZeros(std::string_view number) {
  // For zero the search finds nothing, and the cut at the end leaves an empty text.
  return number.substr(std::min(number.find_first_not_of('\0'), number.size()));
}

// Encodes bytes as RLP: a length, then the bytes. A length below 56 is part of the first byte, a larger one follows
// that byte.
std::string Pack(std::string_view bytes, unsigned mark) {
  std::string head;
  if (bytes.size() < 56) {
    head += static_cast<char>(mark + bytes.size());
  } else {
    // With mark 0x80, 1024 bytes need the two digits 04 00, so the head is B9 04 00.
    std::string length = NumberOf(bytes.size());
    std::string_view digits = WithoutZeros(length);
    head += static_cast<char>(mark + 55 + digits.size());
    head += digits;
  }
  return head += bytes;
}

std::string PackBytes(std::string_view bytes) {
  // Byte 0x7F stands for itself, but 0x80 becomes 0x81 0x80.
  bool isItsOwnMark = bytes.size() == 1 && static_cast<unsigned char>(bytes[0]) < 0x80;
  return isItsOwnMark ? std::string(bytes) : Pack(bytes, 0x80);
}

std::string PackNumber(std::string_view number) { return PackBytes(WithoutZeros(number)); }

}  // namespace

std::optional<std::string> ReadNumber(std::string_view text) {
  unsigned base = 10;
  if (text.starts_with("0x")) {
    base = 16;
    text.remove_prefix(2);
  }
  if (text.empty()) return std::nullopt;
  std::string number(kWord, '\0');
  for (char digit : text) {
    std::size_t value =
        std::string_view("0123456789abcdef").find(digit >= 'A' && digit <= 'F' ? static_cast<char>(digit + 32) : digit);
    if (value >= base) return std::nullopt;
    // Multiplies the number by the base and adds the digit, from the lowest byte up. What is left
    // after the highest byte does not fit into 256 bits.
    std::size_t carry = value;
    for (std::size_t i = kWord; i-- > 0; carry >>= 8) {
      carry += static_cast<unsigned char>(number[i]) * base;
      number[i] = static_cast<char>(carry);
    }
    if (carry > 0) return std::nullopt;
  }
  return number;
}

std::string NumberOf(std::uint64_t value) {
  std::string number;
  for (int shift = 56; shift >= 0; shift -= 8) number += static_cast<char>(value >> shift);
  return number;
}

std::string CallOf(std::string_view operation, const std::vector<std::string>& arguments) {
  // The first four bytes of the hash name the operation, so its text must match the contract's to
  // the letter.
  std::string data = Signature::Keccak256(operation).substr(0, 4);
  for (const std::string& argument : arguments) {
    if (argument.size() != kWord) throw std::invalid_argument("An argument has 32 bytes");
    data += argument;
  }
  return data;
}

std::string Sign(const Transaction& transaction, std::string_view key) {
  std::string fields = PackNumber(transaction.Nonce) + PackNumber(transaction.GasPrice) +
                       PackNumber(transaction.GasLimit) + PackBytes(transaction.To) + PackNumber(transaction.Value) +
                       PackBytes(transaction.Data);
  std::uint64_t chain = transaction.ChainId;
  // The hash covers the chain and two empty numbers, where the final list has the recovery value
  // and the signature's halves.
  std::string question = Pack(fields + PackNumber(NumberOf(chain)) + PackNumber("") + PackNumber(""), 0xC0);
  std::string signature = Signature::SignHash(key, Signature::Keccak256(question));
  std::uint64_t recovery = static_cast<unsigned char>(signature.back());
  // On chain 1 a recovery of 0 gives 37. PackNumber() drops leading zeros from the halves.
  return Pack(fields + PackNumber(NumberOf(recovery + 35 + 2 * chain)) + PackNumber(signature.substr(0, 32)) +
                  PackNumber(signature.substr(32, 32)),
              0xC0);
}

}  // namespace engine::Chain
