#pragma once

#include <functional>

// The types of the game's callbacks: an Action returns nothing, and the last type of a Func is its result. A callback
// may be empty; code that accepts empty ones tests that before the call.
namespace Core {

namespace Detail {
template <class... T>
struct FuncType;
template <class Result>
struct FuncType<Result> {
  using Type = std::function<Result()>;
};
template <class T, class Result>
struct FuncType<T, Result> {
  using Type = std::function<Result(T)>;
};
template <class T1, class T2, class Result>
struct FuncType<T1, T2, Result> {
  using Type = std::function<Result(T1, T2)>;
};
}  // namespace Detail

template <class... T>
  requires(sizeof...(T) <= 2)
using Action = std::function<void(T...)>;

template <class... T>
using Func = typename Detail::FuncType<T...>::Type;

}  // namespace Core
