/*
 * Plays a blockchain node that speaks JSON-RPC and knows one kind of transaction, the burning of a
 * token. Answer() unpacks the question and Ask() picks the method. Take() decodes a signed
 * transaction, recovers its signer and records the burn, which Find() then reports. Counts, burned
 * tokens and transactions live in the world's state under "Chain". A wallet has to ask for its
 * count before it sends a transaction, because Take() accepts no signer without one.
 */
#include "sandbox/wallet/ChainNode.h"

#include "engine/platform/crypto/Chain.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"
#include "sandbox/Servers.h"
#include "sandbox/WalletSignature.h"

#include <fmt/format.h>

#include <stdexcept>
#include <vector>

namespace sandbox {
namespace {

constexpr std::uint64_t kChain = 1337;

// An error that a correct client can run into. It is sent to the client.
struct ChainRefusal : std::runtime_error {
  using std::runtime_error::runtime_error;
};

std::string InDigits(std::string_view bytes) { return "0x" + engine::Hash::ToHex(bytes); }
std::string FromDigits(const std::string& digits) {
  auto bytes = engine::Hash::FromHex(digits.substr(digits.starts_with("0x") ? 2 : 0));
  if (!bytes) throw std::runtime_error("Those are no hexadecimal digits");
  return *bytes;
}

// Reads a big-endian number: the bytes 04 00 give 1024. Zero is written as no bytes at all, so a
// leading zero byte is refused.
std::uint64_t NumberFrom(std::string_view bytes) {
  if (bytes.size() > 8 || bytes.starts_with('\0')) throw std::runtime_error("A number is written in another way");
  std::uint64_t number = 0;
  for (unsigned char byte : bytes) number = number << 8 | byte;
  return number;
}

// Takes the first item off a packed list (RLP). Content is what the item holds, and Bytes are all its bytes.
struct Item {
  explicit Item(std::string_view& rest) {
    auto take = [&rest](std::size_t count) {
      if (count > rest.size()) throw std::runtime_error("A transaction ends too early");
      std::string_view taken = rest.substr(0, count);
      rest.remove_prefix(count);
      return taken;
    };
    std::string_view from = rest;
    unsigned mark = static_cast<unsigned char>(take(1)[0]);
    // Strings (from 0x80) and lists (from 0xC0) keep their length in the low six bits. 0x83 and
    // 0xC3 both give 3, so three bytes follow. From 56 on, the value less 55 says how many bytes
    // hold the length: 0xB8 and 0xF8 give 56, so one byte of length comes first.
    std::size_t length = mark & 0x3F;
    if (mark < 0x80) {
      // A byte below 0x80 has no mark of its own and is itself the content.
      Content = from.substr(0, 1);
    } else {
      Content = take(length < 56 ? length : NumberFrom(take(length - 55)));
    }
    Bytes = from.substr(0, from.size() - rest.size());
  }
  std::string_view Content, Bytes;
};

// The counterpart of Item for lists: up to 55 bytes the length is part of the mark, and up to 255
// it takes one byte after 0xF8.
std::string PackList(const std::string& items) {
  if (items.size() < 56) return static_cast<char>(0xC0 + items.size()) + items;
  if (items.size() > 255) throw std::runtime_error("No burn is that long");
  return std::string{'\xF8', static_cast<char>(items.size())} + items;
}

}  // namespace

WebAnswer ChainNode::Answer(const WebRequest& request) {
  Json question = Json::parse(request.Body);
  std::string method = question.at("method");
  servers_.Journal.Count(method);
  Mischief mischief = servers_.TakeMischief(method);
  // A fault with a status ends the request here, before Ask() can change the chain.
  if (mischief.Status) return {.Status = mischief.Status};
  Json answer = {{"jsonrpc", "2.0"}, {"id", question.at("id")}};
  // Just a ChainRefusal becomes an error in the JSON answer. Other exceptions leave this method,
  // since they mean that the client sent something wrong.
  try {
    answer["result"] = Ask(method, question.at("params"));
  } catch (const ChainRefusal& refusal) {
    answer["error"] = {{"code", -32000}, {"message", refusal.what()}};
  }
  return {.Body = answer.dump(), .Headers = {{"Content-Type", "application/json"}}, .Mischief = std::move(mischief)};
}

Json ChainNode::Ask(const std::string& method, const Json& parameters) {
  if (method == "eth_chainId") return fmt::format("{:#x}", kChain);
  if (method == "eth_gasPrice") return "0x3b9aca00";
  if (method == "eth_getTransactionCount") {
    // Decoding and encoding again gives an address one spelling, which has to match the signer's
    // in Take().
    Json& count = servers_.World.State["Chain"]["Counts"][InDigits(FromDigits(parameters.at(0)))];
    if (count.is_null()) {
      count = 0;
      servers_.World.Keep();  // a transaction with this count may come after a restart
    }
    return fmt::format("{:#x}", count.get<int>());
  }
  if (method == "eth_sendRawTransaction") return Take(parameters.at(0));
  if (method == "eth_getTransactionByHash") return Find(parameters.at(0));
  // Take() records a transaction only once its burn has succeeded, so a known one can be reported
  // with status 1.
  if (method == "eth_getTransactionReceipt") {
    return Find(parameters.at(0)).is_null() ? Json() : Json{{"transactionHash", parameters.at(0)}, {"status", "0x1"}};
  }
  throw std::runtime_error("The chain knows no " + method);
}

Json ChainNode::Find(const Json& hash) {
  const Json& known = servers_.World.State["Chain"]["Transactions"];
  // Before the first transaction this is null, on which value() would throw.
  return known.is_object() ? known.value(hash.get<std::string>(), Json()) : Json();
}

Json ChainNode::Take(const std::string& digits) {
  std::string bytes = FromDigits(digits);
  // The items are views into bytes, which therefore has to stay unchanged until the end of the
  // method.
  std::string_view rest = bytes, fields = Item(rest).Content;
  std::vector<Item> items;
  while (!fields.empty()) items.emplace_back(fields);
  if (items.size() != 9 || !rest.empty()) throw std::runtime_error("That is no transaction");

  // The signature is for the first six items, followed by the chain's number in place of the signature.
  std::uint64_t mark = NumberFrom(items[6].Content);
  // The mark holds the chain's number and one bit for recovering the signer (EIP-155). For chain
  // 1337 it is 2709 or 2710.
  if (mark != kChain * 2 + 35 && mark != kChain * 2 + 36) throw std::runtime_error("It is for another chain");
  std::string question;
  for (std::size_t i = 0; i < 6; i++) question += items[i].Bytes;
  // 0x82 announces two bytes, 05 39 for 1337, and each 0x80 is an empty item.
  question += std::string{'\x82', static_cast<char>(kChain >> 8), static_cast<char>(kChain & 255), '\x80', '\x80'};
  std::string signature;
  for (std::size_t i : {7, 8})
    signature += std::string(32 - items[i].Content.size(), '\0') + std::string(items[i].Content);
  signature += static_cast<char>(mark - kChain * 2 - 35);
  std::string signer = SignerOfHash(engine::Signature::Keccak256(PackList(question)), signature);

  Json& chain = servers_.World.State["Chain"];
  std::string hash = InDigits(engine::Signature::Keccak256(bytes)), contract = InDigits(items[3].Content);
  // This comes before the check of the count. A transaction sent twice would otherwise be refused
  // for its count, which the first one has raised.
  if (!Find(hash).is_null()) throw ChainRefusal("already known");
  if (!chain["Counts"].contains(signer)) throw std::runtime_error("Another wallet has signed than asked for its turn");
  int count = chain["Counts"][signer];
  if (NumberFrom(items[0].Content) != static_cast<std::uint64_t>(count)) throw ChainRefusal("nonce too low");
  std::string data(items[5].Content), call = data.substr(0, 4);
  // The data is 4 bytes that select the call and 32 bytes with the token's number, and no money
  // may be sent along.
  if (contract.size() != 42 || data.size() != 36 || InDigits(call) != "0x42966c68" || !items[4].Content.empty()) {
    throw std::runtime_error("That burns no token");
  }
  std::string token = contract + '/' + InDigits(data.substr(4));
  if (chain["Burned"].contains(token)) throw ChainRefusal("execution reverted");
  // Nothing is recorded before all checks have passed, so a refused transaction does not use up
  // the wallet's count.
  chain["Burned"][token] = hash;
  chain["Counts"][signer] = count + 1;
  chain["Transactions"][hash] = {{"hash", hash}, {"from", signer}, {"to", contract}, {"input", InDigits(data)}};
  servers_.World.Keep();
  return hash;
}

}  // namespace sandbox
