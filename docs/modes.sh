#!/usr/bin/env bash
# Makes crazy.png and race.png: each mode from its island to its prize. Needs ImageMagick. Usage: modes.sh [BUILD_FOLDER]
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
build=$(readlink -f "${1:-$docs/../build/release}")
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT

panel() {  # ENTRY of the gallery
    "$build/gallery" --entries "$docs/../gallery/entries" --out "$scratch" --pictures "$1"
    row+=("$scratch/$1.played.en.png")
}
moment() {  # SECONDS MAP
    local out=$scratch/$2
    "$build/drive" --pictures --out "$out" --every "$@"
    row+=("$out"/*-002.png)  # the first is taken as the count begins
}
finish() {  # NAME
    convert "${row[@]}" -resize 50% -bordercolor white -border 3x0 +append -shave 3x0 -alpha off -strip +dither -colors 255 \
        "PNG8:$docs/$1.png"
}

cmake --build "$build" --target gallery drive

row=()
panel lobby-crazy
panel gameLoadingCrazy
moment 6 20091
moment 14 20063
moment 24 20101
panel crazyRewardView
finish crazy

row=()
panel lobby-race
panel gameLoadingRace5
moment 3 30001
moment 22.5 31004
moment 27 30005
panel gameClearRace5
finish race
