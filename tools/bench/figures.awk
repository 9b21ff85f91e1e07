# Keeps the figures of a tour's output. Those of the round through all contents are folded into four, with the content that set each.
function keep_largest(figure) {
    if ($2 <= largest[figure]) return
    largest[figure] = $2
    split($1, words, ".")
    content[figure] = words[2]
}

/^open\..*\.longest\.ms / { keep_largest("open") }
/^rest\..*\.mean\.ms / { keep_largest("frame") }
/^(open|rest|round)\./ { value[$1] = $2; next }
/^[a-z_.]+\.(ms|mb) / { print }

END {
    if (!("open" in largest)) exit
    print "screens.open.ms", largest["open"], "ms (" content["open"] ")"
    print "screens.frame.ms", largest["frame"], "ms (" content["frame"] ")"
    print "screens.kept.mb", value["round.third.mb"] - value["round.first.mb"], "MB"
    print "screens.peak.mb", value["round.third.peak.mb"], "MB"
}
