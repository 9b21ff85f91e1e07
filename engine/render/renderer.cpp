#include "engine/render/renderer.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

constexpr int PageUnit = 0, MaskUnit = 1;

static constexpr char VertexShader[] = R"(
uniform vec4 view; // the middle of the canvas, and what makes its edges 1
uniform vec4 pageSizes; // of the picture's page and the mask's
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 part;
layout(location = 2) in float grey;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 clip;
layout(location = 5) in vec2 maskPart;
layout(location = 6) in vec4 maskPlace;
out vec2 place, spot, masked;
out vec4 tint;
flat out vec4 frame, mask;
flat out float greyness;
void main() {
    gl_Position = vec4((at - view.xy) * view.zw, 0, 1);
    place = at;
    spot = part / (16.0 * pageSizes.xy);
    masked = maskPart / 4096.0;
    mask = maskPlace / pageSizes.zwzw;
    tint = vec4(color.rgb * color.a, color.a);
    greyness = grey;
    frame = clip / 8.0;
})";

static constexpr char FragmentShader[] = R"(
precision highp float;
uniform sampler2D page, maskPage;
in vec2 place, spot, masked;
in vec4 tint;
flat in vec4 frame, mask;
flat in float greyness;
out vec4 color;
float Grey(vec3 tone) { return dot(tone, vec3(0.299, 0.587, 0.114)); }
void main() {
    color = texture(page, spot) * tint;
#if GREY
    color.rgb = mix(color.rgb, vec3(Grey(color.rgb)), greyness);
#endif
#if CLIPPED
    vec2 inside = step(frame.xy, place) * step(place, frame.zw);
    color *= inside.x * inside.y;
#endif
#if MASKED
    vec2 part = clamp(masked, 0.0, 1.0);
    vec4 found = texture(maskPage, mask.xy + vec2(part.x, 1.0 - part.y) * mask.zw);
    color *= part != masked ? 0.0 : MASK_READS_GREY == 1 ? Grey(found.rgb) : found.a;
#endif
})";

static std::string Define(const std::string& name, bool isOn) { return "#define " + name + (isOn ? " 1\n" : " 0\n"); }

const Renderer::Program& Renderer::ProgramFor(const Material& material) {
    bool isMasked = material.maskPage != nullptr;
    Program& program = programs[{material.isGrey, material.isClipped, isMasked, material.maskReadsGrey}];
    if (program.id) return program;
    std::string switches = Define("GREY", material.isGrey) + Define("CLIPPED", material.isClipped) + Define("MASKED", isMasked) +
                           Define("MASK_READS_GREY", material.maskReadsGrey);
    program.id = LinkProgram(VertexShader, switches + FragmentShader);
    program.view = glGetUniformLocation(program.id, "view");
    program.pageSizes = glGetUniformLocation(program.id, "pageSizes");
    glUseProgram(program.id);
    glUniform1i(glGetUniformLocation(program.id, "page"), PageUnit);
    glUniform1i(glGetUniformLocation(program.id, "maskPage"), MaskUnit);
    return program;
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
    attribute(2, 1, GL_FLOAT, false, offsetof(Vertex, grey));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    attribute(4, 4, GL_SHORT, false, offsetof(Vertex, clip));
    attribute(5, 2, GL_SHORT, false, offsetof(Vertex, maskPart));
    attribute(6, 4, GL_UNSIGNED_SHORT, false, offsetof(Vertex, maskPlace));
}

Renderer::~Renderer() {
    for (const auto& [switches, program] : programs) glDeleteProgram(program.id);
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

static void Bind(int unit, const AtlasPage& page) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, page.texture);
}

void Renderer::DrawQuads(const DrawList::Batch& batch, const Rect& canvas) {
    const Material& material = batch.material;
    const AtlasPage &page = *material.page, &maskPage = material.maskPage ? *material.maskPage : page;
    const Program& program = ProgramFor(material);
    glUseProgram(program.id);
    glUniform4f(program.view, canvas.Center().x, canvas.Center().y, 2 / canvas.width, 2 / canvas.height);
    glUniform4f(program.pageSizes, page.width, page.height, maskPage.width, maskPage.height);
    if (material.maskPage) Bind(MaskUnit, maskPage);
    Bind(PageUnit, page);
    if (material.isBlended) glEnable(GL_BLEND);
    else glDisable(GL_BLEND);
    glBindVertexArray(layout);
    glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT, reinterpret_cast<void*>(batch.firstIndex * sizeof(unsigned)));
    ++calls;
}

void Renderer::SetScissor(const Rect& area, const Rect& canvas) const {
    float x = width / canvas.width, y = height / canvas.height;
    glScissor(std::lround((area.x - canvas.x) * x), std::lround((area.y - canvas.y) * y), std::lround(area.width * x),
              std::lround(area.height * y));
}

void Renderer::Draw(const DrawList& list, const Rect& canvas, Color background) {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
    glBindVertexArray(layout);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list.indices.size() * sizeof(unsigned), list.indices.data(), GL_STREAM_DRAW);
    glClearColor(background.r / 255.f, background.g / 255.f, background.b / 255.f, 1);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // The colours are premultiplied, and the frame stays opaque.
    glEnable(GL_SCISSOR_TEST);
    for (const DrawList::Area& area : list.areas) {
        SetScissor(area.rect, canvas);
        if (area.needsClearing) glClear(GL_COLOR_BUFFER_BIT);
        for (const DrawList::Batch& batch : area.batches) {
            if (batch.filter) filters.Apply(*batch.filter, width, height);
            else DrawQuads(batch, canvas);
        }
    }
    glDisable(GL_SCISSOR_TEST); // The scissor would also cut what is shown and read back.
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
    for (int y = 0; y < height / 2; ++y) // The rows are flipped, so that the top one comes first.
        std::swap_ranges(&pixels.rgba[size_t(y) * width * 4], &pixels.rgba[size_t(y + 1) * width * 4 - 1] + 1,
                         &pixels.rgba[size_t(height - 1 - y) * width * 4]);
    return pixels;
}

} // namespace engine
