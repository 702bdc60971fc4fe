"""What adventure.yaml expects a stage to hold: the guide for its map, and the stand-in until there is one."""

MEASURES = "seconds turns coins"


def par_of(adventure, chapter, place):
    """Rises through a chapter and falls back a little at the start of the next."""
    par = adventure.field("par").fields("first last withinChapter")
    chapters, places = len(adventure.field("chapters").list(least=2)), len(adventure.field("missions").list()) + 1
    within = par.withinChapter.number(0, 1)
    progress = within * (place - 1) / (places - 1) + (1 - within) * (chapter - 1) / (chapters - 1)
    first, last = (vars(end.fields(MEASURES)) for end in (par.first, par.last))
    return {name: round(first[name].integer() * (1 - progress) + last[name].integer() * progress) for name in first}
