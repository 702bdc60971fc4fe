"""Reads all sources, in the order in which they refer to one another."""

from . import economy, modes, source
from .adventure import Adventure
from .build import Build
from .rewards import Rewards
from .skills import Skills
from .units import Cars, Pets


def compile_content(content, routes=None):
    build = Build(content, routes)
    rewards, skills = Rewards(build), Skills(build)
    Cars(build, rewards, skills).read()
    Pets(build, rewards, skills).read()
    all_stars = Adventure(build, rewards, modes.read_play(build, skills)).read()
    modes.read_crazy(build, rewards, all_stars)
    modes.read_races(build, rewards)
    economy.read_economy(build, rewards)
    economy.read_quests(build, rewards, all_stars)
    economy.read_events(build)
    for path in sorted((build.content / "texts").rglob("*.yaml")):
        build.texts.read(source.load(path))
    return build
