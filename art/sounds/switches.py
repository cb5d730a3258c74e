"""The interface: toggle switches, latches, a buzzer and the signal room."""

import numpy as np
from workshop.audio import band, mix

from .foley import burst, clank, glide, hiss, ring, swell, thump


def sounds():
    return {
        "ui_click": (lambda dice: toggle(dice, 1700), -27),
        "ui_click2": (lambda dice: toggle(dice, 1150), -27),
        "ui_open": (opening, -26),
        "ui_close": (closing, -26),
        "click1": (lambda dice: toggle(dice, 1420), -27),
        "close": (latch, -27),
        "ui_error": (buzzer, -24),
        "error1": (refusal, -25),
        "ui_bd_s1": (desk_bell, -25),
        "tut_beep": (morse, -26),
        "tut_text": (teleprinter, -29),
    }


def toggle(dice, pitch):
    """The spring gives way, and a moment later the contact lands."""
    return mix(0.4 * clank(dice, 1.5 * pitch, 0.003), (0.022, mix(clank(dice, pitch, 0.006), 0.7 * thump(190, 0.008))))


def opening(dice):
    return mix(0.7 * toggle(dice, 1000), (0.03, _sliding(dice, 900)), (0.17, 0.5 * clank(dice, 1500, 0.012)))


def closing(dice):
    return mix(_sliding(dice, 600), (0.12, mix(0.7 * clank(dice, 640, 0.012), thump(120, 0.018))))


def latch(dice):
    return mix(0.8 * clank(dice, 820, 0.008), (0.05, 0.6 * thump(160, 0.012)))


def buzzer(_dice):
    return mix(_buzz(0.1, 196), (0.13, _buzz(0.17, 156)))


def refusal(_dice):
    return _buzz(0.14, 174)


def desk_bell(dice):
    overtones = (1, 2.01, 2.76, 4.1)
    return mix(toggle(dice, 1400), (0.03, ring(dice, 784, 0.11, overtones)), (0.13, ring(dice, 1175, 0.16, overtones)))


def morse(_dice):
    marks = ((0, 0.05), (0.09, 0.14), (0.27, 0.05))
    return mix(*((start, swell(np.sin(glide(length, 880, 880)), 0.005, 0.008)) for start, length in marks))


def teleprinter(dice):
    def key():
        return dice.uniform(0.6, 1) * mix(clank(dice, dice.uniform(1300, 1900), 0.005), burst(dice, 200, 700, 0.008))

    return mix(*((0.065 * n + dice.uniform(0, 0.02), key()) for n in range(8)))


def _buzz(seconds, pitch):
    return swell(band(np.tanh(5 * np.sin(glide(seconds, pitch, pitch))), 150, 1500), 0.006, 0.03)


def _sliding(dice, pitch):
    return 0.12 * swell(hiss(dice, 0.14, pitch, 4 * pitch), 0.09, 0.05)
