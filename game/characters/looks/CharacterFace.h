#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Material;
}

// Shows the expressions of a face. Eyes and mouth are cells of a texture, which an expression shows one after another.
// The model has two faces: "off" is the character's own, "on" has the emotions that all faces share.
class CharacterFace final : public engine::Component {
 public:
  void OnEnable() override;

  void SetFacePart(engine::SceneObject& model, std::int32_t bundle, std::string resourceName);
  // If playAnim is false, the first cells of the expression are shown and stay.
  void ChangeFacialExpr(std::string id, bool forceChange, bool playAnim);
  void Express(Kivra::Blueprint::FacialExpressions expression);
  void StopExpression();
  const std::string& GetCurrentFacialExpr() const { return exprID; }

  // A referenceID of 0 means the shared face.
  void SetEyeIndex(std::int32_t referenceID, std::int32_t index);
  void SetMouthIndex(std::int32_t referenceID, std::int32_t index);

  std::int32_t bundleNumber = 0;

 private:
  struct Track;

  bool IsBound() const;
  void ShowOwnFace(bool own);
  void StartTrack(Track track, bool playAnim);
  engine::Routine PlayTrack(Track track);
  engine::Routine FollowUp(std::string nextID, float delay);

  std::string faceResourceName, exprID;
  std::shared_ptr<engine::Material> baseMaterial, emotionMaterial;
  engine::Ref<engine::SceneObject> onPart, offPart;
  bool eyeAnimPlaying = false, mouthAnimPlaying = false;
};
