#include "engine/system/calendar.hpp"

#include <algorithm>
#include <ctime>

namespace bm {
namespace {

constexpr int tmBaseYear = 1900;

std::tm utcFields(std::int64_t unixSeconds) {
    constexpr std::int64_t startOfYear1 = -62'135'596'800;
    constexpr std::int64_t endOfYear9999 = 253'402'300'799;
    const std::time_t moment = std::clamp(unixSeconds, startOfYear1, endOfYear9999);
    std::tm fields{};
    gmtime_r(&moment, &fields);
    return fields;
}

} // namespace

Date utcDate(std::int64_t unixSeconds) {
    const std::tm fields = utcFields(unixSeconds);
    return {
        fields.tm_year + tmBaseYear, fields.tm_mon + 1, fields.tm_mday, fields.tm_hour, fields.tm_min, fields.tm_sec};
}

std::int64_t utcSeconds(const Date& date) {
    std::tm fields{.tm_sec = date.second,
                   .tm_min = date.minute,
                   .tm_hour = date.hour,
                   .tm_mday = date.day,
                   .tm_mon = date.month - 1,
                   .tm_year = date.year - tmBaseYear};
    return timegm(&fields);
}

std::int64_t localSeconds(const Clock& clock, const Date& date) {
    const std::int64_t wanted = utcSeconds(date);
    std::int64_t moment = wanted;
    // The second correction is for a change to or from summer time between the first guess and the answer.
    for (int i = 0; i < 2; ++i) moment += wanted - utcSeconds(clock.localDate(moment));
    return moment;
}

std::string dateText(const Date& date, const char* format) {
    const std::tm fields = utcFields(utcSeconds(date));
    char text[128];
    return {text, std::strftime(text, sizeof text, format, &fields)};
}

} // namespace bm
