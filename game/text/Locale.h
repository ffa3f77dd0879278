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

// The player's language, and how numbers are written in it.
class Locale {
 public:
  // English replaces a language in which the game is not published. If `country` is empty, the language's default
  // country is used.
  explicit Locale(Language language, std::string_view country = {});

  static Locale& Current();
  // Makes the language that the player has chosen the current one. Without a choice, that is the language of the build,
  // or English.
  static void Detect();
  // Like Detect(), but changes nothing and returns false if the player has not chosen a language.
  static bool DetectLanguagePreference(std::string_view country = {});

  // Returns the languages in which the game is published.
  static std::span<const Language> SupportedLanguages();
  // Returns the languages in which the game is published, in the order of the settings screen.
  static std::span<const Language> GetSupportedLanguagesInSetting();
  static bool IsSupportedLanguage(Language language);
  // Returns the language's short name, such as "en" or "zh_s".
  static std::string NameOf(Language language);

  Language GetLanguage() const { return language_; }
  void SetLanguage(Language language);
  std::string Lang() const { return NameOf(language_); }
  // Returns the country's code in lower case, such as "us".
  const std::string& Country() const { return country_; }
  // Returns the language's code for the outside publisher, such as "zh-CN".
  std::string GetLudrinHubLanguage() const;
  const NumberFormat& GetNumberFormat() const { return numberFormat_; }

 private:
  Language language_ = Language::en;
  std::string country_;
  // Always the default, because the countries in which the game is published write numbers alike.
  NumberFormat numberFormat_;
};
