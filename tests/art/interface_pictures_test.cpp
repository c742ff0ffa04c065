// The committed pictures of the interface have the shapes that its screens show them in.
#include <gtest/gtest.h>
#include <stb_image.h>

#include <map>
#include <string>
#include <utility>

namespace bm {
namespace {

TEST(InterfacePictures, HaveTheirSizes) {
    using Size = std::pair<int, int>;
    std::map<std::string, Size> expected{{"loading.jpg", {1920, 1080}}, {"tutorial.png", {750, 1350}}};
    for (const std::string network : {"road", "highway", "overpass", "path", "hyperloop", "subway"})
        expected["assets/addroad/" + network + ".png"] = {260, 220};
    for (int landscape = 1; landscape <= 8; ++landscape)
        expected["assets/reset/" + std::to_string(landscape) + ".png"] = {500, 250};

    for (const auto& [name, size] : expected) {
        Size found;
        stbi_info((BRINDLEMARK_RESOURCES "/images/" + name).c_str(), &found.first, &found.second, nullptr);
        EXPECT_EQ(found, size) << name;
    }
}

} // namespace
} // namespace bm
