/*
 * Turns an XML list of sprites into an atlas that finds them by name. Read() checks the file and
 * takes its texture either from the resources or from another atlas. In the first case Add()
 * converts each sprite from pixels to texture coordinates and points; in the second, finished
 * sprites are copied under new names. The sprites lie in a sorted map, which Names() needs for its
 * search by prefix.
 */
#include "engine/widgets/Atlas.h"

#include "engine/platform/formats/Xml.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"

#include <pugixml.hpp>

#include <sstream>

namespace engine {
namespace {

const AssetMaker<Atlas> maker("text",
                              [](std::string bytes, const std::string& name) { return Atlas::Read(bytes, name); });

template <class T>
std::shared_ptr<T> Referred(const std::string& name) {
  // The cast is unchecked and relies on LoadReferred() to return an object of the type it was
  // asked for, or null. Read() handles null.
  return std::static_pointer_cast<T>(Resources::LoadReferred(typeid(T), name));
}

// Returns the four numbers in an attribute, or zeros if the attribute is missing.
std::vector<float> Numbers(const XmlFile& file, const pugi::xml_node& element, const char* attribute) {
  std::string text = element.attribute(attribute).value();
  if (text.empty()) return {0, 0, 0, 0};
  std::istringstream words(text);
  std::vector<float> numbers;
  for (float number; words >> number;) numbers.push_back(number);
  // The loop stops at the first thing that is no number. "1 2 3 4 x" yields four numbers but stops
  // before the end of the text, so it is refused too.
  if (numbers.size() != 4 || !words.eof()) {
    file.Fail(element, std::string(attribute) + " wants four numbers, not \"" + text + "\"");
  }
  return numbers;
}

}  // namespace

// Add() divides by pixelsPerPoint. Read() makes sure that it is above 0; other callers have to do
// so themselves.
Atlas::Atlas(std::shared_ptr<engine::Texture> texture, float pixelsPerPoint)
    : texture_(std::move(texture)), pixelsPerPoint_(pixelsPerPoint) {}

std::shared_ptr<Atlas> Atlas::Read(std::string_view xml, const std::string& fileName) {
  XmlFile file(xml, fileName);
  pugi::xml_node root = file.Root();
  if (std::string_view(root.name()) != "atlas") file.Fail(root, "this is no atlas");
  std::string textureName = root.attribute("texture").value(), otherName = root.attribute("of").value();
  auto other = otherName.empty() ? nullptr : Referred<Atlas>(otherName);
  if (!otherName.empty() && !other) file.Fail(root, "there is no atlas \"" + otherName + "\"");
  // With "of", both atlases share one texture, and the attribute "texture" is not used.
  auto texture = other ? other->Texture() : Referred<engine::Texture>(textureName);
  if (!texture) file.Fail(root, "there is no texture \"" + textureName + "\"");
  float pixelsPerPoint = root.attribute("pixelsPerPoint").as_float(1);
  if (pixelsPerPoint <= 0) file.Fail(root, "pixelsPerPoint has to be above 0");

  auto atlas = std::make_shared<Atlas>(std::move(texture), pixelsPerPoint);
  for (const pugi::xml_node& element : root.children()) {
    // Passes over nodes that are no elements, such as text or comments.
    if (element.type() != pugi::node_element) continue;
    if (std::string_view(element.name()) != "sprite") file.Fail(element, "an atlas consists of sprites");
    std::string name = element.attribute("name").value();
    if (name.empty()) file.Fail(element, "the sprite has no name");
    // Has to come before the sprite is stored, because sprites_[name] would silently reuse the
    // existing entry.
    if (atlas->Find(name)) file.Fail(element, "there are two sprites named " + name);
    if (other) {
      const Sprite* same = other->Find(element.attribute("like").value());
      if (!same) file.Fail(element, "it is like no sprite of " + otherName);
      // The copied measures are already in points, so this file's pixelsPerPoint does not affect
      // them. The copy also brings the old name, which is replaced next.
      Sprite& sprite = atlas->sprites_[name] = *same;
      sprite.name = name;
      continue;
    }
    auto place = Numbers(file, element, "place"), border = Numbers(file, element, "border");
    auto space = Numbers(file, element, "space");
    atlas->Add(name, {place[0], place[1], place[2], place[3]}, {border[0], border[1], border[2], border[3]},
               {space[0], space[1], space[2], space[3]});
  }
  return atlas;
}

void Atlas::Add(const std::string& name, const Rect& place, const Margins& border, const Margins& space) {
  float width = static_cast<float>(texture_->Width), height = static_cast<float>(texture_->Height);
  Sprite& sprite = sprites_[name];
  sprite.name = name;
  // Places count from the top, texture coordinates from the bottom. In a texture 256 pixels high,
  // a place with y 0 and height 96 starts at 1 - 96 / 256 = 0.625 and reaches up to 1.
  sprite.picture = {place.x / width, 1 - (place.y + place.height) / height, place.width / width, place.height / height};
  // With 2 pixels per point, a sprite of 96 pixels becomes 48 points wide and a border of 24
  // pixels becomes 12.
  float points = 1 / pixelsPerPoint_;
  sprite.size = place.Size() * points;
  sprite.left = border.left * points;
  sprite.bottom = border.bottom * points;
  sprite.right = border.right * points;
  sprite.top = border.top * points;
  sprite.leftSpace = space.left * points;
  sprite.bottomSpace = space.bottom * points;
  sprite.rightSpace = space.right * points;
  sprite.topSpace = space.top * points;
}

const Atlas::Sprite* Atlas::Find(std::string_view name) const {
  // Entries of a std::map do not move when others are added, so the returned pointer stays valid
  // as long as the atlas exists.
  auto found = sprites_.find(name);
  return found == sprites_.end() ? nullptr : &found->second;
}

std::vector<std::string> Atlas::Names(std::string_view prefix) const {
  std::vector<std::string> names;
  // Names with the same prefix are neighbours in the sorted map, so the loop starts at the first
  // candidate and ends at the first name that does not match.
  for (auto sprite = sprites_.lower_bound(prefix); sprite != sprites_.end(); ++sprite) {
    if (!sprite->first.starts_with(prefix)) break;
    names.push_back(sprite->first);
  }
  return names;
}

}  // namespace engine
