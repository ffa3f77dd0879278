/*
 * Builds a tree of objects from XML in two passes. The first walks the elements from the outermost
 * down: MakeObject creates or copies an object, ReadAttributes sets it up, and ReadChildren adds
 * objects, changes parts of copies and hands components to ReadComponent, which queues them in
 * unread_. The second pass, ReadFields, works through that queue once Find can reach the objects
 * by path and the named components through named_. A reader serves for one Read, because it fills
 * template_ and these lists without clearing them first.
 */
#include "engine/scene/TemplateReader.h"

#include "engine/scene/Copies.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneWorld.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateValue.h"

#include <fmt/format.h>

#include <stdexcept>

namespace engine {
// The template itself.

Template::~Template() {
  // root_ is still null if reading failed before the first object was made, for example at a wrong
  // outermost element.
  if (root_) SceneWorld::The().Discard(*root_);
}

std::shared_ptr<Template> Template::Read(std::string_view xml, const std::string& fileName) {
  return TemplateReader(xml, fileName).Read();
}

static const AssetMaker<Template> maker("template", [](const std::string& bytes, const std::string& name) {
  return Template::Read(bytes, name);
});

// Objects.

TemplateReader::TemplateReader(std::string_view xml, const std::string& fileName)
    : file_(xml, fileName), template_(new Template) {}

std::shared_ptr<Template> TemplateReader::Read() {
  pugi::xml_node root = file_.Root();
  std::string_view kind = root.name();
  if (kind == "scene") {
    template_->isScene_ = true;
    // This nameless object only holds the roots of the scene. The loop below lets nothing but
    // objects through, so no component or part can end up on the holder.
    template_->root_ = SceneWorld::The().NewFreeObject("", true);
    for (const pugi::xml_node& child : root.children()) {
      if (std::string_view(child.name()) != "object") Fail(child, "A scene consists of objects only");
    }
    ReadChildren(root, *template_->root_, false);
  } else if (kind == "object") {
    // root_ is set before the content is read, and ReadChildren links each new object as soon as
    // it is made. If Fail throws halfway, the destructor of the template therefore reaches all
    // that was built.
    template_->root_ = MakeObject(root);
    ReadObject(root, *template_->root_);
  } else {
    Fail(root, fmt::format("A template begins with <object> or <scene>, not with <{}>", kind));
  }
  // Works in document order. If two part elements with the same path change the same component,
  // the later one wins.
  for (const Unread& unread : unread_) ReadFields(unread);
  return template_;
}

// Creates a new object, or a copy of another template.
SceneObject* TemplateReader::MakeObject(const pugi::xml_node& element) {
  // A plain object must have a name. For a copy the name is optional, and ReadAttributes sets it
  // later if it is given.
  std::string other = element.attribute("template").value();
  if (other.empty()) {
    std::string name = element.attribute("name").value();
    if (name.empty()) Fail(element, "An object needs a name");
    return SceneWorld::The().NewFreeObject(std::move(name), true);
  }
  auto found = std::static_pointer_cast<Template>(Resources::LoadReferred(typeid(Template), other));
  if (!found || found->IsScene()) Fail(element, fmt::format("There is no template '{}'", other));
  Copies copies;
  SceneObject* copy = copies.Add(found->Root(), true);
  copies.RedirectReferences();
  return copy;
}

// MakeObject has already used the template attribute, so it is only let through here. Its presence
// allows the children to change what was copied.
void TemplateReader::ReadObject(const pugi::xml_node& element, SceneObject& object) {
  ReadAttributes(element, object, "template");
  ReadChildren(element, object, element.attribute("template"));
}

void TemplateReader::ReadChildren(const pugi::xml_node& element, SceneObject& object, bool isCopy) {
  // Counts the elements of each component type inside this one element, so every object and every
  // part starts again at its first component.
  std::map<std::string, std::size_t> counts;
  for (const pugi::xml_node& child : element.children()) {
    std::string_view kind = child.name();
    if (kind == "object") {
      // An object element adds a new child even inside a copy; only a part element reaches the
      // objects that were copied.
      SceneObject* made = MakeObject(child);
      SceneWorld::The().Link(*made, &object, nullptr);
      ReadObject(child, *made);
    } else if (kind == "part") {
      if (!isCopy) Fail(child, "<part> changes a part of another template; this object has none");
      ReadPart(child, object);
    } else if (child.type() == pugi::node_element) {
      ReadComponent(child, object, isCopy, counts);
    } else {
      Fail(child, "Text that belongs to nothing");
    }
  }
}

// The path starts at the enclosing copy or, if parts are nested, at the enclosing part. The part
// is itself copied, so its children are read with isCopy set to true.
void TemplateReader::ReadPart(const pugi::xml_node& element, SceneObject& copy) {
  std::string path = element.attribute("path").value();
  SceneObject* part = copy.Find(path);
  if (!part) Fail(element, fmt::format("'{}' has no part '{}'", copy.Name(), path));
  ReadAttributes(element, *part, "path");
  ReadChildren(element, *part, true);
}

// The attribute called `own` is one that the caller has dealt with: it is accepted without effect,
// while other unknown names are errors.
void TemplateReader::ReadAttributes(const pugi::xml_node& element, SceneObject& object, std::string_view own) {
  for (const pugi::xml_attribute& attribute : element.attributes()) {
    std::string_view name = attribute.name();
    TemplateValue value(*this, element.internal_object(), &object, attribute.value());
    auto vector = [&] {
      auto numbers = value.Numbers(3, 3);
      return Vector3(numbers[0], numbers[1], numbers[2]);
    };
    if (name == "name") {
      object.SetName(value.Text());
    } else if (name == "tag") {
      object.SetTag(value.Text());
    } else if (name == "layer") {
      // A layer name comes first; only text that names no layer is read as a number from 0 to
      // kCount - 1.
      int layer = Layers::Find(value.Text());
      object.SetLayer(layer >= 0 ? layer : static_cast<int>(value.Integer(0, Layers::kCount - 1)));
    } else if (name == "active") {
      object.SetActive(value.Boolean());
    } else if (name == "position") {
      object.SetLocalPosition(vector());
    } else if (name == "rotation") {
      object.SetLocalRotation(value.Rotation());
    } else if (name == "scale") {
      // One number scales all axes alike: "2" gives (2, 2, 2). Two numbers pass this line but fail
      // in vector(), which insists on three.
      auto numbers = value.Numbers(1, 3);
      object.SetLocalScale(numbers.size() == 1 ? Vector3::One() * numbers[0] : vector());
    } else if (name != own) {
      Fail(element, fmt::format("An object has no '{}'", name));
    }
  }
}

// Components.

void TemplateReader::ReadComponent(const pugi::xml_node& element, SceneObject& object, bool isCopy,
                                   std::map<std::string, std::size_t>& counts) {
  std::string name = element.name();
  const ComponentType* type = ComponentType::Find(name);
  if (!type) Fail(element, fmt::format("There is no component '{}'", name));
  Component* component = nullptr;
  if (isCopy) {
    // Tells how many components of this type to pass over. For the second element of a type it is
    // 1: the first match lowers it to 0 and the second is taken. The number then wraps round to
    // its largest value, so no later component matches.
    std::size_t number = counts[name]++;
    for (Component* one : object.GetComponents<Component>()) {
      if (&one->Type() == type && number-- == 0) component = one;
    }
  }
  if (!component) {
    try {
      component = object.AddComponent(*type);
    } catch (const std::logic_error& error) {
      // The exception knows nothing of the XML; Fail adds the place.
      Fail(element, error.what());
    }
  }
  unread_.push_back({component, element});
  std::string given = element.attribute("as").value();
  // Names given with "as" hold for the whole file, not just for one object, so a name may be used
  // only once.
  if (!given.empty() && !named_.emplace(given, component).second) {
    Fail(element, fmt::format("Two components are called '{}'", given));
  }
}

// Writes only the fields that the XML gives, so a component of a copy keeps its other values.
void TemplateReader::ReadFields(const Unread& unread) {
  Component& component = *unread.Who;
  TemplateValue whole(*this, unread.Element.internal_object(), component.object, {}, true);
  for (auto& [name, value] : whole.Fields()) {
    if (name == "as") continue;
    // This is a setting of the component itself and is handled before the declared fields are
    // searched.
    if (name == "enabled") {
      component.SetEnabled(value.Boolean());
      continue;
    }
    const FieldDeclaration* field = component.Type().FindField(name);
    if (!field) value.Fail(fmt::format("is given for '{}', which {} does not have", name, component.Type().Name()));
    field->Kind.Read(field->In(&component), value);
  }
}

// Follows a path step by step. "../Door" goes from `from` to its parent and then looks for Door
// there; a leading '/' starts at the root of the template instead. Only the '#' form returns a
// component as well.
std::pair<SceneObject*, Component*> TemplateReader::Find(std::string_view path, SceneObject* from,
                                                         const pugi::xml_node& place) const {
  // An empty path is a null reference, not a mistake.
  if (path.empty()) return {};
  if (path.starts_with('#')) {
    auto named = named_.find(path.substr(1));
    if (named == named_.end()) Fail(place, fmt::format("No component is called '{}'", path.substr(1)));
    return {named->second->object, named->second};
  }
  SceneObject* object = from;
  std::string_view rest = path;
  if (rest.starts_with('/')) {
    object = template_->root_;
    rest.remove_prefix(1);
  }
  while (object && !rest.empty()) {
    std::string_view step = rest.substr(0, rest.find('/'));
    // Removes the step and its '/'. The last step has no '/', so the length is limited to what is
    // left.
    rest.remove_prefix(std::min(step.size() + 1, rest.size()));
    if (step == "..") {
      object = object->Parent();
    } else if (step != ".") {
      object = object->Find(step);
    }
  }
  if (!object) Fail(place, fmt::format("There is no object '{}'", path));
  return {object, nullptr};
}

}  // namespace engine
