#include "engine/core/geometry.h"
#include "engine/core/describe.h"
#include <charconv>
#include <cmath>
#include <string>

namespace engine {

FIELDS(Vec2, x, y);
FIELDS(Vec3, x, y, z);

Affine Affine::Inverse() const {
    float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    Affine m{d / area, -b / area, -c / area, a / area, 0, 0};
    m.tx = -(m.a * tx + m.c * ty);
    m.ty = -(m.b * tx + m.d * ty);
    return m;
}

static unsigned char Mix(int from, int to, float part) { return static_cast<unsigned char>(Lerp(float(from), float(to), part) + 0.5f); }

Color Color::Toward(Color o, float part) const { return {Mix(r, o.r, part), Mix(g, o.g, part), Mix(b, o.b, part), Mix(a, o.a, part)}; }

static unsigned char MultiplyChannels(int x, int y) { return static_cast<unsigned char>((x * y + 127) / 255); }

Color Color::Times(Color o) const {
    return {MultiplyChannels(r, o.r), MultiplyChannels(g, o.g), MultiplyChannels(b, o.b), MultiplyChannels(a, o.a)};
}

int ParseNumbers(std::string_view text, float (&out)[4]) {
    int count = 0;
    const char *at = text.data(), *end = at + text.size();
    for (;;) {
        while (at < end && (*at == ' ' || *at == ',')) ++at;
        if (at == end) return count;
        if (count == 4) return 0;
        auto [next, error] = std::from_chars(at, end, out[count++]);
        if (error != std::errc() || (next < end && *next != ' ' && *next != ',')) return 0;
        if (!std::isfinite(out[count - 1])) return 0;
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
    color = Color(value >> 8);
    color.a = static_cast<unsigned char>(value);
    return true;
}

std::string PrintNumbers(const float* numbers, int count) {
    std::string text;
    char digits[32];
    for (int i = 0; i < count; ++i) text.append(i ? " " : "").append(digits, std::to_chars(digits, std::end(digits), numbers[i]).ptr);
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

float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }

float Lerp(float from, float to, float part) { return from + (to - from) * Clamp(part, 0, 1); }

float Smooth(float part) {
    float t = Clamp(part, 0, 1);
    return t * t * (3 - 2 * t);
}

Vec2 Slerp(Vec2 from, Vec2 to, float part) {
    float t = Clamp(part, 0, 1), length = from.Length();
    if (t == 1) return to;
    if (length == 0 || to.Length() == 0) return from + (to - from) * t;
    float turn = t * std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y);
    Vec2 along = from * (Lerp(length, to.Length(), t) / length);
    return {along.x * std::cos(turn) - along.y * std::sin(turn), along.x * std::sin(turn) + along.y * std::cos(turn)};
}

long RoundToEven(double value) { return std::fabs(value) < 9.2e18 ? long(std::nearbyint(value)) : 0; }

float DivideOrZero(float value, float divisor) { return divisor == 0 ? 0 : value / divisor; }

} // namespace engine
