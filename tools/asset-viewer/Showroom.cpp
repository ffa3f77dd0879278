/*
 * Builds exhibits from their written form and takes pictures of them. Show cuts the text into
 * pieces and gives each to Bring, which loads it from an archive and adds an object, or gives the
 * clips of a set to the wearer. Cell puts camera, light and caption around one shown exhibit, and
 * Sheet copies the cells into one image. The marks are cut in a fixed order, '@', '&', '>', ':'
 * and '~', because each Take shortens the text that the next one sees.
 */
#include "tools/asset-viewer/Showroom.h"

#include "engine/animation/Animation.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/text/TextMesh.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/foundation/scene/SkinnedMeshBones.h"
#include "game/world/helpers/GOHelper.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

using engine::Animation;
using engine::Bounds;
using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr std::string_view kExtension = ".ttrs";
constexpr float kFieldOfView = 24;
// Left out of the main camera's mask in Cell, and the only layer that the caption's camera draws.
constexpr int kCaptionLayer = 31;

// Returns the part of the text before the mark, and removes that part and the mark from the text.
std::string_view Take(std::string_view& text, char mark) {
  // Without the mark, find returns npos and the whole text is taken: a first Take at ':' turns
  // "prop:Tree" into "prop" and leaves "Tree", a second one takes "Tree" and leaves nothing.
  std::size_t end = std::min(text.find(mark), text.size());
  std::string_view taken = text.substr(0, end);
  // Limited to the size, because remove_prefix must not go past the end when there was no mark.
  text.remove_prefix(std::min(end + 1, text.size()));
  return taken;
}

struct Exhibit {
  explicit Exhibit(std::string_view text) {
    pieces = Take(text, '@');
    clip = Take(text, '@');
    seconds = text.empty() ? 0 : std::stof(std::string(text));
  }
  // Points into the text given to the constructor, which must outlive it. Show eats it up piece by
  // piece.
  std::string_view pieces;
  std::string clip;
  float seconds;
};

// Passes a found object through, so that a lookup can stand inside a larger expression, and turns
// nullptr into an error that says what was sought and where.
SceneObject* Need(SceneObject* found, const SceneObject& where, std::string_view name) {
  if (!found) throw std::runtime_error(fmt::format("{} has no object '{}'.", where.Name(), name));
  return found;
}

// Ties the piece's meshes to the wearer's bones. As in the game, inactive objects are left out.
void TieToBones(SceneObject& piece, SceneObject& wearer) {
  // Bones are sought below the wearer, not below the piece, and a missing one ends the exhibit
  // with an error.
  auto bone = [&](const std::string& name) { return Need(GOHelper::FindChild(&wearer, name), wearer, name); };
  for (SkinnedMeshBones* names : piece.GetComponentsInChildren<SkinnedMeshBones>()) {
    auto* renderer = names->GetComponent<engine::SkinnedMeshRenderer>();
    renderer->rootBone = bone(names->rootBone);
    for (const std::string& name : names->bones) renderer->bones.emplace_back(bone(name));
  }
}

// Moves a held thing into the fist as the game does, unless the thing has clips of its own.
void Grip(SceneObject& piece, const SceneObject& socket) {
  // The socket is the wearer itself if the piece names none, so its name decides whether this is a
  // hand at all.
  if (!socket.Name().ends_with("Hand_root") || piece.GetComponent<Animation>()) return;
  piece.SetLocalPosition({-0.075f, 0, 0});
  if (socket.Name().starts_with("Left")) piece.SetLocalAngles({0, 180, 0});
}

// Returns whether a template holds nothing but clips.
bool IsSet(const SceneObject& model) {
  // A root that draws something is an object to show, even if it has no children.
  return model.GetComponent<Animation>() && model.ChildCount() == 0 && !model.GetComponent<engine::Renderer>();
}

// Keeps the names of the clips, so that Strike finds them on the wearer. The set itself never
// enters the scene.
void Teach(SceneObject& wearer, Animation& set) {
  auto* animation = wearer.GetComponent<Animation>();
  if (!animation) animation = wearer.AddComponent<Animation>();
  for (engine::AnimationState* state : set.States()) animation->AddClip(state->Clip(), state->Name());
}

// Hides the drawing of the emotions. A face has this one and a drawing of its own, and the game shows one of them.
void CalmFace(SceneObject& piece) {
  if (piece.GetComponentInChildren<SkinnedMeshBones>() && piece.Find("on")) piece.Find("on")->SetActive(false);
}

// Must come after all pieces are there, because the clip may come from one of them. Animations
// that lack the clip are passed over. Sample applies the pose at once, without waiting for time to
// pass.
void Strike(SceneObject& object, const std::string& clip, float seconds) {
  bool isKnown = false;
  for (Animation* animation : object.GetComponentsInChildren<Animation>()) {
    if (!animation->State(clip)) continue;
    isKnown = animation->Play(clip);
    animation->State(clip)->time = seconds;
    animation->Sample();
  }
  if (!isKnown) throw std::runtime_error(fmt::format("{} has no clip '{}'.", object.Name(), clip));
}

// Returns the bounds of all solid parts, as they stand at rest. An effect gets room for its particles.
Bounds Around(SceneObject& object) {
  std::optional<Bounds> all;
  for (engine::Renderer* renderer : object.GetComponentsInChildren<engine::Renderer>()) {
    if (dynamic_cast<engine::ParticleSystem*>(renderer)) continue;
    Bounds bounds = renderer->WorldBounds();
    if (auto* skinned = dynamic_cast<engine::SkinnedMeshRenderer*>(renderer); skinned && skinned->mesh) {
      // Only the middle is carried into the world; the extents stay those of the mesh.
      bounds = skinned->mesh->LocalBounds();
      bounds.center = skinned->object->PointToWorld(bounds.center);
    }
    // Starts with the first part instead of an empty box at the origin, which would widen the view
    // of anything that stands elsewhere.
    if (!all) all = bounds;
    all->Encapsulate(bounds.center - bounds.extents);
    all->Encapsulate(bounds.center + bounds.extents);
  }
  // Reached if there are no renderers, or only particle systems.
  return all.value_or(Bounds{{0, 0.8f, 0}, Vector3::One() * 1.2f});
}

void AddCaption(std::string_view exhibit) {
  auto* camera = SceneObject::New("Caption")->AddComponent<engine::Camera>();
  camera->isOrthographic = true;
  camera->orthographicSize = 0.5f;
  // Clears only the depth, so that the exhibit's picture stays and the caption lies over it.
  camera->clear = engine::Camera::Clear::Depth;
  camera->depth = 1;
  camera->layerMask = 1u << kCaptionLayer;
  SceneObject* line = SceneObject::New("Line");
  line->SetLayer(kCaptionLayer);
  line->SetPosition({0, -0.455f, 1});
  auto* text = line->AddComponent<engine::TextMesh>();
  // Keeps what follows the last colon. Without a colon, npos + 1 wraps to 0 and the whole text
  // stays.
  text->text = exhibit.substr(exhibit.rfind(':') + 1);
  // Up to 22 characters keep the full size; longer lines shrink to fit, so that 40 characters get
  // 0.05.
  text->size = std::min(0.09f, 2.0f / static_cast<float>(text->text.size()));
  text->color = {0.2f, 0.16f, 0.12f, 1};
}

}  // namespace

Showroom::Showroom(const std::string& archivesFolder) : folder_(archivesFolder) {
  for (const std::string& file : engine::Files::List(folder_)) {
    if (!file.ends_with(kExtension)) continue;
    // The key is the file's name without the extension: "prop.ttrs" is found as "prop".
    archives_[file.substr(0, file.size() - kExtension.size())] = engine::AssetSource::OpenArchive(folder_ + "/" + file);
  }
}

Showroom::~Showroom() = default;

engine::AssetSource& Showroom::Archive(std::string_view name) const {
  // Answered before the map is searched, so this name never means a packed file.
  if (name == "resources") return engine::Resources::Local();
  auto found = archives_.find(name);
  if (found == archives_.end()) throw std::runtime_error(fmt::format("There is no archive '{}'.", name));
  return *found->second;
}

std::vector<std::string> Showroom::ArchiveNames() const {
  std::vector<std::string> names;
  // Sorted, as the map is. "resources" appears only if the folder has a file of that name.
  for (auto& [name, archive] : archives_) names.push_back(name);
  return names;
}

std::vector<std::string> Showroom::Names(std::string_view archive, std::string_view kind) const {
  std::vector<std::string> names;
  // Opens the file itself, because the entries are read from engine::Archive and not from the
  // sources in archives_.
  auto opened = engine::Archive::Open(fmt::format("{}/{}{}", folder_, archive, kExtension));
  for (const engine::Archive::Entry& entry : opened->Entries()) {
    std::string_view name = entry.Name.substr(0, entry.Name.rfind('.'));
    // Deeper folders stay in the name: "Assets/Abs/prop/a/b" gives "a/b".
    for (int folder = 0; folder < 3; folder++) Take(name, '/');  // "Assets/Abs/prop/"
    if (entry.Kind == kind) names.emplace_back(name);
  }
  return names;
}

SceneObject* Showroom::Bring(std::string_view piece, SceneObject* wearer) const {
  // After this, piece holds only the socket's name.
  // "characterequipment:Wear_ToolRod~DRT>RightHand_root" leaves "RightHand_root" there, and the
  // next two cuts yield the archive, the name and the switches "DRT".
  std::string_view switches = Take(piece, '>');
  engine::AssetSource& archive = Archive(Take(switches, ':'));
  std::string_view name = Take(switches, '~');
  SceneObject* parent = wearer && !piece.empty() ? Need(GOHelper::FindChild(wearer, piece), *wearer, piece) : wearer;

  if (auto model = archive.Load<engine::Template>(name)) {
    // Without a wearer there is nobody to teach, and the set is added like any other template.
    if (wearer && IsSet(model->Root())) {
      Teach(*wearer, *model->Root().GetComponent<Animation>());
      return wearer;
    }
    SceneObject* object = SceneObject::Instantiate(model->Root(), parent);
    if (wearer) {
      // Comes before CalmFace, because TieToBones skips inactive objects and would leave the
      // hidden meshes without bones.
      TieToBones(*object, *wearer);
      Grip(*object, *parent);
    }
    // Comes before the switches, so that "~on" can bring the emotions back.
    CalmFace(*object);
    while (!switches.empty()) {
      std::string_view path = Take(switches, '~');
      SceneObject* part = Need(object->Find(path), *object, path);
      part->SetActive(!part->IsActiveSelf());
    }
    return object;
  }
  auto picture = archive.Load<engine::Texture>(name);
  if (!picture) throw std::runtime_error(fmt::format("There is neither a template nor a picture '{}'.", name));
  SceneObject* object = SceneObject::New(std::string(name), parent);
  object->AddComponent<engine::SpriteRenderer>()->sprite = std::move(picture);
  return object;
}

SceneObject* Showroom::Show(std::string_view text, const Vector3& place, float yaw) const {
  Exhibit exhibit(text);
  // The first piece becomes the wearer of all others, so a skeleton must be written before its
  // clothes and clips.
  SceneObject* object = Bring(Take(exhibit.pieces, '&'), nullptr);
  while (!exhibit.pieces.empty()) Bring(Take(exhibit.pieces, '&'), object);
  object->SetPosition(place);
  object->SetAngles({0, yaw, 0});
  if (!exhibit.clip.empty()) Strike(*object, exhibit.clip, exhibit.seconds);
  return object;
}

engine::Image Showroom::Cell(const std::string& text, const View& view) const {
  engine::Scenes::Reset();
  SceneObject* object = Show(text);
  // Seconds with a clip were already used by Strike. Without one, the scene runs that long, so
  // that effects get going before the bounds are taken.
  if (Exhibit exhibit(text); exhibit.clip.empty()) engine::Scenes::Run(exhibit.seconds);

  Bounds bounds = Around(*object);
  bool isFlat = object->GetComponent<engine::SpriteRenderer>();
  // A picture is seen straight on, so its longer side counts and view.reach does not. Other
  // exhibits are turned, so half the diagonal of their box has to fit.
  float reach = isFlat           ? std::max(bounds.extents.x, bounds.extents.y) * 1.25f
                : view.reach > 0 ? view.reach
                                 : bounds.extents.Length() * 1.1f;
  // Half the angle is 12 degrees with a tangent of about 0.213, so a reach of 1 puts the camera
  // about 4.7 away.
  float distance = reach / std::tan(kFieldOfView / 2 / engine::kDegrees);
  SceneObject* eye = SceneObject::New("Eye");
  if (!isFlat) eye->SetAngles({view.pitch, view.yaw + 180, 0});
  eye->SetPosition(bounds.center - eye->Forward() * distance);
  auto* camera = eye->AddComponent<engine::Camera>();
  camera->fieldOfView = kFieldOfView;
  // Both planes grow with the distance, so that tiny and huge exhibits fit between them alike.
  camera->nearClip = distance / 10;
  camera->farClip = distance * 3;
  camera->clear = engine::Camera::Clear::Color;
  camera->background = {0.72f, 0.82f, 0.74f, 1};
  camera->layerMask = ~(1u << kCaptionLayer);
  SceneObject* sun = SceneObject::New("Sun");
  // Turns with the camera, always 35 degrees off its yaw, so that light falls alike in every view.
  sun->SetAngles({50, view.yaw + 215, 0});
  sun->AddComponent<engine::Light>();
  AddCaption(text);
  return engine::Display::Picture();
}

engine::Image Showroom::Sheet(const std::vector<std::string>& exhibits, const View& view) const {
  int count = static_cast<int>(exhibits.size());
  // Cells of 300 pixels give 6 columns, or fewer if there are fewer exhibits. Cells wider than
  // 1800 still give one.
  int columns = view.columns > 0 ? view.columns : std::min(count, std::max(1800 / view.cell, 1));
  // Rounds the rows up: 8 exhibits in 6 columns make (8 + 5) / 6 = 2 rows.
  engine::Image sheet{columns * view.cell, (count + columns - 1) / columns * view.cell, {}};
  // Four bytes for each pixel, all white, which is what unused cells of the last row keep.
  sheet.Pixels.assign(static_cast<std::size_t>(sheet.Width) * sheet.Height * 4, 0xFF);
  // Must precede Cell, because the copying below relies on pictures of exactly this size.
  engine::Screen::SetSize(view.cell, view.cell);
  for (int i = 0; i < count; i++) {
    engine::Image cell = Cell(exhibits[i], view);
    for (int row = 0; row < view.cell; row++) {
      // Counts pixels, not bytes. With 6 columns of 300 pixels, exhibit 7 starts at row 300 and
      // column 300.
      int at = (i / columns * view.cell + row) * sheet.Width + i % columns * view.cell;
      std::copy_n(cell.Pixels.begin() + row * view.cell * 4, view.cell * 4, sheet.Pixels.begin() + at * 4);
    }
  }
  engine::Scenes::Reset();
  return sheet;
}
