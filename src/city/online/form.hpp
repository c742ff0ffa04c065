/// Queries and form bodies.
#pragma once

#include <string>
#include <string_view>

namespace bm {

/// Turns every byte but the ASCII letters, digits and those in `alsoKept` into "%" and two hexadecimal digits.
std::string percentEncode(std::string_view text, std::string_view alsoKept = "-_.~");

/// Fields in the order in which they were added: `Form().add("did", id).add("gold", 5)`.
class Form {
public:
    Form& add(std::string_view name, std::string_view value) { return addEncoded(name, percentEncode(value)); }
    Form& add(std::string_view name, double value);
    Form& addEncoded(std::string_view name, std::string_view encodedValue);

    const std::string& text() const { return text_; }
    operator std::string() const { return text_; }

private:
    std::string text_;
};

} // namespace bm
