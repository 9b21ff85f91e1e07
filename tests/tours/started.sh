#!/bin/bash
# The game opens for a player as well as for a tour, and every start draws anew: its game logs carry a session id of their own.
# For example: tests/tours/started.sh build
set -eu
build=$1 world=$1/tours/started log=$1/tours/started/fresh/logs/game.jsonl

# A server that ends by itself is started again.
restart_server() {
  local children=/proc/$1/task/$1/children
  local server=$(cat "$children")
  kill $server
  until [ -n "$(cat "$children")" ] && [ "$(cat "$children")" != "$server" ]; do
    kill -0 $1
    sleep 0.1
  done
}

session_of_new_start() {
  rm -rf "$world"
  SDL_VIDEODRIVER=offscreen "$build/host/game_program" --fresh --size 270x480 --content "$build/content/builtin" \
    --server-program "$build/server/local_server" --data "$world" >&2 &
  local game=$!
  until grep -qs SessionId "$log"; do
    kill -0 $game # fails if the game has ended by itself
    sleep 0.1
  done
  restart_server $game
  kill $game
  wait $game || true
  grep -om 1 '"SessionId":"[^"]*"' "$log" | head -1
}

first=$(session_of_new_start)
# Nobody else can read the player's id, which is enough to sign in.
[ "$(stat -c %a "$world/fresh")" = 700 ]
second=$(session_of_new_start)
echo "$first, $second"
[ "$first" != "$second" ]
