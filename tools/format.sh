#!/usr/bin/env bash
# Formats every C++ file; with --check, only names those that are not formatted.
set -euo pipefail
cd "$(dirname "$0")/.."

mode=(-i)
[[ ${1:-} == --check ]] && mode=(--dry-run --Werror)
find src server tools tests bench -name '*.[ch]pp' -print0 | xargs -0 -n 32 -P "$(nproc)" clang-format "${mode[@]}"
