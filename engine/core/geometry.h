// Vectors, rectangles, transforms and colours. The y axis points up.
#pragma once
#include <string>
#include <string_view>

namespace engine {

struct TypeInfo;

// The length of a canvas unit in world units.
constexpr float WorldUnits = 0.01f;
constexpr float Pi = 3.14159265f, Degree = Pi / 180;

struct Vec2 {
    using Self = Vec2;
    // Describes it as a record for JSON. Layouts write it as a text.
    static const TypeInfo& Type();
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }

    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }

    constexpr Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }

    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }

    constexpr bool operator==(const Vec2&) const = default;

    float Length() const { return __builtin_sqrtf(x * x + y * y); }
};

struct Vec3 {
    using Self = Vec3;
    // Describes it as a record for JSON. Layouts write it as a text.
    static const TypeInfo& Type();
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;

    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}

    constexpr Vec3(Vec2 vector) : x(vector.x), y(vector.y) {}

    constexpr operator Vec2() const { return {x, y}; }

    constexpr Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }

    constexpr Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }

    constexpr Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }

    constexpr bool operator==(const Vec3&) const = default;
};

// A rectangle, given by its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float Right() const { return x + width; }

    constexpr float Top() const { return y + height; }

    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }

    constexpr bool Contains(Vec2 point) const { return point.x >= x && point.y >= y && point.x < Right() && point.y < Top(); }

    // Returns the intersection, which may be empty.
    constexpr Rect Within(const Rect& other) const {
        float left = x > other.x ? x : other.x;
        float right = Right() < other.Right() ? Right() : other.Right();
        float bottom = y > other.y ? y : other.y;
        float top = Top() < other.Top() ? Top() : other.Top();
        return {left, bottom, right > left ? right - left : 0, top > bottom ? top - bottom : 0};
    }

    constexpr bool operator==(const Rect&) const = default;
};

// Holds the four distances of a padding or an inset.
struct Edges {
    float top = 0, right = 0, bottom = 0, left = 0;
    constexpr bool operator==(const Edges&) const = default;
};

// Maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Vec2 operator*(Vec2 point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }

    // Returns the transform that applies `m` first, then this one.
    constexpr Affine operator*(const Affine& m) const {
        return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
                b * m.c + d * m.d, a * m.tx + c * m.ty + tx, b * m.tx + d * m.ty + ty};
    }

    // Returns the inverse. That of a singular transform maps everything to the origin.
    Affine Inverse() const;
    constexpr bool operator==(const Affine&) const = default;
};

// Four channels from 0 to 255. A number 0xRRGGBB converts to an opaque colour.
struct Color {
    unsigned char r = 255, g = 255, b = 255, a = 255;
    constexpr Color() = default;

    constexpr Color(unsigned rgb) : r(rgb >> 16), g(rgb >> 8), b(rgb) {}

    constexpr Color(unsigned char r, unsigned char g, unsigned char b, unsigned char a) : r(r), g(g), b(b), a(a) {}

    constexpr bool operator==(const Color&) const = default;

    // Returns the same colour with an alpha from 0 to 1.
    constexpr Color WithAlpha(float alpha) const {
        if (alpha <= 0) return {r, g, b, 0};
        if (alpha >= 1) return {r, g, b, 255};
        return {r, g, b, static_cast<unsigned char>(alpha * 255 + 0.5f)};
    }

    constexpr float Alpha() const { return a / 255.f; }

    // Interpolates all four channels linearly. The fraction is clamped to 0 to 1.
    Color Toward(Color other, float fraction) const;
    // Multiplies channel by channel, with 255 as 1.
    Color Times(Color other) const;
};

// Each reads a text such as "12 40", "#59B8EB" or "#59B8EB80", and returns false if it is anything else.
// One number stands for all parts of a vector or of edges.
bool Parse(std::string_view text, Vec2& value);
bool Parse(std::string_view text, Vec3& value);
bool Parse(std::string_view text, Rect& value);
// Reads top, right, bottom and left; or two numbers, for top and bottom, and for left and right.
bool Parse(std::string_view text, Edges& value);
bool Parse(std::string_view text, Color& value);
std::string Print(Vec2 value);
std::string Print(Vec3 value);
std::string Print(Rect value);
std::string Print(Edges value);
std::string Print(Color value);
// Returns how many numbers were read, or 0 if the text is anything else.
int ParseNumbers(std::string_view text, float (&out)[4]);
std::string PrintNumbers(const float* numbers, int count);

// Interpolates linearly. The fraction is clamped to 0 to 1.
float Lerp(float from, float to, float fraction);
// The smoothstep function. The fraction is clamped to 0 to 1.
float Smooth(float fraction);
// Interpolates direction and length. The fraction is clamped to 0 to 1.
Vec2 Slerp(Vec2 from, Vec2 to, float fraction);
// Rounds to the nearest integer, halves to the even one. Returns 0 for a value that no long can hold.
long RoundToEven(double value);
float Clamp(float value, float low, float high);
// Returns the quotient, or 0 if the divisor is 0.
float DivideOrZero(float value, float divisor);

} // namespace engine
