#pragma once

#include "game/text/NumberExtensions.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

enum class Language : std::int32_t {
  System,
  ko,
  en,
  zh_s,
  zh_t,
  ja,
  th,
  de,
  fr,
  tr,
  es,
  it,
  pt,
  ru,
  pl,
  nl,
  id,
  el,
  no,
  sv,
  tl,
  vi
};

// The player's language, and how numbers are written in it. It is the one that the player has
// chosen, or else the device's when the game is published in that.
class Locale {
 public:
  // Of a language in which the game is published; English stands in for any other. Unless it is told, the country is
  // the one where most of those who read the language play.
  explicit Locale(Language language, std::string_view country = {});

  static Locale& Current();
  // The player has chosen another one.
  static void Detect();
  // Makes the player's choice the current one, if there is one.
  static bool DetectLanguagePreference(std::string_view country = {});

  // Those in which the game is published.
  static std::span<const Language> SupportedLanguages();
  // The same as the settings list them.
  static std::span<const Language> GetSupportedLanguagesInSetting();
  static bool IsSupportedLanguage(Language language);
  // The language's short name: "en", "zh_s".
  static std::string NameOf(Language language);

  Language GetLanguage() const { return language_; }
  void SetLanguage(Language language);
  std::string Lang() const { return NameOf(language_); }
  // In small letters: "us".
  const std::string& Country() const { return country_; }
  // As the outside publisher names the language.
  std::string GetLudrinHubLanguage() const;
  const NumberFormat& GetNumberFormat() const { return numberFormat_; }

 private:
  Language language_ = Language::en;
  std::string country_;
  // The countries in which the game is published write numbers alike.
  NumberFormat numberFormat_;
};
