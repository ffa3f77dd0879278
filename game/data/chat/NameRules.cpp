/*
 * Checks or corrects what a player has typed, after removing colour tags. The checks return the
 * key of the first fault found, with forbidden words tested last.
 */
#include "game/data/chat/NameRules.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/widgets/Markup.h"
#include "game/data/chat/ChatFilter.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Trim.h"
#include "game/text/ColourTags.h"
#include "schema/design/Constant.h"

std::string DataHelper::ReadName(std::string_view typed) { return std::string(Trim(WithoutColourTags(typed))); }

std::string_view DataHelper::FaultOfName(std::string_view typed, std::string_view refused, Blanks blanks) {
  std::string name = ReadName(typed);
  // A name of nothing but markup, such as "[b]", would be invisible.
  std::string read(Trim(engine::Markup::Strip(name)));
  int least = ConstantOf(Kivra::Blueprint::ConstantType::NicknameLengthMin);
  // The length is counted in letters, not bytes, and without markup.
  if (read.empty() || std::ssize(engine::Unicode::Decode(read)) < least || name == refused) {
    return "Alert_InputNickname";
  }
  // The ends are trimmed already, so this concerns blanks inside the name: "Ann Lee" passes with
  // Blanks::Single but not with Blanks::None.
  if (name.find(blanks == Blanks::None ? " " : "  ") != name.npos) return "Alert_NickNamePattern";
  return FaultOfText(name);
}

std::string_view DataHelper::FaultOfText(std::string_view typed) {
  std::string read = engine::Markup::Strip(WithoutColourTags(typed));
  return CanUseName(read, LoadNameFilter()) ? "" : "Alert_Filter_Words";
}

std::string DataHelper::CleanText(std::string_view typed) {
  return ApplyFilter(WithoutColourTags(typed), LoadNameFilter());
}
