#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/things/Things.h"

namespace standins {
namespace {

// Which column names the icons of which archive and folder.
struct Icons {
  const char *table, *column, *archive, *folder;
};
constexpr Icons kIcons[] = {
    {"Stuff", "Name", "GUITexItem", ""},
    {"Ticket", "Name", "GUITexItem", ""},
    {"SkillV2", "Icon", "GUITex", "Skill/"},
    {"Achievement", "Name", "GUITex", "Achievement/"},
};

// Icons that the program asks for itself.
constexpr const char* kNamedIcons[] = {"Gacha_Ticket",
                                       "QuestInfo_001",
                                       "Master_Rental_Ticket_R",
                                       "Master_Rental_Ticket_SR",
                                       "Master_Rental_Ticket_UR",
                                       "Master_Rental_Ticket_MR",
                                       "Master_Rental_Ticket_LR",
                                       "AD_RouletteCoin",
                                       "AD_EP"};

}  // namespace

void FillPictures(Filler& filler) {
  for (const Icons& icons : kIcons) {
    for (const Row& row : filler.Rows(icons.table, icons.column)) {
      filler.AddIcon({icons.archive, row.Number("BundleNumber")}, icons.folder + row.Name, MakeThing(row.Name));
    }
  }
  for (const char* name : kNamedIcons) filler.AddIcon("GUITexItem", name, MakeThing(name));
}

}  // namespace standins
