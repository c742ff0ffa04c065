#include "city/storage/city_storage.hpp"

#include "city/storage/city_reset.hpp"
#include "city/storage/config_loader.hpp"
#include "city/storage/map_loader.hpp"
#include "city/storage/takeover.hpp"

namespace bm {

struct CityStorage::Parts {
    Parts(City& city, Simulation& simulation, Online& online, Files& files, Language& language)
        : context(city, online, files, language), builder(context, simulation) {}

    StorageContext context;
    CopyJudge judge{context};
    CitySaver saver{context, judge};
    MapBuilder builder;
    ConfigLoader config{context, judge};
    MapLoader maps{context, saver, builder};
    Takeover takeover{context, saver, builder, config};
    CityReset reset{context, saver, builder};
};

CityStorage::CityStorage(City& city, Simulation& simulation, Online& online, Files& files, Language& language)
    : parts_(std::make_unique<Parts>(city, simulation, online, files, language)) {}

CityStorage::~CityStorage() = default;

void CityStorage::attach(Owner owner, StorageListener& listener) {
    parts_->context.listener.attach(std::move(owner), listener);
}

void CityStorage::getData() {
    parts_->config.getData();
}

void CityStorage::getMyMap() {
    parts_->maps.getMyMap();
}

void CityStorage::leaveHome() {
    saveMap(saveBeforeVisit);
    parts_->builder.leaveHome();
}

void CityStorage::getMap(Owner owner, const std::string& cityId, std::function<void(bool)> onDone) {
    parts_->maps.getMap(std::move(owner), cityId, std::move(onDone));
}

void CityStorage::putMapInPlay() {
    parts_->builder.putInPlay();
    parts_->saver.startAfresh();
}

void CityStorage::saveData() {
    parts_->saver.saveData();
}

void CityStorage::saveMap(SaveOptions options) {
    parts_->saver.saveMap(options, {});
}

void CityStorage::saveMap(SaveOptions options, Owner owner, std::function<void()> onDone) {
    parts_->saver.saveMap(options, [owner, onDone] {
        if (owner.alive()) onDone();
    });
}

std::optional<std::string> CityStorage::finishSaving() {
    return parts_->context.saveFiles.finishSaving();
}

void CityStorage::checkServerCopy() {
    parts_->saver.checkServerCopy();
}

void CityStorage::watchServerCopy() {
    parts_->saver.watchServerCopy();
}

void CityStorage::syncToExistingMap(const std::string& cityId, LinkChannel channel) {
    parts_->takeover.begin(cityId, channel);
}

void CityStorage::resetMyMap(ResetMode mode, LandscapeChoice landscape) {
    parts_->reset.begin(mode, std::move(landscape));
}

} // namespace bm
