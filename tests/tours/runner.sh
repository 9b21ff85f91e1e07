#!/bin/bash
# A tour must fail when the game does not do what it says, and name the reason. For example: tests/tours/runner.sh build
set -eu
build=$1 world=$1/tours/runner
mkdir -p "$world/content/dev"
cp -r content/style.xml content/Prefabs content/Lua "$world/content/"
cat >"$world/content/dev/page.xml" <<'LAYOUT'
<Object name="Page" anchor="fill">
  <Image name="Free" pos="0 400" size="300 130"><Button/><ClipPlayer><clips name="Hop" length="1"/></ClipPlayer></Image>
  <Image name="Below" size="300 130"><Button/></Image>
  <Image name="Cover" size="400 200"><Button/></Image>
  <Image name="Off" pos="0 -400" size="300 130"><Button interactable="false"/></Image>
  <Text name="Row" size="400 60" pos="0 -800" text="second one"/>
  <Text name="Row" size="400 60" pos="0 -700" text='the "first"'/>
</Object>
LAYOUT
echo '<Text name="Page" text="Common_Missing"/>' >"$world/content/dev/key.xml"
echo '<Image name="Page" sprite="no/such"/>' >"$world/content/dev/picture.xml"
echo '<Text name="Page" style="label" size="200 60" text="Far too long for its box"/>' >"$world/content/dev/long.xml"
echo '<Object name="Page"><ClipPlayer><clips name="Hop"><events time="0" method="Nothing"/></clips></ClipPlayer></Object>' >"$world/content/dev/event.xml"
echo '<Flowchart name="Page"><Block><GameStarted/><ExecuteLua luaScript="error(404)"/></Block></Flowchart>' >"$world/content/dev/error.xml"

check() { # LAYOUT STEPS OUTPUT: the tour's output holds this text, and it passes only if that is its usual end
  printf "$2\n" >"$world/case.tour"
  local status=0 wanted=1
  timeout --preserve-status "${seconds:-100}" \
    "$build/host/game_program" --offscreen --speed 0 --content "$world/content" --data "$world/player" --look "dev/$1" \
    --tour "$world/case.tour" --shots "$world" >"$world/output" 2>&1 || status=$?
  [ "$3" != "The tour is over" ] || wanted=0
  [ $status = $wanted ] && grep -qF "$3" "$world/output" && return
  printf 'The steps "%s" ended with %s, and not with "%s":\n' "$2" $status "$3"
  cat "$world/output"
  exit 1
}
check page 'tap Free\ntext Row[0] "the \\"first\\""\nwait Row["second *"]\nmaybe tap Below\nabsent Row[2]' "The tour is over"
check page 'wait Free\nrestart kill after 2d\nskip 3h\nrestart\nwait Free' "The tour is over"
check page 'restart\nwait Nothing 0' 'case.tour:2: nothing is shown'
check page 'tap Below' 'is covered by'
check page 'tap Off' 'is switched off'
check page 'tap Fre 0' 'nearest to "Fre": Free'
check page 'gone Fre' 'never been an object named "Fre"'
check page 'text Row[1] "first" 0' 'shows "second one"'
check page 'sleep 1000000\ntapp Free' 'case.tour:2: there is no step "tapp"'
check page 'sleep 1000000\ntap Free untl Row' 'tap PATH until PATH [NUMBER]'
check page 'sleep 1000000\nmaybe skip 3x' 'case.tour:2: expected'
check page 'sleep 1000000\ndevice network mobil' 'case.tour:2: expected'
check page 'call Free Play Hop' "The tour is over"
check page 'call Free Play Hopp' 'Free has no clip Hopp'
check page 'exits' 'the game goes on'
seconds=5 check page 'sleep 100000000' 'the game has ended in the middle of the tour'
check event 'call event Play Hop\nsleep 0.1' 'has no method Nothing'
check error 'sleep 0.5' '404'
check error 'expect "404"\nsleep 0.5' "The tour is over"
check key 'wait key' 'shows the key Common_Missing'
check key 'expect "Common_Missing"\nwait key' "The tour is over"
check picture 'wait picture' 'a placeholder for "no/such"'
check long 'wait long' '"Far too long for its box" does not fit into 200 x 60'

refused() { # LAYOUT OUTPUT: --check fails on this layout, and its output holds this text
  mkdir -p "$world/rules"
  cp content/style.xml "$world/rules/"
  ln -sfn "$(realpath "$build/content/cdn")" "$world/cdn"
  echo "<Object name='Page'>$1</Object>" >"$world/rules/case.xml"
  ! "$build/host/game_program" --offscreen --check --content "$world/rules" >"$world/output" 2>&1 && grep -qF "$2" "$world/output" && return
  printf 'The layout %s was not refused with "%s":\n' "$1" "$2"
  cat "$world/output"
  exit 1
}
refused '<Button name="Hidden" size="200 200" scale="0.5" active="false"/>' 'Hidden: its touch area is only 100 x 100'
refused '<Text name="Scaled" style="title" scale="0.75"/>' 'Scaled: its text can be as small as 24'
refused '<Text name="Cancel" style="label" size="130 60" key="Common_Cancel"/>' '"キャンセル" does not fit'

disagrees() { # ANSWER OUTPUT: "agree" finds it out when a gift is answered so, and the server has given nothing
  mkdir -p "$world/answers"
  echo "$1" >"$world/answers/9999.json"
  printf 'include "%s"\nagree\nserver OFF\nserver ON "%s"\ngive {}\nsleep 2\nagree\n' "$PWD/tests/tours/openings/lobby.tour" "$world/answers" >"$world/case.tour"
  "$build/host/game_program" --offscreen --fresh --speed 0 --content "$build/content/builtin" --data "$world/player" --shots "$world" \
    --server-program "$build/server/local_server" --player tests/players/lobby.json --tour "$world/case.tour" >"$world/output" 2>&1 || true
  grep -qF "case.tour:7: $2" "$world/output" && return
  printf 'The answer %s did not end with "%s":\n' "$1" "$2"
  cat "$world/output"
  exit 1
}
disagrees '{"c": {"uinfo": {"gold": 7}}}' "the header's gold: 7 in the game, 10,000 on the server"
disagrees '{"c": {"rw": {"items": [{"gdid": 101608001, "cnt": 3, "inven": {"idx": "999", "gdid": 101608001, "cnt": 3}}]}}}' \
  "item 101608001: 3 in the game, none on the server"
