#!/usr/bin/env bash
# Makes docs/kit.png, the frames and pieces in English and Korean, from the samples here. Needs ImageMagick.
# The single pictures stay in the build folder's kit/.
set -euo pipefail
here=$(dirname "$(readlink -f "$0")")
build=${1:-$here/../../build/release}
samples=(Toast Notice Dialog Reward Sheet Page Ready Result Cover Hud Coach Icons)

cmake --build "$build" --target shoot_kit
rm -rf "$build/kit" && mkdir "$build/kit" && cd "$build/kit"
cp -r "$here/templates" .
{ cat ../package/l10n; sed -nE 's/^(\w+): (.*) \| (.*)/@SAMPLE_\1\t\2\t\3/p' "$here/texts.yaml"; } > l10n
../shoot_kit . "${samples[@]}"

pictures=()
for language in $(head -1 l10n | cut -f2-); do
    for sample in "${samples[@]}"; do pictures+=("$language-$sample.png"); done
done
montage "${pictures[@]}" -tile 6x -geometry 360x640+6+6 -background '#1B1F4A' -depth 8 -strip "$here/../kit.png"
