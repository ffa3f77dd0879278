#pragma once

#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"
#include "tools/asset-viewer/Showroom.h"

#include <nlohmann/json.hpp>

#include <string>

// A test of what the build has packed, stand-ins and all.
class AssetsTest : public engine::EngineTest {
 protected:
  AssetsTest();
  ~AssetsTest() override;
  static void TearDownTestSuite() { engine::Display::Close(); }

  static nlohmann::json ReadJson(const std::string& file);
  // A design table: its rows by their numbers.
  static nlohmann::json Table(const std::string& name) { return ReadJson("assets/data/" + name + ".json"); }
  // What the cameras see. With KIVRA_PICTURES set it is left in that folder, too.
  static engine::Image TakePicture(const std::string& name);

  Showroom showroom{Sandbox::ArchivesFolder()};
};
