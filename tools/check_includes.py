#!/usr/bin/env python3
"""Checks that no file leans on what one standard header happens to include of another: that changes with the compiler.

A header includes the standard header of every name that it uses. A source file may also count on our own headers.
"""

import re
import sys
from functools import cache
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
FOLDERS = ["src", "server", "tools", "tests", "bench"]
INCLUDE_PATHS = ["src", "tests", "tools/baker", "."]

# What follows "std::", by header.
NAMES = {
    "algorithm": r"""(ranges::)?(all_of|any_of|none_of|clamp|copy(_if|_n)?|count(_if)?|equal|fill(_n)?|find(_if)?
        |for_each|is_sorted(_until)?|iter_swap|(lower|upper)_bound|(min|max|minmax)(_element)?|(pop|push)_heap
        |partition|remove_if|replace|reverse|rotate|set_difference|shuffle|(stable_)?sort|transform|unique)
        |ranges::move""",
    "any": "any|any_cast",
    "array": "array|to_array",
    "atomic": "atomic",
    "bit": "bit_cast|popcount",
    "bitset": "bitset",
    "cctype": "is(alnum|alpha|digit|space|upper)|to(lower|upper)",
    "charconv": "(from|to)_chars",
    "chrono": "chrono(_literals)?",
    "cmath": "abs|a?(sin|cos|tan)|atan2|ceil|exp2?|floor|fmod|hypot|is(finite|nan)|lerp|log10|l?round|pow|sqrt|tanh",
    "concepts": "convertible_to|floating_point|integral",
    "condition_variable": "condition_variable(_any)?",
    "csignal": "signal",
    "cstddef": "byte|ptrdiff_t|size_t",
    "cstdint": r"u?int\d+_t",
    "cstdio": "FILE|fflush|fprintf|fscanf|fwrite|rename",
    "cstdlib": "free|getenv|system",
    "cstring": "mem(cmp|cpy|set)|strerror|strlen",
    "ctime": "strftime|time|time_t|tm",
    "deque": "deque",
    "exception": "exception(_ptr)?|rethrow_exception",
    "filesystem": "filesystem",
    "fstream": "[io]?fstream",
    "functional": "bind_front|c?ref|function|invoke|logical_not|not_fn|plus|(ranges::)?(greater|less|not_equal_to)",
    "future": "async|future(_status)?|launch|promise|shared_future",
    "initializer_list": "initializer_list",
    "ios": "ios",
    "iostream": "cerr|cin|cout",
    "istream": "istream",
    "iterator": "back_inserter|begin|distance|end|next|prev|reverse_iterator|s?size",
    "limits": "numeric_limits",
    "list": "list",
    "map": "map",
    "memory": "enable_shared_from_this|make_(shared|unique)|(shared|unique|weak)_ptr|static_pointer_cast",
    "mutex": "lock_guard|mutex|(scoped|unique)_lock",
    "new": "bad_alloc",
    "numbers": "numbers",
    "numeric": "accumulate|iota|(transform_)?reduce",
    "optional": "nullopt(_t)?|optional",
    "ostream": "endl|flush|ostream",
    "random": "minstd_rand|mt19937",
    "ranges": "views",
    "regex": r"regex\w*",
    "set": "(multi)?set",
    "span": "span",
    "sstream": "[io]?stringstream",
    "stdexcept": "invalid_argument|(logic|runtime)_error|out_of_range",
    "stop_token": "stop_token",
    "string": "getline|stoi|to_string|(u32)?string",
    "string_view": "(u32)?string_view",
    "system_error": "errc|error_code|generic_category|system_error",
    "thread": "j?thread|this_thread",
    "tuple": "tie|tuple(_size_v)?",
    "type_traits": r"is_\w+_v|type_identity_t",
    "unordered_map": "unordered_map",
    "unordered_set": "unordered_set",
    "utility": r"as_const|cmp_\w+|exchange|forward|in_place|move|pair|swap",
    "variant": "get_if|holds_alternative|monostate|variant|visit",
    "vector": "vector",
    None: "erase(_if)?|get",  # These come with the type that they are used on.
}
MACROS = {"cassert": "assert", "cerrno": "errno", "climits": "U?INT_M(AX|IN)", "cstdio": "std(err|out)"}

NOT_CODE = re.compile(r'''//.*|/\*[\s\S]*?\*/|R"(\w*)\([\s\S]*?\)\1"|"(\\.|[^"\\\n])*"|'(\\.|[^'\\])\'''')
USE = re.compile(rf"\bstd::(?:ranges::)?\w+|\b(?:{'|'.join(MACROS.values())})\b")


@cache
def header_of(name):
    """Raises LookupError for a name that the tables lack."""
    for header, names in (NAMES if name.startswith("std::") else MACROS).items():
        if re.fullmatch(names, name.removeprefix("std::"), re.VERBOSE):
            return header
    raise LookupError(f"add {name} to the table in tools/{Path(__file__).name}")


@cache
def text_of(file):
    return file.read_text(encoding="utf-8")


def included_by(file):
    return set(re.findall(r"^#include <(.+)>", text_of(file), re.MULTILINE))


@cache
def reached_from(file):
    headers = included_by(file)
    for name in re.findall(r'^#include "(.+)"', text_of(file), re.MULTILINE):
        places = [file.parent / name, *(ROOT / path / name for path in INCLUDE_PATHS)]
        if own := next(filter(Path.exists, places), None):
            headers |= reached_from(own)
    return headers


def missing_from(file):
    needed = {header_of(use[0]) for use in USE.finditer(NOT_CODE.sub(" ", text_of(file)))} - {None}
    return sorted(needed - (included_by(file) if file.suffix == ".hpp" else reached_from(file)))


def faults():
    for file in sorted(file for folder in FOLDERS for file in (ROOT / folder).rglob("*.[ch]pp")):
        try:
            yield from (f"{file.relative_to(ROOT)}: include <{header}>" for header in missing_from(file))
        except LookupError as unknown:
            yield f"{file.relative_to(ROOT)}: {unknown}"


if __name__ == "__main__":
    sys.exit("\n".join(faults()) or None)
