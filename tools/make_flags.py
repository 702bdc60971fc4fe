"""make_flags.py FONT FOLDER: the flags of the emoji font as pictures, named by their countries' codes ("kr.png")."""

import sys
from pathlib import Path

from fontTools.ttLib import TTFont

INDICATOR_A = 0x1F1E6  # a flag is the ligature of two of these letters


def flags(font):
    letters = {font.getBestCmap()[INDICATOR_A + place]: chr(ord("a") + place) for place in range(26)}
    pictures = font["CBDT"].strikeData[0]
    for lookup in font["GSUB"].table.LookupList.Lookup:
        for table in lookup.SubTable:
            for first, ligatures in getattr(table, "ligatures", {}).items():
                for ligature in ligatures:
                    code = [letters.get(glyph) for glyph in (first, *ligature.Component)]
                    if len(code) == 2 and all(code):
                        yield "".join(code), pictures[ligature.LigGlyph].imageData


for country, picture in flags(TTFont(sys.argv[1])):
    Path(sys.argv[2], country + ".png").write_bytes(picture)
