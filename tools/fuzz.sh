#!/usr/bin/env bash
# fuzz.sh [seconds] [name...]: feeds random input to the readers of outside data, each on one core.
# What it learnt stays in build/fuzz/corpus; an input that breaks something is written to build/fuzz.
# The dispatcher begins with what the local server sends while the tours play. Delete build/fuzz/episodes to have
# that recorded anew.
set -e
cd "$(dirname "$0")/.."
seconds=${1:-60}
shift || true
names=${*:-$(basename -s .cpp fuzz/*.cpp)}

record_episodes() {
  tools/build.sh quick client
  find tours -name '*.tour' -print0 | xargs -0 -n 1 -P "$(nproc)" \
    build/quick/client --shots none --record build/fuzz/episodes --tour
}

for name in $names; do
  tools/build.sh fuzz "fuzz_$name"
  mkdir -p "build/fuzz/corpus/$name"
  more=(-max_len=4096)
  if [ "$name" = Dispatcher ]; then
    [ -d build/fuzz/episodes ] || record_episodes
    # Most faults lie in the windows, where no coverage leads: so every episode is kept, and changed little at a time.
    more=(-max_len=16384 -keep_seed=1 -mutate_depth=2 -detect_leaks=0 -timeout=30 build/fuzz/episodes)
  fi
  "build/fuzz/fuzz/fuzz_$name" -max_total_time="$seconds" -print_final_stats=1 -verbosity=0 \
    -artifact_prefix="build/fuzz/$name-" "build/fuzz/corpus/$name" "${more[@]}"
done
