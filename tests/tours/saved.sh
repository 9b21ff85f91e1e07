#!/bin/bash
# A layout that is looked at shows its new form within a second after it has been saved. For example: tests/tours/saved.sh build
set -eu
build=$1 world=$1/tours/saved
layout=$world/content/dev/saved.xml
mkdir -p "$(dirname "$layout")"
cp content/style.xml "$world/content/"
printf 'wait saved\ntext saved "First"\nshot first\nsleep 1.5\ntext saved "Second" 0\n' >"$world/saved.tour"

echo '<Text name="saved" text="First"/>' >"$layout"
rm -f "$world/first.png"
(timeout 100 sh -c "until [ -f '$world/first.png' ]; do sleep 0.05; done"; echo '<Text name="saved" text="Second"/>' >"$layout") &
"$build/host/game_program" --offscreen --content "$world/content" --data "$world/player" --look dev/saved --tour "$world/saved.tour" --shots "$world"

# So does a picture that it shows, even in a part of it that is hidden until the game needs it.
picture=$world/content/dev/picture.png
echo '<Object name="saved" anchor="fill"><Image name="Hidden" sprite="dev/picture" size="600 600" active="false"/></Object>' >"$layout"
printf 'wait saved/Hidden\nshot first\nsleep 1.5\nshot second\n' >"$world/saved.tour"
cp "$build/content/builtin/ui/star.png" "$picture"
rm -f "$world/first.png"
(timeout 100 sh -c "until [ -f '$world/first.png' ]; do sleep 0.05; done"
 cp "$build/content/builtin/ui/star_off.png" "$picture"
 touch "$world/content/style.xml") & # as ./look does once the content has been made
"$build/host/game_program" --offscreen --content "$world/content" --data "$world/player" --look dev/saved --tour "$world/saved.tour" --shots "$world"
if cmp -s "$world/first.png" "$world/second.png"; then echo "The old picture is still shown."; exit 1; fi
