#!/usr/bin/env -S python3 -B
"""Finds slips in C++ that compile, and then do nothing or something else: a class that templates cannot find, one name for two saved values or
answers, one pair of braces in place of two, a comma forgotten between two texts."""
import collections
import json
import re
import sys

from sources import (
    all_done_by, body_of, class_near, code_of, each, everything, found, functions_of, guess, heard_by, hearing, near, report, results, root, texts,
)

# A class whose base has a REFLECT needs one, too, unless it is only a base of others.
described = {name for text in texts.values() for name in re.findall(r"\b(?:REFLECT|DOCK)\((?:\w+::)*(\w+)", text)}
CLASS = re.compile(r"^\t*(?:class|struct) (\w+)(?: final)? : public (?:\w+::)*(\w+)", re.M)
classes = [(file, match) for file, text in texts.items() for match in CLASS.finditer(text)]
bases = {match[2] for _, match in classes}
for file, match in classes:
    if match[2] in described and match[1] not in described | bases:
        form = f'DOCK({match[1]}, "lobby")' if match[2].endswith("Dock") else f"REFLECT({match[1]}, {match[2]})"
        report(file, match.start(), f"{match[1]} has no {form} in its source, so that nothing finds it")

# Templates create what REFLECT describes, and fill in the parts that it lists.
base_of = {match[1]: match[2] for _, match in classes}
listed_below = collections.defaultdict(str)
for file, text, match in each(r"^REFLECT\(\w+, (\w+)\).*"):
    listed_below[match[1]] += body_of(text, match.start())
PART = r"(?:SharedList<)?Ref<\w+>+"


def is_filled(name, owner, code):
    """Whether somebody fills in a part of a class: itself, a function that takes a Ref<Node> &page, or who writes row->label = .."""
    fillers = "|".join(["-", *re.findall(rf"\b(\w+)\((?:[^()]*, )?{PART} &\w+", code)])
    own = rf"\b{name}(?: = |\.(?:Add|Append|Insert|Resize)\()|\b(?:{fillers})\([^;]*\b{name}\b|::{name}\b"
    return re.search(own, code) or any(owner in text and re.search(rf"[\w\])](?:->|\.){name} = ", text) for text in texts.values())


for file, text, match in each(r"^REFLECT\((\w+), (\w+)\).*", {file: text for file, text in texts.items() if "client" in file.parts}):
    base = base_of.get(match[1], match[2])
    if base != match[2] and base in described:
        report(file, match.start(), f"the base of {match[1]} is {base}: REFLECT({match[1]}, {base})")
    code, listed = code_of(match[1], file), body_of(text, match.start()) + listed_below[match[1]]
    # Structs in the class have parts of their own, after more tabs.
    braces = class_near(match[1], file)
    indent = "\t" * min(map(len, re.findall(r"^\t+", braces, re.M)), default=0)
    for name in re.findall(r"\w+", " ".join(re.findall(rf"^{indent}{PART} ([\w, ]+);", braces, re.M))):
        isUsed = len(re.findall(rf"(?<![\w.>]){name}\b(?!\()", code)) > 1
        if isUsed and not re.search(rf"\b{name}\b", listed) and not is_filled(name, match[1], code):
            report(file, match.start(), f"nobody fills in {name}: FIELDS({name}); in the braces after REFLECT lets templates do it")

# The members of an answer lie under "result", which only a Result reads.
for file, text in texts.items():
    for match in re.finditer(r"\bHANDLE\(\"\w+\", const (?!Msg|Json\b|Result<)(\w+) &", text):
        alias = next((name for name, struct in results().items() if struct == match[1]), None)
        report(file, match.start(), f"{match[1]} is only what lies in the message: const {alias or f'Result<{match[1]}>'} &msg")

# Names that may be defined only once: of saved values, answers, deliveries and so on.
ONCE = {
    r"\bSavedValue<[^;=()]*?>+ \w+(?:\[[^]]*\])?(\{[^;]*);": "saves something else under the name",
    r"\b(?:ANSWER)\((\"[^\"]+\")\)": "answers",
    r"\b(?:Machines::)?Registration<\w+> \w+\((\"\w+\")\)": "has the logic of the machine",
    r"\bRED_DOT\((\"\w+\"),": "counts for the red dot",
    r"\bDATA_VALUE\((\"\w+\"),": "computes",
    r"\b(?:ON_DELIVERY)\(\w+, (\"[^\"]+\")\)": "delivers",
}
for form, what in ONCE.items():
    owners = {}
    for file, text in texts.items():
        for match in re.finditer(form, text):
            # The name is the first word in each pair of braces. The default value follows it.
            for name in re.findall(r'(?:^|\{)"(\w+(?:@\w+)?)"', match[1]):
                owners.setdefault(name, []).append((file, match))
    for name, places in owners.items():
        # The file that was edited last is probably the one with the mistake.
        places.sort(key=lambda place: place[0].stat().st_mtime)
        for file, match in places[1:]:
            report(file, match.start(), f'{places[0][0].relative_to(root)} {what} "{name}", too: it needs a name of its own')

# Whoever reads an account's file, a walk or the code knows a saved value by the same word.
for file, text in texts.items():
    for values in re.finditer(r"\bSavedValue<[^;=()]*?>+ (\w+\{\"[^;]*);", text) if "sandbox" in file.parts else ():
        for constant, name in re.findall(r'\b([A-Z]\w*)\{"(\w+)"', values[1]):
            words = constant.lower().split("_")
            if name != (own := words[0] + "".join(word.capitalize() for word in words[1:])):
                report(file, values.start(), f'{constant} is saved under its own name: {constant}{{"{own}"}}')

# A gift whose taking is never saved can be taken without end.
for file, text in texts.items():
    for values in re.finditer(r"\bSavedValue<[^;=()]*?>+ (\w+\{\"[^;]*);", text) if "sandbox" in file.parts and file.suffix == ".cpp" else ():
        for match in re.finditer(r'\b(\w+)\{"', values[1]):
            reads = re.findall(rf"\b(?:Read|Has|WasDoneToday)\((?:[^;()]|\(\))*\b{match[1]}\)", text)
            if reads and len(reads) == len(re.findall(rf"\b{match[1]}\b", text)) - 1:
                report(file, values.start(), f"{match[1]} is read, and never written: account.Write(..) or ServerDay::MarkDone(..) does that")

# Without a comma between them, two texts become one.
for file, text in texts.items():
    for match in re.finditer(r'(?<=[{(,\s])"\w+"\s+"\w+"(?=\s*[,})])', text):
        first, second = re.findall(r'"\w+"', match[0])
        report(file, match.start(), f"a comma is missing between {first} and {second}")

# A text takes a number as the letter with that code.
for file, text in texts.items():
    for match in re.finditer(r"->(?:text|sprite) = -?\d+;", text):
        report(file, match.start(), "a number would become a letter here: a text stands in quotes")

# In a table of the code one row lacks what all others have, or is a copy that kept its id.
INNER = r"\{(?:[^{}]|\{[^{}]*\})*\}"
ROW = rf"\t+\{{(?:[^{{}}]|{INNER})*\}},?\n"
ENOUGH_ROWS = 5
for file, text in texts.items():
    for table in re.finditer(rf"\w\[\] = \{{\n((?:{ROW})+)", text) if file.suffix == ".cpp" else ():
        rows = [
            (row, set(re.findall(r"(?:^|[\s,{])\.(\w+) = ", re.sub(rf"= {INNER}", "= 0", row[0]))))
            for row in re.compile(ROW).finditer(text, table.start(1), table.end(1))
        ]
        for name in sorted(set().union(*(members for _, members in rows))) if len(rows) >= ENOUGH_ROWS else ():
            if len(lacking := [row for row, members in rows if name not in members]) == 1:
                report(file, text.index("{", lacking[0].start()), f"this row has no .{name}, and all others have one")
        known = set()
        for match in re.compile(r"(?<=[\s{])\.id = ([\w:]+)").finditer(text, table.start(1), table.end(1)):
            if match[1] in known:
                report(file, match.start(), f"{match[1]} stands there twice")
            known.add(match[1])

# A second include would define everything again.
for file, text in texts.items():
    if file.suffix == ".h" and (match := re.search(r"^(?!\s*#pragma once$)\s*\S", text, re.M)) and "#pragma once" not in text:
        report(file, match.start(), "#pragma once has to stand at the top of a header")

# What a template fills in is a Ref, which also knows when the part has gone.
for file, text in texts.items():
    for fields in re.finditer(r"\bREFLECT\((\w+), .*\)\s*\{[^}]*\bFIELDS\(([^)]*)\)", text):
        header = file.with_suffix(".h")
        for match in re.finditer(r"^\t+(\w+) \*(\w+)(?: = nullptr)?;", texts.get(header, ""), re.M):
            if match[2] in re.split(r",\s*", fields[2]):
                report(header, match.start(), f"templates fill in a Ref<{match[1]}> {match[2]}, and no plain pointer")

# {"count", 3} is a list of two values, {{"count", 3}} an object.
ONE_BRACE = re.compile(r'\b(?:Reply|Merge)\(\{"|'
    r'\b(?:Send|SendFishMsg|SendHallMsg|SendSlotsMsg)\((?:"\w+"|\w+\("\w+"\))(?:, "\w+")?, \{"')
for file, text in texts.items():
    for match in ONE_BRACE.finditer(text):
        report(file, match.start(), 'an object has two pairs of braces: {{"count", 3}}')

# The books read a list of names and counts: {"rewards", {{CurrencyId::COINS, 5}}} would be numbers alone.
for file, text in texts.items():
    for match in re.finditer(r'\{"rewards", (?:Json ?)?\{', text) if "sandbox" in file.parts else ():
        report(file, match.start(), "rewards are a list: Account::Rewards({{CurrencyId::COINS, 5}})")

# Reply puts what it gets into the result of a message: neither {"result", won} nor {"rewards", won}, where won has the rewards already
for file, text in texts.items():
    for match in re.finditer(r'\b(Reply|Send(?:Later)?)\((?:[^;{}]*, )?\{\{"result", ', text) if "answers" in file.parts else ():
        report(file, match.start(), f'the client would find it in result.result: {match[1]} makes the "result" itself')
    for match in re.finditer(r'\bJson (\w+)(?:\{| = (?:Json ?)?\{)\{"(\w+)", ', text) if "sandbox" in file.parts else ():
        if twice := re.compile(rf'\{{"{match[2]}", {match[1]}\}}').search(text, match.end(), text.find("\n}", match.end())):
            report(file, twice.start(), f"{match[1]} has {match[2]} in it already: Reply({match[1]})")

# A machine looks up its sounds by these names, and plays nothing for others.
sounds = {name for text in texts.values() for name in re.findall(r'\{"((?:EFFECT|MUSIC)_\w+)", ', text)}
for file, text in texts.items():
    for match in re.finditer(r'\bMachineSounds::(?:Play|StartMusic)\("(\w+)"[,)]', text):
        if match[1] not in sounds:
            report(file, match.start(), f"no machine has a sound {match[1]}: the class of the machine lists its sounds")

# What a queued action begins goes on until its listener says so.
for file, text in texts.items():
    for queued in re.findall(r'\baddOneAction\("(evt_\w+)"', text):
        for listener, other in texts.items():
            for match in re.finditer(rf'\bON_EVENT\("{queued}", (\w+)\)', other):
                does = functions_of(other).get(match[1])
                if does and not re.search(r"refreshActionArray|Open|co_await|Show", all_done_by(does, other)):
                    report(listener, match.start(), f"nothing goes on after {queued}: {match[1]} calls SlotsActionMgr::Inst().refreshActionArray() at its end")

# What runs later finds none of the function's own variables any more.
LATER = r"(?:After|CallFunc|OnDone|Call|Callback|CallIn|(?:NoticeQueue|PopUpQueue)::Add\w*)"
for file, text in texts.items():
    if file.parent.name == "core":
        continue
    kept = [match.start() for match in re.finditer(rf"\b{LATER}\((?:[^;{{}}\[]|\[\])*\[&(?:, |\])", text)]
    for named in re.finditer(r"^\t+auto (\w+) = \[&(?:, |\])", text, re.M):
        if re.search(rf"\b{LATER}\([^;{{}}]*\b{named[1]}\b(?!\()", text[named.end():text.find("\n}", named.end())]):
            kept.append(named.start())
    for place in kept:
        report(file, place, "this runs later, when the variables of this function have gone: their names in place of & copy them")

# The device's clock may be wrong, and in tests no time goes by.
for file, text in texts.items():
    for match in re.finditer(r"\b(?:std::)?time\((?:nullptr|NULL|0)\)|\bsystem_clock::now\(", text) if "engine" not in file.parts else ():
        clock = "server.Now()" if "sandbox" in file.parts else "ServerClock::Today() or ServerClock::NowSeconds()"
        report(file, match.start(), f"the game has its own clock: {clock}")

# A view asks by a function, so that scripts and other views can do so, too.
for file, text in texts.items():
    for match in re.finditer(r"\bSend(?:Fish|Hall|Slots)Msg\(", text) if re.search(r"^REFLECT\(\w+, ", text, re.M) else ():
        report(file, match.start(), "a view calls a function for its request: a REQUEST in the module's *Sender.cpp")

# if(isTaken) Reply(..); goes on, and pays all the same.
for file, text in texts.items():
    if "sandbox" in file.parts:
        for match in re.finditer(r'^\t+(?:else )?if\(.*\)\s+(Reply|Refuse)\((?:[^;"]|"[^"\n]*")*\);\s*\n\t+(?!else\b)(?=\w)', text, re.M):
            report(file, match.start(), f"what follows is done all the same, since a return is missing: return {match[1]}(..);")

# A whole function that answers, with the name of its message.
ANSWER = re.compile(r'^ANSWER\("(\w+)[^)]*\)(?: \{.*\}|\n\{\n(?:.*\n)*?\})', re.M)

# The game waits for an answer. It may come from a function that gets the server.
for file, text in texts.items():
    for match in ANSWER.finditer(text) if "answers" in file.parts else ():
        if not re.search(r"\b(?:Reply|Refuse|Send\w*)\(|\bserver\b", match[0]):
            report(file, match.start(), f"{match[1]} gets no answer: Reply(..) or Refuse() sends one")

# A side button is hidden until its class shows it.
for file, match in classes:
    source = texts[file] + texts.get(file.with_suffix(".cpp"), "")
    if match[2] == "Dock" and not re.search(r"\b(?:(?:Show|SetVisible)\(|SHOWN\b)", source):
        report(file, match.start(), f"{match[1]} never shows: void OnStart() override {{ Show(); }} shows it")

# The tests hold the client to the examples in sandbox/messages, and the server's own answers have the same members.
USUAL = {"cmd", "result", "action", "code", "gameId", "userId"}


def members_of(example):
    """The names in an example's message. A broken file is told elsewhere."""
    try:
        return set(re.findall(r'"(\w+)":', json.dumps(json.loads(example.read_text())["message"]))) - USUAL
    except (OSError, ValueError, KeyError):
        return set()


for file, text in texts.items():
    for match in ANSWER.finditer(text) if "sandbox" in file.parts else ():
        example = root / f"sandbox/messages/{match[1]}.json"
        members = members_of(example)
        for reply in re.findall(r"\bReply\(\{(\{.*?\})\}\)", match[0], re.S):
            given = re.findall(r'(?:^|\}, )\{"(\w+)",', reply)
            # What it asks of the request, it does not send: params.At("task_id")
            lacking = sorted(members - set(re.findall(r'(?<!params\.At\()"(\w+)"', match[0])))
            if lacking and (other := [name for name in given if name not in members | USUAL]):
                place = text.index(f'{{"{other[0]}"', match.start())
                report(file, place, f"{example.relative_to(root)} has {lacking[0]}, which the client reads, and this answer has {other[0]}")

# ServerClock::NowMillis() in a function that returns seconds.
for file, text in texts.items():
    for match in re.finditer(r"\b\w*Seconds\w*\([^;{}]*\)[^;{}]*\{[^{}]*\b\w*Millis\(\)[^{}]*\}", text):
        if not re.search(r"/ \(?\w*\(?1000", match[0]):
            report(file, match.start(), "these are milliseconds, and it returns seconds")

# Where an answer has a function, only that may send the file of the same name.
for file, text in texts.items():
    for match in re.finditer(r'\bANSWER\("([^"]+)"\)', text):
        if (root / f"sandbox/answers/{match[1]}.json").exists() and f'SendAnswerFile("{match[1]}")' not in text:
            report(file, match.start(), f"it answers in place of sandbox/answers/{match[1]}.json, which nobody reads then: "
                "only one of them is needed")

# A banner at the top of a table shows when the controller has its template on the list.
for file, text in texts.items():
    if titles := re.search(r"\bTITLES\[\] = \{([^}]*)\}", text):
        for match in re.finditer(r"\bBanner (\w+)\{[^}]*\.name = ([^,}]+)\}", text):
            if match[2] not in re.split(r",\s*", titles[1].strip()):
                report(file, match.start(), f"{match[1]} never shows, since TITLES lacks {match[2]}")

# The account counts items by their ids, and messages have names for them.
PAID = r"\b(?:account\.(?:Add|Set|Refund|Spend|Count|CountAsGain)|Account::Rewards)\("
for file, text in texts.items():
    for match in re.finditer(PAID + r'\{*"([\w:]+)"', text):
        report(file, match.start(), f'the account knows no "{match[1]}", but CurrencyId::COINS, ItemId::LOCK and the like')
    for match in re.finditer(PAID + r"[^;]*?\bItemId::(COIN|DIAMOND)\b", text):
        report(file, match.start(), f"ItemId::{match[1]} is for messages of a catch alone: CurrencyId::{match[1]}S")
    for match in re.finditer(r'\{"name", ((?:CurrencyId|ItemId)::\w+)', text) if "sandbox" in file.parts else ():
        report(file, match.start(), f"messages have the item's name and no number: Account::NameOf({match[1]})")
    for match in re.finditer(r'\{"(?!rewards")\w+", (?:Json ?)?(\{\{(?:CurrencyId|ItemId)::\w+, [^{}]*\}\})', text) if "sandbox" in file.parts else ():
        report(file, match.start(), f"messages have the items' names and no numbers: Account::ToJson({match[1]})")

# A request has no members that nobody sends: params.At("pgae") is never there.
sent = {word for file, text in texts.items() if "sandbox" not in file.parts for word in re.findall(r"\w+", text)}
sent |= {word for file in (root / "content").glob("lua_*/*.lua") for word in re.findall(r"\w+", file.read_text())}
sent |= {word for file in (root / "content").rglob("*.script") for word in re.findall(r"\w+", file.read_text())}
for file, text in texts.items():
    for match in re.finditer(r'\bparams\.(?:At|Has)\("(\w+)"\)', text) if "sandbox" in file.parts else ():
        if match[1] not in sent:
            meant = near(match[1], sent)
            report(file, match.start(), f"no request has a {match[1]}" + guess(match[1], meant))

# A method On..() handles an event, so it has to be connected to one. The value may be a struct that carries the event's name.
called = set(re.findall(r"(?:->|\.)(On\w+)\(", everything))
# A method's declaration and its definition are no uses, and neither is "OnStart() override { OnNotices(); }".
USE = r"(?<!void )(?<!::)(?<!override \{ )\b(On\w+)"
used = set(re.findall(USE, everything))
inherited = collections.Counter(re.findall(r"::(On\w+)", everything))
for file, text in texts.items():
    source = text + texts.get(file.with_suffix(".cpp"), "") if file.suffix == ".h" else text
    for match in re.finditer(r"^\t+void (On(?!Btn|Click)\w+)\((?:const (?:\w+::)*(\w+) &\w*|[^()]*)\)(?=;| \{|$)", text, re.M):
        # Classes of other sources may inherit what a header defines.
        if match[1] in called or (file.suffix == ".h" and text[match.end()] != ";" and match[1] in used):
            continue
        if match[1] in re.findall(USE, source):
            continue
        if inherited[match[1]] <= bool(re.search(rf"::{match[1]}\(", source)):
            owner = [kind for kind in CLASS.finditer(text, 0, match.start())][-1:]
            place = f"the braces after DOCK({owner[0][1]}, ..)" if owner and owner[0][2].endswith("Dock") else "the REFLECT of its class"
            report(file, match.start(), f"{match[1]} is never called: {hearing(match[1], match[2])}; in {place} says for which event it waits")

# An event brings the values that its listeners read.
readers = {}
for text in texts.values():
    for event, method in re.findall(r'\bON_EVENT\("(\w+)", (\w+)\)', text):
        if kinds := heard_by(method, text):
            readers[event] = max(readers.get(event, (0, "")), (len(kinds), method))


def count_values(listed):
    """How many values stand in {..}: the commas in further brackets count for none."""
    pairs = 1
    while pairs:
        listed, pairs = re.subn(r"\([^()]*\)|\{[^{}]*\}|<[^<>]*>|\"[^\"]*\"", "0", listed)
    return listed.count(",") + 1 if listed.strip() else 0


for file, text in texts.items():
    for match in re.finditer(r'\bEventCenter::Trigger\("(\w+)"(?:, \{([^;]*)\})?\);', text):
        needed, reader = readers.get(match[1], (0, ""))
        if (given := count_values(match[2] or "")) < needed:
            lack = "here is none" if not given else f"here is only {given}" if given == 1 else f"here are only {given}"
            report(file, match.start(), f'{reader} reads {"a value" if needed == 1 else f"{needed} values"} of this event, and {lack}: Trigger("{match[1]}", {{..}})')

# Scripts compare versions as numbers.
for file, text in texts.items():
    for match in re.finditer(r'\bdisplayVersion = "([^"]*)"', text):
        if not re.fullmatch(r"\d+\.\d\d", match[1]):
            report(file, match.start(), f"{match[1]} has not two digits behind the point, as in 1.33: scripts read it as a number")
sys.exit(bool(found))
