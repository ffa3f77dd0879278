#pragma once

#include "game/ui/screens/post/WrittenPostWidget.h"

#include <cstdint>
#include <memory>

class PackageData;
struct StorageCellData;
struct TItem;

// Shows a parcel with goods and a few lines, to write or to read. Sending one costs a stamp. The reader takes out the
// goods and can then throw the parcel away.
class PackageWidget final : public WrittenPostWidget {
 public:
  static constexpr std::string_view kID = "Package Widget";

  static void OpenToWrite();

  void SetReadMode(std::int32_t packageNo, std::shared_ptr<Kivra::PackageDetail> packageDetail);
  // Called when the player comes back from the storage. `chosen` are the goods for the parcel, or nullptr if the choice
  // has not changed.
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
  // Returns the town's record of the parcel. nullptr if the parcel is gone.
  std::shared_ptr<PackageData> FindPackage() const;
  TItem Contents() const;
  void Delete();

  std::int32_t packageID = 0;
  std::shared_ptr<Kivra::PackageDetail> packageDetail;
  std::int32_t ticketCount = 0;
  std::shared_ptr<StorageCellData> selectCellData;
};
