#include "support/driver/city_lines.hpp"

#include "base/text.hpp"
#include "city/world/city.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <vector>

namespace bm {
namespace {

std::vector<std::string> linesMissing(const Lines& from, const Lines& others) {
    std::vector<std::string> missing;
    std::ranges::set_difference(others, from, std::back_inserter(missing));
    return missing;
}

/// Nothing for a tile without any.
std::string marksOf(const TileStats& stats) {
    const TransportMarks& transport = stats.transport;
    std::string marks;
    const auto mark = [&marks](std::string_view name, auto value) {
        if (value != 0) marks += fmt::format(", {} {:.4g}", name, static_cast<double>(value));
    };
    mark("platform", stats.isStation);
    mark("water", stats.waterTile);
    mark("ships", stats.canShipBeHere);
    mark("subway", transport.subwayTile);
    mark("subway station", transport.isSubwayStation);
    mark("tunnel", transport.isTunnel);
    mark("traffic lights", transport.isTrafficLights);
    mark("pavement", transport.isValidForPerson);
    for (const CityService service : basicServices) {
        mark(fmt::format("service {}", static_cast<int>(service)), stats.coverage[service]);
    }
    return marks;
}

} // namespace

void writeFigures(Lines& lines, const City& city) {
    const CityTotals& totals = city.gameStats.totals;
    const auto write = [&lines](std::string_view name, auto figure) {
        lines.insert(fmt::format("{}: {:.10g}", name, static_cast<double>(figure)));
    };
    write("residents", totals.residential);
    write("jobs", totals.totalJobs());
    write("pollution", totals.pollution);
    write("ecology", totals.ecology);
    write("happiness", totals.happiness);
    write("net worth", totals.netWorth);
    for (const Resource resource : allResources) {
        write(fmt::format("production of resource {}", static_cast<int>(resource)),
              totals.resources[resource].produced);
        write(fmt::format("consumption of resource {}", static_cast<int>(resource)),
              totals.resources[resource].required);
    }
    for (const TransportKind kind : enumValues<TransportKind>()) {
        write(fmt::format("capacity of transport {}", static_cast<int>(kind)), totals.transportCapacity[kind]);
    }
}

void writeMarks(Lines& lines, const City& city) {
    const CityMap& map = city.map;
    for (const TilePos at : mapTiles) {
        const std::string marks = marksOf(map.getTileStats(at));
        if (!marks.empty()) lines.insert(fmt::format("{}, {}{}", at.x, at.y, marks));
    }
    for (const Runway& runway : map.sites.validRunways) {
        lines.insert(fmt::format("runway at {}, {}: {} long, direction {}", runway.centre.x, runway.centre.y,
                                 runway.length(), runway.direction));
    }
    for (const auto& ports : {map.sites.validShipPorts, map.sites.validDronePorts}) {
        for (const Port& port : ports) {
            lines.insert(fmt::format("port {} at {}, {}, mirrored {}", port.building->name, port.anchor.x,
                                     port.anchor.y, port.mirrored));
        }
    }
}

std::string findDifference(const Lines& are, const Lines& shouldBe) {
    const std::vector<std::string> extra = linesMissing(shouldBe, are), missing = linesMissing(are, shouldBe);
    if (extra.empty() && missing.empty()) return {};
    return fmt::format("{} for {}", join(extra, "; "), join(missing, "; "));
}

} // namespace bm
