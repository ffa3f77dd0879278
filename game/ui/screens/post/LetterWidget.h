#pragma once

#include "game/ui/screens/post/WrittenPostWidget.h"

#include <cstdint>

// Shows a letter to write or to read. Its text has a single line.
class LetterWidget final : public WrittenPostWidget {
 public:
  static constexpr std::string_view kID = "Letter Widget";

  static void OpenToWrite();

  void SetReadMode(std::int32_t letterNo, std::shared_ptr<Kivra::LetterDetail> letterDetail);

  void OnChangeMessage() override;
  void OnClickOkay() override;
  void OnClickDelete() override;

  void Awake() override;
  void OnSetupView() override;

 private:
  std::int32_t letterNo = 0;
  std::shared_ptr<Kivra::LetterDetail> letterDetail;
};
