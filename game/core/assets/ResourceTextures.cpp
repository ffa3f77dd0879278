/*
 * Loads the pictures of the interface by joining a folder and a name and asking Load() for the
 * result. Plain pictures go through In() or Emblem() and are returned as they come, nullptr
 * included. The icons of items, buildings and other designs go through LoadIcon(), which also logs
 * a missing one and hands a found one to KeepLatest(). Folders and archive numbers must match the
 * contents of the archives, since a wrong one shows itself only when the picture is loaded.
 */
#include "engine/math/Random.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/TextAsset.h"
#include "engine/widgets/Atlas.h"
#include "game/core/assets/ResourceHelper.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <array>
#include <charconv>

using engine::Texture;
using enum E_BUNDLE_TYPE;

namespace ResourceHelper {
namespace {

// The two parts are joined as they are, so a folder must bring its own slash: "Bingo/" and "star"
// give "Bingo/star". An empty folder means the top of the archive.
std::shared_ptr<Texture> In(E_BUNDLE_TYPE type, int number, std::string_view folder, std::string_view name) {
  return Load<Texture>(type, number, fmt::format("{}{}", folder, name));
}

// The number is padded to three digits, so 7 gives "FamilyFrames/Family_Frame_007". Longer numbers
// are not cut.
std::shared_ptr<Texture> Emblem(std::string_view beginning, int refID) {
  return Load<Texture>(GUITex, 1, fmt::format("{}{:03}", beginning, refID));
}

// Keeps the latest icons in memory even if they are not shown, because they are often needed again soon, such as when
// the player comes home or reopens a list.
void KeepLatest(const std::shared_ptr<Texture>& icon) {
  // The array is created at the first call and not deleted, so no destructor releases textures
  // while the program exits.
  static auto& latest = *new std::array<std::shared_ptr<Texture>, 32>;
  static std::size_t oldest = 0;
  // An icon that is already here keeps its slot, so that it does not fill several. Its age is not
  // renewed either: however often it is used, the 32nd new icon after it takes its slot, because
  // `oldest` returns to 0 after 31.
  if (std::ranges::find(latest, icon) != latest.end()) return;
  latest[oldest] = icon;
  oldest = (oldest + 1) % latest.size();
}

// Loads an icon and logs a warning if it is missing.
std::shared_ptr<Texture> LoadIcon(E_BUNDLE_TYPE type, int number, std::string_view folder, std::string_view name,
                                  std::string_view what) {
  auto texture = In(type, number, folder, name);
  // A missing icon is not passed on to KeepLatest(), where nullptr could push out a real one.
  texture ? KeepLatest(texture) : engine::LogWarning("Cannot find {} texture: Name={}", what, name);
  return texture;
}

// Returns the number of pictures in the list, or 0 if there is no list.
int LoadingTipCount() {
  // The list is loaded and parsed again at each call, as nothing is stored here.
  auto list = Load<engine::TextAsset>(GUITex, 0, "Tip/tips");
  nlohmann::json tips = list ? engine::Json::Parse(*list->Bytes) : nlohmann::json();
  // The kind is tested first, because looking up a key in an array or a plain value would throw.
  // If the key is missing, operator[] adds a null to this local copy, which then fails the test
  // for a string. The number has to be written as a string: "12" is read, but a bare 12 counts as
  // no list.
  if (!tips.is_object() || !tips["MaxImageNumber"].is_string()) return 0;
  auto number = tips["MaxImageNumber"].get<std::string>();
  int count = 0;
  // If the text does not begin with a number, `count` stays 0, which callers take as having no
  // list. Reading stops at the first other character, so "12a" gives 12.
  std::from_chars(number.data(), number.data() + number.size(), count);
  return count;
}

}  // namespace

using Result = std::shared_ptr<Texture>;
using Name = std::string_view;

std::shared_ptr<engine::Atlas> GetUIAtlas(Name name) {
  return engine::Resources::Load<engine::Atlas>(fmt::format("Atlases/{}", name));
}

Result GetEmotionTexture(Name name) { return In(GUITex, 0, "Emotion/", name); }
Result GetEmotionSprite(Name name) { return GetEmotionTexture(name); }
Result GetActionButtonTexture(Name name) { return In(GUITex, -1, "ActionButton/", name); }
Result GetMiscTexture(Name name) { return In(GUITex, -1, "Misc/", name); }
Result GetQuestInfoTexture(Name name) { return In(GUITex, -1, "QuestInfo/", name); }
Result GetBingoIconTexture(Name name) { return In(GUITex, 0, "Bingo/", name); }
Result GetDwellerIconTexture(Name name) { return In(GUITex, 0, "NpcIllu/", name); }
Result GetNpcIconTexture(Name name) { return In(GUITex, -1, "NpcFace/", name); }
Result Get3DCharacterBGTexture(Name name) { return In(GUITex, -1, "CharacterBg/", name); }
Result GetAchievementTexture(Name name) { return In(GUITex, -1, "Achievement/", name); }
Result GetMissionCenterTexture(Name name) { return In(GUITex, -1, "Misson/", name); }
Result GetPropStoreThemeTexture(Name name) { return In(GUITex, 0, "Proptheme/", name); }
Result GetPropThemeIconTexture(Name name) { return In(GUITex, 1, "PropThemeIcons/", name); }
Result GetSkillTexture(Name name) { return In(GUITex, -1, "Skill/", name); }
Result GetFactorySkillTexture(Name name) { return In(GUITex, -1, "FactorySkill/", name); }
Result GetFAQTexture(int number, Name name) { return In(GUITex, number, "Faq/", name); }
Result GetGuildRaceTexture(Name name) { return In(GUITex, -1, "GuildRaceIcon/", name); }
Result GetSpriteTexture(Name name) { return In(GUITex, -1, "sprite/", name); }
Result GetExcitingShotTexture(Name name) { return In(GUITex, 1, "ExcitingShots/", name); }
Result GetMultiTownTexture(Name name) { return In(GUITex, 1, "MultiTown/", name); }
// A frame and its mask are found by the same number, and so are a pattern and its badge. Their
// pictures must therefore be numbered alike.
Result GetEmblemFrameTexture(int frameRefID) { return Emblem("FamilyFrames/Family_Frame_", frameRefID); }
Result GetEmblemMaskTexture(int frameRefID) { return Emblem("FamilyFrames/Family_FrameMask_", frameRefID); }
Result GetEmblemPatternTexture(int patternRefID) { return Emblem("FamilyPatterns/Family_Pattern_", patternRefID); }
Result GetEmblemBadgeTexture(int patternRefID) { return Emblem("FamilyBadges/Family_Badge_", patternRefID); }
Result GetHairTexture(int number, Name name) { return In(CharacterHairParts, number, "Icons/", name); }
Result GetFaceTexture(int number, Name name) { return In(CharacterFaceParts, number, "Icons/", name); }
Result GetFishIconTexture(Name name) { return In(Animal, 0, "Icons/", name); }
Result GetLoadingTipTexture(int& tipNumber) {
  tipNumber = 0;
  if (int count = LoadingTipCount(); count > 0) tipNumber = engine::RandomRange(1, count + 1);
  // Tip 7 loads "Tip/Loading_Tip_07". Without a list the number is still 0, so
  // "Tip/Loading_Tip_00" is requested.
  return Load<Texture>(GUITex, 0, fmt::format("Tip/Loading_Tip_{:02}", tipNumber));
}
// Pets and fish share one folder of the same archive, so a name must be unique among both.
Result GetPetIconTexture(Name name) { return In(Animal, 0, "Icons/", name); }

Result GetItemIconTextureByName(Name itemName) {
  return LoadIcon(GUITexItem, -1, "", itemName.empty() ? "Gacha_Ticket" : itemName, "item icon");
}
// Unlike GetItemIconTextureByName(), this does not replace an empty name, and it can read an item
// archive with a number.
Result GetEventTicketTexture(Name itemName, int number) {
  return LoadIcon(GUITexItem, number, "", itemName, "Event Ticket");
}
Result GetBuildingExteriorIconTextureByName(int number, Name name) {
  return LoadIcon(BuildingExterior, number, "Icons/", name, "building icon");
}
Result GetPropIconTextureByName(int number, Name name) { return LoadIcon(Prop, number, "Icons/", name, "prop icon"); }
Result GetFieldDecoIconTextureByName(int number, Name name) {
  return LoadIcon(FieldDeco, number, "Icons/", name, "field deco icon");
}
Result GetFactoryIconTextureByName(int number, Name name) {
  return LoadIcon(Factory, number, "Icons/", name, "factory icon");
}
Result GetEquipmentIconTextureByName(int number, Name name) {
  return LoadIcon(CharacterEquipment, number, "Icons/", name, "equipment icon");
}
Result GetFurnitureIconTextureByName(int number, Name name) {
  return LoadIcon(Furniture, number, "Icons/", name, "furniture icon");
}
// This goes through In(), so the icon is neither logged when missing nor kept by KeepLatest().
// Callers that fall back on it can still get nullptr.
Result GetMissingItemIconTexture() { return In(GUITexItem, -1, "", "QuestInfo_001"); }

}  // namespace ResourceHelper
