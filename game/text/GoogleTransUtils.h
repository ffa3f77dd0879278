#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

namespace engine {
class Routine;
}

namespace GoogleTrans {

// The client of the translation service. Its address and key are in GameConfig::Translation. Without an https address
// nothing is sent, and texts are not translated.
class GoogleTransUtils {
 public:
  static GoogleTransUtils& Instance();

  // Calls `cb` with the text in the target language (a code like "ko" or "zh-CN"), or with `source` if there is no
  // translation. The service detects the source language itself.
  engine::Routine Translate(std::string source, std::string sourceLanguage, std::string targetLanguage,
                            Core::Action<std::string> cb);

  // Replaces every byte that may not stand in an address with %XX. With `path`, a few more characters are allowed.
  // `rfcNumber` is the RFC whose rules apply, 3986 or the older 1738.
  static std::string UrlEncode(std::string_view data, bool path) { return UrlEncode(3986, data, path); }
  static std::string UrlEncode(int rfcNumber, std::string_view data, bool path);
  // Returns the HMAC-SHA256 signature of `data` in Base64.
  static std::string SignAndBase64Encode(std::string_view data, std::string_view key);
};

}  // namespace GoogleTrans
