#pragma once

#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"
#include "tools/asset-viewer/Showroom.h"

#include <nlohmann/json.hpp>

#include <string>

// A test of the archives that the build has packed, with their stand-ins for missing art.
class AssetsTest : public engine::EngineTest {
 protected:
  AssetsTest();
  ~AssetsTest() override;
  static void TearDownTestSuite() { engine::Display::Close(); }

  static nlohmann::json ReadJson(const std::string& file);
  // Returns the rows of a design table by their numbers.
  static nlohmann::json Table(const std::string& name) { return ReadJson("assets/data/" + name + ".json"); }
  // Returns what the cameras see. If KIVRA_PICTURES is set, the picture is also saved in that folder.
  static engine::Image TakePicture(const std::string& name);

  Showroom showroom{Sandbox::ArchivesFolder()};
};
