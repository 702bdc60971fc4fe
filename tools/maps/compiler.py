"""From a chapter's file to its maps: lay out, check, then dress."""

from dataclasses import dataclass

from tables.source import ContentError

from . import rules
from .course import Course
from .decoration import Decoration
from .land import Land
from .pen import lay_out
from .route import route_of
from .text import map_text


@dataclass
class Map:
    course: Course
    land: Land
    decoration: Decoration
    route: dict
    text: str


def compile_chapter(chapter):
    """A mistake in one stage does not keep those of the others from being named."""
    maps, mistakes, taught = [], [], set()
    for stage in sorted(chapter.stages, key=lambda stage: stage.id):
        try:
            course = lay_out(stage)
            known, taught = taught, taught.union(*(span.stroke.ideas for span in course.main.spans))
            rules.check(stage, course, known)
            land = Land(stage, course)
            decoration = Decoration(stage, course, land)
            text = map_text(stage, course, land, decoration)
            maps.append(Map(course, land, decoration, route_of(stage, course), text))
        except ContentError as error:
            mistakes.append(str(error))
    if mistakes:
        raise ContentError("\n".join(mistakes))
    return maps
