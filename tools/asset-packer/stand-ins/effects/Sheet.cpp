/*
 * Packs a sheet's small pictures into one square texture of four by four cells and describes a
 * material for each. PaintAll fills the cells row by row from the top. AddMaterials works out the
 * same places again as scale and offset, so the two must change together.
 */
#include "tools/asset-packer/stand-ins/effects/Sheet.h"

#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/painting/Picture.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace standins::effects {
namespace {

constexpr std::size_t kColumns = 4;

engine::Image PaintAll(const Sheet& sheet) {
  int pixels = sheet.Points * painting::Picture::kPixelsPerPoint, side = pixels * static_cast<int>(kColumns);
  engine::Image all{side, side, std::vector<std::uint8_t>(side * side * 4)};
  for (std::size_t i = 0; i < sheet.Cells.size(); i++) {
    painting::Picture cell(sheet.Points, sheet.Points);
    cell.Paint(painting::Box({}, {1000, 1000}), Paint(sheet.EdgeColor, 0));
    sheet.Cells[i].paint(cell);
    engine::Image painted = cell.ToImage();
    for (int row = 0; row < pixels; row++) {
      // With cells 64 pixels wide, side is 256 and cell 5 starts at pixel (1 * 64 + 0) * 256 + 1 *
      // 64 = 16448.
      std::size_t at = (i / kColumns * pixels + row) * side + i % kColumns * pixels;
      std::copy_n(&painted.Pixels[row * pixels * 4], pixels * 4, &all.Pixels[at * 4]);
    }
  }
  return all;
}

}  // namespace

void Sheet::AddPicture(Filler& filler) const {
  if (Cells.size() > kColumns * kColumns) throw std::length_error(fmt::format("The sheet of {} is full.", Folder));
  // The closure copies the sheet, but its Cells and Folder still point to the caller's data, which
  // must outlive it.
  filler.AddPicture("FX", fmt::format("{}/Sheet", Folder), [sheet = *this] { return PaintAll(sheet); });
}

void Sheet::AddMaterials(Filler& filler, const char* shader, const char* ending) const {
  constexpr float kPart = 1.0f / kColumns;
  for (std::size_t i = 0; i < Cells.size(); i++) {
    // Offsets count from the bottom, rows from the top: cell 5 gets 0.25 and 1 - 2 * 0.25 = 0.5.
    std::string xml = fmt::format(
        R"(<material shader="{0}"><texture name="_MainTex" value="{1}/Sheet" scale="{2} {2}" offset="{3} {4}"/></material>)",
        shader, Folder, kPart, static_cast<float>(i % kColumns) * kPart,
        1 - static_cast<float>(i / kColumns + 1) * kPart);
    filler.AddFile("FX", fmt::format("{}/{}{}.mat", Folder, Cells[i].name, ending), [xml] { return xml; });
  }
}

}  // namespace standins::effects
