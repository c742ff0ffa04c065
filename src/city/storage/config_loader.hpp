/// Brings the configuration in at start-up: from the device, from the server if that is further on, or fresh.
#pragma once

#include "city/state/config_record.hpp"
#include "city/storage/city_saver.hpp"

namespace bm {

class ConfigLoader {
public:
    ConfigLoader(StorageContext& context, CitySaver& saver) : context_(context), saver_(saver) {}

    void getData();

    /// Makes the record the game's state, with its language and its names for buildings. The city id is left alone.
    void apply(const ConfigRecord&);

private:
    void loadLocal();
    void setDamagedConfigAside();
    void startNewGame();
    void takeCityId(const ConfigRecord&);
    bool isFurtherOn(const ConfigRecord&) const;
    void restore(const ConfigRecord&);
    std::string systemLanguage() const;
    void adoptLanguage();

    StorageContext& context_;
    CitySaver& saver_;
    Scope scope_;
};

} // namespace bm
