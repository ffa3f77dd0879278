#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Atlas;
class Label;

// A drop-down list of texts. Touching it opens the list; touching an entry or anything else closes the list.
class PopupList final : public Component {
 public:
  std::vector<std::string> items;
  // Shows the chosen text. If it is not set, the first label on this object or below is used.
  Ref<Label> label;
  std::shared_ptr<engine::Atlas> atlas;
  std::string backgroundSprite, highlightSprite;
  int fontSize = 22;
  engine::Color textColor{0.3f, 0.2f, 0.1f, 1}, backgroundColor, highlightColor;
  float padding = 10;

  Event onChange;  // raised with this component as argument

  const std::string& Value() const { return value_; }
  // Index() returns the position of the chosen text in `items`, or -1 if it is not there.
  int Index() const;
  void Set(const std::string& value, bool notify = true);
  void Clear() { items.clear(); }
  void AddItem(std::string text) { items.push_back(std::move(text)); }

  bool IsOpen() const;
  void Show();
  void Close();

  void OnClick();
  void OnSelect(bool isSelected);

  void Start() override;
  void OnDisable() override;

 private:
  void AddRow(SceneObject& list, const std::string& text, float top, Vector2 size);

  std::string value_;
  Ref<SceneObject> list_;
  bool touchesRow_ = false;
};

}  // namespace engine
