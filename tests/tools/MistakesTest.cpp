/*
 * Tests the tools that look for mistakes in content, code and wrongly saved files. Each test gets
 * a project of hard links, breaks some of its files or adds new ones, runs a tool there through
 * the shell and compares what it prints. Replace returns the place of what it changed, and the
 * expected reports are built from that, so they follow when the real files grow. Reports about
 * code come in two ways: from tools that read the sources themselves, and from tools/mistakes,
 * which explains the log of a compiler, a linker or another tool.
 */
#include "Files.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Engine;
namespace fs = std::filesystem;

namespace {
// A project of links to the files of this one, in which some get a mistake.
class Mistakes : public testing::Test {
protected:
	// The number of the process keeps test programs that run at the same time apart. The slash at
	// the end is needed, since paths are joined to it by mere addition.
	const Text project = Paths::Root() + "build/mistaken" + to_string(getpid()) + "/";

	void SetUp() override
	{
		// Links spare the copying, but a linked file is the real one: writing into it without
		// removing it first changes the source. Hard links also need both names on one file
		// system, which holds as long as build/ lies on that of the sources.
		const auto links = fs::copy_options::recursive | fs::copy_options::create_hard_links;
		for(const char *folder : {"client", "content", "engine", "sandbox", "tools", "walks", "tests/client/messages"}) {
			fs::create_directories(project + folder);
			fs::copy(Paths::Root() + folder, project + folder, links);
		}
		for(const char *file : {"CMakeLists.txt", "deployment.yaml"})
			fs::copy(Paths::Root() + file, project + file, links);
		fs::create_directories(project + "build/any");
		// The checker comes from the folder in which this test program lies, which Linux tells by
		// /proc/self/exe, so both are of the same build. Under the name build/any the commands
		// below need not know which build that is.
		fs::copy(fs::read_symlink("/proc/self/exe").parent_path() / "content", project + "build/any/content", links);
	}

	// This takes away only the names in the project; a linked file lives on under its other name.
	void TearDown() override { fs::remove_all(project); }

	// Returns the place of the new text, "client/Game.cpp:7".
	Text Replace(const Text &file, const Text &right, const Text &wrong)
	{
		Text text = Files::ReadBytes(project + file);
		// Only the first occurrence counts, so right needs enough of its surroundings to be the
		// meant one.
		const size_t at = text.find(right);
		EXPECT_NE(at, Text::npos) << file << " has no " << right;
		// EXPECT_NE lets the test go on, and npos is no position at which to replace. The caller
		// gets the file without a line, and the file stays unchanged.
		if(at == Text::npos)
			return file;
		text.replace(at, right.size(), wrong);
		// The link goes, and the linked file stays.
		fs::remove(project + file);
		// The stream lives only for this statement, so the text is written out before the next
		// command reads it.
		ofstream(project + file) << text;
		// A new text that starts with line breaks counts from its first other character: for
		// "\n1107    " that is one further on, in the row itself and not at the end of the row
		// above. An empty text, as for Q in Viro.json, has no such character; find_first_not_of
		// then gives npos, and min turns that into 0.
		const size_t shown = at + min(wrong.find_first_not_of('\n'), wrong.size());
		return file + ":" + to_string(1 + count(text.begin(), text.begin() + ptrdiff_t(shown), '\n'));
	}

	Text Run(const Text &command)
	{
		Text output;
		// The commands use paths from the root of the project, so the shell goes there first.
		// Errors join the normal output, so a tool that breaks down shows up in the comparison,
		// too; its exit status is not looked at.
		FILE *out = popen(("cd " + project + " && " + command + " 2>&1").c_str(), "r");
		// fgets stops at the end of a line or after 4095 characters, so a longer line comes in
		// several pieces, which add up again.
		for(char piece[4096]; fgets(piece, sizeof piece, out);)
			output += piece;
		pclose(out);
		return output;
	}
};
}

TEST_F(Mistakes, MistakesInContentAreReportedWithTheirLine)
{
	// These are made in one project before the checker runs once, so none may destroy the text
	// that a later one looks for. Places are noted on the way: an entry that adds a line has to
	// come before those for text further down in the same file, as string_tea comes before Collect
	// in ct_language_key, or the places noted for them would be one too small. A message may stop
	// where the rest would need a path or a line, as the one that ends with "as in ".
	struct {
		const char *file, *right, *wrong, *message;
	} const mistakes[] = {
		{"client/account/MailView.cpp", "\"letter-open\"", "\"letter-opn\"", "there is no picture letter-opn"},
		{"client/assets/WebPictures.cpp", "\"fox\"", "\"fxo\"", "there is no picture fxo"},
		{"client/fish/events/TreasureTaskView.cpp", "\"common_select\"", "\"common_selct\"",
			"there is no picture atlas_common/common_selct"},
		{"content/slots_mail/mail.yaml", "/mailNum:", "/number:", "nobody uses number, and Rivu.MailView finds no part for its mailNum"},
		{"content/ui_activity_magic_box/activity_magicbox.yaml", "then: wait", "then: wiat", "flash leads to wiat, which flash has not"},
		{"content/config/ct_fish", "\n1107\t", "\n1107    ", "14 cells in place of 15; tabs separate them, and here are blanks"},
		{"content/config/ct_fish", "\n1120\t", "\n1121\tstring_yes\t1\t2\t1\t1\t2\t2\t1\t\t\t\t0\t0\t0\n1120\t",
			"there is no content/fish/1121.yaml"},
		{"sandbox/answers/user_info.json", "$user:chip", "$usr:chip", "nobody knows $usr:chip"},
		{"sandbox/messages/growth_gift_get.json", "\"item:13101\": 2", "\"item:13101\": 3",
			"it pays 3 of item:13101, and the message gives 2"},
		{"sandbox/messages/gup.json", "Me.weaponId", "Me.weapnId", "Me has no weapnId"},
		{"sandbox/messages/game_chgGunCrg.json", "\"cmd\": \"game\"", "\"cmd\": \"gaem\"", "the message is gaem_chgGunCrg, and its file"},
		{"sandbox/slots/hall.json", "\"slot_id\": \"312\"", "\"slot_id\": 312", "slot_id is a text in all other rows, and here it is 312"},
		{"sandbox/timetable.txt", "\nregatta                     2  3 15", "\nregatta                     2  3 14",
			"regatta comes after 14 days, a multiple of seven"},
		{"client/common/FreeCoinBonus.cpp", "\"wheel_spin\"", "\"wheel_spinn\"", "there is no sound wheel_spinn"},
		{"client/net/CommonSender.cpp", "\"activity_fish\", \"update\"", "\"activty_fish\", \"update\"",
			"nobody else knows activty_fish; is activity_fish meant?"},
		{"content/config/ct_language_key", "\nstring_libao\t", "\nstring_tea \t茶\t茶\tTea\nstring_libao\t",
			"the key \"string_tea \" begins or ends with a blank"},
		{"content/drawn/parts.tsv", "\nnear-win\t175\t396\t36\t36\t36\t36\tround a reel that is worth waiting for\t14\t14\t14\t14\trim",
			"\nnear-win\t175\t396\t36\t36\t36\t36\tround a reel that is worth waiting for\t14\t14\t14\t14",
			"12 cells in place of 13, from name to edge"},
		{"content/ui_growth_gift/growth_gift_btn.yaml", "dotName: growth_gift", "dotName: gifts", "nobody counts for the red dot gifts"},
		{"sandbox/answers/Activities.cpp", "list.Add(\"monopoly\")", "list.Add(\"sailing\")",
			"content/config/cj_activity has no line for sailing: no tab would show it"},
		{"sandbox/table/NewbieTasks.cpp", "\n\t};\n\n\t// The task that",
			"\n\t\t{.goal = NewbieTasks::SHOOT, .name = \"string_xinshourenwu1\", .icon = \"icon_gold\"},\n\t};\n\n\t// The task that",
			"content/config/ct_newbie_task has no row for task 10"},
		{"sandbox/messages/growth_gift_get.json", "\"opens\"", "\"at\": \"table\",\n\t\"opens\"", "there is no scene table"},
		{"content/drawn/parts.tsv", "\npiggy-cat\t200\t200", "\npiggy-cat    200    200", "tabs separate the cells, and here are blanks"},
		{"content/lua_app/Main.lua", "\"Right\"", "\"Rigth\"", "there is no column Rigth, but these: LeftEdge Left"},
		{"content/lua_app/RegattaDock.lua", "SetVisible", "SetVisble", "nothing has a SetVisble"},
		{"content/lua_app/Regatta.lua", "\"Button\"", "\"Buton\"", "there is no class Buton"},
		{"content/sounds/sounds.json", "\"wood\": \"E5 B5\"", "\"wood\": \"E5,B5\"", "ui_click: there is no note E5,B5"},
		{"content/sounds/sounds.json", "\"catch_1114b\":", "\"catch_1113b\":", "\"catch_1113b\" stands there twice"},
		{"content/config/cj_activity", "\"bundle\"", "\"bundel\"", "nobody reads bundel"},
		{"content/config/ct_slots_store", "\n10602\t1\t", "\n10602\t9\t", "tools/prices.py knows no shelf 9"},
		{"content/drawn/coin.svg", "fill=", "fil=", "drawings have no fil"},
		{"sandbox/slots/hall.json", "\"slot_id\": \"310\"", "\"slot_id\": \"3110\"",
			"content/config/ct_slots_machines says 310 for VadudodAvuz, not 3110"},
		{"sandbox/slots/machines/Viro.json", ", \"Q\": [18, 48, 155]", "", "Q is on the reels, and \"pays\" has no Q"},
		{"content/config/fishes", "\n[1106, ", "\n[1104, 1106, ", "1104 stands in line 1, too, which counts"},
		{"sandbox/messages/growth_gift_get.json", "{\"user:chip\": 20000", "{\"chip\": 20000",
			"the books know no chip, but user:chip or item:13101"},
		{"sandbox/slots/machines/Christmas.json", "\"rows\": 3", "\"rows\": 4", "there are 4 rows, and a picture of \"tour\" has 3"},
		{"sandbox/messages/growth_gift_info.json", "\"answers\"", "\"answer\"", "an example of a message has no answer"},
		{"content/audio_fmod/effects", "\"clips\"", "\"clip\"", "nobody reads clip"},
		{"content/lua_app/Regatta.lua", "\"Label\").text", "\"Label\").txt", "a Label has no txt"},
		{"sandbox/slots/machines/Viro.json", "\"tourFortuneGame\": {\"3\"", "\"tourFortuneGame\": {\"33\"", "the tour has no picture 33"},
		{"content/config/ct_language_key", "\tCollect\n", "\t领取\n", "the English text, in the last column, is Chinese"},
		{"content/styles.yaml", "reward_1: { anchor/bg.scale", "reward_1: { achor/bg.scale",
			"reward_1 moves achor/bg, which reward has not"},
		{"content/config/ct_store", "\nQX28T000102\tstring_dianquan\t1\t1\t", "\nQX28T000102\tstring_dianquan\t1\t7\t",
			"it is paid with money (1) or coupons (2), not 7"},
		{"client/fish/lobby/AchievementView.cpp", "\"ui_achievement\", \"achievement_unlock\"", "\"ui_achievement\", \"achievement_unlck\"",
			"there is no template ui_achievement/achievement_unlck"},
		{"content/ui_regatta/rules.yaml", "use: rule_text, UILocalizeKey: string_regatta_rule1", "Label.body: string_regatta_rule1",
			"players would read string_regatta_rule1 itself"},
		{"client/fish/events/GameTaskConst.h", "TITLE_NAME_GOLD_PIG = \"pig_title\"", "TITLE_NAME_GOLD_PIG = \"pig_titel\"",
			"there is no template ui_golden_pig/pig_titel"},
		{"content/config/ct_language_key", "in {0} {0|day|days}", "in {0} {0|day}", "{0|day} needs two forms, for one and for several"},
		{"content/config/ct_language_key", "coin bank.\\nBuy it", "coin bank./nBuy it", "players would read /n: a new line is \\n"},
		{"content/lua_app/RegattaDock.lua", "\"regatta\", {}", "\"regata\", {}", "nobody answers activity_fish_regata"},
		{"content/lua_app/Main.lua", "ShowText(\"string_lingqushibai\")", "ShowText()",
			"ShowText needs a value: ShowText(const Text &key)"},
		{"content/slots_bag/bag_buy.yaml", "Button: { onClick: OnBtnOK, costs: true }", "Button: OnBtnOK",
			"OnBtnOK buys something, and its button does not say so"},
		{"sandbox/slots/machines/Zavovizivav.json", ", 5000000]", "]",
			"\"bets\" has none above 2000000 and up to 5000000, which a new level promises"},
		{"sandbox/slots/machines/Dazurizur.json", "[\"ALGQJ\", \"DDDKL\", \"QJNAB\"]", "[\"ALGQJ\", \"DDDKL\"]",
			"there are 3 rows, and a picture of \"tour\" has 2"},
		{"content/styles.yaml", "title: { font: display", "title: { font: dispaly", "there is no font dispaly"},
		{"content/styles.yaml", "start: swim", "start: swmi", "there is no clip swmi"},
		{"content/christmas_prefab/NormalGame.yaml", "arts: arts/*", "arts: art/*",
			"NS_CHRISTMAS.ChristmasNormalSymbol.arts: no Engine.Node at art"},
		{"content/config/ct_fish", "\tgolden\t", "\tgoldn\t", "no task asks for the family goldn"},
		{"content/config/ct_slots_machines", "\tzivezarevod\t", "\tzivezarevdo\t",
			"there is no content/zivezarevdo_prefab, which slot_name_lower names"},
		{"content/config/ct_slots_store", "\tstore_coin_3\t", "\tstroe_coin_3\t", "no card of the store has a picture stroe_coin_3"},
		{"content/config/cj_activity", "\"share\": {\"name\": \"string_lobby_share\", \"bundle\": \"ui_activity_share\", ",
			"\"share\": {\"name\": \"string_lobby_share\", ", "share has no \"bundle\""},
		{"sandbox/slots/machines/DuduvidUvudova.json", "\"any\": [\"1\"", "\"any\": [\"7\"",
			"choice 4 leads to 7, which is none of the \"choices\""},
		{"sandbox/slots/machines/Vaziravur.json", "\"freeGames\": {\"3\"", "\"freeGames\": {\"three\"",
			"\"freeGames\" are listed by the number of their symbols, and three is none"},
		{"sandbox/slots/machines/VudozOdidudu.json", "\"freeGames\": 8", "\"freeGames\": {\"3\": 8, \"4\": 8}",
			"4 symbols begin free games, and 5 begin none"},
		{"sandbox/messages/gup.json", "\"after\": [\"table_info\"]", "\"after\": \"table_info\"", "\"after\" is a list, in [ ]"},
		{"sandbox/table/BossVisits.cpp", "\"boss_mermaid\"", "\"boss_mermiad\"", "there is no track boss_mermiad"},
		{"content/lua_app/Notices.lua", "function this.OnStart", "function OnStart", "nobody calls OnStart"},
		{"sandbox/slots/machines/RezivivEdod.json", "\"free 8\"", "\"fre 8\"", "\"jackpots\" has no fre 8"},
		{"content/audio_fmod/EventMapConfig", "\"window_show\"", "\"window_shw\"", "there is no sound window_shw"},
		{"content/lua_app/Festival.lua", "FindPart(", "FindPrat(", "nothing is called FindPrat"},
		{"content/lua_app/RegattaDock.lua", "dock:SetSecondsLeft", "dock.SetSecondsLeft",
			"an object's function is called with a colon: dock:SetSecondsLeft"},
		{"content/lua_app/RegattaDock.lua", "ListenEvent(\"NEXT_DAY_TRIGGER", "ListenEvent(\"NEXT_DAY_TRIGER",
			"nobody knows NEXT_DAY_TRIGER"},
		{"content/ui_regatta/rules.script", "btnNext.onClick", "btnNext.onClik", "a script hears the onClick of a button, and no onClik"},
		{"content/config/ct_competition", "\t12:00\t", "\t12.00\t", "a time is written as 09:30, not 12.00"},
		{"content/sounds/sounds.json", "\"volume\": 0.8", "\"volume\": 80", "lock: volume is 80, and 1 is loud"},
		{"content/slots_mail/mail.yaml", "size: [368, 0], /mail_item: { use: mail_item }", "size: [368, 0]",
			"a LongList copies its first child for each row, and content has none"},
		{"content/slots_mail/mail.yaml", "OnTagChange(1)", "OnTagChange(private)", "OnTagChange takes a number, and private is none"},
		{"content/slots_mail/mail.yaml", "/1..5:", "/1-5:", "/1-5 is no row of nodes, which is written /1..5"},
		{"content/ui_activity_golden_pig/record.yaml",
			"/list:", "/list: { ScrollView: {} }\n    /rows:", "a ScrollView needs its part /content, and list has none of that name"},
		{"content/config/ct_language_key", "\tLion Gold\n", "\tLion Gold 🦁\n", "no typeface has the letter 🦁"},
		{"content/ui_regatta/rules.script", "OnStart()", "OnStrat()", "nobody calls OnStrat"},
		{"sandbox/slots/machines/Christmas.json", "\"J\": 1009", "\"J\": 1008", "J has the number 1008, which Q has, too"},
		{"sandbox/slots/machines/ZivezaRevod.json", "\"rows\": 3", "\"rows\": \"three\"", "\"three\" read as a whole number"},
		{"content/drawn/gift.svg", "fill=\"url(#gold)\"", "fill=\"url(#golden)\"", "nothing above has the id golden"},
		{"content/drawn/gift.svg", "stop-color=\"#FFF6B0\"", "stop-color=\"FFF6B0\"",
			"there is no colour FFF6B0: it is written as #FFCB30"},
		{"content/effect/effect_prefab_lg.yaml", "shade.scale", "shade.scael", "fall: no clip can move scael"},
		{"content/drawn/parts.tsv", "\nwin-rim\t160\t128\t38\t38", "\nwin-rim\t160\t128\t138\t38",
			"left and right, or top and bottom, are more than"},
		{"content/audio_fmod/effects", "\"gap\": 0.04", "\"gap\": \"0.04s\"", "gap is a number, without quotes, and not \"0.04s\""},
		{"content/effect/beast_rises.yaml", "0.1: 0.4", "0,1: 0.4", "a number has a point, and here is a comma: 0.1"},
		{"sandbox/answers/Festival.cpp", "\"festival\"", "\"festivel\"", "sandbox/timetable.txt has no festivel"},
		{"sandbox/answers/game_data.json", "$open:theme_task", "$open:theme_tasks", "sandbox/timetable.txt has no theme_tasks"},
		{"content/drawn/parts.tsv", "\nbeast-curls\t", "\nbeast-mane\t", "beast-mane stands there twice"},
		{"content/config/ct_language_key", "\nstring_slots_mail\t", "\nstring_slots_mial\t",
			"nobody shows the text string_slots_mial; is string_slots_mail meant, as in "},
		{"content/ui_regatta/rules.script", "void Show(int number)", "void Show((int number)",
			"expected the name of a parameter, got (int number"},
		{"sandbox/player.json", "\"item:13103\"", "\"itme:13103\"", "there is no itme:13103"},
		{"content/groups", "DuduvidUvudova", "DuduvidUvduova",
			"the bundles of DuduvidUvudova are fetched by its name: this line begins with it"},
		{"content/groups", "\nslots_hall\t", "\nsolts_hall\t", "nobody fetches the group solts_hall"},
		{"content/parts/casino-plum.svg", "fill=\"url(#fold)\"", "fill=\"url(#fold\"",
			"there is no colour url(#fold: it is written as #FFCB30"},
		{"content/piggybank_prefab_cell/Symbol.yaml", "size:", "sioe:", "a node has no sioe"},
		{"sandbox/answers/menu_list.json", "[", "[[", "this [ is not closed"},
		{"content/ui_lobby/btnLuckyStrike.yaml", "/icon:", "/icno:", "icno is one more part beside the piece's icon; is /icon meant?"},
		{"content/effect/scene_bg_4.yaml", "Animator: { strike:", "Animator: { rest: {}, stirke:",
			"the state stirke never plays: no other leads to it, and nobody asks for it"},
		{"content/slots_mail/mail_item.yaml",
			"/labMailName:\n    Label.plain: { font: display, fontSize: 21, color: text, align: left, smallest: 14 }",
			"/labMailName:\n    Image: mail", "Rivu.MailItem has a Label labMailName, and here is none on it"},
		{"sandbox/slots/machines/Viro.json", "\"free\": [", "\"free\": [\"J\", ", "\"free\" has 6 reels, and \"normal\" has 5"},
		{"content/ui_lobby/forge.yaml", "success: 'aniType = 1'", "success: 'aniTyp = 1'", "idle waits for aniTyp, which nobody sets"},
		{"content/ui_regatta/rules.script", "text, CS_Format", "txet, CS_Format", "a Label has no txet"},
		{"content/config/ct_treasure_task", "\n4\t2\t28002\t180\t1104", "\n4\t2\t28002\t180\t1509", "1509 never comes for a race"},
		{"content/ui_regatta/film.yaml",
			"  Button:", "  Buton:", "there is no class Buton: it is misspelt, or its source lacks its REFLECT(Buton, ..)"},
	};

	vector<Text> expected;
	// The colon and the blank tie the message to the place: the same words about another line do
	// not count.
	for(const auto &[file, right, wrong, message] : mistakes)
		expected.push_back(Replace(file, right, wrong) + ": " + message);

	// With a # before it the first cell is no longer 1502. The report is expected without its
	// place, so the test leaves open where it stands in the output.
	Replace("content/config/ct_boss_base_effect", "\n1502\t", "\n#1502\t");
	expected.push_back("it is a boss, and content/config/ct_boss_base_effect has no row for 1502");
	Replace("deployment.yaml", "cdnUrl2:", "# cdnUrl2:");
	expected.push_back("deployment.yaml:1: there is no setting \"cdnUrl2\"");

	// New files are written here without removing anything first. That needs names which the
	// project does not have, since under an existing name the text would go through the link into
	// the real file.
	ofstream(project + "content/sounds/coin.mp3") << "ID3";
	ofstream(project + "walks/gift.txt") << "start\nwait 0.5 s\nwait 2\nhold btnShop for 3 s\ngiven day five\ngiven luck yes\nlater "
											"24\nwait 500ms\ngiven books day40.json\ndrag 0.5 0.7 0.5 0.2 in 0.3s\n";
	// A broken answer hides none of the others.
	ofstream(project + "sandbox/answers/gifts_list.json") << "{'count': 3}\n";
	expected.insert(expected.end(),
		{"content/sounds/coin.mp3:1: nobody plays it: a recording is an .ogg or a .wav",
			"walks/gift.txt:2: no blank stands between a number and its unit: 0.5s",
			"walks/gift.txt:3: a number of seconds ends with an s: 2s", "unit: 3s", "walks/gift.txt:5: a day is a number: given day 5",
			"walks/gift.txt:6: luck is a number: given luck 1", "walks/gift.txt:7: a number has its unit: later 24h",
			"walks/gift.txt:8: a time is written in seconds: wait 0.5s",
			"walks/gift.txt:9: there is no file day40.json: build/fast/week books 30 day40.json writes it",
			"walks/gift.txt:10: no such step, but these: drag PLACE to PLACE in 0.5s",
			"sandbox/answers/gifts_list.json:1: names and texts stand in \"double\" quotes"});

	// Only the links go. The reports are expected by the name of the missing file, without the
	// place that asks for it.
	fs::remove(project + "content/ui_wing/13910.yaml");
	fs::remove(project + "content/ui_shop/shop.yaml");
	expected.insert(expected.end(), {"there is no content/ui_wing/13910.yaml", "there is no content/ui_shop/shop.yaml"});

	// One run has to tell everything, so none of these mistakes may keep the checker from finding
	// the others.
	const Text output = Run("build/any/content");
	for(const Text &line : expected)
		EXPECT_NE(output.find(line), Text::npos) << line << "\nis not in\n" << output;
}

TEST_F(Mistakes, AnUnreadableFileHidesFurtherMistakes)
{
	// The colon behind the name is left out, and the report speaks of a comma: its words are
	// compared exactly.
	const Text place = Replace("sandbox/player.json", "\"things\": ", "\"things\" ");
	// One of the six digits of the colour is missing.
	const Text colour = Replace("content/styles.yaml", "coins: FFE96B", "coins: FFE96");
	// The whole output is compared: styles.yaml comes first, though it was changed later, and
	// nothing may follow these two reports.
	EXPECT_EQ(Run("build/any/content"), colour + ": FFE96 is no colour\n" + place + ": a comma is missing\n");
}

TEST_F(Mistakes, WithoutAColumnOnlyThatIsReported)
{
	// Only the first letter changes, so the names of columns have to be told apart by their
	// capitals, too.
	const Text heading = Replace("content/config/ct_fish", "\tfamily\t", "\tFamily\t");
	// More may follow this report, but nothing may come before it.
	EXPECT_TRUE(Run("build/any/content").starts_with(heading + ": there is no column family"));
}

TEST_F(Mistakes, MistakesInCodeAreReportedWhereTheyBegan)
{
	// Writes a log as a compiler or linker would leave it and returns what tools/mistakes makes of
	// it. Opening the stream empties the file, so each call is explained from its own log alone.
	// The changes in the project stay from one call to the next, and later calls build on them.
	auto explain = [&](const Text &logged) {
		ofstream(project + "log") << logged;
		return Run("tools/mistakes log");
	};
	// The missing header is looked up in the project and found in client/account. So the report is
	// about the order of the modules, not about a wrong name, and it drops the column of the
	// error.
	EXPECT_EQ(explain("client/models/Bag.cpp:2:10: fatal error: 'Mail.h' file not found\n"),
		"client/models/Bag.cpp:2: client/account has Mail.h, and client/models may not use it: CMakeLists.txt tells the order of "
		"modules\n");
	// The event and the name of its function come from the source line that the log quotes below
	// the error; this test has not written a Gift.cpp yet.
	EXPECT_TRUE(explain("client/store/Gift.cpp:9:2: error: no matching member function for call to 'AddEventBinding'\n"
						"    9 | \tON_EVENT(\"evt_gift\", OnGift);\n")
			.starts_with(
				"client/store/Gift.cpp:9: OnGift hears \"evt_gift\", and so it takes the event's values: void OnGift(Args args)\n"));

	// The new text has one line more than the old, and the place is its first line, that of the
	// Label.
	const Text part = Replace("client/account/MailView.h", "\tRef<LabelBase> mailNum, ", "\tLabel mailNum;\n\tRef<LabelBase> ");
	// Three errors, in the .cpp and in Reflect.h, have one cause in the header. So the output has
	// to be a single line with the place of the declaration.
	EXPECT_EQ(
		explain("client/account/MailView.cpp:9:7: error: member reference type 'Label' is not a pointer; did you mean to use '.'?\n"
				"engine/reflect/Reflect.h:104:4: error: object of type 'Engine::Label' cannot be assigned because its copy assignment "
				"operator is implicitly deleted\n"
				"engine/reflect/Reflect.h:31:4: error: call to implicitly-deleted copy constructor of 'Engine::Label'\n"),
		part + ": mailNum is a part of a template, which a class only refers to: Ref<Label> mailNum;\n");

	// The table's tool looks it up in another line.
	const Text course = Replace("tools/tracks.py", "1111, [\"turn\"", "1111, [\"trun\"");
	// This log is not made up: it is what another tool prints when it meets the misspelt trun.
	EXPECT_EQ(explain(Run("tools/overwritten_edits.py")), course + ": there is no trun\n");

	// The definition now takes a Text, and the callers want an int, so the linker misses
	// ChangeSex(int). Its log names only a caller, and the report has to lead to the definition.
	const Text request = Replace("client/account/AccountSender.cpp", "REQUEST(ChangeSex, int sex)", "REQUEST(ChangeSex, Text sex)");
	EXPECT_TRUE(
		explain("ld.lld: error: undefined symbol: Rivu::NetSender::ChangeSex(int)\n>>> referenced by x.cpp:9 (client/store/x.cpp:9)\n")
			.starts_with(request + ": REQUEST(ChangeSex, Text sex) is not what client/account/AccountSender.h:"));

	ofstream(project + "client/store/Gift.h") << "struct GiftList {\n};\nclass Gift : public WindowBase {\n\tvoid OnGift(Args args);\n};\n";
	ofstream(project + "client/store/Gift.cpp")
		<< "#include \"Gift.h\"\nvoid OnGift(Args args)\n{\n\tCloseWindow();\n}\nLISTEN(\"evt_gift\", Args args) {}\n";
	// Both lines of the log point into Json.h, where nothing has to change. The type named in the
	// note, Rivu::GiftList, leads to the struct that lacks its Read.
	EXPECT_TRUE(explain("engine/core/Json.h:224:2: error: no matching function for call to 'ReadValue'\n"
						"engine/core/Json.h:246:15: note: in instantiation of function template specialization "
						"'Engine::ReadRequiredMember<Rivu::GiftList>' requested here\n")
			.starts_with("client/store/Gift.h:1: GiftList is read from a message, and has no function for it: void Read("));
	// Here the note itself names the file with the mistake, since the call stands in it.
	ofstream(project + "client/store/Tea.h") << "void Read(const Json &in) { READ(in, \"count\"); }\n";
	EXPECT_EQ(explain("engine/core/Json.h:241:4: error: no matching function for call to 'ReadValue'\n"
					  "client/store/Tea.h:1:29: note: in instantiation of function template specialization 'ReadMembers' requested here\n"),
		"client/store/Tea.h:1: a field stands there without quotes: READ(in, count)\n");
	const Text head = "client/store/Gift.cpp:2: OnGift belongs to Gift, which has to stand before its name: void Gift::OnGift(Args args)\n";
	EXPECT_EQ(explain("client/store/Gift.cpp:4:2: error: use of undeclared identifier 'CloseWindow'\n"), head);
	EXPECT_EQ(explain("ld.lld: error: undefined symbol: Rivu::Gift::OnGift(Engine::List<Engine::Variant>)\n"), head);
	// Two errors about one unknown macro become one report.
	EXPECT_EQ(explain("client/store/Gift.cpp:6:1: error: a type specifier is required for all declarations\n"
					  "client/store/Gift.cpp:6:30: error: expected ')'\n"),
		"client/store/Gift.cpp:6: LISTEN is not known here: #include \"Listen.h\"\n");

	// The brace behind seals goes and the line break stays, so the lines below keep their numbers.
	// The compiler complains where it cannot go on, and the report has to lead back to this line.
	const Text room = Replace("sandbox/table/TableRoom.cpp", "\"seals\"},\n", "\"seals\",\n");
	EXPECT_TRUE(explain("sandbox/table/TableRoom.cpp:23:3: error: unexpected ';' before '}'\n")
			.starts_with(room + ": this { is not closed"));
}

TEST_F(Mistakes, CompilerErrorsAreExplainedInPlainWords)
{
	// Without public before its base, this class is the first of the mistakes below. Its count
	// serves the one with SetActive.
	ofstream(project + "client/store/Gift.h") << "class Gift : WindowBase {\n\tRef<Label> count;\n};\n";
	// line is a line of source, said is what the compiler says about it, and told is a part of the
	// explanation. Entry n becomes line n of Gift.cpp, so line must not contain a line break. A
	// told that begins with a colon leaves the place open; the first one names Gift.h:1, because
	// the mistake lies in the class and not in the REFLECT that the compiler complains about.
	const struct {
		Text line, said, told;
	} mistakes[] = {
		{"REFLECT(Gift, WindowBase)", "cannot cast 'Rivu::Gift' to its private base class 'Engine::Shared'",
			"Gift.h:1: public is missing before the base: class Gift : public WindowBase"},
		{"RED_DOT(\"gift\", const Account &account, double now) { return Now() > 5; }", "use of undeclared identifier 'Now'",
			": RED_DOT has a now, which is what Now is elsewhere"},
		{"PREPARE(\"game_data\", Sandbox &server) { account.Write(IS_DUE, 1); }", "use of undeclared identifier 'account'",
			": PREPARE has a server: server.account"},
		{"HANDLE(\"gift_take\", const Json &msg) { CloseWindow(); }", "use of undeclared identifier 'CloseWindow'",
			": CloseWindow belongs to a window, and HANDLE has none"},
		{"void Gift::OnBtnTake() { Popup::Show(ui_shop, shop); }", "use of undeclared identifier 'ui_shop'",
			": ui_shop is not known here; a text stands in quotes: \"ui_shop\""},
		{"Json won = Account::Rewards({{COINS, 5}});", "use of undeclared identifier 'COINS'", ": COINS is not known here; is "},
		{"void Gift::OnBtnTake() { count->SetActive(false); }", "no member named 'SetActive' in 'Engine::Label'",
			": SetActive belongs to the node of a Label: ->node->SetActive"},
		{"\tstatic PerPlayer<bool> isShown = false;", "non-const static data member must be initialized out of line",
			": a static value in a class is inline, too"},
		{"void Gift::OnBtnTake() { Me::gold = 5; }", "'operator=' is a private member of 'Rivu::PerPlayer<long, Rivu::Me>'",
			": only its own class changes it"},
		{"bool Gift::IsFull() { return Bag::items.Size() > 9; }",
			"'Size' is a private member of 'Engine::Map<int, Engine::Obj<Rivu::BagItemInfo>>'", ": others read it by a call: Bag::items()"},
		{"\tvoid Onstart() override;", "only virtual member functions can be marked 'override'",
			": no base declares this Onstart; is OnStart meant?"},
	};
	// All lines go into one file, which stays the same while the logs change.
	Text code;
	for(const auto &mistake : mistakes)
		code += mistake.line + "\n";
	ofstream(project + "client/store/Gift.cpp") << code;
	int lines = 0;
	for(const auto &[line, said, told] : mistakes) {
		// Each log has a single error, so an explanation cannot come from another entry. lines is
		// raised before it is written and so begins with 1.
		ofstream(project + "log") << "client/store/Gift.cpp:" << ++lines << ":1: error: " << said << "\n";
		const Text output = Run("tools/mistakes log");
		EXPECT_NE(output.find(told), Text::npos) << told << "\nis not in\n" << output;
	}
}

TEST_F(Mistakes, MistakesThatCompileAreFound)
{
	ofstream(project + "client/store/Gift.h") << "class Gift : public WindowBase {\n\tvoid OnGift(Args args);\n};\n";
	ofstream(project + "sandbox/answers/DayGift.cpp")
		<< "const Note<int64_t> LAST_TAKEN{\"shared\"};\n"
		   "ANSWER(\"gifts_list\") { Reply({\"count\", 3}); }\n"
		   "void Pay(Account &account) { account.Add(\"chip\", 5); }\n"
		   "ANSWER(\"tea_list\") { Reply({{\"cuont\", 3}}); }\n"
		   "const vector<Text> TRACKS{\"turtles\" \"jellies\"};\n"
		   "ANSWER(\"hall_prize\")\n{\n\tif(isTaken)\n\t\tReply({{\"code\", 1}});\n\tReply(won);\n}\n"
		   "ANSWER(\"room_list\") { Reply(Json::Object()); }\n"
		   "#include \"Answer.h\"\n"
		   "ANSWER(\"tea_take\")\n{\n\tif(isTaken)\n\t\tRefuse();\n\taccount.Add(Account::COINS, 5);\n}\n"
		   "ANSWER(\"tea_drink\") { account.Add(Account::COINS, 5); }\n";
	ofstream(project + "client/store/DockGift.cpp")
		<< "#include \"Dock.h\"\nclass DockGift : public Dock {};\nDOCK(DockGift, \"lobby\") {}\n";
	ofstream(project + "client/store/Tea.h") << "class Tea : public OfferWindow {\n\tRef<Label> count;\n};\n";
	// The .cpp disagrees with its header: REFLECT names WindowBase in place of OfferWindow, and
	// count is used but filled by nobody. HANDLE takes a TeaList without the Result around it.
	// NetCenter.h is included so that tools/includes.py finds nothing missing for HANDLE later in
	// this test.
	ofstream(project + "client/store/Tea.cpp")
		<< "#include \"NetCenter.h\"\n#include \"Tea.h\"\nREFLECT(Tea, WindowBase) {}\nvoid Tea::Pour() { count->text = \"\"; }\n"
		   "HANDLE(\"tea_list\", const TeaList &msg) {}\n";
	// The name is taken out of a list together with its comma, so nothing is misspelt; the report
	// is about PIG_BANNER, which needs that entry.
	Replace("client/fish/events/GameTaskConst.h", ", TITLE_NAME_GOLD_PIG, ", ", ");
	// One room takes the id of another, which then stands there twice.
	Replace("sandbox/table/TableRoom.cpp", "RoomId::STORM_OCEAN", "RoomId::SUNKEN_CITY");
	// An empty text takes out the whole line with its line break, so one row lacks a member and
	// the lines below move up by one. The reports about the rooms are therefore expected without a
	// place.
	Replace("sandbox/table/TableRoom.cpp", "\t\t\t.lowestCannon = CannonId::X100,\n", "");
	// The version loses its "1.", and the report is expected as an error at this place, with its
	// wording left open.
	const Text version = Replace("client/core/Global.h", "displayVersion = \"1.", "displayVersion = \"");
	const Text output = Run("tools/slips.py");
	EXPECT_NE(output.find(version + ": error: "), Text::npos) << output;
	// The order of these does not matter. Those about files written above have fixed lines, since
	// the test knows these texts; those about changed files of the project are expected by their
	// words alone.
	for(const char *line : {"client/store/Gift.h:1: error: Gift has no REFLECT(Gift, WindowBase)",
			"sandbox/answers/DayGift.cpp:1: error: sandbox/answers/Sharing.cpp notes something else under the name \"shared\", too",
			"sandbox/answers/DayGift.cpp:2: error: an object has two pairs of braces",
			"sandbox/answers/DayGift.cpp:3: error: the books know no \"chip\"",
			"sandbox/answers/DayGift.cpp:4: error: nobody reads cuont; is count meant?",
			"client/store/Gift.h:2: error: OnGift is never called", "RoomId::SUNKEN_CITY stands there twice",
			"this row has no .lowestCannon, and all others have one", "PIG_BANNER never shows, since TITLES lacks TITLE_NAME_GOLD_PIG",
			"sandbox/answers/DayGift.cpp:8: error: what follows is done all the same, since a return is missing",
			"sandbox/answers/DayGift.cpp:12: error: it answers in place of sandbox/answers/room_list.json, which nobody reads then",
			"sandbox/answers/DayGift.cpp:16: error: what follows is done all the same, since a return is missing: return Refuse(..);",
			"client/store/Tea.cpp:3: error: the base of Tea is OfferWindow: REFLECT(Tea, OfferWindow)",
			"client/store/Tea.cpp:3: error: nobody fills in count: FIELDS(count);",
			"client/store/Tea.cpp:5: error: TeaList is only what lies in the message: const Result<TeaList> &msg",
			"sandbox/answers/DayGift.cpp:20: error: tea_drink gets no answer", "client/store/DockGift.cpp:2: error: DockGift never shows",
			"sandbox/answers/DayGift.cpp:5: error: a comma is missing between \"turtles\" and \"jellies\""})
		EXPECT_NE(output.find(line), Text::npos) << line << "\nis not in\n" << output;

	// The report gives the name with user_ before it, and it is a warning and not an error.
	const Text request = Replace("client/account/AccountSender.cpp", "OnceOnly(\"freeSetName\")", "OnceOnly(\"freeSetNmae\")");
	EXPECT_NE(Run("tools/events.py").find(request + ": warning: user_freeSetNmae is asked for, but the sandbox has no ANSWER"), Text::npos);

	// The files written so far include what they use: without NetCenter.h in Tea.cpp its HANDLE
	// would be reported here.
	EXPECT_EQ(Run("tools/includes.py"), "");
	ofstream(project + "client/store/Gift.cpp")
		<< "#include \"Gift.h\"\nvoid Gift::OnGift(Args) { GameReward::ShowReward({}); }\nHANDLE(\"gift_take\", const Json &msg) {}\n";
	EXPECT_EQ(Run("tools/includes.py"),
		"client/store/Gift.cpp:2: GameReward is not known here: #include \"GameReward.h\"\n"
		"client/store/Gift.cpp:3: HANDLE is not known here: #include \"NetCenter.h\"\n");
}

TEST_F(Mistakes, AWronglySavedFileIsReportedOnce)
{
	// The unchanged project has to pass, or the comparisons below would have to hold more than the
	// mistakes made here.
	EXPECT_EQ(Run("tools/readable.py"), "");
	// In UTF-8 the byte E9 begins a letter of three bytes, and neither the rest of a key nor the
	// tab behind it can continue it.
	const Text text = Replace("content/config/ct_language_key", "string_libaochuji", "string_libaochuj\xe9");
	Text wings = Files::ReadBytes(project + "content/config/ct_wing");
	// Every tab becomes a comma, so no row is divided into cells any more.
	ranges::replace(wings, '\t', ',');
	// Without this, the next line would write through the link into the real table.
	fs::remove(project + "content/config/ct_wing");
	ofstream(project + "content/config/ct_wing") << wings;

	// Each of the two files gets one report, however many of its rows are affected.
	const Text told = text +
		": this file is not in UTF-8, as the letter after \"string_libaochuj\" shows: save it as UTF-8\n"
		"content/config/ct_wing:1: tabs separate the cells of a table, and here are commas: save it as text with tabs\n";
	EXPECT_EQ(Run("tools/readable.py"), told);
	// Whatever the other tool prints about the broken files, its explanation has to be these same
	// two reports.
	ofstream(project + "log") << Run("tools/phrases.py");
	EXPECT_EQ(Run("tools/mistakes log"), told);

	// A third mistake adds its report behind the two and hides neither.
	ofstream(project + "content/ui_shop/gift.yml") << "gift: { size: 5 }\n";
	EXPECT_EQ(Run("tools/readable.py"),
		told + "content/ui_shop/gift.yml:1: nobody reads it: templates end with .yaml, scripts with .lua or .script\n");

	// A folder that CMakeLists.txt does not list as a module is not compiled, so the class in it
	// is missing from the program.
	fs::create_directories(project + "client/gift");
	ofstream(project + "client/gift/Gift.cpp") << "\n";
	// The log holds three reports from readable.py and one about the missing class. Only the cause
	// of the last may be told: the unlisted folder.
	ofstream(project + "log") << Run("tools/readable.py") << "content/ui_gift/gift.yaml:1: there is no class Gift\n";
	EXPECT_EQ(Run("tools/mistakes log"),
		"client/gift/Gift.cpp:1: nobody compiles it: client/gift is none of the modules in CMakeLists.txt; client/store is one\n");
}

TEST_F(Mistakes, ADifferentCopyOfAPriceIsReported)
{
	// Both tools print nothing as long as the prices agree.
	EXPECT_EQ(Run("tools/prices.py"), "");
	EXPECT_EQ(Run("tools/paytables.py"), "");
	// Only the copy goes from 60 to 50. The other table still says 60, and the report names it as
	// the place to make a change.
	const Text copy = Replace("content/config/ct_store", "QX28TEXC0006001\tstring_jinbi\t60\t", "QX28TEXC0006001\tstring_jinbi\t50\t");
	EXPECT_EQ(Run("tools/prices.py"),
		copy + ": QX28TEXC0006001 costs 60 in ct_slots_store, from which this price is copied: change it there\n");
	// If the original was edited, too, its price counts.
	Replace("content/config/ct_slots_store", "\n10601\t1\tstore_coin_1\t60\t", "\n10601\t1\tstore_coin_1\t70\t");
	// Now the original says 70 and the copy still 50. The tool has nothing to report and brings
	// the copy to 70 itself.
	EXPECT_EQ(Run("tools/prices.py"), "");
	// The table is read again, since the tool's silence alone does not show that it wrote the new
	// price.
	EXPECT_NE(Files::ReadBytes(project + "content/config/ct_store").find("QX28TEXC0006001\tstring_jinbi\t70\t"), Text::npos);
}
