#include "city/catalogue/catalogue.hpp"

#include "base/language.hpp"

#include <fmt/format.h>

namespace bm {

Catalogue::Catalogue(std::vector<BuildingSpec> rows) : rows_(std::move(rows)) {
    byName_.reserve(rows_.size());
    for (BuildingSpec& row : rows_) {
        row.index = static_cast<int>(byName_.size());
        if (!byName_.emplace(row.name, &row).second) {
            throw CatalogueError(fmt::format(R"(row {} ("{}"): "name" is used twice)", row.index + 1, row.name));
        }
    }
}

const BuildingSpec* Catalogue::getBuilding(std::string_view name) const {
    const auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
}

const BuildingSpec& Catalogue::at(std::string_view name) const {
    const BuildingSpec* spec = getBuilding(name);
    if (!spec) throw CatalogueError(fmt::format("the catalogue has no row \"{}\"", name));
    return *spec;
}

PngInfo Catalogue::getPngInfo(std::string_view name) const {
    const BuildingSpec* spec = getBuilding(name);
    return spec ? PngInfo{spec->width, spec->height, spec->size} : PngInfo{};
}

void Catalogue::rename(std::string_view name, std::string displayName) {
    if (const auto found = byName_.find(name); found != byName_.end())
        found->second->displayName = std::move(displayName);
}

void Catalogue::restoreNames() {
    for (BuildingSpec& row : rows_) row.displayName = row.originalName;
}

std::string Catalogue::summary() const {
    struct Total {
        double amount = 0;
        int rows = 0;
    } money, gold;
    std::int64_t vram = 0;
    for (const BuildingSpec& row : rows_) {
        vram += row.vram();
        Total& total = row.gold > 0 ? gold : money;
        total.amount += static_cast<double>(row.gold > 0 ? row.gold : row.price);
        ++total.rows;
    }

    const Language english;
    const auto share = [&](const Total& total) {
        return fmt::format("count = {}\t% = {}", english.comma_value(total.rows),
                           total.rows * 100 / std::max(1, money.rows + gold.rows));
    };
    return fmt::format("buildings total vram = {}mb\ntotal money = ${}\t{}\ntotal gold  = {} gold\t{}", vram >> 20,
                       english.comma_value(money.amount), share(money), english.comma_value(gold.amount), share(gold));
}

} // namespace bm
