/// What the tests of the scripts share: a server, and ways to read its rows.
#pragma once

#include "support/local_server.hpp"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <string>

namespace bm::test {

using nlohmann::json;

class ServerTest : public testing::Test {
protected:
    json rows(const std::string& city, const std::string& script, const LocalServer::Fields& fields = {}) {
        const LocalServer::Answer answer = server.get(city, script, fields);
        EXPECT_EQ(answer.status, 200) << script << ": " << answer.body;
        return json::parse(answer.body);
    }

    /// One key of every row, joined by blanks.
    static std::string column(const json& list, const std::string& key = "deviceid") {
        std::string joined;
        for (const json& row : list) {
            const json& cell = row.at(key);
            joined += (joined.empty() ? "" : " ") + (cell.is_string() ? cell.get<std::string>() : cell.dump());
        }
        return joined;
    }

    LocalServer server;
};

} // namespace bm::test
