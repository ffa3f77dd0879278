/*
 * Sets up a player, the anchors for panels and a camera for the town, so that a test can open
 * parts of the interface over an empty town. Look() opens something at two screen sizes and checks
 * its labels and sprites each time.
 */
#include "tests/support/game/OverTownTest.h"

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"

#include <fmt/format.h>

#include <cstdlib>

using engine::SceneObject;

OverTownTest::OverTownTest() : player(*DataManager::Instance().NewMyAvatar(7)) {
  player.Nickname = std::string("Anna");
  WidgetManager::UIRootData& data = *widgets.roots[0];
  // Four panel types with two anchors each make 8 anchors, all under the first root.
  for (PanelType type : {PanelType::Forefront, PanelType::Front, PanelType::Back, PanelType::Surface}) {
    for (WidgetAnchor anchor : {WidgetAnchor::Center, WidgetAnchor::Top}) {
      data.AnchorsOf(type)->emplace(anchor, SceneObject::New("Anchor", root->object));
    }
  }
  // The first camera leaves out the overlay layer and the second sees nothing else, so no object
  // is drawn by both.
  root->Camera()->layerMask = ~(1u << LayerDef::guiOverlay);
  widgets.roots[1]->camera->layerMask = 1u << LayerDef::guiOverlay;

  SceneObject* eye = SceneObject::New("Town Camera");
  eye->SetPosition({0, 0, -10});
  townCamera = eye->AddComponent<engine::Camera>();
  townCamera->clear = engine::Camera::Clear::Color;
  townCamera->background = {0.56f, 0.78f, 0.87f};
  townCamera->isOrthographic = true;
  // Half the height of the view: 7.2 units on 720 points make 100 points a unit.
  townCamera->orthographicSize = 3.6f;
  townCamera->depth = -1;
  GameManager::Scene->TownCamera = eye;
  GameManager::Scene->SetMainCamera(&*townCamera);
}

OverTownTest::~OverTownTest() { DataManager::Instance().ClearGameData(); }

const std::string& OverTownTest::TextOf(const SceneObject* root, std::string_view path) {
  return root->Find(path)->GetComponent<engine::Label>()->text;
}

// Calls `open` twice, once for each size, so it has to work again while the first result may still
// be there.
void OverTownTest::Look(const std::string& name, const std::function<void()>& open, double seconds) {
  const char* folder = std::getenv("KIVRA_PICTURES");
  for (auto [width, height] : {std::pair(2400, 1080), std::pair(1024, 768)}) {
    engine::Screen::SetSize(width, height);
    engine::Scenes::Run(0.1);
    open();
    engine::Scenes::Run(seconds);
    for (auto* label : root->object->GetComponentsInChildren<engine::Label>()) {
      // A size of exactly 12 is already too small. Labels without text are not checked.
      EXPECT_TRUE(label->text.empty() || label->PrintedFontSize() > 12) << label->text << " is too small to be read";
    }
    for (auto* sprite : root->object->GetComponentsInChildren<engine::Sprite>()) {
      EXPECT_TRUE(sprite->spriteName.empty() || sprite->Entry()) << "There is no sprite " << sprite->spriteName;
    }
    if (folder) engine::Display::SavePicture(fmt::format("{}/{}-{}.png", folder, name, width));
    engine::Display::Close();  // or all frames would be drawn
  }
  // Goes back to the size for which the town camera is set up.
  engine::Screen::SetSize(1280, 720);
  engine::Scenes::Run(0.1);
}
