/// What every tool that edits the map has in common on the screen. Making one opens it.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/shape.hpp"

namespace bm {

class EditSession;
class ToolBanner;
struct SceneContext;

/// A tool ends itself with `Tools::close`, and outlives that until the next frame.
class MapTool {
public:
    explicit MapTool(SceneContext& scene) : scene_(scene) {}
    virtual ~MapTool() = default;
    MapTool(const MapTool&) = delete;
    MapTool& operator=(const MapTool&) = delete;

    virtual void tap(TilePos) {}
    /// Returns whether it took the tap, which otherwise goes on to the tile beneath.
    virtual bool tapBuilding(TilePos /*anchor*/) { return false; }
    virtual void confirm() = 0;
    virtual void cancel() = 0;

protected:
    /// Shows the banner, with "confirm" and "cancel" on it. `uiMode` must name the tool by now.
    ToolBanner& openBar();

    SceneContext& scene_;
    Image yesButton_;
};

/// A tool whose rules are an `EditSession`.
class EditTool : public MapTool {
public:
    using MapTool::MapTool;

    void tap(TilePos at) override;
    void confirm() override;
    void cancel() override;

protected:
    virtual EditSession& session() = 0;
    /// Brings the screen in line with the session, after a tap.
    virtual void show() {}
    /// Undoes what the tool did to the look of the map, after the commit or the cancel.
    virtual void finish(bool /*wasKept*/) {}
};

} // namespace bm
