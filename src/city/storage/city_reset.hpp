/// Starting the city over on a landscape of the player's choice.
#pragma once

#include "city/storage/city_saver.hpp"
#include "city/storage/map_builder.hpp"

namespace bm {

class CityReset {
public:
    CityReset(StorageContext& context, CitySaver& saver, MapBuilder& builder)
        : context_(context), saver_(saver), builder_(builder) {}

    void begin(ResetMode, LandscapeChoice);

private:
    StorageContext& context_;
    CitySaver& saver_;
    MapBuilder& builder_;
};

} // namespace bm
