#include "tools/asset-packer/stand-ins/StandIns.h"

#include "engine/platform/files/Files.h"
#include "tools/asset-packer/stand-ins/Filler.h"

#include <fmt/format.h>

#include <stdexcept>

namespace standins {

void Fill(std::vector<packer::Source>& sources, const std::string& tables) {
  Filler filler(sources, tables);
  for (auto fill :
       {FillTown, FillLand, FillRooms, FillAnimals, FillPeople, FillMotions, FillEffects, FillPictures, FillSounds}) {
    fill(filler);
  }
  filler.Finish();
}

// Whoever has put an .mp3 where the game takes a .wav would hear the stand-in.
static void RefuseOtherForms(const std::string& folder, const std::string& name) {
  std::size_t slash = name.rfind('/'), dot = name.rfind('.');
  for (const std::string& file : engine::Files::List(folder + name.substr(0, slash))) {
    if (!file.starts_with(name.substr(slash + 1, dot - slash)) || packer::KindOf(file) == packer::KindOf(name))
      continue;
    throw std::runtime_error(fmt::format("assets/resources{}/{}: the game wants a {} of this name",
                                         name.substr(0, slash), file, name.substr(dot)));
  }
}

void FillResources(const std::string& folder) {
  constexpr std::pair<const char*, std::string (*)()> kFiles[] = {
      {"/SoundMusic/BGM-Title.wav", TitleMusic}, {"/Textures/Tab/Tag_Warehouse_SkinFragments.png", SkinFragmentsIcon}};
  for (auto [name, make] : kFiles) {
    if (engine::Files::Exists(folder + name)) continue;
    RefuseOtherForms(folder, name);
    engine::Files::Write(folder + name, make());
  }
  constexpr std::pair<const char*, const char*> kCollectionTabs[] = {
      {"AllFurniture", "Book"}, {"Hair", "Scissors"},  {"Face", "Person"},       {"Top", "Shirt"},
      {"Bottom", "Shirt"},      {"Hat", "Flower"},     {"Back", "Gift"},         {"Shoes", "Paw"},
      {"AllChara", "Shirt"},    {"Hand", "Wand"},      {"Furniture", "Chair"},   {"Floor", "Map"},
      {"Wallpaper", "Flag"},    {"Partition", "Door"}, {"WallDecor", "Lantern"}, {"Window", "House"}};
  auto addSign = [&](const std::string& name, const char* sign) {
    std::string file = folder + "/Textures/" + name + ".png";
    if (!engine::Files::Exists(file)) engine::Files::Write(file, SignIcon(sign));
  };
  for (auto [name, sign] : kCollectionTabs) addSign(std::string("Tab/Tag_Collect_") + name, sign);
  // The kinds of things that mail brings.
  constexpr std::pair<const char*, const char*> kMailTabs[] = {
      {"ActivityGiftPackTab_02", "Gift"}, {"PackagingFactoryTab_02", "Barn"}, {"PackagingFactoryTab_04", "Sprout"},
      {"InShop_Ic01All", "Shirt"},        {"Tag_Collect_Top", "Chair"},       {"Tag_Workshop_Skin", "Workshop"},
      {"Tag_Master_Attribute", "Star"}};
  for (auto [name, sign] : kMailTabs) addSign(std::string("Tab/") + name, sign);
  addSign("TreasureBox", "Chest");
}

}  // namespace standins
