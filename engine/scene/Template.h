#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class SceneObject;

// A tree of objects with their components, written in XML (assets/README.md tells how): a prop, a screen, a whole
// scene. Its objects never come to life; SceneObject::Instantiate copies them.
class Template final : public Asset {
 public:
  // Throws std::runtime_error with file and line when something in it is wrong or unknown.
  static std::shared_ptr<Template> Read(std::string_view xml, const std::string& fileName = "template");
  ~Template() override;

  // The outermost object. A scene's holds the objects that are to be roots.
  const SceneObject& Root() const { return *root_; }
  bool IsScene() const { return isScene_; }

 private:
  friend class TemplateReader;
  Template() = default;

  SceneObject* root_ = nullptr;
  bool isScene_ = false;
};

}  // namespace engine
