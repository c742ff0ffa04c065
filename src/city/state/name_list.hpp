/// A short list of names or ids in the order they were added: friends, favourites, early unlocks.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace bm {

class NameList {
public:
    NameList() = default;
    explicit NameList(std::vector<std::string> names) : names_(std::move(names)) {}

    bool contains(std::string_view name) const { return std::find(names_.begin(), names_.end(), name) != names_.end(); }

    /// Does nothing when the name is already there.
    void add(std::string_view name) {
        if (!contains(name)) {
            names_.emplace_back(name);
        }
    }

    void remove(std::string_view name) { std::erase(names_, name); }

    /// "'a','b'": how lists of ids are saved and sent.
    std::string quotedText() const {
        std::string text;
        for (const std::string& name : names_) text += (text.empty() ? "'" : ",'") + name + "'";
        return text;
    }

    bool empty() const { return names_.empty(); }
    int size() const { return static_cast<int>(names_.size()); }
    auto begin() const { return names_.begin(); }
    auto end() const { return names_.end(); }

    bool operator==(const NameList&) const = default;

private:
    std::vector<std::string> names_;
};

} // namespace bm
