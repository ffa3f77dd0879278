#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

namespace engine {
class Routine;
}

namespace GoogleTrans {

// The client of the translation service. Its address and key are settings (GameConfig::Translation); without them, or
// over a connection that is not protected, nothing is sent and nothing translated.
class GoogleTransUtils {
 public:
  static GoogleTransUtils& Instance();

  // Tells the callback the text in the target language (a code as "ko" or "zh-CN"), or the text itself when there is no
  // translation. The service finds out the source language by itself.
  engine::Routine Translate(std::string source, std::string sourceLanguage, std::string targetLanguage,
                            Core::Action<std::string> cb);

  // With %XX for every byte that may not stand in an address; a path may have a few characters more. The rules are
  // those of the RFC of that number, 3986 or the older 1738.
  static std::string UrlEncode(std::string_view data, bool path) { return UrlEncode(3986, data, path); }
  static std::string UrlEncode(int rfcNumber, std::string_view data, bool path);
  // For services that want their requests signed.
  static std::string SignAndBase64Encode(std::string_view data, std::string_view key);
};

}  // namespace GoogleTrans
