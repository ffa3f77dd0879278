/*
 * Checks that the content checker reports typical slips in scripts, tables and assets, and is
 * silent about correct ones. Helpers write a tiny content folder, run CheckScripts, CheckTables or
 * CheckAssets on it and return the reported faults with the folder's path cut off. The tests
 * compare these with the full expected messages, including file and line, so a change to the
 * wording or to the layout of the written files shows up here.
 */
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "engine/thrift/Protocol.h"
#include "schema/map/Grid.h"
#include "tests/support/TemporaryFolder.h"
#include "tools/content-checker/Assets.h"
#include "tools/content-checker/Scripts.h"
#include "tools/content-checker/Tables.h"

#include <gmock/gmock.h>

#include <set>
#include <vector>

namespace {

// Returns the faults that are reported for a baker's script with this line. Beside it is a script with the dialogue
// "Bread".
std::vector<std::string> FaultsOf(const std::string& line) {
  TemporaryFolder folder;
  std::string scripts = folder.Path() + "/gamedata/Dialogs/";
  // The table names both scripts, Baker and Shop, so the dialogue in Shop.xml can be referred to
  // from Baker.xml.
  engine::Files::Write(folder.Path() + "/data/Npc.json", R"({"1": {"DialogFiles": ["Baker", "Shop"]}})");
  engine::Files::Write(folder.Path() + "/data/en/Dialog.json", R"({"Baker_Hello": {"Text01": "Good morning"}})");
  engine::Files::Write(scripts + "Shop.xml", "<Script><Dialog ID=\"Bread\"><S>Fresh!</S></Dialog></Script>");
  engine::Files::Write(scripts + "Baker.xml", "<Script>\n<Dialog ID=\"Talk\"><Seq><Set N=\"$loaf\" V=\"1\"/>\n" + line +
                                                  "\n</Seq><Seq ID=\"End\"/></Dialog></Script>");
  std::vector<std::string> faults;
  // Cuts the folder off the front, so "<folder>/gamedata/Dialogs/Baker.xml:3: ..." becomes
  // "Baker.xml:3: ...". A fault shorter than that prefix would make substr throw.
  CheckScripts(folder.Path(), [&](const std::string& fault) { faults.push_back(fault.substr(scripts.size())); });
  return faults;
}

TEST(ScriptCheck, TellsWhatAPlayerWouldStumbleOver) {
  // Each line has a single slip and must give exactly one fault. "#Bread" fails although "Bread"
  // exists, because with # a reference means a Seq of the same dialogue, as "#End" does below.
  const std::pair<const char*, const char*> cases[] = {
      {"<Sya>Hello</Sya>", "Baker.xml:3: Unknown node (@CreateSeqNode): Sya of DialogNode (ID=Talk)"},
      {"<S>Hello</T>", "Baker.xml:3: Start-end tags mismatch"},
      {"<WaitForSeconds V=\"soon\"/>", "Baker.xml:3: V=\"soon\" of WaitForSeconds is not a number"},
      {"<Continue RefID=\"#Bread\"/>", "Baker.xml:3: Cannot find RefID=#Bread"},
      {"<Continue RefID=\"Cake\"/>", "Baker.xml:3: Cannot find RefID=Cake"},
      {"<S>Up early, {$MyAvatr.Name}?</S>", "Baker.xml:3: There is no $MyAvatr"},
      {"<S>Up early, {$MyAvatar.Nmae}?</S>", "Baker.xml:3: $MyAvatar has no Nmae"},
      {"<If Out=\"None\"><IsTrue V=\"$Town.Tpye\"/></If>", "Baker.xml:3: $Town has no Tpye"},
      {"<S>$String.Opiton</S>", "Baker.xml:3: $String has no Opiton"},
      {"<S>Baker_Hlelo</S>", "Baker.xml:3: There is no text Baker_Hlelo in Dialog.json"},
      {"<Choose><S>BakerHello</S></Choose>", "Baker.xml:3: There is no text BakerHello in Dialog.json"},
      {"<S>[E:Jyo]Fresh!</S>", "Baker.xml:3: There is no emotion Jyo"},
      {"<S>[F:Sda]Burnt.</S>", "Baker.xml:3: There is no face Sda"},
      {"<Continue RfeID=\"Bread\"/>", "Baker.xml:3: Continue has no attribute RfeID"},
  };
  for (auto [line, fault] : cases) EXPECT_THAT(FaultsOf(line), testing::ElementsAre(fault)) << line;
  EXPECT_THAT(FaultsOf(R"(<S>[E:Joy]$loaf for $$2, {$MyAvatar.Name}</S><Continue RefID="#End"/><Continue RefID="Bread"/>
                          <S>Hello</S><S> Baker_Hello </S><Continue RefID="$next"/>)"),
              testing::ElementsAre("Baker.xml:4: There is no $next"));
}

TEST(ScriptCheck, TellsOfConditionsThatNeverHold) {
  auto faultsOf = [](const std::string& condition) {
    return FaultsOf("</Seq></Dialog><Trigger><Wait EventID=\"PlayerInRange\">" + condition +
                    "</Wait></Trigger><Dialog ID=\"More\"><Seq>");
  };
  // Both the short and the long attribute names are accepted, Indoor needs no value, and the first
  // hour may be greater than the second, as in 22 and 5.
  EXPECT_THAT(faultsOf(R"(<Cond P="Range" V="4.5"/><Cond Property="HourTime" Value="22, 5"/><Cond P="Indoor"/>)"),
              testing::IsEmpty());
  // HourTime wants two hours with a comma between them; a hyphen or a single hour is refused.
  EXPECT_THAT(faultsOf(R"(<Cond P="Range" V="four"/><Cond P="HourTime" V="6-13"/><Cond P="HourTime" V="6"/>)"),
              testing::ElementsAre("Baker.xml:3: Range cannot be \"four\"", "Baker.xml:3: HourTime cannot be \"6-13\"",
                                   "Baker.xml:3: HourTime cannot be \"6\""));
}

// Returns the faults that `check` reports for a folder of assets with this file only.
std::vector<std::string> FaultsIn(const std::string& file, const std::string& text, const auto& check) {
  TemporaryFolder folder;
  // An Npc table is there even if the test is about another file. If the test is about
  // data/Npc.json itself, the next write replaces this one.
  engine::Files::Write(folder.Path() + "/data/Npc.json", "{}");
  engine::Files::Write(folder.Path() + "/" + file, text);
  std::vector<std::string> faults;
  // One more character than the path is cut, for the slash after it.
  check(folder.Path(), [&](const std::string& fault) { faults.push_back(fault.substr(folder.Path().size() + 1)); });
  return faults;
}

TEST(ScriptCheck, TellsWhereNobodyCanStand) {
  CData::GridByteData map;
  map.SetWidth(40);
  map.SetHeight(20);
  engine::thrift::Writer writer;
  map.Write(writer);
  std::string bytes(reinterpret_cast<const char*>(writer.Bytes().data()), writer.Bytes().size());
  auto archive = engine::AssetSource::OpenFolder("");
  archive->Put("Maps/Map01.Mat.bytes", std::make_shared<engine::TextAsset>(bytes));

  const std::pair<const char*, const char*> cases[] = {
      {"<Route ID=\"4\"><Point X=\"9o\" Y=\"2\" Z=\"0\"/></Route>", "X=\"9o\" of Point is not a number"},
      {"<Route ID=\"4\"><Point X=\"9\" YY=\"2\" Z=\"0\"/></Route>", "the point has no Y"},
      {"<Route DI=\"4\"><Point X=\"9\" Y=\"2\" Z=\"0\"/></Route>", "Route has no attribute DI"},
      {"<Route ID=\"4\"><Point X=\"9\" Y=\"-22\" Z=\"0\"/></Route>", "The point lies beyond the map"},
  };
  for (auto [route, fault] : cases) {
    std::string file = "gamedata/Maps/Map01.Npc.xml";
    EXPECT_THAT(FaultsIn(file, std::string("<Routes>\n") + route + "</Routes>", CheckScripts),
                testing::ElementsAre(file + ":2: " + fault));
  }
}

TEST(TableCheck, TellsWhatTheProgramLacks) {
  // The second record stands on the second line of the raw string, and the fault names that line.
  // These conditions are checked by CheckScripts, while the other tables below go through
  // CheckTables.
  EXPECT_THAT(FaultsIn("data/Npc.json", R"({"1": {"ExistenceCond": "$World.IsMyTown"},
                                            "2": {"ExistenceCond": "$Wrold.IsMyTown"}})",
                       CheckScripts),
              testing::ElementsAre("data/Npc.json:2: There is no $Wrold"));
  // Both records are on one line, so only the number in the message tells them apart.
  EXPECT_THAT(
      FaultsIn("data/Artifact.json", R"({"1": {"Area": {}, "PivotOffset": {}}, "2": {"Area": {}}})", CheckTables),
      testing::ElementsAre("data/Artifact.json:1: Artifact 2 has no PivotOffset"));
  // Houses 1 and 2 share a group, and the width grows from 6 to 8 between grades 1 and 2. House 3
  // is smaller but belongs to another group, so it is not compared with them. Each has a
  // PivotOffset, so that its absence adds no fault.
  EXPECT_THAT(FaultsIn("data/House.json",
                       R"({"1": {"Grade": 1, "GroupID": 1, "Area": {"Width": 6}, "PivotOffset": {}},
                           "2": {"Grade": 2, "GroupID": 1, "Area": {"Width": 8}, "PivotOffset": {}},
                           "3": {"Grade": 1, "GroupID": 2, "Area": {"Width": 4}, "PivotOffset": {}}})",
                       CheckTables),
              testing::ElementsAre("data/House.json:2: House 2 would grow over what stands beside it"));
  EXPECT_THAT(
      FaultsIn("data/Tutorial.json", "{\"1\": {\"Name\": \"Fishing\"},\n\"2\": {\"Name\": \"Fihsing\"}}", CheckTables),
      testing::ElementsAre("data/Tutorial.json:2: There is no lesson Fihsing"));
  EXPECT_THAT(FaultsIn("data/Npc.json", R"({"1": {"DefaultAgentState": "Inactive"}, "2": {"DefaultAgentState": ""},
                                            "3": {"DefaultAgentState": "Gardener"}})",
                       CheckTables),
              testing::ElementsAre("data/Npc.json:2: There is no role Gardener"));
  // One record can give several faults: the stern face lacks both expressions. The cap is not worn
  // on the face, and the manikin's face passes without expressions.
  EXPECT_THAT(FaultsIn("data/Equipment.json", R"({"1": {"Name": "Wear_Cap", "Sockets": ["HeadAcc"]},
                                                  "2": {"Name": "Wear_ManikinFace", "Sockets": ["Face"]},
                                                  "3": {"Name": "Wear_FaceStern", "Sockets": ["Face"]}})",
                       CheckTables),
              testing::ElementsAre("data/Equipment.json:3: Wear_FaceStern has no Idle in FacialExpr.json",
                                   "data/Equipment.json:3: Wear_FaceStern has no Murmur in FacialExpr.json"));
}

// Returns the faults of a screen with this line, which is also a part of another screen. The atlas has a sprite
// "Frame", and the only text is "Okay".
std::set<std::string> FaultsOfScreen(const std::string& line) {
  TemporaryFolder folder;
  auto write = [&](const char* file, const std::string& text) { engine::Files::Write(folder.Path() + file, text); };
  write("/data/en/UIString.json", R"({"Okay": "Fine"})");
  // A single pixel is enough, since the atlas below places its one sprite at 0 0 with a size of 1
  // by 1.
  write("/resources/Style.png", engine::Image{1, 1, {9, 9, 9, 255}}.EncodePng());
  write("/resources/Style.xml", R"(<atlas texture="Style"><sprite name="Frame" place="0 0 1 1"/></atlas>)");
  write("/resources/Board.prefab", R"(<object name="Board"><Sprite atlas="Style" spriteName="Frame"/></object>)");
  write("/resources/Screen.prefab", "<object name=\"Screen\">\n" + line + "\n</object>");
  write("/resources/Town.prefab", R"(<object name="Town"><object name="Part" template="Screen"/></object>)");
  std::set<std::string> faults;
  // The 11 characters cut after the folder are "/resources/". Since the faults go into a set, one
  // that is reported both for the screen and for the town that contains it counts once.
  CheckAssets(folder.Path(), [&](const std::string& fault) { faults.insert(fault.substr(folder.Path().size() + 11)); });
  return faults;
}

TEST(AssetCheck, TellsWhatAScreenWouldNotShow) {
  using testing::ElementsAre;
  EXPECT_THAT(FaultsOfScreen(R"(<Sprite atlas="Style" spriteName="Frame"/><TLocalizedString stringID="Okay"/>)"),
              ElementsAre());
  // The third and fourth cases leave out part of what is needed: the button's sprite is looked up
  // in the atlas of the Sprite beside it, and the Sprite in an object made from Board takes its
  // atlas from that template.
  const std::pair<const char*, const char*> cases[] = {
      {"<Sptire/>", "Screen.prefab:2: There is no component 'Sptire'"},
      {R"(<Sprite atlas="Style" spriteName="Fraem"/>)", "Screen.prefab:2: Style has no sprite Fraem"},
      {R"(<Sprite atlas="Style"/><Button pressedSprite="Fraem"/>)", "Screen.prefab:2: Style has no sprite Fraem"},
      {R"(<object name="A" template="Board"><Sprite spriteName="Fraem"/></object>)",
       "Screen.prefab:2: Style has no sprite Fraem"},
      {R"(<TLocalizedString stringID="Oaky"/>)", "Screen.prefab:2: There is no text Oaky in UIString.json"},
  };
  for (auto [line, fault] : cases) EXPECT_THAT(FaultsOfScreen(line), ElementsAre(fault)) << line;
}

TEST(AssetCheck, TellsWhatIsNotWhatItsNameSays) {
  EXPECT_THAT(FaultsIn("guitexitem/Bell.png", "a bell", CheckAssets),
              testing::ElementsAre("guitexitem/Bell.png: The picture is neither a PNG nor a JPEG."));
  std::string picture = engine::Image{1, 1, {9, 9, 9, 255}}.EncodePng();
  // The start of the file still says PNG, but the closing chunk of 12 bytes and 8 bytes before it
  // are gone. The test asks for one fault and leaves its wording open.
  EXPECT_THAT(FaultsIn("guitexitem/Bell.png", picture.substr(0, picture.size() - 20), CheckAssets), testing::SizeIs(1));
  // A broken picture is reported, and not the template that shows it.
  TemporaryFolder folder;
  engine::Files::Write(folder.Path() + "/resources/Bell.png", "");
  engine::Files::Write(folder.Path() + "/resources/Door.prefab",
                       R"(<object name="Door"><TextureWidget texture="Bell"/></object>)");
  std::set<std::string> faults;
  CheckAssets(folder.Path(), [&](const std::string& fault) { faults.insert(fault); });
  // The path is not cut off here, so only the end of the message is compared. A second fault,
  // about Door.prefab, would make the test fail.
  EXPECT_THAT(faults, testing::ElementsAre(testing::EndsWith("/Bell.png: The picture is neither a PNG nor a JPEG.")));
}

}  // namespace
