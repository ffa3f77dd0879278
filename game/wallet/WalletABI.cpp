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
  // As the node takes it, and its name there.
  std::string Transaction, Hash;
  // A node did not want it, nor did it know it. Another one may have taken it just before: the next sign-in tells.
  bool IsRefused = false;
  // The server has promised what was in it. It may still fail to hear of the burn in time, and lists the token again.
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

// Which the chain may still take.
std::optional<BurnedToken> FindBurned(const std::string& tokenId, const std::string& contract,
                                      const std::string& owner) {
  for (const BurnedToken& token : ReadBurned()) {
    bool isSame = token.TokenId == tokenId && token.Contract == contract && token.Owner == owner;
    if (isSame && !token.IsRefused) return token;
  }
  return std::nullopt;
}

// What a node of the chain says to this: a result, or why it refuses. Throws when it says nothing.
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

// Empty when there is none, or another kind of it.
std::string TextOf(const json& said) {
  auto result = said.find("result");
  return result != said.end() && result->is_string() ? result->get<std::string>() : "";
}

// A number, as "0x" and its digits.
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
  // Without a number, or with one that its signature has no room for, the burn would be valid elsewhere.
  if (error != std::errc() || burn.ChainId == 0 || burn.ChainId >> 62 != 0) throw std::runtime_error("No such chain");
  std::string bytes = Chain::Sign(burn, BytesFromDigits(account.PrivateKey));
  co_return BurnedToken{.TokenId = tokenId,
                        .Contract = contract,
                        .Owner = account.Address,
                        .Transaction = "0x" + engine::Hash::ToHex(bytes),
                        .Hash = "0x" + engine::Hash::ToHex(engine::Signature::Keccak256(bytes))};
}

// What has become of a burn. It fails on the chain when another device was faster.
enum class Fate { Unheard, Burned, Failed };

Task<Fate> FateOf(std::string node, std::string hash) {
  json known = co_await AskNode(node, "eth_getTransactionByHash", json::array({hash}));
  // A node that is too busy to look has not said that there is none.
  if (!known.contains("result") || !known.value("error", json()).is_null()) {
    throw std::runtime_error("The node does not tell what has become of a burn");
  }
  if (!known["result"].is_object()) co_return Fate::Unheard;
  json receipt = co_await AskNode(node, "eth_getTransactionReceipt", json::array({hash}));
  bool hasFailed = receipt["result"].is_object() && receipt["result"].value("status", "") == "0x0";
  co_return hasFailed ? Fate::Failed : Fate::Burned;
}

// Whether the chain has the burn, from now on or since an earlier try.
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

// Two at once would get the same number from the node, and one of them would be lost.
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

// One of which the chain has not heard has nothing to ask for, but is kept: it is what the player's next try sends, and
// a slow chain may still take it. Unless that has been tried in vain, and the token is gone.
Task<> AskAgain(BurnedToken token) {
  Fate fate = Fate::Burned;
  try {
    fate = co_await FateOf(DataManager::Instance().ContractInfo->SerratRPC(), token.Hash);
  } catch (const std::exception& error) {
    engine::LogError("exception: {}", error.what());  // then the town server has to know
  }
  // Nobody has touched anything, so only a full store is worth a word.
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
      ForgetBurned(token);  // what was in it has come
    } else if (!token.IsAccepted || listed->PackBoxStatus != Kivra::PackBoxStatus::UnPacking) {
      owed.push_back(token);
    }
  }
  if (owed.empty()) return;
  auto ask = [owed] {
    for (const BurnedToken& token : owed) AskAgain(token).Forget();
  };
  if (DataManager::Instance().ContractInfo) return ask();
  NetworkHelper::GetContractInfoReq()->OnSuccess(ask);  // which names the node
}

void WalletABI::TestBurn() { BurnOnTestChain(GameSetting::Instance().TestChain).Forget(); }

}  // namespace GameWallet
