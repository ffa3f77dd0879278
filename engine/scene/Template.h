#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class SceneObject;

// A tree of objects with their components, written in XML (see assets/README.md): a prop, a screen, a whole scene. Its
// objects never become active; SceneObject::Instantiate copies them.
class Template final : public Asset {
 public:
  // Throws std::runtime_error with file and line if the XML has a mistake or an unknown name.
  static std::shared_ptr<Template> Read(std::string_view xml, const std::string& fileName = "template");
  ~Template() override;

  // Returns the outermost object. In a scene's template, its children become the scene's roots.
  const SceneObject& Root() const { return *root_; }
  bool IsScene() const { return isScene_; }

 private:
  friend class TemplateReader;
  Template() = default;

  SceneObject* root_ = nullptr;
  bool isScene_ = false;
};

}  // namespace engine
