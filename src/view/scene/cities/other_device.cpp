#include "view/scene/cities/other_device.hpp"

#include "base/text.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>

namespace bm {
namespace {

struct DateForm {
    std::string_view language;
    std::string_view months;
    std::string_view form = "{day} {month} {year}, {time}";
};

/// The first serves every language that has no row.
constexpr DateForm dateForms[] = {
    {"en", "jan feb mar apr may jun jul aug sep oct nov dec"},
    {"de", "Jan Feb Mär Apr Mai Jun Jul Aug Sep Okt Nov Dez"},
    {"es", "ene feb mar abr may jun jul ago sep oct nov dic"},
    {"fr", "janv. févr. mars avr. mai juin juil. août sept. oct. nov. déc."},
    {"id", "Jan Feb Mar Apr Mei Jun Jul Agu Sep Okt Nov Des"},
    {"it", "gen feb mar apr mag giu lug ago set ott nov dic"},
    {"ja", "1月 2月 3月 4月 5月 6月 7月 8月 9月 10月 11月 12月", "{year}年{month}{day}日 {time}"},
    {"ko", "1월 2월 3월 4월 5월 6월 7월 8월 9월 10월 11월 12월", "{year}년 {month} {day}일 {time}"},
    {"nl", "jan feb mrt apr mei jun jul aug sep okt nov dec"},
    {"pt", "jan fev mar abr mai jun jul ago set out nov dez"},
    {"ru", "янв фев мар апр май июн июл авг сен окт ноя дек"},
};

constexpr std::string_view writtenMonths[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                              "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

std::string_view leadingDigits(std::string_view text) {
    return text.substr(0, text.find_first_not_of("0123456789"));
}

bool isNumber(std::string_view text) {
    return !text.empty() && leadingDigits(text) == text;
}

const DateForm& dateForm(std::string_view language) {
    const auto* row = std::ranges::find(dateForms, language, &DateForm::language);
    return row == std::end(dateForms) ? dateForms[0] : *row;
}

} // namespace

std::string deviceFamily(std::string_view model) {
    const std::string name = lowerCase(model);
    if (contains(name, "kf") || contains(name, "amazon") || contains(name, "fire")) return "Amazon Fire";

    constexpr std::string_view android = "android ";
    if (name.starts_with(android)) {
        const std::string_view version = leadingDigits(trimmedView(std::string_view(name).substr(android.size())));
        if (!version.empty()) return fmt::format("Android {}", version);
    }
    if (contains(name, "ipad")) return "iPad";
    return contains(name, "iphone") ? "iPhone" : "";
}

std::string friendlyDate(std::string_view date, std::string_view language) {
    enum Field { Weekday, Month, Day, Hours, Minutes, Seconds, Year, FieldCount };
    const std::vector<std::string_view> fields = splitViews(date, " :");
    if (fields.size() != FieldCount || contains(date, "  ")) return std::string(date);

    const auto* written = std::ranges::find(writtenMonths, fields[Month]);
    if (written == std::end(writtenMonths) || !std::all_of(fields.begin() + Day, fields.end(), isNumber)) {
        return std::string(date);
    }
    const DateForm& form = dateForm(language);
    return fmt::format(fmt::runtime(form.form), fmt::arg("day", fields[Day]),
                       fmt::arg("month", splitViews(form.months, " ").at(written - writtenMonths)),
                       fmt::arg("year", fields[Year]),
                       fmt::arg("time", fmt::format("{}:{}", fields[Hours], fields[Minutes])));
}

} // namespace bm
