#!/usr/bin/env -S python3 -B
"""Finds calls from Lua to C++ that fail only when their line runs: with too few values, or with a text for a number and the reverse."""
import collections
import re
import sys

from sources import client, each, found, parts, read, report, texts

scripts = read("content/lua_app/*.lua")
read("content/lua_tolua/*.lua")
code = {file: text for file, text in texts.items() if file.suffix != ".lua"}

# The types and names of the parameters of each function, once for each of its forms, by the file that declares it.
forms = collections.defaultdict(lambda: collections.defaultdict(set))
DECLARED = r"^\t*(?!return\b|co_)[\w:<>&*, ]+[ &*](\w+)\(((?:[^(){};]|\(\)|\{\})*)\)(?: const)?(?: override)?(?: = 0)?(?:;| \{|$)"


def add(name, file, given):
    given = [re.sub(r" = .*", "", value).strip() for _, value in parts(given)]
    forms[name][file.stem].add(tuple(filter(None, given)))


for file, text, match in each(DECLARED, code):
    add(match[1], file, match[2])
for file, text, match in each(r"^REQUEST\((\w+)(?:, )?([^)]*)\)", client):
    add(match[1], file, match[2])
# Scripts know some functions under another name, or in another class: AddStatic<Popup>("Show", &OpenPopup)
for file, text, match in each(r'\bAddStatic<(?:\w+::)*(\w+)>\("(\w+)", (?:&(?:\w+::)*(\w+)|\[\](?:\(([^)]*)\))?)', client):
    for given in set().union(*forms[match[3]].values()) if match[3] else {tuple(value for _, value in parts(match[4] or "") if value)}:
        forms[match[2]][match[1]].add(given)

own = set()
for file, text, match in each(r"\bfunction (?:[\w.]+[.:])?(\w+)\(|\b(\w+) = function\b|\b(\w+) = \w+\b", {file: text for file, text in texts.items() if file.suffix == ".lua"}):
    own |= set(match.groups())
NUMBER = re.compile(r"(?:const )?(?:int\d*_t|int|size_t|float|double)\b [&]?\w+")
TEXT = re.compile(r"(?:const )?(?:Text|std::string) &?\w+")
for file, text, match in each(r"\b(\w+)([.:])([A-Z]\w+)(?:\(|(?= ?[\"{]))", scripts):
    name = match[3]
    if (name in own and match[1] not in forms[name]) or not forms[name] or not match[0].endswith("("):
        continue
    given = [value for _, value in parts(text[match.end():match.end() + 2000]) if value]
    known = forms[name].get(match[1]) or set().union(*forms[name].values())
    # All values of a call may come from one function.
    if given and re.search(r"[\w)]\)$|^\.\.\.$", given[-1]) or not known:
        pass
    elif len(given) < min(map(len, known)):
        wanted = [re.findall(r"\w+", value)[-1] for value in min(known, key=len)]
        report(file, match.start(3), f"a call from Lua gives all values, and here are {len(given)} of {len(wanted)}: {name}({', '.join(wanted)})")
        continue
    fitting = [form for form in known if len(form) >= len(given)]
    for number, value in enumerate(given):
        wanted = [form[number] for form in fitting]
        if wanted and re.fullmatch(r'"[^"]*"', value) and not re.fullmatch(r'"-?[\d.]+"', value) and all(map(NUMBER.fullmatch, wanted)):
            report(file, match.start(3), f"{name} takes a number, and {value} is a text: {wanted[0]}")
        if wanted and re.fullmatch(r"-?[\d.]+|true|false", value) and all(map(TEXT.fullmatch, wanted)):
            report(file, match.start(3), f"{name} takes a text, and {value} is none: {wanted[0]}")
sys.exit(bool(found))
