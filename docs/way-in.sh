#!/usr/bin/env bash
# Makes way-in.png: the splash, the consent, the title and the first stage's card. Needs ImageMagick.
set -euo pipefail
docs=$(dirname "$(readlink -f "$0")")
play=${PLAY:-$docs/../play}
scratch=$(mktemp -d)
trap 'rm -r "$scratch"' EXIT
cd "$scratch"

"$play" --headless --seed 1 --data data --script "$docs/way-in.script"
printf 'wait 1.3\npicture 1.png\nquit\n' > splash.script
"$play" --headless --seed 1 --data data --script splash.script
convert ./*.png -resize 75% -bordercolor white -border 4x0 +append -shave 4x0 -alpha off -strip "$docs/way-in.png"
