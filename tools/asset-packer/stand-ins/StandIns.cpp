#include "tools/asset-packer/stand-ins/StandIns.h"

#include "engine/platform/Files.h"
#include "engine/render/MeshBuilder.h"
#include "tools/asset-packer/stand-ins/Animals.h"
#include "tools/asset-packer/stand-ins/Decorations.h"
#include "tools/asset-packer/stand-ins/Music.h"
#include "tools/asset-packer/stand-ins/Plants.h"
#include "tools/asset-packer/stand-ins/Snapshot.h"
#include "tools/asset-packer/stand-ins/Things.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cctype>
#include <map>
#include <set>

namespace standins {
namespace {

using nlohmann::json;

// A row of a table that asks for a model.
struct Row {
  std::string name;
  const json& fields;

  int Number(const char* field) const { return fields.value(field, 0); }
  std::string Text(const char* field) const { return fields.value(field, std::string()); }
  Cells Area() const {
    json area = fields.value("Area", json::object());
    if (area.contains("X")) return {area.value("X", 1.0f), area.value("Y", 1.0f)};
    return {area.value("Width", 2.0f), area.value("Height", 2.0f)};
  }
  float Height() const { return fields.value("Area", json::object()).value("Z", 1.0f); }
};

Figure Building(const Row& row) { return MakeBuilding(row.name, row.Area(), std::max(row.Number("Grade"), 1)); }
Figure Skin(const Row& row) { return MakeBuilding(row.name, row.Area(), 1); }
Figure Room(const Row& row) {
  // The large ones say so: "Room_Interior_7x7".
  auto size = static_cast<float>(std::isdigit(row.name.back()) ? row.name.back() - '0' : 7);
  return MakeRoom(row.name, {size, size});
}
Figure Tree(const Row& row) { return MakeTree(row.name); }
Figure Sprout(const Row& row) { return MakeSprout(row.name); }
Figure Crop(const Row& row) { return MakeCrop(row.name, {2, 2}); }
Figure Plot(const Row& row) { return MakePlot(row.name, row.Area()); }
Figure Site(const Row& row) { return MakeWilderness(row.name, row.Area()); }
Figure Ranch(const Row& row) { return MakeRanch(row.name, row.Area()); }
Figure Decoration(const Row& row) { return MakeDecoration(row.name, row.Area(), row.Height()); }
Figure Animal(const Row& row) { return MakeAnimal(row.name); }
Figure Statue(const Row& row) { return MakeDecoration(row.name, {2, 2}, 2); }

// Which column of which table names the models of which archive.
struct Model {
  const char *table, *column, *archive;
  Figure (*make)(const Row& row);
  const char* number = "BundleNumber";  // the column with the archive's number
};
constexpr Model kModels[] = {
    {"House", "Name", "BuildingExterior", Building},
    {"Shop", "Exterior", "BuildingExterior", Building},
    {"BeautyShop", "Exterior", "BuildingExterior", Building},
    {"CraftShop", "Exterior", "BuildingExterior", Building},
    {"Laboratory", "Exterior", "BuildingExterior", Building},
    {"Aquarium", "Exterior", "BuildingExterior", Building},
    {"WareHouse", "Exterior", "BuildingExterior", Building},
    {"Landmark", "Exterior", "BuildingExterior", Building},
    {"House", "InteriorName", "Interior", Room, "BundleNumberInterior"},
    {"Shop", "Interior", "Interior", Room},
    {"BeautyShop", "Interior", "Interior", Room},
    {"CraftShop", "Interior", "Interior", Room},
    {"Laboratory", "Interior", "Interior", Room},
    {"Aquarium", "Interior", "Interior", Room},
    {"FactorySkin", "Name", "Factory", Skin},
    {"Farm", "Exterior", "Prop", Plot},
    {"Crop", "Name", "Prop", Crop},
    {"Tree", "Name", "Prop", Tree},
    {"Tree", "Sprout1", "Prop", Sprout},
    {"Tree", "Sprout2", "Prop", Sprout},
    {"Tree", "Sprout3", "Prop", Sprout},
    {"Ranch", "Exterior", "Prop", Ranch},
    {"Site", "Name", "Prop", Site},
    {"PetHouse", "Exterior", "Prop", Decoration},
    {"TreasureBox", "Name", "Prop", Decoration},
    {"Shellfish", "Name", "Prop", Decoration},
    {"Artifact", "Exterior", "FieldDeco", Decoration},
    {"Facility", "Exterior", "FieldDeco", Decoration},
    {"Fame", "Statue", "FieldDeco", Statue, "Bundle"},
    {"Furniture", "Name", "Furniture", Decoration},
    {"Livestock", "Name", "Animal", Animal},
    {"Pet", "Name", "Animal", Animal},
    {"Animal", "Name", "Animal", Animal},
    {"Fish", "Name", "Animal", Animal},
};

Clay Thing(const Row& row) { return MakeThing(row.name); }
Clay Portrait(const Row& row) { return MakePortrait(row.name); }
Clay Wear(const Row& row) { return MakeWear(row.name, row.fields.at("Sockets").at(0).get<std::string>()); }

// Which column names the icons of which archive and folder, where there is no model of that name.
struct Icon {
  const char *table, *column, *archive, *folder;
  Clay (*make)(const Row& row);
};
constexpr Icon kIcons[] = {
    {"Stuff", "Name", "GUITexItem", "", Thing},
    {"Ticket", "Name", "GUITexItem", "", Thing},
    {"SkillV2", "Icon", "GUITex", "Skill/", Thing},
    {"Achievement", "Name", "GUITex", "Achievement/", Thing},
    {"Npc", "Name", "GUITex", "NpcFace/", Portrait},
    {"Npc", "Name", "GUITex", "NpcIllu/", Portrait},
    {"Equipment", "Name", "CharacterEquipment", "Icons/", Wear},
};

// The footprints that have a building site of their own.
constexpr Cells kBuildingSites[] = {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {2, 2}, {2, 3}, {3, 1}, {3, 2},
                                    {3, 3}, {3, 5}, {4, 2}, {4, 4}, {5, 5}, {6, 6}, {7, 7}, {8, 8}};

// Icons that the program asks for itself.
constexpr const char* kNamedIcons[] = {
    "Gacha_Ticket",
    "QuestInfo_001",
    "Master_Rental_Ticket_R",
    "Master_Rental_Ticket_SR",
    "Master_Rental_Ticket_UR",
    "Master_Rental_Ticket_MR",
    "Master_Rental_Ticket_LR",
    "AD_RouletteCoin",
    "AD_EP",
};

// Music by name, with the note that it begins on and its beats a minute.
constexpr struct {
  const char* name;
  int note, tempo;
} kMusic[] = {
    {"BGM-Outdoor-Day", 60, 96},  {"BGM-Outdoor-Night", 57, 66}, {"BGM-Indoor-Home", 62, 84},
    {"BGM-Indoor-Shop", 65, 108}, {"BGM-Avatar", 64, 90},        {"BGM-NFT-Land", 59, 80},
    {"BGM-LemurGame", 67, 132},
};

class Filler {
 public:
  Filler(std::vector<packer::Source>& sources, std::string tables) : sources_(sources), tables_(std::move(tables)) {
    for (const packer::Source& source : sources) {
      for (const engine::ArchiveFile& file : source.Files) known_.insert(Lower(file.Name));
    }
  }

  // Calls back for each row of the table that has something in the column.
  template <class Use>
  void ForRows(const char* table, const char* column, Use use) {
    const json& rows = Table(table);
    for (auto& [id, fields] : rows.items()) {
      if (std::string name = fields.value(column, std::string()); !name.empty()) use(Row{name, fields});
    }
  }

  void AddFigure(const std::string& archive, int number, const Figure& figure) {
    if (Has(archive, number, figure.Name + ".prefab")) return;
    std::vector<engine::ArchiveFile> files;
    WriteFigure(figure, "", files);
    for (engine::ArchiveFile& file : files) Add(archive, number, std::move(file.Name), std::move(file.Bytes));
    AddIcon(archive, number, "Icons/" + figure.Name, figure.Whole());
  }
  void AddIcon(const std::string& archive, int number, const std::string& name, const Clay& shape) {
    if (Has(archive, number, name + ".png")) return;
    Add(archive, number, name + ".png", TakeSnapshot(engine::MeshBuilder::Read(shape.Xml(), name)).EncodePng());
  }
  void Add(const std::string& archive, int number, std::string name, std::string bytes) {
    if (Has(archive, number, name)) return;
    std::string source = SourceName(archive, number), whole = packer::AssetName(source, name);
    known_.insert(Lower(whole));
    auto found = std::ranges::find(sources_, source, &packer::Source::Name);
    if (found == sources_.end()) found = sources_.insert(found, {.Name = source});
    found->Files.push_back({whole, packer::KindOf(name), std::move(bytes)});
  }

 private:
  static std::string Lower(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
  }
  static std::string SourceName(const std::string& archive, int number) {
    return Lower(archive) + (number > 0 ? fmt::format("_{}", number) : "");
  }
  bool Has(const std::string& archive, int number, const std::string& name) const {
    return known_.contains(Lower(packer::AssetName(SourceName(archive, number), name)));
  }
  const json& Table(const std::string& name) {
    auto [found, isNew] = read_.try_emplace(name);
    if (!isNew) return found->second;
    auto text = engine::Files::Read(tables_ + "/" + name + ".json");
    return found->second = text ? json::parse(*text, nullptr, true, /*ignore_comments=*/true) : json::object();
  }

  std::vector<packer::Source>& sources_;
  std::string tables_;
  std::set<std::string> known_;  // whole names in lower case
  std::map<std::string, json> read_;
};

}  // namespace

void Fill(std::vector<packer::Source>& sources, const std::string& tables) {
  Filler filler(sources, tables);
  for (const Model& model : kModels) {
    filler.ForRows(model.table, model.column,
                   [&](const Row& row) { filler.AddFigure(model.archive, row.Number(model.number), model.make(row)); });
  }
  for (const Icon& icon : kIcons) {
    filler.ForRows(icon.table, icon.column, [&](const Row& row) {
      filler.AddIcon(icon.archive, row.Number("BundleNumber"), icon.folder + row.name, icon.make(row));
    });
  }
  for (const char* name : {"ground01", "ground_alliance"}) filler.AddFigure("World", 0, MakeGround(name));
  filler.AddFigure("World", 0, MakeSurroundings("ground_deco_nft"));
  for (Cells area : kBuildingSites) {
    for (const char* ending : {"", "_Done", "_Doing_Pre"}) {
      std::string name = fmt::format("UnderConstruction_{}b{}{}", area.Width, area.Depth, ending);
      filler.AddFigure("Scaffolding", 0, MakeScaffold(name, area));
    }
  }
  for (const char* name : kNamedIcons) filler.AddIcon("GUITexItem", 0, name, MakeThing(name));
  for (auto& music : kMusic)
    filler.Add("SoundMusic", 0, std::string(music.name) + ".wav", PlayTune(music.note, music.tempo));
}

}  // namespace standins
