#include "view/render/card_pictures.hpp"
#include "view/render/render_test.hpp"

namespace bm {
namespace {

using Pictures = RenderTest;

TEST_F(Pictures, OnlyLoadedPicturesOfKindsNotOnTheMapAreReleased) {
    TextureBuffer& buffer = art.textureBuffer;
    map.buildingsPlaced.add(catalogue.at("r1"));
    const Picture carPark = buffer.getTexture("m7012");
    const Image card = getBuildingImage(art, stage, catalogue.at("m3")).image;
    for (const char* name : {"r1", "padlock", "df3"}) buffer.getTexture(name);

    buffer.releaseTextures();
    for (const char* name : {"r1", "padlock", "df3"}) EXPECT_TRUE(buffer.holds(name)) << name;
    EXPECT_EQ(buffer.getTexture("m7012"), carPark);
    EXPECT_NE(buffer.getTexture("m7013"), carPark);
    EXPECT_FALSE(buffer.holds("m3"));
    EXPECT_TRUE(card.picture()) << "a card keeps what it shows";
}

TEST_F(Pictures, ANewMapsKindsAreLoadedBeforeTheyComeIntoView) {
    build("r2", {5, 5});
    city.listener->mapBuilt();
    runFrames();
    EXPECT_TRUE(art.textureBuffer.holds("r2"));
    EXPECT_FALSE(view.isVisible({5, 5}));
}

TEST_F(Pictures, ACardHasTheBaseAndThePartsOfItsKind) {
    const std::pair<std::string_view, int> childrenOf[] = {
        {"r1", 1},       {"t1", 2}, {"up12", 2}, // the picture; ground; blades
        {"m18", 1 + 3},                          // drones
        {"m104", 2 + 2},                         // water and ships
    };
    for (const auto& [name, children] : childrenOf) {
        EXPECT_EQ(getBuildingImage(art, stage, catalogue.at(name)).group.childCount(), children) << name;
    }
    EXPECT_EQ(getBuildingImage(art, stage, catalogue.at("t140"), {.withTransport = true}).group.childCount(), 4);
    EXPECT_EQ(getBuildingImage(art, stage, catalogue.at("m26")).image.picture(),
              art.textureBuffer.getTexture("m26full"));
}

TEST_F(Pictures, AWaterfallsSprayIsNeverEnlarged) {
    const auto particleSize = [&](double scale) {
        const Group card = getBuildingImage(art, stage, catalogue.at("l16"), {.emitterScale = scale}).group;
        return asEmitter(card.children().back()).settings().startParticleSize;
    };
    EXPECT_EQ(particleSize(0), 0);
    EXPECT_GT(particleSize(1), 0);
    EXPECT_EQ(particleSize(2), particleSize(1));
}

TEST_F(Pictures, ASubwayPieceHasNoGroundButItsBulldozerHas) {
    EXPECT_FALSE(getTransportImage(art, stage, Network::Subway, 5).base);
    EXPECT_EQ(getTransportImage(art, stage, Network::Subway, 0).base.effectName(), "colourise");
    EXPECT_EQ(getTransportImage(art, stage, Network::Road, 5).base.effectName(), "");
}

} // namespace
} // namespace bm
