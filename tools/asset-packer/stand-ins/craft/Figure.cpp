/*
 * Turns a tree of figures into a template and the files it refers to. FilesOf() lets a Writer walk
 * the tree: Object() writes one object and calls itself for the parts, while Renderer() and
 * Animation() return a component and add meshes and clips to the shared list of files. Part() and
 * Whole() go down the same tree to find an object or to join the visible shapes.
 */
#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include "engine/platform/files/Archive.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>

namespace standins {
namespace {

std::string NameFor(const std::string& content) { return engine::ArchiveVersion::Of(content).Hash.substr(0, 12); }

// Returns the attribute with a blank before it, or an empty string if it has its usual value.
std::string Attribute(std::string_view name, const std::string& value, std::string_view usual = {}) {
  return value == usual ? std::string() : fmt::format(R"( {}="{}")", name, value);
}

class Writer {
 public:
  std::vector<engine::ArchiveFile> files;

  // Attributes with their usual value are left out. An active object passes an empty string, which
  // counts as usual, so "active" is written just for hidden ones.
  std::string Object(const Figure& figure, const std::string& indent) {
    std::string xml =
        indent + "<object" + Attribute("name", figure.Name) + Attribute("position", Short(figure.Position), "0 0 0") +
        Attribute("rotation", Short(figure.Rotation), "0 0 0") + Attribute("scale", Short(figure.Scale), "1 1 1") +
        Attribute("active", figure.IsActive ? "" : "false") + Attribute("layer", figure.Layer) +
        Attribute("tag", figure.Tag) + ">\n";
    for (const std::string& components : {Renderer(figure), Animation(figure), figure.Components}) {
      if (!components.empty()) xml += indent + "  " + components + "\n";
    }
    for (const Figure& part : figure.Parts) xml += Object(part, indent + "  ");
    return xml + indent + "</object>\n";
  }

 private:
  std::string Renderer(const Figure& figure) {
    if (figure.Shape.IsEmpty()) return {};
    std::string shape = figure.Shape.Xml(figure.Bones ? &*figure.Bones : nullptr), mesh = "Shapes/" + NameFor(shape);
    files.push_back({mesh + ".mesh", "mesh", std::move(shape)});
    // "Prop" becomes "Materials/Prop", while a name with a slash, such as "Faces/Plain,
    // Materials/Prop", is taken as it is.
    bool isWholeName = figure.Material.find('/') != std::string::npos;
    std::string look = Attribute("material", (isWholeName ? "" : "Materials/") + figure.Material) +
                       Attribute("castsShadows", figure.CastsShadows ? "" : "false") +
                       Attribute("receivesShadows", figure.ReceivesShadows ? "" : "false");
    if (!figure.Bones) return fmt::format(R"(<MeshFilter mesh="{}"/> <MeshRenderer{}/>)", mesh, look);

    // The mesh refers to bones by their index in Shape.Bones(), so this list must keep that order.
    std::vector<std::string> bones = figure.Shape.Bones();
    const std::string& root = figure.Bones->Bones().front().Name;
    // Something to wear lists bare bone names. Otherwise each bone becomes a path from this
    // object: A/B below ".." is written as "../A/B".
    if (figure.BonesBelow.empty()) {
      return fmt::format(R"(<SkinnedMeshRenderer mesh="{}"{}/> <SkinnedMeshBones rootBone="{}" bones="{}"/>)", mesh,
                         look, root, fmt::join(bones, ", "));
    }
    for (std::string& bone : bones) bone = figure.BonesBelow + "/" + figure.Bones->PathOf(bone);
    return fmt::format(R"(<SkinnedMeshRenderer mesh="{}"{} rootBone="{}/{}" bones="{}"/>)", mesh, look,
                       figure.BonesBelow, root, fmt::join(bones, ", "));
  }

  std::string Animation(const Figure& figure) {
    if (figure.Clips.empty()) return {};
    std::vector<std::string> names;
    for (const Clip& clip : figure.Clips) {
      std::string xml = clip.Xml();
      // The hash does not cover the clip's name, so two names for the same motion share a folder,
      // and the last part of the path keeps them apart.
      names.push_back("Clips/" + NameFor(xml) + "/" + clip.Name());
      files.push_back({names.back() + ".anim", "animation", std::move(xml)});
    }
    return fmt::format(R"(<Animation clip="{}" clips="{}" playAutomatically="{}"/>)", names.front(),
                       fmt::join(names, ", "), figure.PlaysAtOnce);
  }
};

}  // namespace

Figure& Figure::Part(std::string_view path) {
  // For "DRT/Door", this level looks up "DRT" and leaves "Door" to the part it finds. Without a
  // slash, substr() takes the whole path and the search ends here.
  std::size_t slash = path.find('/');
  auto found = std::ranges::find(Parts, path.substr(0, slash), &Figure::Name);
  if (found == Parts.end()) throw std::invalid_argument(fmt::format("'{}' has no part '{}'.", Name, path));
  return slash == path.npos ? *found : found->Part(path.substr(slash + 1));
}

Clay Figure::Whole() const {
  Clay whole = Shape;
  for (const Figure& part : Parts) {
    // A part that is left out takes its own parts with it. AddTurned() has a single factor, so
    // Scale.y stands for the scale along all axes.
    if (part.IsActive && part.Material != "Glow")
      whole.AddTurned(part.Whole(), part.Position, part.Rotation, part.Scale.y);
  }
  return whole;
}

std::string BoxCollider(const Vector3& size, const Vector3& at) {
  // The centre is raised by half the height to put the box's foot at `at`: a height of 0.7 on the
  // ground gives a centre at 0.35.
  return fmt::format(R"(<BoxCollider center="{}" size="{}"/>)", Short(at + Vector3(0, size.y / 2, 0)), Short(size));
}

std::string CapsuleCollider(float radius, float height, const Vector3& at) {
  return fmt::format(R"(<CapsuleCollider center="{}" radius="{}" height="{}"/>)", Short(at + Vector3(0, height / 2, 0)),
                     Short(radius), Short(height));
}

std::vector<engine::ArchiveFile> FilesOf(const Figure& figure, const std::string& folder) {
  Writer writer;
  std::string xml = writer.Object(figure, "");
  writer.files.push_back({folder + figure.Name + ".prefab", "template", std::move(xml)});
  // The list is a member of `writer`, so it would be copied without std::move.
  return std::move(writer.files);
}

}  // namespace standins
