#pragma once
#include "tools/design_data/texts.h"
#include "zorva_core/scripts/game_syntax.h"

namespace Zorva::DesignData {

/// Reads scripts in the form in which syntax nodes show themselves:
///   a number; "the name of another script"; [one, after, another]; {"type": "repeat", "count": 2, "script": …}
/// Items, mobs, chests and tasks are given by name.
class ScriptText {
public:
    ScriptText(const Texts& texts, Complaints& complaints) : _texts(texts), _complaints(complaints) {}

    Syntax::Node Read(const Value& value, const std::string& place);

private:
    Syntax::Node ReadTyped(const Dict& parts, const std::string& place);
    Syntax::Node ReadRange(const Dict& parts, const std::string& place);
    Syntax::Node ReadChoose(const Value& value, const std::string& place);
    Syntax::ScriptedStack ReadStack(const Value& value, const std::string& place);
    uint32_t ReadId(const Value& value, std::string_view file, const std::string& place, int64_t highest = UINT32_MAX);
    void CheckParts(const Dict& parts, const Names& needed, const Names& optional, const std::string& place);

    const Texts& _texts;
    Complaints& _complaints;
};

}  // namespace Zorva::DesignData
