"""The gallery names every kind of mistake, on panels that are made wrong on purpose."""

import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

ENTRIES = Path(__file__).parents[2] / "gallery" / "entries"


def sheet(children="", component="PlainPanel: ", more=""):
    return f"base: UI/Frames/Sheet\n{more}\ncomponents: {{{component}}}\nchildren: {{{children}}}"


def label(fields, name="Word", at="0"):
    return f"Body/{name}: {{position: {at}, components: {{Label: {{{fields}}}}}}}, "


def button(name="Press", at="0", fields="onClick: OnClick_Close"):
    return f"Body/{name}: {{base: UI/Button, position: {at}, with: {{{fields}}}}}, "


# The panel's template, and what the report must say of it.
WRONG = {
    "frameless": ("components: {DrawPanel: , PlainPanel: }\nchildren: {Card: }", "a template without a frame"),
    "default": (sheet(component="PanelCredits: "), "btnSkip is a default widget"),
    "model": (sheet(component="PlainPanel: , TouchArea: {forwardTo: 'template:NoSuch'}"), "no template 'NoSuch'"),
    "log": (sheet(component="PlainPanel: {misspelt: 1}"), "in the log: content/templates/Wrong/log.yaml"),
    "text": (sheet(label("key: '@NO_SUCH'")), "no text has the key '@NO_SUCH'"),
    "sprite": (sheet("Body/Icon: {components: {Sprite: {sprite: NoSuch}}}"), "no sprite 'NoSuch'"),
    "picture": (sheet("Body/Photo: {components: {Picture: }}"), "Photo has no picture"),
    "key": (sheet(label("text: '@RAW_KEY'")), "Word shows a raw @RAW_KEY"),
    "placeholder": (sheet(label("text: '{0}'")), "Word shows a raw {0}"),
    "letter": (sheet(label("text: '\U00013000'")), "Word has letters that no font has"),
    "words": (sheet(label("text: Hello there")), "Word has words but no key"),
    "tiny": (sheet(label("text: '1 2 3 4 5 6 7 8', size: [90, 50]")), "Word has text of size"),
    "broken": (sheet(label("text: '123456789012', size: [90, 0]")), "Word is broken inside a word"),
    "cut": (sheet("Body/Clip: {components: {DrawPanel: {size: 60, clips: true}}, "
                  "children: {Word: {components: {Label: {text: '12345'}}}}}"), "Word is cut off"),
    "over": (sheet(label("text: '123'") + label("text: '456'", "Other", "[20, 10, 0]")), "Other lies over the text"),
    "off": (sheet(button(at="[500, 0, 0]")), "Press is off the screen"),
    "small": (sheet(button(fields="onClick: OnClick_Close, size: [200, 90]")), "Press is only 200 × 90"),
    "overlap": (sheet(button() + button("Other", "[300, 0, 0]")), "Other overlaps the button"),
    "covered": (sheet(button() + "Body/Lid: {components: {Widget: , TouchArea: }}"), "Press is covered at its middle"),
    "silent": (sheet(button(fields="")), "Press calls nobody"),
    "misspelt": (sheet(button(fields="onClick: OnClick_Clsoe")), "calls 'OnClick_Clsoe', but nobody has"),
    "listed": (sheet("Body/List: {base: UI/ScrollView, children: {Toy: {components: {MeshRenderer: }}}}"),
               "Toy is a model inside a list"),
    "stuck": (sheet(label("", "lblMessage") + "Body/widBlock: {components: {Widget: }}, " +
                    button("btnOk") + button("btnYes") + button("btnNo"), "CommonErrorPanel: "),
              "neither a button, Escape nor time closes it"),
    "shy": (sheet(label("", "lblMessage"), "CommonNotificationGame: "), "does not open"),
}


class Gallery(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        shutil.copytree(ENTRIES, self.folder / "entries")
        (self.folder / "content/templates/Wrong").mkdir(parents=True)

    def add(self, name, template, more=""):
        (self.folder / f"content/templates/Wrong/{name}.yaml").write_text(template)
        with open(self.folder / "entries/wrong.yaml", "a") as entries:
            print(f"{name}: {{panel: Wrong/{name}, from: login, only: new, why: test, steps: [open Wrong/{name}], {more}}}",
                  file=entries)

    def report(self, *names):
        options = [word for name in ("entries", "content", "out") for word in (f"--{name}", self.folder / name)]
        run = subprocess.run([os.environ["GALLERY"], *options, *names], capture_output=True, text=True)
        self.assertEqual(run.returncode, 1 if run.stdout else 0, run.stderr)
        self.assertEqual((self.folder / "out/report.txt").read_text(), run.stdout)
        return run.stdout.splitlines()

    def test_each_mistake_is_named_with_its_panel(self):
        for name, (template, _) in WRONG.items():
            self.add(name, template)
        self.add("right", sheet(button() + label("key: '@KIT_Ok'", at="[0, 300, 0]")))
        self.add("blocking", sheet(), "leave: [key escape, do block normal]")
        lines = self.report(*WRONG, "right", "blocking")

        for name, (_, words) in WRONG.items():
            with self.subTest(name):
                self.assertIn(words, "\n".join(line for line in lines if line.split()[0].rstrip(":") == name))
        self.assertIn("blocking (new, ko): leaves a block screen up", lines)
        self.assertEqual([line for line in lines if line.startswith("right")], [])

    def test_a_panel_needs_an_entry_that_can_be_reached(self):
        (self.folder / "entries/loading.yaml").write_text("lost: {from: nowhere}")
        lines = self.report("lost")
        self.assertIn("CommonLoadingPanel: a panel class without an entry", lines)
        self.assertIn("commonLoading: a panel without an entry", lines)
        self.assertIn("lost: no way leads to it: see its `from` and `only`", lines)
