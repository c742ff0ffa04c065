/// The city server's form parser, and the scripts behind it.
#include "city/online/form.hpp"
#include "engine/system/json.hpp"
#include "fuzz/fuzzer.hpp"
#include "server/service.hpp"
#include "server/text.hpp"
#include "support/temp_dir.hpp"

#include <gtest/gtest.h>

#include <exception>

namespace bm {
namespace {

/// Every field that any script takes, so that each script accepts it as it stands.
constexpr std::string_view soundForm =
    "did=mine&id=mine&name=a+town%21&lev=12&xp=5000&res=900&ver=1.13&rank4=0&rank5=0&rank6=1&score=4&"
    "data=%7B%22xp%22%3A5000%7D&map=%5B%5B%2245%22%5D%5D&action=view&rating=4&sort=bm&ids=%27mine%27%2C%27other%27&"
    "email=mayor%40city.test&code=123456&gpid=77&appleid=88&linkdid=other&lan=en&building=r1&money=100&gold=0&"
    "device=desktop&event=started&errortext=none";

TEST(FuzzServer, AFormIsAnsweredOrRefusedAndNeverSpoilsALaterAnswer) {
    const TempDir folder;
    server::Service service({.database = ":memory:", .outbox = std::string(folder.path())});
    const std::span<const server::Script> scripts = server::scripts();
    Fuzzer fuzzer;
    fuzzer.run(1000, [&] {
        const server::Script& script = fuzzer.random.pick(scripts);
        const std::string city = fuzzer.random.oneIn(3) ? "other" : "mine";
        const std::string form = fuzzer.mutate(std::string(soundForm), 8);
        SCOPED_TRACE(std::string(script.name) + "?" + form);
        try {
            const std::string reply = service.answer(script, {city, server::md5Hex(city)}, server::Form(form));
            ASSERT_TRUE(script.reply == server::Reply::Text || reply.empty() || Json::accept(reply)) << reply;
        } catch (const server::Refusal& refusal) {
            ASSERT_NE(refusal.status, server::Status::ServerError);
        } catch (const std::exception& error) {
            FAIL() << error.what();
        }
    });
}

TEST(FuzzServer, AnyBytesThatTheGameSendsArriveUnchanged) {
    Fuzzer fuzzer;
    fuzzer.run(200, [&] {
        const std::string value = fuzzer.mutate(std::string(soundForm));
        ASSERT_EQ(server::Form(Form().add("name", value).add("after", 1).text()).longText("name"), value);
    });
}

} // namespace
} // namespace bm
