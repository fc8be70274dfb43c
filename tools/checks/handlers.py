#!/usr/bin/env -S python3 -B
"""Finds what the client forgets when an answer comes: that the server may refuse, and that what it has told before is no longer so."""
import collections
import re
import sys

from sources import all_done_by, answers, body_of, class_near, client, each, found, functions_of, read, report, sandbox, struct_of, texts

scripts = "\n".join(read("content/lua_*/*.lua").values())
handlers = {match[1]: (file, match.start(), body_of(text, match.start())) for file, text, match in each(r'^HANDLE\("(\w+)",.*', client)}

# What listeners do, with their functions
listeners = collections.defaultdict(str)
for file, text, match in each(r'\b(?:ON_EVENT|HEARS)\("?(\w+)"?, (\w+)\)|^LISTEN(?:_TO)?\("?(\w+)"?.*', client):
    near = text + texts.get(file.with_suffix(".h"), "")
    listeners[match[1] or match[3]] += all_done_by(functions_of(near)[match[2]] if match[2] else body_of(text, match.start()), near)


# What the functions of classes do, with the others of their source: Parcel::Apply
methods = {}
for file, text, match in each(r"^[\w:<>&*][^\n(=]*\b(\w+)::(\w+)\([^;]*$", client):
    methods[match[1], match[2]] = (body_of(text, match.start()), text)


def all_done_for(message):
    """What the client does when a message comes, with the functions of other classes, and the listeners of the events that it raises."""
    file, _, body = handlers[message]
    done, new, known = "", all_done_by(body, texts[file]), set()
    while new:
        done += new
        events = set(re.findall(r"\b(?:Trigger|Raise)\(\"?(\w+)", new)) - known
        calls = set(re.findall(r"\b(\w+)::(?:Inst\(\)\.)?(\w+)\(", new)) & methods.keys() - known
        known |= events | calls
        new = "".join([listeners[event] for event in events] + [all_done_by(*methods[call]) for call in calls])
    return done


# An answer that refuses has no rewards, and closes no window.
ASKS = re.compile(r"[cC]ode\b|\breason\b|[rR]efus|Result\(|\b(?:Has|IsEmpty|Size)\(")
for request, (file, place, body) in handlers.items():
    _, answer = answers().get(request, (None, ""))
    if re.search(r"\bRefuse\(", answer) and re.search(r"const Json &\w+\)", texts[file][place:texts[file].index("\n", place)]):
        if re.search(r"Rewards\(|\bTrigger\(|\bClose\w*\(|\bRaise\(", body) and not ASKS.search(all_done_by(body, texts[file])):
            what = 'if(msg.At("result").At("code").As<int>()) return MessageTip::ShowText("string_lingqushibai");'
            report(file, place, f"this is done when the server refuses, too: {what}")

# Nor has it the state of an answer that is read as a struct: all its members are 0 then.
for file, text, match in each(r'^HANDLE\("(\w+)", const (?:Result<)?(\w+)>? &.*', client):
    _, answer = answers().get(match[1], (None, ""))
    struct = class_near(struct_of(match[2]), file)
    # No rewards are none to show.
    isOnlyPaid = "BookRewards(" in body_of(text, match.start())
    if match[2] != "Json" and not isOnlyPaid and re.search(r"\bRefuse\(", answer) and "READ(" in struct and not re.search(r"[cC]ode\b|reason\b|READ_REQ|[eE]rror|: public|\bresult\b", struct):
        report(file, match.start(), f"a refusal comes here, too, with all members 0: READ(in, code, ..) and if(msg.code) return;")

# The functions that send each request
askers = collections.defaultdict(set)
for file, text, match in each(r"^(?:REQUEST\((\w+)|\w+ (?:\w+::)+(\w+)\().*", client):
    for names in re.findall(r'\bSend\w+\("(\w+)", (?:[\w:]+\()?"(\w+)"', body_of(text, match.start())):
        askers["_".join(names)].add(match[1] or match[2])

# After gift_take the window would go on to offer what gift_info has told.
WRITES = r"\b(?:MarkDone|Write|Increase|Remove)\([^;]*?\b([A-Z][A-Z_]{2,})\b"
COMMON = {"NetSender", "EventCenter", "GameReward", "Popup", "MessageTip", "Config", "Texts", "Trigger", "Raise"}
for request, (home, answer) in answers().items():
    done = all_done_by(answer, texts[home])
    written = set(re.findall(WRITES, done))
    if not written or request not in handlers or f'"{request}"' in scripts or "Ask(" in done:
        continue
    for state, (other, told) in answers().items():
        if other != home or state not in handlers or not askers[state] or re.search(WRITES, told) or f'"{state.split("_", 1)[1]}"' in done:
            continue
        if not written & set(re.findall(r"\w+", all_done_by(told, texts[home]))):
            continue
        # The classes that keep the state
        models = set(re.findall(r"\b([A-Z]\w+)(?=::|\()", all_done_by(handlers[state][2], texts[handlers[state][0]]))) - COMMON
        if not (models | askers[state] | {"CloseWindow"}) & set(re.findall(r"\w+", all_done_for(request))):
            file, place, _ = handlers[request]
            report(file, place, f"the game would go on to show what {state} has told before: {min(askers[state])}() asks for it anew")

# Raise(NewsChanged{..}); news = told;
for file, text, match in each(r"^(\t+)(?:EventCenter::Trigger|Raise)\([^\n]*;\n\1(\w+) = (?!true|false)([a-z]\w*);\n\t*\}", client):
    report(file, match.start(2), f"who hears the event above still finds the old {match[2]}: this comes before it")

# What a spin brings arrives while the reels still turn.
for _, text, match in each(r"^ON_SPIN\(.*", sandbox):
    done = all_done_by(body_of(text, match.start()), text)
    sent = {f"{cmd}_{action}" for cmd in re.findall(r'\bSend\("(\w+)"', done) for action in re.findall(r'"action", "(\w+)"', done)}
    for message in sorted(sent & handlers.keys()):
        shown = all_done_for(message)
        if re.search(r"->text = |->Play\(|->SetActive\(", shown) and "SlotsActionMgr::" not in shown:
            what = 'SlotsActionMgr::Inst().AddBetweenSpins("evt_..", SlotsActionMgr::DAILY_TASKS); shows it afterwards'
            report(*handlers[message][:2], f"this comes while the reels still turn: {what}")
sys.exit(bool(found))
