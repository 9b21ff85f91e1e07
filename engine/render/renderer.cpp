#include "engine/render/renderer.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

static constexpr char VertexShader[] = R"(
uniform vec4 view; // the middle of the canvas, and what makes its edges 1
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 part;
layout(location = 2) in vec4 kind;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 clip;
layout(location = 5) in vec2 maskPart;
layout(location = 6) in vec4 maskPlace;
out vec2 place, spot, masked;
out vec4 tint;
flat out vec4 look, frame, mask;
flat out float readsGrey;
void main() {
    gl_Position = vec4((at - view.xy) * view.zw, 0, 1);
    place = at;
    spot = part / (16.0 * 2048.0);
    masked = maskPart / 4096.0;
    readsGrey = step(32768.0, maskPlace.x);
    mask = (maskPlace - vec4(readsGrey * 32768.0, 0, 0, 0)) / 2048.0;
    tint = vec4(color.rgb * color.a, color.a);
    look = kind;
    frame = clip / 8.0;
})";

static constexpr char FragmentShader[] = R"(
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray atlas[ARRAYS];
in vec2 place, spot, masked;
in vec4 tint;
flat in vec4 look, frame, mask;
flat in float readsGrey;
out vec4 color;
vec4 Find(float array, vec3 where) {
    vec4 found = textureLod(atlas[0], where, 0.0);
OTHERS
    return found;
}
void main() {
    color = Find(look.x, vec3(spot, look.y)) * tint;
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), look.z / 255.0);
    vec2 inside = step(frame.xy, place) * step(place, frame.zw);
    color *= inside.x * inside.y;
    if (MASKED && look.w < 255.0) {
        vec2 part = clamp(masked, 0.0, 1.0);
        vec2 there = mask.xy + vec2(part.x, 1.0 - part.y) * mask.zw;
        vec4 found = Find(floor(look.w / 32.0), vec3(there, mod(look.w, 32.0)));
        color *= part == masked ? mix(found.a, dot(found.rgb, vec3(0.299, 0.587, 0.114)), readsGrey) : 0.0;
    }
})";

// A program for just as many texture arrays as there are, and for masks only if there are any: each costs time in every pixel.
void Renderer::Compile(bool withMasks) {
    hasMasks = withMasks;
    arrays = atlas.ArrayCount();
    std::string body = FragmentShader, others;
    for (int i = 1; i < arrays; ++i) {
        std::string n = std::to_string(i);
        others += "    if (array == " + n + ".0) found = textureLod(atlas[" + n + "], where, 0.0);\n";
    }
    body.replace(body.find("OTHERS"), 6, others);
    body.replace(body.find("MASKED"), 6, hasMasks ? "true" : "false");
    body.replace(body.find("ARRAYS"), 6, std::to_string(arrays));
    glDeleteProgram(program);
    program = LinkProgram(VertexShader, body);
    glUseProgram(program);
    for (int i = 0; i < arrays; ++i) glUniform1i(glGetUniformLocation(program, ("atlas[" + std::to_string(i) + "]").c_str()), i);
}

Renderer::Renderer() {
    if (!glGetString(GL_VERSION)) throw std::runtime_error("a stage that draws needs a window before it");
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glGenFramebuffers(1, &frame);
    glGenRenderbuffers(1, &target);
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    auto attribute = [](int index, int size, unsigned type, bool normalized, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, normalized, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, at));
    attribute(1, 2, GL_UNSIGNED_SHORT, false, offsetof(Vertex, part));
    attribute(2, 4, GL_UNSIGNED_BYTE, false, offsetof(Vertex, array));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    attribute(4, 4, GL_SHORT, false, offsetof(Vertex, clip));
    attribute(5, 2, GL_SHORT, false, offsetof(Vertex, maskPart));
    attribute(6, 4, GL_UNSIGNED_SHORT, false, offsetof(Vertex, maskPlace));
}

Renderer::~Renderer() {
    glDeleteProgram(program);
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &target);
}

void Renderer::Resize(int w, int h) {
    if (w == width && h == height) return;
    width = w;
    height = h;
    glBindRenderbuffer(GL_RENDERBUFFER, target);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, target);
}

void Renderer::Upload(const std::vector<Vertex>& vertices, size_t from, size_t to) {
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    if (vertices.size() > room) {
        room = vertices.capacity();
        glBufferData(GL_ARRAY_BUFFER, room * sizeof(Vertex), nullptr, GL_DYNAMIC_DRAW);
        from = 0;
        to = vertices.size();
    }
    glBufferSubData(GL_ARRAY_BUFFER, from * sizeof(Vertex), (to - from) * sizeof(Vertex), &vertices[from]);
}

void Renderer::SetOrder(const std::vector<unsigned>& indices) {
    count = int(indices.size());
    glBindVertexArray(layout);
    if (indices.size() > indexRoom) {
        indexRoom = indices.capacity();
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexRoom * sizeof(unsigned), nullptr, GL_DYNAMIC_DRAW);
    }
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, 0, count * sizeof(unsigned), indices.data());
}

void Renderer::Draw(const View& view) {
    const auto& [canvas, changed, background, masks, passes] = view;
    if (arrays != atlas.ArrayCount() || hasMasks != masks) Compile(masks);
    float x = width / canvas.width, y = height / canvas.height;
    int left = int(std::floor((changed.x - canvas.x) * x)), bottom = int(std::floor((changed.y - canvas.y) * y));
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, int(std::ceil((changed.Right() - canvas.x) * x)) - left,
              int(std::ceil((changed.Top() - canvas.y) * y)) - bottom);
    glClearColor(background.r / 255.f, background.g / 255.f, background.b / 255.f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE); // colours carry their alpha; the frame is opaque
    glUseProgram(program);
    Vec2 middle = canvas.Center();
    glUniform4f(glGetUniformLocation(program, "view"), middle.x, middle.y, 2 / canvas.width, 2 / canvas.height);
    atlas.Use();
    int drawn = 0;
    for (const FilterPass& pass : passes) {
        DrawIndices(drawn, pass.indexCount);
        filters.Apply(pass.kind, width, height);
        drawn = pass.indexCount;
    }
    DrawIndices(drawn, count);
    glDisable(GL_SCISSOR_TEST); // it would cut what is shown and read
}

void Renderer::DrawIndices(int from, int to) {
    glEnable(GL_BLEND);
    glUseProgram(program);
    glBindVertexArray(layout);
    glDrawElements(GL_TRIANGLES, to - from, GL_UNSIGNED_INT, reinterpret_cast<void*>(from * sizeof(unsigned)));
    ++calls;
}

void Renderer::Show() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Pixels Renderer::Read() const {
    Pixels pixels{width, height, std::vector<unsigned char>(size_t(width) * height * 4), true};
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    for (int y = 0; y < height / 2; ++y) // the top row first
        std::swap_ranges(&pixels.rgba[size_t(y) * width * 4], &pixels.rgba[size_t(y + 1) * width * 4 - 1] + 1,
                         &pixels.rgba[size_t(height - 1 - y) * width * 4]);
    return pixels;
}

} // namespace engine
