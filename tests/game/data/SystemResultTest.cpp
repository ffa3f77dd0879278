/*
 * Checks how the details of a failure are gathered and passed on. New picks the kind of result
 * from its arguments (an address, a server with its port, or a bare code), chained setters add
 * what becomes known later, and SystemResultException carries the finished result through a throw.
 */
#include "game/data/SystemResult.h"

#include <gtest/gtest.h>

namespace {

TEST(SystemResult, GathersWhatIsKnownOfAFailure) {
  std::shared_ptr<SystemResult> result = SystemResult::New("http://assets", SystemResultCode::AssetBundle_HttpFailed)
                                             ->SetHttpError(404)
                                             ->SetLog("no such archive");
  // The variable has the base type, so the cast is needed to reach Url and HttpErrorCode; it also
  // shows that the setters kept the HTTP kind.
  auto http = std::dynamic_pointer_cast<SystemResultWithHttp>(result);
  ASSERT_TRUE(http);
  EXPECT_EQ(http->ResultCode, SystemResultCode::AssetBundle_HttpFailed);
  EXPECT_EQ(http->Url, "http://assets");
  EXPECT_EQ(http->HttpErrorCode, 404);
  EXPECT_EQ(http->LogMessage, "no such archive");

  auto network = SystemResult::New("gate", 4000, SystemResultCode::Network_Disconnected);
  EXPECT_EQ(network->ServerAddr + ":" + std::to_string(network->ServerPort), "gate:4000");

  SystemResultWithMessage message(SystemResultCode::TS_BannedAccount, "Until Monday");
  EXPECT_EQ(message.Message, "Until Monday");
  EXPECT_EQ(message.LogMessage, "Until Monday");
}

TEST(SystemResult, TravelsAsAnException) {
  try {
    throw SystemResultException(SystemResult::New(static_cast<SystemResultCode>(7777))->SetLog("lost"));
  } catch (const std::exception& error) {
    // The exception's text is the result's LogMessage, so a handler that knows only std::exception
    // can still report the cause.
    EXPECT_STREQ(error.what(), "lost");
    auto& failure = dynamic_cast<const SystemResultException&>(error);
    EXPECT_EQ(static_cast<int>(failure.SystemResult->ResultCode), 7777) << "a server's unknown number is kept";
  }
  EXPECT_EQ(SystemResult::Success->ResultCode, SystemResultCode::Success);
}

}  // namespace
