#!/bin/bash
# Two installations with data folders of their own share the accounts. The first links Google; the second is offered that game.
# No token or secret may be in anything that either of them has logged. For example: tests/tours/second_installation.sh build
set -eu
build=$1 world=$1/tours/second_installation
rm -rf "$world"
mkdir -p "$world"

for installation in first second; do
  "$build/host/game_program" --offscreen --speed 0 --content "$build/content/builtin" --server-program "$build/server/local_server" \
    --data "$world/$installation" --accounts "$world/accounts" --shots "$world" \
    --tour "tests/tours/second_installation/$installation.tour" >"$world/$installation.log" 2>&1 || { cat "$world/$installation.log"; exit 1; }
done

# Tokens and secrets are 32 hexadecimal digits; so are the ids, which may be logged.
secrets='(token|secret|tkn)[^,]{0,12}[0-9a-f]{32}'
if grep -Ei "$secrets" "$world"/*.log "$world"/*/server.log "$world"/*/logs/*; then
  echo "These lines give a secret away."
  exit 1
fi
