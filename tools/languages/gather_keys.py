#!/usr/bin/env python3
"""Finds the English texts that the game translates, and writes them as a gettext template.

A text in the sources is a key when it is given to one of KEY_ARGUMENTS or KEY_FIELDS, or when it stands anywhere in
the statement or function that follows a "// translatable" line. The buildings' display names are keys too. A key is the
English text; a second meaning of it, as in translate({"water", "by boat"}), is "by boat", CONTEXT_END and the text.
"""

import json
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
BUILDINGS = "resources/data/buildings.json"

# The functions and records that are given keys, and at which of their arguments.
KEY_ARGUMENTS = {"translate": {0}, "msgbox": {0, 1, 2}, "refuse": {1}, "WarningRule": {0}, "CannotPlay": {0}}
# The fields of the dialogs' options that hold keys.
KEY_FIELDS = {".title", ".message", ".button"}
MARK = "// translatable"
CONTEXT_END = "\4"  # as in gettext's own tables

TOKEN = re.compile(r"""
    //[^\n]* | /\*.*?\*/            # a comment
  | (?:TextKey|(?<=translate\()\s*){\s*"[^"]*"\s*,\s*"[^"]*"\s*}    # a text with its meaning
  | (?:"(?:\\.|[^"\\\n])*"\s*)+     # a text, perhaps in several pieces
  | \d[\w'.]* | '(?:\\.|[^'\\])+'   # a number or a character
  | \.?\w+ | [=!]= | \S
""", re.DOTALL | re.VERBOSE)
QUOTED = re.compile(r'"((?:\\.|[^"\\])*)"')
OPENING, CLOSING = set("([{"), set(")]}")


def unquoted(pieces):
    """The text that a run of quoted pieces stands for; C++ and gettext write them alike."""
    return json.loads('"' + "".join(QUOTED.findall(pieces)) + '"')


def quoted(text):
    return json.dumps(text, ensure_ascii=False)


def keys_in_token(token):
    if token.startswith('"'):
        text = unquoted(token)
        return [text] if re.search("[A-Za-z]", text) else []
    return [CONTEXT_END.join(reversed(QUOTED.findall(token)))] if len(token) > 1 and token.endswith("}") else []


def with_depth(tokens):
    """Each token with the number of brackets round it, as far as the bracket that encloses them all."""
    depth = 0
    for token in tokens:
        depth -= token in CLOSING
        if depth < 0:
            return
        yield token, depth
        depth += token in OPENING


def arguments(tokens, wanted):
    """The tokens of some items of a list, less those that are compared with or handed on to another function."""
    position, previous = 0, ""
    for token, depth in with_depth(tokens):
        if depth == 0 and token in (",", ";"):
            position += 1
        elif depth == 0 and position in wanted and previous not in ("==", "!="):
            yield token
        if position > max(wanted):
            return
        previous = token


def statement(tokens):
    for token, depth in with_depth(tokens):
        if depth == 0 and token in (";", "}"):
            return
        yield token


def keys_in_source(source):
    tokens = TOKEN.findall(source)
    for i, (token, following) in enumerate(zip(tokens, tokens[1:])):
        if token == MARK:
            found = statement(tokens[i + 1:])
        elif following in OPENING and token.lstrip(".") in KEY_ARGUMENTS:
            found = arguments(tokens[i + 2:], KEY_ARGUMENTS[token.lstrip(".")])
        elif following == "=" and token in KEY_FIELDS:
            found = arguments(tokens[i + 2:], {0})
        else:
            continue
        yield from (key for piece in found for key in keys_in_token(piece))


def gather_keys():
    """Every key, with the first file that uses it."""
    keys = {}
    for path in sorted((ROOT / "src").rglob("*.[ch]pp")):
        for key in keys_in_source(path.read_text(encoding="utf-8")):
            keys.setdefault(key, path.relative_to(ROOT).as_posix())
    names = {row["displayName"] for row in json.loads((ROOT / BUILDINGS).read_text(encoding="utf-8"))}
    # A kind that is called as something else in the game is gets an entry of its own.
    return keys | {f"building{CONTEXT_END}{name}" if name in keys else name: BUILDINGS for name in names}


def template(keys):
    """Sorted by their texts, so that moving a source file moves no entry of a translation."""
    entries = ['msgid ""\nmsgstr "Content-Type: text/plain; charset=UTF-8\\n"\n']
    for text, context, file in sorted((*key.rpartition(CONTEXT_END)[::-2], file) for key, file in keys.items()):
        meaning = f"msgctxt {quoted(context)}\n" if context else ""
        entries.append(f'#: {file}\n{meaning}msgid {quoted(text)}\nmsgstr ""\n')
    return "\n".join(entries)


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit("usage: gather_keys.py TEMPLATE.pot")
    Path(sys.argv[1]).write_text(template(gather_keys()), encoding="utf-8")
