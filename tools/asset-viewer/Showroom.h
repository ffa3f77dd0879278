#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/formats/Image.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class AssetSource;
class SceneObject;
}  // namespace engine

// Shows what is in the packed archives, without a game around them. An exhibit is written
//
//   prop:Tree_Apple                       a template or a picture, by its archive and its name
//   prop:Tree_Apple~DRT/0~DRT/2           with these objects switched over, on to off and off to on
//   animal:Cow@walk01@0.4                 so many seconds into a clip
//   fx:FX_Splash@@0.2                     so many seconds after it has appeared
//   characteranimation:Bone_human&characterequipment:Wear_StrawHat&characteranimation:AnimSet_human@walk01
//                                         a skeleton with what it wears and the clips that it gets
//   characteranimation:Bone_human&characterequipment:Wear_ToolRod>RightHand_root
//                                         with something that hangs on one of its objects, as the game hangs it
//
// The archive "resources" is the application's own assets.
class Showroom {
 public:
  struct View {
    int columns = 0;  // 0: as many as make the sheet about as wide as a screen
    int cell = 300;   // pixels
    // The angles from which an exhibit is seen. With yaw 0 the camera is in front of it.
    float yaw = 25, pitch = 22;
    float reach = 0;  // radius around the middle that can be seen; 0: as much as the exhibit needs
  };

  explicit Showroom(const std::string& archivesFolder);
  ~Showroom();

  // Throws std::runtime_error if there is no archive of that name.
  engine::AssetSource& Archive(std::string_view name) const;
  std::vector<std::string> ArchiveNames() const;
  // Returns the names of all assets of a kind ("template", "texture"), below the archive's folder and without
  // extensions.
  std::vector<std::string> Names(std::string_view archive, std::string_view kind) const;

  // Adds an exhibit to the scene. Effects have not begun yet, because no time passes. Throws std::runtime_error if a
  // part of the exhibit is missing.
  engine::SceneObject* Show(std::string_view exhibit, const engine::Vector3& place = {}, float yaw = 0) const;
  // Returns a picture of all exhibits side by side, each above its name. Clears the scene. Call
  // engine::Clock::TurnByHand() first.
  engine::Image Sheet(const std::vector<std::string>& exhibits, const View& view) const;

 private:
  engine::SceneObject* Bring(std::string_view piece, engine::SceneObject* wearer) const;
  engine::Image Cell(const std::string& exhibit, const View& view) const;

  std::string folder_;
  std::map<std::string, std::shared_ptr<engine::AssetSource>, std::less<>> archives_;
};
