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

# build PROJECT: shows errors and the progress of painting. When no source has changed since the last time, it is skipped.
build() {
    local stamp="artifacts/built-$(basename "$1")"
    [ -f "$stamp" ] && [ -z "$(find src tests content scripts Directory.* -newer "$stamp" -print -quit)" ] && return 0
    mkdir -p artifacts
    touch "$stamp.new"
    dotnet build "$1" -c Release -v minimal -nologo |
        { grep --line-buffered -vE ' -> |^ *$|^Build succeeded|(Warning|Error)\(s\)$|^Time Elapsed|up-to-date|Determining projects|^ *Restored' || true; }
    [ "${PIPESTATUS[0]}" -eq 0 ] || return 1
    mv "$stamp.new" "$stamp"
}
