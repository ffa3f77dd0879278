#include "game/core/Locale.h"

#include "engine/platform/Log.h"

#include <array>

Locale& Locale::Current() {
  static Locale current = [] {
    engine::Pending("Locale.Detect");
    return Locale();
  }();
  return current;
}

std::string Locale::Lang() const {
  constexpr std::array names{"System", "ko", "en", "zh_s", "zh_t", "ja", "th", "de", "fr", "tr", "es",
                             "it",     "pt", "ru", "pl",   "nl",   "id", "el", "no", "sv", "tl", "vi"};
  return names.at(static_cast<std::size_t>(language_));
}
