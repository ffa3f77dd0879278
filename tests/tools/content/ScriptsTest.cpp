/*
 * Checks what CheckScripts reports for dialogue scripts. FaultsOf writes an Npc table and two
 * scripts into a temporary folder, puts the tested line into one of them and returns the faults
 * without the folder's path. The tests expect whole messages, so they depend on where FaultsOf
 * puts the line.
 */
#include "tools/content-checker/Scripts.h"

#include "engine/platform/files/Files.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <vector>

namespace {

// What is told of a script that a baker has beside one with the dialogue "Bread".
std::vector<std::string> FaultsOf(const std::string& line) {
  TemporaryFolder folder;
  std::string scripts = folder.Path() + "/gamedata/Dialogs/";
  engine::Files::Write(folder.Path() + "/data/Npc.json", R"({"1": {"DialogFiles": ["Baker", "Shop"]}})");
  engine::Files::Write(scripts + "Shop.xml", "<Script><Dialog ID=\"Bread\"><S>Fresh!</S></Dialog></Script>");
  engine::Files::Write(scripts + "Baker.xml", "<Script>\n<Dialog ID=\"Talk\"><Seq><Set N=\"$loaf\" V=\"1\"/>\n" + line +
                                                  "\n</Seq><Seq ID=\"End\"/></Dialog></Script>");
  std::vector<std::string> faults;
  CheckScripts(folder.Path(), [&](const std::string& fault) { faults.push_back(fault.substr(scripts.size())); });
  return faults;
}

TEST(ScriptCheck, TellsWhatAPlayerWouldStumbleOver) {
  const std::pair<const char*, const char*> cases[] = {
      {"<Sya>Hello</Sya>", "Baker.xml:3: Unknown node (@CreateSeqNode): Sya of DialogNode (ID=Talk)"},
      {"<S>Hello</T>", "Baker.xml:3: Start-end tags mismatch"},
      {"<WaitForSeconds V=\"soon\"/>", "Baker.xml:3: V=\"soon\" of WaitForSeconds is not a number"},
      {"<Continue RefID=\"#Bread\"/>", "Baker.xml:3: Cannot find RefID=#Bread"},
      {"<Continue RefID=\"Cake\"/>", "Baker.xml:3: Cannot find RefID=Cake"},
      {"<S>Up early, {$MyAvatr.Name}?</S>", "Baker.xml:3: There is no $MyAvatr"},
  };
  for (auto [line, fault] : cases) EXPECT_THAT(FaultsOf(line), testing::ElementsAre(fault)) << line;
  EXPECT_THAT(FaultsOf(R"(<S>$loaf for $$2, {$MyAvatar.Name}</S><Continue RefID="#End"/><Continue RefID="Bread"/>
                          <Continue RefID="$next"/>)"),
              testing::ElementsAre("Baker.xml:4: There is no $next"));
}

}  // namespace
