#!/usr/bin/python3 -B
"""Makes world.md and its pictures: each chapter, and how often its stages are cleared. Run it after a
chapter is done; it takes a few seconds a chapter. Needs ImageMagick."""

import os
import re
import shutil
import subprocess
import sys
import tempfile
from pathlib import Path

DOCS = Path(__file__).resolve().parent
TOP, OUT = DOCS.parent, DOCS / "world"
ROUTES = Path(os.environ.get("ROUTES", TOP / "build/release/routes"))
DRIVE = os.environ.get("DRIVE", TOP / "tools/drive")

sys.path.insert(0, str(TOP / "tools"))
from tables.measurements import read_measurements, read_routes

# The moment that shows a chapter best: a stage, and seconds from the start of its count. A chapter without one gets its
# breather, the fifth stage, which passes the landmark.
MOMENTS = {1: (8, 14), 2: (15, 29.4), 3: (25, 12.5), 4: (36, 22), 5: (49, 20), 6: (55, 5.75), 7: (62, 18),
           10: (100, 18), 11: (106, 36), 12: (115, 14), 13: (128, 12), 14: (136, 36), 15: (145, 12), 16: (158, 20),
           17: (165, 38), 18: (175, 12), 19: (188, 48), 20: (199, 48)}
BREATHER, USUAL_SECOND = 5, 12
WITHOUT_COUNTERS = "540x600+0+140"  # of a picture's 540 x 960

TOLERANCE = 10  # points of the clear rate, either way
STAGE, POINT = 4, 2.2  # the size of one stage and one point in the plot
LEFT, ABOVE, BETWEEN = 42, 56, 24


def chapters():
    """The number, name and idea of each that has stages, from the comment that opens its file."""
    for path in sorted((TOP / "content/maps").glob("chapter*.yaml")):
        source = path.read_text(encoding="utf-8")
        if re.search(r"^stages:", source, re.MULTILINE):
            opening = " ".join(re.match(r"(#.*\n)*", source)[0].replace("#", " ").split())
            found = re.match(r"(.+?): (.+?\.)(?= |$)", opening)
            if not found:
                sys.exit(f"{path} does not begin with '# NAME: IDEA.'")
            name, idea = found.groups()
            yield int(path.stem[-2:]), name, idea[0].upper() + idea[1:]


def photograph(chapter, scratch):
    stage, second = MOMENTS.get(chapter, (chapter * 10 - 10 + BREATHER, USUAL_SECOND))
    subprocess.run([DRIVE, "--pictures", "--out", scratch, "--every", str(second), str(stage)], check=True)
    # The first is taken as the count begins.
    subprocess.run(["convert", scratch / f"{stage:03}-002.png", "-crop", WITHOUT_COUNTERS, "+repage", "-strip",
                    "-quality", "84", OUT / f"chapter{chapter:02}.jpg"], check=True)


def plot(left, title, chapters):
    """The stages from left to right: each target's band, and the share of runs that its driver clears."""
    routes = read_routes(ROUTES)
    measured = read_measurements(TOP / "content", routes)
    yield f'<text x="{left}" y="24" font-size="15" font-weight="bold">{title}</text>'
    x = left
    for number, stages in enumerate(chapters, 1):
        width = len(stages) * STAGE
        yield box(x, width, 100, 0, "#f4fbff" if number % 2 else "#e9f6fe")
        yield f'<text x="{x + width / 2:g}" y="{y(0) + 15:g}" text-anchor="middle">{number}</text>'
        for stage in stages:
            if route := routes.get(stage):
                target = route["target"]
                yield box(x, STAGE, min(target + TOLERANCE, 100), target - TOLERANCE, "#a9dda0")
                yield box(x, STAGE, target + 0.4, target - 0.4, "#3f9a4a")
                if found := measured.get((stage, route["targetDriver"])):
                    rate = 100 * found.cleared / found.runs
                    colour = "#4636c8" if abs(rate - target) <= TOLERANCE else "#d81e5b"
                    yield f'<circle cx="{x + STAGE / 2:g}" cy="{y(rate):g}" r="2" fill="{colour}"/>'
            x += STAGE


def box(x, width, highest, lowest, colour):
    return (f'<rect x="{x}" y="{y(highest):g}" width="{width}" height="{y(lowest) - y(highest):g}" fill="{colour}" '
            'shape-rendering="crispEdges"/>')


def y(rate):
    return ABOVE + (100 - rate) * POINT


def clear_rates():
    adventure = [range(first, first + 10) for first in range(1, 201, 10)]
    crazy = [range(first, first + 4) for first in range(20011, 20111, 10)]
    beside = LEFT + 200 * STAGE + BETWEEN
    scale = [f'<text x="{LEFT - 6}" y="{y(rate) + 4:g}" text-anchor="end">{rate}%</text>' for rate in range(0, 101, 25)]
    return "\n".join([
        f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {beside + 40 * STAGE + 16} {y(0) + 26:g}" '
        'font-family="Quicksand, sans-serif" font-size="11" fill="#20203a">',
        '<rect width="100%" height="100%" fill="#dff3fd"/>', *scale,
        f'<text x="{LEFT}" y="42">A dot is a stage, red if over {TOLERANCE} points from its target, the line.</text>',
        *plot(LEFT, "Runs that the casual driver clears, by chapter", adventure),
        *plot(beside, "Crazy: the keen one", crazy), "</svg>\n"])


def main():
    (OUT / "routes").mkdir(parents=True, exist_ok=True)
    page = ["# The world\n"]
    with tempfile.TemporaryDirectory() as scratch:
        for number, name, idea in chapters():
            photograph(number, Path(scratch))
            sheet = f"routes/chapter{number:02}.svg"
            shutil.copyfile(ROUTES / Path(sheet).name, OUT / sheet)
            page.append(f'## {number}. {name}\n\n{idea}\n\n<img src="world/chapter{number:02}.jpg" width="300" '
                        f'alt="{name}">\n<img src="world/{sheet}" width="600" alt="Its ten routes from above">\n')
    subprocess.run(["montage", *sorted(OUT.glob("chapter*.jpg")), "-resize", "160x", "-tile", "10x", "-geometry", "+0+0",
                    "-strip", "-quality", "84", DOCS / "world.jpg"], check=True)
    (OUT / "clear-rates.svg").write_text(clear_rates(), encoding="utf-8")
    page.insert(1, "![How many runs clear each stage, against its target](world/clear-rates.svg)\n")
    (DOCS / "world.md").write_text("\n".join(page), encoding="utf-8")


main()
