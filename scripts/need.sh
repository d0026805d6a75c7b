# need GROUP...: installs the Debian packages of these groups that are missing; says in one line what can't be had.
play_packages="libgl1 libegl1 libfontconfig1 fonts-noto-cjk fonts-dejavu-core"
check_packages="xvfb xauth xdotool"

# Root often has none, and then the window's libraries complain on every start.
export XDG_RUNTIME_DIR="${XDG_RUNTIME_DIR:-/tmp}"

need() {
    dotnet --list-sdks 2>/dev/null | grep -qE '^[1-9][0-9]\.' || { echo "The .NET 10 SDK is missing: install it first (dotnet.microsoft.com)." >&2; return 1; }
    command -v dpkg-query >/dev/null || return 0
    local group package missing=()
    for group in "$@"; do
        local list="${group}_packages"
        for package in ${!list}; do
            dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -q '^installed' || missing+=("$package")
        done
    done
    [ ${#missing[@]} -eq 0 ] || get "${missing[@]}"
}

get() {
    local sudo="" error
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || { echo "Missing, and only root can install it: apt-get install $*" >&2; return 1; }
        sudo="sudo"
    fi
    echo "Installing $* ..."
    $sudo apt-get update -qq >/dev/null 2>&1 || true
    error=$($sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "$@" 2>&1 >/dev/null) ||
        { echo "Could not install $*: $(grep -m 1 '^E:' <<<"$error" || echo "$error")" >&2; return 1; }
}

# build PROJECT: when no source has changed since the last time, it is skipped.
# Of two that are started together the second waits, and finds it done.
build() {
    local stamp="artifacts/built-$(basename "$1")"
    is_current "$stamp" && return 0
    mkdir -p artifacts
    {
        wait_for_others
        is_current "$stamp" && return 0
        touch "$stamp.new"
        compile "$1" -c Release || return 1
        mv "$stamp.new" "$stamp"
    } 9>artifacts/building
}

is_current() { [ -f "$1" ] && [ -z "$(find src tests content scripts Directory.* -newer "$1" -print -quit)" ]; }

wait_for_others() {
    command -v flock >/dev/null || return 0
    flock -n 9 || { echo "Another build is under way ..."; flock 9; }
}

# compile ARGUMENTS...: shows errors and the progress of painting. The compiler stays behind as a server, and must not keep the lock.
compile() {
    echo "Building ..."
    DOTNET_CLI_UI_LANGUAGE=en dotnet build "$@" -v minimal -nologo 9>&- |
        sed -uE '/^Build (succeeded|FAILED)/,$d; / -> |^ *$|up-to-date|Determining projects|^ *Restored/d'
    return "${PIPESTATUS[0]}"
}
