#include "server/database.hpp"

#include <nlohmann/json.hpp>
#include <sqlite3.h>

#include <chrono>
#include <thread>

namespace bm::server {
namespace {

constexpr int schemaVersion = 1;
constexpr int busyTimeoutMs = 5000;

constexpr const char* schema = R"sql(
    -- What the lists show. The tallies are kept here so that every ranking is a walk along one index.
    CREATE TABLE cities (
        id          TEXT PRIMARY KEY,
        name        TEXT NOT NULL DEFAULT '',
        folded_name TEXT NOT NULL DEFAULT '',
        level       INTEGER NOT NULL DEFAULT 0,
        xp          INTEGER NOT NULL DEFAULT 0,
        residential INTEGER NOT NULL DEFAULT 0,
        version     TEXT NOT NULL DEFAULT '',
        repetition  INTEGER NOT NULL DEFAULT 0,
        score       INTEGER NOT NULL DEFAULT 0,
        views       INTEGER NOT NULL DEFAULT 0,
        likes       INTEGER NOT NULL DEFAULT 0,
        rating      REAL NOT NULL DEFAULT 0,
        listed      INTEGER NOT NULL DEFAULT 0,
        updated     TEXT NOT NULL DEFAULT ''
    );
    CREATE INDEX cities_by_residents ON cities (residential DESC, id, repetition, folded_name) WHERE listed;
    CREATE INDEX cities_by_views ON cities (views DESC, id) WHERE listed;
    CREATE INDEX cities_by_likes ON cities (likes DESC, id) WHERE listed;
    CREATE INDEX cities_by_rating ON cities (rating DESC, id) WHERE listed;

    -- A configuration and the map that belongs to it, as they came.
    CREATE TABLE saves (
        city        TEXT PRIMARY KEY,
        xp          REAL NOT NULL,
        reset_count REAL NOT NULL,
        device      TEXT NOT NULL,
        time_played REAL NOT NULL,
        config      TEXT NOT NULL,
        map         TEXT NOT NULL
    );

    -- The kind is 'view' or 'like'; the serial tells the order.
    CREATE TABLE visits (
        serial  INTEGER PRIMARY KEY,
        city    TEXT NOT NULL,
        kind    TEXT NOT NULL,
        visitor TEXT NOT NULL,
        UNIQUE (city, kind, visitor)
    );
    CREATE TABLE ratings (city TEXT, voter TEXT, stars INTEGER NOT NULL, PRIMARY KEY (city, voter));

    CREATE TABLE verified_addresses (city TEXT, address TEXT, PRIMARY KEY (city, address));
    CREATE TABLE bindings (city TEXT, channel TEXT, account TEXT NOT NULL, PRIMARY KEY (city, channel));
    CREATE INDEX bindings_by_account ON bindings (channel, account);
    CREATE TABLE takeovers (given_up TEXT PRIMARY KEY, taken_over TEXT NOT NULL);

    CREATE TABLE building_log (
        serial   INTEGER PRIMARY KEY,
        city     TEXT NOT NULL,
        time     TEXT NOT NULL,
        building TEXT NOT NULL,
        money    INTEGER NOT NULL,
        gold     INTEGER NOT NULL
    );
    CREATE INDEX building_log_by_city ON building_log (city, serial);
    CREATE TABLE event_log (serial INTEGER PRIMARY KEY, city TEXT, time TEXT, device TEXT, event TEXT);
    CREATE TABLE error_log (serial INTEGER PRIMARY KEY, city TEXT, time TEXT, version TEXT, error TEXT);
)sql";

nlohmann::json valueOf(const SQLite::Column& column) {
    if (column.isInteger()) return column.getInt64();
    if (column.isFloat()) return column.getDouble();
    return column.getString();
}

/// With it, a commit is on the disk before its request is answered.
void useWriteAheadLog(SQLite::Database& connection) {
    // Another server may be opening the same file, and for this lock SQLite does not wait by itself.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::milliseconds(busyTimeoutMs);
    int result = SQLITE_OK;
    while ((result = connection.tryExec("PRAGMA journal_mode = WAL")) == SQLITE_BUSY) {
        if (std::chrono::steady_clock::now() > deadline) break;
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    if (result != SQLITE_OK) throw SQLite::Exception(connection.getHandle(), result);
    connection.exec("PRAGMA synchronous = FULL");
}

bool isSound(SQLite::Database& connection) {
    try {
        return connection.execAndGet("PRAGMA quick_check(1)").getString() == "ok";
    } catch (const SQLite::Exception& error) {
        if (error.getErrorCode() == SQLITE_NOTADB || error.getErrorCode() == SQLITE_CORRUPT) return false;
        throw;
    }
}

} // namespace

Database::Database(const std::string& path)
    : connection_(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, busyTimeoutMs) {
    if (!isSound(connection_)) throw DamagedDatabase(path + " is damaged");

    useWriteAheadLog(connection_);

    // The version is read under the lock for writing, so that of two servers only one makes the tables.
    SQLite::Transaction creation(connection_, SQLite::TransactionBehavior::IMMEDIATE);
    const int version = connection_.execAndGet("PRAGMA user_version").getInt();
    if (version > schemaVersion) throw std::runtime_error(path + " was written by a newer server");
    if (version == 0) {
        connection_.exec(schema);
        connection_.exec("PRAGMA user_version = " + std::to_string(schemaVersion));
    }
    creation.commit();
}

std::string Database::toJson(SQLite::Statement query) {
    nlohmann::json rows = nlohmann::json::array();
    while (query.executeStep()) {
        nlohmann::json& row = rows.emplace_back();
        for (int i = 0; i < query.getColumnCount(); ++i) row[query.getColumnName(i)] = valueOf(query.getColumn(i));
    }
    // One name that is not UTF-8 must not spoil a list for everyone.
    return rows.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

} // namespace bm::server
