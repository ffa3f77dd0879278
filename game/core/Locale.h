#pragma once

#include "game/foundation/NumberExtensions.h"

#include <cstdint>
#include <span>
#include <string>

enum class Language : std::int32_t {
  System, ko, en, zh_s, zh_t, ja, th, de, fr, tr, es, it, pt, ru, pl, nl, id, el, no, sv, tl, vi
};

// The player's language, and how numbers are written in it. (The beginning of it: its choice comes with the game's core.)
class Locale {
 public:
  static Locale& Current();

  // Those in which the game is published.
  static std::span<const Language> SupportedLanguages();
  // The language's short name: "en", "zh_s".
  static std::string NameOf(Language language);

  Language GetLanguage() const { return language_; }
  void SetLanguage(Language language) { language_ = language; }
  std::string Lang() const { return NameOf(language_); }
  // In small letters: "us".
  std::string Country() const;
  const NumberFormat& GetNumberFormat() const { return numberFormat_; }

 private:
  Language language_ = Language::en;
  NumberFormat numberFormat_;
};
