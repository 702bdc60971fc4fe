"""Holds the sources against the program: the server's built-in balance, and the keys of code and templates."""

import re

NO_KEYS = {"@EVENT", "@UI_DYN_NOTI_"}  # marks an event's mail; begins the social notices, of which there are none yet

# Comments and characters are matched too, so that a quote inside one is not taken for the start of a string.
_TOKEN = re.compile(r"""//[^\n]*|/\*.*?\*/|'(?:\\.|[^'\\\n])'|"((?:\\.|[^"\\\n])*)\"""", re.DOTALL)


def balance_mistakes(build, printed):
    """`printed` is the output of balance_facts."""
    facts = {}
    for line in printed.splitlines():
        fact, value = line.split("\t")
        if fact == "text":
            yield from expression_mistakes(build, value, f"{build.content / 'texts'}: the server's catalogues")
        else:
            facts[fact] = value

    for fact, (value, node) in build.claims.items():
        if (theirs := facts.pop(fact, "nothing")) != value:
            yield f"{node.place}: {fact}: '{value}' here, but '{theirs}' in the server's balance"
    for fact, theirs in facts.items():
        yield f"{build.content / 'tables'}: {fact}: missing here, but '{theirs}' in the server's balance"


def key_mistakes(build, *folders):
    files = (path for folder in folders for kind in ("h", "cpp", "yaml") for path in folder.rglob(f"*.{kind}"))
    for path in sorted(files):
        code = path.read_text(encoding="utf-8")
        for token in _TOKEN.finditer(code) if '"@' in code else ():
            if token[1] and re.match("@[A-Za-z]", token[1]) and token[1] not in NO_KEYS:
                line = code.count("\n", 0, token.start()) + 1
                yield from expression_mistakes(build, token[1], f"{path}:{line}")


def expression_mistakes(build, expression, place):
    """Of a key, a key with arguments ("@KEY|1|@OTHER"), or several of them joined by "|||"."""
    texts = build.texts.texts
    for line in expression.split("|||"):
        key, *arguments = parts = line.split("|")
        for part in parts:
            if part.startswith("@") and not _exists(part, texts):
                yield f"{place}: there is no text for '{part}'"

        # A bare key is formatted by its caller, and a last "|" has the rest appended.
        if key in texts and arguments and arguments[-1]:
            wanted = max((int(number) + 1 for number in texts[key].places), default=0)
            if wanted != len(arguments):
                yield f"{place}: '{key}' takes {wanted} arguments, not {len(arguments)}"


def _exists(key, texts):
    """A key that is yet to be filled in ("@QSV_C{0}", "@CLOUD_$(what)") needs at least one text that begins like it."""
    start, *gap = re.split("[{$]", key, maxsplit=1)
    return any(known.startswith(start) for known in texts) if gap else key in texts
