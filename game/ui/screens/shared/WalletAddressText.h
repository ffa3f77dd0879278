#pragma once

#include <string>

// A wallet's address, cut short so that it can be told from others; or that there is none.
std::string WalletAddressText(const std::string& address);
