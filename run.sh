#!/usr/bin/env bash
# Builds the client and plays it against a server in the same program.
set -euo pipefail
cd "$(dirname "$0")"
if [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] && [[ " $* " != *" --tour "* ]]; then
    echo "There is no display here: tools/tour.sh tours/kit/gallery.tour takes pictures instead, into shots/." >&2
    exit 1
fi
tools/build.sh release client
exec build/release/client "$@"
