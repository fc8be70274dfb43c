#!/usr/bin/env -S python3 -B
"""Finds gains of which the player is not told, or under another feature's name, and gifts that "Collect all" leaves out."""
import collections
import re
import sys

from sources import all_done_by, answers, body_of, classes, client, each, everything, found, members_of, read, report, root, sandbox, struct_of, texts

# A reward's heading belongs to the first row that fits the name of its message.
headings = root / "client/rewards/RewardCause.cpp"
rows = list(re.finditer(r'^\t\t\{"(\w+)", "', texts[headings], re.M))
for number, row in enumerate(rows):
    if hiding := next((other[1] for other in rows[:number] if row[1].startswith(other[1])), None):
        report(headings, row.start(), f"{row[1]} is never reached, since {hiding} above it fits the same messages: the longer name comes first")

# Nobody fills in what a heading leaves open.
words = dict(re.findall(r"^(\w+)\t(.*)", (root / "content/config/ct_language_key").read_text(), re.M))
for row in re.finditer(r'^\t\t\{"\w+", "(\w+)"', texts[headings], re.M):
    if gap := re.search(r"\{\d.*?\}|%[ds]", words.get(row[1], "")):
        report(headings, row.start(), f"players would read {gap[0]}, since nobody fills it in here: {row[1]} is no heading")

SHORT = re.compile(r"^(?:table_call2?_|game_|user_)")
for file, text, match in each(r'^HANDLE\("(\w+)".*', client):
    names = (match[1], SHORT.sub("", match[1]))
    if "GameReward::ShowReward(" in body_of(text, match.start()) and not any(name.startswith(row[1]) for name in names for row in rows):
        report(file, match.start(), f'its reward has no heading: {{"{names[1]}", "string_.."}}, in FEATURES of {headings.relative_to(root)} names it')

# A purchase that comes without a word. An event may bring it to whoever tells of it.
for file, text, match in each(r"^ON_DELIVERY\((\w+),.*", client):
    if not re.search(r"(?<!MessageTip::)(?<!MessageBox::)\bShow\w*\(|BookRewards\(|Popup::|\b(?:Trigger|Raise)\([^;]*\b" + match[1] + r"\.", body_of(text, match.start())):
        report(file, match.start(), f"the player is not told what he has bought: GameReward::ShowReward({match[1]}.BookRewards(), {match[1]}.artifactAddition)")

# HANDLE("gift_take", const MsgGift &msg), and nobody touches msg.rewards
base_of = dict(re.findall(r"^struct (\w+) : (\w+)", everything, re.M))


def rewards_of(kind):
    """The members of a message that are rewards, with those of its base."""
    own = {name for _, body in classes().get(kind, ()) for type, name in members_of(body) if type == "Rewards"}
    return own | rewards_of(base_of[kind]) if kind in base_of else own


left = {}
for file, text, match in each(r'^HANDLE\w*\("(\w+)", const (?:Result<)?(\w+)>? &(\w*)\).*', client):
    paid = rewards_of(struct_of(match[2]))
    isUsed = re.search(rf"\b{match[3]}\.(?:{'|'.join(paid)})\b|[(, ]{match[3]}[,)]", body_of(text, match.start()))
    if paid:
        left[match[1]] = None if isUsed or left.get(match[1], "") is None else (file, match.start(), f"{match[3]}.{min(paid)}")
for file, place, paid in filter(None, left.values()):
    report(file, place, f"nobody books what this brings: GameReward::ShowReward(BookRewards({paid}))")

# What the sandbox pays for which request.
PAYS = re.compile(r"account\.Add|\b(?:Pay|Give|Claim|Collect)\w*\(")
paying = {request: (file, body) for request, (file, body) in answers().items() if PAYS.search(body)}

# A data file promises always the same, and the gift grows with the player.
for name, (file, body) in paying.items():
    grown = re.search(r"\bEconomy::ScaledGift\(account, ([\d']+)\)", body)
    for promise in sorted((root / "sandbox/answers").glob(f"{name.rsplit('_', 1)[0]}_*.json")) if grown else ():
        if re.search(rf": {grown[1].replace(chr(39), '')}\b", promise.read_text()):
            what = f"{promise.relative_to(root)} promises {grown[1].replace(chr(39), '')}, and this gift grows: an ANSWER tells how much it is by now"
            report(file, texts[file].index(grown[0]), what)

# What a message brings counts once.
for file, text, match in each(r"^HANDLE\(.*", client):
    booked = re.findall(r"\bBookRewards\(([\w.]+)\)", body_of(text, match.start()))
    if twice := next((value for value in booked if booked.count(value) > 1), None):
        report(file, match.start(), f"{twice} would be paid twice: const Rewards won = BookRewards({twice});")

# A catch tells what it brings, unless another message does.
for file, text, match in each(r"^ON_CATCH\(.*", sandbox):
    body = body_of(text, match.start())
    if (gain := re.search(r"\baccount\.Add\(.*", body)) and not re.search(r"\bcaught\.items\.|\bSend\w*\(|\bAnnounce\(", body):
        report(file, text.index(gain[0], match.start()), 'the player is not told of it: caught.items.Append({{"itemId", ..}, {"count", 1}}) names it with the catch')

# A page in Lua may have gone when its answer comes, so that Main.lua tells what it pays.
scripts = read("content/lua_*/*.lua")
main = root / "content/lua_app/Main.lua"
handled = "".join(client.values())
told = set(re.findall(r'"(\w+)"', re.search(r"\bprizes = \{(.*?)\}", scripts[main], re.S)[1]))
for file, text, match in each(r'\bSend(?:Fish|Hall|Slots)Msg\("(\w+)", (?:OnceOnly ?\(?)?"(\w+)"', scripts):
    name = f"{match[1]}_{match[2]}"
    if name in paying and name not in told and f'"{name}"' not in handled + text:
        report(file, match.start(), f'the player would not be told what this pays: "{name}" has to stand in prizes of content/lua_app/Main.lua')

# A claim whose answer tells nobody: the prize lies in the account, and the player sees nothing.
handlers = collections.defaultdict(list)
for file, text, match in each(r'^HANDLE\w*\("(\w+)", const (.*?)>? ?&(\w*)\).*', client):
    handlers[SHORT.sub("", match[1])].append((file, match, all_done_by(body_of(text, match.start()), text)))
SHOWS = re.compile(r"\b(?:Show\w*|HandTo|Raise|Trigger|Post|Call)\(")


def is_told(kind, message, does):
    """Whether the handler of a message does something with the rewards in it."""
    if booked := re.search(r"^\t+(?:Read(?:And))?BookRewards\([^;]*;", does, re.M):
        return SHOWS.search(does.replace(booked[0], ""))
    if "ShowReward(" in does or not message:
        return "ShowReward(" in does
    if kind != "Json":
        return re.search(rf"\b{message}\b(?!\.code\b)", does)
    # const Json &result = msg.At("result");
    does = re.sub(rf'&(\w+) = {message}\.At\("result"\);(.*)', lambda named: re.sub(rf"\b{named[1]}\b", message, named[2]), does, flags=re.S)
    return re.search(rf'\b{message}\b(?!(?:\.At\("result"\))?\.At\("(?!result|rewards)\w+"\))', does)


for name, (home, answer) in answers().items():
    done, ways = all_done_by(answer, texts[home]), handlers[SHORT.sub("", name)]
    if not re.search(r"\b(?:PayWithBonus|AddRewards)\(", done) or name in told or f'"{name}"' in "".join(scripts.values()):
        continue
    if not ways:
        place = texts[home].index(f'ANSWER("{name}")')
        report(home, place, f'the player is not told what this pays: HANDLE("{name}", ..) in client/ calls GameReward::ShowReward(..)')
    elif not any(is_told(match[2], match[3], does) for _, match, does in ways):
        report(ways[0][0], ways[0][1].start(), "the player is not told what this pays: GameReward::ShowReward(..) shows it")

# Which function asks for what.
REQUEST = r'\bREQUEST\((\w+)\) \{[^}]*\bSend\w+\("(\w+)", (?:\w+\()?"(\w+)"'
requests = {f"{match[2]}_{match[3]}": match[1] for _, _, match in each(REQUEST, client)}

# A gift without a choice: a red dot, and one paying request that sends nothing.
collected = set(re.findall(r'\b(?:GIFT|Gifts::Register)\("(\w+)"', everything))
takers = {match[1]: (file, match.start(), body_of(text, match.start())) for file, text, match in each(r'^GIFT\("(\w+)"\).*', client)}
for file, text, match in each(r'^RED_DOT\("(\w+)"', sandbox):
    ways = [(name, body) for name, (owner, body) in paying.items() if owner == file]
    if len(ways) == 1 and "params" not in ways[0][1] and re.search(r"take|get|claim|reward", ways[0][0]):
        asked = requests.get(ways[0][0])
        if asked and match[1] in takers and "NetSender::" in takers[match[1]][2] and asked not in takers[match[1]][2]:
            report(*takers[match[1]][:2], f"this takes another gift: NetSender::{asked}() asks for {ways[0][0]}")
        if asked and match[1] not in collected:
            report(file, match.start(), f'"Collect all" leaves this gift out: GIFT("{match[1]}") {{ NetSender::{asked}(); }} in its source of client/')
sys.exit(bool(found))
