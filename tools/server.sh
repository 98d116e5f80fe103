#!/usr/bin/env bash
# Builds the local server as a program of its own and starts it. Options go to it.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/build.sh release server
exec build/release/server "$@"
