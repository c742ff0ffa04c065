/// Three rows of help, and then the city server's news, links and gifts.
#pragma once

#include "engine/display/table_view.hpp"
#include "view/ui/scenes/overlay.hpp"

#include <functional>
#include <optional>
#include <string>

namespace bm {

struct SceneContext;

class NotificationsOverlay : public Overlay {
public:
    explicit NotificationsOverlay(const SceneSetup& setup);

private:
    struct Row {
        SystemNotification notification;
        std::function<void()> onTap;
        std::optional<OverlayResult> reward;
    };

    void addHelpRows();
    /// At the end of the list, in place of the server's rows.
    void addStatusRow(const std::string& text);
    void removeStatusRow();
    void addServerRow(const SystemNotification& notification);
    void addToList(const Row& row);
    void buildRow(const Group& parent, const Row& row, double height);
    void addRewardIcon(const Group& icon, const OverlayResult& reward, double rowHeight) const;
    TextOptions bodyText(const Row& row) const;
    bool canCollect(const Row& row) const;
    void collect(const Row& row);

    SceneContext& scene_;
    TableView table_;
};

} // namespace bm
