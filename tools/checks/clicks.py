#!/usr/bin/env python3
"""Finds methods of buttons that play the click themselves. A Button clicks by itself: its field `sound` says how."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
PRESSED = re.compile(r"\bButton: (?:\{[^{}\n]*?\bonClick: )?([A-Za-z]\w*)")
FUNCTION = re.compile(r"^\w[^\n;]*?\b(\w+)\([^\n;]*\)(?: const)?(?: \{.*\}$|\n\{$[\s\S]*?^\}$)", re.M)
pressed = {method for file in (root / "content").rglob("*.yaml") for method in PRESSED.findall(file.read_text())}
found = False
for file in sorted((root / "client").rglob("*.cpp")):
    text = file.read_text()
    if '"ui_click"' not in text:
        continue
    for function in FUNCTION.finditer(text):
        click = function[0].find('PlayEffect("ui_click")')
        if click >= 0 and function[1] in pressed:
            line = text.count("\n", 0, function.start() + click) + 1
            print(f"{file.relative_to(root)}:{line}: error: the button of {function[1]} clicks by itself")
            found = True
sys.exit(found)
