#include "Game/ui/json_viewer.h"

#include "zorva_core/ops/admin_ops.h"

namespace Game {
namespace {

/// Compact JSON with a line for each value.
std::string Indent(const std::string& json) {
    std::string text;
    size_t depth = 0;
    bool isInText = false;
    const auto breakLine = [&] { text += "\n" + std::string(depth * 2, ' '); };
    for (size_t i = 0; i < json.size(); ++i) {
        const char c = json[i];
        if (isInText) {
            text += c;
            if (c == '\\') text += json[++i];
            isInText = c != '"';
            continue;
        }
        isInText = c == '"';
        if (c == '}' || c == ']') {
            --depth;
            breakLine();
        }
        text += c;
        if (c == '{' || c == '[') ++depth;
        if (c == '{' || c == '[' || c == ',') breakLine();
        if (c == ':') text += ' ';
    }
    return text;
}

}  // namespace

std::string JsonViewer::data() const { return Indent(Zorva::AdminExtensions::ToJson(*fieldEntity)); }

void Draw(Ui& ui, const JsonViewer& viewer) {
    auto page = ui.Scroll("json");
    ui.Note("data", viewer.data());
}

}  // namespace Game
