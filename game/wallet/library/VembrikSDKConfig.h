#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Settings with which an application reaches the wallet service.
namespace VembrikSDK {

enum class PasswordType : std::int32_t { SixDigits = 0, Text = 1 };

// The passcode that encrypts the player's key. The constructor throws ConfigException if the passcode is invalid.
class Password {
 public:
  Password(std::string value, PasswordType type);
  static bool isValid(std::string_view value, PasswordType type);

  const std::string value;
};

// Where a fragment of a key is stored: in a bucket ("S3"), or by the application itself ("Local").
class KeyType {
 public:
  // Throws NotEnoughParameterException if `type` is neither "S3" nor "Local".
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
  // Throws NotEnoughParameterException if the data that the type needs are missing.
  KeyInfo(std::string_view type, std::optional<LocalKeyInfo> localKey, std::optional<BucketInfo> bucket);

  KeyType type;
  std::optional<LocalKeyInfo> localKeyInfo;
  std::optional<BucketInfo> bucketInfo;
};

struct VembrikSDKEnvConfig {
  std::string userPoolId, cognitoRegion = "ap-northeast-1", identityPoolId;
  // Host of the hosted login without a scheme: "login.example.com".
  std::string domain;
  // One entry for each fragment, in order. All fragments are needed to restore the key.
  std::vector<KeyInfo> keyInfoList;
  // Addresses at which the identity servers sign the player out. Empty if there are no such servers.
  std::string fusionauthUrl, keycloakLogoutUrl;
  PasswordType passwordType = PasswordType::SixDigits;
  std::string apiEndpoint;
  // Addresses of the identity pool and of the buckets. Empty if they are in the cloud.
  std::string identityUrl, storageUrl;
};

struct VembrikSDKConfig {
  VembrikSDKEnvConfig envConfig;
  std::string clientId;
  // The address to which the hosted login returns with a code or an error.
  std::string redirectUri;
  // Only checked: it must not exceed the number of fragments. All fragments are always needed.
  std::optional<std::uint8_t> threshold;
};

}  // namespace VembrikSDK
