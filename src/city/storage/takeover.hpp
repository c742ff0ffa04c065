/// Giving up the city on this device for one that the server keeps. Nothing changes until both records are in hand.
#pragma once

#include "city/storage/city_saver.hpp"
#include "city/storage/config_loader.hpp"
#include "city/storage/map_builder.hpp"

#include <string>
#include <string_view>

namespace bm {

class Takeover {
public:
    Takeover(StorageContext& context, CitySaver& saver, MapBuilder& builder, ConfigLoader& config)
        : context_(context), saver_(saver), builder_(builder), config_(config) {}

    void begin(const std::string& cityId, LinkChannel);

private:
    void fetchMap(const ConfigRecord&);
    void adopt(const ConfigRecord&, const MapRecord&);
    void fail();
    void logProgress(std::string_view verb);

    StorageContext& context_;
    CitySaver& saver_;
    MapBuilder& builder_;
    ConfigLoader& config_;
    std::string cityId_;
    LinkChannel channel_ = LinkChannel::Email;
    Scope fetches_;
};

} // namespace bm
