# need GROUP...: installs the Debian packages of these groups that are missing; says in one line what can't be had.
play_packages="libgl1 libegl1 libfontconfig1 fonts-noto-cjk fonts-dejavu-core"
check_packages="xvfb xauth xdotool"

need() {
    command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: install it first (dotnet.microsoft.com)." >&2; return 1; }
    command -v dpkg-query >/dev/null || return 0
    local group package missing=()
    for group in "$@"; do
        local list="${group}_packages"
        for package in ${!list:-}; do
            dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -q '^installed' || missing+=("$package")
        done
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    local sudo=""; [ "$(id -u)" -eq 0 ] || sudo="sudo"
    echo "Installing ${missing[*]} ..."
    $sudo apt-get update -qq >/dev/null 2>&1 || true
    DEBIAN_FRONTEND=noninteractive $sudo apt-get install -y -qq "${missing[@]}" >/dev/null ||
        { echo "Could not install: ${missing[*]}" >&2; return 1; }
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
