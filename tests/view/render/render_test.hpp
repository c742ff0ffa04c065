/// The fixture of the tests of the map's view.
#pragma once

#include "support/test_map_view.hpp"

#include <gtest/gtest.h>

#include <string_view>

namespace bm {

struct RenderTest : testing::Test, TestMapView {
    static constexpr TilePos middle{100, 100};

    ~RenderTest() override { EXPECT_EQ(loop.errorCount(), 0); }

    /// What was built is drawn at the end of the frame.
    Image show(std::string_view name, TilePos anchor = middle, int upgrade = 0) {
        build(name, anchor, upgrade);
        runFrames();
        return view.buildingImage(anchor);
    }

    void lookAt(TilePos tile) {
        view.camera.centreOn(tile);
        runFrames();
    }

    Vec2 onScreen(TilePos tile) const { return view.camera.toScreen(gridToScreenXY(tile)); }

    /// Dead if the group has no child of that name.
    static DisplayObject childNamed(const Group& group, std::string_view name) {
        for (const DisplayObject& child : group.children()) {
            if (child.name() == name) return child;
        }
        return {};
    }

    /// The particles in the air within a group, at any depth.
    static int particlesIn(const DisplayObject& object) {
        int count = 0;
        for (const DisplayObject& child : Group::from(object).children()) count += particlesIn(child);
        return count + asEmitter(object).particleCount();
    }

    static Emitter asEmitter(const DisplayObject& object) {
        Emitter emitter;
        static_cast<DisplayObject&>(emitter) = object;
        return emitter;
    }
};

} // namespace bm
