#!/usr/bin/env -S python3 -B
"""Finds what players would read in a wrong form: a text's key in place of the text, words that are the same in all languages, values that have
changed places in "3 of 5", 19000 for 19,000."""
import collections
import re
import sys

from sources import client, each, found, parts, read, report, root, types_of

scripts = read("content/lua_*/*.lua")
phrases = dict(re.findall(r"^([^\t\n]+)\t.*\t(.*)$", (root / "content/config/ct_language_key").read_text(), re.M))

# Some functions take a text, and others its key: MessageTip::ShowText("string_yes"), Texts::Format(Config::Str("string_day"), {3}). How all
# others call a function tells which.
CALL = r'(?<![\w>.:])((?:\w+(?:::|\.|->))*\w+)\((?=[^;]*?(?:string_|"[A-Z]))'
KEYED, WRITTEN, WORDS = r'"string_\w+"', r"(?:\w+(?:::|\.))*(?:Str|Format)\(.*\)", r'"[A-Z][^"]* [^"]*"'
given = collections.defaultdict(lambda: collections.defaultdict(list))


def ways_of(value):
    """The condition and the two values of isDone ? "string_yes" : "string_no", or the only value there is."""
    places = [begin for begin, _ in parts(value.replace("::", ".."), "?:")] + [len(value) + 1]
    return [value[begin:end - 1].strip() for begin, end in zip(places, places[1:])]


for file, text, match in each(CALL, client | scripts):
    function = "::".join(re.findall(r"\w+", match[1].replace("Rivu.", ""))[-2:])
    for number, (at, value) in enumerate(parts(text[match.end():match.end() + 1500])):
        for way in ways_of(value):
            if kind := next((kind for kind in (KEYED, WRITTEN, WORDS) if re.fullmatch(kind, way, re.S)), None):
                given[function, number][kind].append((file, text.index(way, match.end() + at), way))


def takes_texts(use):
    return len(given[use][WRITTEN]) >= 2 * max(len(given[use][KEYED]), 1)


def takes_keys(use):
    # Some take both.
    return len(given[use][KEYED]) >= 20 * max(len(given[use][WRITTEN]), 1)


for use in [*given]:
    function, number = use
    for file, place, key in given[use][KEYED] if takes_texts(use) else ():
        report(file, place, f"players would read {key[1:-1]} itself: Config::Str({key}) is its text")
    # A text with values in it has no other way.
    for file, place, value in given[use][WRITTEN] if takes_keys(use) else ():
        if key := re.fullmatch(rf"(?:Config::|\w+\.)*Str\(({KEYED})\)", value):
            report(file, place, f"{function} finds the text, and its picture, by the key: {key[1]}")
    for file, place, value in given[use][WORDS] if takes_texts(use) or takes_keys(use) else ():
        if value[1:-1] not in phrases:
            report(file, place, 'a text for players has a line in content/config/ct_language_key: "string_.."')

# label->text = isDone ? "string_yes" : "string_no"
for file, text, match in each(r"[\w\])](?:->|\.)text \+?= ([^;]*);|\w\.text = (\"\w+\")$", client | scripts):
    value, calls = match[1] or match[2], 1
    while calls:
        value, calls = re.subn(r"\b[\w:.>-]+\([^()]*\)", "", value)
    for key in re.findall(KEYED, value):
        report(file, match.start(), f"players would read {key[1:-1]} itself: Config::Str({key}) is its text")
for file, text, match in each(r'(?:->|\.)text = [^;"]*\+ " ?[a-z]{3,}[^;]*;', client):
    report(file, match.start(), "words for players stand in content/config/ct_language_key: Texts::Format(Config::Str(\"string_..\"), {3})")
for file, text, match in each(r'(?:->|\.)text =(?:[^;"]* [+?:])? "[^"]*[A-Z][a-z]{2,}[^;]*;', client):
    report(file, match.start(), 'a text for players has a line in content/config/ct_language_key: Config::Str("string_..")')

# 19,000, and not 19000
AMOUNT = r"(?:\w+(?:\(\))?(?:\.|->|::))*\w*(?:[cC]oins?|[gG]old|[dD]iamonds?|[cC]hips?|[jJ]ackpot|[pP]ayout|[wW]inn?ings)(?:\(\))?"
for file, text, match in each(r"(?:->|\.)text = ([^;]*);", client):
    shown = re.sub(r"\b(?:Numbers|Readable)::\w+\([^()]*\)", "", match[1])
    plain = re.search(rf"(?:to_string\(|\{{(?:[^{{}}]*, )?)({AMOUNT})(?=[)}},])|(?<![\w.>:])({AMOUNT})\.ToText\(\)", shown)
    if plain and types_of(plain[1] or plain[2], file):
        report(file, match.start(), f"players read amounts as 19,000: Numbers::Format({plain[1] or plain[2]})")


def parts_of_name(value):
    """The words of a value's name, without an s at their ends: need, coin for Numbers::Format(cup.neededCoins())"""
    return {re.sub(r"(?<=need)ed$|s$", "", word.lower()) for word in re.findall(r"[A-Z]?[a-z]+|[A-Z]+", last_word_in(value))}


def last_word_in(value):
    return (re.findall(r"[A-Za-z]\w*", value) or [""])[-1]


def is_whole(value):
    # GIFTS_IN_SACK
    return last_word_in(value).isupper() or bool(parts_of_name(value) & {"total", "need", "goal", "target", "max", "full", "limit", "required", "require", "price", "cost"})


def check_share(file, place, part, whole, where):
    """A part comes before the whole: 2 of 3, 2 / 3"""
    if is_whole(part) and not is_whole(whole) and last_word_in(whole) and not re.search(r"\b(?:min|max|clamp)\(| [-+*] ", part + whole):
        report(file, place, f"{last_word_in(part)} and {last_word_in(whole)} have changed places: {where}")


# Texts::Format(Config::Str("string_tasks_done"), {needed, done})
for file, text, match in each(r'\bFormat\((?:Config::Str\("([^"\n]+)"\)|"([^"\n]+)"), \{', client):
    phrase = phrases.get(match[1], "") if match[1] else match[2]
    values = [value for _, value in parts(text[match.end():match.end() + 800])]
    nouns = {int(number): word.lower().rstrip("s") for number, word in re.findall(r"\{(\d)\} ([A-Za-z]+)", phrase) if int(number) < len(values)}
    for part, whole in re.findall(r"\{(\d)\}\w* ?(?:/|of) ?\{(\d)\}", phrase):
        if max(int(part), int(whole)) < len(values):
            check_share(file, match.start(), values[int(part)], values[int(whole)], f'"{phrase}"')
    for one, other in [(one, other) for one in nouns for other in nouns if one < other and nouns[one] != nouns[other]]:
        if nouns[one] in parts_of_name(values[other]) and nouns[other] in parts_of_name(values[one]):
            report(file, match.start(), f'{last_word_in(values[one])} and {last_word_in(values[other])} have changed places: "{phrase}"')

# to_string(needed) + "/" + to_string(done), bar->fillAmount = needed / done
VALUE = r"((?:\w+(?:\(\))?(?:::|\.|->))*\w+(?:\((?:[^()]|\(\))*\))?)"
for file, text, match in each(rf'{VALUE} \+ " ?(?:/|of) ?" \+ {VALUE}', client):
    check_share(file, match.start(), match[1], match[2], "3 / 5")
for file, text, match in each(rf"->fillAmount = (?:[^;]*[ (])?{VALUE} / {VALUE}", client):
    check_share(file, match.start(), match[1], match[2], "a full bar is 1")
sys.exit(bool(found))
