#include "game/wallet/library/KeyFragmentStorage.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/net/Url.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/Util.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <optional>

using engine::HttpAnswer;
using engine::StorageCredentials;
using engine::Task;

namespace VembrikSDK {
namespace {

// Returns the content of one of the player's files, or an empty optional if the bucket has no file of that name.
Task<std::optional<std::string>> Read(KeyFragmentStorage storage, StorageCredentials credentials, BucketInfo bucket,
                                      std::string file) {
  std::string root = storage.storageUrl.empty()
                         ? fmt::format("https://{}.s3.{}.amazonaws.com", bucket.bucketName, bucket.bucketRegion)
                         : fmt::format("{}/{}", storage.storageUrl, bucket.bucketName);
  engine::HttpRequest question{.Url = fmt::format("{}/{}/{}", root, engine::Url::Escape(storage.subId), file),
                               .StorageRegion = bucket.bucketRegion,
                               .Credentials = credentials};
  HttpAnswer answer = co_await Util::Ask(question);
  // If the device's clock is wrong, requests now use the time of the storage's answer, so the second try works.
  if (answer.Body.find("<Code>RequestTimeTooSkewed</Code>") != std::string::npos) {
    answer = co_await Util::Ask(question);
  }
  if (answer.Status == 200) co_return answer.Body;
  if (answer.Status == 404 && answer.Body.find("<Code>NoSuchKey</Code>") != std::string::npos) co_return std::nullopt;
  throw LoginFailedException(fmt::format("{} of {}: {}", file, bucket.bucketName, answer.Status));
}

Task<std::string> Retrieve(KeyFragmentStorage storage, StorageCredentials credentials, KeyInfo info) {
  if (info.type.IsLocal()) co_return info.localKeyInfo->key;
  auto fragment = co_await Read(storage, credentials, *info.bucketInfo, info.bucketInfo->keyBackupFileName);
  // An empty file means that the answer was cut off. If the fragment counted as missing, a new key would overwrite it.
  if (fragment && fragment->empty()) throw LoginFailedException("a fragment came without its text");
  co_return fragment.value_or("");
}

// Builds the request that uploads a fragment. The service has left a form in the bucket whose fields allow storing this
// one file. Returns a request without an address if the form is invalid.
engine::HttpRequest FillForm(std::string_view form, const std::string& fileName, const std::string& fragment) {
  nlohmann::ordered_json json = engine::Json::ParseInOrder(form);
  if (!json.is_object() || !json.contains("url") || !json["url"].is_string() || !json.contains("fields") ||
      !json["fields"].is_object()) {
    return {};
  }
  // Only HTTPS or this machine is allowed, because the fragment is encrypted with only six digits.
  std::string address = json["url"].get<std::string>();
  auto parts = engine::Url::Parse(address);
  if (!parts || (parts->Scheme != "https" && !parts->IsLoopback())) return {};
  std::string boundary = engine::Hash::ToHex(engine::SecureRandom(16)), body;
  for (auto& [name, value] : json["fields"].items()) {
    if (!value.is_string()) return {};
    printlog("form field: " + name);
    body += fmt::format(
        "--{}\r\nContent-Type: text/plain; charset=utf-8\r\nContent-Disposition: form-data; name=\"{}\"\r\n\r\n{}\r\n",
        boundary, name, value.get<std::string>());
  }
  body += fmt::format(
      "--{0}\r\nContent-Type: text/plain\r\nContent-Disposition: form-data; name=\"file\"; filename=\"{1}\"\r\n\r\n"
      "{2}\r\n--{0}--\r\n",
      boundary, fileName, fragment);
  return {.Url = address,
          .Method = "POST",
          .Headers = {{"Content-Type", "multipart/form-data; boundary=" + boundary}},
          .Body = body};
}

Task<bool> Store(KeyFragmentStorage storage, StorageCredentials credentials, KeyInfo info, std::string fragment) {
  if (info.type.IsLocal()) co_return true;  // the application stores local fragments itself
  const BucketInfo& bucket = *info.bucketInfo;
  auto form = co_await Read(storage, credentials, bucket, bucket.presignedUrlFileName);
  engine::HttpRequest upload = FillForm(form.value_or(""), bucket.keyBackupFileName, fragment);
  if (upload.Url.empty()) co_return false;
  HttpAnswer answer = co_await Util::Ask(upload);
  co_return answer.Status >= 200 && answer.Status < 300;
}

// Waits for all tasks and returns their results. If some fail, the first error is thrown after all have ended.
Task<std::vector<std::string>> AllOf(std::vector<Task<std::string>> tasks) {
  std::vector<std::string> results;
  std::exception_ptr failure;
  for (const Task<std::string>& task : tasks) {
    try {
      results.push_back(co_await task);
    } catch (const std::exception&) {
      if (!failure) failure = std::current_exception();
    }
  }
  if (failure) std::rethrow_exception(failure);
  co_return results;
}

}  // namespace

Task<std::vector<std::string>> KeyFragmentStorage::retrieveKeys() const {
  KeyFragmentStorage storage = *this;
  StorageCredentials rights = co_await storage.credentials.GetCredentials();
  std::vector<Task<std::string>> reads;
  for (const KeyInfo& info : storage.keyInfos) reads.push_back(Retrieve(storage, rights, info));
  co_return co_await AllOf(std::move(reads));
}

Task<> KeyFragmentStorage::storeKeys(std::vector<std::string> fragments) const {
  KeyFragmentStorage storage = *this;
  StorageCredentials rights = co_await storage.credentials.GetCredentials();
  for (std::size_t i = 0; i < storage.keyInfos.size(); i++) {
    if (fragments.at(i).empty()) continue;
    bool isStored = co_await Store(storage, rights, storage.keyInfos[i], fragments[i]);
    if (!isStored) throw LoginFailedException(fmt::format("key backup for {} failed", i));
  }
}

}  // namespace VembrikSDK
