#!/usr/bin/env python3
"""Checks that every file under src/ includes only its own layer and those listed before it."""

import re
import sys
from pathlib import Path

LAYERS = [
    "base",
    "engine/system", "engine/audio", "engine/display",
    "city/catalogue", "city/state", "city/world", "city/simulation", "city/online", "city/storage", "city/actions",
    "view/ui", "view/render", "view/vehicles", "view/scene", "view/overlays", "view/minigame",
    "app",
]

# The rules of the city run without a window or a sound card.
CLOSED_TO_CITY = {"engine/audio", "engine/display"}

INCLUDE = re.compile(r'\s*#\s*include\s*"([^"]+)"')


def layer_of(path):
    if ".." in path.split("/"):
        return None
    return next((layer for layer in LAYERS if path.startswith(layer + "/")), None)


def may_include(layer, other):
    if other is None or (layer.startswith("city/") and other in CLOSED_TO_CITY):
        return False
    return LAYERS.index(other) <= LAYERS.index(layer)


def faults_in(source_root):
    for file in sorted(source_root.rglob("*.[ch]pp")):
        name = file.relative_to(source_root).as_posix()
        layer = layer_of(name)
        if layer is None:
            yield f"src/{name}: lies in no layer"
            continue
        for number, line in enumerate(file.read_text(encoding="utf-8").splitlines(), start=1):
            include = INCLUDE.match(line)
            if include and not may_include(layer, layer_of(include[1])):
                yield f'src/{name}:{number}: {layer} may not include "{include[1]}"'


if __name__ == "__main__":
    faults = list(faults_in(Path(__file__).resolve().parent.parent / "src"))
    sys.exit("\n".join(faults) or None)
