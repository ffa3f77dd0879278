/*
 * Implements the functions that scripts call for logic, arithmetic, texts, dates and game
 * settings. Each variable has a table of methods: Call passes it to CallFrom, which checks the
 * number of parameters and runs the matching row, and Knows searches the same table, so a new row
 * is callable and known at once. The functions index their parameters without a check of their own
 * as far as the row's least number allows. A parameter that does not fit is refused by an
 * exception, which ends the call in the base class.
 */
#include "game/npc/variables/ServiceVariables.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/behaviortree/Operators.h"
#include "game/npc/variables/PosVariable.h"
#include "game/text/DateFormat.h"
#include "game/text/StringUtil.h"
#include "game/world/sky/SkyManager.h"
#include "schema/design/Constant.h"

namespace services {
namespace {

namespace Operators = BehaviorTree::Operators;
using BehaviorTree::IsMissing;
using BehaviorTree::MakeBool;
using BehaviorTree::MakeFloat;
using BehaviorTree::MakeInt;
using BehaviorTree::MakeString;
using BehaviorTree::Parameters;
using BehaviorTree::ValuePtr;
using Operators::CompareOp;
using Operators::OpResult;
using Base = BlackboardVariableBase;
// This is an upper limit of 7, so a row that uses it still refuses an eighth parameter.
constexpr std::size_t kAny = Base::kAny;

// Reduces the three results of an operator to two: Exception refuses the whole call, and what is
// neither that nor True counts as false.
bool Held(OpResult result) {
  if (result == OpResult::Exception) Base::RefuseParameters();
  return result == OpResult::True;
}

// Compares pointers, so it relies on MakeBool() returning one shared object for true. Unlike
// GetBool(), it takes a value that does not convert as false and does not refuse the call.
bool IsTrue(const ValuePtr& value) { return value->ConvertTo(BehaviorTree::BType::Bool) == MakeBool(true); }

bool AreEqual(const ValuePtr& a, const ValuePtr& b) {
  std::string message;
  return Held(Operators::AreEqual(a, b, "$Logic.AreEqual", message));
}

// Two missing values are equal, and a missing one differs from a present one, so null and 0 are
// not equal. The operator is asked only if both are present.
bool AreEqualOrNull(Parameters p) {
  return IsMissing(p[0]) || IsMissing(p[1]) ? IsMissing(p[0]) == IsMissing(p[1]) : AreEqual(p[0], p[1]);
}

// If one of the numbers is a fraction, both are compared as fractions, so that neither is rounded.
template <CompareOp kOp>
ValuePtr Compare(LogicVariable&, Parameters p) {
  // Goes by the value's text, so the string "12" counts as the number 12. Whole numbers are tried
  // first, which keeps large ones exact.
  auto number = [](const ValuePtr& value) -> ValuePtr {
    if (auto whole = BehaviorTree::LongValue::Parse(value->ToString())) return whole;
    return BehaviorTree::FloatValue::Parse(value->ToString());
  };
  ValuePtr a = number(p[0]), b = number(p[1]);
  // In Less(2, 2.5), a is read as a whole number and b as a fraction, so a becomes 2.0 before the
  // comparison.
  if (a && b && b->GetTypeID() == BehaviorTree::BType::Float) a = a->ConvertTo(BehaviorTree::BType::Float);
  std::string message;
  return MakeBool(Held(Operators::CompareNumber(a, b, kOp, "$Logic", message)));
}

// And and Or read the first two parameters. The first has to convert to a truth value or the call
// is refused, while a second one that does not convert counts as false. If the first decides the
// result, as in And(false, x), x is not looked at.
constexpr Base::Method<LogicVariable> kLogic[] = {
    {"Not", 1, kAny, [](auto&, Parameters p) { return MakeBool(!Base::GetBool(p[0])); }},
    {"And", 2, kAny, [](auto&, Parameters p) { return MakeBool(Base::GetBool(p[0]) && IsTrue(p[1])); }},
    {"Or", 2, kAny, [](auto&, Parameters p) { return MakeBool(Base::GetBool(p[0]) || IsTrue(p[1])); }},
    {"AreEqual", 2, kAny, [](auto&, Parameters p) { return MakeBool(AreEqualOrNull(p)); }},
    {"AreNotEqual", 2, kAny, [](auto&, Parameters p) { return MakeBool(!AreEqualOrNull(p)); }},
    {"Greater", 2, kAny, Compare<CompareOp::Greater>},
    {"GreaterOrEqual", 2, kAny, Compare<CompareOp::GreaterOrEqual>},
    {"Less", 2, kAny, Compare<CompareOp::Less>},
    {"LessOrEqual", 2, kAny, Compare<CompareOp::LessOrEqual>},
    {"IsNull", 1, 1, [](auto&, Parameters p) { return MakeBool(IsMissing(p[0])); }},
    {"IsNotNull", 1, 1, [](auto&, Parameters p) { return MakeBool(!IsMissing(p[0])); }},
    {"IsZero", 1, 1, [](auto&, Parameters p) { return MakeBool(AreEqual(p[0], BehaviorTree::Const::Zero())); }},
    {"IsNotZero", 1, 1, [](auto&, Parameters p) { return MakeBool(!AreEqual(p[0], BehaviorTree::Const::Zero())); }},
};

// A reversed range does not reach RandomRange(): Random(5, 3) gives 5.
ValuePtr Draw(MathVariable&, Parameters p) {
  int start = Base::GetInt(p[0]), end = Base::GetInt(p[1]);
  return MakeInt(end < start ? start : engine::RandomRange(start, end));
}

template <int kSign>
ValuePtr Step(MathVariable&, Parameters p) {
  // The sum is formed in 64 bits because a signed 32-bit overflow would be undefined. Narrowing
  // then wraps, so Inc(2147483647) gives -2147483648.
  return MakeInt(static_cast<std::int32_t>(std::int64_t{Base::GetInt(p[0])} + kSign));
}

// Serves both Add and Subtract; kSign is handed to the operator and picks the name for its
// messages.
template <int kSign>
ValuePtr Add(MathVariable&, Parameters p) {
  ValuePtr sum;
  std::string message;
  OpResult result = Operators::AddNumber(p[0], p[1], kSign, sum, kSign > 0 ? "$Math.Add" : "$Math.Subtract", message);
  if (result == OpResult::Exception) DCon::LogError(message);
  // Called for its exception alone: after a failure, sum must not be returned.
  Held(result);
  return sum;
}

// Clamp(12, 0, 10) gives 10. Unlike std::clamp, it is also defined for reversed limits: Clamp(5,
// 8, 3) gives 8 and Clamp(9, 8, 3) gives 3.
ValuePtr Clamp(MathVariable&, Parameters p) {
  int value = Base::GetInt(p[0]), low = Base::GetInt(p[1]), high = Base::GetInt(p[2]);
  return MakeInt(value < low ? low : std::min(value, high));
}

// Takes nothing but two PosVariables and leaves their heights out: from (0, 0) to (3, 4) it is 5,
// however high either place is.
ValuePtr Distance(MathVariable&, Parameters p) {
  auto *a = dynamic_cast<PosVariable*>(p[0].get()), *b = dynamic_cast<PosVariable*>(p[1].get());
  if (!a || !b) Base::RefuseParameters();
  return MakeFloat(std::hypot(a->LogicPos.x - b->LogicPos.x, a->LogicPos.y - b->LogicPos.y));
}

// Apart from Add, Subtract and Distance, the rows read their parameters with GetInt() and so work
// on 32-bit whole numbers.
constexpr Base::Method<MathVariable> kMath[] = {
    {"Random", 2, 2, Draw},
    {"Rand", 2, 2, Draw},
    {"Inc", 1, 1, Step<1>},
    {"Dec", 1, 1, Step<-1>},
    {"Add", 2, 2, Add<1>},
    {"Subtract", 2, 2, Add<-1>},
    {"Max", 2, 2, [](auto&, Parameters p) { return MakeInt(std::max(Base::GetInt(p[0]), Base::GetInt(p[1]))); }},
    {"Min", 2, 2, [](auto&, Parameters p) { return MakeInt(std::min(Base::GetInt(p[0]), Base::GetInt(p[1]))); }},
    {"Clamp", 3, 3, Clamp},
    {"Distance", 2, 2, Distance},
};

// Returns whether the optional second parameter is the player's ID. The first parameter is a name.
bool NamesThePlayer(Parameters p) {
  auto& me = DataManager::Instance().MyAvatar;
  // The order matters: p[1] exists only if the size allows it, and the ID can be read only once
  // there is an avatar. Until then the second parameter is not even converted, so a bad one is not
  // refused.
  return p.size() > 1 && me && Base::GetLong(p[1]) == me->ID;
}

// The pronoun is the key of an interface text, whereas the name is used as it was passed.
std::string WordOrPronoun(Parameters p, std::string_view pronoun) {
  return NamesThePlayer(p) ? StringUtil::GetUIString(pronoun) : p[0]->ToString();
}

// Appends a Korean particle to the word. Which one fits depends on whether the word ends with a consonant or a vowel.
ValuePtr WithParticle(const std::string& word, std::string_view afterConsonant, std::string_view afterVowel) {
  // The pure letters serve only to choose the particle; the word itself is returned unchanged in
  // front of it.
  std::string_view key =
      StringUtil::HasFinalConsonant(StringUtil::GetPureLetterString(word)) ? afterConsonant : afterVowel;
  // An empty key means that the word takes no particle in this case.
  return MakeString(key.empty() ? word : word + StringUtil::GetUIString(key));
}

// For the player, a true third parameter selects a text that is complete in itself, so no particle
// follows. In the other cases the particle is the same after consonants and vowels, which is why
// WithParticle() is not needed.
ValuePtr ToPossessive(StringDictionaryVariable&, Parameters p) {
  if (NamesThePlayer(p) && p.size() > 2 && Base::GetBool(p[2]))
    return MakeString(StringUtil::GetUIString("Pronoun_1P_2"));
  return MakeString(WordOrPronoun(p, "Pronoun_1P_1") + StringUtil::GetUIString("Particle_Possesive"));
}

// A value that cannot be converted to a string counts as empty, too.
ValuePtr IsEmpty(StringDictionaryVariable&, Parameters p) {
  ValuePtr text = p[0]->ConvertTo(BehaviorTree::BType::String);
  return MakeBool(IsMissing(text) || text->ToString().empty());
}

// Without parameters, the loop does not run and the result is an empty text.
ValuePtr Concat(StringDictionaryVariable&, Parameters p) {
  std::string joined;
  for (const ValuePtr& value : p) joined += value->ToString();
  return MakeString(joined);
}

// Color takes the text first and the color second: Color("Hi", "FF0000") gives "[FF0000]Hi[-]".
constexpr Base::Method<StringDictionaryVariable> kString[] = {
    {"Color", 2, 2,
     [](auto&, Parameters p) { return MakeString("[" + p[1]->ToString() + "]" + p[0]->ToString() + "[-]"); }},
    {"ToSubject", 1, kAny,
     [](auto&, Parameters p) {
       // The subject needs a different form of the pronoun than the object below.
       return WithParticle(WordOrPronoun(p, "Pronoun_1P_2"), "Particle_Subject_1", "Particle_Subject_2");
     }},
    {"ToObject", 1, kAny,
     [](auto&, Parameters p) {
       return WithParticle(WordOrPronoun(p, "Pronoun_1P_1"), "Particle_Object_1", "Particle_Object_2");
     }},
    {"ToPossessive", 1, kAny, ToPossessive},
    {"ToPredicative", 1, 1,
     [](auto&, Parameters p) { return WithParticle(p[0]->ToString(), "Particle_Predicative", ""); }},
    {"ToConjunctive", 1, 1,
     [](auto&, Parameters p) {
       return WithParticle(p[0]->ToString(), "Particle_Conjunctive_1", "Particle_Conjunctive_2");
     }},
    {"IsEmpty", 1, 1, IsEmpty},
    {"Concat", 0, kAny, Concat},
};

ValuePtr BetweenHours(DateTimeVariable&, Parameters p) {
  int start = Base::GetInt(p[0]), end = Base::GetInt(p[1]), hour = engine::Clock::LocalNow().Hour();
  // If end is before start, the span runs over midnight: BetweenHours(22, 6) holds for the hours
  // 22 to 23 and 0 to 5. BetweenHours(9, 18) holds for the hours 9 to 18.
  return MakeBool(end < start ? hour >= start || hour < end : hour >= start && hour <= end);
}

// Returns a date as text in local time. The parameters are format, year, month, day, hour, minute and second, in UTC;
// "-" keeps a default.
ValuePtr Local(DateTimeVariable&, Parameters p) {
  // A parameter left off at the end and a "-" in the middle are treated alike.
  auto given = [&](std::size_t i) { return i < p.size() && p[i]->ToString() != "-"; };
  auto number = [&](std::size_t i, int otherwise) { return given(i) ? Base::GetInt(p[i]) : otherwise; };
  // A date that is not given is today's in UTC, and a time that is not given is midnight.
  engine::DateTime today = engine::Clock::UtcNow(), time;
  try {
    time = {number(1, today.Year()),
            number(2, today.Month()),
            number(3, today.Day()),
            number(4, 0),
            number(5, 0),
            number(6, 0)};
  } catch (const std::out_of_range&) {
    // A date that does not exist, such as month 13, is the script's mistake and ends just this
    // call. A refusal by GetInt() is of another type and passes this handler.
    Base::RefuseParameters();
  }
  // The two clocks are read at slightly different moments, so the difference is rounded to whole
  // minutes: 540.0001 becomes 540. It is the present offset, whatever date is formatted.
  auto offset = engine::TimeSpan::FromMinutes(std::round((engine::Clock::LocalNow() - today).TotalMinutes()));
  return MakeString(FormatDate(time + offset, given(0) ? p[0]->ToString() : "D"));
}

// Local can have a format and six parts of a date, which is just what kAny allows; a smaller kAny
// would cut off the seconds.
constexpr Base::Method<DateTimeVariable> kDateTime[] = {
    {"TickToSeconds", 1, kAny,
     [](auto&, Parameters p) { return MakeFloat(engine::TimeSpan{Base::GetLong(p[0])}.TotalSeconds()); }},
    {"BetweenHours", 2, 2, BetweenHours},
    {"Local", 0, kAny, Local},
};

ValuePtr GetConstant(GameConfigVariable&, Parameters p) {
  Kivra::Blueprint::ConstantType type{};
  // An unknown name yields zero and does not refuse the call.
  if (!Parse(p[0]->ToString(), type)) return BehaviorTree::Const::Zero();
  return MakeFloat(BlueprintStorage::Instance().GetConstantFloat(type));
}

ValuePtr HasFullAssets(GameConfigVariable&, Parameters) {
  auto& me = DataManager::Instance().MyAvatar;
  // False while there is no avatar. Level 6 is the first that qualifies.
  return MakeBool(me && me->Level > 5 && ResourceHelper::IsFullAssetsLoaded());
}

constexpr Base::Method<GameConfigVariable> kGameConfig[] = {
    {"GetConstant", 1, 1, GetConstant},
    {"HasFullAssets", 0, kAny, HasFullAssets},
    {"HasBrandShop", 1, 1, [](auto&, Parameters) { return MakeBool(false); }},
};

}  // namespace
}  // namespace services

bool LogicVariable::Knows(std::string_view member) const { return IsIn(member, services::kLogic); }

BehaviorTree::ValuePtr LogicVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(services::kLogic, method, parameters);
}

bool MathVariable::Knows(std::string_view member) const { return IsIn(member, services::kMath); }

BehaviorTree::ValuePtr MathVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(services::kMath, method, parameters);
}

BehaviorTree::ValuePtr StringDictionaryVariable::GetProperty(std::string_view name) {
  // Names other than "Empty" are taken as keys of interface texts, so there is no null value for
  // an unknown one here.
  return name == "Empty" ? BehaviorTree::Const::EmptyString() : BehaviorTree::MakeString(StringUtil::GetUIString(name));
}

// Does not know the interface's texts, although they are properties, too. The script checker looks them up in the
// tables.
bool StringDictionaryVariable::Knows(std::string_view member) const {
  return member == "Empty" || IsIn(member, services::kString);
}

BehaviorTree::ValuePtr StringDictionaryVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(services::kString, method, parameters);
}

BehaviorTree::ValuePtr DateTimeVariable::GetProperty(std::string_view name) {
  // Server time in ticks, whereas BetweenHours goes by the local clock of the device.
  if (name == "Now") return BehaviorTree::MakeLong(ServerNow().Ticks);
  return name == "IsNight" ? BehaviorTree::MakeBool(SkyManager::Instance().IsNight()) : BehaviorTree::Const::Null();
}

// The properties are not in a table, so a new one has to be added here as well as in
// GetProperty().
bool DateTimeVariable::Knows(std::string_view member) const {
  return member == "Now" || member == "IsNight" || IsIn(member, services::kDateTime);
}

BehaviorTree::ValuePtr DateTimeVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(services::kDateTime, method, parameters);
}

bool GameConfigVariable::Knows(std::string_view member) const { return IsIn(member, services::kGameConfig); }

BehaviorTree::ValuePtr GameConfigVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(services::kGameConfig, method, parameters);
}
