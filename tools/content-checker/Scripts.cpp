/*
 * Checks the dialog scripts, the townsfolk's table, the spoken lines and the routes on the maps.
 * Scripts and routes go through the game's own readers, whose messages a Listener catches.
 * ScriptCheck::Run first reads all scripts, collecting the variables they set, then learns from
 * the townsfolk which scripts belong together. Only after that does it check the entries, because
 * a jump or a variable may depend on a script that is read later. Faults leave through tell_, with
 * file and line where these are known.
 */
#include "tools/content-checker/Scripts.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextAsset.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/Debug.h"
#include "game/foundation/Trim.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogText.h"
#include "game/npc/dialog/script/DialogReader.h"
#include "game/npc/variables/ServiceVariables.h"
#include "game/npc/variables/TownsfolkVariables.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/npc/variables/WorldVariables.h"
#include "schema/design/Avatar.h"
#include "schema/map/Grid.h"
#include "tools/table-compiler/LinedJson.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <map>
#include <set>
#include <stdexcept>
#include <vector>

namespace {

using Tell = std::function<void(const std::string&)>;

// Collects the game's warnings and errors about a script.
class Listener final : public Core::IMessageLogger {
 public:
  // Emptied by ScriptCheck::Read before the game reads a file, so that it holds only what concerns
  // that file.
  std::vector<std::string> Heard;

 private:
  // Plain messages are not faults and are dropped.
  void Log(int, std::string_view) override {}
  void LogWarning(std::string_view message) override { Heard.emplace_back(message); }
  void LogWarning(int, std::string_view message) override { Heard.emplace_back(message); }
  void LogError(std::string_view message) override { Heard.emplace_back(message); }
  void LogError(int, std::string_view message) override { Heard.emplace_back(message); }
};

// Text and Xml hold the same contents, so that offsets of nodes in Xml can be turned into lines of
// Text. A pugixml document cannot be copied, so a Script is filled where it lies.
struct Script {
  std::string File, Text;
  pugi::xml_document Xml;
  bool IsWhole = false;  // whether the file is valid XML; otherwise its contents are unknown

  std::string At(std::ptrdiff_t offset) const {
    return fmt::format("{}:{}: ", File, std::count(Text.begin(), Text.begin() + offset, '\n') + 1);
  }
};

// Returns a message with its place at the beginning. The game writes "What is wrong [Fenwick, line 12]" or "Fenwick,
// line 12: what is wrong".
std::string Placed(const Script& script, const std::string& key, const std::string& message) {
  // Searches from the end, because the message itself may contain the same words earlier.
  std::string mark = key + ", line ";
  std::size_t place = message.rfind(mark);
  if (place == message.npos) return script.File + ": " + message;
  std::size_t number = place + mark.size(),
              end = std::min(message.find_first_not_of("0123456789", number), message.size());
  return fmt::format("{}:{}: {}", script.File, message.substr(number, end - number),
                     place == 0 ? message.substr(std::min(end + 2, message.size())) : message.substr(0, place - 2));
}

// Only these elements can be jumped to. An ID on any other element does not count.
bool IsTarget(pugi::xml_node node, std::string_view id) {
  constexpr std::string_view kTargets[] = {"Dialog", "Bubble", "BubbleTalk", "Seq", "Rand"};
  return id == node.attribute("ID").value() && std::ranges::find(kTargets, node.name()) != std::end(kTargets);
}

bool Holds(pugi::xml_node where, std::string_view id) {
  // find_node looks only at what lies below a node, so the node itself is tested first.
  return IsTarget(where, id) || where.find_node([&](pugi::xml_node node) { return IsTarget(node, id); });
}

bool IsProperty(std::string_view word) {
  // Value 0 is not accepted as a property. Unsettled has to stay the last value of the
  // enumeration, or those after it would be reported as unknown.
  for (int value = 1; value <= static_cast<int>(Verbosa::WaitProperty::Unsettled); value++) {
    if (engine::Ascii::AreSame(word, ToString(static_cast<Verbosa::WaitProperty>(value)))) return true;
  }
  return false;
}

// Returns whether the game can read the value of a condition. If it cannot, the condition never holds, and the game
// does not warn.
bool IsReadable(std::string_view property, std::string_view value) {
  // These variables only receive the parsed numbers. HourTime needs two whole numbers, as in
  // "7,19"; a lone "7" is not readable. Properties other than these two accept any value here.
  int hour = 0;
  float range = 0;
  if (engine::Ascii::AreSame(property, "Range")) return TryParseNumber(value, range);
  if (!engine::Ascii::AreSame(property, "HourTime")) return true;
  std::size_t comma = value.find(',');
  return comma != value.npos && TryParseNumber(value.substr(0, comma), hour) &&
         TryParseNumber(value.substr(comma + 1), hour);
}

// Returns whether the text is a line that somebody says.
bool IsSaid(pugi::xml_node text) {
  constexpr std::string_view kLines[] = {"S", "Say", "Speak", "SpeakAndWait"};
  return text.type() == pugi::node_pcdata && std::ranges::find(kLines, text.parent().name()) != std::end(kLines);
}

// Returns whether a line looks like the key of a text, such as Oda_Passing1 or OdaPassing, and not like spoken words.
bool LooksLikeKey(std::string_view line) {
  // A single space or punctuation mark settles that it is speech. Among the rest, "Hello" has
  // neither an underscore nor a change from a small letter to something else, so it is speech too,
  // while "OdaPassing" changes at the P. An empty line is no key.
  bool looksSo = false;
  for (std::size_t i = 0; i < line.size(); i++) {
    unsigned char letter = line[i];
    if (!std::isalnum(letter) && letter != '_') return false;
    looksSo |= letter == '_' || (i > 0 && std::islower(line[i - 1]) && !std::islower(letter));
  }
  return looksSo;
}

// A variable in a text, and the member that the text asks it for.
struct Reference {
  // Member is empty if the text asks only for the variable itself.
  std::string Name, Member;
};
std::vector<Reference> VariablesIn(std::string_view text) {
  // Cuts a run of letters, digits and underscores off the front of the text. It changes the text
  // of the enclosing function, and so moves the search forward.
  auto take = [&text] {
    auto isLetter = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    auto end = std::ranges::find_if_not(text, isLetter);
    std::string word(text.begin(), end);
    text.remove_prefix(word.size());
    return word;
  };
  std::vector<Reference> found;
  // Each round searches only what the last one left. "Hi $Player.Name" yields Player with the
  // member Name, and of "$A.B.C" only A and B are kept.
  for (std::size_t at = 0; (at = text.find('$')) != text.npos;) {
    text.remove_prefix(at + 1);
    // A doubled mark names no variable and is skipped as a whole.
    if (text.starts_with('$')) {
      text.remove_prefix(1);
      continue;
    }
    Reference& reference = found.emplace_back(take());
    // A full stop that ends a sentence, as in "Hello $Player. Come in", gives an empty member,
    // which FaultsOf does not check.
    if (text.starts_with('.')) text.remove_prefix(1), reference.Member = take();
    // A mark with no name behind it, as in "$ 5", is no variable.
    if (reference.Name.empty()) found.pop_back();
  }
  return found;
}

// The variables that the game gives to scripts, by their names. nullptr for those whose type changes.
const std::map<std::string_view, std::shared_ptr<BlackboardVariableBase>>& GameVariables() {
  using namespace BVariableName;
  // Built at the first call and then shared. The objects stand for nobody in particular, hence the
  // nullptr arguments: FaultsOf only asks them which members they know.
  static const std::map<std::string_view, std::shared_ptr<BlackboardVariableBase>> variables = {
      {BVariableName::NpcRef, std::make_shared<NpcRefVariable>()},
      {BuildingRef, std::make_shared<BuildingRefVariable>()},
      {BVariableName::GameConfig, std::make_shared<GameConfigVariable>()},
      {String, std::make_shared<StringDictionaryVariable>()},
      {Logic, std::make_shared<LogicVariable>()},
      {Math, std::make_shared<MathVariable>()},
      {BVariableName::DateTime, std::make_shared<DateTimeVariable>()},
      {World, std::make_shared<WorldSceneVariable>()},
      {Town, std::make_shared<TownVariable>()},
      {Player, std::make_shared<CharacterVariable>(nullptr, nullptr)},
      {MyAvatar, std::make_shared<AvatarDataVariable>(nullptr)},
      {Speaker, std::make_shared<CharacterVariable>(nullptr, nullptr)},
      {BVariableName::Trigger, std::make_shared<TriggerVariable>(nullptr)},
      {NpcMgr, std::make_shared<NpcManagerVariable>()},
      {Event, nullptr},
      {Target, nullptr},
      {Perception, nullptr},
      {Prop, nullptr},
      {Agent, nullptr},
      {State, nullptr},
  };
  return variables;
}

// Meant for a single Run: what is learnt about the scripts is only added to, never cleared.
class ScriptCheck {
 public:
  ScriptCheck(std::string assets, const Tell& tell) : assets_(std::move(assets)), tell_(tell) {}

  void Run() {
    // Has to come before the first Read, which finds the game's messages in the listener.
    Core::Debug::AddLogger(listener_);
    std::string folder = assets_ + "/gamedata/Dialogs/";
    for (const std::string& name : engine::Files::List(folder)) {
      // The key is the name without ".xml". The townsfolk's table lists scripts by it, and Placed
      // looks for it in the game's messages.
      if (name.ends_with(".xml")) Read(folder + name, name.substr(0, name.size() - 4));
    }
    MeetTalkers();
    for (auto& [key, script] : scripts_) {
      // Read has already reported this file, and its tree may end in the middle.
      if (!script.IsWhole) continue;
      for (pugi::xml_node entry : script.Xml.document_element()) CheckEntry(key, script, entry);
    }
    for (const auto& line : lines_.Root()) {
      // Every string of a row is checked for variables and tags, whatever its field is called.
      for (const auto& text : line) {
        if (!text.is_string()) continue;
        for (const std::string& fault : FaultsOf(text.get<std::string>())) tell_(lines_.PlaceOf(text) + ": " + fault);
      }
    }
    folder = assets_ + "/gamedata/Maps/";
    for (const std::string& name : engine::Files::List(folder)) {
      // Cuts off only ".xml", so "Map01.Npc.xml" has the key "Map01.Npc".
      if (name.ends_with(".Npc.xml")) ReadRoutes(folder + name, name.substr(0, name.size() - 4));
    }
  }

 private:
  // Reads a file as the game does. Reports the game's messages about it, and the attributes that the game has ignored.
  // Returns false if the file is not valid XML.
  bool Read(Script& script, const std::string& file, const std::string& key, const auto& readAsTheGame) {
    script.File = file;
    script.Text = engine::Files::Read(file).value();
    // Entities stay as they are written. pugixml parses a copy of its own here, so Text keeps the
    // line breaks that At counts.
    auto result = script.Xml.load_string(script.Text.c_str(), pugi::parse_full & ~pugi::parse_escapes);
    script.IsWhole = result;
    if (!result) return tell_(script.At(result.offset) + result.description()), false;
    std::vector<std::string>& heard = listener_->Heard;
    // Drops messages about earlier files, which would otherwise be reported again under this one.
    heard.clear();
    XMLReader reader;
    try {
      reader.Parse(script.Text);
      readAsTheGame(reader);
    } catch (const std::invalid_argument& error) {
      heard.push_back(key + ", " + error.what());
    }
    for (const std::string& message : heard) tell_(Placed(script, key, message));
    if (!heard.empty()) return true;  // the game may have stopped before it read all attributes
    for (const auto& [element, attribute] : reader.IgnoredAttributes()) {
      tell_(fmt::format("{}:{}: {} has no attribute {}", file, element->line, element->tagName, attribute));
    }
    return true;
  }

  void ReadRoutes(const std::string& file, const std::string& key) {
    Script routes;
    Read(routes, file, key, [&](const XMLReader& reader) {
      // Runs the game's reading first, so that its warnings are heard before the points are looked
      // at.
      NPCManager::Instance().ReadWaypoints(reader, key);
      // Points are measured only if the game had no complaint and there is a map to compare them
      // with.
      auto map = listener_->Heard.empty() ? MapOf(key) : nullptr;
      if (!map) return;
      for (const auto& route : reader.GetRootNode().children) {
        for (const auto& point : route->children) {
          // The map reaches half its size to each side of the middle: a width of 100 allows X from
          // -50 to 50, edges included. Doubling X avoids halving an odd width as a whole number.
          bool isInside = std::abs(point->GetAttributeAsFloat("X")) * 2 <= static_cast<float>(map->Width()) &&
                          std::abs(point->GetAttributeAsFloat("Y")) * 2 <= static_cast<float>(map->Height());
          if (!isInside) tell_(fmt::format("{}:{}: The point lies beyond the map", file, point->line));
        }
      }
    });
  }

  // Returns the cells of a map, whose middle is at 0/0. Lands without a map of their own have that of the first land.
  static std::shared_ptr<CData::GridByteData> MapOf(const std::string& key) {
    // "Map07.Npc" is cut at its first dot, so "Map07" is tried and then "Map01". If neither has a
    // file, the result is nullptr and the points go unchecked.
    for (const std::string& map : {key.substr(0, key.find('.')), std::string("Map01")}) {
      auto file = engine::Resources::LoadReferred(typeid(engine::TextAsset), "Maps/" + map + ".Mat.bytes");
      if (!file) continue;
      const std::string& bytes = *static_cast<engine::TextAsset&>(*file).Bytes;
      return ProtocolSerializerFactory::Create()->Deserialize<CData::GridByteData>(std::string_view(bytes));
    }
    return nullptr;
  }

  void Read(const std::string& file, const std::string& key) {
    // The entry is made even if the file turns out not to be valid XML, so that MeetTalkers knows
    // the script exists and Leads can excuse jumps into it.
    Script& script = scripts_[key];
    // A script can always jump within itself, even if nobody in the table has it. This also makes
    // sure that Leads finds an entry for each script that was read.
    together_[key].insert(key);
    std::shared_ptr<Verbosa::RootNode> root;
    if (!Read(script, file, key, [&](const XMLReader& reader) { Verbosa::DialogReader(key).Read(reader, root); }))
      return;
    // Serves as a walk over all nodes: the function never returns true, so the search never stops
    // early.
    script.Xml.find_node([&](pugi::xml_node node) {
      if (node.name() != std::string_view("Set")) return false;
      for (const char* name : {"N", "Name"}) {
        // A variable counts as set only if its name is written with the mark, because VariablesIn
        // looks for nothing else.
        for (Reference& variable : VariablesIn(node.attribute(name).value()))
          ownVariables_.insert(std::move(variable.Name));
      }
      return false;
    });
  }

  // Notes which scripts belong to the same person, because such scripts can jump to each other. Also reports faults in
  // the table of the townsfolk.
  void MeetTalkers() {
    std::string file = assets_ + "/data/Npc.json";
    LinedJson talkers(file, engine::Files::Read(file).value());
    for (const auto& talker : talkers.Root()) {
      if (auto condition = talker.find("ExistenceCond"); condition != talker.end()) {
        for (const std::string& fault : FaultsOf(condition->get<std::string>())) {
          tell_(talkers.PlaceOf(*condition) + ": " + fault);
        }
      }
      auto names = talker.find("DialogFiles");
      if (names == talker.end()) continue;
      for (const auto& name : *names) {
        // An empty name means no script and is not a fault.
        if (name != "" && !scripts_.contains(name)) {
          tell_(fmt::format("{}: There is no script gamedata/Dialogs/{}.xml", talkers.PlaceOf(name),
                            name.get<std::string>()));
        }
        // A script shared by several people collects the scripts of them all. If one has X and Y
        // and another Y and Z, then Y can lead to X, Y and Z, but X only to X and Y.
        for (const auto& other : *names) together_[name].insert(other.get<std::string>());
      }
    }
  }

  void CheckEntry(const std::string& key, const Script& script, pugi::xml_node entry) {
    // Always returns false, so that find_node visits everything below the entry. The entry itself
    // is checked separately, because find_node leaves it out.
    auto check = [&](pugi::xml_node node) {
      for (const std::string& fault : FaultsOf(key, entry, node)) tell_(script.At(node.offset_debug()) + fault);
      return false;
    };
    check(entry);
    entry.find_node(check);
  }

  std::vector<std::string> FaultsOf(const std::string& key, pugi::xml_node entry, pugi::xml_node node) const {
    std::vector<std::string> faults;
    std::string_view target = node.attribute("RefID").value();
    // A target with a variable in it is known only while the game runs, so it is not looked up.
    if (!target.empty() && target.find('$') == target.npos && !Leads(key, entry, target)) {
      faults.push_back(fmt::format("Cannot find RefID={}", target));
    }
    bool isCondition = node.name() == std::string_view("Wait") || node.name() == std::string_view("Cond");
    // The short name wins if a node has both.
    std::string_view value = node.attribute(node.attribute("V") ? "V" : "Value").value();
    for (const char* name : {"P", "Property"}) {
      std::string_view property = node.attribute(name).value();
      if (isCondition && !property.empty() && !IsProperty(property)) {
        // Reported with the spelling of the attribute that was used, so that the line is easy to
        // search.
        faults.push_back(fmt::format("Nothing can be asked for {}={}", name, property));
      }
      if (isCondition && !IsReadable(property, value)) {
        faults.push_back(fmt::format("{} cannot be \"{}\"", property, value));
      }
    }
    auto checkText = [&](std::string_view text) {
      for (std::string& fault : FaultsOf(text)) faults.push_back(std::move(fault));
    };
    if (node.type() == pugi::node_pcdata) checkText(node.value());
    // Trimmed, because the text of an element includes the line breaks and indentation around the
    // words. For anything but a spoken line it is empty, which never looks like a key.
    std::string line(IsSaid(node) ? Trim(node.value()) : "");
    if (LooksLikeKey(line) && !lines_.Root().contains(line)) {
      faults.push_back(fmt::format("There is no text {} in Dialog.json", line));
    }
    // Any attribute may hold variables or tags, so none is left out.
    for (pugi::xml_attribute attribute : node.attributes()) checkText(attribute.value());
    return faults;
  }

  std::vector<std::string> FaultsOf(std::string_view text) const {
    std::vector<std::string> faults;
    for (const auto& [name, member] : VariablesIn(text)) {
      auto variable = GameVariables().find(name);
      // The game's variables come first. Only a name that is not among them has to be set by some
      // script, and it need not be the same script.
      if (variable == GameVariables().end()) {
        // Members of a script's own variable are not checked, because its type is unknown here.
        if (!ownVariables_.contains(name)) faults.push_back(fmt::format("There is no ${}", name));
      } else if (!member.empty() && variable->second && !variable->second->Knows(member) && member != "GetType" &&
                 !(name == BVariableName::String && texts_.Root().contains(member))) {
        faults.push_back(fmt::format("${} has no {}", name, member));
      }
    }
    for (const DialogText::InlineTag& tag : DialogText::TakeTags(text).tags) {
      // These only receive the result of Parse; what matters is whether it succeeds. Tags of other
      // kinds pass unchecked.
      Kivra::Blueprint::EmotionState emotion{};
      Kivra::Blueprint::FacialExpressions face{};
      if (tag.kind == DialogText::InlineTags::Emotion && !Parse(tag.content, emotion)) {
        faults.push_back("There is no emotion " + tag.content);
      } else if (tag.kind == DialogText::InlineTags::FacialExpr && !Parse(tag.content, face)) {
        faults.push_back("There is no face " + tag.content);
      }
    }
    return faults;
  }

  bool Leads(const std::string& key, pugi::xml_node entry, std::string_view target) const {
    // A '#' limits the jump to the entry in which it stands: "#Bye" needs a target with the ID Bye
    // there.
    if (target.starts_with('#')) return Holds(entry, target.substr(1));
    return std::ranges::any_of(together_.at(key), [&](const std::string& other) {
      auto script = scripts_.find(other);
      // The table may name scripts that do not exist, and these lead nowhere. One that is not
      // valid XML counts as a hit, so that a single broken file does not bring a fault for each
      // jump into it.
      return script != scripts_.end() && (!script->second.IsWhole || Holds(script->second.Xml, target));
    });
  }

  LinedJson ReadTexts(const char* table) const {
    std::string file = fmt::format("{}/data/en/{}.json", assets_, table);
    // A missing table counts as empty, so the check goes on and reports the keys that it cannot
    // find there.
    return LinedJson(file, engine::Files::Read(file).value_or("{}"));
  }

  // Must be declared before lines_ and texts_, because members are initialized in this order and
  // ReadTexts needs the folder.
  const std::string assets_;
  // Only a reference, so the caller's function has to outlive the check.
  const Tell& tell_;
  const std::shared_ptr<Listener> listener_ = std::make_shared<Listener>();
  std::map<std::string, Script> scripts_;                  // by their keys
  std::map<std::string, std::set<std::string>> together_;  // for each script, all scripts of the people who have it
  std::set<std::string, std::less<>> ownVariables_;        // variables that scripts set
  const LinedJson lines_ = ReadTexts("Dialog"), texts_ = ReadTexts("UIString");
};

}  // namespace

// The checker lives only for this statement, so its reference to tell stays valid throughout.
void CheckScripts(const std::string& assets, const Tell& tell) { ScriptCheck(assets, tell).Run(); }
