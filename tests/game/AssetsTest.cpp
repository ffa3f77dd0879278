#include "engine/platform/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "tests/support/EngineTest.h"

namespace engine {
namespace {

class Assets : public EngineTest {};

// A template that the code has outgrown shows here, not when a player opens the screen.
TEST_F(Assets, EveryTemplateCanBeRead) {
  // Tests run in the folder of the whole project. Templates may refer to what other archives hold.
  std::map<std::string, std::shared_ptr<AssetSource>> folders;
  for (const std::string& file : Files::List("assets")) {
    if (auto slash = file.find('/'); slash != file.npos) folders.try_emplace(file.substr(0, slash));
  }
  for (auto& [name, source] : folders) source = AssetSource::OpenFolder("assets/" + name);
  Resources::SetLocal(folders["resources"] ? folders["resources"] : AssetSource::OpenFolder("assets/resources"));
  for (auto& [name, source] : folders) {
    for (const std::string& file : Files::List("assets/" + name)) {
      if (!file.ends_with(".prefab")) continue;
      EXPECT_NO_THROW(source->Load<Template>(file)) << name << "/" << file;
    }
  }
  folders.clear();
  Resources::SetLocal(nullptr);
}

}  // namespace
}  // namespace engine
