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

// The packed archives without a game around them, for whoever wants to see what is in them. An exhibit is written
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
    int columns = 0;  // as many as make the sheet about as wide as a screen
    int cell = 300;   // pixels
    // Where the eye is: with yaw 0 before the exhibit, whose front looks along z.
    float yaw = 25, pitch = 22;
    float reach = 0;  // how far it sees from the middle; as far as the exhibit needs unless said
  };

  explicit Showroom(const std::string& archivesFolder);
  ~Showroom();

  // Throws std::runtime_error when there is none of that name.
  engine::AssetSource& Archive(std::string_view name) const;
  std::vector<std::string> ArchiveNames() const;
  // The assets of a kind ("template", "texture") by their names below the archive's folder, without extensions.
  std::vector<std::string> Names(std::string_view archive, std::string_view kind) const;

  // Brings an exhibit into the scene; time does not pass. Throws std::runtime_error when something of it is missing.
  engine::SceneObject* Show(std::string_view exhibit, const engine::Vector3& place = {}, float yaw = 0) const;
  // All exhibits side by side, each over its name. Clears the scene, and wants the clock in hand.
  engine::Image Sheet(const std::vector<std::string>& exhibits, const View& view) const;

 private:
  engine::SceneObject* Bring(std::string_view piece, engine::SceneObject* wearer) const;
  engine::Image Cell(const std::string& exhibit, const View& view) const;

  std::string folder_;
  std::map<std::string, std::shared_ptr<engine::AssetSource>, std::less<>> archives_;
};
