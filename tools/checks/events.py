#!/usr/bin/env python3
"""Finds misspelt names of events and messages, which end the build. The code must raise each event that it hears, and hear each one
that it raises; the sandbox must send each message that the game handles, and the game must request each answer. Names that only
scripts or outside servers use stand in one of the LISTS; with --all they are reported, too."""
import difflib
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
LISTS = sorted((root / "client/names").glob("*.h"))
CALLS = {
    "ON_EVENT|HEARS|LISTEN|LISTEN_TO|AddListener|AddEventListener|Listen|ListenEvent|CS_ListenEvent": "is heard, but nobody raises it",
    "Trigger|Post|PostEvent|Raise|TriggerEvent|CS_TriggerEvent|CS_PostEvent": "is raised, but nobody hears it",
    "HANDLE|HANDLE_FIRST|ListenMessage|CS_ListenMessage": "is handled, but the sandbox never sends it",
    "ANSWER|PREPARE": "is answered, but nobody asks for it",
    "REQUESTED": "is asked for, but the sandbox has no ANSWER for it",
}
# Requests that only other servers answer.
UNANSWERED = {
    "game_bindPhoneReward", "game_cmtb_match_info", "game_get_season_card_daily_reward", "game_get_season_card_info",
    "game_get_season_card_rank_list", "game_increase_season_card_time", "game_season_card_daily_free_lottery",
    "game_second_anniversary_lottery_lock_box_reward", "game_upgrade_season_card", "get_share_info_share_complete",
    "store_fish_order_transaction_auto_exchange",
}
# SendFishMsg("gift", OnceOnly("take")) asks for gift_take.
REQUEST = re.compile(r'\b(?:SendFishMsg|SendHallMsg|SendSlotsMsg)\((?:"(\w+)", )?(?:\w+[( ])?"(\w+)"')
NAME = re.compile(r"""(?:\b(\w+)\(\s*(?:const )?(?:\w+::)*)?(?:["'](\w+)["']|\b([A-Za-z]\w*)\b(?!\(|::))""")

listed = {name for file in LISTS for names in re.findall(r'"(\w+)"|\bKEY\((\w+)\)', file.read_text()) for name in names}
texts = {
    file: re.sub(r"(?<!:)//.*", "", file.read_text())
    for folder in ("client", "engine", "sandbox", "content") for file in sorted((root / folder).rglob("*"))
    if file.suffix in (".cpp", ".h", ".lua", ".yaml", ".txt", ".json") and "config" not in file.parts
}
CONSTANT = re.compile(r'(\w+)\s*=\s*"(\w+)"')
constants = dict(found for file, text in texts.items() if file.suffix == ".h" for found in CONSTANT.findall(text))
# The structs that carry an event's name. HEARS(FishBorn, ..), LISTEN_TO(const FishBorn &) and Raise(FishBorn{..}) use it; elsewhere they
# are types like others.
STRUCT = re.compile(r'struct (\w+)[^{};]*\{(?:\s*using [^;]*;)?\s*static constexpr const char \*EVENT = "?(?:\w+::)*(\w+)')
structs = {name: constants.get(event, event) for text in texts.values() for name, event in STRUCT.findall(text)}

uses = {call: {} for call in CALLS}
# The names in scripts, templates and data, or in other places of the code than a call of CALLS.
mentioned = set()
# The words of the sandbox, and of all else.
sent, asked = set(), set()
for file, text in texts.items():
    words = {file.stem.split("@")[0], *re.findall(r'"(\w+)', text)}
    if "sandbox" in file.parts:
        sent |= words | {"_" + word for word in words}
        if file.parent.name == "answers" and file.suffix == ".json":
            answers = [file.stem.split("@")[0]]
        else:
            answers = re.findall(r'"answers": "(\w+)', text)
        for name in answers:
            uses["ANSWER|PREPARE"].setdefault(name, f"{file.relative_to(root)}:1")
    elif file not in LISTS:
        asked |= words | {"_" + word for word in words}
        for match in REQUEST.finditer(text):
            name = "_".join(filter(None, match.groups()))
            if name not in UNANSWERED:
                uses["REQUESTED"].setdefault(name, f"{file.relative_to(root)}:{text.count(chr(10), 0, match.start()) + 1}")
    if file.suffix in (".yaml", ".txt", ".json"):
        mentioned.update(re.findall(r"\w+", text))
    elif file not in LISTS:
        for match in NAME.finditer(CONSTANT.sub("", text) if file.suffix == ".h" else text):
            call = next((call for call in CALLS if match[1] in call.split("|")), None)
            # Raise(born), with a FishBorn born
            kinds = re.findall(rf"\b(\w+) &?{match[3]}\b", text) if match[1] == "Raise" and match[3] else []
            if name := match[2] or constants.get(match[3]) or call and next((structs[kind] for kind in (match[3], *kinds) if kind in structs), None):
                if call:
                    uses[call].setdefault(name, f"{file.relative_to(root)}:{text.count(chr(10), 0, match.start()) + 1}")
                else:
                    mentioned.add(name)

heard, raised, *_ = uses.values()
requested = uses["REQUESTED"]
sends = {name for file, text in texts.items() if "sandbox" in file.parts for name in re.findall(r'\bSend(?:Later\([^"();]*, |\()"(\w+)"', text)}
misspelt = False
# For each of the CALLS, where else its names have to stand.
elsewhere = (mentioned | raised.keys(), mentioned | heard.keys(), sent, asked, sent)
for (call, names), others in zip(uses.items(), elsewhere):
    for name, place in sorted(names.items()):
        # Some names are put together from two parts, such as those of Send("game", {{"action", "chest"}}).
        begins = sends if call == "REQUESTED" else others
        if name not in others and not any(name[:i] in begins and name[i:] in others for i, letter in enumerate(name) if letter == "_"):
            misspelt |= name not in listed
            if name not in listed or "--all" in sys.argv:
                near = difflib.get_close_matches(name, (listed | others) - {name}, 1, 0.85)
                # diver_info for diver_pack_info
                near = near or [other for other in requested if call == "ANSWER|PREPARE" and {*name.split("_")} < {*other.split("_")}]
                print(f"{place}: warning: {name} {CALLS[call]}" + (f"; is {near[0]} meant?" if near and name not in listed else ""))

# info_gift for gift_info
answered = uses["ANSWER|PREPARE"]
in_any_order = {tuple(sorted(name.split("_"))): name for name in requested}
for name, place in sorted(answered.items()):
    meant = in_any_order.get(tuple(sorted(name.split("_"))), name)
    if meant != name and name not in requested and meant not in answered:
        misspelt = True
        print(f"{place}: warning: {name} is answered, but nobody asks for it; is {meant} meant?")
sys.exit(misspelt)
