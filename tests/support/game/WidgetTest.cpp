/*
 * Builds the game's interface for a test and takes it down again. The constructor opens the
 * resources, loads the texts and makes the scene objects before it starts the widget manager; the
 * destructor clears the shared managers. In between, tests open widgets and let LookAt check and
 * photograph them, with a town behind them if ShowTown was called.
 */
#include "tests/support/game/WidgetTest.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/ui/framework/HUDSetup.h"
#include "game/world/CachedSceneObjects.h"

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
  // The path is relative because tests run in the project's folder.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
  // The managers are singletons and outlive the test, so what is set here has to be undone in the
  // destructor, or the next test would start with it.
  DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  Speak("en");

  root->leastWidth = 1080;
  root->object->SetTag("UIRoot");
  for (auto* name : {"Panel (Surface)", "Panel (Back)", "Panel (Front)", "Panel (Forefront)"}) {
    engine::SceneObject* layer = engine::SceneObject::New(name, root->object);
    layer->AddComponent<engine::Panel>();
    for (auto* anchor : {"Anchor (Center)", "Anchor (Right)"}) engine::SceneObject::New(anchor, layer);
  }
  engine::SceneObject* scene = engine::SceneObject::New("Scene");
  scene->SetTag("SceneMain");
  // The overlay is handed over as a template before widgets.Start() runs, beside the root that is
  // built by hand above.
  scene->AddComponent<HUDSetup>()->uiRootOverlay = engine::Template::Read(kOverlay);
  widgets.Start();
}

WidgetTest::~WidgetTest() {
  // Game data is cleared only if NewPlayer made some, and before the interface is unloaded.
  if (hasPlayer_) DataManager::Instance().ClearGameData();
  widgets.UnloadGame();
  widgets.roots = {};
  DataManager::Instance().Blackboard = nullptr;
  engine::Display::Close();
  engine::Resources::SetLocal(nullptr);
}

void WidgetTest::Speak(const std::string& language) {
  for (std::string table : {"UIString", "AppUIString"}) {
    nlohmann::json texts;
    // English comes first and the language is laid over it, so a key that the second file lacks
    // keeps its English text. A missing file makes value() throw, even for one table.
    for (const std::string& each : {std::string("en"), language}) {
      auto file = engine::Files::Read(fmt::format("assets/data/{}/{}.json", each, table));
      texts.update(nlohmann::json::parse(file.value()));
    }
    tables.Set("L10N." + table, texts.dump());
  }
}

void WidgetTest::LookAt(const std::string& name, const std::function<void()>& open, double seconds) {
  // One screen is 20:9 and the other 4:3. A name such as "Shop" gives the pictures Shop-2400 and
  // Shop-1024.
  for (auto [width, height] : {std::pair(2400, 1080), std::pair(1024, 768)}) {
    Screen::SetSize(width, height);
    engine::Scenes::Run(0.1);
    if (open) {
      open();
      engine::Scenes::Run(seconds);
    }
    for (auto& data : widgets.roots) {
      for (auto* label : data->uiRoot->object->GetComponentsInChildren<engine::Label>()) {
        // A printed size of exactly 12 fails; labels without text are not measured.
        EXPECT_TRUE(label->text->empty() || label->PrintedFontSize() > 12) << label->text << " is too small to be read";
      }
      for (auto* sprite : data->uiRoot->object->GetComponentsInChildren<engine::Sprite>()) {
        EXPECT_TRUE(sprite->spriteName->empty() || sprite->Entry()) << "There is no sprite " << sprite->spriteName;
      }
    }
    Picture(fmt::format("{}-{}", name, width));
  }
  // Whatever follows in the test sees 1280 by 720 again, not the narrow screen that was checked
  // last.
  Screen::SetSize(1280, 720);
  engine::Scenes::Run(0.1);
}

void WidgetTest::Picture(const std::string& name) {
  const char* folder = std::getenv("KIVRA_PICTURES");
  if (!folder) return;
  engine::Display::SavePicture(fmt::format("{}/{}.png", folder, name));
  engine::Display::Close();  // otherwise all later frames would be drawn, too
}

const std::string& WidgetTest::TextOf(const engine::SceneObject* holder, std::string_view path) {
  return holder->At<engine::Label>(path)->text;
}

engine::Camera* WidgetTest::ShowTown() {
  WidgetManager::UIRootData& data = *widgets.roots[0];
  for (PanelType type : {PanelType::Forefront, PanelType::Front, PanelType::Back, PanelType::Surface}) {
    for (WidgetAnchor anchor : {WidgetAnchor::Center, WidgetAnchor::Top}) {
      data.AnchorsOf(type)->emplace(anchor, engine::SceneObject::New("Anchor", root->object));
    }
  }
  // The two cameras share out the layers: the first root's draws everything except the overlay
  // layer, the second root's draws nothing else. Otherwise the overlay would be drawn by both.
  root->Camera()->layerMask = ~(1u << LayerDef::guiOverlay);
  widgets.roots[1]->camera->layerMask = 1u << LayerDef::guiOverlay;

  engine::SceneObject* eye = engine::SceneObject::New("Town Camera");
  eye->SetPosition({0, 0, -10});
  auto* townCamera = eye->AddComponent<engine::Camera>();
  townCamera->clear = engine::Camera::Clear::Color;
  townCamera->background = {0.56f, 0.78f, 0.87f};
  townCamera->isOrthographic = true;
  // This is half the visible height, so 7.2 units fill a screen of 720 points, which makes 100
  // points a unit.
  townCamera->orthographicSize = 3.6f;
  // Lower than the overlay camera's depth of 20, so the town is drawn beneath it.
  townCamera->depth = -1;
  GameManager::Scene->TownCamera = eye;
  GameManager::Scene->SetMainCamera(townCamera);
  return townCamera;
}

MyAvatarData& WidgetTest::NewPlayer() {
  // Tells the destructor that there is game data to clear.
  hasPlayer_ = true;
  MyAvatarData& player = *DataManager::Instance().NewMyAvatar(7);
  player.Nickname = std::string("Anna");
  return player;
}
