#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Label;
class PopupList;
class TextureWidget;
}  // namespace engine
class MasterInfo;
class MasterLookView;
class TButtonEnabler;
class TDoubleClickButton;

// Hires a master for one of five lengths of time, or extends the hire of a master by one of them. The player pays with
// crystals, or with the ticket for that time.
class MasterHiringWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Master/MasterHiringWidget";
  static inline bool IsHiring = false;
  static inline std::shared_ptr<MasterInfo> MasterToRenew;

  static void OpenToHire();
  static void OpenToRenew(std::shared_ptr<MasterInfo> master);

  void OnSelectHireDuration();
  void OnClickEgConfirmBtn();
  void OnClickTicketConfirmBtn();
  void OnClickFaqBtn();
  void OnClickCloseBtn();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<MasterLookView> _masterLookView;
  engine::Ref<engine::Label> _ticketRCountText, _ticketSrCountText, _ticketUrCountText, _ticketMrCountText,
      _ticketLrCountText;
  std::vector<std::string> _ticketTextureNames;
  engine::Ref<engine::Label> _durationDescription;
  std::vector<std::string> HireDurationList;
  engine::Ref<engine::PopupList> _popupList;
  engine::Ref<engine::Label> _durationText;
  engine::Ref<TDoubleClickButton> _egDoubleClickConfirmBtn;
  engine::Ref<engine::Label> _egCount;
  engine::Ref<TButtonEnabler> _ticketConfirmBtn;
  engine::Ref<engine::TextureWidget> _ticketTexture;
  engine::Ref<engine::Label> _ticketCount;

 private:
  void ShowMaster();
  // Returns the price of the chosen time. Returns an empty optional and logs an error if the tables do not have five
  // prices.
  std::optional<int> CrystalPrice() const;
  std::int32_t ChosenTicket() const;
  // Closes the screen. Returns false if it has been closed already.
  bool Conclude();

  std::int32_t _currentSelectedIndex = 0;
};

// A button that opens the screen to hire a new master.
class HireMasterBtn final : public engine::Component {
 public:
  void OnClick() { MasterHiringWidget::OpenToHire(); }
};

// The picture of a ticket. Shows a tooltip while it is pressed.
class MasterHiringTicketBtn final : public engine::Component {
 public:
  void ShowTooltip();
  void HideTooltip();
  void Start() override;

  std::int32_t TicketID = 0;
};
