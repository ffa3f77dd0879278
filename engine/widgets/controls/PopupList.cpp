/*
 * Lets the player choose one text from a list that is built anew at each opening. OnClick() opens
 * it through Show(), which creates a child object with its own panel, a background and a row for
 * each entry. The rows report touches through their EventTriggers: a click closes the list and
 * hands the row's text to Set(), which updates the label and raises onChange. OnSelect() closes
 * the list when the selection goes elsewhere, except while touchesRow_ is set.
 */
#include "engine/widgets/controls/PopupList.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <algorithm>

namespace engine {

static const Declares<PopupList> declaredPopupList("PopupList", [](auto& type) {
  type.Field("items", &PopupList::items);
  type.Field("label", &PopupList::label);
  type.Field("atlas", &PopupList::atlas);
  type.Field("backgroundSprite", &PopupList::backgroundSprite);
  type.Field("highlightSprite", &PopupList::highlightSprite);
  type.Field("fontSize", &PopupList::fontSize);
  type.Field("textColor", &PopupList::textColor);
  type.Field("backgroundColor", &PopupList::backgroundColor);
  type.Field("highlightColor", &PopupList::highlightColor);
  type.Field("padding", &PopupList::padding);
  type.Field("onChange", &PopupList::onChange);
  type.Operation("OnClick", &PopupList::OnClick);
  type.Operation("OnSelect", &PopupList::OnSelect);
});

void PopupList::Start() {
  if (!label) label = GetComponentInChildren<Label>(true);
  // The first entry becomes the choice without an event, unless a value was set before.
  if (value_.empty() && !items.empty()) Set(items.front(), false);
}

void PopupList::OnDisable() { Close(); }

int PopupList::Index() const {
  auto found = std::ranges::find(items, value_);
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

void PopupList::Set(const std::string& value, bool notify) {
  // Choosing the present text again raises no event. The value is not checked against `items`, so
  // Index() can be -1 afterwards.
  if (value == value_) return;
  value_ = value;
  // Set() may be called before Start() has looked for the label.
  if (!label) label = GetComponentInChildren<Label>(true);
  if (label) label->text = value;
  if (notify) onChange.Raise(Ref<Component>(this));
}

bool PopupList::IsOpen() const { return list_ && list_->IsActive(); }

void PopupList::OnClick() {
  if (!IsActiveAndEnabled()) return;
  if (IsOpen()) {
    Close();
  } else {
    Show();
  }
}

void PopupList::OnSelect(bool isSelected) {
  // If a row was touched, the list stays open until that row's onClick closes it.
  if (!isSelected && !touchesRow_) Close();
}

void PopupList::Close() {
  if (!list_) return;
  list_->SetActive(false);
  list_->Destroy();
  list_ = nullptr;
  touchesRow_ = false;  // a row that is gone is not told of its release
}

// Opens the list below the widget, or above it if there is no room below.
void PopupList::Show() {
  if (items.empty() || IsOpen()) return;
  const auto* frame = GetComponentInChildren<Widget>(true);
  const Panel* below = Panel::Of(*object);
  if (!frame || !below) return;
  // With font size 22 and padding 10 a row is 42 high, and three rows need 42 * 3 + 10 = 136.
  float row = static_cast<float>(fontSize) + padding * 2;
  Vector2 size{frame->Width(), row * static_cast<float>(items.size()) + padding};

  SceneObject* list = SceneObject::New("Drop-down List", object);
  list->SetLayer(object->Layer());
  // The list stays inactive until its panel, background and rows are complete.
  list->SetActive(false);
  auto* panel = list->AddComponent<Panel>();
  panel->depth = below->depth + 1;
  panel->renderQueue = below->renderQueue;

  Bounds own = frame->BoundsIn(*object), onScreen = frame->BoundsIn(*below->object);
  // Both heights are measured in the coordinates of the panel below, whose clip area ends at y.
  bool hasRoom = onScreen.Min().y - size.y >= below->ClipArea().y;
  // The position is the list's upper edge. For a widget from -20 to 20 and a list 136 high, that
  // is -20 below the widget or 156 above it, where the list ends at 20.
  list->SetLocalPosition({own.center.x, hasRoom ? own.Min().y : own.Max().y + size.y});

  SceneObject* back = SceneObject::New("Background", list);
  back->SetLayer(object->Layer());
  auto* sprite = back->AddComponent<Sprite>();
  sprite->atlas = atlas;
  sprite->spriteName = backgroundSprite;
  sprite->style = Sprite::Style::Sliced;
  sprite->color = backgroundColor;
  sprite->pivot = Pivot::Top;
  sprite->SetSize(size);
  for (std::size_t i = 0; i < items.size(); i++) {
    AddRow(*list, items[i], -padding / 2 - row * static_cast<float>(i), {size.x, row});
  }
  list_ = list;
  list->SetActive(true);
}

void PopupList::AddRow(SceneObject& list, const std::string& text, float top, Vector2 size) {
  SceneObject* row = SceneObject::New(text, &list);
  row->SetLayer(object->Layer());
  // The row is placed by its middle: the first has its top at -5 and a height of 42, so it lies at
  // -26.
  row->SetLocalPosition({0, top - size.y / 2});
  auto* sprite = row->AddComponent<Sprite>();
  sprite->depth = 1;
  sprite->atlas = atlas;
  sprite->style = Sprite::Style::Sliced;
  sprite->color = highlightColor;
  // If the chosen text occurs twice in `items`, both rows are highlighted.
  if (text == value_) sprite->spriteName = highlightSprite;
  sprite->SetSize({size.x - padding, size.y});
  row->AddComponent<BoxCollider2D>()->SetSize(size);

  SceneObject* words = SceneObject::New("Label", row);
  words->SetLayer(object->Layer());
  auto* label = words->AddComponent<Label>();
  label->depth = 2;
  label->text = text;
  label->fontSize = fontSize;
  label->maxLines = 1;
  label->color = textColor;
  label->SetSize({size.x - padding * 3, size.y});

  auto* trigger = row->AddComponent<EventTrigger>();
  Ref<PopupList> self = this;
  trigger->onPress.Add([self] {
    // Has to happen before OnSelect(false) arrives, or the list would close under the finger.
    if (self) self->touchesRow_ = true;
  });
  trigger->onRelease.Add([self] {
    if (!self) return;
    self->touchesRow_ = false;
    // The finger may have left the row. The next touch elsewhere then closes the list.
    if (self->IsOpen()) InterfaceInput::Select(self->object);
  });
  trigger->onClick.Add([self, text] {
    if (!self) return;
    self->Close();
    self->Set(text);
  });
}

}  // namespace engine
