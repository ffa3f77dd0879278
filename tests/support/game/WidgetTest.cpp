#include "tests/support/game/WidgetTest.h"

#include "engine/platform/Files.h"
#include "engine/platform/Screen.h"
#include "engine/render/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/ui/framework/HUDSetup.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <cstdlib>

namespace Screen = engine::Screen;

constexpr std::string_view kOverlay = R"xml(
<object name="Overlay" layer="GUIOverlay">
  <InterfaceRoot height="720" leastWidth="1080"/>
  <object name="Camera" position="0 0 -500"><Camera clear="Depth" isOrthographic="true" depth="20"/><EventCamera/></object>
  <object name="Panel (Front)"><Panel/><object name="Anchor (Center)"/></object>
</object>)xml";

WidgetTest::WidgetTest() {
  // Tests run in the folder of the whole project.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
  DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  Speak("en");

  root->leastWidth = 1080;
  root->object->SetTag("UIRoot");
  for (auto* name : {"Panel (Surface)", "Panel (Back)", "Panel (Front)", "Panel (Forefront)"}) {
    engine::SceneObject* layer = engine::SceneObject::New(name, root->object);
    layer->AddComponent<engine::Panel>();
    engine::SceneObject::New("Anchor (Center)", layer);
  }
  engine::SceneObject* scene = engine::SceneObject::New("Scene");
  scene->SetTag("SceneMain");
  scene->AddComponent<HUDSetup>()->uiRootOverlay = engine::Template::Read(kOverlay);
  widgets.Start();
}

WidgetTest::~WidgetTest() {
  widgets.UnloadGame();
  widgets.roots = {};
  DataManager::Instance().Blackboard = nullptr;
  engine::Display::Close();
  engine::Resources::SetLocal(nullptr);
}

void WidgetTest::Speak(const std::string& language) {
  for (std::string table : {"UIString", "AppUIString"}) {
    nlohmann::json texts;
    for (const std::string& each : {std::string("en"), language}) {
      auto file = engine::Files::Read(fmt::format("assets/data/{}/{}.json", each, table));
      texts.update(nlohmann::json::parse(file.value()));
    }
    tables.Set("L10N." + table, texts.dump());
  }
}

void WidgetTest::LookAt(const std::string& name) {
  const char* folder = std::getenv("KIVRA_PICTURES");
  for (auto [width, height] : {std::pair(2400, 1080), std::pair(1024, 768)}) {
    Screen::SetSize(width, height);
    engine::Scenes::Run(0.1);
    for (auto& data : widgets.roots) {
      for (auto* label : data->uiRoot->object->GetComponentsInChildren<engine::Label>()) {
        EXPECT_TRUE(label->text.empty() || label->PrintedFontSize() > 12) << label->text << " is too small to be read";
      }
      for (auto* sprite : data->uiRoot->object->GetComponentsInChildren<engine::Sprite>()) {
        EXPECT_TRUE(sprite->spriteName.empty() || sprite->Entry()) << "There is no sprite " << sprite->spriteName;
      }
    }
    if (folder) engine::Display::SavePicture(fmt::format("{}/{}-{}.png", folder, name, width));
  }
  Screen::SetSize(1280, 720);
  engine::Scenes::Run(0.1);
}
