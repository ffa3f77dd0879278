/*
 * Fills the packer's archives with icons and larger pictures, and makes two icons that are
 * returned as PNG data. The names come from the rows of tables, from fixed lists and from the
 * pictures that features have listed. Where a name decides the picture, it is cut down to the word
 * for a sign, the sign is drawn, and the drawing is handed to the filler in a function that turns
 * it into an image. For icons from tables and from the features' lists, an empty drawing means
 * that no sign fits, and a snapshot of a thing takes its place.
 */
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/pictures/Backdrops.h"
#include "tools/asset-packer/stand-ins/pictures/Emotions.h"
#include "tools/asset-packer/stand-ins/pictures/Signs.h"
#include "tools/asset-packer/stand-ins/things/Things.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cctype>
#include <map>
#include <string>

namespace standins::pictures {
namespace {

using namespace painting;

// Sizes of icons in pixels. The game shows small icons without scaling them.
constexpr int kIcon = 128, kSmallIcon = 88;

// Endings of names, each with the sign that such a name gets. For any other name, the word after its last underscore is
// the sign.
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
    {"LetterAdd", "Letter"},
    {"FarmCropWater", "Drop"},
    {"PondFishingContestJoin", "Fish"},
    // achievements
    {"Harvest", "Sprout"},
    {"Board", "Order"},
    {"Orchard", "Tree"},
    {"Angler", "Fish"},
    {"Explorer", "Map"},
    {"Achie_Ic14", "Tree"},
    // grades of fame, with the same signs as the small ones in the interface's atlas
    {"Fame", "Cup"},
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
    {"EventPoints", "Cup"},
    {"QuestInfo_001", "Question"},
    {"Undetermined_Icon_01", "Question"},
    {"AD_Dia", "Crystal"},
    {"BuffIcon_CrystalBuy_N", "Bonus"},
    {"MultiMailBox", "Gift"},
    {"Roulette_icon_skin", "Shirt"},
    {"HUD_InterfaceButton_37", "Order"},
};

// Tries the endings in the order of kMeanings and takes the first that fits, so an ending must
// stand before any shorter one that it ends with itself. The result points either into kMeanings
// or into `name`, so it must not outlive the text behind `name`.
std::string_view WordOf(std::string_view name) {
  for (auto& [ending, word] : kMeanings) {
    // The case and the very end of the name count: "FameA" does not end with "Fame", so the two
    // can have different signs.
    if (name.ends_with(ending)) return word;
  }
  // Without an underscore, rfind returns npos, and adding 1 wraps round to 0, so the whole name is
  // the word. "AD_Heart" gives "Heart", and so does "Heart".
  return name.substr(name.rfind('_') + 1);
}

// Returns the digit at the end of a name: 3 for "Coin03". Returns 1 if there is none.
int StepOf(std::string_view name) {
  // Looks at the last character only, so "Coin12" gives 2 and "Coin10" gives 0, which Heap raises
  // to 1. The name must not be empty, because back() needs a character. The cast keeps isdigit
  // from getting a negative value.
  return std::isdigit(static_cast<unsigned char>(name.back())) ? name.back() - '0' : 1;
}

// Returns a heap of `count` drawings, from 1 to 6.
Drawing Heap(const Drawing& one, int count) {
  // The row for a count has as many places as the count says. Places run from top to bottom, so
  // the lower drawings cover the edges of those behind them.
  static const std::vector<Vector2> kPlaces[] = {{{0, 0}},
                                                 {{9, 8}, {-9, -8}},
                                                 {{0, 11}, {-13, -10}, {13, -10}},
                                                 {{0, 15}, {-15, 0}, {15, 0}, {0, -15}},
                                                 {{-9, 9}, {9, 9}, {-17, -10}, {17, -10}, {0, -12}},
                                                 {{0, 17}, {-9, 1}, {9, 1}, {-18, -16}, {18, -16}, {0, -16}}};
  // One scale for each row of kPlaces, smaller as the heap grows, so that six drawings still fit
  // into the area of one. Both tables need as many entries as the clamp below allows.
  constexpr float kScales[] = {0.85f, 0.72f, 0.6f, 0.53f, 0.48f, 0.45f};
  // A count outside the range takes the nearest heap: 0 gives one drawing, and 9 gives six.
  int step = std::clamp(count, 1, 6) - 1;
  Drawing heap;
  for (Vector2 place : kPlaces[step]) heap.Add(one, place, kScales[step]);
  return heap;
}

// Returns an empty drawing if the word has no sign. AddIconsOfTables relies on this to choose a
// snapshot instead.
Drawing Plain(std::string_view name) { return FindSign(WordOf(name)); }
Drawing Coins(std::string_view name) { return Heap(FindSign("Coin"), StepOf(name)); }
Drawing Crystals(std::string_view name) { return Heap(FindSign("Crystal"), StepOf(name)); }
// Puts the sign on a gold disc over two ribbons, which go in first so that the disc hides their
// upper ends. A name without a sign gets the cup, so a medal is never empty and never becomes a
// snapshot.
Drawing Medal(std::string_view name) {
  Drawing sign = Plain(name), medal;
  medal.Body(Mirror(Polygon({{-18, -10}, {-3, -16}, {-10, -30}, {-15, -24}, {-24, -26}}), 0), kRed);
  medal.Body(Circle({0, 4}, 25), kGold).Mark(Circle({0, 4}, 21), kCream);
  return medal.Add(sign.IsEmpty() ? FindSign("Cup") : sign, {0, 4}, 0.58f);
}
// The last digit of the name sets the number of bolts on the tile: a name that ends in 3 shows
// three, and one without a digit shows one.
Drawing Skill(std::string_view name) {
  return Drawing().Body(Box({}, {56, 56}, 12), kBlue).Add(Heap(FindSign("Bolt"), StepOf(name)), {}, 0.92f);
}

// Icons that are named in a column of a table: their archive, the beginning of their names, and the function that draws
// them. If it draws nothing, the icon is a snapshot of the thing with this name.
struct Icons {
  // `beginning` goes before the row's name only in the name of the picture. `draw` and MakeThing
  // get the row's name alone.
  const char *table, *column, *archive, *beginning;
  // Without a function, every row of the table becomes a snapshot.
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
    {"SkillV2Effect", "Icon", "GUITexItem", "", Plain},
    {"FactorySkill", "Type", "GUITex", "FactorySkill/", Plain},
    {"Achievement", "Name", "GUITex", "Achievement/", Medal},
    {"QuestShortCut", "IconName", "GUITex", "QuestInfo/", Plain},
    {"DailyMissionLine", "Action", "GUITex", "Misson/Daily", Plain},
    {"TargetAction", "Name", "GUITex", "ActionButton/", Plain, kSmallIcon},
};

// Icons that no table names, because the program itself asks for them.
constexpr const char* kDrawnItems[] = {"Coin",
                                       "Crystal",
                                       "Heart",
                                       "Exp",
                                       "Fame",
                                       "LuckPoint",
                                       "Bonus_Icon",
                                       "EventPoints",
                                       "StoreTab_01",
                                       "Notice_ads_Item",
                                       "LivestockProducts",
                                       "QuestInfo_001",
                                       "Undetermined_Icon_01",
                                       "AD_Coin",
                                       "AD_Dia",
                                       "AD_Heart",
                                       "AD_Exp",
                                       "BuffIcon_CrystalBuy_N",
                                       "MultiMailBox",
                                       "Roulette_icon_skin",
                                       "HUD_InterfaceButton_37"};
// The words of these names, such as "Ticket" and "EP", have no signs, so they are made as things
// instead of being drawn.
constexpr const char* kKneadedItems[] = {"Gacha_Ticket", "AD_RouletteCoin", "AD_EP"};

// Tickets for hired workers, by grade. Each has a star more than the one before.
constexpr std::pair<const char*, int> kMasterTickets[] = {
    {"R", kGreen}, {"SR", kBlue}, {"UR", kViolet}, {"MR", kOrange}, {"LR", kRed}};

// The colours of ranks, from the first on.
constexpr int kCrowns[] = {kGold, kMetal, kBrick};
// The first three colours match those of kCrowns, so a rank looks the same in both places. The
// names become parts of the pictures' names.
constexpr std::pair<const char*, int> kRays[] = {
    {"One", kGold}, {"Two", kMetal}, {"Three", kBrick}, {"FourandAll", kBlue}};

// The mirrored circle cuts a notch into both short sides. The person sits a little above the
// middle to leave room for the row of stars.
Drawing MasterTicket(int color, int stars) {
  Drawing ticket;
  ticket.Body(Box({}, {58, 44}, 5) - Mirror(Circle({-30, 0}, 6), 0), color).Add(FindSign("Person"), {0, 6}, 0.46f);
  for (int i = 0; i < stars; i++) {
    // Centres the row for any number of stars, with 10.6 between neighbours. Two stars stand at
    // -5.3 and 5.3, three at -10.6, 0 and 10.6. Five reach from -21.2 to 21.2, which still fits on
    // a ticket that is 58 wide.
    ticket.Body(Star({5.3f * static_cast<float>(2 * i + 1 - stars), -14}, 4.6f, 5, 2.4f), kYellow);
  }
  return ticket;
}

// Everything has one colour. The balls sit on the three tips, and the band goes on last to cover
// the lower edge.
Drawing Crown(int color) {
  Drawing crown;
  crown.Body(Polygon({{-20, -18}, {-25, 12}, {-11, 0}, {0, 19}, {11, 0}, {25, 12}, {20, -18}}, 1), color);
  return crown.Body(Circle({0, 21}, 5) | Mirror(Circle({-24, 14}, 4), 0), color).Body(Box({0, -19}, {46, 9}, 3), color);
}

// The function given to the filler owns the drawing, so it doesn't depend on anything of the
// caller's. The image is made only when the filler runs that function.
void AddDrawing(Filler& filler, const Shelf& shelf, const std::string& name, Drawing drawing, int side = kIcon) {
  filler.AddPicture(shelf, name, [drawing = std::move(drawing), side] { return drawing.ToImage(side); });
}

void AddIconsOfTables(Filler& filler) {
  for (const Icons& icons : kIcons) {
    for (const Row& row : filler.Rows(icons.table, icons.column)) {
      // The number of the bundle comes from the row, so icons of one table can lie on different
      // shelves.
      Shelf shelf(icons.archive, row.Number("BundleNumber"));
      Drawing drawing = icons.draw ? icons.draw(row.Name) : Drawing();
      // Two cases meet here: the table has no function that draws, or its function found no sign
      // for this name.
      if (drawing.IsEmpty()) {
        filler.AddIcon(shelf, icons.beginning + row.Name, MakeThing(row.Name), icons.side);
      } else {
        AddDrawing(filler, shelf, icons.beginning + row.Name, std::move(drawing), icons.side);
      }
    }
  }
}

// Adds the pictures of what the store sells. They are named after the shop and numbered like its goods.
void AddPacks(Filler& filler, const Shelf& shelf) {
  // Makes Heart01 to Heart06, where the number is also the number of hearts in the heap.
  for (int pack = 1; pack <= 6; pack++) {
    AddDrawing(filler, shelf, fmt::format("Heart{:02}", pack), Heap(FindSign("Heart"), pack));
  }
  // Counts the pictures made so far for each type of shop. A new entry starts at 0 and is raised
  // before use, so the first picture of a type ends in 01.
  std::map<std::string, int> packs;
  for (const Row& row : filler.Rows("TicketShopItem", "ShopType")) {
    int ticket = row.Fields().at("Ticket").at("ItemRef");
    // Finds the ticket whose Id the shop's row refers to, because the snapshot needs the ticket's
    // name. The count goes up only when a ticket is found, and the numbers follow the order of the
    // rows in TicketShopItem.
    for (const Row& kind : filler.Rows("Ticket", "Name")) {
      if (kind.Id == ticket)
        filler.AddIcon(shelf, fmt::format("{}{:02}", row.Name, ++packs[row.Name]), MakeThing(kind.Name));
    }
  }
}

void AddItems(Filler& filler) {
  const Shelf shelf("GUITexItem");
  // There is no fallback to a snapshot here, so a name added to kDrawnItems needs a sign, through
  // kMeanings or through its last word.
  for (const char* name : kDrawnItems) AddDrawing(filler, shelf, name, Plain(name));
  for (const char* name : kKneadedItems) filler.AddIcon(shelf, name, MakeThing(name));
  AddPacks(filler, shelf);
  // The number of stars comes from the place in kMasterTickets: "R" gets one and "LR" five. A
  // change in that order changes the stars.
  for (int stars = 1; auto& [grade, color] : kMasterTickets) {
    AddDrawing(filler, shelf, fmt::format("Master_Rental_Ticket_{}", grade), MasterTicket(color, stars++));
  }
  // The rank is written after a fixed 0, which gives 01 to 03 for the three crowns.
  for (int rank = 1; int color : kCrowns) {
    AddDrawing(filler, shelf, fmt::format("Leaderboard_Ranking_0{}", rank++), Crown(color));
  }
  // As a reward, a ticket is shown by an icon that is named after its type.
  for (const Row& row : filler.Rows("Ticket", "Name")) {
    filler.AddIcon(shelf, "AD_" + row.Text("Type"), MakeThing(row.Name));
  }
  // Each skill has two states. The sign for "on" depends on the type, while "off" is the same ban
  // sign for all of them.
  for (const Row& row : filler.Rows("FactorySkill", "Type")) {
    AddDrawing(filler, shelf, row.Name + "_on", Plain(row.Name));
    AddDrawing(filler, shelf, row.Name + "_off", FindSign("Ban"));
  }
}

// Adds the pictures that each feature has listed for itself.
void AddListed(Filler& filler) {
  // A listed picture is written as the archive, a slash and the name. Only the first slash divides
  // them, so the name may have slashes of its own: "GUITex/Misc/Some" is "Misc/Some" in "GUITex".
  for (const auto& [picture, word] : filler.ListedPictures()) {
    std::size_t slash = picture.find('/');
    const Shelf shelf(picture.substr(0, slash).c_str());
    std::string name = picture.substr(slash + 1);
    Drawing drawing = FindSign(word);
    // The word serves twice: first as a sign and, if there is none, as the name of a thing for the
    // snapshot.
    drawing.IsEmpty() ? filler.AddIcon(shelf, name, MakeThing(word)) : AddDrawing(filler, shelf, name, drawing);
  }
}

void AddPetAbilities(Filler& filler) {
  // Each ability has a second picture ending in "Off", which shows the ban sign.
  constexpr std::pair<const char*, const char*> kSigns[] = {
      {"UA_Petget", "Gift"}, {"UA_PetgetOff", "Ban"}, {"UA_Production", "Workshop"}, {"UA_ProductionOff", "Ban"}};
  for (auto [name, sign] : kSigns) {
    AddDrawing(filler, "GUITex", fmt::format("ActionButton/{}", name), FindSign(sign), kSmallIcon);
  }
  AddDrawing(filler, "GUITexItem", "Stuff_food_yogurtsmoothie_B02", FindSign("Gift"));  // for what an elf fetches
}

void AddBackdrops(Filler& filler) {
  filler.AddPicture("GUITex", "Misc/BlankProfile", PaintBlankProfile);
  for (auto [rank, color] : kRays) {
    // The colour is copied into the function, because the loop's variable is gone when the
    // function runs later.
    filler.AddPicture("GUITex", fmt::format("CharacterBg/{}", rank), [color] { return PaintRays(color); });
  }
  // The views of towns and the moments below share this shelf, which differs from the plain
  // "GUITex" shelf by its number.
  const Shelf towns("GUITex", 1);
  // All towns get the same view. Only the names differ.
  for (const Row& row : filler.Rows("Town", "Name")) filler.AddPicture(towns, "MultiTown/" + row.Name, PaintTownView);
  // For land that has no picture of its own.
  filler.AddPicture(towns, "MultiTown/Ground1_1", PaintTownView);
  constexpr std::pair<const char*, const char*> kMoments[] = {{"PondFishingShot", "Fish"},
                                                              {"Master_RoomExhibition", "House"},
                                                              {"GranaryUpgrade", "Sprout"},
                                                              {"BarnUpgrade", "Barn"}};
  for (auto [moment, sign] : kMoments) {
    // The sign is drawn once, here, and kept in the function. PaintMoment gets it when the picture
    // is made.
    filler.AddPicture(towns, fmt::format("ExcitingShots/{}", moment),
                      [pride = FindSign(sign)] { return PaintMoment(pride); });
  }
}

}  // namespace
}  // namespace standins::pictures

void standins::FillPictures(Filler& filler) {
  using namespace pictures;
  AddIconsOfTables(filler);
  AddItems(filler);
  AddListed(filler);
  // This one is named in code and gets its bare sign, not a medal. It needs its entry in
  // kMeanings, since the word after its last underscore, "Ic14", has no sign.
  AddDrawing(filler, "GUITex", "Achievement/Achie_Ic14", Plain("Achie_Ic14"));
  AddPetAbilities(filler);
  // The picture is named after the row's number, but what is drawn depends on its state.
  for (const Row& row : filler.Rows("Emotion", "State")) {
    AddDrawing(filler, "GUITex", "Emotion/" + std::to_string(row.Id), DrawEmotion(row.Name), kSmallIcon);
  }
  AddBackdrops(filler);
}

// The word is looked up as it stands, without WordOf, so it must be one of the words that FindSign
// knows.
std::string standins::SignIcon(const char* sign) {
  return pictures::FindSign(sign).ToImage(pictures::kIcon).EncodePng();
}

// FindSign returns a new drawing each time, so adding the puzzle piece to this shirt changes no
// other icon. The piece sits at the lower right at half size.
std::string standins::SkinFragmentsIcon() {
  using namespace pictures;
  return FindSign("Shirt").Add(FindSign("Puzzle"), {14, -14}, 0.5f).ToImage(kIcon).EncodePng();
}
