#!/usr/bin/env bash
# monkey.sh [first seed] [last seed] [moves]: one monkey after the other (src/tour/Monkey.h), under the sanitizers
# unless CLIENT names another build's program. Of one that fails, build/monkey keeps the log and a tour that repeats it.
cd "$(dirname "$0")/.."
first=${1:-1} last=${2:-${1:-10}} moves=${3:-1000}
[ -n "$CLIENT" ] || tools/build.sh test client || exit
mkdir -p build/monkey
failed=0
for seed in $(seq "$first" "$last"); do
  file=build/monkey/$seed
  echo "monkey $seed $moves" > "$file.tour"
  if "${CLIENT:-build/test/client}" --shots none --log all --tour "$file.tour" > "$file.log" 2>&1; then
    echo "seed $seed: nothing"
    rm "$file.tour" "$file.log"
  else
    sed -n 's/^info *monkey: //p' "$file.log" > "$file.tour"
    echo "seed $seed FAILS: see $file.log and $file.tour"
    failed=1
  fi
done
exit $failed
