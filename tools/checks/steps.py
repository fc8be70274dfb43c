#!/usr/bin/env -S python3 -B
"""Finds what a new window, side button or message lacks, although it compiles: a step that was forgotten, or that comes too early."""
import collections
import re
import sys

from sources import (
    all_done_by, answers, body_of, class_near, classes, client, each, everything, found, hearing, methods, parts, read, report, root, sandbox, texts,
)

# A method of a button that METHODS does not list: no template finds it.
for file, text, match in each(r"^REFLECT\((\w+), \w+\).*", client):
    members, near = class_near(match[1], file), text + texts.get(file.with_suffix(".h"), "")
    for method in re.findall(r"^\t+void (On(?:Btn|Click)\w*)\([^)]*\)(?!.*override)", members, re.M):
        if not re.search(rf"(?<!void )(?<!void {match[1]}::)\b{method}\b", near):
            report(file, match.start(), f"no button finds {method}: METHODS({method}); in these braces lists it")

# The other way round: a button's method that no template names, and nobody calls. Pages of other releases call these.
FOR_PAGES = {
    "OnBtnAppleSignIn", "OnBtnAppleSignOut", "OnBtnBag", "OnBtnDeleteAccount", "OnBtnFbSignIn", "OnBtnGrowthBigGift", "OnBtnInbox",
    "OnBtnLuckyStrike", "OnBtnMemberWeek",
}
in_content = set(re.findall(r"\bOn(?:Btn|Click)\w*", "\n".join(read("content/**/*.*ml").values()) + "\n".join(read("content/**/*.lua").values())))
for file, text, match in each(r"\bMETHODS\(([^)]*)\)", client):
    for method in re.findall(r"\bOn(?:Btn|Click)\w*", match[1]):
        if method not in in_content | FOR_PAGES and not re.search(rf"(?<!void )(?<!::)\b{method}\(|&\w+::{method}\b", everything):
            report(file, match.start(), f"no button calls {method}: Button: {method} in the template does")

# A method that nobody calls: the class itself, those built on it, or others that know it. An event calls it only when the class says so.
connected, heirs, owners = collections.defaultdict(list), collections.defaultdict(set), collections.Counter()
for file, text, match in each(r"^(?:REFLECT|DOCK)\((\w+),.*", client):
    connected[match[1]].append((file, match.start(), body_of(text, match.start())))
for _, _, match in each(r"\b(?:class|struct) (\w+)(?: final)?\s*:\s*public (?:\w+::)*(\w+)"):
    heirs[match[2]].add(match[1])
words = {file: set(re.findall(r"\w+", text)) for file, text in client.items()}
METHOD = re.compile(r"^(\t+)void (\w+)\((?:const (?:\w+::)*(\w+) &)?(?:[^()]|\(\))*\)(?: const)?(?:;| \{|$)", re.M)
declared = [(owner, home, method) for owner in connected for home, body in classes()[owner] for method in METHOD.finditer(body)
    if home in client and "spare" not in home.parts and method[1] == re.search(r"\n(\t+)(?=\S)", body)[1]]
owners.update(method[2] for _, _, method in declared)
# Only scripts outside call these.
OF_SCRIPTS = {
    "CameraEffect::DrawBorder", "GameEffect::BossComing", "GameEffect::CameraScaleEffect", "GameEffect::GoldEruptionFall", "SlotMachinesModel::Clear",
}


def is_called(owner, home, name, takesValue):
    family, new = set(), {owner}
    while new:
        family |= new
        new = {heir for kind in new for heir in heirs[kind]} - family
    own = class_near(owner, home) + "".join(
        methods()[kind] + class_near(kind, home) + "".join(body for *_, body in connected[kind]) for kind in family)
    if re.search(rf"(?<!void )(?<!void {owner}::)\b{name}\b", own):
        return True
    near = {other for file in words if family & words[file] for other in (file, file.with_suffix(".cpp"))}
    # view->OnBulletHit() is none of SkillFire::OnBulletHit(const BulletHit &hit).
    use = re.compile(rf"(?:->|\.|(?<!void )\b{owner}::){name}\b" + (r"(?!\(\))" if takesValue else ""))
    return any(name in words[file] and use.search(texts[file]) for file in (words if owners[name] == 1 else near & words.keys()))


# A base calls these, also where the word override was left out.
def is_virtual(name, owner, home):
    bases = [base for base in heirs if owner in heirs[base] and base != owner]
    return any(re.search(rf"\bvirtual [^;(]*\b{name}\(", class_near(base, home)) or is_virtual(name, base, home) for base in bases)


for owner, home, method in declared:
    name = method[2]
    if not re.match(r"OnBtn|OnClick|Read$", name) and f"{owner}::{name}" not in OF_SCRIPTS and not is_called(owner, home, name, bool(method[3])) and not is_virtual(name, owner, home):
        what = f"{owner}::{name} is never called: {hearing(name, method[3])}; in these braces says for which event it waits"
        report(*connected[owner][0][:2], what)

# The place of a side button, on a screen that has no such column.
columns = {}
for screen, layout in {"slots_hall": "dock_slotshall", "slots_game": "dock_slotsgame"}.items():
    places = (root / f"content/slots_hall_ui/{layout}.yaml").read_text()
    columns[screen] = {name.lower() for name in re.findall(r"^  /(\w+):(?! \{\}$)", places, re.M)}
for file, text, match in each(r'\b(\w+)\(\)\s*: \w*Dock\("\w*", "\w+", (?:Dock::)?(\w+)', client):
    for _, _, dock in each(rf"^DOCK\({match[1]}, ([^)]*)\)", {file: text}):
        for screen in re.findall(r'"(\w+)"', dock[1]):
            if screen in columns and match[2].replace("Next", "").lower() not in columns[screen]:
                report(file, match.start(), f"{screen} has no column {match[2]}: docs/recipes.md lists those of each screen")

# A lock of SPIN without its unlock
for file, text, match in each(r'\bTrigger\("EVT_(UN)?LOCK_SPIN"\)', client):
    other = "EVT_LOCK_SPIN" if match[1] else "EVT_UNLOCK_SPIN"
    if f'Trigger("{other}")' not in text:
        report(file, match.start(), f"SPIN would stay dead: each lock needs its unlock, and nothing here raises {other}")

# HANDLE("gift_take", const Json &msg) { msg.At("rewards") }
for file, text, match in each(r'^HANDLE\("\w+", const Json &(\w+)\).*', client):
    for member in re.findall(rf'(?<![\w.]){match[1]}\.At\("(?!result|cmd)(\w+)"\)', body_of(text, match.start())):
        report(file, match.start(), f'{member} lies in the result of a message: {match[1]}.At("result").At("{member}")')

# What no data file asks for
data = "".join(file.read_text() for ending in ("json", "txt") for file in (root / "sandbox").rglob(f"*.{ending}"))
for file, text, match in each(r'\bDATA_VALUE\("(\w+)"', sandbox):
    if f"${match[1]}" not in data:
        report(file, match.start(), f"no data file asks for ${match[1]}")

# What was done today before it is asked, and what is paid twice.
for file, text, match in each(r"^ANSWER\(.*", sandbox):
    body = body_of(text, match.start())
    if 0 <= body.find("MarkDone(") < body.find("WasDoneToday("):
        report(file, match.start(), "it marks the day as done before it asks whether it was: nobody would get anything")
    if "AddRewards(" in body and "PayWithBonus(" in body:
        report(file, match.start(), "it pays twice: PayWithBonus puts the rewards into the books, too")
    for paid in re.finditer(r"^\t+account\.Add\(([\w:]+), .*", body, re.M):
        if "PayWithBonus(" in body and f"{{{paid[1]}, " in body:
            report(file, text.index(paid[0], match.start()), f"it pays {paid[1]} twice: PayWithBonus pays what the answer lists")

    if late := re.search(r"^\tReply\(.*?^\t+[^\n]*\b(PayWithBonus|AddRewards|account\.Add)\(", body, re.M | re.S):
        report(file, text.index(late[0], match.start()), f"this replies before it pays: {late[1]}(..) comes first, and Reply(..) tells what it gave")

# A page of the window Events shows what this answer changes. Those that hear the answer themselves know it already.
scripts = read("content/lua_*/*.lua")
heard = set(re.findall(r'\b(?:HANDLE|ListenMessage)\("(\w+)"|\bShows\["(\w+)"\]', "\n".join([*client.values(), *scripts.values()])))
heard = {name for names in heard for name in names}
for file, text, match in each(r"^Json \w+::Page\(.*", sandbox):
    shown = set(re.findall(r"\b[A-Z][A-Z_]{2,}\b", all_done_by(body_of(text, match.start()), text)))
    for _, _, answer in each(r'^ANSWER\("(\w+)"\).*', {file: text}):
        done = all_done_by(body_of(text, answer.start()), text)
        written = re.findall(r"\b(?:MarkDone|Write|Increase|Remove)\([^;]*?\b([A-Z][A-Z_]{2,})\b", done)
        if answer[1] not in heard and "SendAgain(" not in done and (changed := next((name for name in written if name in shown), None)):
            report(file, answer.start(), f"its page would go on to show the old {changed}: ActivityList::SendAgain(server); at the end tells the new one")

# A round of a boss's show leads to the next one, or to the end.
GOES_ON = r"\b(?:OnModelEffectFinish|EndWithCoins|PlayEndEffect\w*)\("
for file, text, match in each(r"^[^\t\n]*\b\w+::(_\w*ModelEffect\w*)\(\).*", client):
    if not re.search(rf"{GOES_ON}|::{match[1]}\(", all_done_by(body_of(text, match.start()), text)):
        report(file, match.start(), f"the show would never end: {match[1]} calls OnModelEffectFinish(), or PlayEndEffectIn(..) in the last round")

# A request to the slots hall that the fish game answers, or the reverse.
HOMES = {
    "Slots": ("answers/hall", "slots"),
    "Fish": ("answers/activities", "answers/collection", "answers/gifts", "answers/pinball", "answers/sharkhunt", "table"),
}
game_of = {
    match[1]: game for game, folders in HOMES.items() for file, _, match in each(r'^ANSWER\("(\w+)"\)', sandbox)
    if file.parent in [root / "sandbox" / folder for folder in folders]
}
requests = list(each(r'\bSend(Fish|Hall|Slots)Msg\("(\w+)", (?:\w+\()?"(\w+)"', client))
for file, text, match in requests:
    name = f"{match[2]}_{match[3]}"
    others = [other[1] for _, _, other in requests if other[2] == match[2] and other[3] != match[3]]
    game = game_of.get(name) or (others[0] if len(others) > 1 and len(set(others)) == 1 else match[1])
    if {match[1], game} == {"Fish", "Slots"}:
        report(file, match.start(), f"{name} is answered for {'the slots hall' if game == 'Slots' else 'the fish game'}: Send{game}Msg")

# A request that pays or costs something could be sent twice.
PAYS = re.compile(r"account\.(?:Add|Spend)|\b(?:Pay|Give|Claim|Buy)\w*\(")
# Queries that also give what is due when the player comes.
QUERIES = {"game_monopoly_map"}
ONLY_ASKS = re.compile(r"(?:.*_)?(?:info|list|state)")
paying = {request for request, (home, body) in answers().items() if PAYS.search(all_done_by(body, texts[home]))} - QUERIES
for file, text, match in each(r'\bSend(?:FishMsg|HallMsg|SlotsMsg|ToHall|ToFishGame)\("(\w+)", "(\w+)"', client | scripts):
    if f"{match[1]}_{match[2]}" in paying and not ONLY_ASKS.fullmatch(match[2]):
        once = f'OnceOnly "{match[2]}"' if file in scripts else f'NetSender::OnceOnly("{match[2]}")' if "SendTo" in match[0] else f'OnceOnly("{match[2]}")'
        report(file, match.start(), f"this pays or costs something, and could be sent twice: {once}")

# A question that is marked like a payment. A data file answers it, or its name tells.
for file, text, match in each(r'\bSend(?:Fish|Hall|Slots)Msg\("(\w+)", OnceOnly ?\(?"(\w+)"', client | scripts):
    answer = root / f"sandbox/answers/{match[1]}_{match[2]}.json"
    if ONLY_ASKS.fullmatch(match[2]) or (answer.exists() and '"' in answer.read_text()):
        report(file, match.start(), f'this only asks, and would not be repeated when it gets lost: "{match[2]}", without OnceOnly')

# SendFishMsg("net", OnceOnly("haul"), {{"count", fish}}), and the answer reads a fish
given = {}
for file, text, match in each(r'\bSend\w+\("(\w+)", (?:[\w:]+[( ])?"(\w+)"\)?(, )?', client | scripts):
    pairs = parts(text[match.end():match.end() + 1000])[0][1] if match[3] else ""
    # { "id", task.id } in scripts. What a variable has is not known.
    names = re.findall(r'\{ ?"(\w+)"' if file in client else r'"(\w+)"', pairs)
    given.setdefault(f"{match[1]}_{match[2]}", []).append((file, match.start(), names, not match[3] or pairs.startswith("{")))
for request, places in given.items():
    home, answer = answers().get(request, (None, ""))
    wanted = re.findall(r"\w+", " ".join(re.findall(r"\bREAD(?:_REQUIRED)?\(params, ([^)]*)\)", answer))) + re.findall(r'\bparams\.At\("(\w+)"\)', answer)
    lacking = [name for name in wanted if not any(name in names for _, _, names, _ in places)]
    if not lacking or not all(isKnown for *_, isKnown in places):
        continue
    file, place, names, _ = places[0]
    unread = [name for name in names if not re.search(rf"\b{name}\b", answer)]
    report(file, place, f"{request} reads {lacking[0]}, and " + (f"not {unread[0]}" if unread else f'this does not send it: {{{{"{lacking[0]}", ..}}}}'))

# A request that the sandbox answers, and that nothing sends
answered = answers().keys() | {file.stem for file in (root / "sandbox/answers").glob("*.json")}
callers = "".join((client | scripts | read("content/*/*.script")).values())
for file, text, match in each(r"^REQUEST\((\w+).*", client):
    sent = re.findall(r'\bSend(?:Fish|Hall|Slots)Msg\("(\w+)", (?:\w+\()?"(\w+)"', body_of(text, match.start()))
    if {"_".join(names) for names in sent} & answered and not re.search(rf"(?<!void )(?<!REQUEST\()\b{match[1]}\b", callers):
        report(file, match.start(), f"nobody calls {match[1]}: a button does, or OnOpened() of the window that shows the answer")
sys.exit(bool(found))
