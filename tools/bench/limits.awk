# Reads the limits, then prints the figures and marks those beyond their limit. A limit may be so many times an earlier figure.
/^#/ { next }
FNR == NR { relation[$1] = $2; limit[$1] = $3; reference[$1] = $4; next }
{ value[$1] = $2 }
$1 in limit {
  bound = reference[$1] ? limit[$1] * value[reference[$1]] : limit[$1]
  if (relation[$1] == "<=" ? $2 > bound : $2 < bound) {
    $0 = $0 " (expected: " relation[$1] " " bound ")"
    failed = 1
  }
}
{ print; fflush() }
END { exit failed }
