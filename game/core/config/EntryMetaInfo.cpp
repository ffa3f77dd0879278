/*
 * Turns the JSON answer with the entry data into typed fields, driven by one table that pairs each
 * key with the place of its value. FromJson() walks the table, picks the reader that fits the type
 * of the field, and records each accepted key in hasValues. That set then decides what is copied
 * into GameConfig and what FillGameInfo() prints, so a key that has never arrived leaves the
 * built-in setting in force. Keys are not removed here, so values from earlier answers outlast
 * later ones that omit them.
 */
#include "game/core/config/EntryMetaInfo.h"

#include "engine/platform/formats/Ascii.h"
#include "game/core/config/GameConfig.h"
#include "game/design/ParseNumber.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <cmath>
#include <variant>

namespace {

using Meta = EntryMetaInfo;

// Where a value is stored: a member of EntryMetaInfo, or the address of a static one.
using Place = std::variant<std::string Meta::*, bool Meta::*, std::int32_t Meta::*, std::int32_t*, float*>;

enum Listing { kHidden, kListed };

struct Field {
  std::string_view name;
  // The alternative held here selects the parser in FromJson() and the text format in
  // FillGameInfo(). A static bool would first need its own alternative in Place.
  Place place;
  Listing listing = kHidden;  // whether FillGameInfo() lists the value
  std::string_view description;
};

// The order of the rows is the order of reading and of the listed lines. A name must match the key
// in the answer and, for values that go to GameConfig, also the member's name, because APPLY looks
// it up in hasValues by that spelling.
constexpr Field kFields[] = {
    {"EntryUrl", &Meta::EntryUrl, kListed, "Url for entry server"},
    {"AplEntryUrl", &Meta::AplEntryUrl, kListed, "Url for entry server"},
    {"AssetUrl", &Meta::AssetUrl, kListed, "Url for asset bundles"},
    {"AplAssetUrl", &Meta::AplAssetUrl, kListed, "Url for asset bundles"},
    {"ExchangeUrl", &Meta::ExchangeUrl},
    {"OrvUrl", &Meta::OrvUrl},
    {"UnSellUrl", &Meta::UnSellUrl},
    {"SellUrl", &Meta::SellUrl},
    {"StakUrl", &Meta::StakUrl},
    {"AppstoreUrl", &Meta::AppstoreUrl},
    {"GoogleplayUrl", &Meta::GoogleplayUrl},
    {"CustomServiceUrl", &Meta::CustomServiceUrl},
    {"AppVersion", &Meta::AppVersion, kListed, "App package version"},
    {"AplVersion", &Meta::AplVersion, kListed, "APL version"},
    {"BundleVersion", &Meta::BundleVersion, kListed, "Bundle version"},
    {"IsStoreReviewGuestLogin", &Meta::IsStoreReviewGuestLogin, kListed},
    {"CBT", &Meta::CBT, kListed, "CBT"},
    {"HideORV", &Meta::HideORV, kListed, "HideORV"},
    {"BHideShare", &Meta::BHideShare, kListed, "HideShare"},
    {"HidePacking", &Meta::HidePacking, kListed, "HidePacking"},
    {"HideWallet", &Meta::HideWallet, kListed, "HideWallet"},
    {"CompatibilityMode", &Meta::CompatibilityMode, kListed, "Suppressing error log for unknown network messages"},
    {"TarvelWebRequestTimeOuInSec", &Meta::TarvelWebRequestTimeOuInSec, kListed, "Timeout for TarvelWebRequest"},
    {"TarvelWebRequestTimeOuInSecForTransferImages", &Meta::TarvelWebRequestTimeOuInSecForTransferImages, kListed,
     "Timeout for TarvelWebRequest (Uploading/Downloading image)"},
    {"TarvelWebRequestTimeOuInSecForDownloadAssets", &Meta::TarvelWebRequestTimeOuInSecForDownloadAssets, kListed,
     "Timeout for TarvelWebRequest (Downloading assets)"},
    {"GCIntervalInSecOnPurgeUnusedAssets", &Meta::GCIntervalInSecOnPurgeUnusedAssets, kListed},
    {"MemoryIncreaseSizeOnPurgeUnusedAssets", &Meta::MemoryIncreaseSizeOnPurgeUnusedAssets, kListed},
    {"MemoryWatermarkIncRateOnPurgeUnusedAssets", &Meta::MemoryWatermarkIncRateOnPurgeUnusedAssets, kListed},
    {"MemoryWatermarkDecRateOnPurgeUnusedAssets", &Meta::MemoryWatermarkDecRateOnPurgeUnusedAssets, kListed},
    {"BirdsEyeViewZoomInputDescentTime", &Meta::BirdsEyeViewZoomInputDescentTime},
    {"BirdsEyeViewLeaveZoomInputSumThreshold", &Meta::BirdsEyeViewLeaveZoomInputSumThreshold},
    {"Revision", &Meta::Revision, kListed, "Url for entry server By Revision"},
    {"REntryUrl", &Meta::REntryUrl},
    {"RAssetUrl", &Meta::RAssetUrl},
};

// Accepts a constant object as well, so FromJson() can write through the result while
// FillGameInfo() can only read.
auto& At(auto Meta::* place, auto& meta) { return meta.*place; }
// The address of a static member is a plain pointer, so the object is not needed to reach the
// value.
auto& At(auto* place, auto&) { return *place; }

// Returns the value as text, because numbers and booleans may come as strings. Empty optional if the key is missing.
std::optional<std::string> TextOf(const nlohmann::json& object, std::string_view key) {
  // For JSON that is not an object, find() returns end(), so such an answer counts as having no
  // keys.
  auto found = object.find(key);
  if (found == object.end() || found->is_null()) return std::nullopt;
  // Text is returned without its quotes; anything else as JSON, so 15 becomes "15" and true
  // becomes "true".
  return found->is_string() ? found->get<std::string>() : found->dump();
}

// Chosen over the template for booleans, which fmt would write in lower case.
std::string TextOf(bool value) { return value ? "True" : "False"; }
template <class T>
std::string TextOf(const T& value) {
  return fmt::format("{}", value);
}

}  // namespace

// Empty text is a valid value: it replaces the earlier one and the key counts as received.
bool EntryMetaInfo::TryGetString(const nlohmann::json& object, std::string_view key, std::string& field) {
  auto text = TextOf(object, key);
  if (text) field = *text;
  return Remember(key, text.has_value());
}

bool EntryMetaInfo::TryGetBool(const nlohmann::json& object, std::string_view key, bool& field) {
  // A missing key becomes empty text, which is neither word and so is invalid. "TRUE" is accepted,
  // but the number 1 is not.
  std::string text = engine::Ascii::ToLower(TextOf(object, key).value_or(""));
  bool isValid = text == "true" || text == "false";
  if (isValid) field = text == "true";
  return Remember(key, isValid);
}

bool EntryMetaInfo::TryGetInt(const nlohmann::json& object, std::string_view key, std::int32_t& field) {
  // The parser writes to `field` itself, so keeping the old value after bad input rests on
  // TryParseNumber().
  return Remember(key, TryParseNumber(TextOf(object, key).value_or(""), field));
}

bool EntryMetaInfo::TryGetFloat(const nlohmann::json& object, std::string_view key, float& field) {
  // Parsed into a local first, because infinity and NaN are only refused after parsing and must
  // not reach the field.
  float number = 0;
  bool isValid = TryParseNumber(TextOf(object, key).value_or(""), number) && std::isfinite(number);
  if (isValid) field = number;
  return Remember(key, isValid);
}

// An invalid value does not remove a key from an earlier answer, since that earlier value is still
// in the field.
bool EntryMetaInfo::Remember(std::string_view key, bool isValid) {
  if (isValid) hasValues.emplace(key);
  return isValid;
}

EntryMetaInfo& EntryMetaInfo::FromJson(const nlohmann::json& object) {
  // The field's type picks the overload: AplVersion is an int32, so it goes to TryGetInt().
  struct Reader {
    bool operator()(std::string& field) const { return meta.TryGetString(object, key, field); }
    bool operator()(bool& field) const { return meta.TryGetBool(object, key, field); }
    bool operator()(std::int32_t& field) const { return meta.TryGetInt(object, key, field); }
    bool operator()(float& field) const { return meta.TryGetFloat(object, key, field); }
    EntryMetaInfo& meta;
    const nlohmann::json& object;
    std::string_view key;
  };
  for (const Field& field : kFields) {
    Reader read{*this, object, field.name};
    std::visit([&](auto place) { read(At(place, *this)); }, field.place);
  }
  // Has to follow the loop, which fills both the fields and hasValues.
  ApplyToGameConfig();
  // Hides tokens and wallets from the people who review the game for a store, whatever the answer says.
  if (IsApl()) APL = true;
  // Runs after the loop to override what the answer said. APL is not reset here, so later answers
  // end with these three hidden too.
  if (APL) HideORV = HidePacking = HideWallet = true;
  return *this;
}

void EntryMetaInfo::ApplyToGameConfig() const {
  namespace Network = GameConfig::Network;
  namespace Archives = GameConfig::AssetBundle;
  namespace Camera = GameConfig::Camera;
  auto apply = [this](std::string_view key, auto value, auto& setting) {
    // Without this test, a time-out missing from the answer would replace the built-in 15 seconds
    // with the field's initial 0.
    if (hasValues.contains(key)) setting = value;
  };
// One name serves as key, field and setting, so all three must be spelt alike.
#define APPLY(settings, name) apply(#name, name, settings::name)
  APPLY(Network, TarvelWebRequestTimeOuInSec);
  APPLY(Network, TarvelWebRequestTimeOuInSecForTransferImages);
  APPLY(Network, TarvelWebRequestTimeOuInSecForDownloadAssets);
  APPLY(Archives, GCIntervalInSecOnPurgeUnusedAssets);
  APPLY(Archives, MemoryIncreaseSizeOnPurgeUnusedAssets);
  APPLY(Archives, MemoryWatermarkIncRateOnPurgeUnusedAssets);
  APPLY(Archives, MemoryWatermarkDecRateOnPurgeUnusedAssets);
  APPLY(Camera, BirdsEyeViewZoomInputDescentTime);
  APPLY(Camera, BirdsEyeViewLeaveZoomInputSumThreshold);
#undef APPLY
}

bool EntryMetaInfo::IsApl() const {
  std::int32_t own = 0;
  TryParseNumber(GameConfig::Build::StoreVersion(), own);
  // With a store version of "10702", an AplVersion of 10702 selects the review addresses. Builds
  // for other platforms never match.
  return GameConfig::Build::IsForPhones() && AplVersion == own;
}

void EntryMetaInfo::FillGameInfo(std::string& text) const {
  for (const Field& field : kFields) {
    if (field.listing == kHidden || !hasValues.contains(field.name)) continue;
    std::string value = std::visit([&](auto place) { return TextOf(At(place, *this)); }, field.place);
    // A full line reads "CBT=True [00FFFF]# CBT[-]"; without a description it ends after the
    // value.
    text += fmt::format("{}={}", field.name, value);
    if (!field.description.empty()) text += fmt::format(" [00FFFF]# {}[-]", field.description);
    text += '\n';
  }
}
