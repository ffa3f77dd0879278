/*
 * Fills the parts that guild rows have in common; subclasses choose the path of the name label and
 * may extend UpdateSlot().
 */
#include "game/ui/screens/guild/GuildSlotBase.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Association.h"

static const engine::Declares<GuildOtherItemSlot> declaredGuildOtherItemSlot("GuildOtherItemSlot");

static std::string ShortNameOf(const std::string& chairman) {
  constexpr std::size_t kLongest = 12;
  // Counts decoded characters instead of bytes, so the cut cannot split a multi-byte character. A
  // name of 12 stays whole, and one of 13 becomes its first 12 and "...".
  std::u32string letters = engine::Unicode::Decode(chairman);
  return letters.size() <= kLongest ? chairman : engine::Unicode::Encode(letters.substr(0, kLongest)) + "...";
}

void GuildSlotBase::UpdateData(const std::shared_ptr<IReuseCellData>& newData) {
  cellData = std::dynamic_pointer_cast<GuildCellData>(newData);
  data = cellData ? cellData->data : nullptr;
  UpdateSlot();
}

void GuildSlotBase::UpdateSlot() {
  // OnEnable() can run before any guild is set; the row then stays as it is.
  if (!data) return;
  GuildScreens::ShowEmblem(object, "Child/Texture", data->SignIcon());
  GuildScreens::Write(object, "Child/signTxt", data->Sign());
  GuildScreens::Write(object, nameLabel_, data->AssociationName());
  GuildScreens::Write(object, "Child/PreSideentName",
                      GuildScreens::Named("Alliance_Desc_03", ShortNameOf(data->ChairmanName())));
  GuildScreens::Write(object, "Child/Num", GuildScreens::Named("Alliance_Desc_06", data->MemberCount()));
}
