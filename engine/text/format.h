// Fills in patterns, which often come from tables: Format("{0} / {1:n0}", name, count). Nothing here throws: a placeholder that makes no
// sense is left in the text. Numbers are written and read in the same way everywhere, unless a language is given.
#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// Holds an argument of a format pattern. It is valid only during the call.
class Argument {
  public:
    template <class T> Argument(const T& value) {
        if constexpr (std::is_same_v<T, bool>) text = value ? "True" : "False";
        else if constexpr (std::is_floating_point_v<T>) {
            kind = sizeof(T) == sizeof(float) ? Kind::Float : Kind::Double;
            real = value;
        } else if constexpr (std::is_integral_v<T>) {
            kind = std::is_signed_v<T> ? Kind::Int : Kind::Unsigned;
            bytes = sizeof(T);
            whole = static_cast<long>(value);
        } else text = value;
    }

  private:
    friend class ArgumentFormatter;
    enum class Kind : unsigned char { Text, Int, Unsigned, Float, Double } kind = Kind::Text;
    unsigned char bytes = 0;
    long whole = 0;
    double real = 0;
    std::string_view text;
};

// Works like Format, for a list of arguments and for the number format of a language.
std::string FormatWith(std::string_view pattern, std::span<const Argument> arguments, std::string_view language = "");

template <class... A> std::string Format(std::string_view pattern, const A&... arguments) {
    const Argument all[] = {arguments..., ""}; // The last one only keeps the array from being empty.
    return FormatWith(pattern, {all, sizeof...(A)});
}

// Groups digits as the language does, such as 1,234,567 or 1.234.567. The language is a tag such as "de-DE" or "de".
std::string GroupDigits(long number, std::string_view language);

// Reads digits with an optional sign and surrounding blanks. Returns null for anything else.
std::optional<long> ToInteger(std::string_view text);
std::optional<double> ToNumber(std::string_view text);

} // namespace engine
