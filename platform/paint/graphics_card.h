#pragma once
#include "platform/paint/atlas.h"
#include "platform/paint/card_mesh.h"
#include "platform/paint/gl.h"

namespace Platform {

/// Has a graphics card paint what a painter has taken down. What it keeps there goes with the OpenGL context.
class GraphicsCard {
public:
    /// Uses the context that is current. Throws if that cannot do what it takes.
    explicit GraphicsCard(Gl::Find find);

    /// False if it has painted the same before: then it does nothing.
    bool Paint(const Painter& painter);
    /// The next `Paint` paints in any case.
    void Forget() { _seen = 0; }
    /// What was painted last, until it is shown; 0xFFRRGGBB.
    std::vector<uint32_t> Pixels(int width, int height) const;
    /// It has no card: the processor does its work, slower than `Raster`.
    bool IsProcessor() const;

private:
    struct Picture {
        GLuint texture = 0;
        uint32_t frame = 0;  // the last that showed it
        size_t pixels = 0;
    };
    void MakeProgram();
    void MakeBuffers();
    GLuint MakeTexture(GLenum unit);

    void Add(const Painter::Command& command, const Painter& painter);
    void AddText(const Painter::Command& text, const Painter& painter);
    void AddPicture(const Painter::Command& picture);
    const Atlas::Place* PlaceOf(const Glyph& letter, const Fonts& fonts);
    void StartAtlas(int side);
    void Begin(const Painter& painter);
    void PaintBackdrop(const Painter& backdrop, const Painter& painter);
    void Reserve(size_t vertices);
    void Draw();
    void TrimPictures(size_t mostPixels);

    Gl _gl;
    GLint _screen = 0, _longestSide = 0;
    GLint _window = 0;                  // its buffer, which is not 0 on every phone
    GLuint _picture = 0;                // the texture of the last one
    GLuint _backdrop = 0, _buffer = 0;  // a texture, and what paints into it
    int _backdropWidth = 0, _backdropHeight = 0;
    Atlas _atlas;
    CardMesh _mesh;
    std::unordered_map<uint64_t, Picture> _pictures;
    size_t _picturePixels = 0;
    uint32_t _frame = 0;
    uint64_t _seen = 0;
};

}  // namespace Platform
