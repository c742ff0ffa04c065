/// The lists of cities: rankings, search, friends and visitors.
#include "server/scripts/scripts.hpp"
#include "server/text.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <iterator>
#include <vector>

namespace bm::server {
namespace {

/// What sets one list apart. These are pieces of SQL, so they are always literals.
struct List {
    std::string_view value = "residential";
    std::string_view moreColumns = "";
    std::string_view from = "cities";
    std::string_view filter = "true";
    std::string_view order = "residential DESC, id";
};

std::string sqlOf(const List& list) {
    return fmt::format("SELECT id AS deviceid, name, level, residential, likes, views, version, "
                       "rating AS cityrating, {} AS value {} FROM {} WHERE listed AND {} ORDER BY {} LIMIT {}",
                       list.value, list.moreColumns, list.from, list.filter, list.order, maxRows);
}

struct Ranking {
    std::string_view sort;
    List list;
};

constexpr Ranking rankings[] = {
    {"bm", {}},
    {"bm250", {.filter = "repetition <= 200"}},
    {"bm500", {.filter = "repetition <= 500"}},
    {"bm750", {.filter = "repetition <= 1000"}},
    {"views", {.value = "views", .order = "views DESC, id"}},
    {"likes", {.value = "likes", .order = "likes DESC, id"}},
    {"rating", {.value = "round(rating, 2)", .order = "rating DESC, id"}},
    // Shuffling only the row numbers spares reading every city.
    {"random",
     {.from = "(SELECT rowid AS drawn FROM cities WHERE listed ORDER BY random() LIMIT 500) "
              "CROSS JOIN cities ON cities.rowid = drawn",
      .order = "random()"}},
};

/// The well-formed ids of "'a','b',,'c'", as a JSON array.
std::string friendIds(std::string_view list) {
    std::vector<std::string> ids;
    while (!list.empty() && ids.size() < maxRows) {
        const std::string_view piece = takeUntil(list, ',');
        const bool isQuoted = piece.size() > 2 && piece.starts_with('\'') && piece.ends_with('\'');
        if (const std::string_view id = isQuoted ? piece.substr(1, piece.size() - 2) : ""; isCityId(id)) {
            ids.push_back(fmt::format("\"{}\"", id));
        }
    }
    return fmt::format("[{}]", fmt::join(ids, ","));
}

} // namespace

std::string getLeaderboard(const Call& call) {
    const auto* ranking = std::ranges::find(rankings, call.form.text("sort"), &Ranking::sort);
    if (ranking == std::end(rankings)) throw malformed("sort");
    return call.database.rows(sqlOf(ranking->list));
}

std::string searchLeaderboard(const Call& call) {
    return call.database.rows(sqlOf({.filter = "instr(folded_name, ?1)"}), foldCase(call.form.text("name")));
}

std::string getFriends(const Call& call) {
    constexpr List friends{.filter = "id IN (SELECT ids.value FROM json_each(?1) AS ids)"};
    return call.database.rows(sqlOf(friends), friendIds(call.form.optionalText("ids")));
}

std::string getVisitsOrLikes(const Call& call) {
    const std::string& action = call.form.text("action");
    if (action != "view" && action != "likes") throw malformed("action");
    constexpr List visitors{
        .value = "iif(kind = 'view', views, likes)",
        .moreColumns = ", EXISTS (SELECT 1 FROM visits AS back "
                       "        WHERE back.city = id AND back.kind = visits.kind AND back.visitor = ?1) AS action",
        .from = "visits JOIN cities ON id = visitor",
        .filter = "city = ?1 AND kind = ?2",
        .order = "serial DESC"};
    return call.database.rows(sqlOf(visitors), call.city, action == "view" ? "view" : "like");
}

} // namespace bm::server
