#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Toggle;
}

// Shows what each grade of the guild may do: a row for each grade, a column for each right. Only the chairman can
// change it.
class GuildAnthMangeWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildAuth Manage Widget";

  static void Open();

  void SetInitState();
  void OnClickSave();
  void OnClickClose();
  void WaitingStart();
  void WaitingEnd();

  void Start() override;
  void OnUpdateView() override;
  void OnEndShrink() override;

  engine::Ref<engine::SceneObject> Chairman, ViewChairman, R3, R2, R1;  // ViewChairman is the co-chairman's
  engine::Ref<engine::SceneObject> SaveBtn;

 private:
  using Rights = std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>>;
  struct Row {
    engine::SceneObject* object;
    int first;  // the first right that this grade can be given
    Kivra::AssociationGrade grade;
  };

  // Returns the rows from the co-chairman down.
  std::vector<Row> Rows() const;
  void SetOneJob(const Row& row, const Rights& rights) const;
  void GetTogAll(const Row& row, Rights& changed) const;

  bool wasClosed_ = false;
};
