/// The server's SQLite file. Values reach a statement only as bound parameters.
#pragma once

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/VariadicBind.h>

#include <optional>
#include <stdexcept>
#include <string>

namespace bm::server {

struct DamagedDatabase : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Database {
public:
    /// Opens the file, or makes it and its tables. Throws `DamagedDatabase` if it is corrupt, or no database at all.
    explicit Database(const std::string& path);

    /// Undone when it ends, unless committed.
    SQLite::Transaction transaction() { return SQLite::Transaction(connection_); }

    /// Runs a statement and returns the number of rows that it changed.
    int change(const std::string& sql, const auto&... values) { return prepare(sql, values...).exec(); }

    /// The first column of the first row.
    std::optional<std::string> first(const std::string& sql, const auto&... values) {
        SQLite::Statement query = prepare(sql, values...);
        return query.executeStep() ? std::optional(query.getColumn(0).getString()) : std::nullopt;
    }

    /// Every row, as a JSON array of objects keyed by the names of the columns.
    std::string rows(const std::string& sql, const auto&... values) { return toJson(prepare(sql, values...)); }

private:
    SQLite::Statement prepare(const std::string& sql, const auto&... values) {
        SQLite::Statement statement(connection_, sql);
        if constexpr (sizeof...(values) > 0) {
            SQLite::bind(statement, values...);
        }
        return statement;
    }

    static std::string toJson(SQLite::Statement query);

    SQLite::Database connection_;
};

} // namespace bm::server
