#!/usr/bin/env -S python3 -B
"""Finds values that get lost, without a word from the compiler: the fraction of a division, what is written to a copy or overwritten by
the next line, a member that nobody fills, a label without a text, a reward that nobody books."""
import collections
import re
import sys

from sources import (
    WHOLE, body_of, classes, classes_of, client, code_of, each, everything, found, last_word, members_of, methods, parts,
    report, rest_of_block, sandbox, texts, types_of,
)

# The fraction of a division of whole numbers: bar->fillAmount = news.day / 7;
VALUE = r"(?:\w|\.|->|::)+(?:\(\))?"


def is_argument(begun):
    """Whether the brackets of a call are open at the end: a function or an index may want a whole number."""
    begun, pairs = re.sub(r"\b(?:min|max|clamp)\(", "", begun), 1
    while pairs:
        begun, pairs = re.subn(r"\([^()]*\)|\[[^\[\]]*\]", "", begun)
    return re.search(r"[\w>]\(|\[", begun)


for file, text, match in each(rf"(?<![\w.>:)])({VALUE}) / ({VALUE})(?![\w(.])"):
    begin = max(text.rfind(sign, 0, match.start()) for sign in ";{}") + 1
    statement = re.match(rf"[^=]*?({VALUE}) [-+]?= (.*)", text[begin:match.start()], re.S)
    if not statement or re.search(r"[*/] $", statement[2]) or is_argument(statement[2]):
        continue
    result, *terms = (types_of(value, file) for value in (statement[1], match[1], match[2]))
    if result and not result & WHOLE and all(term and term <= WHOLE for term in terms):
        report(file, match.start(), f"this division drops the fraction, since both numbers are whole: float({match[1]}) / {match[2]}")

# More coins than an int holds: sackWin = Int(*sack, "win")
NARROW = r"\b(Int|Get(?:Required)?<int(?:32_t)?>)\("
AMOUNT = r'"(?:\w+_|\w*(?=[A-Z]))?(?:[cC]oins?|[cC]hips?|[wW]ins?|[gG]old|[bB]et|[pP]ayout)"'
for file, text, match in each(rf"(?:({VALUE}) = (?:[^;,?]*\? )?)?(?:\w+::)?{NARROW}(?:[^;,()]|\([^()]*\))*, (\"\w+\")", client):
    if re.fullmatch(AMOUNT, match[3]) or (match[1] and types_of(match[1].lstrip(".>-:"), file) == {"int64_t"}):
        report(file, match.start(2), f"an int is too small for {match[3][1:-1]}: {'Long' if match[2] == 'Int' else match[2].replace('int32_t', 'int64_t').replace('<int>', '<int64_t>')}(..)")

# What is written to a copy: Task task = tasks[0]; task.isDone = true;
def loop_of(text, place):
    """What a loop repeats: braces, or a single step."""
    line = text.index("\n", place)
    return body_of(text, place) if text[line - 1] == "{" else text[line:text.index(";", line) + 1]


COPY = r"^\t+(?:(?:[A-Z][\w:]*|auto) (\w+) = ([^;{}]*);|for\((?:[A-Z][\w:]*|auto) (\w+) : [^;{}]*\))"
for file, text, match in each(COPY):
    name = match[1] or match[3]
    scope = rest_of_block(text, match.end()) if match[1] else loop_of(text, match.start(3))
    writes = list(re.finditer(rf"\b{name}\.(\w+)(?:\.\w+)* (?:[-+*/|]?= [^;]*;)|\+\+{name}\.(\w+);", scope))
    if not writes:
        continue
    member, before, after = writes[-1][1] or writes[-1][2], scope[:writes[-1].start()], scope[writes[-1].end():]
    # A loop comes back to what stands before.
    after += before if re.search(r"\b(?:for|while)\(", before) else ""
    if re.search(rf"\b{name}\b(?!\.(?!{member}\b)\w+\b(?!\())", after):
        continue
    if saved := re.fullmatch(r"((?:\w+\.)?account)\.Read\((\w+)\)", match[2] or ""):
        report(file, match.start(), f"what is written to {name} gets lost: {saved[1]}.Write({saved[2]}, {name}) saves it")
    else:
        kind = re.match(r"\t+(?:for\()?([\w:]+)", match[0])[1]
        report(file, match.start(), f"{name} is a copy, and what is written to it is never read: {kind} &{name} is the original")

# MagicBox box = account.Read(MAGIC_BOX); --box.draws; Reply({{"left", box.draws}});
SAVED = r"^\t+(?:[A-Z]\w+|(?:vector|set|map)<[^;=]*>) (\w+) = ([^;]*\b(?:account\.Read\(([\w:]+)\)|Settle\w*\(server|At\((?:server\.)?account)[^;]*);"
CHANGES = r"(?:push_back|insert|emplace\w*|Set|Remove|Append|erase|clear)\("
for file, text, match in each(SAVED, sandbox):
    name, scope = match[1], rest_of_block(text, match.end())
    isChanged = re.search(rf"(?:\+\+|--){name}\.|^\t+{name}\.(?:{CHANGES}|[\w.]+(?:\[[^\]]*\])?(?: [-+*/|]?= |\.{CHANGES}))", scope, re.M)
    if isChanged and not re.search(rf"\b(?:Write|Save\w*)\([^;]*\b{name}\b|\breturn {name};", scope):
        report(file, match.start(), f"what is written to {name} gets lost: account.Write({match[3] or '..'}, {name}) saves it")

# for(auto [item, count] : list) count = 0;
for file, text, match in each(r"^\t+for\(auto \[([^\]]*)\] : "):
    for name in match[1].split(", "):
        loop = loop_of(text, match.start())
        written = re.search(rf"(?<![\w.>*]){name} [-+*/|]?= [^;]*;(?!.*\b{name}\b)|\+\+{name};(?!.*\b{name}\b)", loop, re.S)
        if written and not re.search(r"\b(?:for|while)\(", loop):
            report(file, match.start(), f"{name} is a copy, and what is written to it is never read: auto &[{match[1]}]")

# The first of two values: name->text = ..; name->text = ..;
VALUES = r"(?:[^;{}]|\{[^;{}]*\})*"
for file, text, match in each(rf"^(\t+)([\w.>:\[\]-]+) = {VALUES};\n\1\2 = ({VALUES});"):
    if last_word(match[2]) not in re.findall(r"\w+", match[3]):
        report(file, match.start(3), f"the line above has given {match[2]} a value already, which this one replaces")

# result.Set("wins", 3), and then result = {..}
for file, text, match in each(r"^(\t+)([\w.]+)\.Set\([^;]*;\n(?:\1\2\.Set\([^;]*;\n)*\1\2 = \{"):
    report(file, match.start(2), f"what {match[2]} has got here is replaced some lines below")

# What a function returns, in a line of its own: Config::Str("string_gift");
for file, text, match in each(r"[;{})]\s*\n\t+((?:Texts|Numbers|Readable|Config)::(?:Str|Format\w*|CountOf|Number|Lower|Get\w+))\([^;]*\);"):
    report(file, match.start(1), f"what {match[1]} returns gets lost: text = {match[1]}(..)")

# A loop that counts something else: for(int i = 0; i < count; ++count)
for file, text, match in each(r"\bfor\((?:int|size_t|int32_t) (\w+) = [^;]*; \1 [<>!]=? [^;]*; (?:\+\+|--)(?!\1\b)(\w+)\)"):
    number = match[1]
    if not re.search(rf"\b{number} [-+]?= |(?<!At)\({number}\b|, {number}\b|\+\+{number}|{number}\+\+", loop_of(text, match.start())):
        report(file, match.start(), f"{number} never changes, and {match[2]} does: ++{number}")

# A member that no READ names, and that no other way fills.
FIELD = re.compile(r"(?!using|static|return|struct|enum|friend)[\w:<>, ]+? (\w+(?: = [^,;(]*)?(?:, \w+(?: = [^,;(]*)?)*);")
asked = set(re.findall(r"[.>](\w+)\b", everything))
# news.coins = 3, wherever that is, with the class of news where it is clear
assigned = collections.defaultdict(set)
for file, text, match in each(r"(?:(\w+)|[\])])(?:\.|->)(?=((?:\w+\.)*\w+) ?[-+*]?= )"):
    owners = classes_of(match[1], file) if match[1] else ()
    for number, name in enumerate(match[2].split(".")):
        # Where the class is not clear, it is one that the source names.
        assigned[name].update(owners if owners and not number else [file])


words = {file: set(re.findall(r"\w+", text)) for file, text in texts.items()}
heirs = collections.defaultdict(list)
for heir, base in re.findall(r"^\t*struct (\w+) : (\w+) \{", everything, re.M):
    heirs[base].append(heir)


def is_filled(name, kind, source):
    # Other classes have a member of that name, too: without an owner it counts only in the struct's own functions.
    own = rf"(?<!\w )(?<!> )(?<!, )(?<![{{\s]\.)\b{name}(?:\.(?:Add|Append|Insert|Resize|push_back|emplace_back)\(|(?:\.\w+)* ?(?:[-+*]?= |\{{))"
    if kind in assigned[name] or re.search(own, methods()[kind]):
        return True
    if any(kind in words[file] | words.get(file.with_suffix(".h"), set()) for file in assigned[name] & words.keys()):
        return True
    written = re.compile(rf"\b(?:ReadMember|FIELDS)\([^;]*\b{name}\b")
    # CakeNews{.day = 3}, or braces without a name that have only its members
    given = re.compile(rf"(?<!\w)({kind}(?: \w+)?)?(\{{(?:[^{{}};]|\{{[^{{}};]*\}})*(?<=[{{\s]\.){name} = (?:[^{{}};]|\{{[^{{}};]*\}})*)")
    members = {member for _, body in classes().get(kind, ()) for _, member in members_of(body)}
    for file, text in texts.items():
        if text is source or kind in words[file]:
            if written.search(text):
                return True
            if any(braces[1] or set(re.findall(r"[{\s]\.(\w+) = ", braces[2])) <= members for braces in given.finditer(text)):
                return True
    return False


for file, text, match in each(r"^(\t*)struct (\w+)[^;{]*\{$", client):
    body, source = body_of(text, match.start()), texts.get(file.with_suffix(".cpp"), "")
    own = re.search(rf"^{match[1]}\tvoid Read\(const Json &\w+\)(?!;)", body, re.M)
    defined = [own] if own else list(re.finditer(rf"\b{match[2]}::Read\w*\(const Json &", source))
    read = "".join(body_of(body + "\n" if own else source, function.start()) for function in defined)
    # Functions may read it in another way.
    isOther = re.search(r"(?<!::)\b(?!if|for|while)\w+\([\w&]", read) and not re.search(r"\bREAD\w*\(", read)
    if not defined or isOther:
        continue
    # Structs that are built on this one may read the rest.
    read += "".join(code_of(heir, file) for heir in heirs[match[2]])
    for line in re.finditer(rf"^{match[1]}\t(\w.*)$", body, re.M):
        field = FIELD.fullmatch(line[1])
        for name in re.findall(r"(?:^|, )(\w+)", field[1]) if field else ():
            if name in asked and name not in re.findall(r"\w+", read) and not is_filled(name, match[2], source):
                report(file, match.end() + line.start(), f"{name} is never read: READ(in, .., {name})")

# Raise(GiftGiven{.count = 3}), without the day that a listener shows
EVENT = r"^\t*struct (\w+)[^;{]*\{(?=\s*(?:using [^;]*;\s*)?static constexpr const char \*EVENT)"
raises, readers_of = collections.defaultdict(list), collections.defaultdict(str)
for file, text, match in each(r"\bRaise\((\w+)\{", client):
    raises[match[1]].append((file, match.start(), parts(text[match.end():match.end() + 1000], "")[0][1]))
for _, text, match in each(r"\(const (\w+) &\w+\)(?!;)", client):
    readers_of[match[1]] += body_of(text, text.rfind("\n", 0, match.start()) + 1)
for file, text, match in each(EVENT, client):
    raised = raises[match[1]]
    if not raised or not all(given.startswith(".") for _, _, given in raised):
        continue
    # Choices may stay as they are.
    for numbers in re.findall(r"^\s*(?:int\w*|double|float|Text|bool) ([^;(]*;)", body_of(text, match.start()), re.M):
        for name in re.findall(r"(\w+)(?: = (?:0|false))?[,;]", numbers):
            if re.search(rf"\.{name}\b", readers_of[match[1]]) and not is_filled(name, match[1], ""):
                report(*raised[0][:2], f"a listener reads {name} of this event, and nobody fills it in: {match[1]}{{.., .{name} = ..}}")

# A label that nobody writes to, since the line for it has the name of another one
users_of = collections.defaultdict(set)
for _, text, match in each(r"\b(\w+)(?=::)|\bpublic (\w+)"):
    users_of[match[1] or match[2]].add(text)
for file, text, match in each(r"^\tRef<(?:Label|LabelBase|MeshLabel)> (.*);", client):
    owner = re.findall(r"^class (\w+)", text[:match.start()], re.M)[-1:]
    users = users_of[owner[0]] if owner else ()
    near = re.sub(r"\bFIELDS\([^)]*\)", "", "".join({text, texts.get(file.with_suffix(".cpp"), ""), *users}))
    for name in match[1].split(", "):
        if owner and len(re.findall(rf"(?<!\.)\b{name}\b", near)) == 1:
            report(file, match.start(), f"nobody writes to {name}: {name}->text = ..;")

# A reward that a message brings, and that no balance gets: only what reads the message lists it so.
for file, text, match in each(r"\b(?!BookRewards|ToCaughtItems)\w+\((?:[^;{}]*[(\[ ])?(ReadRewards)\((?!const)|\b\w*[pP]aid\w* = [^;]*\b(ReadRewards)\(", client):
    if not re.search("Message|MsgGiftItem|PaidRewards", file.stem) and not match[0].startswith("for"):
        report(file, match.start(match.lastindex), "these rewards reach no balance: ReadAndBookRewards(..)")

# ShowReward(msg.rewards)
rewards = {name for kinds in re.findall(r"^\t+Rewards ([\w, ]+);", everything, re.M) for name in kinds.split(", ")}
for file, text, match in each(r"^(?:HANDLE\w*\([^\n]*|[\w:]+ [\w:]+\(const Msg\w+ )&(\w+)\).*", client):
    taken = rf"(?:\bShowReward\(|\bWrap\(|<Rewards>>\(|\bRewards \w+ = )({match[1]}\.(?:{'|'.join(sorted(rewards))}))[,);]"
    if use := re.search(taken, body_of(text, match.start())):
        report(file, text.index(use[0], match.start()), f"these rewards reach no balance: BookRewards({use[1]})")
sys.exit(bool(found))
