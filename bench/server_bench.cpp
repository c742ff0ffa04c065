/// The city server's lists over 100,000 cities, from request to answer.
#include "server/city_server.hpp"
#include "server/database.hpp"
#include "server/text.hpp"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <filesystem>

namespace bm::server {
namespace {

namespace fs = std::filesystem;

constexpr int cityCount = 100'000;

/// A temporary database full of cities, nearly all of which repeat themselves too much for "bm250".
struct CrowdedDatabase {
    CrowdedDatabase() {
        fs::create_directories(folder);
        Database(file).change(
            "WITH RECURSIVE numbers (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < ?) "
            "INSERT INTO cities (id, name, folded_name, level, residential, version, repetition, views, likes, "
            "                    rating, listed) "
            "SELECT hex(randomblob(16)), 'City ' || n, 'city ' || n, 10 + n % 90, abs(random() % 1000000), '1.13', "
            "       iif(n % 250, 1001, 0), abs(random() % 5000), abs(random() % 500), 2 + n % 301 / 100.0, true "
            "FROM numbers",
            cityCount);
    }

    ~CrowdedDatabase() { fs::remove_all(folder); }

    fs::path folder = fs::temp_directory_path() / ("brindlemark-bench-" + std::to_string(getpid()));
    std::string file = folder / "cities.db";
};

void cityList(benchmark::State& state, const std::string& request) {
    static const CrowdedDatabase database;
    const CityServer server({.database = database.file});
    httplib::Client client("127.0.0.1", server.port());
    const httplib::Headers headers = {{"device", "bench"}, {"hash", md5Hex("bench")}};
    for (auto _ : state) {
        const httplib::Result result = client.Get(std::string(scriptFolder) + request, headers);
        if (!result || result->status != 200) {
            state.SkipWithError("the server did not answer");
            break;
        }
    }
}

void inMilliseconds(benchmark::internal::Benchmark* measure) {
    measure->UseRealTime()->Unit(benchmark::kMillisecond);
}

BENCHMARK_CAPTURE(cityList, bm, "getleaderboard.php?sort=bm")->Apply(inMilliseconds);
BENCHMARK_CAPTURE(cityList, bm250, "getleaderboard.php?sort=bm250")->Apply(inMilliseconds);
BENCHMARK_CAPTURE(cityList, views, "getleaderboard.php?sort=views")->Apply(inMilliseconds);
BENCHMARK_CAPTURE(cityList, rating, "getleaderboard.php?sort=rating")->Apply(inMilliseconds);
BENCHMARK_CAPTURE(cityList, random, "getleaderboard.php?sort=random")->Apply(inMilliseconds);
BENCHMARK_CAPTURE(cityList, search, "searchleaderboard.php?name=y+9999")->Apply(inMilliseconds);

} // namespace
} // namespace bm::server
