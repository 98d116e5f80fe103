#!/usr/bin/env bash
# Installs the system packages that the client is built with. A machine that has them all is not touched.
set -euo pipefail
packages=(clang libclang-rt-dev mold ccache cmake ninja-build pkg-config git python3
    libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev libcairo2-dev libfreetype-dev libfontconfig-dev
    libcurl4-openssl-dev libsqlite3-dev nlohmann-json3-dev libcpp-httplib-dev libssl-dev
    libgtest-dev libbenchmark-dev fonts-noto-cjk fonts-noto-color-emoji)

missing=()
for package in "${packages[@]}"; do
    [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
done
[ ${#missing[@]} -eq 0 ] && exit 0

as_root=()
[ "$(id -u)" -eq 0 ] || as_root=(sudo)
echo "Installing: ${missing[*]}"
"${as_root[@]}" apt-get update -qq
"${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
