#!/bin/bash
# The title comes even when the film before it is missing, broken or does not end. For example: tests/tours/film.sh build
set -eu
build=$1 world=$1/tours/film
film=Movie/Login/190708_Splash_vert_3S_KR_720P
mkdir -p "$world"
printf 'wait /LogoUI\nsleep 2.5\nshot %s\nwait /LauncherUI 15\nsleep 1.5\nshot title\n' film >"$world/title.tour"

play() { # with what stands in the world's content now
  echo "The film is $1."
  "$build/host/game_program" --offscreen --fresh --speed 0 --content "$world/made/builtin" --data "$world/player" \
    --tour "$world/title.tour" --shots "$world/$1"
}
rm -rf "$world/content" "$world/made"
cp -a content "$world/content"
cp -a "$build/content" "$world/made"

sed -i "s#^\($film \)| 3 #\1| 15 #" "$world/content/films/splash.txt"
"$build/tools/content/content" "$world/content" "$world/made"
play endless
truncate -s 2000 "$world/made/builtin/$film.mp4"
play broken
rm "$world/made/builtin/$film.mp4"
play missing
