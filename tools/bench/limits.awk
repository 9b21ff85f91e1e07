# Reads the limits, then prints the figures and marks those beyond their limit.
/^#/ { next }
FNR == NR { relation[$1] = $2; limit[$1] = $3; next }
$1 in limit && (relation[$1] == "<=" ? $2 > limit[$1] : $2 < limit[$1]) {
  $0 = $0 " (expected: " relation[$1] " " limit[$1] ")"
  failed = 1
}
{ print; fflush() }
END { exit failed }
