#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How an application reaches the wallet service.
namespace VembrikSDK {

enum class PasswordType : std::int32_t { SixDigits = 0, Text = 1 };

// What locks the player's key. The constructor throws ConfigException for what is none.
class Password {
 public:
  Password(std::string value, PasswordType type);
  static bool isValid(std::string_view value, PasswordType type);

  const std::string value;
};

// Where a fragment of a key is kept: in a bucket of the storage ("S3"), or by the application itself ("Local").
class KeyType {
 public:
  // Throws NotEnoughParameterException for other names.
  explicit KeyType(std::string_view type);
  bool IsLocal() const { return isLocal_; }

 private:
  bool isLocal_;
};

struct LocalKeyInfo {
  std::string key;
};

struct BucketInfo {
  std::string bucketRegion = "ap-northeast-1", bucketName;
  std::string keyBackupFileName = "key-backup.txt", presignedUrlFileName = "presigned-url.json";
};

struct KeyInfo {
  // Throws NotEnoughParameterException when what the type needs is not there.
  KeyInfo(std::string_view type, std::optional<LocalKeyInfo> localKey, std::optional<BucketInfo> bucket);

  KeyType type;
  std::optional<LocalKeyInfo> localKeyInfo;
  std::optional<BucketInfo> bucketInfo;
};

struct VembrikSDKEnvConfig {
  std::string userPoolId, cognitoRegion = "ap-northeast-1", identityPoolId;
  // Of the hosted login: "login.example.com", without a scheme.
  std::string domain;
  // One for each fragment, in their order. All are needed to get the key back.
  std::vector<KeyInfo> keyInfoList;
  // Where the identity servers sign the player out, if there are any.
  std::string fusionauthUrl, keycloakLogoutUrl;
  PasswordType passwordType = PasswordType::SixDigits;
  std::string apiEndpoint;
  // Of the identity pool and of the buckets, when they are not in the cloud.
  std::string identityUrl, storageUrl;
};

struct VembrikSDKConfig {
  VembrikSDKEnvConfig envConfig;
  std::string clientId;
  // To which the hosted login returns with a code or an error.
  std::string redirectUri;
  // How many fragments are needed, if somebody wants to say it.
  std::optional<std::uint8_t> threshold;
};

}  // namespace VembrikSDK
