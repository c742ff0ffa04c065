"""Measures what only the real process can show, on an X server of its own with software GL."""
import contextlib
import os
import pathlib
import statistics
import subprocess
import time

# Where things lie in a window of 1280 x 720.
ACCEPT_BUTTON = (800, 493)
SKIP_TUTORIAL = (1067, 680)
CLOSE_BUTTON = (1201, 31)
# The menu of sub-categories takes a click of its own.
CATALOGUE_TABS = [(82 + 124 * tab, 110) for tab in range(10) for _ in range(2)]
STATISTICS_TABS = [(103 + 153 * tab, 89) for tab in range(8)]
# Each overlay with the clicks that open it, and those within it.
TOUR = [("addbuilding", [(80, 673)], CATALOGUE_TABS + [(640, 31), CLOSE_BUTTON]),
        ("citystats", [(960, 673)], STATISTICS_TABS + [CLOSE_BUTTON]),
        ("citymap", [(1120, 673), (1120, 353)], [])]
# The game makes room for a title bar, and stands in the middle.
SCREEN = "1280x760x24"
TOP = 20
CLICK_SECONDS = 1
SETTLING_SECONDS = 4
WATCHING_SECONDS = 4
PATIENCE_SECONDS = 60
LAUNCHES = 3
# What a new player waits for by design. With --debug the splash is short, which leaves less time to work unseen.
FIXED_WAITS_MS = {"splash fading in": 500, "splash": 1000, "terms closing": 300, "splash fading out": 600,
                  "landscape notice": 1150, "loading bar of 129 frames": 2150, "zooming in": 750}


@contextlib.contextmanager
def running(command, **options):
    process = subprocess.Popen(command, **options)
    try:
        yield process
    finally:
        process.terminate()
        process.wait()


class Game:
    """One run of the game, whose console goes to a file."""

    def __init__(self, process, folder, environment):
        self.process, self.folder, self.environment = process, folder, environment

    def wait_for(self, text):
        deadline = time.monotonic() + PATIENCE_SECONDS
        while text not in (self.folder / "console").read_text():
            if self.process.poll() is not None or time.monotonic() > deadline:
                raise RuntimeError(f"the game never said '{text}'")
            time.sleep(0.002)

    def xdotool(self, *words):
        subprocess.run(["xdotool", *map(str, words)], env=self.environment, check=True)

    def point_at(self, x, y):
        self.xdotool("mousemove", x, y + TOP)

    def accept_terms(self):
        """Clicks from the moment that they are made, until long after they must have heard it."""
        self.point_at(*ACCEPT_BUTTON)
        self.wait_for("debug build")
        self.xdotool("click", "--repeat", "80", "--delay", "15", "1")

    def enter_city(self):
        self.wait_for("ready to play")

    def click(self, *points):
        for point in points:
            self.point_at(*point)
            self.xdotool("click", 1)
            time.sleep(CLICK_SECONDS)

    def proc(self, name):
        return pathlib.Path(f"/proc/{self.process.pid}/{name}").read_text()

    def status_mib(self, field):
        return int(self.proc("status").split(field + ":")[1].split()[0]) / 1024

    def processor_seconds(self):
        threads = os.listdir(f"/proc/{self.process.pid}/task")
        return sum(int(self.proc(f"task/{thread}/schedstat").split()[0]) for thread in threads) / 1e9

    def watch(self):
        """Mesa notes the frame rate twice a second."""
        time.sleep(SETTLING_SECONDS + WATCHING_SECONDS)
        rates = [float(line) for line in (self.folder / "fps").read_text().split()]
        return {"fps": statistics.median(rates[-2 * WATCHING_SECONDS:]),
                "resident_mib": self.status_mib("VmRSS")}

    def peak_mib_after_tour(self):
        for overlay, opening, within in TOUR:
            self.click(*opening)
            self.wait_for("showing " + overlay)
            self.click(*within)
        time.sleep(SETTLING_SECONDS)  # The city map is drawn over many frames.
        self.xdotool("key", "Escape")
        time.sleep(SETTLING_SECONDS)
        return self.status_mib("VmHWM")

    def minimised_percent(self):
        self.xdotool("search", "--onlyvisible", "--name", "Brindlemark", "windowunmap")
        time.sleep(2)  # for the save
        before = self.processor_seconds()
        time.sleep(WATCHING_SECONDS)
        return 100 * (self.processor_seconds() - before) / WATCHING_SECONDS


@contextlib.contextmanager
def game_in(folder, programs, display):
    folder.mkdir(exist_ok=True)
    environment = os.environ | {
        "DISPLAY": display, "SDL_VIDEODRIVER": "x11", "SDL_AUDIODRIVER": "dummy", "LIBGL_ALWAYS_SOFTWARE": "1",
        "GALLIUM_HUD": "fps", "GALLIUM_HUD_VISIBLE": "false", "GALLIUM_HUD_DUMP_DIR": str(folder)}
    command = [programs / "brindlemark", "--debug", "--size", "1280x720", "--data-dir", folder]
    with open(folder / "console", "w") as console:
        with running(command, env=environment, stdout=console, stderr=console) as process:
            yield Game(process, folder, environment)


def measure(programs, folder):
    figures = {}
    subprocess.run([programs / "brindlemark-bench", "--write-city", folder / "metropolis"], check=True)

    server = ["Xvfb", "-displayfd", "1", "-screen", "0", SCREEN, "-noreset"]
    with running(server, stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True) as xvfb:
        display = ":" + xvfb.stdout.readline().strip()

        figures["launches_ms"] = []
        for number in range(1, LAUNCHES + 1):
            launch = time.monotonic()
            with game_in(folder / f"fresh{number}", programs, display) as game:
                game.accept_terms()
                game.enter_city()
                figures["launches_ms"].append(1000 * (time.monotonic() - launch) - sum(FIXED_WAITS_MS.values()))
                if number == LAUNCHES:
                    figures["fresh"] = game.watch()
                    game.click(SKIP_TUTORIAL)
                    time.sleep(SETTLING_SECONDS)
                    figures["fresh"]["peak_mib"] = game.peak_mib_after_tour()

        with game_in(folder / "metropolis", programs, display) as game:
            game.enter_city()
            figures["metropolis"] = game.watch()
            figures["metropolis"]["peak_mib"] = game.peak_mib_after_tour()
            figures["minimised_percent"] = game.minimised_percent()
    return figures
