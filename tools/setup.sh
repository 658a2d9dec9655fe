# Sourced by ./play and ./test: what both need from the machine.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
cd "$root"
# The check of the workloads, of which none is used here, tells an ordinary user of an "issue" with them.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1

# The libraries that a window needs on Linux, each with the Debian package that brings it.
libraries="libGL.so.1:libgl1 libX11.so.6:libx11-6 libXext.so.6:libxext6 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 libXrandr.so.2:libxrandr2"

need_dotnet() {
    command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.' && return
    echo "This needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
    exit 1
}

# Installs the packages where apt is there, and elsewhere names them.
install() {
    [ $# -gt 0 ] || return 0
    local sudo=""
    [ "$(id -u)" = 0 ] || sudo=sudo
    if command -v apt-get >/dev/null && { [ -z "$sudo" ] || command -v sudo >/dev/null; }; then
        echo "Installing $*" >&2
        local log
        log=$(mktemp)
        if { $sudo apt-get update -q && $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "$@"; } >"$log" 2>&1; then
            rm -f "$log"
            return
        fi
        tail -5 "$log" >&2
    fi
    echo "Please install these packages, or what your system calls them: $*" >&2
    exit 1
}

# Makes sure that a window can be opened; without a display a virtual screen takes its place ($screen goes before the command).
need_window() {
    screen=""
    [ "$(uname)" = Linux ] || return 0
    local missing="" pair known
    known=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2>/dev/null)
    for pair in $libraries; do
        case "$known" in *"${pair%%:*}"*) ;; *) missing="$missing ${pair#*:}" ;; esac
    done
    [ -n "$(find /usr/lib /usr/lib64 -name '*_dri.so' -print -quit 2>/dev/null)" ] || missing="$missing libgl1-mesa-dri"
    # A display that was unplugged leaves its name behind.
    local display=${DISPLAY:-} number
    case "$display" in :*) number=${display#:}; [ -S "/tmp/.X11-unix/X${number%%.*}" ] || display="" ;; esac
    if [ -z "$display${WAYLAND_DISPLAY:-}" ]; then
        command -v Xvfb >/dev/null || missing="$missing xvfb"
        command -v xauth >/dev/null || missing="$missing xauth"
        screen="xvfb-run -a -s '-screen 0 1280x720x24'"
    fi
    install $missing
}
