"""A chapter's routes from above, as one SVG sheet. They lie as on the screen: the far side is up."""

from html import escape

from .course import BOX, COIN, HEART, OBSTACLE, SIGN, TREAT

COLUMNS, WIDTH, HEIGHT, MARGIN, TITLE = 5, 400, 560, 16, 44
DOTS = {COIN: ("#ffd23c", 0.2), TREAT: ("#ff9a3c", 0.2), HEART: ("#ff5a8a", 0.4), BOX: ("#3cc8ff", 0.4),
        OBSTACLE: ("#d81e5b", 0.45), SIGN: ("#ffffff", 0.3)}
SIGN_DOTS = {"CheckPoint": ("#18c0a0", 0.55), "StartPoint": ("#20a020", 0.9), "EndPoint": ("#20203a", 0.9)}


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

    lighter = 30 / max(5, *(block.pose.y for block in course.floors.values()))  # for each block of height
    shapes = [_square(cell, f"hsl(100,45%,{78 + lighter / 2 * plot.height:g}%)") for cell, plot in land.plots.items()]
    shapes += [_dot(thing.pose, "#7fae6a", 0.3) for thing in compiled.decoration.things]
    shapes += [_square(cell, f"hsl(248,65%,{58 + lighter * block.pose.y:g}%)") for cell, block in course.floors.items()]
    for thing in course.things:
        if thing.code in DOTS and not thing.for_show:
            special = [dot for name, dot in SIGN_DOTS.items() if name in thing.template]
            shapes.append(_dot(thing.pose, *(special or [DOTS[thing.code]])[0]))
    if course.boss:
        shapes.append(_dot(course.boss.pose, "#d81e5b", 1.2))
    facts = f"{route['length']} blocks, {len(course.main.cues)} taps, {route['coins']} coins"
    return (f'<text x="{MARGIN}" y="26" font-size="19" font-weight="bold">{route["id"]} {escape(route["name"])}</text>'
            f'<text x="{MARGIN}" y="44" font-size="14">{facts}</text>'
            f'<g transform="translate({left:.1f} {top:.1f}) scale({scale:.2f}) matrix(-.7071 .7071 .7071 .7071 0 0)">'
            + "".join(shapes) + "</g>")


def _square(cell, colour):
    return f'<rect x="{cell[0] - 0.5}" y="{cell[1] - 0.5}" width="1.04" height="1.04" fill="{colour}"/>'


def _dot(pose, colour, radius):
    return f'<circle cx="{pose.x:.2f}" cy="{pose.z:.2f}" r="{radius}" fill="{colour}"/>'
