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


@contextlib.contextmanager
def running(command, **options):
    process = subprocess.Popen(command, **options)
    try:
        yield process
    finally:
        process.terminate()
        process.wait()


def pause():
    time.sleep(0.002)


class Game:
    """One run of the game, whose console goes to a file."""

    def __init__(self, process, folder, environment):
        self.process, self.folder, self.environment = process, folder, environment

    def wait_for(self, text, meanwhile=pause):
        deadline = time.monotonic() + PATIENCE_SECONDS
        while text not in (self.folder / "console").read_text():
            if self.process.poll() is not None or time.monotonic() > deadline:
                raise RuntimeError(f"the game never said '{text}'")
            meanwhile()

    def xdotool(self, *words):
        subprocess.run(["xdotool", *words], env=self.environment, check=True)

    def enter_city(self, is_new):
        def accept_terms():
            self.xdotool("mousemove", *ACCEPT_BUTTON, "click", "1", "sleep", "0.3")

        self.wait_for("time to start", accept_terms if is_new else pause)
        time.sleep(SETTLING_SECONDS)

    def proc(self, name):
        return pathlib.Path(f"/proc/{self.process.pid}/{name}").read_text()

    def status_mib(self, field):
        return int(self.proc("status").split(field + ":")[1].split()[0]) / 1024

    def processor_seconds(self):
        threads = os.listdir(f"/proc/{self.process.pid}/task")
        return sum(int(self.proc(f"task/{thread}/schedstat").split()[0]) for thread in threads) / 1e9

    def watch(self):
        """Mesa notes the frame rate twice a second."""
        time.sleep(WATCHING_SECONDS)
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

        launch = time.monotonic()
        with game_in(folder / "fresh", programs, display) as game:
            game.wait_for("locale language")
            figures["launch_ms"] = 1000 * (time.monotonic() - launch)
            game.enter_city(is_new=True)
            figures["fresh"] = game.watch()

        with game_in(folder / "metropolis", programs, display) as game:
            game.enter_city(is_new=False)
            figures["metropolis"] = game.watch()
            figures["minimised_percent"] = game.minimised_percent()
    return figures
