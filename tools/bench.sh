#!/usr/bin/env bash
# bench.sh [FILTER]: builds and runs the benchmarks, all or those whose name matches.
set -e
cd "$(dirname "$0")/.."
cmake --preset release >/dev/null
cmake --build build/release --target bench
exec build/release/bench/bench --benchmark_filter="${1:-.}"
