#!/usr/bin/env bash
# bench.sh [FILTER]: builds and runs the benchmarks, all or those whose name matches. Under the table stand the figures
# that have a limit.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/build.sh release bench
exec build/release/bench/bench --benchmark_filter="${1:-.}"
