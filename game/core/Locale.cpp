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

std::span<const Language> Locale::SupportedLanguages() {
  static constexpr Language kSupported[] = {Language::en, Language::zh_s, Language::zh_t, Language::ja, Language::th};
  return kSupported;
}

std::string Locale::NameOf(Language language) {
  constexpr std::array names{"System", "ko", "en", "zh_s", "zh_t", "ja", "th", "de", "fr", "tr", "es",
                             "it",     "pt", "ru", "pl",   "nl",   "id", "el", "no", "sv", "tl", "vi"};
  return names.at(static_cast<std::size_t>(language));
}

std::string Locale::Country() const {
  switch (language_) {
    case Language::ja:
      return "jp";
    case Language::zh_s:
    case Language::zh_t:
      return "cn";
    case Language::th:
      return "id";
    default:
      return "us";
  }
}
