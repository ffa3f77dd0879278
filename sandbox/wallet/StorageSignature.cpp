/*
 * Computes the signature that a storage request should carry, so that the caller can compare it
 * with the one in the request. StorageClaim takes the header "Authorization" apart, and
 * SignatureOf() repeats the client's calculation with the claimed date, region and header names.
 */
#include "sandbox/wallet/StorageSignature.h"

#include "engine/platform/crypto/Hash.h"
#include "sandbox/WebConnection.h"

#include <sstream>
#include <string_view>

namespace Hash = engine::Hash;

namespace sandbox {

// Returns the value of a member in a text like "... Name=value, ...", or an empty string.
static std::string FindMember(const std::string& text, const std::string& name) {
  std::size_t start = text.find(name + "=");
  if (start == text.npos) return "";
  start += name.size() + 1;
  // For the last member nothing is found and the length becomes huge, which substr() cuts off at
  // the end of the text.
  return text.substr(start, text.find_first_of(", ", start) - start);
}

// Without a header of this scheme all members stay empty.
StorageClaim::StorageClaim(const WebRequest& request) {
  auto found = request.Headers.find("authorization");
  if (found == request.Headers.end() || !found->second.starts_with("AWS4-HMAC-SHA256 ")) return;
  SignedHeaders = FindMember(found->second, "SignedHeaders");
  Signature = FindMember(found->second, "Signature");
  // "KEY/20130524/us-east-1/s3/aws4_request" gives the first three parts. SignatureOf() adds the
  // last two itself.
  std::istringstream credential(FindMember(found->second, "Credential"));
  std::getline(credential, AccessKeyId, '/');
  std::getline(credential, Date, '/');
  std::getline(credential, Region, '/');
}

std::string SignatureOf(const WebRequest& request, const StorageClaim& claim, const std::string& secretKey) {
  // Path and query go in as they arrived, and the headers in the order that the client listed. Any
  // rearrangement changes the hash.
  std::string question = request.Method + '\n' + request.Path + '\n' + request.Query + '\n', name;
  std::istringstream names(claim.SignedHeaders);
  while (std::getline(names, name, ';')) question += name + ':' + request.Headers.at(name) + '\n';
  question += '\n' + claim.SignedHeaders + '\n' + request.Headers.at("x-amz-content-sha256");

  std::string scope = claim.Date + '/' + claim.Region + "/s3/aws4_request";
  std::string text = "AWS4-HMAC-SHA256\n" + request.Headers.at("x-amz-date") + '\n' + scope + '\n' +
                     Hash::ToHex(Hash::Sha256(question));
  std::string key = "AWS4" + secretKey;
  // Each result is the key of the next step, so the order matters.
  for (const std::string& step : {claim.Date, claim.Region, std::string("s3"), std::string("aws4_request")}) {
    key = Hash::HmacSha256(key, step);
  }
  return Hash::ToHex(Hash::HmacSha256(key, text));
}

}  // namespace sandbox
