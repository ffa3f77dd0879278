/*
 * Chooses the language of the game and translates it into the names that others expect. On first
 * use, Current() tries the saved choice, then the language set for the build, and asks the device
 * only if that is System. Detect() later overwrites the same object, so references to it stay
 * valid and show the new language.
 */
#include "game/core/Locale.h"

#include "engine/platform/Device.h"
#include "game/core/GameConfig.h"
#include "game/data/PlayerLocalData.h"

#include <algorithm>
#include <array>

// The position of a name is the numeric value of its Language, as "ja" at 5.
// DetectLanguagePreference() turns positions into languages and NameOf() does the reverse, so a
// new language needs the same place in both lists.
static constexpr std::array kNames{"System", "ko", "en", "zh_s", "zh_t", "ja", "th", "de", "fr", "tr", "es",
                                   "it",     "pt", "ru", "pl",   "nl",   "id", "el", "no", "sv", "tl", "vi"};

// Of the device's languages only these choose another one than English. Indonesians get the Thai texts.
static Language LanguageOfDevice() {
  // The first matching prefix wins, so "zh-Hant" must stand before "zh": "zh-Hant-TW" gives zh_t,
  // while "zh-CN" falls through to zh_s.
  static constexpr std::pair<std::string_view, Language> kLanguages[] = {
      {"zh-Hant", Language::zh_t}, {"zh", Language::zh_s}, {"ja", Language::ja},
      {"th", Language::th},        {"id", Language::th},
  };
  const std::string& device = engine::Device::Describe().Language;
  for (auto& [prefix, language] : kLanguages) {
    if (device.starts_with(prefix)) return language;
  }
  return Language::en;
}

Locale Locale::Of(Language language) {
  Locale locale;
  locale.language_ = IsSupportedLanguage(language) ? language : Language::en;
  return locale;
}

bool Locale::DetectLanguagePreference(Locale& locale) {
  std::string saved = PlayerLocalData().Get(PlayerLocalData::Key::Setting_Locale);
  auto name = std::ranges::find(kNames, saved);
  // Nothing saved, or an unknown name, leaves `locale` untouched, and the caller has to choose.
  if (name == kNames.end()) return false;
  auto language = static_cast<Language>(name - kNames.begin());
  if (!IsSupportedLanguage(language)) GameConfig::Build::Locale = language;
  locale = Of(language);
  return true;
}

Locale& Locale::Current() {
  static Locale current = [] {
    Locale locale;
    if (DetectLanguagePreference(locale)) return locale;
    Language chosen = GameConfig::Build::Locale;
    return Of(chosen == Language::System ? LanguageOfDevice() : chosen);
  }();
  return current;
}

void Locale::Detect() {
  Locale& current = Current();
  if (!DetectLanguagePreference(current)) current = Of(GameConfig::Build::Locale);
}

bool Locale::IsSupportedLanguage(Language language) {
  return std::ranges::find(SupportedLanguages(), language) != SupportedLanguages().end();
}

std::string Locale::GetLudrinHubLanguage() const {
  if (language_ == Language::zh_t) return "zh-HK";
  return language_ == Language::zh_s ? "zh-CN" : Lang();
}

std::span<const Language> Locale::SupportedLanguages() {
  static constexpr Language kSupported[] = {Language::en, Language::zh_s, Language::zh_t, Language::ja, Language::th};
  return kSupported;
}

// at() throws std::out_of_range for a number that is no Language.
std::string Locale::NameOf(Language language) { return kNames.at(static_cast<std::size_t>(language)); }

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
