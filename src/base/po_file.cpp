#include "base/po_file.hpp"

#include "base/text.hpp"

namespace bm {
namespace {

struct Entry {
    std::string context;
    std::string id;
    std::string translation;
    bool fuzzy = false;
};

char unescaped(char letter) {
    switch (letter) {
    case 'n': return '\n';
    case 'r': return '\r';
    case 't': return '\t';
    default: return letter;
    }
}

/// The text between a line's quotes.
std::string quotedText(std::string_view line) {
    std::string text;
    const std::size_t opening = line.find('"');
    if (opening == std::string_view::npos) return text;
    for (std::size_t i = opening + 1; i < line.size() && line[i] != '"'; ++i) {
        text += line[i] == '\\' && i + 1 < line.size() ? unescaped(line[++i]) : line[i];
    }
    return text;
}

} // namespace

std::string tableKey(const TextKey& key) {
    constexpr char contextEnd = '\4'; // as in gettext's own tables
    std::string text(key.text);
    return key.meaning.empty() ? text : std::string(key.meaning) + contextEnd + text;
}

TranslationTable parsePoFile(std::string_view text) {
    TranslationTable table;
    Entry entry;
    bool nextIsFuzzy = false;
    std::string* continued = nullptr; // where a line that is only a quoted text belongs
    const auto finishEntry = [&] {
        if (!entry.id.empty()) table[tableKey({entry.id, entry.context})] = entry.fuzzy ? "" : entry.translation;
    };

    for (const std::string_view rawLine : splitViews(text, "\n")) {
        const std::string_view line = trimmedView(rawLine);
        const bool isContext = line.starts_with("msgctxt ");
        const bool isId = line.starts_with("msgid ");
        if (isContext || (isId && continued != &entry.context)) {
            finishEntry();
            entry = {.fuzzy = nextIsFuzzy};
            nextIsFuzzy = false;
        }
        if (isContext) {
            continued = &entry.context;
        } else if (isId) {
            continued = &entry.id;
        } else if (line.starts_with("msgstr ")) {
            continued = &entry.translation;
        } else if (!line.starts_with('"')) {
            if (line.starts_with("#,") && contains(line, "fuzzy")) nextIsFuzzy = true;
            if (line.starts_with("#~")) nextIsFuzzy = false; // the mark belonged to this retired entry
            continued = nullptr;
        }
        if (continued) *continued += quotedText(line);
    }
    finishEntry();
    return table;
}

} // namespace bm
