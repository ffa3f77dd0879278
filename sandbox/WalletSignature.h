#pragma once

#include <string>
#include <string_view>

namespace sandbox {

// Returns the address of the wallet that signed `text` as a message of its owner: "0x" and 40 digits in lower case.
// Returns an empty string if `signature`, which is in hexadecimal digits, is invalid.
std::string SignerOf(std::string_view text, std::string_view signature);
// Like SignerOf, for a hash of 32 bytes and a signature of 65 bytes, whose last byte is 0 or 1.
std::string SignerOfHash(std::string_view hash, std::string_view signature);

}  // namespace sandbox
