#pragma once
#include <SDL_opengles2.h>

#include <string>

#include "velmora/errors.h"

namespace Platform {

/// What the game uses of OpenGL ES 2; a desktop's OpenGL has the same. It is looked up while the game runs, which starts without it, too.
class Gl {
public:
    using Find = void* (*)(const char* name);
    /// Throws if something is missing.
    explicit Gl(Find find) : _find(find) {}

private:
    /// Fits whatever pointer it is put into.
    struct Address {
        void* at;
        template <class F>
        operator F*() const {
            return reinterpret_cast<F*>(at);
        }
    };
    Address Get(const char* name) const {
        if (void* at = _find(name)) return {at};
        throw Velmora::InvalidOperationError(std::string("OpenGL has no ") + name);
    }
    Find _find;

public:
    decltype(&glActiveTexture) ActiveTexture = Get("glActiveTexture");
    decltype(&glAttachShader) AttachShader = Get("glAttachShader");
    decltype(&glBindAttribLocation) BindAttribLocation = Get("glBindAttribLocation");
    decltype(&glBindBuffer) BindBuffer = Get("glBindBuffer");
    decltype(&glBindFramebuffer) BindFramebuffer = Get("glBindFramebuffer");
    decltype(&glBindTexture) BindTexture = Get("glBindTexture");
    decltype(&glBlendFunc) BlendFunc = Get("glBlendFunc");
    decltype(&glBufferData) BufferData = Get("glBufferData");
    decltype(&glClear) Clear = Get("glClear");
    decltype(&glClearColor) ClearColor = Get("glClearColor");
    decltype(&glCompileShader) CompileShader = Get("glCompileShader");
    decltype(&glCreateProgram) CreateProgram = Get("glCreateProgram");
    decltype(&glCreateShader) CreateShader = Get("glCreateShader");
    decltype(&glDeleteTextures) DeleteTextures = Get("glDeleteTextures");
    decltype(&glDrawElements) DrawElements = Get("glDrawElements");
    decltype(&glEnable) Enable = Get("glEnable");
    decltype(&glEnableVertexAttribArray) EnableVertexAttribArray = Get("glEnableVertexAttribArray");
    decltype(&glGenBuffers) GenBuffers = Get("glGenBuffers");
    decltype(&glFramebufferTexture2D) FramebufferTexture2D = Get("glFramebufferTexture2D");
    decltype(&glGenFramebuffers) GenFramebuffers = Get("glGenFramebuffers");
    decltype(&glGenTextures) GenTextures = Get("glGenTextures");
    decltype(&glGetIntegerv) GetIntegerv = Get("glGetIntegerv");
    decltype(&glGetProgramiv) GetProgramiv = Get("glGetProgramiv");
    decltype(&glGetShaderInfoLog) GetShaderInfoLog = Get("glGetShaderInfoLog");
    decltype(&glGetString) GetString = Get("glGetString");
    decltype(&glGetUniformLocation) GetUniformLocation = Get("glGetUniformLocation");
    decltype(&glLinkProgram) LinkProgram = Get("glLinkProgram");
    decltype(&glPixelStorei) PixelStorei = Get("glPixelStorei");
    decltype(&glReadPixels) ReadPixels = Get("glReadPixels");
    decltype(&glShaderSource) ShaderSource = Get("glShaderSource");
    decltype(&glTexImage2D) TexImage2D = Get("glTexImage2D");
    decltype(&glTexParameteri) TexParameteri = Get("glTexParameteri");
    decltype(&glTexSubImage2D) TexSubImage2D = Get("glTexSubImage2D");
    decltype(&glUniform1i) Uniform1i = Get("glUniform1i");
    decltype(&glUniform2f) Uniform2f = Get("glUniform2f");
    decltype(&glUseProgram) UseProgram = Get("glUseProgram");
    decltype(&glVertexAttribPointer) VertexAttribPointer = Get("glVertexAttribPointer");
    decltype(&glViewport) Viewport = Get("glViewport");
};

}  // namespace Platform
