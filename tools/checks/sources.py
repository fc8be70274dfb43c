"""The project's C++ for the checks beside this file, without its comments, and what they share to read it."""
import collections
import functools
import os
import pathlib
import re

root = pathlib.Path(__file__).resolve().parents[2]
texts = {
    file: re.sub(r"(?<!:)//.*", "", file.read_text())
    for folder in ("engine", "client", "sandbox") for file in sorted((root / folder).rglob("*.*")) if file.suffix in (".cpp", ".h")
}
client, sandbox = ({file: text for file, text in texts.items() if file.is_relative_to(root / folder)} for folder in ("client", "sandbox"))
# What was reported.
found = []


def read(pattern):
    """Lets the checks read further files."""
    more = {file: re.sub(r"//.*|(?<!\S)--.*", "", file.read_text()) for file in sorted(root.glob(pattern))}
    texts.update(more)
    return more


def report(file, place, what):
    """Tells a mistake at a place of the file's text."""
    mistake = f"{file.relative_to(root)}:{texts[file].count(chr(10), 0, place) + 1}: error: {what}"
    if mistake not in found:
        found.append(mistake)
        print(mistake)


def each(pattern, some=texts):
    """Goes through all matches in some of the sources."""
    form = re.compile(pattern, re.M)
    for file, text in some.items():
        for match in form.finditer(text):
            yield file, text, match


def indent_at(text, place):
    """The tabs before the line of a place."""
    return re.compile(r"\t*").match(text, text.rfind("\n", 0, place) + 1)[0]


def body_of(text, place):
    """What the function, struct or loop does whose head begins at a place."""
    line = text.find("\n", place)
    if "{" in text[place:line] and text[line - 1] in "};":
        return text[text.index("{", place):line]
    return text[line:text.find(f"\n{indent_at(text, place)}}}", line)]


@functools.cache
def functions_of(text):
    """What the functions of a source do, by their names. Those of one name count as one."""
    bodies = collections.defaultdict(str)
    for match in re.finditer(r"^\t?(?:[\w:<>&*]+ )+[&*]?(?:\w+::)*(\w+)\([^;]*\)(?: const)?(?: override)?(?: \{.*\}$| \{$|$)", text, re.M):
        bodies[match[1]] += body_of(text, match.start())
    return bodies


def parts(text, signs=","):
    """What stands between some signs, up to the bracket that ends it all: the arguments of a call, with their places."""
    depth = begin = 0
    found = []
    for place, sign in enumerate(text):
        depth += (sign in "([{") - (sign in ")]}")
        if depth < 0 or (not depth and sign in signs):
            found.append((begin, text[begin:place].strip()))
            begin = place + 1
        if depth < 0:
            break
    else:
        found.append((begin, text[begin:].strip()))
    return found


def is_nearly(a, b):
    """Whether two words differ by one letter, or by two that have changed places."""
    start = len(os.path.commonprefix([a, b]))
    end = len(os.path.commonprefix([a[start:][::-1], b[start:][::-1]]))
    a, b = a[start:len(a) - end], b[start:len(b) - end]
    return max(len(a), len(b)) == 1 or (len(a) == 2 and a == b[::-1])


def near(word, known):
    """The known word that was probably meant, best one with the same letters, or with one more at its end."""
    def unlike(other):
        return sorted(other) != sorted(word), not other.startswith(word) and not word.startswith(other), other[0] != word[0]
    return min((other for other in sorted(known) if is_nearly(other, word)), key=unlike, default=None)


def guess(word, meant):
    """The end of a message. Short words have many neighbours: lap may be laps, but not map."""
    return f"; is {meant} meant?" if meant and (len(word) > 4 or meant[0] == word[0]) else ""
