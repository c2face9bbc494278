"""
Pictures of goods, in the light of the cast.
Run: blender -b -P goods.py -- [NAME...] [size=440] [samples=160] [threads=5] [to=FOLDER]
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import studio
from clay import *
from studio import *

GOLD, LIGHT_GOLD = "#F7B52C", "#FFE07A"
MIDDLE = studio.FRAME * (studio.EYES - 0.5) - studio.SUNK


def stand(turn=-38, above=24, size=1.0):
    """What is made inside stands in the middle of the picture and is seen from the front left and from above."""
    return joint(turn, above, 0, (0, 0, MIDDLE), (0, 0, 0), size)


def gold_bars():
    """Three bars, the third on top."""
    metal, edge = paint(GOLD, 0.3, 0.35, 0.16), paint(LIGHT_GOLD, 0.28, 0.3, 0.2)
    with stand(-34, 26, 1.08):
        for x, y, z, spin in ((-0.72, 0, -0.42, 0), (0.72, 0, -0.42, 0), (0.02, 0, 0.32, 0)):
            with joint(turn=spin, at=(x, y, z)):
                sides = [(0.62, -0.34), (0.47, 0.34)]
                corners = [(sx * w, sy * (w + 0.62), h) for w, h in sides for sx, sy in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
                faces = [[3, 2, 1, 0], [4, 5, 6, 7]] + [[i, (i + 1) % 4, 4 + (i + 1) % 4, 4 + i] for i in range(4)]
                thing(corners, faces, metal, bevel=0.035, edge=edge)
                block((0, 0, 0.345), (0.25, 0.76, 0.03), metal, bevel=0.02, edge=edge)


def fuel():
    """A cell of four cups in a cage."""
    steel, bright = paint("#AAB2C6", 0.32, 0.75), paint("#DDE4F2", 0.3, 0.7)
    with stand(0, 18, 0.94):
        for end in (-1, 1):
            lathe([(0, end * 1.72), (0.72, end * 1.72), (0.84, end * 1.6), (0.84, end * 1.24), (0.72, end * 1.16), (0, end * 1.16)][::end],
                  steel, 24, edge=bright, bevel=0.03)
        lathe([(0, 2.02), (0.34, 2.02), (0.42, 1.94), (0.42, 1.7), (0, 1.7)][::-1], steel, 20, edge=bright, bevel=0.03)
        for k in range(4):
            z = -0.87 + 0.58 * k
            lathe([(0, z - 0.25), (0.58, z - 0.25), (0.62, z - 0.2), (0.62, z + 0.2), (0.58, z + 0.25), (0, z + 0.25)],
                  paint("#36D98A", 0.25, 0, 0.55), 28, bevel=0.02)
        for k in range(1, 4):
            ring = [(0.74 * math.sin(a), 0.74 * math.cos(a), -1.16 + 0.58 * k) for a in np.linspace(0, math.tau, 33)]
            rod(ring, 0.05, steel, 6)
        for k in range(8):
            a = math.tau * (k + 0.5) / 8
            rod([(0.74 * math.sin(a), 0.74 * math.cos(a), -1.2), (0.74 * math.sin(a), 0.74 * math.cos(a), 1.2)], 0.055, steel, 6)


def lampglass():
    """A crystal that has grown tall, and its young."""
    with stand(0, 12, 1.04):
        for x, y, lean, tall, wide, hue in ((0, 0.1, 0, 3.3, 0.44, "#49A9E8"), (-0.62, 0.1, -24, 2.3, 0.3, "#3C97DC"),
                                            (0.66, 0.0, 30, 1.75, 0.3, "#62BDF4"), (-0.62, -0.42, -56, 1.35, 0.24, "#5AB6F0"),
                                            (0.12, -0.62, 8, 0.95, 0.27, "#3C97DC"), (0.72, -0.5, 66, 1.15, 0.25, "#74C8F8")):
            with joint(tilt=lean, at=(x * 0.75, y, -1.55)):
                lathe([(0, -0.1), (wide * 0.72, 0), (wide, tall * 0.2), (wide * 0.94, tall * 0.72), (0, tall)],
                      paint(hue, 0.12, 0.1, 0.22), 6, bevel=0.008, edge=paint("#A8E0FF", 0.1, 0, 0.3))


def chest(body, lid, trim, shine):
    """A strong box with four posts and a lamp for a lock."""
    wood, top = paint(body, 0.5, 0.05), paint(lid, 0.4, 0.15)
    metal, edge = paint(trim, 0.3, 0.3, 0.12), paint(shine, 0.28, 0.3, 0.2)
    with stand(-32, 22, 1.0):
        block((0, 0, -0.5), (1.42, 0.92, 0.72), wood, bevel=0.05, edge=top)
        for x in (-0.74, 0.74):
            block((x, -0.93, -0.52), (0.36, 0.04, 0.38), paint("#151A28", 0.6), bevel=0.02, edge=top)
        block((0, 0, 0.27), (1.44, 0.95, 0.045), edge, bevel=0.02)
        corners = [(sx * w, sy * d, z) for w, d, z in ((1.44, 0.95, 0.32), (1.44, 0.95, 0.52), (1.1, 0.6, 0.98))
                   for sx, sy in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
        faces = [[3, 2, 1, 0], [8, 9, 10, 11]] + [[r * 4 + i, r * 4 + (i + 1) % 4, r * 4 + 4 + (i + 1) % 4, r * 4 + 4 + i]
                                                 for r in (0, 1) for i in range(4)]
        thing(corners, faces, top, bevel=0.04, edge=paint("#8A96B4", 0.3, 0.5))
        block((0, 0, 1.0), (0.62, 0.13, 0.06), metal, bevel=0.03, edge=edge)
        for sx in (-1, 1):
            for sy in (-1, 1):
                block((sx * 1.42, sy * 0.92, -0.42), (0.2, 0.2, 0.9), metal, bevel=0.07, edge=edge)
        block((0, -0.99, 0.12), (0.34, 0.09, 0.36), metal, bevel=0.05, edge=edge)
        block((0, -1.08, 0.08), (0.15, 0.05, 0.15), paint(shine, 0.2, 0, 3), bevel=0.03)


def chest_gold():
    chest("#4A5068", "#6A7088", "#F2AE2A", "#FFE28A")


def chest_silver():
    chest("#7485AC", "#8D9DC2", "#1E93D6", "#9FE0FF")


GOODS = {maker.__name__.replace("_", "-"): maker for maker in (gold_bars, fuel, lampglass, chest_gold, chest_silver)}

if __name__ == "__main__":
    words = sys.argv[sys.argv.index("--") + 1:]
    options = dict(word.split("=") for word in words if "=" in word)
    for name in [word for word in words if "=" not in word] or GOODS:
        studio.clear()
        GOODS[name]()
        studio.shoot(os.path.join(os.path.abspath(options.get("to", ".")), name + ".webp"),
                     *(int(options.get(key, usual)) for key, usual in (("size", 440), ("samples", 160), ("threads", 5))))
