/*
 * Builds a list of names indexed by layer number and hands it to the engine while static objects
 * are initialised. No other code has to call it.
 */
#include "game/foundation/LayerDef.h"

#include "engine/scene/Layers.h"

namespace {

// A layer that is added to LayerDef.h needs a row here, or its name stays empty.
constexpr std::pair<int, const char*> kNames[] = {
    {LayerDef::ground, "Ground"},
    {LayerDef::water, "Water"},
    {LayerDef::touchable, "Touchable"},
    {LayerDef::collision_touchable, "Collision_Touchable"},
    {LayerDef::collision, "Collision"},
    {LayerDef::mountable, "Mountable"},
    {LayerDef::stackable, "Stackable"},
    {LayerDef::mountable_stackable, "Mountable_Stackable"},
    {LayerDef::stackable_touchable, "Stackable_Touchable"},
    {LayerDef::mountable_stackable_touchable, "Mountable_Stackable_Touchable"},
    {LayerDef::place_selected, "Place_Selected"},
    {LayerDef::overlay, "Overlay"},
    {LayerDef::overlay_touchable, "Overlay_Touchable"},
    {LayerDef::character, "Character"},
    {LayerDef::gui, "GUI"},
    {LayerDef::guiHud, "GUIHud"},
    {LayerDef::gui3D, "GUI3D"},
    {LayerDef::guiOverlay, "GUIOverlay"},
    {LayerDef::guiPhysics, "GUIPhysics"},
    {LayerDef::characterAvoidance, "CharacterAvoidance"},
};

// Registers the names by which templates refer to the layers.
[[maybe_unused]] const bool areNamed = [] {
  // Numbers without a row, such as 1 to 7, keep empty names. The count must exceed 27, the highest
  // layer in the table, because the indexing below is unchecked.
  std::vector<std::string> names(engine::Layers::kCount);
  names[0] = "Default";
  for (auto& [layer, name] : kNames) names[static_cast<std::size_t>(layer)] = name;
  engine::Layers::SetNames(std::move(names));
  engine::Layers::SetApart(LayerDef::characterAvoidance);
  return true;
}();

}  // namespace
