#include "tools/design_data/texts.h"
#include <algorithm>
#include <charconv>
#include <fstream>
#include <set>
#include <sstream>
#include "velmora/text.h"
#include "velmora/wire/json.h"

namespace Zorva::DesignData {

std::optional<uint32_t> ReadId(std::string_view text) {
    constexpr uint32_t highest = 65535;
    uint32_t id = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    return error == std::errc() && end == text.data() + text.size() && id >= 1 && id <= highest ? std::optional(id) : std::nullopt;
}

const Value& ValueAt(const Dict& dict, std::string_view key) {
    static const Value none;
    const Value* value = dict.Find(key);
    return value ? *value : none;
}

Texts::Ids Texts::NamesOf(const Dict& records) {
    Ids ids;
    for (const auto& [key, record] : records) {
        const Dict* parts = record.As<Dict>();
        const std::string* name = parts ? ValueAt(*parts, "ident").As<std::string>() : nullptr;
        const auto id = ReadId(key);
        if (!name || !id) continue;
        const auto [place, isNew] = ids.emplace(*name, *id);
        if (!isNew) place->second = std::min(place->second, *id);
    }
    return ids;
}

Texts::Texts(const std::filesystem::path& folder, const Names& gameScripts, Complaints& complaints) : _complaints(complaints) {
    std::set<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) paths.insert(entry.path());
    for (const std::filesystem::path& path : paths) {
        const std::string name = path.filename().string(), stem = path.stem().string();
        const bool isKnown = stem == scriptsFile || std::ranges::count(Tables(), stem, &Table::file);
        if (path.extension() != ".json" || !isKnown) {
            Names stems{scriptsFile};
            for (const Table& table : Tables()) stems.push_back(table.file);
            complaints.Add(name, "there is no table of this name" + Suggest(stem, stems));
            continue;
        }
        std::stringstream text;
        text << std::ifstream(path).rdbuf();
        try {
            Value value = SkarnJson::ParseStrict(text.str());
            if (Dict* records = value.As<Dict>())
                _files[stem] = std::move(*records);
            else
                complaints.Add(name, "the file must be one { … } with a record under each id");
        } catch (const SkarnJson::ParseException& error) {
            complaints.Add(name, error.what());
        }
    }
    for (const auto& [file, records] : _files)
        if (file != scriptsFile) _ids[file] = NamesOf(records);
    Ids& scripts = _ids[std::string(scriptsFile)];
    for (const auto& [name, script] : Of(scriptsFile)) scripts[name] = 0;
    for (const std::string_view name : gameScripts)
        if (!scripts.emplace(name, 0).second)
            complaints.Add("scripts.json: " + std::string(name), "the game has a script of this name already");
}

const Dict& Texts::Of(std::string_view file) const {
    static const Dict none;
    const auto found = _files.find(file);
    return found == _files.end() ? none : found->second;
}

const Texts::Ids& Texts::IdsOf(std::string_view file) const {
    static const Ids none;
    const auto found = _ids.find(file);
    return found == _ids.end() ? none : found->second;
}

uint32_t Texts::Find(const Ids& ids, std::string_view noun, const std::string& name, const std::string& place, int64_t highest) const {
    if (const auto found = ids.find(name); found != ids.end()) {
        const uint32_t id = found->second;
        if (id > highest)
            _complaints.Add(place, Format("\"{0}\" has the id {1}, and only ids up to {2} can stand here", name, id, highest));
        return id;
    }
    Names names;
    for (const auto& [known, id] : ids) names.push_back(known);
    _complaints.Add(place, "there is no " + std::string(noun) + " \"" + name + '"' + Suggest(name, names));
    return 0;
}

}  // namespace Zorva::DesignData
