#!/usr/bin/env bash
# fuzz.sh [seconds] [name...]: feeds random input to the readers of outside data, each on one core.
# What it learnt stays in build/fuzz/corpus; an input that breaks something is written to build/fuzz.
set -e
cd "$(dirname "$0")/.."
seconds=${1:-60}
shift || true
names=${*:-$(basename -s .cpp fuzz/*.cpp)}
for name in $names; do
  tools/build.sh fuzz "fuzz_$name"
  mkdir -p "build/fuzz/corpus/$name"
  "build/fuzz/fuzz/fuzz_$name" -max_total_time="$seconds" -max_len=4096 -print_final_stats=1 -verbosity=0 \
    -artifact_prefix="build/fuzz/$name-" "build/fuzz/corpus/$name"
done
