#!/usr/bin/env bash
# build.sh PRESET [TARGET...]: sets the machine up, configures once and builds what changed.
set -euo pipefail
cd "$(dirname "$0")/.."
preset=$1
shift
tools/setup.sh
[ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
cmake --build "build/$preset" ${@:+--target "$@"}
