/*
 * Builds results on the heap and fills in their details through setters that can be chained. Each
 * New() creates the class that fits its arguments, and each setter changes that same object and
 * returns a shared pointer to it. The setters rely on shared_from_this(), so a result must already
 * be owned by a shared_ptr when they are called.
 */
#include "game/data/SystemResult.h"

const std::shared_ptr<SystemResult> SystemResult::Success = New(SystemResultCode::Success);

std::shared_ptr<SystemResult> SystemResult::New(SystemResultCode resultCode) {
  return std::make_shared<SystemResult>(resultCode);
}

std::shared_ptr<SystemResultWithNetwork> SystemResult::New(std::string serverAddr, std::int32_t serverPort,
                                                           SystemResultCode resultCode) {
  return std::make_shared<SystemResultWithNetwork>(resultCode)->SetSocketAddr(std::move(serverAddr), serverPort);
}

std::shared_ptr<SystemResultWithHttp> SystemResult::New(std::string url, SystemResultCode resultCode) {
  return std::make_shared<SystemResultWithHttp>(resultCode)->SetUrl(std::move(url));
}

// Returns the base type, as SetLog() does, so in a chain SetHttpError() has to come before either
// of them.
std::shared_ptr<SystemResult> SystemResult::SetException(std::exception_ptr e) {
  Exception = std::move(e);
  return shared_from_this();
}

std::shared_ptr<SystemResult> SystemResult::SetLog(std::string log) {
  LogMessage = std::move(log);
  return shared_from_this();
}

std::shared_ptr<SystemResultWithNetwork> SystemResultWithNetwork::SetSocketAddr(std::string addr, std::int32_t port) {
  ServerAddr = std::move(addr);
  ServerPort = port;
  // The static cast needs no check, because this method runs only on an object of this final
  // class.
  return std::static_pointer_cast<SystemResultWithNetwork>(shared_from_this());
}

std::shared_ptr<SystemResultWithHttp> SystemResultWithHttp::SetUrl(std::string url) {
  Url = std::move(url);
  return std::static_pointer_cast<SystemResultWithHttp>(shared_from_this());
}

std::shared_ptr<SystemResultWithHttp> SystemResultWithHttp::SetHttpError(std::int64_t httpErrorCode) {
  HttpErrorCode = httpErrorCode;
  return std::static_pointer_cast<SystemResultWithHttp>(shared_from_this());
}

SystemResultWithMessage::SystemResultWithMessage(SystemResultCode resultCode, std::string message)
    : SystemResult(resultCode), Message(std::move(message)) {
  // Copies the member, because the parameter has already been moved from. A later SetLog()
  // replaces the log text but leaves Message as it is.
  LogMessage = Message;
}

SystemResultOnLudrinHub::SystemResultOnLudrinHub(SystemResultCode resultCode, std::int32_t statusCode,
                                                 std::string message, std::string url)
    : SystemResult(resultCode), StatusCode(statusCode), Message(std::move(message)), Url(std::move(url)) {}
