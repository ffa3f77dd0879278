#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/pictures/Backdrops.h"
#include "tools/asset-packer/stand-ins/pictures/Emotions.h"
#include "tools/asset-packer/stand-ins/pictures/Signs.h"
#include "tools/asset-packer/stand-ins/things/Things.h"

#include <algorithm>
#include <cctype>

namespace standins {
namespace {

using namespace painting;

// In pixels. The small ones are shown as large as they are.
constexpr int kIcon = 128, kSmallIcon = 88;

// The sign for a name that ends so. Any other name is its own sign, from its last underscore on.
constexpr std::pair<std::string_view, std::string_view> kMeanings[] = {
    // what quests and missions ask for
    {"FarmCropCollect", "Sprout"},
    {"FactoryProductCollect", "Workshop"},
    {"FactoryCompletePossess", "Hammer"},
    {"BoardOrderComplete", "Order"},
    {"RanchCompletePossess", "Barn"},
    {"LivestockPossess", "Cow"},
    {"LivestockProductCollect", "Produce"},
    {"FixedNpcOrderSupply", "Person"},
    {"NpcTalk", "Talk"},
    {"FieldPointPossess", "Flower"},
    {"ChatChannel", "Talk"},
    {"FriendGiftAdd", "Gift"},
    {"TreeCollect", "Tree"},
    // achievements
    {"Harvest", "Sprout"},
    {"Board", "Order"},
    {"Orchard", "Tree"},
    {"Angler", "Fish"},
    {"Explorer", "Map"},
    {"Achie_Ic14", "Tree"},
    // grades of fame, as the interface's atlas has them in small
    {"FameA", "Lantern"},
    {"FameB", "Boat"},
    {"FameC", "Star"},
    // others
    {"ProductReorder", "Swap"},
    {"LivestockProducts", "Produce"},
    {"LuckPoint", "Clover"},
    {"Bonus_Icon", "Bonus"},
    {"Notice_ads_Item", "Film"},
    {"StoreTab_01", "Shop"},
    {"QuestInfo_001", "Question"},
};

std::string_view WordOf(std::string_view name) {
  for (auto& [ending, word] : kMeanings) {
    if (name.ends_with(ending)) return word;
  }
  return name.substr(name.rfind('_') + 1);
}

// What a name ends with: 3 for "Coin03", and 1 when it is no digit.
int StepOf(std::string_view name) {
  return std::isdigit(static_cast<unsigned char>(name.back())) ? name.back() - '0' : 1;
}

// The higher the step, the more of them.
Drawing Heap(const Drawing& one, int count) {
  static const std::vector<Vector2> kPlaces[] = {{{0, 0}},
                                                 {{9, 8}, {-9, -8}},
                                                 {{0, 11}, {-13, -10}, {13, -10}},
                                                 {{0, 15}, {-15, 0}, {15, 0}, {0, -15}},
                                                 {{-9, 9}, {9, 9}, {-17, -10}, {17, -10}, {0, -12}},
                                                 {{0, 17}, {-9, 1}, {9, 1}, {-18, -16}, {18, -16}, {0, -16}}};
  constexpr float kScales[] = {0.85f, 0.72f, 0.6f, 0.53f, 0.48f, 0.45f};
  int step = std::clamp(count, 1, 6) - 1;
  Drawing heap;
  for (Vector2 place : kPlaces[step]) heap.Add(one, place, kScales[step]);
  return heap;
}

Drawing Plain(std::string_view name) { return FindSign(WordOf(name)); }
Drawing Coins(std::string_view name) { return Heap(FindSign("Coin"), StepOf(name)); }
Drawing Crystals(std::string_view name) { return Heap(FindSign("Crystal"), StepOf(name)); }
Drawing Medal(std::string_view name) {
  Drawing sign = Plain(name), medal;
  medal.Body(Mirror(Polygon({{-18, -10}, {-3, -16}, {-10, -30}, {-15, -24}, {-24, -26}}), 0), kRed);
  medal.Body(Circle({0, 4}, 25), kGold).Mark(Circle({0, 4}, 21), kCream);
  return medal.Add(sign.IsEmpty() ? FindSign("Cup") : sign, {0, 4}, 0.58f);
}
Drawing Skill(std::string_view name) {
  return Drawing().Body(Box({}, {56, 56}, 12), kBlue).Add(Heap(FindSign("Bolt"), StepOf(name)), {}, 0.92f);
}

// Which column names the icons of which archive and folder, and how they are drawn. What is not drawn is kneaded.
struct Icons {
  const char *table, *column, *archive, *beginning;
  Drawing (*draw)(std::string_view name) = nullptr;
  int side = kIcon;
};
constexpr Icons kIcons[] = {
    {"Stuff", "Name", "GUITexItem", ""},
    {"Ticket", "Name", "GUITexItem", ""},
    {"LemurGem", "Name", "GUITexItem", ""},
    {"Coin", "Name", "GUITexItem", "", Coins},
    {"Crystal", "Name", "GUITexItem", "", Crystals},
    {"Fame", "FameIcon", "GUITexItem", "", Plain},
    {"SkillV2", "Icon", "GUITex", "Skill/", Skill},
    {"FactorySkill", "Type", "GUITex", "FactorySkill/", Plain},
    {"Achievement", "Name", "GUITex", "Achievement/", Medal},
    {"QuestShortCut", "IconName", "GUITex", "QuestInfo/", Plain},
    {"DailyMissionLine", "Action", "GUITex", "Misson/Daily", Plain},
    {"TargetAction", "Name", "GUITex", "ActionButton/", Plain, kSmallIcon},
};

// Icons that the program asks for itself.
constexpr const char* kDrawnItems[] = {"Coin",         "Crystal",         "Heart",
                                       "Exp",          "LuckPoint",       "Bonus_Icon",
                                       "StoreTab_01",  "Notice_ads_Item", "LivestockProducts",
                                       "QuestInfo_001"};
constexpr const char* kKneadedItems[] = {"Gacha_Ticket", "AD_RouletteCoin", "AD_EP"};

// By grade, with a star more for each.
constexpr std::pair<const char*, int> kMasterTickets[] = {
    {"R", kGreen}, {"SR", kBlue}, {"UR", kViolet}, {"MR", kOrange}, {"LR", kRed}};

// By rank.
constexpr std::pair<const char*, int> kRays[] = {
    {"One", kGold}, {"Two", kMetal}, {"Three", kBrick}, {"FourandAll", kBlue}};

Drawing MasterTicket(int color, int stars) {
  Drawing ticket;
  ticket.Body(Box({}, {58, 44}, 5) - Mirror(Circle({-30, 0}, 6), 0), color).Add(FindSign("Person"), {0, 6}, 0.46f);
  for (int i = 0; i < stars; i++) {
    ticket.Body(Star({5.3f * static_cast<float>(2 * i + 1 - stars), -14}, 4.6f, 5, 2.4f), kYellow);
  }
  return ticket;
}

void AddDrawing(Filler& filler, const Shelf& shelf, const std::string& name, Drawing drawing, int side = kIcon) {
  filler.AddPicture(shelf, name, [drawing = std::move(drawing), side] { return drawing.ToImage(side); });
}

void AddIconsOfTables(Filler& filler) {
  for (const Icons& icons : kIcons) {
    for (const Row& row : filler.Rows(icons.table, icons.column)) {
      Shelf shelf(icons.archive, row.Number("BundleNumber"));
      Drawing drawing = icons.draw ? icons.draw(row.Name) : Drawing();
      if (drawing.IsEmpty()) {
        filler.AddIcon(shelf, icons.beginning + row.Name, MakeThing(row.Name), icons.side);
      } else {
        AddDrawing(filler, shelf, icons.beginning + row.Name, std::move(drawing), icons.side);
      }
    }
  }
}

}  // namespace

void FillPictures(Filler& filler) {
  AddIconsOfTables(filler);
  for (const char* name : kDrawnItems) AddDrawing(filler, "GUITexItem", name, Plain(name));
  for (const char* name : kKneadedItems) filler.AddIcon("GUITexItem", name, MakeThing(name));
  for (int stars = 1; auto& [grade, color] : kMasterTickets) {
    AddDrawing(filler, "GUITexItem", std::string("Master_Rental_Ticket_") + grade, MasterTicket(color, stars++));
  }
  AddDrawing(filler, "GUITex", "Achievement/Achie_Ic14", Plain("Achie_Ic14"));
  for (const Row& row : filler.Rows("Emotion", "State")) {
    AddDrawing(filler, "GUITex", "Emotion/" + std::to_string(row.Id), DrawEmotion(row.Name), kSmallIcon);
  }

  filler.AddPicture("GUITex", "Misc/BlankProfile", PaintBlankProfile);
  for (auto& rays : kRays) {
    filler.AddPicture("GUITex", std::string("CharacterBg/") + rays.first,
                      [color = rays.second] { return PaintRays(color); });
  }
  for (const Row& row : filler.Rows("Town", "Name"))
    filler.AddPicture({"GUITex", 1}, "MultiTown/" + row.Name, PaintTownView);
}

}  // namespace standins
