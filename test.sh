#!/usr/bin/env bash
# Builds everything with sanitizers and runs all tests.
set -euo pipefail
cd "$(dirname "$0")"
tools/build.sh test
exec ctest --test-dir build/test --output-on-failure -j "$(nproc)" "$@"
