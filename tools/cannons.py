#!/usr/bin/env python3
"""Draws the cannons and the wings: one skin a line, made of shared parts. content/drawn/gun-*.svg, wing-*.svg.

A cannon points up, and its hub lies in (0, 0). A wing is the left one; it has an upper and a lower part, which beat by
themselves, and the shoulder of both lies in (0, 0).
"""
import math
import pathlib

DRAWN = pathlib.Path(__file__).resolve().parent.parent / "content/drawn"

# Each colour has a dark, a middle and a light shade, and one for the outline.
GOLD = "C96A00 FFC52E FFF3A8 7A3A00".split()
GREEN = "1E8A1B 59CF3A D6FFA0 0F5210".split()
VIOLET = "6A30CB A466F6 EBD2FF 3B1580".split()
BLUE = "1767C4 46AEFA C6EEFF 0B3778".split()
RED = "B01E2E FA5A4E FFC9BD 6B0C1A".split()
STEEL = "6B7F9E C3D2E6 FFFFFF 2B3B5C".split()
PEARL = "9DB0E0 E8EEFF FFFFFF 3B4A86".split()
NIGHT = "1A1F4A 3A4490 8EA0F0 0C0F2E".split()
SEA = "0B6E7E 1FC0BE B6FFF0 053F52".split()


def both(drawing):
    return f'<g>{drawing}</g><g transform="scale(-1 1)">{drawing}</g>'


def metal(name, c):
    """The gradient of a shining tube: light from the left, a glint of the water on the right."""
    dark, middle, light, _ = c
    return (f'<linearGradient id="{name}" x2="1" y2="0"><stop stop-color="#{dark}"/><stop offset=".14" stop-color="#{middle}"/><stop offset=".3" stop-color="#{light}"/>'
            f'<stop offset=".42" stop-color="#{middle}"/><stop offset=".8" stop-color="#{dark}"/><stop offset=".93" stop-color="#{middle}"/><stop offset="1" stop-color="#{dark}"/></linearGradient>')


def ball(name, c):
    dark, middle, light, _ = c
    return f'<radialGradient id="{name}" cx=".36" cy=".28" r=".85"><stop stop-color="#{light}"/><stop offset=".5" stop-color="#{middle}"/><stop offset="1" stop-color="#{dark}"/></radialGradient>'


def fall(name, c):
    dark, middle, light, _ = c
    return f'<linearGradient id="{name}" x2="0" y2="1"><stop stop-color="#{light}"/><stop offset=".45" stop-color="#{middle}"/><stop offset="1" stop-color="#{dark}"/></linearGradient>'


# The ornaments at both sides of a cannon; only the left ones are drawn here.
SIDES = {
    "fin": ["M-38 10C-92 6-98-52-66-102C-60-74-48-58-36-48Z"],
    "leaf": ["M-34 14C-86 22-108-12-98-54C-70-46-44-34-32-12Z", "M-34-10C-78-18-88-58-72-98C-50-80-34-58-28-34Z"],
    "curl": ["M-34 12C-84 22-112-20-92-58C-82-76-58-70-60-54C-62-42-76-46-74-54C-86-38-66-16-32-18Z", "M-30-26C-60-40-70-76-48-104C-52-80-38-62-22-54Z"],
    "blade": ["M-36 16C-70 20-100 4-106-34C-80-24-52-28-30-24Z", "M-30-18C-66-30-80-70-70-118C-52-92-36-74-22-60Z"],
    "scroll": ["M-32 14C-76 26-106-2-94-36C-86-58-54-52-58-32C-60-20-76-24-72-34C-84-18-60 0-32-8Z", "M-30-22C-54-30-60-56-52-78C-44-62-34-52-24-48Z"],
    "horn": ["M-32 12C-88 14-112-40-94-108C-84-70-62-42-30-32Z"],
    "feather": ["M-34 16C-76 30-106 18-108-8C-84-4-56-8-32-14Z", "M-34 0C-78 6-108-20-104-50C-80-34-54-28-30-30Z", "M-32-18C-70-22-96-56-86-92C-66-66-46-54-26-48Z"],
    "insect": ["M-30 8C-70 40-110 30-108 6C-106-14-66-18-30-8Z", "M-28-14C-74-22-112-62-96-88C-78-102-46-66-26-34Z"],
    "prong": ["M-30 8C-74 6-92-40-78-92L-86-92L-70-126L-54-92L-62-92C-66-62-52-40-26-34Z"],
}

# The outline of each tube, and the height and half width of its rings.
TUBES = {
    "classic": ("M-50 8C-54-48-36-80-33-144H33C36-80 54-48 50 8Z", [(-92, 42)]),
    "belly": ("M-48 8C-74-30-66-78-32-96C-30-112-28-126-28-144H28C28-126 30-112 32-96C66-78 74-30 48 8Z", [(-100, 34)]),
    "long": ("M-44 8C-50-40-34-62-30-90V-146H30V-90C34-62 50-40 44 8Z", [(-74, 38), (-104, 33)]),
    "twin": ("M-50 8C-54-30-50-60-50-144H-8V-96H8V-144H50C50-60 54-30 50 8Z", [(-74, 52)]),
}

EMBLEMS = {
    "sun": "M0-17L5-9L14-12L12-3L19 3L11 7L11 16L2 13L-5 18L-8 10L-17 8L-13 0L-17-8L-8-9Z",
    "star": "M0-18L5.3-6L18-5.2L8.4 3.2L11.4 16L0 9.2L-11.4 16L-8.4 3.2L-18-5.2L-5.3-6Z",
    "drop": "M0-19C9-6 14 0 13 7A13 12 0 0 1-13 7C-14 0-9-6 0-19Z",
    "leaf": "M-14 14C-18-6-2-18 16-16C18 2 6 16-10 11Z",
    "wave": "M-17 9C-17-10 0-18 13-9C6-9 3-3 7 2C11 6 16 5 18 2C17 12 7 16-17 9Z",
    "gem": "M-10-13H10L18-3L0 17L-18-3Z",
    "shield": "M0-18C6-14 11-12 16-12C17 4 10 13 0 18C-10 13-17 4-16-12C-11-12-6-14 0-18Z",
    "crown": "M-17 12L-19-10L-9-2L0-16L9-2L19-10L17 12Z",
    "trident": "M-3 18V6C-14 5-18-2-17-13L-12-8L-8-14C-9-6-8-3-3-2V-13L0-19L3-13V-2C8-3 9-6 8-14L12-8L17-13C18-2 14 5 3 6V18Z",
    "coin": "M0-18A18 18 0 1 0 .1-18ZM-6-6H6V6H-6Z",
}


def ring(y, w, fill, edge, h=18):
    return f'<path d="M{-w} {y}Q0 {y + 9} {w} {y}L{w + 1} {y + h}Q0 {y + h + 9} {-w - 1} {y + h}Z" fill="url(#{fill})" stroke="#{edge}" stroke-width="5" stroke-linejoin="round"/>'


def pearls(count, y, w):
    """A coronet of pearls: the higher the rank, the more pearls."""
    drawing = ""
    for i in range(count):
        x = 0 if count == 1 else -w + 2 * w * i / (count - 1)
        sag = 8 * (1 - (x / max(w, 1)) ** 2)
        drawing += f'<circle cx="{x:.1f}" cy="{y + sag:.1f}" r="5.5" fill="#FFFDF0" stroke="#7A5A20" stroke-width="2"/><circle cx="{x - 1.6:.1f}" cy="{y + sag - 1.8:.1f}" r="1.6" fill="#FFFFFF"/>'
    return drawing


def gun(number, body, trim, side, tube, emblem, rank=0, sides=None, stripes=None, glow="FFF3B0"):
    edge = body[3]
    shape, rings = TUBES[tube]
    sides = sides or body
    opacity = ' fill-opacity=".82"' if side == "insect" else ""
    fins = "".join(f'<path d="{d}" fill="url(#side)"{opacity} stroke="#{sides[3]}" stroke-width="6" stroke-linejoin="round"/>' for d in SIDES[side])
    veins = "" if side in ("curl", "scroll", "prong") else "".join(f'<path d="{d}" fill="none" stroke="#FFFFFF" stroke-width="3" stroke-opacity=".6" transform="translate(-9 -3) scale(.72 .7)"/>' for d in SIDES[side])
    muzzles = [(-29, 25), (29, 25)] if tube == "twin" else [(0, 50 if tube != "long" else 44)]
    out = [f'<svg xmlns="http://www.w3.org/2000/svg" width="220" height="260" viewBox="-110 -203 220 260">',
           metal("tube", body), metal("trim", trim), ball("hub", trim), ball("inner", body), fall("side", sides), ball("light", ["FFFFFF", glow, "FFFFFF", "0"]),
           f'<clipPath id="cut"><path d="{shape}"/></clipPath>', both(fins + veins),
           f'<path d="{shape}" fill="url(#tube)" stroke="#{edge}" stroke-width="7" stroke-linejoin="round"/>']
    if stripes:
        out.append(f'<g clip-path="url(#cut)" fill="#{stripes}" fill-opacity=".92">' + "".join(f'<path d="M-80 {y}Q0 {y + 16} 80 {y}V{y + 15}Q0 {y + 31}-80 {y + 15}Z"/>' for y in (-140, -62, -28)) + "</g>")
    # The glint along the tube.
    out.append(f'<path d="M-24-134C-24-104-30-84-32-56" fill="none" stroke="#FFFFFF" stroke-width="9" stroke-linecap="round" stroke-opacity=".85"/><path d="M-35-40V-30" stroke="#FFFFFF" stroke-width="8" stroke-linecap="round" stroke-opacity=".7"/>')
    for y, w in rings:
        out.append(ring(y, w, "trim", trim[3]))
    if rank:
        out.append(pearls(rank + 1, rings[0][0] - 4, rings[0][1] - 6))
    for x, w in muzzles:
        out.append(f'<rect x="{x - w}" y="-188" width="{2 * w}" height="46" rx="21" fill="url(#tube)" stroke="#{edge}" stroke-width="7"/>'
                   f'<rect x="{x - w + 6}" y="-156" width="{2 * w - 12}" height="9" rx="4.5" fill="url(#trim)"/>'
                   f'<ellipse cx="{x}" cy="-183" rx="{w - 11}" ry="11" fill="#{edge}"/><ellipse cx="{x}" cy="-180" rx="{max(w - 22, 5)}" ry="5" fill="#{glow}" fill-opacity=".5"/>'
                   f'<path d="M{x - w + 14}-168V-162" stroke="#FFFFFF" stroke-width="8" stroke-linecap="round" stroke-opacity=".9"/>')
    out += [f'<circle cy="4" r="42" fill="url(#inner)" stroke="#{edge}" stroke-width="7"/>',
            f'<circle cy="4" r="28" fill="url(#hub)" stroke="#{trim[3]}" stroke-width="5"/>',
            f'<path d="{EMBLEMS[emblem]}" transform="translate(0 4)" fill="#FFFFFF" fill-rule="evenodd" stroke="#{trim[3]}" stroke-width="2.5" stroke-linejoin="round"/>',
            '<path d="M-31-12A36 36 0 0 1-8-30" fill="none" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round" stroke-opacity=".85"/>', "</svg>"]
    (DRAWN / f"gun-{number}.svg").write_text("\n".join(out) + "\n")


gun(1, GOLD, RED, "fin", "classic", "sun")
gun(2, GREEN, GOLD, "leaf", "belly", "leaf")
gun(3, VIOLET, SEA, "curl", "classic", "wave", glow="D8FFF8")
gun(4, BLUE, GOLD, "blade", "long", "drop", glow="D8F6FF")
gun(11, GREEN, STEEL, "scroll", "classic", "shield", 1)
gun(12, VIOLET, STEEL, "scroll", "belly", "shield", 2)
gun(13, BLUE, STEEL, "scroll", "long", "star", 3)
gun(14, GOLD, BLUE, "blade", "belly", "star", 4)
gun(15, GREEN, GOLD, "blade", "long", "gem", 5)
gun(16, VIOLET, GOLD, "horn", "classic", "gem", 6)
gun(17, BLUE, GOLD, "horn", "belly", "crown", 7)
gun(18, GOLD, RED, "feather", "belly", "crown", 8, sides=RED)
gun(19, SEA, GOLD, "prong", "long", "trident", 8, sides=GOLD, glow="C8FFF4")
gun(100, GOLD, SEA, "prong", "twin", "gem", sides=SEA, glow="B6FFF0")
gun(108, RED, GOLD, "horn", "belly", "crown", sides=GOLD, glow="FFE08A")
gun(109, PEARL, VIOLET, "feather", "belly", "shield", sides=PEARL, glow="EBD2FF")
gun(110, GOLD, NIGHT, "insect", "twin", "star", sides=PEARL, stripes="1B1E3C")
gun(111, RED, GOLD, "scroll", "belly", "coin", sides=GOLD, glow="FFDC3F")
gun(113, BLUE, STEEL, "prong", "twin", "star", sides=STEEL, glow="C8F6FF")


def crystal(name, c):
    """Three crystals that have grown together."""
    dark, middle, light, edge = c
    points = [("M-22 34L-34 4L-24-12L-8-2L-6 34Z", "M-34 4L-22 10L-8-2M-22 10V34"), ("M22 34L34 8L26-6L10 2L8 34Z", "M34 8L22 13L10 2M22 13V34"), ("M-15 36L-18-16L0-42L18-16L15 36Z", "M-18-16L-3-8L18-16M-3-8L-2 36")]
    shape = "".join(f'<path d="{d}" fill="url(#glass)" stroke="#{edge}" stroke-width="5" stroke-linejoin="round"/><path d="{line}" fill="none" stroke="#{light}" stroke-width="3" stroke-linejoin="round" stroke-opacity=".8"/>' for d, line in points)
    (DRAWN / f"crystal-{name}.svg").write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="80" height="90" viewBox="-40 -47 80 90"><linearGradient id="glass" x2="1" y2="1"><stop stop-color="#{light}"/><stop offset=".45" stop-color="#{middle}"/><stop offset="1" stop-color="#{dark}"/></linearGradient>{shape}<path d="M-9-18V2" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round" stroke-opacity=".9"/></svg>\n')


for name, colours in {"red": ["B8123A", "FF4F6E", "FFC2CC", "6A0A24"], "blue": BLUE, "yellow": ["D97700", "FFC62E", "FFF6B8", "7A3A00"], "purple": VIOLET, "raw": ["5C6B8C", "A9B8D2", "F2F7FF", "2B3B5C"]}.items():
    crystal(name, colours)


def wing(number, upper, lower, defs="", badge=""):
    """Feathers are drawn from the shoulder outwards; 0 degrees point to the left, greater angles up."""
    for part, drawing in (("upper", upper), ("lower", lower)):
        svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="190" height="230" viewBox="-178 -138 190 230">{defs}{drawing}{badge if part == "upper" else ""}</svg>'
        (DRAWN / f"wing-{number}-{part}.svg").write_text(svg + "\n")
    # The small picture of both wings, for lists.
    pair = defs + lower + upper + badge
    other = pair.replace('id="', 'id="r-').replace("url(#", "url(#r-")
    (DRAWN / f"wing-{number}.svg").write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="186" height="116" viewBox="-186 -138 372 232"><g transform="translate(-8 0)">{pair}</g><g transform="translate(8 0) scale(-1 1)">{other}</g></svg>\n')


def along(name, c):
    """The gradient from the shoulder to the tip."""
    dark, middle, light, _ = c
    return f'<linearGradient id="{name}"><stop stop-color="#{dark}"/><stop offset=".4" stop-color="#{middle}"/><stop offset="1" stop-color="#{light}"/></linearGradient>'


PLUMES = {
    "feather": "M0 0C{a} {u} {b} {u} {l} 0C{b} {d} {a} {d} 0 0Z",
    "flame": "M0 0C{a} {u} {m} {uu} {b} {u}C{b} {h} {m} {h} {l} {t}C{b} {d} {m} {dd} {a} {d}Z",
    "shard": "M0 0L{a} {u}L{b} {u}L{l} 0L{m} {d}L{a} {d}Z",
}


def plumes(kind, fan, fill, edge, width=30, vein="FFFFFF"):
    """A fan of plumes: angle and length of each, the hindmost first."""
    drawing = ""
    for angle, length in fan:
        w = width / 2
        values = dict(l=length, a=length * .22, m=length * .5, b=length * .78, u=-w, uu=-w * 1.5, d=w, dd=w * 1.4, h=-w * .2, t=-w * .9)
        shape = PLUMES[kind].format(**{k: f"{v:.1f}" for k, v in values.items()})
        line = f"M{length * .22:.0f} 0L{length * .82:.0f} 0" if kind != "shard" else f"M{length * .22:.0f} {-w:.0f}L{length * .5:.0f} {w * .2:.0f}L{length:.0f} 0"
        drawing += (f'<g transform="rotate({180 + angle})"><path d="{shape}" fill="url(#{fill})" stroke="#{edge}" stroke-width="5" stroke-linejoin="round"/>'
                    f'<path d="{line}" fill="none" stroke="#{vein}" stroke-width="3.5" stroke-linecap="round" stroke-opacity=".7"/></g>')
    return drawing


def fan(angles, lengths):
    return list(zip(angles, lengths))


def feathered(number, c, inner, kind="feather", badge="", width=46):
    """A wing with long feathers behind and short ones of another colour in front."""
    high, low = fan((62, 48, 34, 20, 8), (118, 146, 162, 160, 146)), fan((-42, -29, -16, -4), (74, 98, 118, 130))
    wing(number, plumes(kind, high, "far", c[3], width) + plumes(kind, fan((60, 40, 22, 6), (66, 80, 86, 82)), "near", inner[3], width * .86),
         plumes(kind, low, "far", c[3], width * .9) + plumes(kind, fan((-34, -14), (50, 66)), "near", inner[3], width * .8), along("far", c) + along("near", inner), badge)


def jewel(c, shape):
    return f'<g transform="translate(-14 -6)"><circle r="17" fill="#{c[1]}" stroke="#{c[3]}" stroke-width="5"/><path d="{shape}" transform="scale(.62)" fill="#FFFFFF"/></g>'


feathered(1, VIOLET, GOLD, badge=jewel(GOLD, EMBLEMS["star"]))
feathered(2, SEA, PEARL, width=34)
feathered(3, ["FFD23F", "FFF0A0", "FFFFFF", "A86A00"], ["FF9F1A", "FFD23F", "FFF8C8", "8C4300"], badge=jewel(GOLD, EMBLEMS["sun"]))
feathered(4, ["D92020", "FF7A1E", "FFE04A", "7A1408"], ["FF9F1A", "FFDC3F", "FFFBD0", "A03A00"], "flame", width=44)
feathered(5, ["3C9BE8", "A5E4FF", "FFFFFF", "14508C"], ["8FD0FF", "E4F8FF", "FFFFFF", "2A6CA8"], "shard", width=36)
feathered(6, RED, GOLD, badge=jewel(RED, EMBLEMS["crown"]))
feathered(9, ["B9C6E4", "F2F6FF", "FFFFFF", "4A5C92"], ["CBD6F0", "FFFFFF", "FFFFFF", "5C6FA6"], width=52)
feathered(10, ["C21E4A", "FF6A2A", "FFD84A", "6E0A2C"], ["FF9F1A", "FFE27A", "FFFFFF", "9A3A00"], badge=jewel(RED, EMBLEMS["drop"]))


def lobe(d, dots, fill, edge, inner):
    spots = "".join(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * 1.2:.1f}" fill="#{inner}" fill-opacity=".9"/><circle cx="{x - r * .25:.1f}" cy="{y - r * .35:.1f}" r="{r * .34:.1f}" fill="#FFFFFF"/>' for x, y, r in dots)
    return (f'<path d="{d}" fill="url(#{fill})" stroke="#{edge}" stroke-width="7" stroke-linejoin="round"/>{spots}'
            f'<path d="{d}" transform="translate(-8 -2) scale(.8 .82)" fill="none" stroke="#FFFFFF" stroke-width="4" stroke-opacity=".55"/>')


wing(7, lobe("M0 0C-30-70-90-134-140-122C-184-110-172-40-120-8C-80 14-30 10 0 0Z", [(-134, -86, 15), (-104, -48, 11), (-146, -50, 8)], "far", "5A1478", "FFDC3F"),
     lobe("M0 0C-40 6-104 8-116 44C-120 84-76 92-50 66C-28 44-12 20 0 0Z", [(-84, 50, 12), (-56, 42, 8)], "near", "5A1478", "8AF0FF"),
     along("far", ["FF5FA8", "C65BFF", "6A7BFF", "0"]) + along("near", ["FFB04A", "FF5FA8", "B04AE8", "0"]))

wing(8, '<path d="M0 0C-20-50-50-100-96-132C-92-108-112-96-130-96C-122-72-140-56-172-54C-156-36-152-16-160 6C-120-14-70-12 0 0Z" fill="url(#far)" stroke="#0E3A2E" stroke-width="6" stroke-linejoin="round"/>'
     '<path d="M-4-4C-34-46-62-92-96-132M-4-4C-40-40-86-72-130-96M-4-4C-52-24-112-44-172-54M-4-2C-60-8-110-8-160 6" fill="none" stroke="#B6F27A" stroke-width="6" stroke-linecap="round"/>',
     '<path d="M0 0C-50 2-104 10-134 34C-108 32-96 40-92 60C-74 46-60 50-50 74C-40 48-18 26 0 0Z" fill="url(#near)" stroke="#0E3A2E" stroke-width="6" stroke-linejoin="round"/>'
     '<path d="M-4 2C-40 12-70 22-92 58M-4 4C-22 28-38 50-50 70" fill="none" stroke="#B6F27A" stroke-width="5" stroke-linecap="round"/>',
     along("far", ["0E7A5A", "2FB57A", "7AE08A", "0"]) + along("near", ["0B5C48", "1E9468", "5CCB7E", "0"]))
