/*
 * Plays facial expressions by looking up a row of the blueprint data and moving the texture cells
 * of eyes and mouth. SetFacePart() binds the two faces of a model and must come first, since
 * ChangeFacialExpr() ignores requests until both are found. Changes of expression go through
 * ChangeFacialExpr(), which stops the running routines, chooses a face and starts a track for the
 * eyes and one for the mouth. FollowUp() waits for both tracks and then calls ChangeFacialExpr()
 * with the next expression, so a chain of rows runs by itself.
 */
#include "game/characters/looks/CharacterFace.h"

#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Avatar.h"

namespace {

constexpr const char* kRestingExpression = "Idle";
constexpr const char* kCellOffset = "_UVOffset";

// How the cells of a texture are arranged: in columns, from the top left. All sizes are in texels.
struct FaceCells {
  float width, height, pictureSize;
  std::int32_t perColumn;  // 0 if there is only one column

  // The rows count downwards while the offset's second value falls, hence the minus sign. Index 5
  // of kOwnEyes is column 1, row 1: 102 / 256 = 0.398 and -64 / 256 = -0.25. A perColumn of 0 must
  // skip the division, and the index is then the row itself.
  engine::Vector2 OffsetOf(std::int32_t index) const {
    std::int32_t column = perColumn ? index / perColumn : 0, row = index - column * perColumn;
    return engine::Vector2{static_cast<float>(column) * width, static_cast<float>(-row) * height} / pictureSize;
  }
};
constexpr FaceCells kOwnEyes{102, 64, 256, 4}, kOwnMouths{52, 32, 256, 0};
constexpr FaceCells kSharedEyes{102, 64, 512, 8}, kSharedMouths{52, 32, 512, 16};

std::shared_ptr<engine::Material> OwnMaterialOf(const engine::SceneObject& part) {
  auto* renderer = part.GetComponent<engine::Renderer>();
  return renderer ? renderer->Material() : nullptr;
}

}  // namespace

// What the eyes or the mouth show during an expression.
struct CharacterFace::Track {
  // Pointers to members let one routine, PlayTrack(), serve both the eyes and the mouth.
  void (CharacterFace::*show)(std::int32_t, std::int32_t);
  bool CharacterFace::* isPlaying;
  std::int32_t referenceID;
  std::vector<std::int32_t> cells;
  std::vector<float> seconds;
  std::int32_t restingCell;
  bool loops;
};

// No track is started while the component is inactive, so an expression chosen meanwhile begins
// here. It must be forced, because its ID is already the current one.
void CharacterFace::OnEnable() {
  if (!exprID.empty()) ChangeFacialExpr(exprID, true, true);
}

void CharacterFace::SetFacePart(engine::SceneObject& model, std::int32_t bundle, std::string resourceName) {
  faceResourceName = std::move(resourceName);
  bundleNumber = bundle;
  offPart = model.Find("off");
  onPart = model.Find("on");
  if (!offPart || !onPart) return;
  baseMaterial = OwnMaterialOf(*offPart);
  emotionMaterial = OwnMaterialOf(*onPart);
  // Without this, a face that was already at rest would keep "Idle" as its ID, and
  // StopExpression() would return before it set up the new model.
  exprID.clear();
  StopExpression();
}

// Returns false if the face was taken off. It may belong to another character by now.
bool CharacterFace::IsBound() const { return onPart && offPart && onPart->IsChildOf(object); }

void CharacterFace::Express(Kivra::Blueprint::FacialExpressions expression) {
  ChangeFacialExpr(std::string(NameOf(expression)), false, true);
}

void CharacterFace::StopExpression() { ChangeFacialExpr(kRestingExpression, false, true); }

void CharacterFace::ChangeFacialExpr(std::string id, bool forceChange, bool playAnim) {
  if (!IsBound() || (id == exprID && !forceChange)) return;
  exprID = std::move(id);
  StopAllRoutines();
  // A stopped PlayTrack() never reaches the line that clears its flag, so it is done here.
  // Otherwise the next FollowUp() would wait for ever.
  eyeAnimPlaying = mouthAnimPlaying = false;
  if (!BlueprintStorage::Instance().IsLoaded()) return ShowOwnFace(true);
  auto row = BlueprintStorage::Instance().GetFacialExpr(exprID, faceResourceName);
  if (!row) return engine::LogWarning("FacialExpr not found : ExprID={} ResourceName={}", exprID, faceResourceName);

  ShowOwnFace(row->ReferenceID() != 0);
  StartTrack({&CharacterFace::SetEyeIndex,
              &CharacterFace::eyeAnimPlaying,
              row->ReferenceID(),
              {row->EyeIndexes().begin(), row->EyeIndexes().end()},
              {row->EyeDeltas().begin(), row->EyeDeltas().end()},
              row->EyeIdleIndex(),
              row->EyeLoop()},
             playAnim);
  StartTrack({&CharacterFace::SetMouthIndex,
              &CharacterFace::mouthAnimPlaying,
              row->ReferenceID(),
              {row->MouthIndexes().begin(), row->MouthIndexes().end()},
              {row->MouthDeltas().begin(), row->MouthDeltas().end()},
              row->MouthIdleIndex(),
              row->MouthLoop()},
             playAnim);
  bool isEndless = row->EyeLoop() && row->MouthLoop();
  if (!playAnim || isEndless || row->NextExprID().empty() || !IsActiveAndEnabled()) return;
  // The resting expression stays for another 1.5 to 2.5 seconds after its tracks, while others
  // pass on without a delay.
  float delay = row->ExprID() == kRestingExpression ? engine::RandomRange(1.5f, 2.5f) : 0;
  StartRoutine(FollowUp(row->NextExprID(), delay));
}

void CharacterFace::ShowOwnFace(bool own) {
  offPart->SetActive(own);
  onPart->SetActive(!own);
}

void CharacterFace::StartTrack(Track track, bool playAnim) {
  if (track.cells.empty()) return;
  if (!playAnim || track.seconds.empty()) {
    (this->*track.show)(track.referenceID, track.cells.front());
  } else if (IsActiveAndEnabled()) {
    // Cells without a time get 0 seconds and surplus times are dropped: 3 cells with the times
    // {0.1} get {0.1, 0, 0}.
    track.seconds.resize(track.cells.size());
    StartRoutine(PlayTrack(std::move(track)));
  }
}

engine::Routine CharacterFace::PlayTrack(Track track) {
  this->*track.isPlaying = true;
  do {
    for (std::size_t frame = 0; frame < track.cells.size(); ++frame) {
      (this->*track.show)(track.referenceID, track.cells[frame]);
      co_yield engine::WaitForSeconds(track.seconds[frame]);
    }
  } while (track.loops);
  // A resting cell of 0 or less leaves the last cell of the track on show.
  if (track.restingCell > 0) (this->*track.show)(track.referenceID, track.restingCell);
  this->*track.isPlaying = false;
}

engine::Routine CharacterFace::FollowUp(std::string nextID, float delay) {
  // Waits for a frame at least. Otherwise two expressions without tracks that follow each other would loop for ever.
  do {
    co_yield nullptr;
  } while (eyeAnimPlaying || mouthAnimPlaying);
  if (delay > 0) co_yield engine::WaitForSeconds(delay);
  ChangeFacialExpr(std::move(nextID), false, true);
}

void CharacterFace::SetEyeIndex(std::int32_t referenceID, std::int32_t index) {
  auto& material = referenceID ? baseMaterial : emotionMaterial;
  if (!material) return;
  auto [x, y] = (referenceID ? kOwnEyes : kSharedEyes).OffsetOf(index);
  auto offset = material->GetVector(kCellOffset);
  // The eyes use x and y, the mouth z and w of the same vector. Each setter reads it first, so
  // that the other's half is written back unchanged.
  material->Set(kCellOffset, engine::Material::Vector{x, y, offset.z, offset.w});
}

void CharacterFace::SetMouthIndex(std::int32_t referenceID, std::int32_t index) {
  auto& material = referenceID ? baseMaterial : emotionMaterial;
  if (!material) return;
  // Index 17 of the shared mouths is column 1, row 1, so z is 52 / 512 = 0.102 and w is -32 / 512
  // = -0.0625.
  auto [z, w] = (referenceID ? kOwnMouths : kSharedMouths).OffsetOf(index);
  auto offset = material->GetVector(kCellOffset);
  material->Set(kCellOffset, engine::Material::Vector{offset.x, offset.y, z, w});
}
