#!/usr/bin/env bash
# Makes yard.png, the README's picture, from the moments that yard.script names. Needs ImageMagick.
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT
cd "$scratch"

"$docs/../play" --headless --scene Yard --seed 1 --script "$docs/yard.script"
convert ./*.png -resize 75% -bordercolor white -border 4x0 +append -shave 4x0 -alpha off -strip "$docs/yard.png"
