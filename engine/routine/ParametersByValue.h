#pragma once

#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

// A routine uses its parameters long after its caller has gone on, so a parameter that refers to the caller's values
// does not compile.
template <class... Parameters>
struct ParametersByValue {};

template <class First, class... Others>
struct ParametersByValue<First, Others...> {
  template <class T>
  static constexpr bool kBorrows = std::is_reference_v<T> || std::is_same_v<std::remove_cv_t<T>, std::string_view>;

  // The first parameter of a member function is its object, passed by reference. An ordinary reference looks the same,
  // so only types that cannot have routines are refused: texts, lists, pointers and numbers.
  using Object = std::remove_cvref_t<First>;
  static constexpr bool kMayBeObject = std::is_reference_v<First> && std::is_class_v<Object> && !requires {
    typename Object::value_type;
  } && !requires { typename Object::element_type; } && !requires { typename Object::result_type; };

  static_assert((kMayBeObject || !kBorrows<First>) && !(kBorrows<Others> || ...),
                "A routine takes its parameters by value: a std::string, a shared_ptr or a Ref, never a reference or a "
                "string_view.");
};

}  // namespace engine
