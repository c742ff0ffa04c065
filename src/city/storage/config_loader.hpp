/// Brings the configuration in at start-up: from the device, from the server if that is further on, or fresh.
#pragma once

#include "city/state/config_record.hpp"
#include "city/storage/copy_judge.hpp"
#include "city/storage/storage_context.hpp"

#include <string>

namespace bm {

class ConfigLoader {
public:
    ConfigLoader(StorageContext& context, CopyJudge& judge) : context_(context), judge_(judge) {}

    void getData();

    /// Makes the record the game's state, with its language and its names for buildings. The city id is left alone.
    void apply(const ConfigRecord&);

private:
    void noteAnswer();
    void loadLocal();
    void startNewGame();
    void takeCityId(const ConfigRecord&);
    void restore(const ConfigRecord&);
    std::string systemLanguage() const;
    void adoptLanguage();

    StorageContext& context_;
    CopyJudge& judge_;
    int answersDue_ = 0; ///< of those that the launch waits for
    Scope scope_;
};

} // namespace bm
