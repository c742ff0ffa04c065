#include "engine/system/device_id.hpp"
#include "engine/system/documents_lock.hpp"
#include "support/test_system.hpp"

#include <gmock/gmock.h>

#include <stdexcept>

namespace bm {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

struct FilesTest : testing::Test, TestSystem {};

TEST_F(FilesTest, AReplacementThatFailsAtAnyStepLeavesTheOldFile) {
    const std::string old("old\0city", 8);
    ASSERT_TRUE(files.replace(Folder::Documents, "data", old));
    for (const int steps : {0, 1}) {
        files.dieAfter(steps);
        EXPECT_FALSE(files.replace(Folder::Documents, "data", "new city"));
        EXPECT_EQ(files.read(Folder::Documents, "data"), old);
    }
    files.failIf = {};
    ASSERT_TRUE(files.replace(Folder::Documents, "data", "new"));
    EXPECT_EQ(files.read(Folder::Documents, "data"), "new");
    EXPECT_EQ(files.find(Folder::Documents, "datatmp"), FilePresence::Missing);
}

TEST_F(FilesTest, AFullDiskFailsTheWrite) {
    ASSERT_EQ(symlink("/dev/full", files.path(Folder::Documents, "full").c_str()), 0);
    EXPECT_EQ(files.write(Folder::Documents, "full", "city").error, std::errc::no_space_on_device);
}

TEST_F(FilesTest, OnlyACertainNoMeansThatAFileIsMissing) {
    ASSERT_TRUE(files.write(Folder::Documents, "config", "city"));
    ASSERT_EQ(symlink("loop", files.path(Folder::Documents, "loop").c_str()), 0);
    const std::pair<const char*, FilePresence> cases[] = {{"config", FilePresence::Present},
                                                          {"data", FilePresence::Missing},
                                                          {"config/data", FilePresence::Missing},
                                                          {"loop", FilePresence::Unknown}};
    for (const auto& [name, expected] : cases) EXPECT_EQ(files.find(Folder::Documents, name), expected) << name;
}

TEST_F(FilesTest, NoNameLeadsOutOfItsFolder) {
    EXPECT_FALSE(files.write(Folder::Temporary, "../config", "x"));
    EXPECT_EQ(files.find(Folder::Documents, "config"), FilePresence::Missing);
    EXPECT_FALSE(files.read(Folder::Resources, "data/../data/settings.json"));
}

TEST_F(FilesTest, OnlyOneGameHoldsTheDocuments) {
    {
        const DocumentsLock first(files);
        EXPECT_THAT([&] { DocumentsLock second(files); }, ThrowsMessage<std::runtime_error>(HasSubstr("another game")));
    }
    EXPECT_NO_THROW(DocumentsLock{files});
}

TEST_F(FilesTest, TheDeviceIdIsMadeOnceAndOutlastsAReadFault) {
    const std::string id = loadOrMakeDeviceId(files);
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));
    for (const FileStep failing : {FileStep::Find, FileStep::Read}) {
        files.failIf = [=](FileStep step, std::string_view) { return step == failing || step == FileStep::Read; };
        EXPECT_THROW(loadOrMakeDeviceId(files), std::runtime_error);
    }
    files.failIf = {};
    EXPECT_EQ(loadOrMakeDeviceId(files), id);
    TestSystem other;
    EXPECT_NE(loadOrMakeDeviceId(other.files), id);
}

TEST_F(FilesTest, EveryDamagedDeviceIdIsKeptOnce) {
    for (const char* damaged : {"first", "second", "first"}) {
        ASSERT_TRUE(files.write(Folder::Documents, "device-id", damaged));
        EXPECT_EQ(loadOrMakeDeviceId(files).size(), 32);
    }
    EXPECT_EQ(files.read(Folder::Documents, "device-id.bad"), "first");
    EXPECT_EQ(files.read(Folder::Documents, "device-id.2.bad"), "second");
    EXPECT_EQ(files.find(Folder::Documents, "device-id.3.bad"), FilePresence::Missing);
}

TEST_F(FilesTest, ThePlayersSettingsAndThenTheCommandLineOverrideThePackagedOnes) {
    ASSERT_TRUE(files.write(Folder::Documents, "settings.json",
                            R"({"serverBaseUrl": "https://a.example/x", "websiteBaseUrl": "https://b.example"})"));
    EXPECT_EQ(loadSettings(files).serverBaseUrl, "https://a.example/x/");
    const Settings loaded = loadSettings(files, {.server = "http://127.0.0.1:9"});
    EXPECT_EQ(loaded.serverBaseUrl, "http://127.0.0.1:9/brindlemark3/php/");
    EXPECT_EQ(loaded.websiteBaseUrl, "https://b.example/");
    EXPECT_EQ(loaded.passPhrase.size(), 92);
}

TEST_F(FilesTest, BadSettingsAreRefusedWithTheReason) {
    const std::pair<const char*, const char*> cases[] = {
        {"{", "not a JSON object"},
        {R"({"sever": ""})", "no setting \"sever\""},
        {R"({"developerDeviceIds": [1]})", "wrong type"},
        {R"({"serverBaseUrl": "http://a.example/"})", "https://"},
    };
    for (const auto& [text, reason] : cases) {
        ASSERT_TRUE(files.write(Folder::Documents, "settings.json", text));
        EXPECT_THAT([&] { loadSettings(files); }, ThrowsMessage<std::runtime_error>(HasSubstr(reason)));
    }
}

} // namespace
} // namespace bm
