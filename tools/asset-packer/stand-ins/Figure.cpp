/*
 * Turns a tree of figures into files: a mesh for each figure that has a shape, and one template
 * that refers to them. WriteFigure hands the tree to a Writer, which goes down it recursively,
 * collects the XML in one string and appends the meshes to the caller's list; the template follows
 * last. Whole walks the same tree for another end, merging the visible shapes into one Clay.
 */
#include "tools/asset-packer/stand-ins/Figure.h"

#include "engine/platform/Archive.h"

#include <fmt/format.h>

namespace standins {
namespace {

// Refers to the folder and the list of the caller, so it must not outlive the call that made it.
struct Writer {
  const std::string& folder;
  std::vector<engine::ArchiveFile>& files;
  std::string xml;

  void Write(const Figure& figure, const std::string& path, const std::string& indent) {
    xml += fmt::format(R"({}<object name="{}")", indent, figure.Name);
    if (figure.Position != Vector3()) {
      xml += fmt::format(R"( position="{:g} {:g} {:g}")", figure.Position.x, figure.Position.y, figure.Position.z);
    }
    if (!figure.IsActive) xml += R"( active="false")";
    if (!figure.Attributes.empty()) xml += " " + figure.Attributes;
    xml += ">\n";
    if (!figure.Shape.IsEmpty()) {
      // `path` holds the names from the root down, joined by spaces. Two siblings with shapes
      // therefore need different names, or their meshes would share one.
      std::string shape = "Shapes/" + path;
      files.push_back({folder + shape + ".mesh", "mesh", figure.Shape.Xml()});
      xml += fmt::format(R"({}  <MeshFilter mesh="{}"/> <MeshRenderer material="Materials/{}"/>)", indent, shape,
                         figure.Material);
      xml += "\n";
    }
    if (!figure.Components.empty()) xml += indent + "  " + figure.Components + "\n";
    for (const Figure& part : figure.Parts) Write(part, path + " " + part.Name, indent + "  ");
    xml += indent + "</object>\n";
  }
};

}  // namespace

// An inactive part is left out with everything below it. Places add up through the recursion, but
// the position of the figure itself does not count.
Clay Figure::Whole() const {
  Clay whole;
  whole.Add(Shape);
  for (const Figure& part : Parts) {
    if (part.IsActive) whole.Add(part.Whole(), part.Position);
  }
  return whole;
}

void WriteFigure(const Figure& figure, const std::string& folder, std::vector<engine::ArchiveFile>& files) {
  Writer writer{folder, files, {}};
  writer.Write(figure, figure.Name, "");
  files.push_back({folder + figure.Name + ".prefab", "template", std::move(writer.xml)});
}

}  // namespace standins
