"""A chapter's routes from above, as one SVG sheet. They lie as on the screen: the far side is up."""

from collections import defaultdict
from html import escape

from .course import BOX, COIN, HEART, OBSTACLE, SIGN, TREAT

COLUMNS, WIDTH, HEIGHT, MARGIN, TITLE = 5, 400, 560, 16, 56
SQUARE = 1.04  # wide, so that no seam shows
DOTS = {COIN: ("#ffd23c", 0.4), TREAT: ("#ff9a3c", 0.4), HEART: ("#ff5a8a", 0.8), BOX: ("#3cc8ff", 0.8),
        OBSTACLE: ("#d81e5b", 0.9), SIGN: ("#ffffff", 0.6)}
SIGN_DOTS = {"CheckPoint": ("#18c0a0", 1.1), "StartPoint": ("#20a020", 1.8), "EndPoint": ("#20203a", 1.8)}


def sheet(maps):
    rows = -(-len(maps) // COLUMNS)
    panels = [f'<g transform="translate({index % COLUMNS * WIDTH} {index // COLUMNS * HEIGHT})">{_panel(each)}</g>'
              for index, each in enumerate(maps)]
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{COLUMNS * WIDTH}" height="{rows * HEIGHT}" '
            'font-family="Quicksand, sans-serif" fill="#20203a">\n<rect width="100%" height="100%" fill="#dff3fd"/>\n'
            + "\n".join(panels) + "\n</svg>\n")


def _panel(compiled):
    route, course, land = compiled.route, compiled.course, compiled.land
    across, down = zip(*(((z - x) * 0.7071, (x + z) * 0.7071) for x, z in [*land.plots, *course.floors]))
    scale = min((WIDTH - 2 * MARGIN) / (max(across) - min(across)),
                (HEIGHT - TITLE - 2 * MARGIN) / (max(down) - min(down)), 14)
    left = WIDTH / 2 - (max(across) + min(across)) / 2 * scale
    top = (HEIGHT + TITLE) / 2 - (max(down) + min(down)) / 2 * scale

    lighter = 24 / max(5, *(block.pose.y for block in course.floors.values()))  # for each block of height
    marks = defaultdict(list)  # by colour and width: one path each, since a chapter has ten thousand marks
    for cell, plot in land.plots.items():
        marks[f"hsl(100,45%,{78 + lighter / 2 * plot.height:g}%)", SQUARE].append(cell)
    marks["#7fae6a", 0.6] = [_spot(thing) for thing in compiled.decoration.things]
    for cell, block in course.floors.items():
        marks[f"hsl(248,65%,{50 + lighter * block.pose.y:g}%)", SQUARE].append(cell)
    for thing in course.things:
        if thing.code in DOTS and not thing.for_show:
            special = [dot for name, dot in SIGN_DOTS.items() if name in thing.template]
            marks[(special or [DOTS[thing.code]])[0]].append(_spot(thing))
    if course.boss:
        marks["#d81e5b", 2.4].append(_spot(course.boss))
    facts = f"{route['length']} blocks, {len(course.main.cues)} taps, {route['coins']} coins"
    return (f'<text x="{MARGIN}" y="32" font-size="24" font-weight="bold">{route["id"]} {escape(route["name"])}</text>'
            f'<text x="{MARGIN}" y="54" font-size="17">{facts}</text>'
            f'<g transform="translate({left:.1f} {top:.1f}) scale({scale:.2f}) matrix(-.7071 .7071 .7071 .7071 0 0)">'
            + "".join(_path(places, *style) for style, places in marks.items()) + "</g>")


def _spot(thing):
    return thing.pose.x, thing.pose.z


def _path(places, colour, width):
    """Squares that touch are one line, and a dot is a line without length."""
    lines = []
    for x, z in sorted(places):
        if width == SQUARE and lines and lines[-1][0] == x and lines[-1][2] == z - 1:
            lines[-1][2] = z
        else:
            lines.append([x, z, z])
    cap = "square" if width == SQUARE else "round"
    drawn = "".join(f"M{round(x, 1):g} {round(start, 1):g}v{end - start:g}" for x, start, end in lines)
    return f'<path stroke="{colour}" stroke-width="{width}" stroke-linecap="{cap}" d="{drawn}"/>'
