/*
 * Turns short texts into vectors, rectangles, edges and colours and back, and does the arithmetic
 * for blending, inverting and rounding them. The number-based Parse functions go through
 * ParseNumbers and then choose a meaning by how many numbers came back, while a colour is read as
 * hexadecimal digits. Each Parse writes its target only on success, so a rejected text leaves the
 * old value in place. The interpolating functions all limit their fraction with Clamp, most of
 * them through Lerp.
 */
#include "engine/core/geometry.h"
#include "engine/core/describe.h"
#include <charconv>
#include <cmath>
#include <string>

namespace engine {

// As both types also have a Parse, ShapeOf gives them Kind::Parsed and keeps this record
// description beside it.
FIELDS(Vec2, x, y);
FIELDS(Vec3, x, y, z);

Affine Affine::Inverse() const {
    float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    Affine inverse{d / determinant, -b / determinant, -c / determinant, a / determinant, 0, 0};
    // The translation is undone after the linear part. With scale 2 and tx 6, the inverse has a =
    // 0.5 and tx = -3, so 1 maps to 8 and back to 1.
    inverse.tx = -(inverse.a * tx + inverse.c * ty);
    inverse.ty = -(inverse.b * tx + inverse.d * ty);
    return inverse;
}

// Adding 0.5 makes the cast, which truncates, round to the nearest value.
static unsigned char LerpChannel(int from, int to, float fraction) {
    return static_cast<unsigned char>(Lerp(float(from), float(to), fraction) + 0.5f);
}

Color Color::Toward(Color other, float fraction) const {
    return {LerpChannel(r, other.r, fraction), LerpChannel(g, other.g, fraction), LerpChannel(b, other.b, fraction),
            LerpChannel(a, other.a, fraction)};
}

// Adding 127 rounds to nearest: 128 times 128 gives 16511 / 255 = 64, and 255 leaves the other
// channel unchanged.
static unsigned char MultiplyChannels(int x, int y) { return static_cast<unsigned char>((x * y + 127) / 255); }

Color Color::Times(Color other) const {
    return {MultiplyChannels(r, other.r), MultiplyChannels(g, other.g), MultiplyChannels(b, other.b), MultiplyChannels(a, other.a)};
}

static bool IsSeparator(char c) { return c == ' ' || c == ','; }

int ParseNumbers(std::string_view text, float (&out)[4]) {
    int count = 0;
    const char *at = text.data(), *end = at + text.size();
    for (;;) {
        while (at < end && IsSeparator(*at)) ++at;
        if (at == end) return count;
        // A fifth number fails the whole text here, before it could be written past the end of the
        // array.
        if (count == 4) return 0;
        float& number = out[count];
        auto [next, error] = std::from_chars(at, end, number);
        // A number must end at a separator or at the end of the text, so "12px" is rejected.
        if (error != std::errc() || (next < end && !IsSeparator(*next))) return 0;
        // from_chars also accepts "inf" and "nan", which must not get into coordinates.
        if (!std::isfinite(number)) return 0;
        ++count;
        at = next;
    }
}

bool Parse(std::string_view text, Vec2& v) {
    float n[4];
    int count = ParseNumbers(text, n);
    if (count == 1) {
        v = {n[0], n[0]};
        return true;
    }
    if (count != 2) return false;
    v = {n[0], n[1]};
    return true;
}

bool Parse(std::string_view text, Vec3& v) {
    float n[4];
    int count = ParseNumbers(text, n);
    if (count == 1) {
        v = {n[0], n[0], n[0]};
        return true;
    }
    if (count == 2) {
        // Two numbers keep the old z: "5 6" read into (1, 2, 3) gives (5, 6, 3).
        v = {n[0], n[1], v.z};
        return true;
    }
    if (count != 3) return false;
    v = {n[0], n[1], n[2]};
    return true;
}

bool Parse(std::string_view text, Rect& r) {
    float n[4];
    if (ParseNumbers(text, n) != 4) return false;
    r = {n[0], n[1], n[2], n[3]};
    return true;
}

bool Parse(std::string_view text, Edges& e) {
    float n[4];
    int count = ParseNumbers(text, n);
    if (count == 1) {
        e = {n[0], n[0], n[0], n[0]};
        return true;
    }
    if (count == 2) {
        e = {n[0], n[1], n[0], n[1]};
        return true;
    }
    if (count != 4) return false;
    e = {n[0], n[1], n[2], n[3]};
    return true;
}

bool Parse(std::string_view text, Color& color) {
    if (text.starts_with('#')) text.remove_prefix(1);
    unsigned value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    if (text.size() == 6) {
        color = Color(value);
        return true;
    }
    if (text.size() != 8) return false;
    // With eight digits the alpha is the lowest byte: 59B8EB80 gives the colour 59B8EB and alpha
    // 128.
    color = Color(value >> 8);
    color.a = static_cast<unsigned char>(value);
    return true;
}

std::string PrintNumbers(const float* numbers, int count) {
    std::string text;
    char digits[32];
    for (int i = 0; i < count; ++i) {
        if (i > 0) text += ' ';
        // Without a precision, to_chars writes the shortest text that reads back as the same
        // float.
        text.append(digits, std::to_chars(digits, std::end(digits), numbers[i]).ptr);
    }
    return text;
}

template <int N> static std::string Print(const float (&numbers)[N]) { return PrintNumbers(numbers, N); }

std::string Print(Vec2 v) { return Print({v.x, v.y}); }

std::string Print(Vec3 v) { return Print({v.x, v.y, v.z}); }

std::string Print(Rect r) { return Print({r.x, r.y, r.width, r.height}); }

std::string Print(Edges e) { return Print({e.top, e.right, e.bottom, e.left}); }

std::string Print(Color color) {
    char text[16];
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", color.r, color.g, color.b, color.a);
    return text;
}

float Clamp(float value, float low, float high) {
    if (value < low) return low;
    return value > high ? high : value;
}

float Lerp(float from, float to, float fraction) { return from + (to - from) * Clamp(fraction, 0, 1); }

float Smooth(float fraction) {
    float t = Clamp(fraction, 0, 1);
    return t * t * (3 - 2 * t);
}

Vec2 Slerp(Vec2 from, Vec2 to, float fraction) {
    float t = Clamp(fraction, 0, 1), length = from.Length();
    if (t == 1) return to;
    // A zero vector has no direction to turn, and the division by length below would fail, so this
    // case blends linearly.
    if (length == 0 || to.Length() == 0) return from + (to - from) * t;
    // The cross and dot products give the signed shorter angle. From (1, 0) to (0, 2) at 0.5 it is
    // half of 90 degrees, with length 1.5.
    float angle = t * std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y);
    Vec2 scaled = from * (Lerp(length, to.Length(), t) / length);
    return {scaled.x * std::cos(angle) - scaled.y * std::sin(angle), scaled.x * std::sin(angle) + scaled.y * std::cos(angle)};
}

// The limit lies just below 2^63, past which the cast is undefined. NaN fails the comparison and
// also gives 0. In the default rounding mode, 2.5 becomes 2 and 3.5 becomes 4.
long RoundToEven(double value) { return std::fabs(value) < 9.2e18 ? long(std::nearbyint(value)) : 0; }

float DivideOrZero(float value, float divisor) { return divisor == 0 ? 0 : value / divisor; }

} // namespace engine
