/*
 * Runs the whole drawing in two rounds, each with a Filler of its own because Finish writes below
 * a single folder. In the first, the families add their files one after another, and Finish puts
 * them into archives/. The second holds what FillResources adds: the title music and the small
 * icons, listed here by file name and sign.
 */
#include "tools/asset-packer/stand-ins/StandIns.h"

#include "engine/platform/files/Files.h"
#include "tools/asset-packer/stand-ins/Filler.h"

namespace standins {

void Draw(const std::string& motifs, const std::string& output) {
  Filler archives(motifs);
  // The order counts: if two families add the same name, the earlier one wins.
  for (auto fill :
       {FillTown, FillLand, FillRooms, FillAnimals, FillPeople, FillMotions, FillEffects, FillPictures, FillSounds}) {
    fill(archives);
  }
  archives.Finish(output + "/archives");
  Filler application(motifs);
  FillResources(application);
  // The shelf "Resources" becomes the folder "resources", so these files land beside archives/.
  application.Finish(output);
}

void FillResources(Filler& filler) {
  const Shelf resources("Resources");
  filler.AddFile(resources, "SoundMusic/BGM-Title.wav", TitleMusic);
  filler.AddFile(resources, "Textures/Tab/Tag_Warehouse_SkinFragments.png", SkinFragmentsIcon);
  auto addSign = [&](const std::string& name, const char* sign) {
    // Keeps just the pointer until Finish runs, so `sign` should be a string literal.
    filler.AddFile(resources, "Textures/" + name + ".png", [sign] { return SignIcon(sign); });
  };
  constexpr std::pair<const char*, const char*> kCollectionTabs[] = {
      {"AllFurniture", "Book"}, {"Hair", "Scissors"},  {"Face", "Person"},       {"Top", "Shirt"},
      {"Bottom", "Shirt"},      {"Hat", "Flower"},     {"Back", "Gift"},         {"Shoes", "Paw"},
      {"AllChara", "Shirt"},    {"Hand", "Wand"},      {"Furniture", "Chair"},   {"Floor", "Map"},
      {"Wallpaper", "Flag"},    {"Partition", "Door"}, {"WallDecor", "Lantern"}, {"Window", "House"}};
  for (auto [name, sign] : kCollectionTabs) addSign(std::string("Tab/Tag_Collect_") + name, sign);
  // The tabs of the mailbox, one for each kind of thing that mail brings.
  constexpr std::pair<const char*, const char*> kMailTabs[] = {
      {"ActivityGiftPackTab_02", "Gift"}, {"PackagingFactoryTab_02", "Barn"}, {"PackagingFactoryTab_04", "Sprout"},
      {"InShop_Ic01All", "Shirt"},        {"Tag_Collect_Top", "Chair"},       {"Tag_Workshop_Skin", "Workshop"},
      {"Tag_Master_Attribute", "Star"}};
  // Names that the collection tabs have claimed keep their first sign: Tag_Collect_Top stays
  // "Shirt".
  for (auto [name, sign] : kMailTabs) addSign(std::string("Tab/") + name, sign);
  addSign("TreasureBox", "Chest");
}

}  // namespace standins
