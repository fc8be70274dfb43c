#!/usr/bin/env -S python3 -B
"""Finds members of messages that the client reads under one name, and the sandbox sends under another."""
import collections
import difflib
import functools
import json
import re
import sys

from sources import answers, body_of, classes, client, each, found, is_newer, last_word, members_of, parts, read, report, root, sandbox, texts

# These come by themselves.
USUAL = {"cmd", "action", "code", "gameId", "userId", "result", "error"} | {
    # Only what other players have sent, and what a relic adds.
    "is_present", "artifact_addition",
}
# The news of all features at once: here nobody sends what other servers tell of old ones.
ALL_NEWS = "game_data"


class Sent:
    """The members of an object that the sandbox sends, or of the objects in a list, and where each one stands."""
    def __init__(self, isKnown=True):
        self.members = collections.defaultdict(list)
        # Whether there are no others.
        self.isKnown = isKnown

    def add(self, other):
        for name, places in other.members.items():
            self.members[name] += places
        self.isKnown &= other.isKnown


@functools.cache
def functions():
    """Where the sandbox's functions begin that return a Json, and those that change one of their parameters."""
    places = collections.defaultdict(list)
    for file, _, match in each(r"^\t?(?:static )?(?:Json|void) ((?:\w+::)?)(\w+)\(([^;{]*)\)(?: const)?(?: \{.*)?$", sandbox):
        for name in {match[2], match[1] + match[2]}:
            places[name].append((file, match))
    return places


def function_around(text, place):
    """Where the function begins and ends in which a place lies: its braces stand in lines of their own, or all in one line."""
    line = text.rfind("\n", 0, place) + 1
    if re.match(r"\t?[^\s{}][^\n]*\) (?:const )?\{ .*\}$", text[line:text.find("\n", line)]):
        return line, text.find("\n", line)
    braces = re.compile(r"\n(\t*)\{\n").finditer(text, 0, place)
    begin = collections.deque(braces, 1)
    return (begin[0].start(), text.find(f"\n{begin[0][1]}}}", place)) if begin else (0, len(text))


def sent_by(file, begin, value, known=()):
    """What a value has, which stands at a place of a file."""
    begin += len(value) - len(value.lstrip())
    value = value.strip()
    if (file, begin) in known:
        return Sent()
    known += ((file, begin),)
    if choice := re.fullmatch(r"[^?{}]* \? (.*) : (.*)", value, re.S):
        sent = sent_by(file, begin + choice.start(1), choice[1], known)
        sent.add(sent_by(file, begin + choice.start(2), choice[2], known))
        return sent
    if listed := re.fullmatch(r"(?:Json ?)?\{(.*)\}", value, re.S):
        return sent_in_braces(file, begin + listed.start(1), listed[1])
    if re.fullmatch(r"Json::(?:Object|Array)\(\)|Json\(\)|", value):
        return Sent()
    if moved := re.fullmatch(r"(?:std::)?move\((\w+)\)", value):
        return sent_by_variable(file, begin, moved[1], known)
    if re.fullmatch(r"\w+", value):
        return sent_by_variable(file, begin, value, known)
    call = re.match(r"(?:\w+(?:\.|->))*((?:\w+::)?\w+)\(", value)
    if call and parts(value[call.end():], "")[0][1] == value[call.end():-1].strip():
        return returned_by(call[1], file, known)
    return Sent(False)


def sent_in_braces(file, begin, listed):
    """What {{"count", 3}, {"left", 5}} has."""
    sent = Sent()
    for at, pair in parts(listed):
        named = re.match(r'\{"(\w+)",', pair)
        if named:
            start = begin + at + listed[at:].index("{")
            sent.members[named[1]].append((file, start, start + named.end(), pair[named.end():-1]))
        elif pair:
            sent.isKnown = False
    return sent


def returned_by(name, file, known):
    """What a function returns. One of the same source goes before others."""
    homes = functions().get(name) or functions()[last_word(name)]
    homes = [place for place in homes if place[0] == file] or homes
    sent = Sent(len(homes) == 1)
    for home, head in homes:
        body = body_of(texts[home], head.start())
        begin = texts[home].index(body, head.start())
        for given in re.finditer(r"\breturn ([^;]*);", body):
            sent.add(sent_by(home, begin + given.start(1), given[1], known))
    return sent


def sent_by_variable(file, place, name, known):
    """What a variable of a function gets, until the function ends."""
    text = texts[file]
    begin, end = function_around(text, place)
    sent = Sent(bool(re.search(rf"\bJson [^;&]*?\b{name}\b", text[begin:end])))
    steps = rf"(?<![\w.>]){name}(?:(\{{)| = |\.(Merge|Append)\(|\.(?:Set|Add)\(\"(\w+)\", |(\[))"
    for step in re.compile(steps).finditer(text, begin, end):
        if step[4]:
            sent.isKnown = False
        elif step[3]:
            sent.members[step[3]].append((file, step.start(), step.end(), parts(text[step.end():step.end() + 5000], "")[0][1]))
        else:
            start = step.end() - bool(step[1])
            sent.add(sent_by(file, start, text[start:start + 1] + parts(text[start + 1:end], ";")[0][1] + "}" if step[1]
                else parts(text[start:end], ",;")[0][1], known))
    # Relics::PayWithBonus(account, won) adds something, too.
    for call in re.compile(rf"\b(\w+)\(([^;{{}}]*, )?{name}(?=[,)])").finditer(text, begin, end):
        number = len(parts(call[2] or "")) - bool(call[2])
        for home, head in functions()[call[1]]:
            taken = [words for _, words in parts(head[3])]
            if number < len(taken) and (changed := re.fullmatch(r"Json &(\w+)", taken[number])):
                body = body_of(texts[home], head.start())
                inside = texts[home].index(body, head.start()) + body.index("{") + 2
                more = sent_by_variable(home, inside, changed[1], known + ((file, place),))
                sent.members.update({name: places for name, places in more.members.items() if name not in sent.members})
    return sent


def sent_in_data(file, data):
    """What a data file has, or a part of it."""
    while isinstance(data, dict) and (inner := data.get("message", data.get("result"))) is not None:
        data = inner
    # "$cannons" is filled in later.
    sent = Sent(not isinstance(data, str))
    if isinstance(data, list):
        for value in data:
            sent.add(sent_in_data(file, value))
    elif isinstance(data, dict):
        for name, inner in data.items():
            sent.members[name.rstrip("?")].append((file, 0, 0, inner))
    return sent


def argument(file, begin):
    """The argument of a call that begins at a place."""
    return parts(texts[file][begin:begin + 8000])[0][1]


@functools.cache
def all_sent():
    """What the sandbox sends under the name of each message."""
    messages = collections.defaultdict(Sent)
    for folder in ("messages", "answers"):
        for file in (root / f"sandbox/{folder}").glob("*.json"):
            try:
                data = json.loads(file.read_text())
            except ValueError:
                # This is told elsewhere.
                data = "$"
            messages[file.stem.split("@")[0]].add(sent_in_data(file, data))
    for request, (file, body) in answers().items():
        head = re.search(rf'^ANSWER\("{request}"\)', texts[file], re.M).start()
        begin = texts[file].index(body, head)
        for reply in re.finditer(r"\bReply\(", body):
            messages[request].add(sent_by(file, begin + reply.end(), argument(file, begin + reply.end())))
        # A function may answer in its place.
        messages[request].isKnown &= not re.search(r"\(server\b|\*this|\bSendAnswerFile\(", body)
    for file, text, match in each(r'\bSend\("(\w+)", ', sandbox):
        sent = sent_by(file, match.end(), argument(file, match.end()))
        names = {value.strip() for _, _, _, value in sent.members["action"]}
        for name in names or {""}:
            if re.fullmatch(r'"\w+"|', name):
                messages["_".join(filter(None, (match[1], name.strip('"'))))].add(sent)
            else:
                for quoted in re.findall(r'"(\w+)"', text):
                    messages[f"{match[1]}_{quoted}"].isKnown = False
    return messages


named = {match[1]: match[2] for _, _, match in each(r"\busing (\w+) = Result<(\w+)>", client)}
# How the client gets a member of a value: in.At("res"), RequiredMember(in, "res"), and some in one call
MEMBER = r'(?:(?<![\w.>]){0}\.(?:At|Has|Find)\("{1}"\)|\b(?:Read\w*Member|RequiredMember|J\w*Obj\w*|Int|Long|Str|Bool|Double|Float)\({0}, "{1}"[,)])'
READS = r"\bREAD(?:_REQUIRED)?\({0}, ([^)]*)\)|" + MEMBER


@functools.cache
def readers():
    """The functions that take a Json, by their names: Inbox::Parse(const Json &info)"""
    homes = collections.defaultdict(list)
    for file, _, match in each(r"^\t*(?!return|else)[\w:<>&* ]+ ((?:\w+::)?)(\w+)\(const Json &(\w+)[^;]*$", client):
        for name in {match[2], match[1] + match[2]}:
            homes[name].append((file, match))
    return homes


def reads_in(file, begin, end, value, kinds={}, known=()):
    """The members that some code reads of a value: their places, names, and what is read of them in turn. The value is a pattern."""
    text = texts[file]
    names, words = {value}, set(re.findall(r"\w+", text[begin:end]))
    for alias in re.compile(rf"\bJson [&*]?(\w+)(?: = {value};| : {value}(?:\.Items\w*\(\))?\))").finditer(text, begin, end):
        names.add(alias[1])
    for name in names:
        for match in re.compile(READS.format(name, r"(\w+)")).finditer(text, begin, end):
            for word in re.findall(r"\w+", match[1] or match[2] or match[3]):
                if kind := next((part for part in reversed(re.findall(r"\w+", kinds.get(word, ""))) if part in classes()), None):
                    yield file, match.start(), word, functools.partial(reads_of, kind, file)
                else:
                    inner = MEMBER.format(name, word)
                    yield file, match.start(), word, lambda inner=inner: (list(reads_in(file, begin, end, inner)), words)
        # SlotsInboxModel::Parse(result)
        for call in re.compile(rf"\b((?:\w+::)?\w+)\({name}[,)]").finditer(text, begin, end):
            homes = [place for place in readers().get(call[1], ()) if place[0] == file] or readers().get(call[1], ())
            if len(homes) == 1 and call[1] not in known:
                home, head = homes[0]
                body = body_of(texts[home], head.start())
                at = texts[home].index(body, head.start())
                yield from reads_in(home, at, at + len(body), head[3], {}, (*known, call[1]))


def reads_of(kind, file):
    """The members that a struct reads of a Json, with their places and types, and all words of its functions."""
    reads, words = [], set()
    homes = classes().get(kind, ())
    for home, body in [place for place in homes if place[0] in (file, file.with_suffix(".h"))] or homes if len(homes) == 1 else ():
        types = {name: type for type, name in members_of(body)}
        begin, indent = texts[home].index(body), re.search(r"\n\t+(?=\S)", body)[0]
        # Structs within it have a Read of their own.
        places = [(home, begin + match.end(1), match[2]) for match in re.finditer(rf"({indent})void Read\(const Json &(\w+)\)(?!;)", body)]
        beside = home.with_suffix(".cpp")
        places += [(beside, match.start(), match[1]) for match in re.finditer(rf"\b{kind}::Read\(const Json &(\w+)\)", texts.get(beside, ""))]
        for source, place, value in places:
            code = body_of(texts[source], place)
            at = texts[source].index(code, place)
            reads += reads_in(source, at, at + len(code), value, types)
        words |= set(re.findall(r"\w+", body + "".join(body_of(texts[source], place) for source, place, _ in places)))
    return reads, words


@functools.cache
def sandbox_words():
    return {word for file in (root / "sandbox").rglob("*.*") if file.is_file() for word in re.findall(r"\w+", file.read_text())}


def compare(message, reads, words, sent):
    """Tells each member that is read and not sent."""
    unread = [name for name in sent.members if name not in words | USUAL]
    # What other servers send may lack some members, unless the client requires them, or nobody reads what it has in their place.
    request = message.split()[-1]
    is_own = request in answers() and not (root / f"sandbox/messages/{request}.json").exists()
    # Rewards have several forms: {"item:13101": 2}, or {"name": "item:13101", "count": 2}
    isCompared = sent.members and not {"name", "itemId"} & sent.members.keys() and not any(":" in name for name in sent.members)
    for file, place, name, inner in reads if isCompared else ():
        if places := sent.members.get(name):
            inside = Sent()
            for home, _, begin, value in places:
                inside.add(sent_by(home, begin, value) if begin else sent_in_data(home, value))
            compare(f"{name} of {message}", *inner(), inside)
        elif (sent.isKnown or name not in sandbox_words()) and name not in USUAL and (is_own or unread or re.match(r"READ_REQUIRED|RequiredMember", texts[file][place:])):
            given = next(iter(difflib.get_close_matches(name, unread, 1, 0.5) or unread), None)
            home, begin, *_ = sent.members[given or next(iter(sent.members))][0]
            if not is_newer(home, file):
                report(file, place, f"{message} has no {name}" + (f", but {given}" if given else ""))
                continue
            if home not in texts:
                texts[home] = home.read_text()
                begin = texts[home].find(f'"{given}')
            report(home, begin, f"the client reads {name} of {message}, and " + (f"not {given}" if given else "this has no such member"))


# All handlers of a message, and the scripts that name it, read it together.
handlers, kinds_of = collections.defaultdict(lambda: ([], set())), {}
for file, text, match in each(r'^(?:HANDLE(?:_FIRST)?\("(\w+)", const (?:Result<)?(\w+)>? &(\w*)\)|MESSAGE\((\w+), "(\w+)").*', client):
    kind, message = match[2] or match[4], match[1] or match[5]
    if kind == "Json":
        body = body_of(text, match.start())
        begin = text.index(body, match.start())
        reads = list(reads_in(file, begin, begin + len(body), MEMBER.format(match[3], "result")))
        words = set(re.findall(r"\w+", body))
    else:
        reads, words = reads_of(named.get(kind, kind), file)
    handlers[message][0].extend(reads)
    handlers[message][1].update(words)

    # HANDLE("gift_info", const MsgGiftTaken &msg): nothing of what it reads is there.
    other, known = kinds_of.setdefault(message if kind != "Json" else None, (kind, f"{file.relative_to(root)}"))
    names, sent = {name for *_, name, _ in reads} - USUAL, all_sent()[message]
    if other != kind != "Json":
        report(file, match.start(), f"{known} reads {message} as a {other}, and this as a {kind}")
    elif len(names) > 1 and sent.isKnown and sent.members and not names & sent.members.keys() and "Robot" not in kind:
        meant = [other for other, others in all_sent().items() if names <= others.members.keys()]
        report(file, match.start(), f"{message} has no {min(names)}" + (f"; is {meant[0]} meant?" if len(meant) == 1 else ""))
for text in read("content/lua_*/*.lua").values():
    for message in set(re.findall(r'"(\w+)"', text)) & handlers.keys():
        handlers[message][1].update(re.findall(r"\.(\w+)\b(?! ?\()", text))
for message, (reads, words) in handlers.items():
    if message != ALL_NEWS:
        compare(message, reads, words, all_sent()[message])

# What is sent, and nobody handles. Tables and halls put their name before that of a message, and an example's file may tell more behind it.
PREFIX = re.compile(r"^(?:table_call2?_|game_|user_|hall_)")
named_in_client = {
    PREFIX.sub("", word) for file, text in (client | read("content/lua_*/*.lua")).items() if file.parent.name != "names"
    for word in re.findall(r'"(\w+)"', text)
}
for message, sent in all_sent().items():
    file, place, *_ = next((places[0] for name, places in sent.members.items() if name not in USUAL), (None, 0))
    words = PREFIX.sub("", message).split("_")
    isNamed = any("_".join(words[:number]) in named_in_client for number in range(len(words), 1, -1)) or words[0] in named_in_client
    if file and "-" not in message and not isNamed and not re.search(r'"message": \[', file.read_text()):
        texts.setdefault(file, "")
        report(file, place, f'nobody reads {message}: HANDLE("{message}", ..) in client/')
sys.exit(bool(found))
