#pragma once

#include <string>
#include <string_view>

namespace sandbox {

// The address of the wallet that signed this text as a message of its owner, as in "0x" and 40 small digits. Empty when
// that is no signature. The signature is written in hexadecimal digits.
std::string SignerOf(std::string_view text, std::string_view signature);

}  // namespace sandbox
