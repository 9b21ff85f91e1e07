#!/bin/bash
# The real program is heard, and its sliders change what is heard. It plays into a file, through SDL's disk driver.
# For example: tests/tours/sound.sh build
set -eu
build=$1 world=$1/tours/sound
mkdir -p "$world"
cat >"$world/sound.tour" <<TOUR
include "$PWD/tests/tours/openings/lobby.tour"
tap More
tap OPTION
sleep 2
drag Game/Sound/BGM/Slider/Handle -900 0
sleep 2
tap Box/Tabs/Account
sleep 2
tap Box/Tabs/Game
drag Game/Sound/FX/Slider/Handle -900 0
sleep 2
tap Box/Tabs/Account
sleep 1
TOUR
SDL_AUDIODRIVER=disk SDL_DISKAUDIOFILE=$world/heard.raw "$build/host/game_program" --offscreen --audible --fresh --size 270x480 \
  --content "$build/content/builtin" --server-program "$build/server/local_server" \
  --player tests/players/lobby.json --data "$world/player" --tour "$world/sound.tour" --shots "$world"

# One sign for each tenth of a second (4800 frames of two floats): "#" where something sounds, "." where nothing does.
heard=$(od -An -v -f -w38400 "$world/heard.raw" |
  awk '{ sign = "."; for (i = 1; i <= NF; i++) if ($i > 0.002) { sign = "#"; break }; printf "%s", sign }')
echo "$heard"

# The music; with its slider down, a tap between two silences; with both sliders down, a silence that the last tap does not break.
expected='#{15,}.*\.{8,}#{1,10}\.{8,}#[#.]*\.{22,}$'
[[ $heard =~ $expected ]]
