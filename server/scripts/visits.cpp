/// Visits, likes and ratings.
#include "server/scripts/scripts.hpp"

namespace bm::server {
namespace {

constexpr int mostStars = 5;

/// Every visit counts, and brings the visitor to the top of the list.
void logVisit(Database& database, const std::string& city, const std::string& visitor) {
    database.change("REPLACE INTO visits (city, kind, visitor) VALUES (?, 'view', ?)", city, visitor);
    database.change("INSERT INTO cities (id, views) VALUES (?, 1) ON CONFLICT DO UPDATE SET views = views + 1", city);
}

/// Only a visitor's first like counts.
void logLike(Database& database, const std::string& city, const std::string& visitor) {
    if (database.change("INSERT OR IGNORE INTO visits (city, kind, visitor) VALUES (?, 'like', ?)", city, visitor)) {
        database.change("INSERT INTO cities (id, likes) VALUES (?, 1) ON CONFLICT DO UPDATE SET likes = likes + 1",
                        city);
    }
}

} // namespace

/// Here the header names the city visited, and "did" the visitor: the reverse of the other scripts.
std::string logVisitOrLike(const Call& call) {
    const std::string& visitor = call.form.cityId("did");
    const std::string& action = call.form.text("action");
    if (action == "view") {
        logVisit(call.database, call.city, visitor);
    } else if (action == "like") {
        logLike(call.database, call.city, visitor);
    } else {
        throw malformed("action");
    }
    return done;
}

std::string hasLikedCity(const Call& call) {
    return call.database.rows("SELECT city AS deviceid FROM visits WHERE city = ? AND kind = 'like' AND visitor = ?",
                              call.form.cityId("did"), call.city);
}

std::string getMyRank(const Call& call) {
    // The sums make one row of zeros for an unknown city.
    return call.database.rows(
        "SELECT ifnull(sum(views), 0) AS views, ifnull(sum(likes), 0) AS likes FROM cities WHERE id = ?", call.city);
}

std::string logRating(const Call& call) {
    const std::string& rated = call.form.cityId("did");
    const std::int64_t stars = call.form.number("rating");
    if (stars < 1 || stars > mostStars) throw malformed("rating");
    call.database.change("REPLACE INTO ratings (city, voter, stars) VALUES (?, ?, ?)", rated, call.city, stars);
    // As in the game's own panels, one-star votes are left out of the mean.
    call.database.change("INSERT INTO cities (id, rating) "
                         "SELECT ?1, ifnull(avg(stars), 0) FROM ratings WHERE city = ?1 AND stars > 1 "
                         "ON CONFLICT DO UPDATE SET rating = excluded.rating",
                         rated);
    return done;
}

std::string getRating(const Call& call) {
    return call.database.rows(
        "SELECT stars AS rating, count(*) AS number FROM ratings WHERE city = ? GROUP BY stars ORDER BY stars DESC",
        call.form.cityId("did"));
}

} // namespace bm::server
