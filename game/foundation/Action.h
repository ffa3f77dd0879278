#pragma once

#include <functional>

// The callbacks that the game hands around: an Action gives nothing back, a Func's last type is its result. Either may
// be empty; whoever accepts an empty one tests it before the call.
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
