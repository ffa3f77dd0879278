#include "tools/content-checker/Assets.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/platform/formats/Xml.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "tools/table-compiler/LinedJson.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <map>
#include <memory>
#include <set>
#include <string_view>
#include <utility>

namespace {

class AssetCheck {
 public:
  AssetCheck(std::string assets, const std::function<void(const std::string&)>& tell)
      : assets_(std::move(assets)), tell_(tell) {}

  void Run() {
    std::map<std::string, std::shared_ptr<engine::AssetSource>> folders;
    for (const std::string& file : engine::Files::List(assets_)) {
      std::size_t slash = file.find('/');
      if (slash == file.npos || file.starts_with("data/")) continue;
      std::string folder = assets_ + "/" + file.substr(0, slash + 1), name = file.substr(slash + 1);
      auto& source = folders[folder];
      if (!source) source = engine::AssetSource::OpenFolder(folder);
      try {
        Load(*source, folder, name);
      } catch (const std::exception& error) {
        // The error's message may begin with a file and a line already: of this file, or of one that is part of it.
        std::string reason = error.what();
        bool hasPlace = engine::Files::Exists(folder + reason.substr(0, reason.find(':')));
        tell_(hasPlace ? folder + reason : folder + name + ": " + reason);
      }
    }
    // Reports the faults for which no file has a line, such as a sprite of one template in the atlas of another.
    for (const auto& [fault, place] : untold_) {
      if (!told_.contains(fault)) tell_(place + ": " + fault);
    }
  }

 private:
  void Load(engine::AssetSource& source, const std::string& folder, const std::string& name) {
    std::string_view kind = engine::AssetMakers::KindOfFile(name);
    if (kind == "text" || kind == "data") return;  // only the code that reads these files knows what they should be
    // Loading a picture reads only its size.
    if (kind == "texture") return void(engine::Image::Decode(engine::Files::Read(folder + name).value_or("")));
    for (const auto* maker : engine::AssetMakers::Of(typeid(engine::Asset))) {
      if (maker->kind != kind) continue;
      auto asset = source.Load(*maker->type, name);
      if (auto screen = std::dynamic_pointer_cast<engine::Template>(asset))
        CheckScreen(screen->Root(), engine::XmlFile::Load(folder + name));
    }
  }

  // Reports a fault with the line that gives the field this value. A value that a screen gets from another template is
  // reported in that template.
  void Tell(const engine::XmlFile& file, const char* field, const std::string& value, const std::string& fault) {
    pugi::xml_node place = file.Root().find_node([&](pugi::xml_node node) {
      return value == node.attribute(field).value() ||
             (field == std::string_view(node.name()) && value == node.text().get());
    });
    if (!place) return void(untold_.emplace(fault, file.Place(file.Root())));
    told_.insert(fault);
    tell_(file.Place(place) + ": " + fault);
  }

  void CheckScreen(const engine::SceneObject& screen, const engine::XmlFile& file) {
    auto checkSprite = [&](const engine::Sprite& sprite, const char* field, const std::string& name) {
      if (!sprite.atlas || name.empty() || sprite.atlas->Find(name)) return;
      Tell(file, field, name, fmt::format("{} has no sprite {}", sprite.atlas->Name(), name));
    };
    for (const auto* sprite : screen.GetComponentsInChildren<engine::Sprite>(true)) {
      checkSprite(*sprite, "spriteName", sprite->spriteName);
    }
    for (const auto* button : screen.GetComponentsInChildren<engine::Button>(true)) {
      const auto* target = button->target ? button->target.Get() : button->GetComponentInChildren<engine::Widget>(true);
      const auto* sprite = dynamic_cast<const engine::Sprite*>(target);
      if (!sprite) continue;
      checkSprite(*sprite, "hoverSprite", button->hoverSprite);
      checkSprite(*sprite, "pressedSprite", button->pressedSprite);
      checkSprite(*sprite, "disabledSprite", button->disabledSprite);
    }
    for (const auto* text : screen.GetComponentsInChildren<TLocalizedString>(true)) {
      const nlohmann::ordered_json& texts = (text->appBlueprint ? inApplication_ : downloaded_).Root();
      if (text->stringID.empty() || texts.contains(text->stringID)) continue;
      Tell(file, "stringID", text->stringID,
           fmt::format("There is no text {} in {}.json", text->stringID,
                       text->appBlueprint ? "AppUIString" : "UIString"));
    }
  }

  LinedJson ReadJson(const char* name) const {
    std::string file = assets_ + "/" + name;
    return LinedJson(file, engine::Files::Read(file).value_or("{}"));
  }

  const std::string assets_;
  const std::function<void(const std::string&)>& tell_;
  std::set<std::string> told_;
  std::map<std::string, std::string> untold_;  // faults without a line, with the screen that shows them
  const LinedJson downloaded_ = ReadJson("data/en/UIString.json"),
                  inApplication_ = ReadJson("data/en/AppUIString.json");
};

}  // namespace

void CheckAssets(const std::string& assets, const std::function<void(const std::string&)>& tell) {
  AssetCheck(assets, tell).Run();
}
