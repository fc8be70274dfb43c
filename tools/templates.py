#!/usr/bin/env python3
"""Puts templates into form: a line that is longer than 140 columns gets a line for each of its parts. `tools/format` runs it."""
import pathlib
import re
import sys

LONGEST = 140
# A key, and a map or a list as its value.
ENTRY = re.compile(r"^(\s*)((?:\"[^\"]*\"|'[^']*'|[^\s:#{\[\"'][^:{]*?)):\s+([{\[].*[}\]])\s*$")
QUOTED = re.compile(r"\"(?:\\.|[^\"\\])*\"|'[^']*'")


def find_outside(text, sign):
    """The places of a sign outside brackets and quotes."""
    text = QUOTED.sub(lambda found: "_" * len(found[0]), text)
    depth = 0
    for i, letter in enumerate(text):
        depth += (letter in "{[") - (letter in "}]")
        if letter == sign and depth == 0 and text[i + 1:i + 2] in ("", " "):
            yield i


def split(text):
    ends = [*find_outside(text, ","), len(text)]
    parts = [text[begin:end].strip() for begin, end in zip([0, *(end + 1 for end in ends)], ends)]
    return [part for part in parts if part]


def wrap(line, parts, open, close):
    """As many parts on a line as have room there."""
    lines, line = [], line + open
    indent = re.match(r"\s*", line)[0] + "  "
    for part, sign in zip(parts, [","] * (len(parts) - 1) + [close]):
        if len(line + part + sign) > LONGEST:
            lines.append(line.rstrip())
            line = indent
        line += part + sign + " "
    return [*lines, line.rstrip()]


def format_line(line):
    entry = ENTRY.match(line)
    # The build writes the payouts, on one line.
    if len(line) <= LONGEST or not entry or "SlotsPayTable: { pays" in line:
        return [line]
    indent, key, value = entry.groups()
    parts = split(value[1:-1])
    if value[0] == "[":
        return wrap(f"{indent}{key}: ", parts, "[", "]")
    if all(re.match(r"-?[\d.]+:", part) for part in parts):
        return wrap(f"{indent}{key}: ", parts, "{ ", " }")
    lines = [f"{indent}{key}:"]
    for part in parts:
        hasValue = next(find_outside(part, ":"), None)
        lines += format_line(f"{indent}  {part}" + ("" if hasValue else ":"))
    return lines


def join(lines):
    """Puts a map that goes over several lines onto one."""
    joined = []
    isOpen = False
    for line in lines:
        begins = not isOpen and joined and line.lstrip().startswith("{") and re.search(r"^[^#]*:$", joined[-1])
        if (isOpen or begins) and "#" not in line:
            joined[-1] += " " + line.strip()
        else:
            joined.append(line)
        bare = QUOTED.sub("", joined[-1])
        isOpen = not bare.lstrip().startswith("#") and sum(map(bare.count, "{[")) > sum(map(bare.count, "}]"))
    return joined


root = pathlib.Path(__file__).resolve().parent.parent
for file in map(pathlib.Path, sys.argv[1:] or sorted((root / "content").rglob("*.yaml"))):
    text = file.read_text()
    if max(map(len, text.split("\n"))) <= LONGEST:
        continue
    formatted = "\n".join(line for joined in join(text.split("\n")) for line in format_line(joined))
    if formatted != text:
        file.write_text(formatted)
