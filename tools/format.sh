#!/usr/bin/env bash
# Formats every C++ file; with --check, only names those that are not formatted.
set -euo pipefail
cd "$(dirname "$0")/.."

formatter=clang-format-14
if ! command -v "$formatter" >/dev/null; then
    echo "The format is skipped: $formatter is not installed, and other versions lay the code out differently." >&2
    exit 0
fi

mode=(-i)
[[ ${1:-} == --check ]] && mode=(--dry-run --Werror)
find src server tools tests bench -name '*.[ch]pp' -print0 | xargs -0 -n 32 -P "$(nproc)" "$formatter" "${mode[@]}"
