/*
 * Holds the table of looks, shadow sizes and habits that sets the kinds of livestock apart. The
 * shared states read it through Kind() when they begin, and so need no code for a single kind. A
 * sheep also turns an outfit number into the wool parts that are visible.
 */
#include "game/world/ranches/LivestockKinds.h"

#include "engine/scene/Declare.h"
#include "schema/design/Livestock.h"

static const engine::Declares<ChickenObject, LivestockObject> declaredChickenObject("ChickenObject");
static const engine::Declares<CowObject, LivestockObject> declaredCowObject("CowObject");
static const engine::Declares<PigObject, LivestockObject> declaredPigObject("PigObject");
static const engine::Declares<SheepObject, LivestockObject> declaredSheepObject("SheepObject");

namespace {

// Each look is {outfit, eye}. The looks are: idle, walking, hungry, with a product, at the harvest.
constexpr LivestockKind kChicken{{0}, {0}, {0}, {1}, {2}, {1, 1}};
// The last three values are plods, runs and blinksAtHarvest, so of these kinds only the cow
// blinks.
constexpr LivestockKind kCow{{0, 1}, {0, 3}, {0, 2}, {0, 3}, {1, 3}, {1.3f, 2}, false, false, true};
// The empty harvest look leaves both numbers at kAsItIs, so the pig keeps the eye it had, which is
// picture 3 after the produced look.
constexpr LivestockKind kPig{{1, 0}, {1, 0}, {0, 0}, {2, 3}, {}, {1.3f, 1.8f}, true};
constexpr LivestockKind kSheep{{1, 0}, {1, 0}, {0, 0}, {2, 3}, {}, {1.3f, 1.8f}, true, true};

}  // namespace

std::string_view CallOfRanch(Kivra::Blueprint::RanchType type) {
  switch (type) {
    case Kivra::Blueprint::RanchType::Egg:
      return "3D-Ranch-Chicken-Select";
    case Kivra::Blueprint::RanchType::Milk:
      return "3D-Ranch-Cow-Select";
    case Kivra::Blueprint::RanchType::Pork:
      return "3D-Ranch-Pig-Select";
  }
  return {};
}

const LivestockKind& ChickenObject::Kind() const { return kChicken; }
const LivestockKind& CowObject::Kind() const { return kCow; }
const LivestockKind& PigObject::Kind() const { return kPig; }
const LivestockKind& SheepObject::Kind() const { return kSheep; }

void SheepObject::SetOutfit(int outfitType) {
  // Pairs each child of the model with its outfit. Outfit 2 shows the children "2" and "3"
  // together and hides "0" and "1".
  constexpr std::pair<const char*, int> kWool[] = {{"0", 0}, {"1", 1}, {"2", 2}, {"3", 2}};
  if (!IsLoaded()) return;
  for (auto [name, outfit] : kWool) {
    if (engine::SceneObject* wool = GOHelper::FindChild(Model(), name)) wool->SetActive(outfit == outfitType);
  }
}
