"""The picture of an island, as the lobby's camera sees it."""

import re

LOWEST_ROW = -14  # at the bottom of the view


def marks(picture, lowest=LOWEST_ROW):
    """(text, line, column to the right on the screen, row upwards) of each mark. The picture's middle is the view's."""
    found = [(match, line, row) for row, (text, line) in enumerate(reversed(picture.lines()), lowest)
             for match in re.finditer(r"\S+", text)]
    starts = [match.start() for match, _, _ in found]
    middle = (min(starts) + max(starts)) // 4 * 2
    middle += (starts[0] - middle - 2 * lowest) % 4
    for match, line, row in found:
        line.require((match.start() - middle - 2 * row) % 4 == 0,
                     f"{match[0]}: marks begin four letters apart, and two aside from those of the next line")
        yield match[0], line, (match.start() - middle) // 2, row
