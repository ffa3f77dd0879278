#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/lemurs/LemurGemObject.h"

#include <memory>

class LemurGemData;

// Shows one gem on its cell of the field.
class LemurGemController final : public FindController {
 public:
  explicit LemurGemController(std::shared_ptr<LemurGemData> data);

  // Returns false from three seconds before the gem disappears. It is not worth showing again then.
  bool IsAlive() const;

  void OnLoad() override;
  void OnFree() override;

  std::shared_ptr<LemurGemData> Data;
  engine::Ref<LemurGemObject> Object;  // nullptr while the gem is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
