#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

#include <algorithm>

namespace standins {
namespace motions {
namespace {

constexpr std::string_view kClipsAtToys[] = {"bow01", "applaud01", "greeting01", "think01", "yes01", "joy01"};

// A set is a template with nothing but clips, which a character copies to its skeleton.
Figure Set(const std::string& name, std::initializer_list<Clips> groups) {
  Figure set{.Name = "AnimSet_" + name};
  for (const Clips& group : groups) set.Clips.insert(set.Clips.end(), group.begin(), group.end());
  return set;
}

}  // namespace
}  // namespace motions

void FillMotions(Filler& filler) {
  using namespace motions;
  const Clips gaits = Gaits(), welcomes = Welcomes();
  const Figure sets[] = {
      Set("human", {gaits, Postures(), Manners(), welcomes, Work(), Fishing()}),
      Set("human_emotion", {Emotions()}),
      Set("human_select", {gaits, welcomes}),  // the only set that the avatar maker loads
      Set("human_movie", {Acting()}),
      Set("human_dance", {Dances()}),
      Set("human_pose", {Poses()}),
  };
  for (const Figure& set : sets) filler.AddTemplate("CharacterAnimation", set);

  // The clips that players need at a toy are in the archive with the toys.
  Figure toys = Set("human_toys", {Emotions()});
  std::erase_if(toys.Clips, [](const Clip& clip) { return !std::ranges::count(kClipsAtToys, clip.Name()); });
  filler.AddTemplate("FieldDeco", toys, "Animations/");

  // While an item is worn, the clips of its set take the place of those of the same names.
  for (const Row& row : filler.Rows("Equipment", "AnimSet")) {
    if (row.Name != "fishrod") continue;
    filler.AddTemplate({"CharacterEquipment", row.Number("BundleNumber")}, Set("human_fishrod", {GaitsWithRod()}),
                       "Animations/");
  }
}

}  // namespace standins
