/*
 * Shows widgets in gray and brings their colours back. SetNodeToGray walks an object's tree and
 * lets Remember store a widget's colours in a map that all callers share before it overwrites
 * them. SetNodeToColor writes them back from that map and drops the entries. ClearGrayByNode only
 * drops entries, so the widgets keep the colours they have at that moment.
 */
#include "engine/widgets/BasicSprite.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/GUIUtil.h"

#include <algorithm>
#include <unordered_map>

namespace {

using engine::Color;

// A gray widget, and the colours that it had before.
struct Grayed {
  engine::Ref<engine::Widget> widget;
  Color color, effectColor;
};
std::unordered_map<const engine::Widget*, Grayed> grayed(128);
std::size_t tidiedAt = 128;

constexpr Color kLabelEffect = Color::FromBytes(97, 97, 97);

// Stores the widget's colours. Now and then removes the widgets that were destroyed while they were gray.
void Remember(engine::Widget& widget, const Color& effectColor = {}) {
  auto& before = grayed[&widget];
  // An entry whose widget still exists is kept, so graying twice does not store gray as the
  // earlier colour. An entry with an empty widget is either new or left by a destroyed widget at
  // the same address, and is filled in.
  if (before.widget) return;
  before = {&widget, widget.color, effectColor};
  if (grayed.size() <= tidiedAt) return;
  std::erase_if(grayed, [](auto& entry) { return !entry.second.widget; });
  // With 150 entries left, the next tidying waits for more than 300; with 50 left, for more than
  // 128. So the pass over the whole map stays rare.
  tidiedAt = std::max<std::size_t>(128, grayed.size() * 2);
}

// Calls `action` for all widgets at and below an object, including inactive ones.
template <class F>
void ForEachWidget(engine::SceneObject* node, const F& action) {
  if (auto* widget = node->GetComponent<engine::Widget>()) action(*widget);
  for (auto* child = node->FirstChild(); child; child = child->NextSibling()) ForEachWidget(child, action);
}

}  // namespace

void GUIUtil::SetNodeToGray(SceneObject* node, bool includeLabel) {
  ForEachWidget(node, [&](engine::Widget& widget) {
    if (auto* label = dynamic_cast<engine::Label*>(&widget)) {
      if (!includeLabel) return;
      Remember(widget, label->effectColor);
      label->color = Color::White();
      label->effectColor = kLabelEffect;
    } else if (dynamic_cast<engine::BasicSprite*>(&widget)) {
      Remember(widget);
      widget.color = Color::Black();
    }
  });
}

void GUIUtil::SetNodeToColor(SceneObject* node) {
  ForEachWidget(node, [](engine::Widget& widget) {
    auto before = grayed.find(&widget);
    if (before == grayed.end()) return;
    if (before->second.widget) {
      widget.color = before->second.color;
      if (auto* label = dynamic_cast<engine::Label*>(&widget)) label->effectColor = before->second.effectColor;
    }
    grayed.erase(before);
  });
}

void GUIUtil::ClearGrayByNode(SceneObject* node) {
  ForEachWidget(node, [](engine::Widget& widget) { grayed.erase(&widget); });
}
