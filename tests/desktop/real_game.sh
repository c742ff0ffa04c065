#!/usr/bin/env bash
# Runs the release build in a real window, with a real mouse and real signals. Needs an X server.
set -euo pipefail
cd "$(dirname "$0")/../.."

work=$(mktemp -d)
game=
trap 'jobs -p | xargs -r kill 2>/dev/null || true; rm -rf "$work"' EXIT
export SDL_AUDIODRIVER=dummy
# As in a home folder of its own, whose ".local" is $work. The compiler keeps its cache in the usual one.
export XDG_DATA_HOME=$work/share
documents=$XDG_DATA_HOME/brindlemark

fail() {
    cat "$work/log" >&2
    echo "FAILED: $*" >&2
    exit 1
}

# start COMMAND...: the window is of the reference size, so that its pixels are content units.
start() {
    "$@" --size 960x540 >"$work/log" 2>&1 &
    game=$!
    window=$(timeout 60 xdotool search --sync --onlyvisible --name "Brindlemark 3") || fail "no window appeared"
}

# A process that has ended has no command line, even before it is reaped.
await_end() { timeout 10 sh -c "while grep -qs . /proc/$1/cmdline; do sleep 0.1; done"; }

click() { xdotool mousemove --window "$window" "$1" "$2" click 1; }

# The first save follows the end of the tutorial.
click_through_to_the_city() {
    for _ in {1..60}; do
        click 800 510 # skip the tutorial
        click 600 370 # ACCEPT
        sleep 2
        if [[ -s $documents/data ]]; then return; fi
    done
    fail "the city was never saved"
}

close_with() {
    kill "-$1" "$game"
    timeout 10 tail --pid "$game" -f /dev/null || fail "the game did not end on $1"
    wait "$game" || fail "the game ended with status $?"
    game=
    if grep -q "^caught error:\|could not find image" "$work/log"; then fail "the game logged an error"; fi
}

leave_and_see_it_saved() {
    rm "$documents/config"
    close_with TERM
    [[ -s $documents/config && -s $documents/data ]] || fail "the city was not saved on leaving"
}

echo "A first run through ./play"
start ./play
# Without a terminal, a second game shows in a message box, a process of its own, why it does not start.
build/release/bin/brindlemark >/dev/null 2>"$work/refusal" &
refused=$!
box=$(timeout 20 sh -c "until pgrep --parent $refused; do sleep 0.1; done") || fail "there is no message box"
sleep 1
kill "$refused" || fail "the message box did not wait for the player"
await_end "$box" || fail "the message box outlived the game"
grep -q "already running" "$work/refusal" || fail "the second game said: $(<"$work/refusal")"
click_through_to_the_city
leave_and_see_it_saved
[[ -s $documents/device-id && -s $documents/server.db ]] || fail "the documents are missing"

echo "./play with a damaged database, and killed outright"
echo "not a database" >"$documents/server.db"
start setsid ./play
grep -qx "not a database" "$documents"/server.db.*.bad || fail "the damaged database was not set aside"
server=$(pgrep --parent "$game" --full brindlemark-server) || fail "there is no server"
kill -KILL -- "-$game"
wait "$game" 2>/dev/null || true
await_end "$server" || fail "the server outlived ./play"

echo "A first run of the game installed into the home folder, as the desktop's menu starts it"
rm -r "$documents"
cmake --install build/release --prefix "$work" >/dev/null
command=$(sed -n 's/^Exec="\(.*\)"$/\1/p' "$XDG_DATA_HOME/applications/brindlemark.desktop")
start env -C / "$command"
pgrep --parent "$game" --full "$work/bin/brindlemark-server" >/dev/null || fail "there is no server"
click_through_to_the_city
leave_and_see_it_saved

echo "The real game runs."
