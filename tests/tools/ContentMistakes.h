// Mistakes that somebody could make in the content, for ContentMistakesTest.cpp: the build has to report each of them.
#pragma once

#include <vector>

namespace ContentMistakes {
// A text in a file, what stands there in its place, and what is said about it.
struct Mistake {
	// The order of the four counts, since the entries and the loop that takes them apart go by
	// position. file is a path from the root of the project. right is searched as plain text,
	// blanks included, and only its first occurrence is replaced, so it needs enough of its
	// surroundings to hit the meant place. message follows the place and a colon and is searched
	// as a part of the output, so it may stop in the middle of a sentence, as "the message is
	// gaem_chgGunCrg, and its file" does.
	const char *file, *right, *wrong, *message;
};

// The mistakes of these lists are made in one project before the tool runs once, and each place is
// noted at the moment of its replacement. The new task in NewcomerTasks.cpp adds a line, so it
// comes before the other entries for that file: those below it are counted with that line already
// there. If it came later, their noted places would be one line short. Its text begins with a line
// break, which the place skips, so the line of the added task is expected and not that of the row
// before it.
inline const std::vector<Mistake> IN_CODE{
	{"client/account/MailView.cpp", "\"letter-open\"", "\"letter-opn\"", "there is no picture letter-opn"},
	{"client/assets/WebPictures.cpp", "\"fox\"", "\"fxo\"", "there is no picture fxo"},
	{"client/fish/tasks/TreasureTaskPanel.cpp", "\"common_select\"", "\"common_selct\"", "there is no picture atlas_common/common_selct"},
	{"client/luck/FreeCoinBonus.cpp", "\"wheel_spin\"", "\"wheel_spinn\"", "there is no sound wheel_spinn"},
	{"client/net/CommonSender.cpp", "\"activity_fish\", \"update\"", "\"activty_fish\", \"update\"",
		"nobody else knows activty_fish; is activity_fish meant?"},
	{"sandbox/answers/Activities.cpp", "list.Add(\"monopoly\")", "list.Add(\"rowing\")",
		"content/config/cj_activity has no line for rowing: no tab would show it"},
	{"sandbox/table/NewcomerTasks.cpp", "\n\t};\n\n\t// The task that",
		"\n\t\t{.goal = NewcomerTasks::SHOOT, .name = \"string_xinshourenwu1\", .icon = \"icon_gold\"},\n\t};\n\n\t// The task that",
		"content/config/ct_newbie_task has no row for task 10"},
	{"client/fish/collection/AchievementView.cpp", "\"ui_achievement\", \"achievement_unlock\"",
		"\"ui_achievement\", \"achievement_unlck\"", "there is no template ui_achievement/achievement_unlck"},
	{"client/fish/tasks/GameTaskConst.h", "TITLE_NAME_GOLD_PIG = \"pig_title\"", "TITLE_NAME_GOLD_PIG = \"pig_titel\"",
		"there is no template ui_golden_pig/pig_titel"},
	{"sandbox/table/BossVisits.cpp", "\"boss_mermaid\"", "\"boss_mermiad\"", "there is no track boss_mermiad"},
	{"sandbox/answers/SlotsDice.cpp", "\"QX28SLOT00001\"", "\"QX28SLTO00001\"", "content/config/ct_store has no QX28SLTO00001"},
	{"sandbox/answers/Festival.cpp", "\"festival\"", "\"festivel\"", "sandbox/timetable.txt has no festivel"},
	{"sandbox/table/NewcomerTasks.cpp", ".family = \"bomb\"", ".family = \"bombs\"",
		"no fish in content/config/ct_fish is of the family bombs"},
	{"sandbox/table/NewcomerTasks.cpp", ".track = \"wanted_bomb_\"", ".track = \"wanted_bomb\"", "no track is called wanted_bomb1"},
	{"sandbox/table/NewcomerTasks.cpp", "\"newbie_task_golden\"", "\"newbie_task_goldn\"", "there is no picture newbie_task_goldn"},
	{"sandbox/table/NewcomerTasks.cpp", "\"使用锁定\"", "\"使用锁\"", "there is no text 使用锁"},
	{"sandbox/shared/FishFacts.cpp", "\"ct_fish\", \"family\"", "\"ct_fish\", \"famly\"", "content/config/ct_fish has no column famly"},
	{"client/store/StoreDeliveries.cpp", "\"pack\", \"best_pack\"", "\"pack\", \"best_pak\"",
		"no product in content/config/ct_store has the delivery best_pak"},
};

// No entry here adds or removes a line, so those for one file can change their order without
// moving a place. None may destroy the text that a later one looks for: the four for
// RegattaDock.lua touch four different texts. Some are no misspellings: without "this." OnStart is
// a plain function that nobody calls, a point in place of the colon does not pass the object
// along, and ShowText() lacks its value.
inline const std::vector<Mistake> IN_SCRIPTS{
	{"content/lua_app/Main.lua", "\"Right\"", "\"Rigth\"", "there is no column Rigth, but these: LeftEdge Left"},
	{"content/lua_app/Main.lua", "ShowText(\"string_lingqushibai\")", "ShowText()", "ShowText needs a value: ShowText(const Text &key)"},
	{"content/lua_app/RegattaDock.lua", "SetVisible", "SetVisble", "nothing has a SetVisble"},
	{"content/lua_app/RegattaDock.lua", "\"regatta\", {}", "\"regata\", {}", "nobody answers activity_fish_regata"},
	{"content/lua_app/RegattaDock.lua", "dock:SetSecondsLeft", "dock.SetSecondsLeft",
		"an object's function is called with a colon: dock:SetSecondsLeft"},
	{"content/lua_app/RegattaDock.lua", "ListenEvent(\"NEXT_DAY_TRIGGER", "ListenEvent(\"NEXT_DAY_TRIGER", "nobody knows NEXT_DAY_TRIGER"},
	{"content/lua_app/Regatta.lua", "\"Button\"", "\"Buton\"", "there is no class Buton"},
	{"content/lua_app/Regatta.lua", "\"Label\").text", "\"Label\").txt", "a Label has no txt"},
	{"content/lua_app/Notices.lua", "function this.OnStart", "function OnStart", "nobody calls OnStart"},
	{"content/lua_app/Festival.lua", "FindPart(", "FindPrat(", "nothing is called FindPrat"},
	{"content/ui_regatta/rules.script", "btnNext.onClick", "btnNext.onClik", "a script hears the onClick of a button, and no onClik"},
	{"content/ui_regatta/rules.script", "OnStart()", "OnStrat()", "nobody calls OnStrat"},
	{"content/ui_regatta/rules.script", "void Show(int number)", "void Show((int number)",
		"expected the name of a parameter, got (int number"},
	{"content/ui_regatta/rules.script", "text, CS_Format", "txet, CS_Format", "a Label has no txet"},
};

inline const std::vector<Mistake> IN_TEMPLATES{
	{"content/slots_mail/mail.yaml", "/mailNum:", "/number:", "nobody uses number, and Rivu.MailView finds no part for its mailNum"},
	{"content/slots_mail/mail.yaml", "size: [368, 0], /mail_item: { use: mail_item }", "size: [368, 0]",
		"a LongList copies its first child for each row, and content has none"},
	{"content/slots_mail/mail.yaml", "OnTagChange(1)", "OnTagChange(private)", "OnTagChange takes a number, and private is none"},
	{"content/slots_mail/mail.yaml", "/1..5:", "/1-5:", "/1-5 is no row of nodes, which is written /1..5"},
	{"content/ui_activity_magic_box/activity_magicbox.yaml", "then: wait", "then: wiat", "flash leads to wiat, which flash has not"},
	{"content/ui_growth_gift/growth_gift_btn.yaml", "dotName: growth_gift", "dotName: gifts", "nobody counts for the red dot gifts"},
	{"content/styles.yaml", "reward_1: { anchor/bg.scale", "reward_1: { achor/bg.scale", "reward_1 moves achor/bg, which reward has not"},
	{"content/styles.yaml", "title: { font: display", "title: { font: dispaly", "there is no font dispaly"},
	{"content/styles.yaml", "start: swim", "start: swmi", "there is no clip swmi"},
	{"content/ui_regatta/rules.yaml", "use: rule_text, UILocalizeKey: string_regatta_rule1", "Label.body: string_regatta_rule1",
		"players would read string_regatta_rule1 itself"},
	{"content/slots_bag/bag_buy.yaml", "Button: { onClick: OnBtnOK, costs: true }", "Button: OnBtnOK",
		"OnBtnOK buys something, and its button does not say so"},
	{"content/christmas_prefab/NormalGame.yaml", "arts: arts/*", "arts: art/*",
		"NS_CHRISTMAS.ChristmasNormalSymbol.arts: no Engine.Node at art"},
	{"content/ui_activity_golden_pig/record.yaml",
		"/list:", "/list: { ScrollView: {} }\n    /rows:", "a ScrollView needs its part /content, and list has none of that name"},
	{"content/effect/effect_prefab_lg.yaml", "shade.scale", "shade.scael", "fall: no clip can move scael"},
	{"content/effect/beast_rises.yaml", "0.1: 0.4", "0,1: 0.4", "a number has a point, and here is a comma: 0.1"},
	{"content/piggybank_prefab_cell/Symbol.yaml", "size:", "sioe:", "a node has no sioe"},
	{"content/ui_lobby/btnLuckyStrike.yaml", "/icon:", "/icno:", "icno is one more part beside the piece's icon; is /icon meant?"},
	{"content/effect/scene_bg_4.yaml", "Animator: { strike:", "Animator: { rest: {}, stirke:",
		"the state stirke never plays: no other leads to it, and nobody asks for it"},
	{"content/slots_mail/mail_item.yaml",
		"/labMailName:\n    Label.plain: { font: display, fontSize: 21, color: text, align: left, smallest: 14 }",
		"/labMailName:\n    Image: mail", "Rivu.MailItem has a Label labMailName, and here is none on it"},
	{"content/ui_lobby/forge.yaml", "success: 'aniType = 1'", "success: 'aniTyp = 1'", "idle waits for aniTyp, which nobody sets"},
	{"content/ui_regatta/film.yaml",
		"  Button:", "  Buton:", "there is no class Buton: it is misspelt, or its source lacks its REFLECT(Buton, ..)"},
	{"content/rezivivedod_prefab/NormalGame.yaml", "lion-koi, scale: 0.48", "lion-koi, size: 112",
		"the picture of 1002 is 112 x 112, and its cell only 147 x 92"},
	{"content/fish/1106.yaml", "size: 0.92", "size: 92",
		"the size of a fish is a part of its picture's, 0.92, and 92 would fill the table"},
	{"content/ui_game/fish_book.yaml", "[1401, 1402, ", "[1204, 1401, 1402, ", "1204 is on the page of line 86, too"},
};

inline const std::vector<Mistake> IN_TABLES{
	{"content/config/ct_fish", "\n1107\t", "\n1107    ", "14 cells in place of 15; tabs separate them, and here are blanks"},
	{"content/config/ct_fish", "\n1120\t", "\n1121\tstring_yes\t1\t2\t1\t1\t2\t2\t1\t\t\t\t0\t0\t0\n1120\t",
		"there is no content/fish/1121.yaml"},
	{"content/config/ct_fish", "\tgolden\t", "\tgoldn\t", "no task asks for the family goldn"},
	{"content/config/ct_language_key", "\nstring_libao\t", "\nstring_tea \t茶\t茶\tTea\nstring_libao\t",
		"the key \"string_tea \" begins or ends with a blank"},
	{"content/config/ct_language_key", "\tCollect\n", "\t领取\n", "the English text, in the last column, is Chinese"},
	{"content/config/ct_language_key", "in {0} {0|day|days}", "in {0} {0|day}", "{0|day} needs two forms, for one and for several"},
	{"content/config/ct_language_key", "coin bank.\\nBuy it", "coin bank./nBuy it", "players would read /n: a new line is \\n"},
	{"content/config/ct_language_key", "\tLion Gold\n", "\tLion Gold 🦁\n", "no typeface has the letter 🦁"},
	{"content/config/ct_language_key", "\nstring_slots_mail\t", "\nstring_slots_mial\t",
		"nobody shows the text string_slots_mial; is string_slots_mail meant, as in "},
	{"content/config/cj_activity", "\"bundle\"", "\"bundel\"", "nobody reads bundel"},
	{"content/config/cj_activity", "\"share\": {\"name\": \"string_lobby_share\", \"bundle\": \"ui_activity_share\", ",
		"\"share\": {\"name\": \"string_lobby_share\", ", "share has no \"bundle\""},
	{"content/config/ct_slots_store", "\n10602\t1\t", "\n10602\t9\t", "there are the shelves 1 to 4, not 9"},
	{"content/config/ct_slots_store", "\tstore_coin_3\t", "\tstroe_coin_3\t", "no card of the store has a picture stroe_coin_3"},
	{"content/config/fishes", "\n[1106, ", "\n[1104, 1106, ", "1104 stands in line 1, too, which counts"},
	{"content/config/ct_store", "\nQX28T000102\tstring_dianquan\t1\t1\t", "\nQX28T000102\tstring_dianquan\t1\t7\t",
		"it is paid with money (1) or coupons (2), not 7"},
	{"content/config/ct_store", "\nQX28BKRPTEX02\t", "\nQX28CAKE1\tstring_libao\t60\t2\tpack\nQX28BKRPTEX02\t", "nobody sells QX28CAKE1"},
	{"content/config/ct_store", "\nQX28SLOT00001\tstring_libao\t60\t", "\nQX28SLOT00001\tstring_libao\t50\t",
		"QX28SLOT00001 costs 50 here, and its seller in sandbox/ asks for 60"},
	{"content/config/ct_slots_store", "\tQX28TEXD0012001\n", "\tQX28TEXD0006001\n", "QX28TEXD0006001 is the product of row 10701, too"},
	{"content/config/ct_slots_machines", "\tzivezarevod\t", "\tzivezarevdo\t",
		"there is no content/zivezarevdo_prefab, which slot_name_lower names"},
	{"content/config/ct_competition", "\t12:00\t", "\t12.00\t", "a time is written as 09:30, not 12.00"},
	{"content/groups", "DuduvidUvudova", "DuduvidUvduova",
		"the bundles of DuduvidUvudova are fetched by its name: this line begins with it"},
	{"content/groups", "\nslots_hall\t", "\nsolts_hall\t", "nobody fetches the group solts_hall"},
	{"content/groups", "\nlobby\t", "\nlobby\tui_activity_share ui_game\nlobby\t",
		"an earlier line, which counts, has all of this already: ui_activity_share ui_game"},
	{"content/config/ct_treasure_task", "\n4\t2\t28002\t180\t1104", "\n4\t2\t28002\t180\t1509", "1509 never comes for a race"},
};

// A row of parts.tsv has 13 cells, from name to edge, and near-win without its last one, rim, has
// 12. In win-rim, 138 and 38 make 176, more than its 160 and its 128. beast-curls takes the name
// of another row, so the place is that of the renamed one. In casino-plum.svg the bracket is not
// closed, and so url(#fold is taken for a colour and not for a reference.
inline const std::vector<Mistake> IN_DRAWINGS{
	{"content/drawn/parts.tsv", "\nnear-win\t175\t396\t36\t36\t36\t36\tround a reel that is worth waiting for\t14\t14\t14\t14\trim",
		"\nnear-win\t175\t396\t36\t36\t36\t36\tround a reel that is worth waiting for\t14\t14\t14\t14",
		"12 cells in place of 13, from name to edge"},
	{"content/drawn/parts.tsv", "\npiggy-cat\t200\t200", "\npiggy-cat    200    200", "tabs separate the cells, and here are blanks"},
	{"content/drawn/parts.tsv", "\nwin-rim\t160\t128\t38\t38", "\nwin-rim\t160\t128\t138\t38",
		"left and right, or top and bottom, are more than"},
	{"content/drawn/parts.tsv", "\nbeast-curls\t", "\nbeast-mane\t", "beast-mane stands there twice"},
	{"content/drawn/coin.svg", "fill=", "fil=", "drawings have no fil"},
	{"content/drawn/gift.svg", "fill=\"url(#gold)\"", "fill=\"url(#golden)\"", "nothing above has the id golden"},
	{"content/drawn/gift.svg", "stop-color=\"#FFF6B0\"", "stop-color=\"FFF6B0\"", "there is no colour FFF6B0: it is written as #FFCB30"},
	{"content/parts/casino-plum.svg", "fill=\"url(#fold)\"", "fill=\"url(#fold\"",
		"there is no colour url(#fold: it is written as #FFCB30"},
};

// Some messages begin with the name of the sound that has the mistake, as ui_click or lock. For
// "volume" this rests on the order in sounds.json: the first 0.8 there has to be that of lock, and
// a sound put above it with the same volume makes the entry fail. Blanks separate notes, so
// "E5,B5" is taken as one note, which does not exist.
inline const std::vector<Mistake> IN_SOUNDS{
	{"content/sounds/sounds.json", "\"wood\": \"E5 B5\"", "\"wood\": \"E5,B5\"", "ui_click: there is no note E5,B5"},
	{"content/sounds/sounds.json", "\"catch_1114b\":", "\"catch_1113b\":", "\"catch_1113b\" stands there twice"},
	{"content/sounds/sounds.json", "\"volume\": 0.8", "\"volume\": 80", "lock: volume is 80, and 1 is loud"},
	{"content/audio_fmod/effects", "\"clips\"", "\"clip\"", "nobody reads clip"},
	{"content/audio_fmod/effects", "\"gap\": 0.04", "\"gap\": \"0.04s\"", "gap is a number, without quotes, and not \"0.04s\""},
	{"content/audio_fmod/EventMapConfig", "\"window_show\"", "\"window_shw\"", "there is no sound window_shw"},
};

// The blanks between the columns of the timetable belong to the text that is searched, so a new
// alignment of that row needs the same change here. 15 days are accepted, and 14, twice seven, are
// not. The entry with "at" adds a line above "opens" and begins with it, so its place is the new
// line. The chips are changed after that and counted with it; item:13101 was counted before and
// keeps its line only as long as it stands above "opens".
inline const std::vector<Mistake> IN_SANDBOX{
	{"sandbox/answers/user_info.json", "$user:chip", "$usr:chip", "nobody knows $usr:chip"},
	{"sandbox/messages/growth_gift_get.json", "\"item:13101\": 2", "\"item:13101\": 3", "it pays 3 of item:13101, and the message gives 2"},
	{"sandbox/messages/growth_gift_get.json", "\"opens\"", "\"at\": \"table\",\n\t\"opens\"", "there is no scene table"},
	{"sandbox/messages/growth_gift_get.json", "{\"user:chip\": 20000", "{\"chip\": 20000",
		"the books know no chip, but user:chip or item:13101"},
	{"sandbox/messages/gup.json", "Me.weaponId", "Me.weapnId", "Me has no weapnId"},
	{"sandbox/messages/gup.json", "\"after\": [\"table_info\"]", "\"after\": \"table_info\"", "\"after\" is a list, in [ ]"},
	{"sandbox/messages/game_chgGunCrg.json", "\"cmd\": \"game\"", "\"cmd\": \"gaem\"", "the message is gaem_chgGunCrg, and its file"},
	{"sandbox/timetable.txt", "\nregatta                     2  3 15", "\nregatta                     2  3 14",
		"regatta comes after 14 days, a multiple of seven"},
	{"sandbox/messages/growth_gift_info.json", "\"answers\"", "\"answer\"", "an example of a message has no answer"},
	{"sandbox/answers/game_data.json", "$open:theme_task", "$open:theme_tasks", "sandbox/timetable.txt has no theme_tasks"},
	{"sandbox/player.json", "\"item:13103\"", "\"itme:13103\"", "there is no itme:13103"},
	{"sandbox/answers/menu_list.json", "[", "[[", "this [ is not closed"},
};

// Several entries make two parts of a machine disagree: one more J gives 6 free reels against 5
// normal ones, 4 rows stand against a picture of 3, and J gets 1008, which is the number of Q. The
// table for VudozOdidudu names 3 and 4 symbols and leaves out 5. An empty wrong text removes the
// right one, as with Q in Viro.json, and the place is then where it stood. Viro.json has three
// entries, so a file has to be reported for each of its mistakes and not just for the first.
inline const std::vector<Mistake> IN_MACHINES{
	{"sandbox/slots/hall.json", "\"slot_id\": \"312\"", "\"slot_id\": 312", "slot_id is a text in all other rows, and here it is 312"},
	{"sandbox/slots/hall.json", "\"slot_id\": \"310\"", "\"slot_id\": \"3110\"",
		"content/config/ct_slots_machines says 310 for VadudodAvuz, not 3110"},
	{"sandbox/slots/machines/Viro.json", ", \"Q\": [18, 48, 155]", "", "Q is on the reels, and \"pays\" has no Q"},
	{"sandbox/slots/machines/Viro.json", "\"tourFortuneGame\": {\"3\"", "\"tourFortuneGame\": {\"33\"", "the tour has no picture 33"},
	{"sandbox/slots/machines/Viro.json", "\"free\": [", "\"free\": [\"J\", ", "\"free\" has 6 reels, and \"normal\" has 5"},
	{"sandbox/slots/machines/Christmas.json", "\"rows\": 3", "\"rows\": 4", "there are 4 rows, and a picture of \"tour\" has 3"},
	{"sandbox/slots/machines/Christmas.json", "\"J\": 1009", "\"J\": 1008", "J has the number 1008, which Q has, too"},
	{"sandbox/slots/machines/Zavovizivav.json", ", 5000000]", "]",
		"\"bets\" has none above 2000000 and up to 5000000, which a new level promises"},
	{"sandbox/slots/machines/Dazurizur.json", "[\"ALGQJ\", \"DDDKL\", \"QJNAB\"]", "[\"ALGQJ\", \"DDDKL\"]",
		"there are 3 rows, and a picture of \"tour\" has 2"},
	{"sandbox/slots/machines/DuduvidUvudova.json", "\"any\": [\"1\"", "\"any\": [\"7\"",
		"choice 4 leads to 7, which is none of the \"choices\""},
	{"sandbox/slots/machines/Vaziravur.json", "\"freeGames\": {\"3\"", "\"freeGames\": {\"three\"",
		"\"freeGames\" are listed by the number of their symbols, and three is none"},
	{"sandbox/slots/machines/VudozOdidudu.json", "\"freeGames\": 8", "\"freeGames\": {\"3\": 8, \"4\": 8}",
		"4 symbols begin free games, and 5 begin none"},
	{"sandbox/slots/machines/RezivivEdod.json", "\"free 8\"", "\"fre 8\"", "\"jackpots\" has no fre 8"},
	{"sandbox/slots/machines/ZivezaRevod.json", "\"rows\": 3", "\"rows\": \"three\"", "\"three\" read as a whole number"},
};

// A wrong step of a walk, and what is said about it.
struct MistakenStep {
	// There is no right text here: a step becomes one line of a new walk, and message follows the
	// number of that line. step has to be a single line, or the numbers of those behind it no
	// longer fit.
	const char *step, *message;
};

inline constexpr MistakenStep IN_WALKS[] = {
	{"wait 0.5 s", "no blank stands between a number and its unit: 0.5s"},
	{"wait 2", "a number of seconds ends with an s: 2s"},
	{"hold btnShop for 3 s", "no blank stands between a number and its unit: 3s"},
	{"given day five", "a day is a number: given day 5"},
	{"given luck yes", "luck is a number: given luck 1"},
	{"later 24", "a number has its unit: later 24h"},
	{"wait 500ms", "a time is written in seconds: wait 0.5s"},
	{"given books day40.json", "there is no file day40.json: build/fast/week books 30 day40.json writes it"},
	{"drag 0.5 0.7 0.5 0.2 in 0.3s", "no such step, but these: drag PLACE to PLACE in 0.5s"},
};
}
