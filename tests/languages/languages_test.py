#!/usr/bin/env python3
"""Tests that the game's texts are all found, and that every language translates each of them."""

import re
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools/languages"))
from gather_keys import CONTEXT_END, QUOTED, ROOT, gather_keys, keys_in_source, template, unquoted

ENTRY = re.compile(r'(^#,.*fuzzy.*\n(?:#.*\n)*)?^(?:msgctxt (".*")\n)?msgid ((?:".*"\n)+)msgstr ((?:".*"\n?)+)',
                   re.MULTILINE)


def offered_languages():
    header = (ROOT / "src/base/language.hpp").read_text(encoding="utf-8")
    return [code for code in QUOTED.findall(re.search(r"supportedLanguages\{.*?\}", header, re.DOTALL)[0])
            if code != "en"]


def translations(code):
    """As the game reads them: a fuzzy entry is no translation."""
    text = (ROOT / f"resources/lang/{code}.po").read_text(encoding="utf-8")
    return {(context and unquoted(context) + CONTEXT_END) + unquoted(key): unquoted(translation)
            for fuzzy, context, key, translation in ENTRY.findall(text) if not fuzzy}


class Gathering(unittest.TestCase):
    def test_finds_keys_and_nothing_else(self):
        cases = [
            ('ui.translate("a  \\"B\\"\\n" "c", "value");', ['a  "B"\nc']),
            ('translate(mode == "easy" ? "yes" : "no")', ["yes", "no"]),
            ('translate(nameOf("r1")); // translate("old")', []),
            ('f(1\'000, \'"\'); msgbox(ui, "title", "text"); g("name");', ["title", "text"]),
            ('yesNoBox(ui, {.title = "sure?", .name = "box", .message = translate("why") + "\\n"});', ["sure?", "why"]),
            ('// translatable\nconstexpr Row rows[] = {{"one", "%"}, {"two"}};\nauto icon = "star";', ["one", "two"]),
            ('// translatable\nText f() { if (a) { return "one"; } return "two"; }\nText g() { return "x"; }',
             ["one", "two"]),
            ('translate({"water", "by boat"}); // translatable\nRow rows[] = {{"air"}, {TextKey{"sea", "by boat"}}};',
             ["by boat\4water", "air", "by boat\4sea"]),
            ('translate(\n    {"air", "by plane"}, "value")', ["by plane\4air"]),
        ]
        for source, keys in cases:
            with self.subTest(source):
                self.assertEqual(list(keys_in_source(source)), keys)


class Translations(unittest.TestCase):
    maxDiff = None

    @classmethod
    def setUpClass(cls):
        cls.keys = gather_keys()
        cls.tables = {code: translations(code) for code in offered_languages()}

    def expect_no_key(self, is_faulty):
        for code, table in self.tables.items():
            with self.subTest(code):
                self.assertEqual([key for key in self.keys if is_faulty(key, table.get(key, ""))], [])

    def test_every_key_is_translated(self):
        self.expect_no_key(lambda key, text: not text)

    def test_placeholders_are_kept(self):
        self.expect_no_key(lambda key, text: text and text.count("<>") != key.count("<>"))

    def test_the_files_are_as_the_target_languages_leaves_them(self):
        with tempfile.NamedTemporaryFile("w", suffix=".pot", encoding="utf-8") as gathered:
            gathered.write(template(self.keys))
            gathered.flush()
            for code in self.tables:
                with self.subTest(code):
                    file = ROOT / f"resources/lang/{code}.po"
                    merge = ["msgmerge", "--quiet", "--no-wrap", "--no-location", file, gathered.name]
                    merged = subprocess.run(merge, check=True, capture_output=True, text=True, encoding="utf-8").stdout
                    self.assertEqual(file.read_text(encoding="utf-8").splitlines(), merged.splitlines())

    def test_letters_beyond_a_to_z_are_in_their_final_case(self):
        def is_miscased(key, text):
            letters = "".join(letter for letter in text if not letter.isascii())
            english = key.rpartition(CONTEXT_END)[2]
            return letters != (letters.upper() if english == english.upper() else letters.lower())

        self.expect_no_key(is_miscased)


if __name__ == "__main__":
    unittest.main()
