#include "city/state/history.hpp"

#include <iterator>
#include <utility>

namespace bm {

double& History::today(Series series) {
    std::vector<double>& entries = series_[series];
    return entries.empty() ? entries.emplace_back(0) : entries.front();
}

double History::at(Series series, int daysAgo) const {
    const std::vector<double>& entries = series_[series];
    return daysAgo >= 0 && daysAgo < std::ssize(entries) ? entries[daysAgo] : 0;
}

void History::setDays(Series series, std::vector<double> days) {
    if (days.size() > daysKept) days.resize(daysKept);
    series_[series] = std::move(days);
}

void History::shiftDay() {
    for (std::vector<double>& entries : series_) {
        if (entries.empty()) continue;
        entries.insert(entries.begin(), 0);
        if (entries.size() > daysKept) entries.pop_back();
    }
}

void History::fillMissingBalance() {
    std::vector<double>& balance = series_[Series::Balance];
    while (balance.size() < series_[Series::Residential].size()) {
        const int day = static_cast<int>(balance.size());
        const double commerce = at(Series::Commercial, day) + at(Series::Community, day);
        const double industry = at(Series::Industrial, day) + at(Series::Utilities, day) + at(Series::Transport, day);
        balance.push_back(at(Series::Residential, day) - commerce - industry);
    }
}

} // namespace bm
