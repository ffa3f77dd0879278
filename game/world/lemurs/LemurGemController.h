#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/lemurs/LemurGemObject.h"

#include <memory>

class LemurGemData;

// Brings one gem to its cell of the field.
class LemurGemController final : public FindController {
 public:
  explicit LemurGemController(std::shared_ptr<LemurGemData> data);

  // False when too little of its time is left to show it anew.
  bool IsAlive() const;

  void OnLoad() override;
  void OnFree() override;

  std::shared_ptr<LemurGemData> Data;
  engine::Ref<LemurGemObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
