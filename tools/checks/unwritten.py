#!/usr/bin/env -S python3 -B
"""Finds values that the code reads and never writes, so that they keep what they begin with, or that it writes and never reads."""
import collections
import re
import sys

from sources import body_of, client, each, found, read, report, rest_of_block, root, sandbox

TYPE = r"(?:std::)?(?:u?int\d*_t|int|size_t|float|double|bool|Text|string|Vec2|Vec3|Color|optional<[\w:<>]+>|Obj<\w+>)"
# What changes a value: score = 3, ++news.score, Find(&score), score.clear(), and what reads it from a file or a template.
# "int score = 0" only declares it.
WRITES = re.compile(
    r"(?:(?<=[;{}()=:\]])|\belse)\s*([\w.>()\[\]-]+) ?(?:[-+*/%|&^]|<<|>>)?=(?!=)"
    r"|(\w+) (?:[-+*/%|&^]|<<|>>)=|(?:\+\+|--|(?<![\w>&] )&)([\w.>-]+)|([\w.>-]+?)(?:\+\+|--|\.(?:emplace|reset|clear|assign|append|insert|erase|\w+_back|swap|resize)\()"
    r"|\b(?:READ\w*|SAVED\w*|COLUMNS|PROPERTIES|Read\w*|tie|exchange|swap|move)\(([^;]*)"
    r"|[:,]\s+(\w+)[({]")
# news->score = 3, and what templates fill in
OF_OTHERS = re.compile(r"(?:\.|->)(\w+)(?:\[[^\]]*\])* ?(?:[-+*/%|&^])?=(?!=)|\bFIELDS\(([^)]*)\)")


def words_in(found_groups):
    return {word for groups in found_groups for group in groups for word in re.findall(r"\w+", group)}


texts = client | sandbox
words = {file: collections.Counter(re.findall(r"\w+", text)) for file, text in texts.items()}
written_outside = {file: words_in(OF_OTHERS.findall(text)) for file, text in texts.items()}
written = {file: words_in(WRITES.findall(text)) | written_outside[file] for file, text in texts.items()}
everywhere = set().union(*written_outside.values())
# What else names a class, such as those that are built on it.
users = collections.defaultdict(set)
for file in texts:
    for word in words[file]:
        if word[0].isupper():
            users[word].add(file)

# Statements that only write: news.score = 3; ++news.score; {.score = 3}
ONLY_WRITES = re.compile(r"(?:(?<=[;{}()])|\belse|^)\s*(?:\w+(?:\.|->))*(\w+) [-+*/|]?= |[;{})]\s*(?:\+\+|--)(?:\w+(?:\.|->))*(\w+);|(?<=[{ ,]\.)(\w+) = ", re.M)
uses = collections.Counter(word for text in [*texts.values(), *read("content/lua_*/*.lua").values()] for word in re.findall(r"\w+", text))
uses.subtract(word for text in texts.values() for groups in ONLY_WRITES.findall(text) for word in groups)

NEVER_WRITTEN = "{0} is read, and never written: {0} = ..; or a const, where it stays as it is"
for file, text, match in each(r"^(\t*)(class|struct) (\w+)(?: final)?(?: : [^;{]*)?\{$", texts):
    body = body_of(text, match.start())
    begin = text.index(body, match.start())
    near = {file, file.with_suffix(".cpp")} & texts.keys() | users[match[3]]
    for field in re.finditer(rf"^{match[1]}\t{TYPE} (\w+(?: = [^,;(){{}}]*)?(?:, \w+(?: = [^,;(){{}}]*)?)*);", body, re.M):
        access = re.findall(r"\b(public|protected|private):", body[:field.start()])[-1:] or [{"class": "private", "struct": "public"}[match[2]]]
        for name in re.findall(r"(?:^|, )(\w+)", field[1]):
            isRead = sum(words[other][name] for other in near) > 1
            if isRead and not any(name in written[other] for other in near) and not (access == ["public"] and name in everywhere):
                report(file, begin + field.start(), NEVER_WRITTEN.format(name))
            # Scripts may read what some messages have.
            if isRead and uses[name] <= 1 and "scripts" not in file.parts:
                report(file, begin + field.start(), f"{name} is written, and never read")

# What a model keeps of the player: PerPlayer<int64_t, Gifts> coins;
for file, text, match in each(r"^\t+(?:static inline )?(?:PerPlayer|Owned)<[^;\n]*?> (\w+)(?: = (?:-?\d+|false|\"\"))?;", client):
    # A class's functions may stand in several sources.
    name, near = match[1], {file}.union(*(users[kind] for kind in re.findall(r"^(?:class|struct) (\w+)", text[:match.start()], re.M)))
    isFilled = any(name in written[other] or re.search(rf"\b{name}(?:\.|->)(?!Is|Has|Size|At\b|Find|Items|Contains)[A-Z]\w*\(|[&(, ]{name}[,)]", texts[other]) for other in near)
    if uses[name] > 1 and not isFilled and name not in everywhere:
        report(file, match.start(), NEVER_WRITTEN.format(name))

# Variables of functions: int total = 0;
for file, text, match in each(rf'^\t+{TYPE} (\w+)(?: = (?:-?\d[\d.]*f?|false|true|""))?;', texts):
    scope, name = rest_of_block(text, match.end()), match[1]
    inClass = re.search(r"^\t*(?:class|struct)\b[^;]*\{$", text[text.rfind("\n}", 0, match.start()) + 1:match.start()], re.M)
    # A function may write to what it gets.
    if not inClass and re.search(rf"\b{name}\b", scope) and not re.search(rf"[\[(,&] ?{name}[,)\]]", scope) and name not in words_in(WRITES.findall(scope)):
        report(file, match.start(1), NEVER_WRITTEN.format(name))

# What is saved, and not asked for: by its constant, or as $loginTime in a data file
data = "".join(file.read_text() for file in (root / "sandbox").rglob("*.json"))
for file, text, match in each(r"\bSavedValue<[^;=()]*?>+ (\w+\{\"[^;]*);", sandbox):
    for constant, name, default in re.findall(r'\b(\w+)\{"(\w+)"(,?)', match[1]):
        saves = len(re.findall(rf"\.Write\({constant}, ", text))
        # Beginning anew is not all that happens to it.
        resets = len(re.findall(rf"\.Write\({constant}, (?:0|false|\{{\}})\)", text))
        if resets and not default and resets == len(re.findall(rf"\b(?:Write|MarkDone|Increase)\([^;]*\b{constant}\b", text)):
            report(file, match.start(1), f"{constant} is never more than 0: account.Write({constant}, ..) saves what it has become")
        if saves and saves == sum(counts[constant] for counts in words.values()) - 1 and not re.search(rf"\b{name}\b", data):
            report(file, match.start(1), f"{constant} is saved, and never read: account.Read({constant})")
sys.exit(bool(found))
