/*
 * Shortens a wallet's address to its first five and last four characters: "abcdefghijkl" becomes
 * "abcde...ijkl", while nine characters or fewer stay whole.
 */
#include "game/ui/screens/shared/WalletAddressText.h"

#include "game/text/StringUtil.h"

std::string WalletAddressText(const std::string& address) {
  constexpr std::size_t kHead = 5, kTail = 4;
  if (address.empty()) return StringUtil::GetUIString("Account_Not_Connected");
  if (address.size() <= kHead + kTail) return address;
  return address.substr(0, kHead) + "..." + address.substr(address.size() - kTail);
}
