/*
 * Checks what a character wears and how that look passes between the local data, server records
 * and town residents. Pieces claim sockets: putting one on takes off whatever shares a socket with
 * it, while a piece that clears parts only hides them. The tests therefore compare both the worn
 * outfit, whose order is the order of putting on, and the visible pieces. The design tables must
 * be in place before a piece is set, since its number is looked up there.
 */
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/ResidentData.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Town.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using testing::ElementsAre;

// The values are the row numbers of the Equipment table below, so a piece can be passed straight
// to SetEquipment. Keep both in step.
enum Piece { kCurls = 1, kHelmet, kShirt, kTrousers, kShoes, kDress, kBraids };

class AppearanceTest : public TownTest {
 protected:
  // Returns the numbers of these pieces.
  static std::vector<int> Numbers(const std::vector<CharacterAppearenceData::Equipment>& pieces) {
    std::vector<int> numbers;
    for (const auto& piece : pieces) numbers.push_back(piece->ID());
    return numbers;
  }
  std::vector<int> Worn() const { return Numbers(look.Outfit); }

  // The dress takes the three sockets that shirt, trousers and shoes take one by one, and curls
  // and braids compete for the hair. The helmet has a socket of its own but clears the hair.
  DesignTables tables{{"Equipment", R"({"1": {"Sockets": ["Hair"]}, "2": {"Sockets": ["HeadAcc"], "ClearParts": 1},
                        "3": {"Sockets": ["UpperBody"]}, "4": {"Sockets": ["LowerBody"]}, "5": {"Sockets": ["Foot"]},
                        "6": {"Sockets": ["UpperBody", "LowerBody", "Foot"]}, "7": {"Sockets": ["Hair"]}})"},
                      {"Npc", R"({"2007": {"Hair": 7, "Body": 6, "HairColorID": 21, "SkinColorID": 22}})"},
                      {"L10N.Npc", R"({"2007": {"ExtName": "Old Pim"}})"}};
  CharacterAppearenceData look;
};

TEST_F(AppearanceTest, ANewPieceTakesOffWhatIsInItsWay) {
  // Each step builds on the outfit left by the one before. The numbers 0, -1 and 99 have no row
  // and change nothing. A shirt that is already worn moves to the end. The dress drives out three
  // pieces, and the trousers then remove the whole dress, so the upper body and feet stay bare.
  struct {
    int put;
    std::vector<int> worn;
  } steps[] = {{kShirt, {kShirt}},
               {kTrousers, {kShirt, kTrousers}},
               {kShoes, {kShirt, kTrousers, kShoes}},
               {0, {kShirt, kTrousers, kShoes}},
               {-1, {kShirt, kTrousers, kShoes}},
               {99, {kShirt, kTrousers, kShoes}},
               {kShirt, {kTrousers, kShoes, kShirt}},
               {kCurls, {kTrousers, kShoes, kShirt, kCurls}},
               {kDress, {kCurls, kDress}},
               {kTrousers, {kCurls, kTrousers}}};
  for (auto& step : steps) {
    look.SetEquipment(step.put);
    EXPECT_EQ(Worn(), step.worn) << step.put;
  }
  look.UnsetEquipment(kShirt);
  EXPECT_EQ(Worn().size(), 2u) << "it was not worn";
  look.UnsetEquipment(kCurls);
  EXPECT_FALSE(look.IsEquipped(kCurls));
}

TEST_F(AppearanceTest, AHelmetHidesTheHair) {
  look.SetEquipment(kCurls);
  EXPECT_FALSE(look.GetEquipmentBySocket(EquipmentSocket::Hair, false)) << "only what is hidden";
  look.SetEquipment(kHelmet);
  EXPECT_THAT(Worn(), ElementsAre(kCurls, kHelmet));
  EXPECT_THAT(Numbers(look.GetVisibleEquipments()), ElementsAre(kHelmet));
  EXPECT_TRUE(look.IsInvisibleEquippmentSocket(EquipmentSocket::Hair));
  // A combined mask is invisible only if all its sockets are; the face is not hidden, so the
  // answer is no.
  EXPECT_FALSE(look.IsInvisibleEquippmentSocket(EquipmentSocket::Hair | EquipmentSocket::Face));
  EXPECT_EQ(look.GetEquipmentBySocket(EquipmentSocket::Hair, false)->ID(), kCurls);
  EXPECT_EQ(look.GetEquipmentBySocket(EquipmentSocket::Hair, true)->ID(), kCurls);
  // The piece comes straight from the list that the call shortens. With the helmet gone the hidden
  // curls show again without being put on anew.
  look.UnsetEquipment(look.Outfit[1]);
  EXPECT_THAT(Numbers(look.GetVisibleEquipments()), ElementsAre(kCurls));
}

TEST_F(AppearanceTest, TravelsToOthersAndBack) {
  auto outfit = RecordOf<Kivra::AvatarOutfit>(R"({"HairColorRef": 3, "SkinColorRef": 4, "EquipRefList": [1, 3, 7]})");
  look.SetEquipment(kHelmet);
  // The record is put on in its order: curls, shirt, then braids, which push out the curls. The
  // helmet must go first together with the sockets it hid, or the braids would be worn but not
  // seen.
  look.CopyFrom(Kivra::Blueprint::Gender::Female, *outfit);
  EXPECT_THAT(Worn(), ElementsAre(kShirt, kBraids)) << "two cannot share a place, and the old outfit is gone";
  EXPECT_EQ(look.InvisibleSockets, EquipmentSocket::Undefined);
  auto told = look.GetAvatarOutfit();
  EXPECT_THAT(told->EquipRefList(), ElementsAre(kShirt, kBraids));
  EXPECT_EQ(told->HairColorRef(), 3);
  EXPECT_EQ(told->SkinColorRef(), 4);
  // Hair is sent as part of the equipment list, so the separate field stays unset.
  EXPECT_FALSE(told->isset.HairRef);

  CharacterAppearenceData twin;
  twin.CopyFrom(look);
  EXPECT_EQ(twin.Gender, Kivra::Blueprint::Gender::Female);
  // The copy has a list of its own; clearing it leaves the two pieces of the original in place.
  twin.ClearEquipments();
  EXPECT_EQ(Worn().size(), 2u);
}

TEST_F(AppearanceTest, ATownHasItsOwner) {
  // This is a format string: doubled braces become single ones, and the lone pair takes the
  // avatar's number. It is not a compile-time constant, so fmt needs the runtime wrapper.
  const char* json =
      R"({{"AvatarId": {}, "LevelPoint": 12, "Nickname": "Ada", "GuildId": 5, "Gender": "Female", "FameRef": 6,
                          "Outfit": {{"EquipRefList": [1, 3], "HairColorRef": 9}}}})";
  ResidentData ada(*RecordOf<Kivra::Resident>(fmt::format(fmt::runtime(json), 8)));
  EXPECT_EQ(ada.Level, 12);
  EXPECT_EQ(ada.FameRefID.Value(), 6);
  EXPECT_THAT(Numbers(ada.Appearence->Outfit), ElementsAre(kCurls, kShirt));
  EXPECT_EQ(ada.Appearence->HairColorRefID, 9);
  EXPECT_TRUE(ada.IsOurGuildMember(5));
  EXPECT_FALSE(ada.IsOurGuildMember(6));
  // A resident without a guild must not match a player without one, although both may carry the
  // number 0.
  EXPECT_FALSE(ResidentData().IsOurGuildMember(0));

  // The same record with number -1 stands for an npc. Level, name, outfit and colours no longer
  // come from the record; name and look are those of row 2007, with the hair put on before the
  // body.
  ResidentData pim(*RecordOf<Kivra::Resident>(fmt::format(fmt::runtime(json), -1)));
  EXPECT_EQ(pim.Level, 60);
  EXPECT_EQ(pim.Nickname, "Old Pim");
  EXPECT_THAT(Numbers(pim.Appearence->Outfit), ElementsAre(kBraids, kDress));
  EXPECT_EQ(pim.Appearence->HairColorRefID, 21);
  EXPECT_EQ(pim.Appearence->SkinColorRefID, 22);
}

}  // namespace
