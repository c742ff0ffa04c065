#!/usr/bin/env python3
"""Builds the release preset, measures every figure of docs/performance.md, and prints them as Markdown.

It needs Xvfb and xdotool. --no-build measures the programs as they are.
"""
import json
import os
import pathlib
import statistics
import subprocess
import sys
import tempfile

sys.dont_write_bytecode = True
import real_game

ROOT = pathlib.Path(__file__).resolve().parent.parent
BIN = ROOT / "build/release/bin"

TIMED = "panning/45|cars|recalculat|saveCity|buildOnSlowDisk|loadCity|Tool|cityList|chessReply"
# Much of their slowest frames is spent on textures, so these are drawn for real.
DRAWN = "panning/45|statistics|catalogue|cityMap"
GROWTH = ["anHourOfPlay", "fiftyVisits", "aHundredCatalogues"]
# The allocator's free lists and the game's bounded logs move a little either way.
NO_GROWTH_MIB = 1


def start_benchmarks(pattern, **variables):
    command = [BIN / "brindlemark-bench", f"--benchmark_filter={pattern}", "--benchmark_format=json",
               "--benchmark_min_time=0.1"]
    return subprocess.Popen(command, stdout=subprocess.PIPE, env=os.environ | variables)


def results_of(process):
    """Each benchmark's record, by its name and arguments."""
    output, _ = process.communicate()
    if process.returncode != 0:
        sys.exit(f"{process.args[1]} failed")
    results = {}
    for record in json.loads(output)["benchmarks"]:
        if record.get("error_occurred"):
            sys.exit(f"{record['name']}: {record['error_message']}")
        results[record["name"].split("/iterations")[0]] = record
    return results


def row(what, limit, value, unit, note=""):
    digits = 0 if value >= 100 or isinstance(value, int) else 1 if value >= 2 else 2
    verdict = "" if limit is None else "met" if value <= limit else f"**missed by {value - limit:.{digits}f} {unit}**"
    most = "" if limit is None else f"{limit} {unit}"
    print(f"| {what} | {most} | {value:.{digits}f} {unit} | {'; '.join(filter(None, [verdict, note]))} |")


def print_table(bench, drawn, real):
    def slowest(prefix, counters):
        """The largest of some counters among some benchmarks, and where it was found."""
        return max((value, f"{name.removesuffix('/real_time')} {key}")
                   for name, record in (bench | drawn).items() if prefix in name
                   for key, value in record.items() if key in counters or (not counters and key.endswith("_ms")))

    def slowest_row(what, limit, prefix, *counters):
        value, where = slowest(prefix, counters)
        row(what, limit, value, "ms", "slowest: " + where.removesuffix("_ms").removesuffix(" real_time"))

    print("| what | at most | measured | |\n|---|---:|---:|---|")
    pan = bench["panning/45"]
    row("a frame, panning at zoom 0.45 with traffic and a recalculation: median", 2, pan["median_ms"], "ms")
    row("the same: 99th percentile", 6, pan["p99_ms"], "ms")
    row("the same: worst", 16, pan["worst_ms"], "ms", f"{pan['worst_wall_ms']:.1f} ms by the wall clock")
    row("draw calls in such a frame", 100, int(pan["draw_calls"]), "")
    row("the same, anywhere, with every kind of building strewn over the pages", 100,
        int(bench["scatteredPages"]["draw_calls"]), "")
    cars = max(bench["cars/45"], bench["cars/85"], key=lambda record: record["cpu_time"])
    row("5,000 cars, per frame", 0.5, cars["cpu_time"], "ms", f"{cars['cars']:,.0f} cars")
    row("a whole recalculation", 40, bench["simulationPass/recalculateAtOnce"]["cpu_time"], "ms")
    row("a frame's share of it", 2, bench["recalculationInFrames"]["slowest_frame_ms"], "ms")
    row("an immediate save", 16, bench["saveCity/toDisk"]["cpu_time"], "ms",
        f"{bench['saveCity/withUpload']['cpu_time']:.1f} ms with an upload")
    row("confirming a building, with flushes of 30 ms: worst frame by the wall clock", 16,
        bench["buildOnSlowDisk"]["worst_wall_ms"], "ms")
    row("a load", 50, bench["loadCity"]["cpu_time"], "ms")
    launches = real["launches_ms"]
    row("from launch to a playable new city, beyond the fixed waits", 500, statistics.median(launches), "ms",
        f"the median of {len(launches)}, of which the slowest took {max(launches):.0f} ms")
    row("resident memory beside textures and the GL driver, metropolis", 150, bench["ownMemory"]["resident_mib"], "MiB")
    for city, what, limit in [("fresh", "new city", 450), ("metropolis", "metropolis", 850)]:
        row(f"the process at its peak, {what}, software GL", limit, real[city]["peak_mib"], "MiB",
            f"{real[city]['resident_mib']:.0f} MiB before any overlay")
    for name, what in zip(GROWTH, ["an hour of play", "50 visits", "100 openings of the catalogue"]):
        growth = bench[name]
        row(f"growth of resident memory over {what}", NO_GROWTH_MIB, growth["resident_growth_mib"], "MiB",
            f"heap {growth['heap_growth_mib']:+.1f} MiB, textures {growth['texture_growth_mib']:+.1f} MiB")
    row("processor use while minimised", 1, real["minimised_percent"], "%")
    slowest_row("a tool's tap", 16, "Tool", "tap_ms")
    slowest_row("a block of 1,000 tiles", 16, "Tool", "block_ms")
    slowest_row("a tool's commit", 16, "Tool", "commit_ms")
    row("a first look at a district, software GL: worst frame", None, drawn["panning/45"]["worst_ms"], "ms")
    slowest_row("a tab of the statistics, software GL", 50, "statistics")
    row("the city map, software GL: worst frame", None, drawn["cityMap"]["worst_ms"], "ms")
    catalogue = drawn["catalogue"]
    row("opening the catalogue's longest list, software GL: worst frame", 16, catalogue["opening_ms"], "ms",
        f"{catalogue['reopening_ms']:.1f} ms when opened again")
    row("scrolling through it, software GL: worst frame", 16, catalogue["worst_ms"], "ms")
    slowest_row("a leaderboard of 100,000 cities", 50, "cityList", "real_time")
    slowest_row("a reply at chess", None, "chessReply", "real_time")
    row("frame rate with software GL at 1280 x 720, new city", None, real["fresh"]["fps"], "a second")
    row("the same, metropolis", None, real["metropolis"]["fps"], "a second")


def print_machine(load):
    lines = pathlib.Path("/proc/cpuinfo").read_text().splitlines()
    processor = next((line.split(":")[1].strip() for line in lines if line.startswith("model name")), "unknown")
    print(f"\nMachine: {processor}, {os.cpu_count()} cores, no graphics card used; load average {load:.1f} at the start.")


def main():
    if "--no-build" not in sys.argv:
        for command in (["--preset", "release"],
                        ["--build", "--preset", "release", "--target", "brindlemark", "brindlemark-bench"]):
            subprocess.run(["cmake", *command], cwd=ROOT, stdout=sys.stderr, check=True)
    load = os.getloadavg()[0]

    bench = results_of(start_benchmarks(TIMED))
    drawn = results_of(start_benchmarks(DRAWN, GALLIUM_NOOP="0"))
    # These count bytes and not time, so they may run side by side.
    growing = [start_benchmarks(name, GALLIUM_NOOP="0") for name in GROWTH]
    growing += [start_benchmarks("ownMemory"), start_benchmarks("scatteredPages")]
    for process in growing:
        bench |= results_of(process)
    with tempfile.TemporaryDirectory() as folder:
        real = real_game.measure(BIN, pathlib.Path(folder))

    print_table(bench, drawn, real)
    print_machine(load)


if __name__ == "__main__":
    main()
