/*
 * Sets up the fixture that the asset tests share, and checks the archives as a whole: templates,
 * materials, the paths that clips move, pictures and sounds. The first test reads the written
 * .prefab files, while the others go through the packed archives of the showroom.
 */
#include "tests/assets/AssetsTest.h"

#include "engine/animation/Animation.h"
#include "engine/audio/AudioClip.h"
#include "engine/platform/files/Files.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Template.h"
#include "tests/support/BuildFolder.h"

#include <cstdlib>
#include <map>

AssetsTest::AssetsTest() {
  // Lets code under test load from the built resources by path. The setting is global, so the
  // destructor takes it back before the next test.
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder(InBuildFolder("application/resources")));
}
AssetsTest::~AssetsTest() { engine::Resources::SetLocal(nullptr); }

nlohmann::json AssetsTest::ReadJson(const std::string& file) {
  // The `true` after the null callback makes malformed text throw instead of giving a discarded
  // value.
  return nlohmann::json::parse(engine::Files::Read(file).value(), nullptr, true, /*ignore_comments=*/true);
}

engine::Image AssetsTest::TakePicture(const std::string& name) {
  engine::Image picture = engine::Display::Picture();
  if (const char* folder = std::getenv("KIVRA_PICTURES")) {
    engine::Files::Write(std::string(folder) + "/" + name + ".png", picture.EncodePng());
  }
  return picture;
}

namespace {

// Finds templates that no longer suit the code. All archives are open here, because a template may refer to assets of
// other archives.
TEST_F(AssetsTest, EveryTemplateThatPeopleWroteCanBeRead) {
  std::map<std::string, std::shared_ptr<engine::AssetSource>> folders;
  for (const std::string& file : engine::Files::List("assets")) {
    if (!file.ends_with(".prefab")) continue;
    // The first folder names the archive and the rest is the name inside it: "fx/A.prefab" is
    // "A.prefab" in "fx". The map opens each folder once and keeps it open until the test ends.
    std::size_t slash = file.find('/');
    auto& folder = folders[file.substr(0, slash)];
    if (!folder) folder = engine::AssetSource::OpenFolder("assets/" + file.substr(0, slash));
    // The inner check reports a template that comes back null and the outer one a template that
    // throws; either way the loop goes on to the next file.
    EXPECT_NO_THROW(EXPECT_TRUE(folder->Load<engine::Template>(file.substr(slash + 1))) << file) << file;
  }
  // Fails if the listing came back empty, when the loop would have checked nothing.
  EXPECT_TRUE(folders.contains("resources"));
}

TEST_F(AssetsTest, EveryTemplateLoadsAndHasMaterialsThatCanBeDrawn) {
  for (const std::string& archive : showroom.ArchiveNames()) {
    for (const std::string& name : showroom.Names(archive, "template")) {
      SCOPED_TRACE(archive + ":" + name);
      auto loaded = showroom.Archive(archive).Load<engine::Template>(name);
      ASSERT_TRUE(loaded);
      // With `true`, renderers on inactive objects are included, so parts that the game switches
      // on later are checked as well.
      for (auto* renderer : loaded->Root().GetComponentsInChildren<engine::Renderer>(true)) {
        for (auto& material : renderer->sharedMaterials) EXPECT_TRUE(material && material->IsSupported());
      }
    }
  }
}

TEST_F(AssetsTest, EveryClipOfAModelMovesObjectsThatTheModelHas) {
  for (const std::string& archive : showroom.ArchiveNames()) {
    for (const std::string& name : showroom.Names(archive, "template")) {
      auto loaded = showroom.Archive(archive).Load<engine::Template>(name);
      if (loaded->Root().ChildCount() == 0) continue;  // a set of clips for other models
      for (auto* animation : loaded->Root().GetComponentsInChildren<engine::Animation>(true)) {
        for (engine::AnimationState* state : animation->States()) {
          for (auto& track : state->Clip()->Tracks()) {
            // An empty path means the object that has the Animation; other paths start from that
            // object, not from the root of the template.
            ASSERT_TRUE(track.path.empty() || animation->object->Find(track.path))
                << archive << ":" << name << "@" << state->Name() << " moves " << track.path;
          }
        }
      }
    }
  }
}

TEST_F(AssetsTest, EveryPictureAndSoundCanBeRead) {
  for (const std::string& archive : showroom.ArchiveNames()) {
    engine::AssetSource& source = showroom.Archive(archive);
    for (auto& name : showroom.Names(archive, "texture")) {
      EXPECT_FALSE(source.Load<engine::Texture>(name)->Pixels().empty()) << name;
    }
    for (auto& name : showroom.Names(archive, "sound")) EXPECT_TRUE(source.Load<engine::AudioClip>(name)) << name;
  }
}

}  // namespace
