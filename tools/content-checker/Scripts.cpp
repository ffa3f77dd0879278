#include "tools/content-checker/Scripts.h"

#include "engine/platform/files/Files.h"
#include "game/foundation/Debug.h"
#include "game/npc/behaviortree/ScriptText.h"
#include "game/npc/dialog/script/DialogResource.h"
#include "game/npc/variables/BlackboardVariableBase.h"
#include "tools/table-compiler/LinedJson.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>
#include <cctype>
#include <map>
#include <set>
#include <stdexcept>
#include <vector>

namespace {

using Tell = std::function<void(const std::string&)>;

// Hears what the game has to say about a script.
class Listener final : public Core::IMessageLogger {
 public:
  explicit Listener(std::vector<std::string>& heard) : heard_(heard) {}

 private:
  void Log(int, std::string_view) override {}
  void LogWarning(std::string_view message) override { heard_.emplace_back(message); }
  void LogWarning(int, std::string_view message) override { heard_.emplace_back(message); }
  void LogError(std::string_view message) override { heard_.emplace_back(message); }
  void LogError(int, std::string_view message) override { heard_.emplace_back(message); }

  std::vector<std::string>& heard_;
};

struct Script {
  std::string File, Text;
  pugi::xml_document Xml;
  bool IsWhole = false;  // otherwise nobody knows what it holds

  std::string At(std::ptrdiff_t offset) const {
    return fmt::format("{}:{}: ", File, std::count(Text.begin(), Text.begin() + offset, '\n') + 1);
  }
};

// "What is wrong [Fenwick, line 12]" and "Fenwick, line 12: what is wrong" with the place at the beginning.
std::string Placed(const Script& script, const std::string& key, const std::string& message) {
  std::string mark = key + ", line ";
  std::size_t place = message.rfind(mark);
  if (place == message.npos) return script.File + ": " + message;
  std::size_t number = place + mark.size(),
              end = std::min(message.find_first_not_of("0123456789", number), message.size());
  return fmt::format("{}:{}: {}", script.File, message.substr(number, end - number),
                     place == 0 ? message.substr(std::min(end + 2, message.size())) : message.substr(0, place - 2));
}

bool IsTarget(pugi::xml_node node, std::string_view id) {
  constexpr std::string_view kTargets[] = {"Dialog", "Bubble", "BubbleTalk", "Seq", "Rand"};
  return id == node.attribute("ID").value() && std::ranges::find(kTargets, node.name()) != std::end(kTargets);
}

bool Holds(pugi::xml_node where, std::string_view id) {
  return IsTarget(where, id) || where.find_node([&](pugi::xml_node node) { return IsTarget(node, id); });
}

bool IsProperty(std::string_view word) {
  for (int value = 1; value <= static_cast<int>(Verbosa::WaitProperty::Unsettled); value++) {
    if (BehaviorTree::SameWord(word, ToString(static_cast<Verbosa::WaitProperty>(value)))) return true;
  }
  return false;
}

// The variables that a text speaks of, without what follows a dot.
std::vector<std::string> VariablesIn(std::string_view text) {
  std::vector<std::string> names;
  for (std::size_t at = 0; (at = text.find('$', at)) != text.npos;) {
    if (text.substr(++at).starts_with('$')) {
      at++;
      continue;
    }
    std::size_t end = at;
    while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_')) end++;
    if (end > at) names.emplace_back(text.substr(at, end - at));
  }
  return names;
}

class ScriptCheck {
 public:
  ScriptCheck(std::string assets, const Tell& tell) : assets_(std::move(assets)), tell_(tell) {}

  void Run() {
    Core::Debug::AddLogger(std::make_shared<Listener>(heard_));
    std::string folder = assets_ + "/gamedata/Dialogs/";
    for (const std::string& name : engine::Files::List(folder)) {
      if (name.ends_with(".xml")) Read(folder + name, name.substr(0, name.size() - 4));
    }
    MeetTalkers();
    for (auto& [key, script] : scripts_) {
      if (!script.IsWhole) continue;
      for (pugi::xml_node entry : script.Xml.document_element()) CheckEntry(key, script, entry);
    }
  }

 private:
  void Read(const std::string& file, const std::string& key) {
    Script& script = scripts_[key];
    script.File = file;
    script.Text = engine::Files::Read(file).value();
    together_[key].insert(key);
    auto result = script.Xml.load_string(script.Text.c_str(), pugi::parse_full & ~pugi::parse_escapes);
    script.IsWhole = result;
    if (!result) return tell_(script.At(result.offset) + result.description());
    heard_.clear();
    try {
      Verbosa::DialogStorage().LoadFromString(script.Text, key);
    } catch (const std::invalid_argument& error) {
      heard_.emplace_back(error.what());
    }
    for (const std::string& message : heard_) tell_(Placed(script, key, message));
    script.Xml.find_node([&](pugi::xml_node node) {
      if (node.name() != std::string_view("Set")) return false;
      for (const char* name : {"N", "Name"}) {
        for (std::string& variable : VariablesIn(node.attribute(name).value())) variables_.insert(std::move(variable));
      }
      return false;
    });
  }

  // Who has several scripts can jump from one to the other.
  void MeetTalkers() {
    std::string file = assets_ + "/data/Npc.json";
    LinedJson talkers(file, engine::Files::Read(file).value());
    for (const auto& talker : talkers.Root()) {
      auto names = talker.find("DialogFiles");
      if (names == talker.end()) continue;
      for (const auto& name : *names) {
        if (name != "" && !scripts_.contains(name)) {
          tell_(fmt::format("{}: There is no script gamedata/Dialogs/{}.xml", talkers.PlaceOf(name),
                            name.get<std::string>()));
        }
        for (const auto& other : *names) together_[name].insert(other.get<std::string>());
      }
    }
  }

  void CheckEntry(const std::string& key, const Script& script, pugi::xml_node entry) {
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
    if (!target.empty() && target.find('$') == target.npos && !Leads(key, entry, target)) {
      faults.push_back(fmt::format("Cannot find RefID={}", target));
    }
    bool isCondition = node.name() == std::string_view("Wait") || node.name() == std::string_view("Cond");
    for (const char* name : {"P", "Property"}) {
      std::string_view property = node.attribute(name).value();
      if (isCondition && !property.empty() && !IsProperty(property)) {
        faults.push_back(fmt::format("Nothing can be asked for {}={}", name, property));
      }
    }
    auto checkText = [&](std::string_view text) {
      for (const std::string& variable : VariablesIn(text)) {
        if (!variables_.contains(variable)) faults.push_back(fmt::format("There is no ${}", variable));
      }
    };
    if (node.type() == pugi::node_pcdata) checkText(node.value());
    for (pugi::xml_attribute attribute : node.attributes()) checkText(attribute.value());
    return faults;
  }

  bool Leads(const std::string& key, pugi::xml_node entry, std::string_view target) const {
    if (target.starts_with('#')) return Holds(entry, target.substr(1));
    return std::ranges::any_of(together_.at(key), [&](const std::string& other) {
      auto script = scripts_.find(other);
      return script != scripts_.end() && (!script->second.IsWhole || Holds(script->second.Xml, target));
    });
  }

  const std::string assets_;
  const Tell& tell_;
  std::vector<std::string> heard_;
  std::map<std::string, Script> scripts_;                  // by their keys
  std::map<std::string, std::set<std::string>> together_;  // which other scripts its talkers have
  std::set<std::string, std::less<>> variables_ = [] {
    using namespace BVariableName;
    std::set<std::string, std::less<>> names;
    for (auto name : {NpcRef,     BuildingRef, BVariableName::GameConfig,
                      String,     Logic,       Math,
                      DateTime,   World,       Town,
                      Player,     MyAvatar,    Speaker,
                      Trigger,    Event,       Target,
                      Perception, NpcMgr,      Prop,
                      Agent,      State}) {
      names.emplace(name);
    }
    return names;
  }();
};

}  // namespace

void CheckScripts(const std::string& assets, const Tell& tell) { ScriptCheck(assets, tell).Run(); }
