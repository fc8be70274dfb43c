#!/usr/bin/env -S python3 -B
"""Finds gifts that a player could take again and again, and what he would get for the catches of his neighbours."""
import re
import sys

from sources import all_done_by, answers, body_of, classes_of, each, found, functions_of, report, sandbox, texts

saved = {name for _, _, match in each(r"\bSavedValue<[^;=()]*?>+ (\w+\{[^;]*)", sandbox) for name in re.findall(r"\b([A-Z]\w+)\{", match[1])}
PAYS = re.compile(r"\b(?:PayWithBonus|AddRewards|account\.Add)\(")
READ = re.compile(r"\b(?:Read|Has|Find|WasDoneToday)\((?:[^;()]|\(\))*?\b([A-Z]\w+)\)")
CHOOSES = re.compile(r"\b(?:if|while|for)\(| \? ")


def saved_in(names):
    return [name for name in dict.fromkeys(names) if name in saved]


# What decides whether there is a gift has to change when it is taken.
for request, (file, body) in answers().items():
    text = texts[file]
    done, place = all_done_by(body, text), text.index(f'ANSWER("{request}")')
    if not PAYS.search(done) or "Spend(" in done:
        continue
    condition = all_done_by(" ".join(re.findall(r"\bif\((.*)\)(?: \{)?\s+return\b", body)), text)
    asked = saved_in(READ.findall(done))
    deciding = saved_in(READ.findall(condition)) or asked
    changed = saved_in(re.findall(r"\b[A-Z]\w+\b", READ.sub("", done)))
    if deciding and not set(deciding) & set(changed):
        report(file, place, f"this pays again and again, since {deciding[0]} stays as it was: account.Write({deciding[0]}, ..)")
    elif not CHOOSES.search(done) or (PAYS.search(body) and not CHOOSES.search(PAYS.split(body)[0])) \
            or (changed and not set(asked) & set(changed) and not CHOOSES.search(body)):
        report(file, place, "this pays whoever asks, again and again: if(..) return Refuse(); comes first")
    # parcel.lastWeek decides, and only parcel.opened changes.
    members = re.findall(r"\bRead\([\w:]+\)\.(\w+)\b(?!\()", condition)
    if members and not any(re.search(rf"\.{name}(?: [-+*/|]?= |\.\w+\(|\[)|\+\+[\w.]+\.{name}\b", done) for name in members):
        report(file, place, f"this pays again and again, since {members[0]} stays as it was, which its condition reads")

# A gift that the red dot tells of, and that is refused just then
for file, text, dot in each(r"^RED_DOT\(.*", sandbox):
    for condition in re.findall(r"(?:return|&&) (\w+)\((?=[^;]*;)", body_of(text, dot.start())):
        for refused in re.finditer(rf"\bif\({condition}\([^;]*\)\)\s+return Refuse", text):
            report(file, refused.start(), f"this refuses whom the red dot calls: if(!{condition}(..))")

# Gifts of the first days stay small.
FIRST_DAYS = {"Login", "ThreeDayGift"}
GROWS = "this would soon be worth nothing: Economy::ScaledGift(account, {}) grows with the player's cannon"
MONEY = r"(?:ItemId|CurrencyId)::COINS"
NUMBER = r"\d[\d']{3,}"
for file, text, match in each(rf"(?:\.Add\(|\bRewards\(\{{\{{|(\{{)){MONEY}, (\w[\w']*)(?=[,)}}]| \*)", sandbox):
    amount, above = match[2], text[max(text.rfind("\n}", 0, match.start()), 0):match.start()]
    isFixed = re.fullmatch(NUMBER, amount) or re.search(rf"\b{amount} = {NUMBER};", above if amount[0].islower() else text)
    # The rows of a table grow where they are paid.
    if isFixed and "answers" in file.parts and file.stem not in FIRST_DAYS and not (match[1] and "Economy::" in text):
        report(file, match.start(), GROWS.format(amount))

# return step.coins; with a table of STEPS, or return 10'000; in CakeCoins(account)
gifts = {file: text for file, text in sandbox.items() if "answers" in file.parts and file.stem not in FIRST_DAYS}
for file, text, match in each(r"(?<![\w.>])(\w+)(?:\.|->)coins\w*\b(?!\()", gifts):
    statement = text[max(text.rfind(";", 0, match.start()), text.rfind("\n\n", 0, match.start())):text.find(";", match.start())]
    tables = set(re.findall(r"\bconst(?:expr)? (?!SavedValue)(?:\w+<)?(\w+)(?:, \w+>|>)? [A-Z][A-Z_]+(?:\[\w*\])*(?: = )?\{", text))
    if classes_of(match[1], file) & tables and not re.search(r"Economy::|^;?\s*if\(", statement):
        report(file, match.start(), GROWS.format(match[0]))
for file, text, match in each(r"^\t?(?:static )?int64_t (?:\w+::)?\w*Coins\w*\((?:const )?Account &.*", gifts):
    for amount in re.findall(rf"\breturn (?:(?!Economy)[\w:]+\(account, )?({NUMBER}|[A-Z][A-Z_]+)(?: [-+*] [\w. *+]+)?\)?;", body_of(text, match.start()) + "\n"):
        if amount[0].isdigit() or re.search(rf"\b{amount} = {NUMBER};", text):
            report(file, match.start(), GROWS.format(amount))

# The neighbours at the table catch fish, too.
CHANGES = re.compile(r"\baccount\.(?:Add|Increase|Write|Set|Remove)\(|\bMarkDone\(")
for file, text, match in each(r"^(?:ON_CATCH|\t?void \w+)\([^;]*\bCaught &\w+\).*", sandbox):
    does = all_done_by(body_of(text, match.start()), text)
    # Pearls::Add(server, 3)
    for home, name in set(re.findall(r"\b(\w+)::(\w+)\(server\b", does)):
        does += "".join(functions_of(code).get(name, "") for other, code in sandbox.items() if other.stem == home)
    if CHANGES.search(does) and not re.search(r"\b(?:isOwn|seatId)\b", does):
        report(file, match.start(), "the player would get this for what his neighbours catch, too: if(!caught.isOwn) return;")
sys.exit(bool(found))
