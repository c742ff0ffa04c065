/// A city written down as lines of text, so that two can be compared as two files are.
#pragma once

#include <set>
#include <string>

namespace bm {

struct City;

using Lines = std::multiset<std::string>;

/// The city's totals, and what its transport can carry.
void writeFigures(Lines& lines, const City& city);
/// All that the tiles are marked with: platforms, waterways, subway lines, tunnels and services; and runways and ports.
void writeMarks(Lines& lines, const City& city);

/// Says which lines were to be there and are not, and which are there instead. Nothing, if all agree.
std::string findDifference(const Lines& are, const Lines& shouldBe);

} // namespace bm
