#!/usr/bin/env bash
# check_includes.sh LAYER ALLOWED...: fails when a source of LAYER includes a project file from elsewhere.
# Runs in src/.
allowed=$(IFS='|'; echo "$*")
wrong=$(grep -rnE '^#include "(engine|native|app|localserver|tour)/' "$1" | grep -vE "#include \"($allowed)/")
[ -z "$wrong" ] && exit 0
echo "Layer $1 may include only: $*" >&2
echo "$wrong" >&2
exit 1
