#!/usr/bin/env python3
"""Finds misspelt names of events and messages. The code must raise each event that it hears, the sandbox send each message that the game
handles, and the game request each answer. OUTSIDE has the
names whose other half only scripts or servers outside have; with --all they are reported, too."""
import difflib
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
LISTS = sorted((root / "client/names").glob("*.h"))
CALLS = {
    "ON_EVENT|HEARS|LISTEN|LISTEN_TO|AddListener|AddEventListener|Listen|ListenEvent|CS_ListenEvent": "is heard, but nobody raises it",
    # Somebody may hear it later. When its name is wrong, whoever wants to hear it is told.
    "Trigger|Post|PostEvent|Raise|TriggerEvent|CS_TriggerEvent|CS_PostEvent": None,
    "HANDLE|HANDLE_FIRST|ListenMessage|CS_ListenMessage": "is handled, but the sandbox never sends it",
    "ANSWER|PREPARE": "is answered, but nobody asks for it",
    "REQUESTED": "is asked for, but the sandbox has no ANSWER for it",
}
OUTSIDE = {
    "evt_bbg_game_particle_anim", "evt_hide_rmatch_guide", "evt_rmatch_start_view", "evt_show_free_count", "fish_body_explode",
    "fisin_fenxiang_f", "game_pig_slot", "inner_bullet_hit_fish", "login_out_ret", "medal_shop_data_chg", "monopoly_activity_over",
    "rmatch_hide_rank", "rmatch_show_rank", "show_achievement_start", "socket_closed", "socket_connected", "text_diamond_info_chg",
    "user_click_exit_in_sdk", "user_click_orvik_exit_in_sdk",
}
# What these take is no event, though it may have the name of one: Popup::IsOpen("dole_win")
OTHER_NAMES = re.compile(r"Show\w*|Dock|LoadPrefab|IsOpen|Close\w*|Play\w*|Str|At|Has|Find\w*|Set|Send\w*Msg|OnceOnly|HANDLE|RED_DOT|GetNotify|Read\w*|Int|Long|Bool|SpriteSheet")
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
        # An example's message only tells what the client raises, and templates raise what a button names.
        named = re.findall(r"\bevent: (\w+)" if file.suffix == ".yaml" else r"\w+", text)
        mentioned.update(named if file.parent.name != "messages" else ())
    elif file not in LISTS:
        code, taker = CONSTANT.sub("", text) if file.suffix == ".h" else text, ""
        for match in NAME.finditer(code):
            # Which function takes the name, maybe after other values
            taker = match[1] or (taker if code[match.start() - 2:match.start()] == ", " else "")
            call = next((call for call in CALLS if match[1] in call.split("|")), None)
            # Raise(born), with a FishBorn born
            kinds = re.findall(rf"\b(\w+) &?{match[3]}\b", text) if match[1] == "Raise" and match[3] else []
            if name := match[2] or constants.get(match[3]) or call and next((structs[kind] for kind in (match[3], *kinds) if kind in structs), None):
                if call:
                    uses[call].setdefault(name, f"{file.relative_to(root)}:{text.count(chr(10), 0, match.start()) + 1}")
                elif not OTHER_NAMES.fullmatch(taker):
                    mentioned.add(name)
        # Raise(GiftInfo(msg)), Raise<GiftInfo>(msg)
        mentioned.update(structs[kind] for kind in re.findall(r"\bRaise[<(](?:\w+::)*(\w+)[>(]", code) if kind in structs)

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
        if CALLS[call] and name not in others and not any(name[:i] in begins and name[i:] in others for i, letter in enumerate(name) if letter == "_"):
            misspelt |= name not in OUTSIDE
            if name not in OUTSIDE or "--all" in sys.argv:
                near = difflib.get_close_matches(name, (listed | others) - {name}, 1, 0.85)
                # diver_info for diver_pack_info
                near = near or [other for other in requested if call == "ANSWER|PREPARE" and {*name.split("_")} < {*other.split("_")}]
                print(f"{place}: warning: {name} {CALLS[call]}" + (f"; is {near[0]} meant?" if near and name not in OUTSIDE else ""))

# info_gift for gift_info
answered = uses["ANSWER|PREPARE"]
in_any_order = {tuple(sorted(name.split("_"))): name for name in requested}
for name, place in sorted(answered.items()):
    meant = in_any_order.get(tuple(sorted(name.split("_"))), name)
    if meant != name and name not in requested and meant not in answered:
        misspelt = True
        print(f"{place}: warning: {name} is answered, but nobody asks for it; is {meant} meant?")
sys.exit(misspelt)
