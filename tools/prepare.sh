# Sourced by ./play and ./test: sees to the .NET SDK, the system's libraries and a display, and builds.

sdk=dotnet-sdk-10.0

# The packages bring the libraries along, whatever their names in this release of the system.
libraries="xvfb openssl ca-certificates"

# grep reads to the end: whoever writes mustn't find its reader gone.
has_sdk() { dotnet --list-sdks 2> /dev/null | grep -E '^[1-9][0-9]+\.' > /dev/null; }
has_library() { ldconfig -p 2> /dev/null | grep "$1" > /dev/null; }

# A display that is named may be gone; a local one has a socket.
has_display() {
    local number=${DISPLAY:-}
    case $number in
        "") return 1 ;;
        :*) number=${number#:}; [ -S "/tmp/.X11-unix/X${number%%.*}" ] ;;
    esac
}

may_install() { [ "$(id -u)" = 0 ] && command -v apt-get > /dev/null; }

# Asks afresh where it may: a new container knows of no packages.
is_packaged() {
    if may_install; then apt-get update -q; fi
    apt-cache show "$1"
} > /dev/null 2>&1

# What is missing, then the packages that bring it.
install_missing() {
    local missing=$1 packages=${*:2}
    if may_install; then
        echo "Installing what is missing: $missing" >&2
        { apt-get update -q && DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends $packages; } > /dev/null 2>&1 && return
        echo "apt-get could not install $packages." >&2
    fi
    echo "Missing: $missing. On Debian and Ubuntu: sudo apt-get install $packages" >&2
    exit 1
}

if ! has_sdk; then
    is_packaged $sdk || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
    install_missing "the .NET 10 SDK" $sdk
fi

if [ "$(uname)" = Linux ]; then
    for library in libX11.so.6 libGL.so.1 libicuuc.so libssl.so; do
        has_library $library || { install_missing $library $libraries; break; }
    done
    if ! has_display; then
        command -v Xvfb > /dev/null || install_missing "a display, so a virtual one (Xvfb)" $libraries
        ready=$(mktemp -u)
        mkfifo "$ready"
        # In a session of its own, so that Ctrl+C reaches the game before its display.
        setsid Xvfb -displayfd 3 -screen 0 1920x1280x24 -noreset -nolisten tcp 3> "$ready" > /dev/null 2>&1 &
        virtual_display=$!
        trap 'kill $virtual_display 2> /dev/null' EXIT
        read -r -t 30 number < "$ready" || { echo "The virtual display did not start." >&2; exit 1; }
        rm "$ready"
        export DISPLAY=:$number
        echo "There is no display here, so a virtual one is used: $DISPLAY" >&2
    fi
fi

# Says something only when it fails.
build() {
    local output
    output=$(dotnet build "$@" -v q -nologo) || { echo "$output" >&2; exit 1; }
}
