#!/usr/bin/env python3
"""Checks that every file under src/ includes only its own layer and those that src/CMakeLists.txt has it use."""

import re
import sys
from pathlib import Path

SOURCES = Path(__file__).resolve().parent.parent / "src"
LAYER = re.compile(r"^add_layer\((\w+)\s+(\S+)([^)]*)\)", re.MULTILINE)
INCLUDE = re.compile(r'\s*#\s*include\s*"([^"]+)"')


def read_layers():
    """Each layer's folder, with the folders that it may include."""
    folders, uses = {}, {}
    for target, folder, rest in LAYER.findall((SOURCES / "CMakeLists.txt").read_text(encoding="utf-8")):
        folders[target] = folder
        uses[target] = rest.partition("USES")[2].partition("PRIVATELY")[0].split()

    def reach(target):
        return {folders[target]}.union(*(reach(used) for used in uses[target] if used in folders))

    return {folders[target]: reach(target) for target in folders}


def layer_of(path, layers):
    """The innermost, since a layer may lie in another's folder."""
    return max((layer for layer in layers if path.startswith(layer + "/")), key=len, default=None)


def faults():
    layers = read_layers()
    for file in sorted(SOURCES.rglob("*.[ch]pp")):
        name = file.relative_to(SOURCES).as_posix()
        layer = layer_of(name, layers)
        if layer is None:
            yield f"src/{name}: lies in no layer"
            continue
        for number, line in enumerate(file.read_text(encoding="utf-8").splitlines(), start=1):
            include = INCLUDE.match(line)
            if include and layer_of(include[1], layers) not in layers[layer]:
                yield f'src/{name}:{number}: {layer} may not include "{include[1]}"'


if __name__ == "__main__":
    sys.exit("\n".join(faults()) or None)
