#!/usr/bin/env bash
# Makes effects.png from the pictures of tools/effects_sheet.cpp, at the size of the first window. Needs ImageMagick.
# Usage: effects.sh [BUILD_FOLDER]
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
build=$(readlink -f "${1:-$docs/../build/release}")
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT
cd "$scratch"

cmake --build "$build" --target effects_sheet
"$build/effects_sheet"
for first in ./*-1.png; do
    strip=${first%-1.png}
    convert "$strip"-?.png -gravity center -crop 300x330+30-68 +repage +append \
        -gravity northwest -font "$build/package/fonts/Quicksand-Bold.ttf" -pointsize 20 -fill '#1B1F4A' \
        -annotate +8+4 "${strip#*-}" "$strip.miff"
done
montage ./*.miff -tile 3x -geometry +4+4 -alpha off -strip -colors 255 +dither "PNG8:$docs/effects.png"
