/*
 * Loads the forbidden words and searches names and messages for them. Both searches compare
 * decoded letters after folding the case of text and word alike. CanUseName() only answers yes or
 * no, while ApplyFilter() rewrites the text and then asks CanUseName() about what is left without
 * markup. If the words cannot be loaded the list is empty, and every text passes.
 */
#include "game/data/chat/ChatFilter.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/TextAsset.h"
#include "engine/widgets/Markup.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/foundation/Debug.h"
#include "game/foundation/Trim.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/map/Preset.h"

#include <stdexcept>

namespace Unicode = engine::Unicode;

static std::u32string InSmallLetters(std::u32string text) {
  for (char32_t& letter : text) letter = Unicode::FoldCase(letter);
  return text;
}

std::vector<std::string> DataHelper::LoadChatFilter() {
  constexpr std::string_view kPreset = "Presets/ChatFilter.bytes";
  auto file = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1, kPreset);
  if (!file) {
    DCon::LogError("There is no {}: nothing that players write is filtered", kPreset);
    return {};
  }
  ThriftSerializer serializer(ThriftProtocols::Compact);
  try {
    return serializer.Deserialize<CData::WordFilter>(std::string_view(*file->Bytes))->Words();
  } catch (const std::runtime_error& failure) {
    // Not thrown, because nobody could write anything then, not even a new player's name.
    DCon::LogError("{} cannot be read, and nothing that players write is filtered: {}", kPreset, failure.what());
    return {};
  }
}

const std::vector<std::string>& DataHelper::LoadNameFilter() { return DataManager::Instance().GetChatFilter(); }

bool DataHelper::CanUseName(std::string_view name, const std::vector<std::string>& nameFilter) {
  std::u32string text = InSmallLetters(Unicode::Decode(name));
  for (const std::string& word : nameFilter) {
    // An empty word is found in any text, so without the first check it would refuse every name.
    if (!word.empty() && text.find(InSmallLetters(Unicode::Decode(word))) != text.npos) return false;
  }
  return true;
}

std::string DataHelper::ApplyFilter(std::string_view str, const std::vector<std::string>& filters) {
  std::u32string text = Unicode::Decode(Trim(str));
  std::u32string small = InSmallLetters(text);  // has as many letters as `text`, at the same places
  for (const std::string& filter : filters) {
    std::u32string word = InSmallLetters(Unicode::Decode(filter));
    // An empty word would match at every place and insert stars without end.
    if (word.empty()) continue;
    // Both copies are changed alike, so that places found in `small` stay valid in `text`. The
    // search goes on behind the new star: with the word "bad", "xbadbad" becomes "x*bad" and then
    // "x**".
    for (std::size_t place = 0; (place = small.find(word, place)) != small.npos; ++place) {
      small.replace(place, word.size(), 1, U'*');
      text.replace(place, word.size(), 1, U'*');
    }
  }
  std::string filtered = Unicode::Encode(text);
  // Markup within a word hides the word from the search above, but not from those who will read the text.
  std::string read = engine::Markup::Strip(filtered);
  bool isHidden = read.size() < filtered.size() && !CanUseName(read, filters);
  // Filtering `read` gives up all markup of the text, not just the tag within the word.
  return isHidden ? ApplyFilter(read, filters) : filtered;
}
