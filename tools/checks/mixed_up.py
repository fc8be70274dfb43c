#!/usr/bin/env -S python3 -B
"""Finds values that stand in the place of others of the same type, so that no compiler objects: swapped arguments, milliseconds for seconds, a
skill's number for an item's, the last number of a loop or of a chance, a step that goes on into the next one of a switch."""
import collections
import re
import sys

from sources import (
    NUMBERS, WHOLE, all_done_by, answers, body_of, class_near, classes, client, each, everything, found, functions_of, indent_at,
    last_word, members_of, parameters, parts, read, report, sandbox, struct_of, texts, types_of,
)


# Two arguments that are called like each other's parameters: Show(name, bundle), SetProgress(taskTarget, progressNow)
def swapped(given, names):
    def place_of(word):
        like = [name for name in names if len(name) > 3 and re.search(rf"^{name}(?![a-z])|{name[0].upper()}{name[1:]}$", word)]
        return names.index(word) if word in names else names.index(like[0]) if len(like) == 1 else None

    places = [*map(place_of, given)]
    return next((given[i] for i, place in enumerate(places) if place is not None and i < place < len(given) and places[place] == i), None)


for file, text, match in each(r"\b(\w+)\(((?:[\w.>-]+(?:\(\))?, )+[\w.>-]+(?:\(\))?)\)"):
    given = [last_word(argument) for argument in match[2].split(", ")]
    ways = [names for names in parameters().get(match[1], ()) if len(names) >= len(given)]
    if ways and all(swapped(given, names) for names in ways):
        report(file, match.start(), f"two arguments have changed places: {match[1]}({', '.join(min(ways))})")

# Two members that get each other's value: {.coins = msg.left, .left = msg.coins}
MEMBER_OF = r"(?:\w+(?:\.|->))+"
for file, text, match in each(rf"\.(\w+) = {MEMBER_OF}(?!\1\b)(\w+)(?=, [^{{}}]*\.\2 = {MEMBER_OF}\1[,}}])"):
    report(file, match.start(), f"two values have changed places: .{match[1]} = ..{match[1]}, .{match[2]} = ..{match[2]}")

# Braces without names that follow another order than the members: CakeKnown{msg.left, msg.coins}
for file, text, match in each(r"\b(?!Vec\d)([A-Z]\w+)\{(?=[^.}\s])", client | sandbox):
    bodies = [body for _, body in classes().get(match[1], ())]
    given = [value for _, value in parts(text[match.end():match.end() + 600])]
    if len(bodies) != 1 or len(given) < 2:
        continue
    members = members_of(bodies[0])
    names, types = [name for _, name in members], [kind for kind, _ in members]
    values = [last_word(value) if re.fullmatch(r"[\w.>:-]+(?:\(\))?", value) else "" for value in given]
    if wrong := next(((name, value) for name, value in zip(names, values) if value != name and value in names), None):
        report(file, match.start(), f"{wrong[0]} would get {wrong[1]}, since that stands in its place: {match[1]}{{.{wrong[1]} = .., ..}} tells them apart")
    elif "*EVENT = " in bodies[0] and len(set(types[:len(given)])) < len(given):
        report(file, match.start(), f"these values could change places: {match[1]}{{.{names[0]} = .., .{names[1]} = ..}}")

# One value for two members: {.coins = msg.left, .left = msg.left}, and the message has coins, too
for file, text, match in each(rf"\.(\w+) = ((?:\w+\.)+)(?!\1\b)(\w+)(?=, [^{{}}]*\.\3 = \2\3[,}}])", client):
    if re.search(rf"\bREAD\(in, (?:\w+, )*{match[1]}\b", everything):
        report(file, match.start(), f"{match[3]} has a member of its own: .{match[1]} = {match[2]}{match[1]}")

# The number of one kind of thing for that of another: itemId == SkillId::LOCK
KINDS = {"item": "ItemId", "fish": "FishKind", "skill": "SkillId", "room": "RoomKind", "skin": "SkinId"}
for file, text, match in each(r"\b(item|fish|skill|room|skin)(?:Res)?(?:Id|Kind)?(?:\(\))? [=!]= (ItemId|FishKind|SkillId|RoomKind|SkinId|WeaponId)::"):
    if match[2] != KINDS[match[1]]:
        report(file, match.start(), f"this is compared with a {match[2]}, and {KINDS[match[1]]} has the numbers of each {match[1]}")

for file, text, match in each(r"\bfishId(?:\(\))? [=!]= FishKind::", client | sandbox):
    report(file, match.start(), "fishId tells which fish of the table it is; what it is, tells fishResId")

# A mail's sender and text, and gifts in the form of a pack's content
for file, text, match in each(r"\b(?:WriteMail|SendPaidMail)\(([^;]*);", sandbox):
    if re.search(r'"string_letter\w*",\s*"', match[1]):
        report(file, match.start(), "a mail's sender stands before its text")
    if re.search(r"(?<!Rewards\()\{\{(?:CurrencyId|ItemId)::", match[1]):
        report(file, match.start(), "a mail's gifts are a list: Account::Rewards({{CurrencyId::COINS, 5'000}})")

# UseSkill(ItemId::FURY, 0)
NUMBERED = re.compile(rf"({'|'.join(KINDS)})(?:Res)?(?:Id|Kind|Type)")
for file, text, match in each(rf"(?<!void )\b(\w+)\((?=[^;\n]*\b(?:{'|'.join(KINDS.values())})::)"):
    given = [value for _, value in parts(text[match.end():match.end() + 400])]
    forms = [names for names in parameters().get(match[1], ()) if len(names) >= len(given)]
    for number, value in enumerate(given):
        names = {form[number] for form in forms}
        wanted = {KINDS[name[1]] for name in map(NUMBERED.fullmatch, names) if name}
        # Functions of one name may differ.
        isNumbered = wanted and all(name.endswith(("Id", "Kind", "Type")) for name in names)
        if isNumbered and re.fullmatch(rf"(?:{'|'.join(set(KINDS.values()) - wanted)})::[A-Z]\w+", value):
            report(file, match.start(), f"{match[1]} takes a number of {min(wanted)} here, and {value} is none")

# An amount of coins that is paid as something else: {{CurrencyId::DIAMONDS, Economy::ScaledGift(account, 5'000)}}
COINS = r"Economy::(?:GiftOfShots|ScaledGift|PurchaseCoins)\("
for file, text, match in each(r"\b(?:ItemId|CurrencyId)::(?!COINS\b|USER_ID\b)([A-Z]\w+), (?=[\w:]+)", sandbox):
    amount = parts(text[match.end():match.end() + 300])[0][1]
    before = text[text.rfind("\n}", 0, match.start()) + 1:match.start()]
    isCoins = re.match(COINS, amount) or re.search(r"[cC]oins(?:\([^()]*\))?$", amount)
    if isCoins or re.search(rf"\b{re.escape(amount)} = {COINS}", before):
        report(file, match.start(), f"{amount} is an amount of coins, and would be paid as {match[1]}")

# Told without the growth with which it is paid: {"coins", CUP_COINS}, and ScaledGift(account, CUP_COINS) elsewhere
for file, text, match in each(r'\{"\w+", ([A-Z][A-Z_]+)\}', sandbox):
    if grown := re.search(rf"Economy::\w+\((?:\w+\.)?account, {match[1]}\)", text):
        report(file, match.start(), f"it is paid as {grown[0]}, which grows with the player")

# One fish of many for its kind: GetFish(born.fishId)
FISH_KIND = {"fishResId", "fishType", "resId", "kind"}
for file, text, match in each(r"(?<!void )\b(\w+)\((?=[^)\n]*\bfish(?:Id|ResId)\b)", client):
    given = [re.sub(r"^[\w:]+(?:\.|->)", "", value) for _, value in parts(text[match.end():match.end() + 300])]
    forms = [names for names in parameters().get(match[1], ()) if len(names) >= len(given)]
    for number, value in enumerate(given):
        wanted = {names[number] for names in forms}
        if value == "fishId" and (wanted and wanted <= FISH_KIND or text[:match.start()].endswith("Config::") and match[1] == "GetFish"):
            report(file, match.start(), f"fishId is one fish of many, and {match[1]} wants its kind: fishResId")
        if value == "fishResId" and wanted == {"fishId"}:
            report(file, match.start(), f"fishResId is the kind of a fish, and {match[1]} wants the one: fishId")

# What a neighbour at the table has won.
for file, text, match in each(r'^HANDLE\("(?!game_data")\w+", const (?:Result<)?(\w+)>? &.*', client):
    members, body = class_near(struct_of(match[1]), file), body_of(text, match.start())
    if re.search(r"\bREAD\w*\([^;]*\buserId\b", members) and "BookReward" in body and not re.search(r"[uU]serId|seatId|IsOwn", body):
        report(file, match.start(), "a neighbour's message would pay the player: if(msg.userId != Me::userId) return;")

# Units.
SECONDS = r"\b(?:seconds|(?!milli)\w*Seconds)"
for file, text, match in each(rf"{SECONDS}\w* = [^;]*\b\w*Millis\w*\([^;]*;"):
    if not re.search(r"/ \(?\w*\(?1(?:'?000|e3)", match[0]):
        report(file, match.start(), "these are milliseconds, and it holds seconds")
LONGEST_STEP = 60
LASTS = re.compile(r"seconds|\w+Seconds|delay|duration|interval|pause")
TOO_LONG = "{0:g} would be seconds here: {1:g} is as many milliseconds, and a time that is really so long has a name"


def call_around(text, place):
    """The call in which an argument stands, and how many others stand before it."""
    depth = before = 0
    for at in range(place - 1, max(place - 1500, 0), -1):
        depth += (text[at] in ")]}") - (text[at] in "([{")
        if depth < 0:
            return re.search(r"\w*$", text[max(at - 60, 0):at])[0] if text[at] == "(" else "", at, before
        before += not depth and text[at] == ","
    return "", 0, 0


# CallIn([this] { .. }, 500), MoveTo(300, place), Seconds(1500)
for file, text, match in each(r"(?:(?<=\()|(?<=, )|(?<=\t))(\d{2,}|\d+'\d+)(?:\.\d*f?)?(?=[,)])", client):
    if (seconds := int(match[1].replace("'", ""))) > LONGEST_STEP:
        name, begin, number = call_around(text, match.start())
        forms = parameters().get(name, ())
        given = len(parts(text[begin + 1:begin + 1500])) if any(number < len(form) and LASTS.fullmatch(form[number]) for form in forms) else 0
        # Functions of one name may differ.
        if given and all(LASTS.fullmatch(form[number]) for form in forms if len(form) >= given):
            report(file, match.start(), TOO_LONG.format(seconds, seconds / 1000))
# TimedOffer::Start(account, Now(), ENDS, OFFER_MINUTES), and it takes seconds
for file, text, match in each(r"(?<=[(,\t ])([A-Z]\w*_(MINUTES|HOURS|DAYS|MILLIS))(?=[,)])"):
    name, begin, number = call_around(text, match.start())
    forms = [form for form in parameters().get(name, ()) if number < len(form)]
    if forms and all(LASTS.fullmatch(form[number]) for form in forms):
        report(file, match.start(), f"{name} takes seconds, and {match[1]} has {match[2].lower()}")
# Pulse({.seconds = 500})
for file, text, match in each(r"\.(\w+) = (\d[\d'.]*)f?(?=[,}])", client):
    if LASTS.fullmatch(match[1]) and (seconds := float(match[2].replace("'", ""))) > LONGEST_STEP:
        report(file, match.start(), TOO_LONG.format(seconds, seconds / 1000))
LONGEST_NAMED = 120
for file, text, match in each(r"\b(?:After|CallIn|Delay|DelayTime|Seconds|Sleep|WaitFor|Wait)\(", client):
    for _, moment in parts(text[match.end():match.end() + 500]):
        length = re.fullmatch(r"[A-Z]\w*_SECONDS", moment) and re.search(rf"\b{moment} = (\d+)(?=[,;])", text[:match.start()])
        if length and LONGEST_NAMED < int(length[1]) < 1000:
            what = f"{length[1]} would be seconds here: {int(length[1]) / 1000:g} is as many milliseconds, and minutes are written as 5 * 60"
            report(file, length.start(), what)
for file, text, match in each(r"_SECONDS = (\d+)(?=[,;])", client):
    if int(match[1]) >= 1000 and int(match[1]) % 100 == 0 and int(match[1]) % 3600:
        report(file, match.start(), f"these would be {int(match[1]) / 60:.0f} minutes: {int(match[1]) / 1000:g} is as many milliseconds")
for file, text, match in each(r"->Start\(([\w.:>()-]*[eE]nd(?:Time)?(?:\(\))?|ServerClock::NowSeconds\(\) \+ [^,;]*)[,)]", client):
    report(file, match.start(), f"{match[1]} is a moment, and this wants how many seconds are left: StartUntil({match[1]}, ..)")
for file, text, match in each(r"\bSecondsLeft\(\) const(?: override)?(?!;)"):
    if end := re.search(r"return ([\w.:>-]*[eE]nd\w*(?:\(\))?);", body_of(text, match.start())):
        report(file, match.start(), f"this is the moment of the end, and not what is left of it: {end[1]} - ServerClock::NowSeconds()")

# {"left", race.endTime}, {"endTime", SecondsLeft()}
for file, text, match in each(r'\{"(?:(\w*(?:[lL]eft|[sS]econds?|_sec|[cC]ountdown|ttl)\w*)|\w*(?:[a-z]Time|end_ts|end_time))", ([^{}]*)\}', sandbox):
    value = match[2]
    if re.search(r"\b\w*[eE]nd(?:Time)?\)*$" if match[1] else r"SecondsLeft\(|\w*[sS]econds$", value) and not re.search(r" [-+] ", value):
        report(file, match.start(), f"this is a moment, and {match[1]} how many seconds are left: {value} - int64_t(Now())" if match[1]
            else "this is how many seconds are left, and the client reads a moment: int64_t(Now()) + ..")

# Loops and chances end one before their second number.
for file, text, match in each(r"\bfor\(\w+ (\w+) = 0; \1 <= ([\w.>-]+)\.(?:Size|size)\(\);"):
    if re.search(rf"{re.escape(match[2])}(?:\.At\({match[1]}\)|\[{match[1]}\])", text[match.end():match.end() + 300]):
        report(file, match.start(), f"the last of {match[2]} comes before its size: {match[1]} < {match[2]}.Size()")
for file, text, match in each(r"\bRange\(0, ([^;]*?\b(?:Size|size)\(\)) - 1\)"):
    report(file, match.start(), f"the last one would never come, since a range ends before its second number: Range(0, {match[1]})")
for file, text, match in each(r"\bRandom::Range\(([^,;]+), ((?:\w+::)*(?:MAX|LAST|max|last)\w*)\)"):
    if types_of(match[2], file) & WHOLE:
        report(file, match.start(), f"{match[2]} would never come, since a range ends before its second number: Range({match[1]}, {match[2]} + 1)")
for file, text, match in each(r"\bRange\(1, 6\)"):
    report(file, match.start(), "a die would never show a six, since a range ends before its second number: Range(1, 7)")
for file, text, match in each(r"\b(?:clamp|Range)\((?:[^();]|\([^()]*\))*?(-?\d+(?:\.\d+)?)f?, (-?\d+(?:\.\d+)?)f?\)"):
    if float(match[1]) > float(match[2]):
        report(file, match.start(), f"the lower number comes first: {match[2]}, {match[1]}")

# case WON: Celebrate();, without a break
ENDS = re.compile(r"\b(?:break|return|continue|throw|co_return|fallthrough|Throw\w+|case|default|switch)\b|^\}")
for file, text, match in each(r"^\t+(?:case .*?[^:]:(?!:)|default:)"):
    indent = indent_at(text, match.start())
    above = re.findall(r"^(\t*)(\S.*)$", text[text.rfind(f"\n{indent[1:]}", 0, match.start()) if indent else 0:match.start()], re.M)
    steps = [words for tabs, words in above if len(tabs) <= len(indent) + 1]
    if steps and not ENDS.search(steps[-1]):
        report(file, match.start(), "the step above goes on here, since it has no break;")

# else if(..) with a condition that stands above it
for file, text, match in each(r"^(\t*)if\((.*)\)(?: \{)?$"):
    known, place = {match[2]}, match.end()
    following = re.compile(rf"^{match[1]}(?:\}} )?else if\((.*)\)(?: \{{)?$|^{match[1]}[^\t\n{{}}]", re.M)
    while (other := following.search(text, place)) and other[1]:
        if other[1] in known:
            report(file, other.start(), "this never happens, since the same condition stands above")
        known.add(other[1])
        place = other.end()

# ShowReward(won); ShowReward(won);
for file, text, match in each(r"^(\t+)((?:\w+(?:\(\))?(?:::|\.|->))*(\w+)\([^\n]+\);)\n\1\2$", client | sandbox):
    report(file, match.end(), f"this stands there twice, so that {match[3]} is called twice")

# account.Spend(..) whose answer nobody asks: a player who has too few would get the thing all the same.
for file, text, match in each(r"^ANSWER\(.*", sandbox):
    if unasked := re.search(r"^\t+account\.Spend\((.*)\);", body_of(text, match.start()), re.M):
        place = text.index(unasked[0], match.start())
        report(file, place, f"who has too few gets it all the same: if(!account.Spend({unasked[1]})) return Refuse();")

# A gift that comes once a day, with a "not" too much or too little.
for file, text, match in each(r"^RED_DOT\(.*", sandbox):
    if re.search(r"return ServerDay::WasDoneToday\([^;]*\);", body_of(text, match.start())):
        report(file, match.start(), "the dot would show when it is done: return !ServerDay::WasDoneToday(..)")
for file, text, match in each(r"if\(!ServerDay::WasDoneToday\([^;]*\)\)\s+return Refuse", sandbox):
    report(file, match.start(), "this refuses whoever comes first today, and pays all others: if(ServerDay::WasDoneToday(..))")

# The player sees a reward and never gets it.
PAYS = re.compile(r"account\.Add|\b(?:Pay|Give|Buy|Claim|Take|Collect)\w*\(")
for file, text, match in each(r"^ANSWER\(.*", sandbox):
    body = body_of(text, match.start())
    if re.search(r'"rewards?", ', body) and re.search(r"\bMarkDone\(|\baccount\.Write\(", body) and not PAYS.search(body):
        report(file, match.start(), "it shows rewards, and pays none: account.AddRewards(..) does that")
    if len(replies := re.findall(r"^\tReply\(", body, re.M)) > 1:
        report(file, match.start(), f"it answers {len(replies)} times, and the game hears the first one: one Reply has it all")

# The client, or Main.lua for a page, shows what a request has won, and the account never gets it.
BOOKS = re.compile(r"\b(?:Read(?:And)?)?BookRewards?\(|\bShowReward\(")
GIVES = re.compile(r"\.Add(?:Rewards)?\(|\b(?:PayWithBonus|Deliver|Refund|Buy|Claim|Pay|Take|Settle|Give|Collect)\w*\(")
won = {match[1] for _, text, match in each(r'^HANDLE\("(\w+)", .*', client) if BOOKS.search(all_done_by(body_of(text, match.start()), text))}
for text in read("content/lua_app/Main.lua").values():
    won |= set(re.findall(r'"(\w+)"', re.search(r"\bprizes = \{(.*?)\}", text, re.S)[1]))
for request, (file, body) in answers().items():
    # What is called by name stands in the code itself, if this source has it.
    own = functions_of(texts[file])
    does = re.sub(r"(?<![\w.])(\w+)\(", lambda call: "(" if call[1] in own else call[0], all_done_by(body, texts[file]))
    # Queries also tell what was won meanwhile.
    if request in won and not request.endswith("_info") and not GIVES.search(does):
        report(file, texts[file].index(f'ANSWER("{request}")'), "the client shows what this has won, and the account never gets it: account.AddRewards(..)")

# A large amount in a small number.
for file, text, match in each(r"\b(?:int|int32_t) ([a-z]\w*) = (?!int\()((?:\w|\.|->|::)+)(?:\([^;]*\))?;"):
    if types_of(match[2], file) == {"int64_t"}:
        report(file, match.start(), f"{match[1]} is too small for large amounts: int64_t {match[1]}")

for file, text, match in each(r"\bSavedValue<(?:int|int32_t|float)> (?:\w+\{[^;{}]*\}, )*(\w*COINS\w*)\{", sandbox):
    report(file, match.start(), f"{match[1]} is too small for large amounts: SavedValue<int64_t>")

# Coins grow beyond 2,147,483,647, and then a message brings none at all. What is counted one by one stays small.
COINS = r"(?!seconds)(?:\w+(?=[A-Z_]))?_?(?:[cC]oins|[cC]hips?|[gG]old|[jJ]ackpot|[wW]innings)"
for file, text, match in each(rf"(?<=[\t(, ])(?:int|int32_t|float) (?:\w+(?: = -?\d+)?, )*({COINS})(?= = -?\d+[,;]|[,;)])", client):
    if f"++{match[1]}" not in text + texts.get(file.with_suffix(".cpp"), ""):
        report(file, match.start(1), f"{match[1]} is too small for large amounts: int64_t {match[1]}")

# What is large in all other sources
ENOUGH_SOURCES = 5
declared = collections.defaultdict(lambda: collections.defaultdict(list))
for file, text in client.items():
    for match in NUMBERS.finditer(text):
        for name in re.findall(r"(?:^|, )(\w+)", match[2]):
            declared[name][match[1]].append((file, match.start()))
for name, types in declared.items():
    small = types["int"] + types["int32_t"]
    if len(small) == 1 and len({file.stem for file, _ in types["int64_t"]}) >= ENOUGH_SOURCES:
        report(*small[0], f"{name} is too small for large amounts: int64_t {name}")
for file, text, match in each(rf'\.At\("({COINS})"\)\.As<(?:int|int32_t)>\(\)|(?<![\w:])(?:int|int32_t)\((?:\w+(?:\.|->))+({COINS})\)'):
    report(file, match.start(), f"an int is too small for large amounts of {match[1] or match[2]}: int64_t")
sys.exit(bool(found))
