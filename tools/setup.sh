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
    # In one command, so that a password is asked for once. It waits for another ./play and for the system's updates.
    "${as_root[@]}" flock "$root/packages.txt" sh -c '
        apt-get update || echo "Not every package list could be updated; trying with those at hand." >&2
        DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=-1 install -y --no-install-recommends "$@"
        ' sh "${missing[@]}" ||
        { say "The missing packages could not be installed. $by_hand"; exit 1; }
    # What was built without these packages has to be configured again.
    rm -f "$root"/build/*/build.ninja
}

# Whether all of a folder is open to this user, as it may not be after a "sudo ./play". Made if it is missing.
can_write_to() {
    mkdir -p "$1" 2>/dev/null &&
        [[ ! $(find "$1" \( -type d -o -name ".ninja_*" -o -name .lock \) ! -writable -print -quit) ]]
}

# Whether build/PRESET can be written to. If it cannot, says what to type instead.
can_build() {
    if can_write_to "$root/build/$1"; then return; fi
    local here copy remedy
    printf -v here %q "$root"
    printf -v copy %q "${HOME:-.}/${root##*/}-copy"
    if ! touch -c -r "$root" "$root" 2>/dev/null; then
        # Only its owner can set a folder's time, and on a read-only disk nobody can.
        remedy="cp -rT $here $copy && chmod -R u+w $copy && $copy"
    elif [[ $(find "$root" ! -user "$EUID" -print -quit) ]]; then
        remedy="sudo chown -R $EUID $here && $here"
    else
        remedy="chmod -R u+w $here && $here"
    fi
    say "Nothing can be written to $root/build. Type this instead:"
    say "  $remedy/${0##*/}"
    return 1
}

# build PRESET [TARGET...]: everything, if no target is named.
build() (
    cd "$root" || exit
    local preset=$1 folder=build/$1 configured_for
    shift
    # In a cache that root has made, every compilation would fail.
    can_write_to "$(ccache --get-config cache_dir 2>/dev/null)" || export CCACHE_DISABLE=1
    # One build at a time. The compilers hold the lock too, so those that outlive a killed build are waited for.
    mkdir -p "$folder"
    exec 9>"$folder/.lock"
    flock --nonblock 9 || { say "Waiting for another build in $root/$folder to end."; flock 9; }
    # A build that was moved or copied here still belongs to its old place, and would even write there.
    configured_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
    [[ $configured_for -ef $root ]] || rm -f "$folder/CMakeCache.txt" "$folder/build.ninja"
    [[ -f $folder/build.ninja ]] || cmake --preset "$preset"
    cmake --build --preset "$preset" --target "${@:-all}"
)
