#!/usr/bin/env -S python3 -B
"""Finds members of messages that the client reads under one name, and the sandbox sends under another."""
import collections
import difflib
import functools
import json
import re
import sys

from sources import answers, body_of, classes, client, each, found, guess, is_newer, last_word, members_of, near, parts, read, report, root, sandbox, struct_of, texts

scripts = read("content/lua_*/*.lua")

# These come by themselves.
USUAL = {"cmd", "action", "code", "gameId", "userId", "result"} | {
    # Only what other players have sent, and what relics add.
    "is_present", "artifact_addition",
}
# Only other clients read them.
UNREAD = {"indexFlg", "slot_mail_type", "chg_index_list", "final_chip", "fFlg", "gunLevel", "icon_cdn", "checkin_id"}
# The sandbox does without them.
WITHOUT = {
    ("next", "gup"), ("readid", "message_list"), ("error", "prod_delivery"), ("seatId", "game_chgGunCrg"), ("privilege_add_ratio", "tabs of game_prod_list"),
    ("attachment", "list of mail_box_info of info of slot_inbox_get_info"),
}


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
    # auto row = [&](int rank) -> Json { return {{"rank", rank}}; };
    for file, _, match in each(r"^\t+(?:const )?auto ()(\w+) = \[[^\]]*\]\(([^;{]*)\)(?: -> Json)? ?\{.*$", sandbox):
        places[match[2]].append((file, match))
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
    if listed := re.fullmatch(r"Json::Array\(\{(.*)\}\)", value, re.S):
        sent = Sent()
        for at, row in parts(listed[1]):
            sent.add(sent_by(file, begin + listed.start(1) + listed[1].index(row, at), row, known))
        return sent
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
    steps = rf"(?<![\w.>]){name}(?:(\{{)| = |\.(Merge|Append)\(|\.(?:Set|Add)\(\"(\w+)\", |(\[|\.Set\((?!\")))"
    for step in re.compile(steps).finditer(text, begin, end):
        if step[4]:
            # ranks.Set(to_string(i), {{"uid", userId}}) is a list, too.
            pairs = parts(text[step.end():step.end() + 5000])
            rows = sent_by(file, step.end() + pairs[1][0], pairs[1][1], known) if step[4] == ".Set(" and len(pairs) > 1 else Sent()
            sent.add(rows)
            sent.isKnown &= bool(rows.members)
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
    elif isinstance(data, dict) and data and all(re.search(r"^\d+$|\d{3}", name) for name in data):
        # A list by ids.
        return sent_in_data(file, list(data.values()))
    elif isinstance(data, dict):
        for name, inner in data.items():
            sent.members[name.rstrip("?")].append((file, 0, 0, inner))
    return sent


def argument(file, begin):
    """The argument of a call that begins at a place."""
    return parts(texts[file][begin:begin + 8000])[0][1]


def sent_in_files(folder):
    """What the data files of a folder have, by their names."""
    messages = collections.defaultdict(Sent)
    for file in (root / f"sandbox/{folder}").glob("*.json"):
        try:
            data = json.loads(file.read_text())
        except ValueError:
            # This is told elsewhere.
            data = "$"
        messages[re.split("[@-]", file.stem)[0]].add(sent_in_data(file, data))
    return messages


@functools.cache
def quoted():
    """All names that stand in quotes in the client and its scripts: those of messages, and some of their members."""
    return set(re.findall(r'"(\w+)"', "\n".join([*client.values(), *scripts.values()])))


@functools.cache
def all_sent():
    """What the sandbox itself sends under the name of each message."""
    messages = sent_in_files("answers")
    for request, (file, body) in answers().items():
        head = re.search(rf'^ANSWER\("{request}"\)', texts[file], re.M).start()
        begin = texts[file].index(body, head)
        for reply in re.finditer(r"\bReply\(", body):
            messages[request].add(sent_by(file, begin + reply.end(), argument(file, begin + reply.end())))
        # A function may answer in its place.
        messages[request].isKnown &= not re.search(r"\(server, request\b|\*this|\bSendAnswerFile\(", body)
    for file, text, match in each(r'\bSend(?:Later\([^"();]*, |\()"(\w+)",\s+', sandbox):
        sent = sent_by(file, match.end(), argument(file, match.end()))
        names = {value.strip() for _, _, _, value in sent.members.get("action", ())}
        for name in names or {""}:
            if re.fullmatch(r'"\w+"|', name):
                message = "_".join(filter(None, (match[1], name.strip('"'))))
                messages[message].add(sent)
                if message not in quoted():
                    meant = next(iter(difflib.get_close_matches(message, quoted(), 1, 0.8)), None)
                    what = f"; is {meant} meant?" if meant else f': HANDLE("{message}", ..) in client/ does'
                    report(file, match.start(), f"nobody hears {message}" + what)
            else:
                for word in re.findall(r'"(\w+)"', text):
                    messages[f"{match[1]}_{word}"].isKnown = False
    # messages.push_back({"chg", change})
    for _, _, match in each(r'(?<!\{)\{"(\w+)", (?:\w+|\{.*\})\}\)', sandbox):
        if match[1] in messages:
            messages[match[1]].isKnown = False
    return messages


# READ(in, count), Int(in, "count"), ReadMember(in, "count", slices), in.At("count")
READS = r"\bREAD(?:_REQUIRED)?\({0}, ([^)]*)\)|\b\w+(?:<[\w:]+>)?\({0}, \"(\w+)\"(?:, (\w+)\))?|(?<![\w.>]){0}\.(?:At|Has|Find)\(\"(\w+)\"\)"


@functools.cache
def takers():
    """The client's functions that take a Json: by their names, where each one begins, its class, and what it calls the Json."""
    places = collections.defaultdict(list)
    for file, _, match in each(r"^\t?\w[^;()]*?\b(?:(\w+)::)?(\w+)\((?:[^;()]*, )?const Json &(\w+)(?:, [^;()]*)?\)(?: const)?(?: \{.*)?$", client):
        places[match[2]].append((file, match.start(), match[1], match[3]))
    return places


def reads_in(file, begin, end, value, kinds={}, known=()):
    """The members that some code, and what it calls, read of a value: their places, names, and what is read of them in turn.
    Also returns all words of the code."""
    text = texts[file]
    reads, names, words = [], {value}, set(re.findall(r"\w+", text[begin:end]))
    form = re.escape(value)
    if part := re.fullmatch(r'(.*)\.At\(("\w+")\)', value):
        # const Json *result = JsonObj(msg, "result")
        form = rf"(?:{form}|[\w:]+\({re.escape(part[1])}, {part[2]}\))"
    for alias in re.compile(rf"\bJson ([&*]?)(\w+)(?: = {form}[;)]| : {form}(?:\.Items\w*\(\))?\))").finditer(text, begin, end):
        names |= {alias[2], alias[1].replace("&", "") + alias[2]}
    # for(const auto &[name, pack] : in.At("packs").Members())
    names |= {alias[1] for alias in re.compile(rf"\bauto &?\[\w+, (\w+)\] : {form}\.Members\(\)\)").finditer(text, begin, end)}
    for name in names:
        for match in re.compile(READS.format(re.escape(name))).finditer(text, begin, end):
            for word in re.findall(r"\w+", match[1] or match[2] or match[4]):
                if kind := next((part for part in reversed(re.findall(r"\w+", kinds.get(match[3] or word, ""))) if part in classes()), None):
                    reads.append((file, match.start(), word, functools.partial(reads_of, kind, file)))
                else:
                    inner = f'{name}.At("{word}")'
                    reads.append((file, match.start(), word, functools.partial(reads_in, file, begin, end, inner, kinds)))
        # ReadAs<MsgCake>(msg), ReadValue(pack, packs.emplace_back())
        for match in re.compile(rf"<(\w+)>\({re.escape(name)}\)|\bReadValue\({re.escape(name)}, (\w+)").finditer(text, begin, end):
            kind = match[1] or (re.findall(r"\w+", kinds.get(match[2], "")) or [""])[-1]
            more, others = reads_of(struct_of(kind), file)
            reads += more
            words |= others
        # Model::Apply(msg)
        for call in re.compile(rf"(?:(\w+)::)?\b(\w+)\((?:[^;()]*, )?{re.escape(name)}(?:, [^;()]*)?\)").finditer(text, begin, end):
            for home, place, owner, parameter in takers().get(call[2], ()):
                if (owner == call[1] if call[1] else home == file) and (home, place) not in known:
                    code = body_of(texts[home], place)
                    at = texts[home].index(code, place)
                    more, others = reads_in(home, at, at + len(code), parameter, {}, known + ((home, place),))
                    reads += more
                    words |= others
    return reads, words


def reads_of(kind, file):
    """The members that a struct reads of a Json, with their places and types, and all words of its functions."""
    reads, words = [], set()
    homes = classes().get(kind, ())
    for home, body in [place for place in homes if place[0] in (file, file.with_suffix(".h"))] or (homes if len(homes) == 1 else ()):
        types = {name: type for type, name in members_of(body)}
        begin, indent = texts[home].index(body), re.search(r"\n\t+(?=\S)", body)[0]
        # Structs within it have a Read of their own.
        places = [(home, begin + match.end(1), match[2]) for match in re.finditer(rf"({indent})void Read\(const Json &(\w+)\)(?!;)", body)]
        beside = home.with_suffix(".cpp")
        places += [(beside, match.start(), match[1]) for match in re.finditer(rf"\b{kind}::Read\(const Json &(\w+)\)", texts.get(beside, ""))]
        for source, place, value in places:
            code = body_of(texts[source], place)
            at = texts[source].index(code, place)
            more, others = reads_in(source, at, at + len(code), value, types)
            reads += more
            words |= others
        words |= set(re.findall(r"\w+", body + "".join(body_of(texts[source], place) for source, place, _ in places)))
    return reads, words


def inside(places):
    """What the objects have that stand under one name."""
    sent = Sent()
    for home, _, begin, value in places:
        sent.add(sent_by(home, begin, value) if begin else sent_in_data(home, value))
    return sent


def as_reads(example):
    """The members of an example, in place of what its handlers read where that is not clear."""
    reads = [(places[0][0], 0, name, functools.partial(lambda places: as_reads(inside(places)), places)) for name, places in example.members.items()]
    return reads, set(example.members)


def compare(message, reads, words, sent, example, isOwn):
    """Tells each member that is read and not sent, and the one that is sent in its place. What other servers send may lack some members, and has
    others that nobody needs here: of that, the examples tell."""
    if not reads:
        reads, words = as_reads(example)
    unread = [name for name in sent.members if name not in words | USUAL | UNREAD]
    # Where several are missing, the sandbox does without that part of the message.
    lacking = {name for _, _, name, _ in reads if name in example.members and name not in sent.members} - USUAL
    for file, place, name, inner in reads if sent.members else ():
        if places := sent.members.get(name):
            compare(f"{name} of {message}", *inner(), inside(places), inside(example.members.get(name, ())), isOwn)
        elif name not in USUAL and (name, message) not in WITHOUT:
            alike = difflib.get_close_matches(name, unread, 1, 0.5)
            if not sent.isKnown and not (alike and alike[0] not in quoted()):
                continue
            given = next(iter(alike or unread), None)
            # What has no other in its place may be a choice.
            if not (given or isOwn or lacking == {name} or texts.get(file, "").startswith("READ_REQUIRED", place)):
                continue
            home, begin, *_ = sent.members[given or next(iter(sent.members))][0]
            if file in texts and not is_newer(home, file):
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
    reads, words = handlers[message]
    if kind == "Json":
        body = body_of(text, match.start())
        begin = text.index(body, match.start())
        more, others = reads_in(file, begin, begin + len(body), match[3])
    else:
        more, others = reads_of(struct_of(kind), file)
    # Some read the whole message.
    whole = [inner() for _, _, name, inner in more if name == "result"]
    for more, others in whole or ([(more, others)] if kind != "Json" else ()):
        reads += more
        words |= others
    other, home = kinds_of.setdefault(message if kind != "Json" else None, (kind, file.relative_to(root)))
    if other != kind != "Json":
        report(file, match.start(), f"{home} reads {message} as a {other}, and this as a {kind}")
for text in scripts.values():
    for message in set(re.findall(r'"(\w+)"', text)) & handlers.keys():
        handlers[message][1].update(re.findall(r"\.(\w+)\b(?! ?\()", text))
# The game ignores members whose names it does not know, such as {{"cuont", 3}}.
known = {word for text in (client | read("content/**/*.lua") | read("content/**/*.script")).values() for word in re.findall(r"\w+", text)}
known |= {name for text in sandbox.values() for name in re.findall(r'\.(?:At|Has|Find)\("(\w+)"\)', text)} | UNREAD
# nextTime for next_time
in_other_form = {word.replace("_", "").lower(): word for word in sorted(known) if word[0].islower()}
for file, text, match in each(r'(?<!\w)\{"([a-z]\w+)",\s+(?!")|\.Set\("(\w+)", ', sandbox):
    if (name := match[1] or match[2]) not in known and file.parent.name != "servers":
        meant = in_other_form.get(name.replace("_", "").lower()) or near(name, known)
        report(file, match.start(), f"nobody reads {name}" + guess(name, meant))


def tell_unread(message, sent, words):
    """Tells what the scripts of a page would not find, since they do not know its name."""
    for name, places in sent.members.items():
        home, begin, *_ = places[0]
        if name not in words | USUAL | UNREAD and home in texts:
            report(home, begin, f"no script of {message} reads {name}")
        tell_unread(message, inside(places), words)


# Messages that only scripts hear, and pages: Captain::Page sends what Captain.lua shows.
for message, sent in all_sent().items():
    if message not in handlers and (hearing := [text for text in scripts.values() if f'"{message}"' in text]):
        tell_unread(message, sent, set(re.findall(r"\w+", "".join(hearing))))
of_pages = "".join(text for file, text in client.items() if file.stem == "Activity")
for file, text, match in each(r"^Json (\w+)::Page\(", sandbox):
    if pages := [text for script, text in scripts.items() if script.stem == match[1]]:
        tell_unread(match[1], returned_by(f"{match[1]}::Page", file, ()), set(re.findall(r"\w+", pages[0] + of_pages)))

# An item without its count, or a count without its item: {{"itemId", ItemId::FURY}, {"amount", 3}}
ITEM = r'\{"(?:itemId|name)", [^{}]*(?:\b(?:ItemId|CurrencyId)::(?!USER)[A-Z]|\bitem(?:Name|Id)\b|\bitem\(|At\("name"\))'
for file, text, match in each(r'(?:\b(?:[rR]ewards|[iI]tems|[gG]ifts)(\.Append)\(|Json::Array\(\{)?\{(?=\{")', sandbox):
    pairs = [pair for _, pair in parts(text[match.end():match.end() + 2000])]
    names = re.findall(r'^\{"(\w+)', "\n".join(pairs), re.M)
    if any(re.match(ITEM, pair) for pair in pairs) and not re.search(r"(?i)count\b|ratio\b", " ".join(names)):
        report(file, match.start(), 'how many of it the client reads in "count"')
    elif match[1] and "count" in names and not {"itemId", "name"} & set(names):
        report(file, match.start(), 'which item it is the client reads in "name", or in "itemId"')

examples = sent_in_files("messages")
for message in handlers.keys() | all_sent().keys():
    sent, example = all_sent()[message], examples[message]
    isOwn = message in answers() and not example.members
    compare(message, *handlers[message], *((sent, example) if sent.members else (example, Sent())), isOwn)

# What is sent, and nobody handles. Tables and halls put their name before that of a message, and an example's file may tell more behind it.
PREFIX = re.compile(r"^(?:table_call2?_|game_|user_|hall_)")
named_in_client = {
    PREFIX.sub("", word) for file, text in (client | scripts).items() if file.parent.name != "names"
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
