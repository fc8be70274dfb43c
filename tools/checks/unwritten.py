#!/usr/bin/env -S python3 -B
"""Finds members of classes that the code reads and never writes, so that they keep what they begin with."""
import collections
import re
import sys

from sources import body_of, client, each, found, report, sandbox

TYPE = r"(?:std::)?(?:u?int\d*_t|int|size_t|float|double|bool|Text|string|Vec2|Vec3|Color|optional<[\w:<>]+>|Obj<\w+>)"
# What changes a value: score = 3, ++news.score, Find(&score), score.clear(), and what reads it from a file or a template.
# "int score = 0" only declares it.
WRITES = re.compile(
    r"(?:(?<=[;{}()=:\]])|\belse)\s*([\w.>()\[\]-]+) ?(?:[-+*/%|&^]|<<|>>)?=(?!=)"
    r"|(?:\+\+|--|(?<![\w>&] )&)([\w.>-]+)|([\w.>-]+?)(?:\+\+|--|\.(?:emplace|reset|clear|assign|append|insert|erase|\w+_back|swap|resize)\()"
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

for file, text, match in each(r"^(\t*)(class|struct) (\w+)(?: final)?(?: : [^;{]*)?\{$", texts):
    body = body_of(text, match.start())
    begin = text.index(body, match.start())
    near = {file, file.with_suffix(".cpp")} & texts.keys() | users[match[3]]
    for field in re.finditer(rf"^{match[1]}\t{TYPE} (\w+(?: = [^,;(){{}}]*)?(?:, \w+(?: = [^,;(){{}}]*)?)*);", body, re.M):
        access = re.findall(r"\b(public|protected|private):", body[:field.start()])[-1:] or [{"class": "private", "struct": "public"}[match[2]]]
        for name in re.findall(r"(?:^|, )(\w+)", field[1]):
            isRead = sum(words[other][name] for other in near) > 1
            if isRead and not any(name in written[other] for other in near) and not (access == ["public"] and name in everywhere):
                report(file, begin + field.start(), f"{name} is read, and never written: {name} = ..; or a const, where it stays as it is")
sys.exit(bool(found))
