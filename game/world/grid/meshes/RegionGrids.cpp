/*
 * Chooses the cells of each region mesh with a test that it hands to ShowRegion(), which builds
 * the shape. Start() does this with the fields as they are then, so a later change needs another
 * call of GenerateMesh().
 */
#include "game/world/grid/meshes/RegionGrids.h"

#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "game/world/grid/GridSystem.h"

static const engine::Declares<RegionGrid> declaredRegionGrid("RegionGrid");
static const engine::Declares<RanchRegionGrid> declaredRanchRegionGrid("RanchRegionGrid");
static const engine::Declares<IndoorRegionGrid> declaredIndoorRegionGrid("IndoorRegionGrid");

void RegionGrid::GenerateMesh(GridAttributes attributes) {
  ShowRegion(
      [&](const Grid& cell) { return cell.TestGridAttribute(attributes) && !cell.TestOccupant(GridOccupants::Site); });
  GridSystem& grids = GridSystem::Instance();
  // Brings the texture up to date before the material gets it, so that the colours match the
  // present marks.
  grids.UpdateOccupantTexture();
  if (auto material = OwnMaterial()) {
    material->Set("_OccupantTex", grids.occupantTexture);
    material->Set("_ElementTex", grids.elementTexture);
  }
}

void RanchRegionGrid::GenerateMesh(GridOccupants occupants, const GridRect& rect) {
  // The rectangle's corner is a whole cell, so ShowRegion() loses nothing when it cuts x and y
  // down to integers.
  engine::Rect area{static_cast<float>(rect.xMin), static_cast<float>(rect.yMin), static_cast<float>(rect.sizeX()),
                    static_cast<float>(rect.sizeY())};
  ShowRegion(area, [&](const Grid& cell) { return cell.TestOccupant(occupants); });
}

void IndoorRegionGrid::GenerateMesh() {
  ShowRegion([](const Grid& cell) { return cell.TestGridAttribute(GridAttributes::Movable); });
}
