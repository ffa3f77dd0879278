#pragma once

#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"

#include <nlohmann/json_fwd.hpp>

#include <functional>
#include <string>
#include <string_view>

// Functions that several parts of the wallet library use.
namespace VembrikSDK {

// Receives the library's log messages. Never log tokens, keys, passcodes or e-mail addresses, because the messages are
// written to files.
extern std::function<void(const std::string&)> printlog;

namespace Util {
// Returns two uppercase digits for each byte. The case matters: stored keys use these digits, and a key is derived from
// their hash.
std::string BytesToHexString(std::string_view bytes);

// Returns the address of a host from the settings, such as "https://login.example.com". Only this machine is addressed
// without encryption.
std::string AddressOfHost(std::string_view host);

// Sends a request to a server of the wallet service. Throws LoginFailedException if there is no answer within half a
// minute.
engine::Task<engine::HttpAnswer> Ask(engine::HttpRequest request);

// Returns the JSON object in a server's answer, or an empty object if the answer is anything else.
nlohmann::json ReadObject(std::string_view text);
// Returns the text with this name in the object, or an empty string if there is none.
std::string TextOf(const nlohmann::json& object, const char* name);
}  // namespace Util

}  // namespace VembrikSDK
