#include "game/net/requests/PackageRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/social/PackageWidget.h"
#include "schema/wire/Package.h"

namespace NetworkHelper {

Context SendPackageRead(std::int32_t packageNo) {
  auto request = New<Kivra::PackageReadReq>();
  request->SetPackageNo(packageNo);
  return Ask<Kivra::PackageReadAck>(request, [=](auto& ack) {
    Apply(ack.PackageChangeList());
    if (!ack.PackageDetail()) return;
    JobHelper::Push([packageNo, detail = ack.PackageDetail()] {
      UIManager::Instance().ChangeToGUIView<PackageWidget>(
          "Package Widget", GUIViewOption::Default, [=](PackageWidget& view) { view.SetReadMode(packageNo, detail); });
    });
  });
}

}  // namespace NetworkHelper
