#!/usr/bin/env bash
# Makes loop.png and toys.png from the gallery's pictures. Needs ImageMagick. Usage: panels.sh [BUILD_FOLDER]
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
build=$(readlink -f "${1:-$docs/../build/release}")
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT

# sheet NAME ENTRY.ACCOUNT...: a row in English, and below it one in Korean.
sheet() {
    local shots=("${@:2}")
    "$build/gallery" --entries "$docs/../gallery/entries" --out "$scratch" --pictures "${shots[@]%.*}"
    (cd "$scratch" && montage "${shots[@]/%/.en.png}" "${shots[@]/%/.ko.png}" -tile "${#shots[@]}x" \
        -geometry 270x480+3+3 -alpha off -strip "PNG24:$docs/$1.png")
}

cmake --build "$build" --target gallery
sheet loop lobby-home.played lobby-stage.new lobby-crazy.new lobby-race.new gameReadyStage.played gameClearStage.new gameFailStage.new
sheet toys gatcha.played carCardpackResult.new invenPlimbo-next.played invenPet.new eventShop.played cubeShop.played rewardSpin.played
