"""Measures what only the real process can show, on an X server of its own with software GL."""
import contextlib
import os
import pathlib
import statistics
import subprocess
import time

ACCEPT_BUTTON = ["800", "493"]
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
        subprocess.run(["xdotool", *words], env=self.environment, check=True)

    def accept_terms(self):
        """Clicks from the moment that they are made, until long after they must have heard it."""
        self.xdotool("mousemove", *ACCEPT_BUTTON)
        self.wait_for("debug build")
        self.xdotool("click", "--repeat", "80", "--delay", "15", "1")

    def enter_city(self):
        self.wait_for("ready to play")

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
                "resident_mib": self.status_mib("VmRSS"), "peak_mib": self.status_mib("VmHWM")}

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

    server = ["Xvfb", "-displayfd", "1", "-screen", "0", "1280x720x24", "-noreset"]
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

        with game_in(folder / "metropolis", programs, display) as game:
            game.enter_city()
            figures["metropolis"] = game.watch()
            figures["minimised_percent"] = game.minimised_percent()
    return figures
