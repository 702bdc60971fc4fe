#!/usr/bin/env bash
# Makes play.png: five moments of chapter 1, as the driver plays it. Needs ImageMagick.
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
drive=${DRIVE:-$docs/../tools/drive}
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT

# A run's first picture is taken as the count begins, so its second is the moment wanted.
moments=()
moment() {  # SECONDS STAGE [OPTION...]
    local out=$scratch/${#moments[@]}
    "$drive" --pictures --out "$out" --every "$@"
    moments+=("$out"/*-002.png)
}

moment 5.75 1 --coach   # the first lesson
moment 21.25 1 --coach  # a great turn
moment 21.74 5 --coach  # Fever
moment 25.93 9          # over a gap
moment 21.12 10         # the ram
convert "${moments[@]}" -resize 75% -bordercolor white -border 4x0 +append -shave 4x0 -alpha off -strip "$docs/play.png"
