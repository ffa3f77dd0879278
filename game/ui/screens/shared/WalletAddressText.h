#pragma once

#include <string>

// Returns the beginning and the end of a wallet's address, or a text that says that there is none.
std::string WalletAddressText(const std::string& address);
