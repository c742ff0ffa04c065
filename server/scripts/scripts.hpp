/// The scripts. Each takes one request and returns the body of its reply, or throws a `Refusal`.
#pragma once

#include "server/database.hpp"
#include "server/form.hpp"
#include "server/verifier.hpp"

#include <cstdint>
#include <string>

namespace bm::server {

/// One request, and what a script may use to answer it.
struct Call {
    const std::string& city; ///< The id in the header "device".
    const Form& form;
    std::int64_t now;
    Database& database;
    Verifier& verifier;
    const std::string& notificationsFile;
};

/// The reply of a script that has nothing to tell.
inline constexpr const char* done = "ok";

/// The most rows that a reply holds.
inline constexpr int maxRows = 500;

// saves.cpp
std::string setCity(const Call&);
std::string getConfig(const Call&);
std::string getMap(const Call&);
std::string setScore(const Call&);
std::string getLastUpdated(const Call&);

// visits.cpp
std::string logVisitOrLike(const Call&);
std::string hasLikedCity(const Call&);
std::string getMyRank(const Call&);
std::string logRating(const Call&);
std::string getRating(const Call&);

// lists.cpp
std::string getLeaderboard(const Call&);
std::string searchLeaderboard(const Call&);
std::string getFriends(const Call&);
std::string getVisitsOrLikes(const Call&);

// accounts.cpp
std::string sendCode(const Call&);
std::string setEmail(const Call&);
std::string getEmail(const Call&);
std::string setGoogle(const Call&);
std::string getGoogle(const Call&);
std::string setApple(const Call&);
std::string getApple(const Call&);
std::string linkGames(const Call&);

// logs.cpp
std::string logBuilding(const Call&);
std::string getBuildingHistory(const Call&);
std::string logEvent(const Call&);
std::string logError(const Call&);

} // namespace bm::server
