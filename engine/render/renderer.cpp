/*
 * Draws batches of quads into an off-screen texture, which is then copied to the window or read
 * back. Resize has to give the frame its storage and Upload has to send the vertices before Draw
 * can use them. Draw walks the areas of a list, clips to each, and passes a batch either to the
 * filters or to DrawQuads, which picks a shader program by the batch's material. The vertex array
 * is shared by these steps, since it remembers both the vertex layout and the index buffer.
 */
#include "engine/render/renderer.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

// The samplers are tied to these units once, when a program is built, so pages have to be bound to
// the same ones.
constexpr int PageTextureUnit = 0, MaskTextureUnit = 1;

// A driver without a graphics card fills upright rectangles row by row, several times faster than triangles. It does so only if
// - no varying is flat, and `tint` comes first, so that it shares its vector with no other,
// - the shader only reads textures in high precision and multiplies, and all of its uniforms lie between 0 and 1,
// - the frame and the textures are in BgraFormat.
// Turned pictures are triangles anyway, so there PER_QUAD is "flat", which spares the interpolation.

// It divides by Quad::UvStepsPerPixel, Vertex::MaskUvSteps, Vertex::ClipStepsPerUnit and Vertex::PlaceStepsPerPixel.
static constexpr char VertexShader[] = R"(
#if GRADIENT
out vec4 tint;
#else
PER_QUAD out vec4 tint;
#endif
uniform vec4 view; // the canvas's middle, and the scale to clip space
uniform vec4 texelSizes; // the width and height of a pixel of the picture's page, then of the mask's, as fractions of the page
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in float grey;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 clip;
layout(location = 5) in vec2 maskUv;
layout(location = 6) in vec4 maskRect;
layout(location = 7) in vec4 maskBorder;
layout(location = 8) in vec2 maskSize;
layout(location = 9) in vec2 fromMiddle;
layout(location = 10) in vec2 halfSize;
out vec2 pageUv, maskPageUv, canvasPosition, uvInMask, pixelsFromMiddle;
PER_QUAD out vec4 clipRect, maskOnPage, borderOfMask;
PER_QUAD out vec2 sizeOfMask, pixelsToEdge;
PER_QUAD out float greyness;
void main() {
    gl_Position = vec4((position - view.xy) * view.zw, 0, 1);
    canvasPosition = position;
    pageUv = uv * texelSizes.xy / 16.0;
    uvInMask = maskUv / 4096.0;
    maskPageUv = (maskRect.xy + vec2(uvInMask.x, 1.0 - uvInMask.y) * maskRect.zw) * texelSizes.zw;
    maskOnPage = maskRect;
    borderOfMask = maskBorder;
    sizeOfMask = maskSize;
    pixelsFromMiddle = fromMiddle / 8.0;
    pixelsToEdge = halfSize / 8.0;
    tint = vec4(color.rgb * color.a, color.a);
    greyness = grey;
    clipRect = clip / 8.0;
})";

// Colours stay premultiplied throughout, so tint, clip, mask and coverage can each simply multiply
// all four channels. PixelOfMask keeps borders at their size: if a mask 100 pixels wide with
// borders of 10 covers 200, the point 0.5 lies 100 from the low side and reads pixel 10 + 90 * 80
// / 180 = 50. For turned pictures pixelsToEdge reaches half a pixel beyond the true edge, so the
// coverage is 0.5 on that edge and 1 half a pixel further in.
static constexpr char FragmentShader[] = R"(
precision highp float;
uniform highp sampler2D page, maskPage;
uniform vec4 texelSizes;
#if GRADIENT
in vec4 tint;
#else
PER_QUAD in vec4 tint;
#endif
in vec2 pageUv, maskPageUv, canvasPosition, uvInMask, pixelsFromMiddle;
PER_QUAD in vec4 clipRect, maskOnPage, borderOfMask;
PER_QUAD in vec2 sizeOfMask, pixelsToEdge;
PER_QUAD in float greyness;
out vec4 color;
float Luminance(vec3 rgb) { return dot(rgb, vec3(0.299, 0.587, 0.114)); }
// Returns how much of a pixel is covered if the edges are so many pixels away.
float Coverage(vec2 pixels) { return clamp(min(pixels.x, pixels.y), 0.0, 1.0); }
#if MASKED
// Returns the mask's pixel that is shown at this point. Only what lies between the borders is stretched.
vec2 PixelOfMask(vec2 point) {
    vec2 fromLow = point * sizeOfMask, fromHigh = sizeOfMask - fromLow;
    vec2 low = borderOfMask.xy, high = borderOfMask.zw, size = maskOnPage.zw;
    vec2 stretch = (size - low - high) / max(sizeOfMask - low - high, 1.0);
    vec2 middle = low + (fromLow - low) * stretch;
    return mix(mix(middle, size - fromHigh, lessThan(fromHigh, high)), fromLow, lessThan(fromLow, low));
}
#endif
void main() {
    color = texture(page, pageUv);
#if TINTED
    color *= tint;
#endif
#if GREY
    color.rgb = mix(color.rgb, vec3(Luminance(color.rgb)), greyness);
#endif
#if CLIPPED
    vec2 inside = step(clipRect.xy, canvasPosition) * step(canvasPosition, clipRect.zw);
    color *= inside.x * inside.y;
#endif
#if MASKED && MASK_IS_PLAIN // Its clip rectangle is the mask's, so nothing is drawn beside it.
    vec4 mask = texture(maskPage, maskPageUv);
    color *= MASK_READS_GREY == 1 ? Luminance(mask.rgb) : mask.a;
#elif MASKED
    vec2 clamped = clamp(uvInMask, 0.0, 1.0);
    vec2 pixel = PixelOfMask(clamped);
    vec4 mask = texture(maskPage, (maskOnPage.xy + vec2(pixel.x, maskOnPage.w - pixel.y)) * texelSizes.zw);
    color *= MASK_READS_GREY == 1 ? Luminance(mask.rgb) : mask.a;
#if TURNED
    vec2 along = dFdx(uvInMask), across = dFdy(uvInMask);
    color *= Coverage(min(uvInMask, 1.0 - uvInMask) * inversesqrt(along * along + across * across) + 0.5);
#else
    color *= clamped == uvInMask ? 1.0 : 0.0;
#endif
#endif
#if TURNED
    color *= Coverage(pixelsToEdge - abs(pixelsFromMiddle));
#endif
})";

// The order has to match SwitchesFor, and the count has to match the key of Renderer::programs.
// Each name is defined as 0 or 1, never left out, because MASK_READS_GREY also stands in an
// ordinary expression of the shader.
constexpr std::array SwitchNames{"GREY", "CLIPPED", "MASKED", "MASK_IS_PLAIN", "MASK_READS_GREY", "TURNED", "TINTED", "GRADIENT"};

static std::array<bool, SwitchNames.size()> SwitchesFor(const Material& material) {
    return {material.isGrey,   material.isClipped, material.maskPage != nullptr, material.isMaskPlain, material.maskReadsGrey,
            material.isTurned, material.isTinted,  material.isGradient};
}

const Renderer::Program& Renderer::ProgramFor(const Material& material) {
    // The lookup inserts an entry with id 0 if the combination is new, which marks it as not built
    // yet. References into a map stay valid when others are added, so the caller may keep the
    // result.
    auto switches = SwitchesFor(material);
    Program& program = programs[switches];
    if (program.id) return program;
    // A turned picture with a gradient still interpolates its tint, as the shaders leave PER_QUAD
    // out there.
    std::string defines = std::string("#define PER_QUAD ") + (material.isTurned ? "flat\n" : "\n");
    for (size_t i = 0; i < switches.size(); ++i) defines += std::string("#define ") + SwitchNames[i] + (switches[i] ? " 1\n" : " 0\n");
    program.id = LinkProgram(defines + VertexShader, defines + FragmentShader);
    program.view = glGetUniformLocation(program.id, "view");
    program.texelSizes = glGetUniformLocation(program.id, "texelSizes");
    // glUniform1i writes to the program in use, so this has to come before the samplers are set.
    // They keep their values for the program's lifetime.
    glUseProgram(program.id);
    glUniform1i(glGetUniformLocation(program.id, "page"), PageTextureUnit);
    glUniform1i(glGetUniformLocation(program.id, "maskPage"), MaskTextureUnit);
    return program;
}

Renderer::Renderer() {
    // Without a current context glGetString returns null. The atlas and the filters are members,
    // so they have been constructed before this check.
    if (!glGetString(GL_VERSION)) throw std::runtime_error("a stage that draws needs a window before it");
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glGenFramebuffers(1, &frameBuffer);
    glGenTextures(1, &frameTexture);
    // This comes first, because the index buffer's binding and all attribute settings below are
    // recorded in the vertex array that is bound.
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    // Each attribute also remembers the buffer bound to GL_ARRAY_BUFFER at this moment. Upload can
    // therefore give that buffer new storage without describing the layout again. The indices are
    // the locations in the vertex shader.
    auto attribute = [](int index, int size, unsigned type, bool normalized, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, normalized, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
    attribute(1, 2, GL_UNSIGNED_SHORT, false, offsetof(Vertex, uv));
    attribute(2, 1, GL_FLOAT, false, offsetof(Vertex, grey));
    // Only the colour is normalized, so that 255 arrives as 1. The other integers arrive as plain
    // numbers: a clip edge stored as 80 becomes 80.0, and the shader divides it by 8 to get 10
    // canvas units.
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    attribute(4, 4, GL_SHORT, false, offsetof(Vertex, clip));
    attribute(5, 2, GL_SHORT, false, offsetof(Vertex, maskUv));
    attribute(6, 4, GL_UNSIGNED_SHORT, false, offsetof(Vertex, maskRect));
    attribute(7, 4, GL_UNSIGNED_SHORT, false, offsetof(Vertex, maskBorder));
    attribute(8, 2, GL_UNSIGNED_SHORT, false, offsetof(Vertex, maskSize));
    attribute(9, 2, GL_SHORT, false, offsetof(Vertex, fromMiddle));
    attribute(10, 2, GL_UNSIGNED_SHORT, false, offsetof(Vertex, halfSize));
}

// The context still has to be current here, and also afterwards, when the atlas deletes its pages.
Renderer::~Renderer() {
    for (const auto& [defines, program] : programs) glDeleteProgram(program.id);
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteFramebuffers(1, &frameBuffer);
    glDeleteTextures(1, &frameTexture);
}

// Replaces the frame's storage, whose contents are undefined until they are drawn. It leaves the
// frame buffer bound, which the check in Resize relies on.
void Renderer::AllocateFrame(unsigned format) {
    glBindTexture(GL_TEXTURE_2D, frameTexture);
    glTexImage2D(GL_TEXTURE_2D, 0, int(format), width, height, 0, format, GL_UNSIGNED_BYTE, nullptr);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, frameTexture, 0);
}

void Renderer::Resize(int newWidth, int newHeight) {
    // An unchanged size must not reach AllocateFrame, which would lose the picture that the frame
    // keeps.
    if (newWidth == width && newHeight == height) return;
    width = newWidth;
    height = newHeight;
    AllocateFrame(BgraFormat);
    // A driver may offer textures in BgraFormat and still be unable to draw into them.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) AllocateFrame(GL_RGBA);
}

void Renderer::Upload(const std::vector<Vertex>& vertices, size_t first, size_t end) {
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The buffer takes over the vector's capacity, so it grows as seldom as the vector does. New
    // storage is empty, hence the whole vector is sent, whatever range was asked for: if 1001
    // vertices outgrow room for 1000, all 1001 are sent even if one has changed. Otherwise `first`
    // has to be the index of an existing vertex, since its address is taken.
    if (vertices.size() > vertexCapacity) {
        vertexCapacity = vertices.capacity();
        glBufferData(GL_ARRAY_BUFFER, vertexCapacity * sizeof(Vertex), nullptr, GL_DYNAMIC_DRAW);
        first = 0;
        end = vertices.size();
    }
    glBufferSubData(GL_ARRAY_BUFFER, first * sizeof(Vertex), (end - first) * sizeof(Vertex), &vertices[first]);
}

static void BindPage(int unit, const AtlasPage& page) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, page.texture);
}

// Sets the program, textures, blending switch and vertex array anew for each batch. The frame
// buffer, viewport, blend function and scissor come from Draw, so a filter between two batches has
// to leave those as they were.
void Renderer::DrawQuads(const DrawList::Batch& batch, const Rect& canvas) {
    const Material& material = batch.material;
    // Without a mask the page stands in for it, so that the division for texelSizes has a real
    // size.
    const AtlasPage &page = *material.page, &maskPage = material.maskPage ? *material.maskPage : page;
    const Program& program = ProgramFor(material);
    glUseProgram(program.id);
    // The negative height turns the picture over, as the canvas counts upwards and the frame's
    // rows downwards. On a canvas 1080 high the top lies 540 above the middle, and 540 * -2 / 1080
    // = -1 is the frame's first row. The canvas must not be empty.
    glUniform4f(program.view, canvas.Center().x, canvas.Center().y, 2 / canvas.width, -2 / canvas.height);
    glUniform4f(program.texelSizes, 1.f / page.width, 1.f / page.height, 1.f / maskPage.width, 1.f / maskPage.height);
    if (material.maskPage) BindPage(MaskTextureUnit, maskPage);
    // The page is bound last, which leaves its unit active.
    BindPage(PageTextureUnit, page);
    if (material.isBlended) glEnable(GL_BLEND);
    else glDisable(GL_BLEND);
    glBindVertexArray(vertexArray);
    // With an index buffer bound, the last argument is an offset in bytes: index 600 begins at
    // byte 2400.
    glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT, reinterpret_cast<void*>(batch.firstIndex * sizeof(unsigned)));
    ++calls;
}

void Renderer::SetScissor(const Rect& area, const Rect& canvas) const {
    // Canvas units become frame pixels, with y measured from the canvas's top to match the frame's
    // rows. If a canvas of 1920 x 1080 is drawn at 960 x 540, an area 200 x 100 in its upper left
    // corner becomes 100 x 50 pixels at 0, 0.
    float scaleX = width / canvas.width, scaleY = height / canvas.height;
    glScissor(std::lround((area.x - canvas.x) * scaleX), std::lround((canvas.Top() - area.Top()) * scaleY),
              std::lround(area.width * scaleX), std::lround(area.height * scaleY));
}

void Renderer::Draw(const DrawList& list, const Rect& canvas, Color background) {
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glViewport(0, 0, width, height);
    glBindVertexArray(vertexArray);
    // The data goes to the index buffer of the vertex array bound just before.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list.indices.size() * sizeof(unsigned), list.indices.data(), GL_STREAM_DRAW);
    glClearColor(background.r / 255.f, background.g / 255.f, background.b / 255.f, 1);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // The colours are premultiplied, and the frame stays opaque.
    glEnable(GL_SCISSOR_TEST);
    for (const DrawList::Area& area : list.areas) {
        SetScissor(area.rect, canvas);
        // Clearing obeys the scissor, so pixels outside the area survive.
        if (area.needsClearing) glClear(GL_COLOR_BUFFER_BIT);
        for (const DrawList::Batch& batch : area.batches) {
            if (batch.filter) filters.Apply(*batch.filter, width, height);
            else DrawQuads(batch, canvas);
        }
    }
    glDisable(GL_SCISSOR_TEST); // It would also clip the copy to the window.
}

// Leaves the window bound for drawing, which is why Draw and Read bind the frame themselves.
void Renderer::Show() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frameBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST); // OpenGL's windows begin at the bottom.
}

Pixels Renderer::Read() const {
    // The first row read is the top one, as Pixels expects, so nothing is turned over. Rows of
    // four-byte pixels also meet OpenGL's default alignment of 4 without padding. The last value
    // marks the pixels as opaque, which Draw ensures by clearing with alpha 1.
    Pixels pixels{width, height, std::vector<unsigned char>(size_t(width) * height * 4), true};
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    return pixels;
}

} // namespace engine
