#pragma once

#include <string>
#include <string_view>

namespace sandbox {

// The address of the wallet that signed this text as a message of its owner, as in "0x" and 40 small digits. Empty when
// that is no signature. The signature is written in hexadecimal digits.
std::string SignerOf(std::string_view text, std::string_view signature);
// The same for a hash of 32 bytes and a signature of 65, whose last one is 0 or 1.
std::string SignerOfHash(std::string_view hash, std::string_view signature);

}  // namespace sandbox
