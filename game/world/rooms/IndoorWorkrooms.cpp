/*
 * Declares the three object references of a workroom to the engine by name, then declares both
 * shops with IndoorWorkroom as their base, because they add no fields of their own.
 */
#include "game/world/rooms/IndoorWorkrooms.h"

#include "engine/scene/Declare.h"

static const engine::Declares<IndoorWorkroom> declaredIndoorWorkroom("IndoorWorkroom", [](auto& type) {
  type.Field("frontWall", &IndoorWorkroom::frontWall);
  type.Field("rearWall", &IndoorWorkroom::rearWall);
  type.Field("seat", &IndoorWorkroom::seat);
});
static const engine::Declares<IndoorBeautyShop, IndoorWorkroom> declaredIndoorBeautyShop("IndoorBeautyShop",
                                                                                         [](auto&) {});
static const engine::Declares<IndoorCraftShop, IndoorWorkroom> declaredIndoorCraftShop("IndoorCraftShop", [](auto&) {});
