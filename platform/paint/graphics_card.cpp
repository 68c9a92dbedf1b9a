#include "platform/paint/graphics_card.h"

#include <cstddef>
#include <utility>

#include "platform/paint/pictures.h"

namespace Platform {
namespace {

constexpr const char* vertexProgram = R"(
    attribute vec2 place;
    attribute vec4 form, colour, line;
    attribute vec3 more;
    uniform vec2 screen;
    varying vec4 f, c, l;
    varying vec3 m;
    void main() {
        gl_Position = vec4(place.x / screen.x * 2.0 - 1.0, 1.0 - place.y / screen.y * 2.0, 0.0, 1.0);
        f = form;
        c = colour;
        l = line;
        m = more;
    })";

/// The cases are those of `CardMesh::Fill`, in its order. Colours come out multiplied by their opacity.
constexpr const char* pixelProgram = R"(
    #ifdef GL_ES
    #ifdef GL_FRAGMENT_PRECISION_HIGH
    precision highp float;
    #else
    precision mediump float;
    #endif
    #endif
    varying vec4 f, c, l;
    varying vec3 m;
    uniform sampler2D letters, picture;

    float part(float inside) { return clamp(inside, 0.0, 1.0); }
    float fall(float distance, float edge) {
        float t = part(0.5 - (distance + edge - m.y) / (2.0 * edge));
        return t * t * (3.0 - 2.0 * t);
    }
    vec4 box() {
        vec2 beyond = abs(f.xy) - (f.zw - m.x);
        float distance = (beyond.x > 0.0 && beyond.y > 0.0 ? length(beyond) : max(beyond.x, beyond.y)) - m.x;
        float whole = part(0.5 - distance), over = l.a * (whole - part(0.5 - distance - m.y)), under = c.a * whole * (1.0 - over);
        return vec4(l.rgb * over + c.rgb * under, over + under);
    }
    float softBox() {
        float edge = max(m.y, min(m.x, min(f.z, f.w)) * 0.9);
        return fall(abs(f.x) - f.z, edge) * fall(abs(f.y) - f.w, edge);
    }
    float ring() {
        float distance = length(f.xy), cover = part(f.z - distance + 0.5);
        if (f.w > 0.0) cover = min(cover, part(distance - f.w + 0.5));
        if (m.y >= 1.0) return cover;
        float start = m.x * 6.2831853, end = (m.x + m.y) * 6.2831853;
        float one = part(dot(f.xy, vec2(cos(start), sin(start))) + 0.5), other = part(0.5 - dot(f.xy, vec2(cos(end), sin(end))));
        return cover * (m.y <= 0.5 ? min(one, other) : max(one, other));
    }
    void main() {
        vec4 whole = vec4(c.rgb * c.a, c.a);
        if (m.z < 0.5) gl_FragColor = whole * part(min(min(f.x, f.y), min(f.z, f.w)));
        else if (m.z < 1.5) gl_FragColor = whole * texture2D(letters, f.xy).a;
        else if (m.z < 2.5) gl_FragColor = texture2D(picture, f.xy).bgra * c.a;
        else if (m.z < 3.5) gl_FragColor = box();
        else if (m.z < 4.5) gl_FragColor = whole * softBox();
        else if (m.z < 5.5) gl_FragColor = whole * ring();
        else gl_FragColor = texture2D(picture, f.xy);
    })";

constexpr int firstAtlasSide = 512, lastAtlasSide = 2048;
constexpr size_t rectangle = 4;  // vertices

}  // namespace

GraphicsCard::GraphicsCard(Gl::Find find) : _gl(find) {
    MakeProgram();
    MakeBuffers();
    _gl.PixelStorei(GL_UNPACK_ALIGNMENT, 1);
    _gl.Enable(GL_BLEND);
    _gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    _gl.ClearColor(0, 0, 0, 1);
    _gl.GetIntegerv(GL_MAX_TEXTURE_SIZE, &_longestSide);
    _gl.GetIntegerv(GL_FRAMEBUFFER_BINDING, &_window);
    MakeTexture(GL_TEXTURE0);  // the letters
    StartAtlas(std::min(firstAtlasSide, _longestSide));
}

void GraphicsCard::MakeProgram() {
    const GLuint program = _gl.CreateProgram();
    std::string messages;
    for (const auto& [kind, text] : {std::pair{GL_VERTEX_SHADER, vertexProgram}, {GL_FRAGMENT_SHADER, pixelProgram}}) {
        const GLuint shader = _gl.CreateShader(GLenum(kind));
        _gl.ShaderSource(shader, 1, &text, nullptr);
        _gl.CompileShader(shader);
        _gl.AttachShader(program, shader);
        std::array<char, 500> message{};
        _gl.GetShaderInfoLog(shader, message.size(), nullptr, message.data());
        messages += message.data();
    }
    GLuint index = 0;
    for (const char* name : {"place", "form", "more", "colour", "line"}) _gl.BindAttribLocation(program, index++, name);
    _gl.LinkProgram(program);
    GLint isFine = 0;
    _gl.GetProgramiv(program, GL_LINK_STATUS, &isFine);
    if (!isFine) throw Velmora::InvalidOperationError("OpenGL does not take the program: " + messages);
    _gl.UseProgram(program);
    _screen = _gl.GetUniformLocation(program, "screen");
    _gl.Uniform1i(_gl.GetUniformLocation(program, "letters"), 0);
    _gl.Uniform1i(_gl.GetUniformLocation(program, "picture"), 1);
}

void GraphicsCard::MakeBuffers() {
    using Vertex = CardMesh::Vertex;
    std::array<GLuint, 2> buffers{};
    _gl.GenBuffers(2, buffers.data());
    _gl.BindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    _gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    GLuint index = 0;
    const auto attribute = [&](GLint count, GLenum type, size_t offset) {
        _gl.EnableVertexAttribArray(index);
        _gl.VertexAttribPointer(index++, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(2, GL_FLOAT, offsetof(Vertex, place));
    attribute(4, GL_FLOAT, offsetof(Vertex, form));
    attribute(3, GL_FLOAT, offsetof(Vertex, more));  // and `fill`, which follows
    attribute(4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    attribute(4, GL_UNSIGNED_BYTE, offsetof(Vertex, line));
}

/// It stays bound to its unit.
GLuint GraphicsCard::MakeTexture(GLenum unit) {
    GLuint texture = 0;
    _gl.GenTextures(1, &texture);
    _gl.ActiveTexture(unit);
    _gl.BindTexture(GL_TEXTURE_2D, texture);
    for (const int filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) _gl.TexParameteri(GL_TEXTURE_2D, GLenum(filter), GL_NEAREST);
    for (const int wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) _gl.TexParameteri(GL_TEXTURE_2D, GLenum(wrap), GL_CLAMP_TO_EDGE);
    return texture;
}

bool GraphicsCard::IsProcessor() const {
    const auto* name = reinterpret_cast<const char*>(_gl.GetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    constexpr std::array<std::string_view, 4> processors{"llvmpipe", "softpipe", "Software", "SwiftShader"};
    return std::any_of(processors.begin(), processors.end(), [&](std::string_view each) { return renderer.find(each) != renderer.npos; });
}

bool GraphicsCard::Paint(const Painter& painter) {
    if (std::exchange(_seen, painter.Hash()) == painter.Hash()) return false;
    ++_frame;
    if (const Painter* backdrop = painter.Backdrop())
        PaintBackdrop(*backdrop, painter);
    else
        Begin(painter);
    for (const Painter::Command& command : painter.Commands()) Add(command, painter);
    Draw();
    TrimPictures(size_t(painter.Width()) * size_t(painter.Height()));
    return true;
}

void GraphicsCard::Begin(const Painter& painter) {
    _gl.Viewport(0, 0, painter.Width(), painter.Height());
    _gl.Uniform2f(_screen, float(painter.Width()), float(painter.Height()));
    _gl.Clear(GL_COLOR_BUFFER_BIT);
}

/// Into a texture of its own size, which then fills the screen.
void GraphicsCard::PaintBackdrop(const Painter& backdrop, const Painter& painter) {
    const int width = backdrop.Width(), height = backdrop.Height();
    if (!_backdrop) {
        _backdrop = MakeTexture(GL_TEXTURE1);
        for (const int filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) _gl.TexParameteri(GL_TEXTURE_2D, GLenum(filter), GL_LINEAR);
        _gl.GenFramebuffers(1, &_buffer);
    }
    _gl.BindFramebuffer(GL_FRAMEBUFFER, _buffer);
    if (std::exchange(_backdropWidth, width) != width || std::exchange(_backdropHeight, height) != height) {
        _gl.ActiveTexture(GL_TEXTURE1);
        _gl.BindTexture(GL_TEXTURE_2D, _backdrop);
        _gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        _gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _backdrop, 0);
        _picture = 0;
    }
    // A texture must not be read while it is painted.
    _gl.ActiveTexture(GL_TEXTURE1);
    _gl.BindTexture(GL_TEXTURE_2D, 0);
    _picture = 0;
    Begin(backdrop);
    for (const Painter::Command& command : backdrop.Commands()) Add(command, backdrop);
    Draw();

    _gl.BindFramebuffer(GL_FRAMEBUFFER, GLuint(_window));
    Begin(painter);
    _gl.ActiveTexture(GL_TEXTURE1);
    _gl.BindTexture(GL_TEXTURE_2D, _backdrop);
    _picture = _backdrop;
    const PixelRect all{0, 0, painter.Width(), painter.Height()};
    // Its lowest row comes first.
    _mesh.Textured(all, CardMesh::Fill::Backdrop, {{0, float(all.y1)}, {}, float(all.x1), -float(all.y1)}, {}, {});
}

std::vector<uint32_t> GraphicsCard::Pixels(int width, int height) const {
    std::vector<uint32_t> read(size_t(width) * size_t(height)), pixels;
    _gl.ReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, read.data());
    pixels.reserve(read.size());
    for (int y = height - 1; y >= 0; --y)  // the lowest row comes first
        for (int x = 0; x < width; ++x) {
            const uint32_t pixel = read[size_t(y) * size_t(width) + size_t(x)];
            pixels.push_back(0xFF000000u | (pixel & 0xFF) << 16 | (pixel & 0xFF00) | (pixel >> 16 & 0xFF));
        }
    return pixels;
}

// ---- commands

void GraphicsCard::Add(const Painter::Command& c, const Painter& painter) {
    switch (c.op) {
        case Painter::Op::Box: Reserve(rectangle); return _mesh.Box(c);
        case Painter::Op::Ring: Reserve(rectangle); return _mesh.Ring(c);
        case Painter::Op::Shape:
            Reserve(CardMesh::SizeOf(painter.PointsOf(c)));
            return _mesh.Shape(c, painter.PointsOf(c), painter.ColoursOf(c));
        case Painter::Op::Text: return AddText(c, painter);
        case Painter::Op::Picture: return AddPicture(c);
    }
}

void GraphicsCard::AddText(const Painter::Command& c, const Painter& painter) {
    const int left = int(c.x), top = int(c.y);
    const auto colourOf = [&](Rgba own, int y) {
        Rgba colour = own.a && !c.edge.a ? own : c.top.Mixed(c.bottom, std::clamp((float(y) - c.y) / c.h, 0.f, 1.f));
        colour.a = c.top.a;
        return colour;
    };
    for (const TextBlock::Placed& placed : c.text->glyphs) {
        const Glyph& letter = placed.glyph;
        const int x = left + placed.x, y = top + placed.y;
        const PixelRect seen = c.area.Cut({x, y, x + letter.width, y + letter.height});
        if (seen.IsEmpty()) continue;
        Reserve(rectangle);
        const Atlas::Place* place = PlaceOf(letter, painter.GetFonts());
        if (!place) continue;
        const auto side = float(_atlas.Side());
        _mesh.Textured(seen, CardMesh::Fill::Letter, {{float(x), float(y)}, {float(place->x), float(place->y)}, side, side},
                       colourOf(placed.colour, seen.y0), colourOf(placed.colour, seen.y1));
    }
    const int thick = std::max(1, int(painter.Scale() * 2));
    for (const TextBlock::Stroke& stroke : c.text->strokes) {
        const int x = left + stroke.x, y = top + stroke.y;
        Reserve(rectangle);
        _mesh.Plain(c.area.Cut({x, y, x + stroke.width, y + thick}), colourOf(stroke.colour, top));
    }
}

/// A letter that is seen for the first time goes into the atlas. If there is no room, the atlas grows, or forgets all, and fills anew. Null
/// for one that is larger than any texture.
const Atlas::Place* GraphicsCard::PlaceOf(const Glyph& letter, const Fonts& fonts) {
    if (const Atlas::Place* place = _atlas.Find(letter.pixels)) return place;
    const int longest = std::min(_longestSide, lastAtlasSide);
    if (std::max(letter.width, letter.height) > longest) return nullptr;
    const Atlas::Place* place = nullptr;
    while (!(place = _atlas.Add(letter.pixels, letter.width, letter.height))) {
        Draw();  // what needs the old places
        StartAtlas(std::min(_atlas.Side() * 2, longest));
    }
    _gl.ActiveTexture(GL_TEXTURE0);
    _gl.TexSubImage2D(GL_TEXTURE_2D, 0, place->x, place->y, letter.width, letter.height, GL_ALPHA, GL_UNSIGNED_BYTE, fonts.Pixels(letter));
    return place;
}

void GraphicsCard::StartAtlas(int side) {
    _atlas.Start(side);
    _gl.ActiveTexture(GL_TEXTURE0);
    _gl.TexImage2D(GL_TEXTURE_2D, 0, GL_ALPHA, side, side, 0, GL_ALPHA, GL_UNSIGNED_BYTE, nullptr);
}

void GraphicsCard::AddPicture(const Painter::Command& c) {
    Reserve(rectangle);
    const Bitmap& bitmap = *c.bitmap;
    const auto [found, isNew] = _pictures.try_emplace(bitmap.key);
    Picture& picture = found->second;
    if (isNew || picture.texture != _picture) Draw();  // what needs the last one
    if (isNew) {
        picture = {.texture = MakeTexture(GL_TEXTURE1), .pixels = bitmap.pixels.size()};
        _picturePixels += picture.pixels;
        _gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, bitmap.width, bitmap.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
    } else if (picture.texture != _picture) {
        _gl.ActiveTexture(GL_TEXTURE1);
        _gl.BindTexture(GL_TEXTURE_2D, picture.texture);
    }
    picture.frame = _frame;
    _picture = picture.texture;
    _mesh.Textured(c.area, CardMesh::Fill::Picture, {{c.x, c.y}, {}, float(bitmap.width), float(bitmap.height)}, c.top, c.top);
}

/// Pictures that are not on the screen are kept as long as all together take no more pixels.
void GraphicsCard::TrimPictures(size_t mostPixels) {
    if (_picturePixels <= mostPixels) return;
    std::erase_if(_pictures, [this](const auto& each) {
        const Picture& picture = each.second;
        if (picture.frame == _frame) return false;
        _gl.DeleteTextures(1, &picture.texture);
        _picturePixels -= picture.pixels;
        return true;
    });
}

void GraphicsCard::Reserve(size_t vertices) {
    if (!_mesh.HasRoomFor(vertices)) Draw();
}

void GraphicsCard::Draw() {
    const auto& vertices = _mesh.Vertices();
    const auto& corners = _mesh.Corners();
    if (corners.empty()) return;
    _gl.BufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof vertices[0]), vertices.data(), GL_STREAM_DRAW);
    _gl.BufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof corners[0]), corners.data(), GL_STREAM_DRAW);
    _gl.DrawElements(GL_TRIANGLES, GLsizei(corners.size()), GL_UNSIGNED_SHORT, nullptr);
    _mesh.Clear();
}

}  // namespace Platform
