#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/animals/Beasts.h"
#include "tools/asset-packer/stand-ins/animals/Birds.h"
#include "tools/asset-packer/stand-ins/animals/Eyes.h"
#include "tools/asset-packer/stand-ins/animals/Finds.h"
#include "tools/asset-packer/stand-ins/animals/Fishes.h"
#include "tools/asset-packer/stand-ins/animals/Gems.h"
#include "tools/asset-packer/stand-ins/animals/Roles.h"
#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include <string>

namespace standins {
namespace animals {
namespace {

// The kinds of livestock, by the product of their ranch.
constexpr Kind kLivestock[] = {{"Egg", Hen, HenMoves, NestWithEgg},
                               {"Milk", Cow, CowMoves, MilkPail, true},
                               {"Pork", Pig, PigMoves, TruffleBasket, true}};
constexpr Kind kWildAnimals[] = {{"Fox", Fox, FoxMoves}, {"Otter", Otter, OtterMoves}, {"Heron", Heron, HeronMoves}};
constexpr Kind kPets[] = {{"Puppy", Puppy, PetMoves, nullptr, true}, {"Kitten", Kitten, PetMoves, nullptr, true}};
constexpr Kind kFishes[] = {{"Herring", Herring, FishMoves}, {"Minnow", Minnow, FishMoves}, {"Perch", Perch, FishMoves},
                            {"Trout", Trout, FishMoves},     {"Carp", Carp, FishMoves},     {"Eel", Eel, FishMoves},
                            {"Bream", Bream, FishMoves}};

constexpr Kind kZovovu{"Pet_ZovovuA", Zovovu, PetMoves, nullptr, true, true};

// Animals that the program or the server asks for by name.
struct Named {
  int archive;
  Figure (*make)(const std::string& name, const Kind& kind);
  Kind kind;
};
constexpr Named kNamed[] = {
    {0, MakeCreature, {"Gonzales", NestBird, NestBirdMoves}},
    {0, MakePet, kZovovu},
    {0, MakePet, {"Elf_Ember", FireElf, ElfMoves, nullptr, true}},
    {108, MakePet, {"CP_005_011_08", LeafElf, ElfMoves, nullptr, true}},  // for every elf whose own model is missing
};

// Returns the animal's shape for an icon, turned so that its flank is seen, too.
Clay Portrait(const Kind& kind, float yaw = -12) { return Clay().Add(WithBeadEyes(kind.knead()), {}, 1, yaw); }

// Adds the animal, and a template with the set of its clips. The game gives these clips to a model that has none.
void AddAnimal(Filler& filler, const Row& row, const Figure& figure, const Figure& animated, const std::string& set) {
  Shelf shelf("Animal", row.Number("BundleNumber"));
  filler.AddTemplate(shelf, figure);
  filler.AddTemplate(shelf, {.Name = set, .Clips = animated.Clips}, "Animations/");
}

void AddLivestock(Filler& filler, const Row& row) {
  const Kind& kind = EntryFor(row.Text("Type"), kLivestock);
  Figure figure = MakeLivestock(row.Name, kind);
  AddAnimal(filler, row, figure, figure.Part("Model"), row.Text("BoneName"));
  filler.AddIcon("GUITexItem", row.Name, Portrait(kind));
}

void AddWildAnimal(Filler& filler, const Row& row) {
  Figure figure = MakeWildAnimal(row.Name, EntryFor(row.Name, kWildAnimals));
  AddAnimal(filler, row, figure, figure, row.Text("BoneName"));
}

void AddPet(Filler& filler, const Row& row) {
  const Kind& kind = EntryFor(row.Name, kPets);
  Figure figure = MakePet(row.Name, kind);
  AddAnimal(filler, row, figure, figure, row.Text("BoneName"));
  filler.AddIcon("Animal", "Icons/" + row.Name, Portrait(kind));
}

void AddFish(Filler& filler, const Row& row) {
  const Kind& kind = EntryFor(row.Name, kFishes);
  Figure figure = MakeFish(row.Name, kind);
  AddAnimal(filler, row, figure, figure, "AnimSet_" + row.Name);
  filler.AddIcon("Animal", "Icons/" + row.Name, Clay().AddTurned(Portrait(kind, 0), {}, {-35, -70, -18}));
}

Figure Shellfish(const Row& row) {
  return {
      .Name = row.Name,
      .Parts = {{.Name = "DRT", .Shape = Clam(), .Layer = "Touchable", .Components = BoxCollider({0.9f, 0.6f, 0.9f})}}};
}

Figure Gem(const Row& row) { return MakeGem(row.Name); }

constexpr std::pair<const char*, void (*)(Filler&, const Row&)> kTables[] = {
    {"Livestock", AddLivestock}, {"Animal", AddWildAnimal}, {"Pet", AddPet}, {"Fish", AddFish}};

constexpr Models kFinds[] = {{"Shellfish", "Name", "Prop", Shellfish}, {"LemurGem", "Name", "Prop", Gem}};

}  // namespace
}  // namespace animals

void FillAnimals(Filler& filler) {
  using namespace animals;
  for (auto [table, add] : kTables) {
    for (const Row& row : filler.Rows(table, "Name")) add(filler, row);
  }
  for (const Named& named : kNamed)
    filler.AddTemplate({"Animal", named.archive}, named.make(std::string(named.kind.word), named.kind));
  // Dialogues also show the face of this pet. All other faces there are villagers'.
  filler.AddIcon("GUITex", "NpcFace/Pet_ZovovuA", Portrait(kZovovu));
  filler.AddPicture("Animal", "Textures/LivestockEyes", [] { return PaintEyeStrip(EyeStrip::Livestock); });
  filler.AddPicture("Animal", "Textures/PetEyes", [] { return PaintEyeStrip(EyeStrip::Pet); });

  filler.AddModels(kFinds);
  // The first holds a farm animal or a wild one, the second a shellfish or a gem.
  filler.AddTemplate("Animal", town::MakeHolder("+Animal", 0.6f));
  filler.AddTemplate("Prop", town::MakeHolder("+Beach", 0.6f));
}

}  // namespace standins
