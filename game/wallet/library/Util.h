#pragma once

#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"

#include <nlohmann/json_fwd.hpp>

#include <functional>
#include <string>
#include <string_view>

// What the wallet library's pieces share.
namespace VembrikSDK {

// Takes what the library has to say. No tokens, keys, passcodes or letters' addresses: it ends in files.
extern std::function<void(const std::string&)> printlog;

namespace Util {
// Two digits a byte, in capitals: so they are stored, and a key is the hash of its digits.
std::string BytesToHexString(std::string_view bytes);

// Where a host is that the settings name: "https://login.example.com". Only this machine is asked openly.
std::string AddressOfHost(std::string_view host);

// Asks a server of the wallet service. Throws LoginFailedException when none answers within half a minute.
engine::Task<engine::HttpAnswer> Ask(engine::HttpRequest request);

// The object in a server's answer; an empty one for anything else.
nlohmann::json ReadObject(std::string_view text);
// A text in it, empty when there is none.
std::string TextOf(const nlohmann::json& object, const char* name);
}  // namespace Util

}  // namespace VembrikSDK
