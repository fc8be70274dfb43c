#!/usr/bin/env python3
"""Names sources that use a class or a macro whose header they don't include. The fast build joins sources, which hides it. The build runs it."""
import functools
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
NOT_CODE = re.compile(r'R"(\w*)\([\s\S]*?\)\1"|"(?:\\.|[^"\\\n])*"|//.*')
texts, includes, owners = {}, {}, {}
for folder in ("engine", "client", "sandbox"):
    for file in (root / folder).rglob("*.*"):
        if file.suffix not in (".h", ".cpp"):
            continue
        text = file.read_text()
        includes[file] = re.findall(r'^#include "(?:.*/)?(\w+\.h)"', text, re.M)
        texts[file] = NOT_CODE.sub(lambda match: "\n" * match[0].count("\n"), text)
        if file.suffix == ".h":
            for name in re.findall(r"^(?:class|struct|enum|enum class|namespace) (?:\w+::)*(\w+)\b[^;{]*\{|^#define ([A-Z_]+)\(", texts[file], re.M):
                owners.setdefault(name[0] or name[1], set()).add(file.name)
declared = {file: set(re.findall(r"\b(?:enum class|class|struct|enum|namespace|using) (\w+)", text)) for file, text in texts.items()}
headers = {file.name: file for file in texts if file.suffix == ".h"}


@functools.cache
def reached(header):
    """All headers that come with this one."""
    found, left = set(), [header]
    while left:
        if (name := left.pop()) not in found:
            found.add(name)
            left += includes.get(headers.get(name), ())
    return found


mistakes = 0
for file, text in texts.items():
    if file.suffix != ".cpp":
        continue
    known = set().union(*map(reached, includes[file] + ["View.h"]))
    # Classes inside of other classes count, too.
    own = declared[file].union(*(declared[headers[name]] for name in known if name in headers))
    used = {}
    # CurrencyId::COINS, Get<Account>(), class Gift : public WindowBase, HANDLE(..)
    for match in re.finditer(r"(?<![\w:.>])([A-Z]\w+)::(\w+)|\b(?:New|Get|GetOrAdd)<([A-Z]\w+)>|\bclass \w+ : public ([A-Z]\w+) |^\t*([A-Z_]+)\(", text, re.M):
        used.setdefault(match[1] or match[3] or match[4] or match[5], match)
    for name, match in sorted(used.items()):
        if name in owners and name not in own and not owners[name] & known:
            # Several headers may add to a namespace.
            header = next((header for header in sorted(owners[name]) if match[2] and re.search(rf"\b{match[2]}\b", texts[headers[header]])), min(owners[name]))
            path = header if headers[header].parent == file.parent else headers[header].relative_to(root)
            print(f'{file.relative_to(root)}:{text.count(chr(10), 0, match.start()) + 1}: {name} is not known here: #include "{path}"')
            mistakes += 1
sys.exit(bool(mistakes))
