#!/usr/bin/env -S python3 -B
"""Finds moments, such as the end of an event, in place of the seconds that are left until then, and the reverse. A moment is counted in seconds
since 1970, so that no compiler sees a difference: a button would say 19675d. Data files have the same members."""
import collections
import math
import re
import sys

from sources import client, each, forms_near, found, parameters, parts, read, report, sandbox

# What variables, parameters, functions and members of messages are called that hold the one or the other.
MOMENT = re.compile(r"(?:.*\W)?(?:\w*(?:[eE]nd|[nN]ext|[sS]tart)_?[tT]ime|NowSeconds|UnixSeconds|Now|(?:End|Start)OfDay|os\.time)|ends?|now|unixSeconds")
LEFT = re.compile(r"(?!now|unix)(?:\w*_)?seconds(?:_?left)?|(?:\w+_)?(?:left|remain(?:ing)?)_?(?:time|seconds)?|time_?left", re.I)
# Functions that return how long something still lasts
LASTS = re.compile(r"(?:.*\W)?\w*SecondsLeft\w*")

# 2 * 86'400
NUMBER = re.compile(r"[1-9][\d']*(?: \* [1-9][\d']*)*")
# So many seconds after 1970 the game was not there yet.
FIRST_MOMENT = 10**9


def kind_of(value):
    """os.time() + 3600 is a moment, as is "$now+3600" in a data file; end - now and 2 * 86400 are how long something lasts."""
    if NUMBER.fullmatch(value):
        return "left" if math.prod(int(number.replace("'", "")) for number in value.split(" * ")) < FIRST_MOMENT else "moment"
    choice = re.fullmatch(r"([^?]*) \? (.*) : (.*)", value)
    if choice and choice[1].count("(") == choice[1].count(")"):
        # 0 is for none.
        kinds = {kind_of(way) for way in choice.groups()[1:] if not NUMBER.fullmatch(way) and way != "0"}
        return kinds.pop() if len(kinds) == 1 else ""
    if limited := re.fullmatch(r"(?:max|min)(?:<\w+>)?\((.*), -?\d+\)", value):
        value = limited[1]
    value = value.strip('"').replace("$now", "now")
    value = re.sub(r"\b(?:int64_t|int|double|tostring)(?=\()", "", value.replace("->", " ."))
    inner = parts(value[1:], "")[0][1]
    value = inner if value == f"({inner})" else value
    terms = {"+": [], "-": []}
    for begin, term in parts(value, "+-"):
        terms["-" if value[begin - 1:begin] == "-" else "+"].append(re.sub(r"(?<=\w)\(.*", "", term).strip("()"))
    # How long something has been going on is neither of the two.
    if any(term.lower().endswith(("starttime", "start_time")) for term in terms["-"]):
        return ""
    if any(map(MOMENT.fullmatch, terms["-"])) or (len(terms["+"]) == 1 and LASTS.fullmatch(terms["+"][0])):
        return "left"
    return "moment" if not terms["-"] and any(map(MOMENT.fullmatch, terms["+"])) else ""


def check(file, place, name, value, instead=""):
    if (MOMENT.fullmatch(name) or LEFT.fullmatch(name)) and re.search(r"\* 1'?000$|^[^/]*Millis\(\)[^/]*$", value):
        report(file, place, f"{value} is in milliseconds, and {name} in seconds")
    # Not each end is one of a time.
    isTime = "time" in name.lower() or not NUMBER.fullmatch(value)
    if MOMENT.fullmatch(name) and isTime and kind_of(value) == "left":
        report(file, place, f"{name} is a moment, and {value} is how many seconds are left until then")
    if LEFT.fullmatch(name) and kind_of(value) == "moment":
        report(file, place, f"{name} is how many seconds are left, and {value} is a moment{instead}")


places = client | sandbox | read("content/lua_*/*.lua")
timed = {name: forms for name, forms in parameters().items() if any(MOMENT.fullmatch(word) or LEFT.fullmatch(word) for form in forms for word in form)}
for file, text, match in each(rf"(?<!void )\b({'|'.join(timed)})\((?!\))", places):
    given = parts(text[match.end():match.end() + 500])
    until = f": {match[1]}Until(..) takes it" if f"{match[1]}Until" in parameters() else ""
    forms = [form for form in forms_near(match[1], file, match.start()) or timed[match[1]] if len(form) >= len(given)]
    for number, (_, value) in enumerate(given):
        names = {form[number] for form in forms}
        # Functions of one name may differ.
        if not (any(map(MOMENT.fullmatch, names)) and any(map(LEFT.fullmatch, names))):
            for name in sorted(names):
                check(file, match.start(), name, value, until)

# What the client takes for a moment or for the seconds that are left, whatever it is called: StartUntil(gift.due, ..), gift.due - NowSeconds()
taken = collections.defaultdict(set)
for file, text, match in each(r"\bStartUntil\((?:[^,;()]* [?:] )?(?:\w+(?:\.|->))+(\w+),|[.>](\w+) - ServerClock::NowSeconds\(\)", client):
    taken[match[1] or match[2]].add("moment")
for file, text, match in each(r"\b(?:Readable::(?:RemainingTime|FormatCountdown)|ServerClock::NowSeconds\(\) \+) ?\(?(?:\w+(?:\.|->))+(\w+)\b(?!\()", client):
    taken[match[1]].add("left")
for file, text, match in each(r'\{ ?"(\w+)", (?=\S)', sandbox):
    value = parts(text[match.end():match.end() + 300])[0][1]
    if MOMENT.fullmatch(match[1]) or LEFT.fullmatch(match[1]):
        continue
    if taken[match[1]] == {"moment"} and kind_of(value) == "left" and not NUMBER.fullmatch(value):
        report(file, match.start(), f"the client takes {match[1]} for a moment, and {value} is how many seconds are left until then")
    if taken[match[1]] == {"left"} and kind_of(value) == "moment" and not NUMBER.fullmatch(value):
        report(file, match.start(), f"the client takes {match[1]} for the seconds that are left, and {value} is a moment")

# {"endTime", end - int64_t(now)}, endTime = ..
for file, text, match in each(r'\{ ?"(\w+)", (?=\S)|\b(\w+) = (?=[^\n]*;)', places):
    check(file, match.start(), match[1] or match[2], parts(text[match.end():match.end() + 300], ",;")[0][1])

# "left": "$now+3600"
for file, text, match in each(r'"(\w+)": ("?[$\d][^,}\s]*)', read("sandbox/answers/**/*.json") | read("sandbox/messages/*.json")):
    check(file, match.start(), match[1], match[2])

# int64_t SecondsLeft() const override { return ServerClock::NowSeconds() + 3600; }
for file, text, match in each(r"\b(\w+)\([^;(){}]*\)(?: const)?(?: override)?\s*\{\s*return ([^;{}]*);\s*\}", client | sandbox):
    check(file, match.start(), match[1], match[2])

# Sums and comparisons of unlike times: nextTime <= NowMillis(), now + OFFER_MINUTES, endTime < 3600
UNITS = {
    r"(?i:\w*millis\w*|\w+_ms)": "in milliseconds",
    r"\w+(?:_MINUTES|Minutes)|minutes": "in minutes",
    r"\w+(?:_HOURS|Hours)|hours": "in hours",
    MOMENT.pattern: "a moment",
    r"\w+(?<!_A)(?<!_PER)(?:_DAYS?|Days)|days|(?!Seconds)(?:\w*D|d)ay(?:Number)?": "in days",
    r"\w+(?:_WEEKS?|Weeks)|weeks|(?!Seconds)(?:\w*W|w)eek(?:Number)?": "in weeks",
    rf"\w+(?:_SECONDS|Seconds)|(?i:{LEFT.pattern})": "a number of seconds",
}
VALUE = r"(?:\w+(?:\([^()]*\))?(?:::|\.|->))*\w+(?:\((?:[^()]|\([^()]*\))*\))?(?: \* 1'?000\b)?"


def unit_of(value, other):
    if NUMBER.fullmatch(value):
        # An end + 1 is one of a text.
        return "a number of seconds" if len(value) > 1 and (kind_of(value), kind_of(other)) == ("left", "moment") else None
    if re.search(r" \* 1'?000$", value):
        return "in milliseconds"
    # int64_t(now), account.Read(LAST_WEEK)
    if inner := re.fullmatch(r"(?:int|int64_t|double|(?:\w+(?:\.|->))*Read)\((\w+)\)", value):
        value = inner[1]
        if value.endswith("_TIME"):
            return "a moment"
    name = re.sub(r"(?s)\(.*", "", re.sub(r"\([^()]*\)(?=\.|->|::)", "", value))
    return next((unit for form, unit in UNITS.items() if re.fullmatch(form, re.findall(r"\w+", name)[-1])), None)


SUMS = {("a moment", "a number of seconds"), ("a number of seconds", "a moment")}
for file, text, match in each(rf"(?<![*/] )(?<![\w.>:'])({VALUE}) ([<>=!]=|[<>+-]|[-+]=) ({VALUE})(?![\w(:.]|->| [*/]|')", places):
    one, other = unit_of(match[1], match[3]), unit_of(match[3], match[1])
    isSum = match[2][0] in "+-"
    isWrong = one != other and not (isSum and (one, other) in SUMS) or (match[2] == "+" and one == other == "a moment")
    if one and other and isWrong:
        report(file, match.start(), f"{match[1]} is {one}, and {match[3]} is {other}")

# A notice that waits for its turn
for file, text, match in each(r"\bNoticeQueue::Add\w*\([^;{]*?, (\d{4,}),", client):
    report(file, match.start(), f"{match[1]} would be seconds here: {int(match[1]) / 1000:g} is as many milliseconds")
sys.exit(bool(found))
