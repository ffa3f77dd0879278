#include "game/wallet/WalletABI.h"

#include "engine/platform/crypto/Chain.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/crypto/Signature.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/TokenRequests.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/signin/UserWallet.h"
#include "schema/wire/Nft.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>
#include <vector>

namespace Chain = engine::Chain;
using engine::SecretStore;
using engine::Task;
using nlohmann::json;

namespace GameWallet {
namespace {

constexpr std::string_view kBurnedKey = "burned_tokens";
constexpr std::uint64_t kGasLimit = 100'000;
constexpr double kSecondsForNode = 30;
constexpr std::size_t kContractLength = 20;
constexpr const char* kTestToken = "171";
constexpr int kSecondsForReceipt = 120;

struct BurnedToken {
  std::string TokenId, Contract, Owner;
  // The signed transaction in the form that a node expects, and its hash.
  std::string Transaction, Hash;
  // Set if a node refused the transaction and did not know it. Another node may have accepted it just before, so the
  // next sign-in checks again.
  bool IsRefused = false;
  // Set if the server has accepted the request for the content. The server may still not see the burn in time and list
  // the token again.
  bool IsAccepted = false;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(BurnedToken, TokenId, Contract, Owner, Transaction, Hash, IsRefused,
                                                IsAccepted)

std::vector<BurnedToken> ReadBurned() {
  auto text = SecretStore::Instance().Get(kBurnedKey);
  return text ? json::parse(*text).get<std::vector<BurnedToken>>() : std::vector<BurnedToken>();
}

std::vector<BurnedToken> BurnedBut(const BurnedToken& token) {
  std::vector<BurnedToken> tokens = ReadBurned();
  std::erase_if(tokens, [&](auto& kept) { return kept.Hash == token.Hash; });
  return tokens;
}

void KeepBurned(const BurnedToken& token) {
  std::vector<BurnedToken> tokens = BurnedBut(token);
  tokens.push_back(token);
  SecretStore::Instance().Set(kBurnedKey, json(tokens).dump());
}

void ForgetBurned(const BurnedToken& token) { SecretStore::Instance().Set(kBurnedKey, json(BurnedBut(token)).dump()); }

// Returns the stored burn of this token, or an empty optional if there is none or a node has refused it.
std::optional<BurnedToken> FindBurned(const std::string& tokenId, const std::string& contract,
                                      const std::string& owner) {
  for (const BurnedToken& token : ReadBurned()) {
    bool isSame = token.TokenId == tokenId && token.Contract == contract && token.Owner == owner;
    if (isSame && !token.IsRefused) return token;
  }
  return std::nullopt;
}

// Returns a node's answer. Throws if the node does not answer with a JSON object.
Task<json> AskNode(std::string node, std::string method, json parameters) {
  json question = {{"jsonrpc", "2.0"}, {"id", 1}, {"method", method}, {"params", parameters}};
  engine::HttpRequest request{.Url = node,
                              .Method = "POST",
                              .Headers = {{"Content-Type", "application/json"}},
                              .Body = question.dump(),
                              .TimeOut = kSecondsForNode};
  engine::HttpAnswer answer = co_await request;
  json said = engine::Json::Parse(answer.Body);
  if (!answer.Succeeded() || !said.is_object()) {
    throw std::runtime_error(fmt::format("{}: {} {}", method, answer.Status, answer.Error));
  }
  co_return said;
}

// Returns the text in "result", or an empty string if there is none or it is no text.
std::string TextOf(const json& said) {
  auto result = said.find("result");
  return result != said.end() && result->is_string() ? result->get<std::string>() : "";
}

// Returns a number from a node, as "0x" and its digits. Throws if the answer is no number.
Task<std::string> AskForNumber(std::string node, std::string method, json parameters) {
  json said = co_await AskNode(node, method, parameters);
  std::string digits = TextOf(said);
  if (!digits.starts_with("0x") || !Chain::ReadNumber(digits)) throw std::runtime_error(method + ": no number");
  co_return digits;
}

Task<BurnedToken> SignBurn(std::string node, WalletAccount account, std::string tokenId, std::string contract) {
  auto number = Chain::ReadNumber(tokenId);
  std::string receiver = BytesFromDigits(contract);
  if (!number || receiver.size() != kContractLength) throw std::invalid_argument("There is no such token");
  std::string chain = co_await AskForNumber(node, "eth_chainId", json::array());
  std::string price = co_await AskForNumber(node, "eth_gasPrice", json::array());
  std::string nonce = co_await AskForNumber(node, "eth_getTransactionCount", json::array({account.Address, "pending"}));
  Chain::Transaction burn{.Nonce = *Chain::ReadNumber(nonce),
                          .GasPrice = *Chain::ReadNumber(price),
                          .GasLimit = Chain::NumberOf(kGasLimit),
                          .To = receiver,
                          .Data = Chain::CallOf("burn(uint256)", {*number})};
  auto [end, error] = std::from_chars(chain.data() + 2, chain.data() + chain.size(), burn.ChainId, 16);
  // A burn without the chain's number would be valid on other chains, too. A number of more than 62 bits does not fit
  // into the signature.
  if (error != std::errc() || burn.ChainId == 0 || burn.ChainId >> 62 != 0) throw std::runtime_error("No such chain");
  std::string bytes = Chain::Sign(burn, BytesFromDigits(account.PrivateKey));
  co_return BurnedToken{.TokenId = tokenId,
                        .Contract = contract,
                        .Owner = account.Address,
                        .Transaction = "0x" + engine::Hash::ToHex(bytes),
                        .Hash = "0x" + engine::Hash::ToHex(engine::Signature::Keccak256(bytes))};
}

// The state of a burn on the chain. `Unheard` means that the node does not know it, `Failed` that it had no effect, for
// example because another device burned the token first.
enum class Fate { Unheard, Burned, Failed };

Task<Fate> FateOf(std::string node, std::string hash) {
  json known = co_await AskNode(node, "eth_getTransactionByHash", json::array({hash}));
  // An error does not mean that the burn is unknown: the node may only be too busy to look it up.
  if (!known.contains("result") || !known.value("error", json()).is_null()) {
    throw std::runtime_error("The node does not tell what has become of a burn");
  }
  if (!known["result"].is_object()) co_return Fate::Unheard;
  json receipt = co_await AskNode(node, "eth_getTransactionReceipt", json::array({hash}));
  bool hasFailed = receipt["result"].is_object() && receipt["result"].value("status", "") == "0x0";
  co_return hasFailed ? Fate::Failed : Fate::Burned;
}

// Sends a burn to the chain. Returns whether the chain has it, now or since an earlier try.
Task<bool> SendBurn(std::string node, BurnedToken token) {
  json said = co_await AskNode(node, "eth_sendRawTransaction", json::array({token.Transaction}));
  if (!TextOf(said).empty()) co_return true;
  engine::Log("The node refuses the burn of {}: {}", token.TokenId, said.value("error", json()).dump());
  co_return co_await FateOf(node, token.Hash) == Fate::Burned;
}

NetworkHelper::Context AskForContent(BurnedToken token) {
  auto request = NetworkHelper::ItemUnPackReq(token.Owner, token.TokenId, token.Hash, token.Contract);
  token.IsRefused = false;
  token.IsAccepted = true;
  return request->OnSuccess([token] { KeepBurned(token); });
}

// Held while a burn is created and sent. Two burns at once would get the same nonce from the node, and one of them
// would be lost.
struct BurnTurn {
  static inline bool isTaken = false;
  BurnTurn() { isTaken = true; }
  ~BurnTurn() { isTaken = false; }
};

Task<bool> TryToBurn(std::string tokenId, std::string contract) {
  auto account = DataManager::Instance().Account;
  auto contracts = DataManager::Instance().ContractInfo;
  if (!account || !account->WalletAccout || !contracts) {
    engine::LogError("account is null or contract is null");
    co_return false;
  }
  WalletAccount wallet = *account->WalletAccout;
  std::string node = contracts->SerratRPC();
  auto token = FindBurned(tokenId, contract, wallet.Address);
  if (!token) {
    token = co_await SignBurn(node, wallet, tokenId, contract);
    KeepBurned(*token);
  }
  bool isBurned = co_await SendBurn(node, *token);
  if (isBurned) {
    AskForContent(*token);
  } else {
    token->IsRefused = true;
    KeepBurned(*token);
  }
  co_return isBurned;
}

Task<> BurnInTurn(std::string tokenId, std::string contract) {
  while (BurnTurn::isTaken) co_await nullptr;
  BurnTurn turn;
  try {
    if (co_await TryToBurn(tokenId, contract)) co_return;
  } catch (const std::exception& error) {
    engine::LogError("exception: {}", error.what());
  }
  WidgetManager::Instance().Alert(AlertMessageType::WarnRedColor, "MainNetDown");
  PackingManager::Instance().TokensOutdatedAt.Touch();
}

std::shared_ptr<PackingBoxItemData> FindListed(const BurnedToken& token) {
  return PackingManager::Instance().GetDataBySid(token.Contract, token.TokenId);
}

// Asks the server again for the content of a burned token if the chain has the burn. Deletes the burn if it failed, or
// if the chain does not know it, a node refused it, and the player's list no longer has the token. Other burns stay
// stored, because a slow chain may still accept them.
Task<> AskAgain(BurnedToken token) {
  Fate fate = Fate::Burned;
  try {
    fate = co_await FateOf(DataManager::Instance().ContractInfo->SerratRPC(), token.Hash);
  } catch (const std::exception& error) {
    // Without an answer from the node, the town server is asked all the same.
    engine::LogError("exception: {}", error.what());
  }
  // The player has not asked for this, so there are no general warnings. A full store is still reported.
  if (fate == Fate::Burned) AskForContent(token)->NoAutoWarning();
  bool isVain = token.IsRefused && !FindListed(token);
  if (fate == Fate::Failed || (fate == Fate::Unheard && isVain)) ForgetBurned(token);
}

Task<> BurnOnTestChain(TestChainSetting chain) {
  try {
    WalletAccount account{engine::Signature::AddressOf(BytesFromDigits(chain.privateKey)), chain.privateKey};
    BurnedToken token = co_await SignBurn(chain.rpc, account, kTestToken, chain.contract);
    bool isBurned = co_await SendBurn(chain.rpc, token);
    if (!isBurned) throw std::runtime_error("The node refuses it");
    for (int second = 0; second < kSecondsForReceipt; second++) {
      json receipt = co_await AskNode(chain.rpc, "eth_getTransactionReceipt", json::array({token.Hash}));
      if (receipt["result"].is_object()) {
        NetworkHelper::ItemUnPackReq(token.Owner, token.TokenId, token.Hash, token.Contract);
        co_return;
      }
      co_await engine::WaitForSeconds(1);
    }
    throw std::runtime_error("There is no receipt");
  } catch (const std::exception& error) {
    engine::LogError("exception: {}", error.what());
  }
}

}  // namespace

void WalletABI::Burn(std::string tokenId, std::string contractAddress) {
  BurnInTurn(std::move(tokenId), std::move(contractAddress)).Forget();
}

void WalletABI::AskForBurned() {
  auto account = DataManager::Instance().Account;
  if (!account || !account->WalletAccout) return;
  std::vector<BurnedToken> owed;
  for (const BurnedToken& token : ReadBurned()) {
    if (token.Owner != account->WalletAccout->Address) continue;
    auto listed = FindListed(token);
    if (token.IsAccepted && !listed) {
      ForgetBurned(token);  // the player has received the content
    } else if (!token.IsAccepted || listed->PackBoxStatus != Kivra::PackBoxStatus::UnPacking) {
      owed.push_back(token);
    }
  }
  if (owed.empty()) return;
  auto ask = [owed] {
    for (const BurnedToken& token : owed) AskAgain(token).Forget();
  };
  if (DataManager::Instance().ContractInfo) return ask();
  NetworkHelper::GetContractInfoReq()->OnSuccess(ask);  // the answer names the node
}

void WalletABI::TestBurn() { BurnOnTestChain(GameSetting::Instance().TestChain).Forget(); }

}  // namespace GameWallet
