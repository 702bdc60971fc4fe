#!/usr/bin/env bash
# Makes play.webp: four stages side by side, as the driver plays them. Needs ImageMagick.
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
drive=${DRIVE:-$docs/../tools/drive}
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT

rate=12  # frames a second
length=50

films=()
film() {  # STAGE SECOND: where it begins, from the start of the count
    local out=$scratch/$1
    "$drive" --pictures --out "$out" --every "$(awk "BEGIN { print 1 / $rate }")" "$1"
    find "$out" -name '*.png' | sort -V | sed -n "$(($2 * rate + 1)),$(($2 * rate + length))p" >"$out.txt"
    films+=("$out.txt")
}
film 5 24    # a meadow, with a Fever
film 62 12   # a factory
film 100 14  # over lava
film 158 10  # at the fair

paste "${films[@]}" | while read -r -a row; do
    convert "${row[@]}" -resize 40% -bordercolor white -border 3x0 +append +repage -shave 3x0 +repage -alpha off \
        "$scratch/$(basename "${row[0]}")"
done
convert -delay "1x$rate" -loop 0 "$scratch"/*.png -quality 45 -define webp:method=6 -strip "$docs/play.webp"
