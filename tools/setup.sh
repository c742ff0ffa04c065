# shellcheck shell=bash
# What ./play, ./test and .ci/run share: installing packages and building. To be sourced, not run.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

say() { printf '%s\n' "$*" >&2; }

# CMake takes these characters for its own.
if [[ $root == *[][$'#";\\<>|\n']* ]]; then
    say "Nothing can be built in a folder whose path has one of [ ] # \" ; \\ < > | or a line break: $root"
    exit 1
fi

# Prints the packages of the named sections of packages.txt.
packages_in() {
    awk -v wanted=" $* " '
        /^\[/ { listed = index(wanted, " " substr($1, 2, length($1) - 2) " "); next }
        listed && NF && !/^#/ { print $1 }' "$root/packages.txt"
}

# Installs whatever is missing from the named sections.
install_packages() {
    local needed missing as_root=()
    mapfile -t needed < <(packages_in "$@")

    if ! command -v apt-get >/dev/null || ! command -v dpkg-query >/dev/null; then
        say "There is no apt here, so nothing is installed. The build needs your system's equivalents of:"
        say "  ${needed[*]}"
        return
    fi

    mapfile -t missing < <(
        printf '%s\n' "${needed[@]}" |
            grep -vxFf <(dpkg-query -W -f '${Package} ${db:Status-Status}\n' | sed -n 's/ installed$//p'))
    ((${#missing[@]})) || return 0

    local by_hand="Type this as root, then try again: apt-get install ${missing[*]}"
    say "Installing: ${missing[*]}"
    if ((EUID != 0)); then
        command -v sudo >/dev/null || { say "That needs sudo. $by_hand"; exit 1; }
        as_root=(sudo)
    fi
    # In one command, so that a password is asked for once.
    "${as_root[@]}" sh -c '
        apt-get update || echo "Not every package list could be updated; trying with those at hand." >&2
        DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "$@"' sh "${missing[@]}" ||
        { say "The missing packages could not be installed. $by_hand"; exit 1; }
    # What was built without these packages has to be configured again.
    rm -f "$root"/build/*/build.ninja
}

# Whether all of a folder is open to this user, as it may not be after a "sudo ./play". Made if it is missing.
can_write_to() {
    mkdir -p "$1" 2>/dev/null && [[ ! $(find "$1" \( -type d -o -name ".ninja_*" \) ! -writable -print -quit) ]]
}

# Waits for any other build in a folder, and keeps the folder until this shell ends. Programs that may outlive it are
# started with 9>&-, or they would keep it on. Nobody waits without flock, or where nothing can be written.
lock_folder() {
    { command -v flock && mkdir -p "$1" && exec 9>"$1/.lock"; } &>/dev/null || return 0
    flock -n 9 || { say "Waiting for another build in $root/$1 to end."; flock 9 || true; }
}

# build PRESET [TARGET...]: everything, if no target is named.
build() (
    cd "$root" || exit
    local preset=$1 folder=build/$1 configured_for
    shift
    # In a cache that root has made, every compilation would fail.
    can_write_to "$(ccache --get-config cache_dir 2>/dev/null)" || export CCACHE_DISABLE=1
    lock_folder "$folder"
    # A build that was moved or copied here still belongs to its old place, and would even write there.
    configured_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
    [[ $configured_for -ef $root ]] || rm -f "$folder/CMakeCache.txt" "$folder/build.ninja"
    [[ -f $folder/build.ninja ]] || cmake --preset "$preset" 9>&-
    cmake --build --preset "$preset" --target "${@:-all}" 9>&-
)
