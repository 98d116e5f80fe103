#!/usr/bin/env bash
# tour.sh FILE...: plays tours without a window and puts their pictures into shots/. Options go to the client.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/build.sh quick client >/dev/null
exec build/quick/client --tour "$@"
