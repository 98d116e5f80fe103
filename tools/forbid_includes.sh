#!/usr/bin/env bash
# forbid_includes.sh PATHS FOLDER...: fails when a source in the folders includes one of the paths ("a|b"). Runs in src/.
wrong=$(grep -rnE "^#include \"($1)" "${@:2}") || exit 0
echo "What is in ${*:2} may not include this:" >&2
echo "$wrong" >&2
exit 1
