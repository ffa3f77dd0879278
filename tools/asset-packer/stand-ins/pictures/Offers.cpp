#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/pictures/Banner.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <map>
#include <stdexcept>

namespace standins {
namespace {

using nlohmann::json;
using pictures::Content;

// Pictures in this folder are banners that show what their offer holds.
constexpr std::string_view kFolder = "offers/";

json ReadJson(const std::string& path) {
  return json::parse(engine::Files::Read(path).value_or("{}"), nullptr, true, /*ignore_comments=*/true);
}

// The records of offers that have a picture in this folder, by the picture's name.
class Offers {
 public:
  // Adds all offers in a JSON value, however deep they lie.
  void Collect(const json& value) {
    if (!value.is_structured()) return;
    if (value.is_object() && value.contains("ImageUrl")) return Add(value);
    for (const json& part : value) Collect(part);
  }

  const std::map<std::string, json>& All() const { return all_; }

 private:
  void Add(const json& offer) {
    std::string picture = offer["ImageUrl"];
    if (!picture.starts_with(kFolder) || all_.emplace(picture, offer).second) return;
    throw std::runtime_error(fmt::format("\"{}\" and \"{}\" have one picture, {}: each needs a name of its own",
                                         all_[picture].value("Title", ""), offer.value("Title", ""), picture));
  }

  std::map<std::string, json> all_;
};

Offers FindOffers(const std::string& world, const std::string& tables) {
  Offers offers;
  for (const std::string& file : engine::Files::List(world)) {
    if (file.ends_with(".json")) offers.Collect(ReadJson(world + "/" + file));
  }
  // In these two shops, a table of texts names an offer's picture, and a design table lists its goods. Each entry has
  // the table's name, and the column with the number by which the texts are found.
  constexpr std::pair<const char*, const char*> kTables[] = {{"ChanceShop", "ChanceShopID"},
                                                             {"LevelChanceShop", "LevelChanceShopLv"}};
  for (auto [table, key] : kTables) {
    json texts = ReadJson(fmt::format("{}/en/{}.json", tables, table));
    for (json row : ReadJson(fmt::format("{}/{}.json", tables, table))) {
      row.update(texts.value(std::to_string(row.value(key, 0)), json::object()));
      offers.Collect(row);
    }
  }
  return offers;
}

// Finds the icons and names by which the game shows goods.
class Goods {
 public:
  Goods(std::string tables, const std::string& archives) : tables_(std::move(tables)) {
    for (const std::string& file : engine::Files::List(archives)) {
      if (file.ends_with(".ttrs")) archives_.push_back(engine::Archive::Open(archives + "/" + file));
    }
  }

  // Returns the goods in an offer's record, and in the slots, sets or steps below it.
  std::vector<Content> In(const json& record) {
    std::map<std::pair<std::string, int>, int> amounts;
    Count(record, amounts);
    std::vector<Content> contents;
    int turns = record.value("TurnQty", 1);
    for (const auto& [good, amount] : amounts) {
      Content content = Describe(good.first, good.second);
      content.Amount = turns > 1 ? fmt::format("{} x {}", turns, amount) : std::to_string(amount);
      contents.push_back(std::move(content));
    }
    return contents;
  }

 private:
  static constexpr std::pair<const char*, const char*> kMoney[] = {
      {"Coin", "Coins"}, {"Heart", "Hearts"}, {"Crystal", "Crystals"}};
  static constexpr std::string_view kKinds[] = {"Stuff", "Ticket", "Furniture", "Artifact", "Equipment"};

  static const char* NameOfMoney(const std::string& kind) {
    auto found = std::ranges::find(kMoney, kind, &std::pair<const char*, const char*>::first);
    return found == std::end(kMoney) ? nullptr : found->second;
  }

  static void Count(const json& value, std::map<std::pair<std::string, int>, int>& amounts) {
    if (value.is_array()) {
      for (const json& part : value) Count(part, amounts);
    }
    if (!value.is_object()) return;
    for (const auto& [kind, part] : value.items()) {
      if (NameOfMoney(kind) && part.is_number()) {
        if (part > 0) amounts[{kind, 0}] += part.get<int>();
      } else if (std::ranges::find(kKinds, kind) != std::end(kKinds)) {
        for (const json& good : part.is_array() ? part : json::array({part})) {
          amounts[{kind, good.at("ItemRef")}] += good.value("Count", 1);
        }
      } else {
        Count(part, amounts);
      }
    }
  }

  Content Describe(const std::string& kind, int ref) {
    if (const char* name = NameOfMoney(kind)) return {.Icon = FindIcon(kind), .Name = name};
    std::string id = std::to_string(ref);
    const json& text = Table("en/" + kind).at(id);
    const json& design = Table(kind).at(id);
    return {.Icon = FindIcon(design.at(kind == "Artifact" ? "Exterior" : "Name")),
            .Name = text.is_string() ? text.get<std::string>() : text.at("ExtName").get<std::string>()};
  }

  const json& Table(const std::string& name) {
    auto [table, isNew] = read_.try_emplace(name);
    if (isNew) table->second = ReadJson(fmt::format("{}/{}.json", tables_, name));
    return table->second;
  }

  // Returns the icon of a thing. Models have theirs in the folder "Icons" of their own archive.
  engine::Image FindIcon(const std::string& name) const {
    for (const char* folder : {"GUITexItem/", "Icons/"}) {
      for (const auto& archive : archives_) {
        if (auto* entry = archive->Find(folder + name, "texture")) return engine::Image::Decode(archive->Read(*entry));
      }
    }
    throw std::runtime_error("An offer holds something without an icon: " + name);
  }

  std::string tables_;
  std::vector<std::shared_ptr<const engine::Archive>> archives_;
  std::map<std::string, json> read_;
};

}  // namespace

void DrawOffers(const std::string& world, const std::string& tables, const std::string& archives,
                const std::string& output) {
  Goods goods(tables, archives);
  // The offer for the first purchase has no title, so it gets the name of its tab from the interface's texts.
  std::string untitled = ReadJson(tables + "/en/UIString.json").value("Event_PaymentFirstEvent", "");
  Offers offers = FindOffers(world, tables);
  for (const auto& [picture, offer] : offers.All()) {
    if (engine::Files::Exists(world + "/images/" + picture)) continue;
    bool isOneOfThem = offer.contains("SetList");
    engine::Image banner = pictures::PaintBanner(offer.value("Title", untitled), goods.In(offer), isOneOfThem);
    engine::Files::Write(engine::Files::Join(output, picture), banner.EncodePng());
  }
}

}  // namespace standins
