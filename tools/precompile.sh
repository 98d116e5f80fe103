#!/usr/bin/env bash
# precompile.sh NAME COMPILER FLAG...: makes NAME.pch out of precompiled.h, unless it was made by the same command out of
# the same headers. They are compared, not their times: what an upgrade of the system brings may be older than the last
# build, and the compiler refuses a precompiled header whose parts have changed.
set -euo pipefail
name=$1
shift
said=$("$1" --version; echo "$@")
[ "$said" = "$(cat "$name.command" 2>/dev/null)" ] && sha256sum --check --status "$name.pch.sum" 2>/dev/null && exit 0

"$@" -x c++-header precompiled.h -fpch-instantiate-templates -MD -MF "$name.d" -MT "" -o "$name.pch"
echo "$said" >"$name.command"
# By this list ccache knows the header: it is the same in every checkout.
{ echo "$name.command"; tr -d ':\\' <"$name.d" | xargs -n 1; } | xargs sha256sum >"$name.pch.sum"
