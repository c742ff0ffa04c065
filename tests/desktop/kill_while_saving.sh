#!/usr/bin/env bash
# Kills the release build at random moments of its closing save, and checks that the city loads every time.
# Usage: kill_while_saving.sh [KILLS]. Needs no display.
set -euo pipefail
cd "$(dirname "$0")/../.."

kills=${1:-200}
bin=build/release/bin
work=$(mktemp -d)
city=$work/city
game=
trap '[[ -z $game ]] || kill -KILL "$game" 2>/dev/null || true; rm -rf "$work"' EXIT
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy GALLIUM_NOOP=1 # nothing needs to be seen or heard
export GALLIUM_THREAD=0 # with a thread of its own, that mode crashes when a buffer is refilled

fail() {
    cat "$work/log" >&2
    echo "FAILED: $*" >&2
    exit 1
}

# Starts the game and waits until the city is in play. Its balance of homes and jobs shows that it is whole.
start() {
    : >"$work/log" # or, on a busy machine, the last round's would be read before this game has begun its own
    "$bin/brindlemark" --debug --data-dir "$city" --server "" --size 480x270 >"$work/log" 2>&1 &
    game=$!
    local deadline=$((SECONDS + 120))
    until loaded=$(grep -m1 -o "  balance = .*" "$work/log"); do
        ((SECONDS < deadline)) || fail "the city did not load"
        sleep 0.05
    done
    until grep -q "^time to start" "$work/log" || ((SECONDS > deadline)); do sleep 0.05; done
    if compgen -G "$city/*.bad" >/dev/null; then fail "a file was damaged"; fi
    [[ $loaded == "${whole:=$loaded}" ]] || fail "the city came back with $loaded, not $whole"
}

"$bin/brindlemark-bench" --write-city "$city"
declare -A caught=([during]=0 [after]=0)
for ((round = 0; round < kills; ++round)); do
    start
    touch "$work/told"
    kill -TERM "$game"
    # Wait for the save to begin, and then for up to 8 ms more.
    while [[ ! $city/datatmp -nt $work/told && ! $city/data -nt $work/told ]] && kill -0 "$game" 2>/dev/null; do :; done
    for ((end = ${EPOCHREALTIME/[.,]/} + RANDOM % 8000; ${EPOCHREALTIME/[.,]/} < end; )); do :; done
    kill -KILL "$game" 2>/dev/null || true
    wait "$game" 2>/dev/null || true

    if [[ $city/config -nt $work/told ]]; then moment=after; else moment=during; fi
    ((++caught[$moment]))
done
start

echo "The city survived $kills kills: ${caught[during]} in the middle of its save, ${caught[after]} just after."
