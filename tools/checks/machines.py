#!/usr/bin/env -S python3 -B
"""Finds mistakes in slot machines that would only show in play: rules that no machine uses, and shows after which SPIN stays dead."""
import collections
import re
import sys

from sources import body_of, client, each, found, functions_of, near, read, report, root, sandbox, texts

# MachineModel::ScatterCode()
USUAL_SCATTER = "1201"

# const Machines::Registration<TeaHouseLogic> teaHouse("Teahouse");
machines = {file.stem for file in (root / "sandbox/slots/machines").glob("*.json")}
for file, text, match in each(r'^\t*const Machines::Registration<(\w+)> \w+[({]"(\w*)"[)}];', sandbox):
    name = match[2]
    meant = next((other for other in machines if other.lower() == name.lower()), near(name, machines))
    if name not in machines:
        what = f"is {meant} meant?" if meant else f"sandbox/slots/machines has {', '.join(sorted(machines)[:3])} .."
        report(file, match.start(), f"no machine is called {name}, and so nobody plays by the rules of {match[1]}; {what}")

# struct TeaHouseLogic : MachineLogic, without a Registration
used = re.compile(r"[<:] ?(\w+Logic)\b")
known = {name for text in sandbox.values() for name in used.findall(text)}
for file, text, match in each(r"^\t*(?:struct|class) (\w+Logic)(?: final)? : (?:public )?\w+Logic \{", sandbox):
    if match[1] not in known:
        report(file, match.start(), f'no machine plays by these rules: const Machines::Registration<{match[1]}> any("..") names it')

# The reels have numbers, for which the rules have letters: Code('G')
for file, text, match in each(r"(?<!\bCode\()'[A-Z]'", {file: text for file, text in sandbox.items() if file.parent.name == "slots"}):
    report(file, match.start(), f"no symbol is {match[0]}, which is only its letter in the rules: Code({match[0]})")

# What a machine counts is saved, or a player who comes back begins anew. A name saves one value.
for file, text, match in each(r"^(\t*)struct (\w+Logic)(?: final)? : [^;{]*\{$", sandbox):
    body = body_of(text, match.start())
    serialize = re.search(r"\bvoid Serialize\(", body)
    archive = body_of(body, serialize.start()) if serialize else ""
    saved = re.findall(r'\("(\w+)", ', archive)
    for name in sorted({name for name in saved if saved.count(name) > 1}):
        report(file, text.index(f'("{name}", ', match.start()), f"{name} is the name of two saved values")
    for member in re.finditer(rf"^{match[1]}\t(?:int|int32_t|int64_t) (.*);$", body, re.M) if archive else ():
        for name in re.findall(r"(?:^|, )(\w+)", member[1]):
            if name not in re.findall(r"\w+", archive) and re.search(rf"\+\+{name}\b|(?<![\w.]){name} \+= ", body):
                report(file, text.index(member[0], match.start()) + 1, f'{name} is not saved: archive("{name}", {name}) in Serialize does that')

# The reels wait for the symbols that begin free games: ScatterCode() of the model, and "S" in the odds.
NAMED = {"SYMBOL_SCATTER": "S", "SYMBOL_WILD": "W"}
rows = [row.split("\t") for row in (root / "content/config/ct_slots_machines").read_text().split("\n")]
models = {match[1].lower(): (file, text, match) for file, text, match in each(r"^class (\w+)Model : public \w+ \{$", client)}
odds = read("sandbox/slots/machines/*.json")
for name, folder in (row[:2] for row in rows if len(row) > 2 and row[0] in machines):
    source = root / f"sandbox/slots/machines/{name}.json"
    codes = dict(re.findall(r'"(\w)": (\d{4})\b', odds[source]))
    file, text, model = models.get(folder, (source, "", None))
    near_by = "\n".join(text for other, text in client.items() if model and other.parent == file.parent)
    told = re.search(r"\bScatterCode\(\) const override \{ return (?:\w+::)*(\w+);", text)
    number = told and (told[1] if told[1].isdigit() else (re.findall(rf"\b{told[1]} = (\d+)", near_by) or [None])[0])
    if "S" in codes and told and number and number != codes["S"]:
        report(file, told.start(), f'{source.relative_to(root)} says {codes["S"]} for "S", which begins free games, and here it is {number}')
    elif "S" in codes and not told and codes["S"] != USUAL_SCATTER:
        what = f'the reels wait for {USUAL_SCATTER}, unless the model says int ScatterCode() const override {{ return {codes["S"]}; }}'
        report(source, odds[source].index(f'"S": {codes["S"]}'), what)
    for home, other in client.items() if model else ():
        for constant in re.finditer(r"\b(SYMBOL_SCATTER|SYMBOL_WILD) = (\d+)", other) if home.parent == file.parent else ():
            letter = NAMED[constant[1]]
            if letter in codes and constant[2] != codes[letter]:
                report(home, constant.start(), f'{source.relative_to(root)} says {codes[letter]} for "{letter}", and here it is {constant[2]}')

# What a result has to show stands in a queue, and goes on when the listener of an event says so.
slots = {file: text for file, text in client.items() if file.is_relative_to(root / "client/slots")}
# Some events have constants, which each machine has under the same names: CHRISTMAS_EVENT_TYPE::EVT_SACK
EVENT = r'(?:"(\w+)"|(\w+::\w+)\b)'
events = {
    f"{match[1]}::{name}": event for _, text, match in each(r"^\t*struct (\w+)[^;{]*\{$", slots)
    for name, event in re.findall(r'\b([A-Z]\w+) = "([^"\s]+)"', body_of(text, match.start()))
}
QUEUE = r"\b(?:Queue|addOneAction|AddBetweenSpins)\("
queued = {match[1] or events.get(match[2]) for _, _, match in each(QUEUE + EVENT, slots)}
# addOneAction(EventFor(coins), coins)
queued |= {name for _, text, match in each(QUEUE + r"(\w+)\(", slots) for name in re.findall(r'"(evt_\w+)"', functions_of(text)[match[1]])}
base_of = {match[1]: match[2] for _, _, match in each(r"^\t*class (\w+)(?: final)? : public (?:\w+::)*(\w+)", slots)}
bodies, places = collections.defaultdict(str), {}


def add(owner, name, file, place, body):
    bodies[owner, name] += body
    places.setdefault((owner, name), (file, place))


for file, text, match in each(r"^\w[\w:<> ]* [&*]?(\w+)::(\w+)\([^;\n]*(?:$| \{)", slots):
    add(match[1], match[2], file, match.start(), body_of(text, match.start()))
for file, text, match in each(r"^class (\w+)[^;{]*\{$", slots):
    end = text.find("\n};", match.start())
    for method in re.compile(r"^\t\w[\w:<> ]* [&*]?(\w+)\([^;\n]*(?:\)| const| override)(?:$| \{)", re.M).finditer(text, match.end(), end):
        add(match[1], method[1], file, method.start(), body_of(text, method.start()))


def line_of_bases(kind):
    """A class, its base, the base's base .."""
    while kind:
        yield kind
        kind = base_of.get(kind)


def goes_on(kind, handler):
    """Whether a handler, or what it calls in its own object, asks for the next action."""
    reached, left = set(), [(kind, handler)]
    while left:
        owner, name = left.pop()
        body = next((bodies[base, name] for base in line_of_bases(owner) if (base, name) in bodies), None)
        if body is None or (owner, name) in reached:
            continue
        if "refreshActionArray" in body:
            return True
        reached.add((owner, name))
        left += [(base or kind, called) for base, called in re.findall(r"(?<![\w.>:])(?:(\w+)::)?(\w+)\b", body)]
    return False


def machine_of(file):
    """The folder of a machine, or nothing for what all have in common."""
    return file.parent.name if file.parent.parent.name == "machines" else None


# Several machines have an event of the same name.
listeners = collections.defaultdict(list)
for file, text, match in each(rf"\bON_EVENT\({EVENT}, (\w+)\)", slots):
    event = match[1] or events.get(match[2])
    if event and event in queued:
        listeners[event, machine_of(file)].append((re.findall(r"\bREFLECT\((\w+)", text[:match.start()])[-1], match[3]))
for (event, machine), own in sorted(listeners.items(), key=str):
    heard = own + (listeners.get((event, None), []) if machine else [])
    # One of them is enough, and each class that is built on it needs its own.
    good = [(kind, handler) for kind, handler in heard if goes_on(kind, handler)]
    heirs = [(heir, handler) for kind, handler in good for heir in base_of if kind in line_of_bases(heir) and (heir, handler) in places]
    for kind, handler in [pair for pair in heirs if not goes_on(*pair)] if good else heard:
        base = next((base for base in line_of_bases(kind) if (base, handler) in places), None)
        if base:
            report(*places[base, handler], f"SPIN would stay dead: {event} waits in the queue of shows until {handler} calls StartNextAction()")
    # if(!gifts) return;
    for kind, handler in good:
        base = next((base for base in line_of_bases(kind) if (base, handler) in places), None)
        file, place = places.get((base, handler), (None, 0))
        for early in re.finditer(r"([^\n]*\n)[^\n]*\b(?:co_)?return;", bodies[base, handler]):
            if not re.search(r"refreshActionArray|StartNextAction", early[1]):
                report(file, texts[file].index(early[0], place) + len(early[1]),
                    f"SPIN would stay dead: {event} waits in the queue of shows, and {handler} ends here without StartNextAction()")
sys.exit(bool(found))
