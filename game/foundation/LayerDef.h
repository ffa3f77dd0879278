/*
 * Defines layers as bit positions and combines them into 32-bit masks at compile time. A layer
 * number and a mask are both plain integers, so the compiler can't tell them apart: Mask() takes
 * layer numbers, and finished masks are joined with |. Some masks build on others, so a change to
 * one can spread.
 */
#pragma once

#include <cstdint>

// The layers of the scene, by which cameras, touches and rays select objects, and masks of layers that are often used
// together.
namespace LayerDef {

// As a bit position, a layer must lie between 0 and 31 and be unique, or two layers would share a
// bit.
inline constexpr int ground = 8;
inline constexpr int water = 9;
inline constexpr int touchable = 10;
inline constexpr int collision_touchable = 11;
inline constexpr int collision = 12;
inline constexpr int mountable = 13;
inline constexpr int stackable = 14;
inline constexpr int mountable_stackable = 15;
inline constexpr int stackable_touchable = 16;
inline constexpr int mountable_stackable_touchable = 17;
inline constexpr int place_selected = 18;
inline constexpr int overlay = 19;
inline constexpr int overlay_touchable = 20;
inline constexpr int character = 21;
inline constexpr int gui = 22;
inline constexpr int guiHud = 23;
inline constexpr int gui3D = 24;
inline constexpr int guiOverlay = 25;
inline constexpr int guiPhysics = 26;
inline constexpr int characterAvoidance = 27;

template <class... Layers>
constexpr std::uint32_t Mask(Layers... layers) {
  // Mask(water, ground) gives 512 | 256 = 768. The final 0u makes an empty list give 0.
  return ((std::uint32_t{1} << layers) | ... | 0u);
}

inline constexpr std::uint32_t maskForNone = 0;
// gui3D is not part of this mask.
inline constexpr std::uint32_t maskForGUI = Mask(gui, guiPhysics, guiHud, guiOverlay);
inline constexpr std::uint32_t maskForTouch = Mask(touchable, collision_touchable, stackable_touchable,
                                                   mountable_stackable_touchable, place_selected, overlay_touchable);
inline constexpr std::uint32_t maskForHUD = Mask(guiHud);
// A layer added here also enters maskForGroundHeight, maskForMoveCollision and
// maskForAllCollision.
inline constexpr std::uint32_t maskForProp =
    Mask(mountable, mountable_stackable, collision, stackable, collision_touchable, stackable_touchable,
         mountable_stackable_touchable);
inline constexpr std::uint32_t maskForWater = Mask(water);
inline constexpr std::uint32_t maskForGround = Mask(ground);
inline constexpr std::uint32_t maskForGroundHeight = maskForProp | Mask(water, ground);
// Of the layers in maskForProp, this leaves out collision, stackable and collision_touchable.
inline constexpr std::uint32_t maskForTouchMove =
    Mask(water, ground, mountable, mountable_stackable, stackable_touchable, mountable_stackable_touchable);
// Differs from maskForGroundHeight only in that water is missing.
inline constexpr std::uint32_t maskForMoveCollision = maskForProp | Mask(ground);
inline constexpr std::uint32_t maskForMovePathCollision = Mask(collision, ground, collision_touchable);
inline constexpr std::uint32_t maskForMountableCollision =
    Mask(mountable, mountable_stackable, mountable_stackable_touchable, ground);
inline constexpr std::uint32_t maskForAllCollision = maskForGroundHeight;
// This is maskForMountableCollision with water added.
inline constexpr std::uint32_t maskForAllPathCollision =
    Mask(mountable, mountable_stackable, mountable_stackable_touchable, ground, water);
inline constexpr std::uint32_t maskForPlaceHang = Mask(collision, ground);
inline constexpr std::uint32_t maskForPlace = Mask(ground);
inline constexpr std::uint32_t maskForTouable = Mask(touchable);

}  // namespace LayerDef
