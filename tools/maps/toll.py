"""How quick each chapter is, and what ends its runs: its own new things, or others."""

from collections import Counter

from tables.adventure import stages_of
from tables.source import load

SHOWN = 5  # causes


def toll(content, routes, measured, driver):
    """The lines of a table."""
    adventure = load(content / "tables/adventure.yaml")
    yield "chapter  taps a second  deaths  its own  most"
    first = 1
    for number in range(1, len(adventure.field("chapters").list()) + 1):
        ids = range(first, first := first + len(stages_of(adventure, number)))
        runs = [(routes[id_]["new"], measured[id_, driver]) for id_ in ids if (id_, driver) in measured]
        if not runs:
            continue
        causes, own = Counter(), 0
        for new, run in runs:
            causes.update(run.causes)
            own += sum(count for cause, count in run.causes.items() if cause in new)
        taps = sum(run.taps_a_second for _, run in runs) / len(runs)
        most = ", ".join(f"{cause} {count}" for cause, count in causes.most_common(SHOWN))
        yield f"{number:7}{taps:15.2f}{causes.total():8}{own / max(causes.total(), 1):9.0%}  {most}"
