#pragma once

#include "game/foundation/NumberExtensions.h"

#include <cstdint>
#include <span>
#include <string>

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
  static Locale& Current();
  // The player has chosen another one.
  static void Detect();

  // Those in which the game is published.
  static std::span<const Language> SupportedLanguages();
  // The language's short name: "en", "zh_s".
  static std::string NameOf(Language language);
  static bool IsSupportedLanguage(Language language);

  Language GetLanguage() const { return language_; }
  void SetLanguage(Language language) { language_ = language; }
  std::string Lang() const { return NameOf(language_); }
  // In small letters: "us".
  std::string Country() const;
  // As the outside publisher names the language.
  std::string GetLudrinHubLanguage() const;
  const NumberFormat& GetNumberFormat() const { return numberFormat_; }

 private:
  static Locale Of(Language language);
  // The player's choice, if there is one.
  static bool DetectLanguagePreference(Locale& locale);

  Language language_ = Language::en;
  NumberFormat numberFormat_;
};
