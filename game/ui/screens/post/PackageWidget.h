#pragma once

#include "game/ui/screens/post/WrittenPostWidget.h"

#include <cstdint>
#include <memory>

class PackageData;
struct StorageCellData;
struct TItem;

// A parcel with goods and a few lines. Sending one takes a stamp; its reader takes the goods out before they throw it
// away.
class PackageWidget final : public WrittenPostWidget {
 public:
  static constexpr std::string_view kID = "Package Widget";

  static void OpenToWrite();

  void SetReadMode(std::int32_t packageNo, std::shared_ptr<Kivra::PackageDetail> packageDetail);
  // The player is back from the storage, with what goes into the parcel or with nothing new.
  void EnableView(std::shared_ptr<StorageCellData> chosen);

  void OnClickSelectItem();
  void OnClickOkay() override;
  void OnClickReceive();
  void OnClickDelete() override;

  void Awake() override;
  void OnSetupView() override;
  void OnDestroy() override;

 private:
  static void GoOnWriting(const std::shared_ptr<StorageCellData>& contents);

  void ShowChosen();
  void ShowItem(const TItem& item);
  void ShowStamps();
  void ShowWhetherFull(bool isFull);
  // What the town says of it; nothing when it has gone.
  std::shared_ptr<PackageData> FindPackage() const;
  TItem Contents() const;
  void Delete();

  std::int32_t packageID = 0;
  std::shared_ptr<Kivra::PackageDetail> packageDetail;
  std::int32_t ticketCount = 0;
  std::shared_ptr<StorageCellData> selectCellData;
};
