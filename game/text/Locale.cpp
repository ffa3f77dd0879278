/*
 * Chooses the player's language and country and keeps them in one shared locale. A saved choice
 * comes first, then the language set for the build, then a fallback. Each path ends in the
 * constructor, where SetLanguage() swaps an unpublished language for English.
 */
#include "game/text/Locale.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/formats/Ascii.h"
#include "game/core/config/GameConfig.h"
#include "game/data/local/PlayerLocalData.h"

#include <algorithm>
#include <array>
#include <optional>

// The order must match the Language enum, because names and values are converted into each other
// by position.
static constexpr std::array kNames{"System", "ko", "en", "zh_s", "zh_t", "ja", "th", "de", "fr", "tr", "es",
                                   "it",     "pt", "ru", "pl",   "nl",   "id", "el", "no", "sv", "tl", "vi"};

// Returns English for all device languages that are not listed here. Indonesian players get the Thai texts.
static Language LanguageOfDevice() {
  static constexpr std::pair<std::string_view, Language> kLanguages[] = {
      {"zh-Hant", Language::zh_t}, {"zh", Language::zh_s}, {"ja", Language::ja},
      {"th", Language::th},        {"id", Language::th},
  };
  const std::string& device = engine::Device::Describe().Language;
  // The first matching prefix wins, so "zh-Hant" has to stand before "zh" in the table.
  for (auto& [prefix, language] : kLanguages) {
    if (device.starts_with(prefix)) return language;
  }
  return Language::en;
}

using Country = std::pair<Language, std::string_view>;
static constexpr Country kCountries[] = {
    {Language::en, "us"}, {Language::ja, "jp"}, {Language::zh_s, "cn"}, {Language::zh_t, "cn"}, {Language::th, "id"}};

Locale::Locale(Language language, std::string_view country) {
  SetLanguage(language);
  // Uses language_ and not the parameter, since SetLanguage() may have replaced it. The result of
  // the search is used unchecked, so every supported language needs a row in kCountries.
  if (country.empty()) country = std::ranges::find(kCountries, language_, &Country::first)->second;
  country_ = engine::Ascii::ToLower(country);
}

void Locale::SetLanguage(Language language) { language_ = IsSupportedLanguage(language) ? language : Language::en; }

// Returns the locale for a player who has not chosen a language. `forSystem` is used if the build does not set one.
static Locale Preset(Language forSystem) {
  Language chosen = GameConfig::Build::Locale;
  return Locale(chosen == Language::System ? forSystem : chosen);
}

static std::optional<Locale> SavedChoice(std::string_view country) {
  std::string saved = PlayerLocalData().Get(PlayerLocalData::Key::Setting_Locale);
  auto name = std::ranges::find(kNames, saved);
  if (name == kNames.end()) return std::nullopt;
  auto language = static_cast<Language>(name - kNames.begin());
  // A known but unpublished language, such as a saved "ko", also becomes the build's language,
  // while the returned locale is English.
  if (!Locale::IsSupportedLanguage(language)) GameConfig::Build::Locale = language;
  return Locale(language, country);
}

// Only the very first call can fall back to the device's language; Detect() falls back to English
// instead. Later changes assign to this same object, so references to it see the new language.
Locale& Locale::Current() {
  static Locale current = SavedChoice({}).value_or(Preset(LanguageOfDevice()));
  return current;
}

bool Locale::DetectLanguagePreference(std::string_view country) {
  auto choice = SavedChoice(country);
  if (choice) Current() = *choice;
  return choice.has_value();
}

void Locale::Detect() {
  if (!DetectLanguagePreference()) Current() = Preset(Language::en);
}

bool Locale::IsSupportedLanguage(Language language) { return std::ranges::count(SupportedLanguages(), language) > 0; }

std::span<const Language> Locale::SupportedLanguages() {
  static constexpr Language kSupported[] = {Language::en, Language::ja, Language::zh_s, Language::zh_t, Language::th};
  return kSupported;
}

// Lists the same languages as SupportedLanguages() by hand, so a change to one list has to be made
// in both.
std::span<const Language> Locale::GetSupportedLanguagesInSetting() {
  static constexpr Language kListed[] = {Language::ja, Language::zh_t, Language::zh_s, Language::en, Language::th};
  return kListed;
}

// at() throws std::out_of_range for a value beyond the table.
std::string Locale::NameOf(Language language) { return kNames.at(static_cast<std::size_t>(language)); }

std::string Locale::GetLudrinHubLanguage() const {
  // Only the two Chinese variants need their own codes; other languages use their short name.
  if (language_ == Language::zh_t) return "zh-HK";
  return language_ == Language::zh_s ? "zh-CN" : Lang();
}
