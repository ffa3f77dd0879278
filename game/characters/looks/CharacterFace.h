#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Material;
}

// Lets a face blink, smile and frown. Eyes and mouth are cells of a picture, which an expression shows one after the
// other. The model has two faces: "off" is its own, "on" has the emotions that all faces share.
class CharacterFace final : public engine::Component {
 public:
  void OnEnable() override;

  void SetFacePart(engine::SceneObject& model, std::int32_t bundle, std::string resourceName);
  // Without playing it shows the first cells and stays so.
  void ChangeFacialExpr(std::string id, bool forceChange, bool playAnim);
  void Express(Kivra::Blueprint::FacialExpressions expression);
  void StopExpression();
  const std::string& GetCurrentFacialExpr() const { return exprID; }

  // Reference 0 is the shared face.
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
