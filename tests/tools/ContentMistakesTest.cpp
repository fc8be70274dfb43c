/*
 * Makes mistakes in a linked copy of the project, runs the project's own tools there and checks
 * what they print. The first test makes the mistakes of all lists at once, notes the place of each
 * as it goes, and then looks for every noted report in the output of one run, in any order. Other
 * mistakes need a project to themselves, because an unreadable file or a missing column changes
 * what else is reported, or because the whole output is compared.
 */
#include "ContentMistakes.h"
#include "MistakenProject.h"

using namespace std;
using namespace ContentMistakes;
namespace fs = std::filesystem;

struct ContentMistakesTest : MistakenProject {};

TEST_F(ContentMistakesTest, MistakesInContentAreReportedWithTheirLine)
{
	vector<Text> expected;
	for(const vector<Mistake> &mistakes : {IN_CODE, IN_SCRIPTS, IN_TEMPLATES, IN_TABLES, IN_DRAWINGS, IN_SOUNDS, IN_SANDBOX, IN_MACHINES}) {
		for(const auto &[file, right, wrong, message] : mistakes)
			expected.push_back(Replace(file, right, wrong) + ": " + message);
	}

	ofstream walk = NewFile("walks/cake.txt");
	walk << "start\nwait scene slotsGame\n";
	// The two steps above are right, and counting goes on from them.
	int line = 2;
	for(const auto &[step, message] : IN_WALKS) {
		walk << step << "\n";
		expected.push_back("walks/cake.txt:" + to_string(++line) + ": " + message);
	}
	// What is still in the buffer has to reach the file before the checker reads it.
	walk.close();

	// With a # before it the first cell is no longer 1502, so the boss has lost its row. The
	// report is expected without a place, as it concerns something that is not there.
	Replace("content/config/ct_boss_base_effect", "\n1502\t", "\n#1502\t");
	expected.push_back("it is a boss, and content/config/ct_boss_base_effect has no row for 1502");
	Replace("content/atlas_viro_loading_bg/viro_loading_bg.atlas", "viro_loading_bg", "viro_bg");
	expected.push_back("Viro has no picture on the way into the machine: atlas_viro_loading_bg/viro_loading_bg");
	Replace("content/slots_loading/game_loading.yaml", "/vudozodidudu:", "/vudozodidud:");
	expected.push_back("VudozOdidudu has no hero /vudozodidudu in content/slots_loading/game_loading.yaml");
	fs::create_directories(project + "content/cake_audio");
	NewFile("content/cake_audio/sounds.txt") << "normal_stop\nnormal_stpo\n";
	expected.push_back("content/cake_audio/sounds.txt:2: there is no sound normal_stpo; is normal_stop meant?");
	Replace("deployment.yaml", "cdnUrl2:", "# cdnUrl2:");
	expected.push_back("deployment.yaml:1: there is no setting \"cdnUrl2\"");
	NewFile("content/sounds/coin.mp3") << "ID3";
	expected.push_back("content/sounds/coin.mp3:1: nobody plays it: a recording is an .ogg or a .wav");
	// A broken answer hides none of the others.
	NewFile("sandbox/answers/cakes_list.json") << "{'count': 3}\n";
	expected.push_back("sandbox/answers/cakes_list.json:1: names and texts stand in \"double\" quotes");
	for(const auto &[file, answer, told] : {
			tuple("gifts/cakes_info.json", "{\"count\": 3}\n", "the sandbox finds data files only in sandbox/answers itself"),
			tuple("cakes_info.json", "{\"result\": {\"count\": 3}}\n", "an object holds the members of \"result\""),
		}) {
		NewFile(Text("sandbox/answers/") + file) << answer;
		expected.push_back(Text("sandbox/answers/") + file + ":1: " + told);
	}
	for(const char *missing : {"content/ui_wing/13910.yaml", "content/ui_shop/shop.yaml"}) {
		fs::remove(project + missing);
		expected.push_back("there is no " + Text(missing));
	}

	const Text output = Run("build/any/content");
	for(const Text &report : expected)
		EXPECT_NE(output.find(report), Text::npos) << report << "\nis not in\n" << output;

	// A row without cells is reported by that tool alone. The other one writes the list of phrases, of which it gets a copy.
	Replace("content/config/ct_language_key", "\n", "\nstring_tea Tea\n");
	// Replacing a line break by itself leaves the text as it is, but puts a separate file in place
	// of the link. Otherwise the tool would write into the real list of phrases.
	Replace("walks/phrases.tsv", "\n", "\n");
	EXPECT_EQ(Run("tools/phrases.py"), "");
}

// Only a machine with right rules can be played.
TEST_F(ContentMistakesTest, WhatAMachineReadsAndPlaysIsThere)
{
	const Text folder = "client/slots/machines/candy_snow/";
	const Text told[] = {
		Replace(folder + "ChristmasModel.cpp", "\"bubble_wins\"", "\"bubble_win\"") +
			": the machine sends no bubble_win, but bubble_wins\n",
		Replace(folder + "ChristmasModel.cpp", "\"wild_reels\"", "\"wildReels\"") +
			": the machine sends no wildReels in free_game_info, but wild_reels\n",
		Replace(folder + "ChristmasCandyEffectMgr.cpp", "anim->Play(\"show\")", "anim->Play(\"win\")") +
			": anim has no state win: content/christmas_prefab/CandySymbol.yaml has show, hide\n",
	};
	const Text output = Run("build/any/content");
	for(const Text &report : told)
		EXPECT_NE(output.find(report), Text::npos) << report << "\nis not in\n" << output;
}

// The whole output is compared, so nothing else may be told. styles.yaml is reported before
// player.json, though it was changed later.
TEST_F(ContentMistakesTest, AnUnreadableFileHidesFurtherMistakes)
{
	const Text place = Replace("sandbox/player.json", "\"things\": ", "\"things\" ");
	const Text colour = Replace("content/styles.yaml", "coins: FFE96B", "coins: FFE96");
	EXPECT_EQ(Run("build/any/content"), colour + ": FFE96 is no colour\n" + place + ": a comma is missing\n");
}

TEST_F(ContentMistakesTest, ATrackThatNobodyBringsIsReportedWhereItIsWritten)
{
	Replace("sandbox/table/TableRoom.cpp", "\"jellies\", ", "");
	// Right and wrong are the same here: the text stays, and Replace only serves to find the line
	// where jellies is written.
	const Text track = Replace("tools/tracks.py", "(\"jellies\"", "(\"jellies\"");
	EXPECT_TRUE(Run("build/any/content").starts_with(track + ": nobody brings jellies: sandbox/table/TableRoom.cpp lists"));
}

TEST_F(ContentMistakesTest, WithoutAColumnOnlyThatIsReported)
{
	const Text heading = Replace("content/config/ct_fish", "\tfamily\t", "\tFamily\t");
	EXPECT_TRUE(Run("build/any/content").starts_with(heading + ": there is no column family"));
}

TEST_F(ContentMistakesTest, AWronglySavedFileIsReportedOnce)
{
	EXPECT_EQ(Run("tools/checks/readable.py"), "");
	// The escape has to stand at the end of the text, since C++ would take any hexadecimal digits
	// behind it as a part of it.
	const Text text = Replace("content/config/ct_language_key", "string_libaochuji", "string_libaochuj\xe9");
	Text wings = Files::ReadBytes(project + "content/config/ct_wing");
	ranges::replace(wings, '\t', ',');
	NewFile("content/config/ct_wing") << wings;

	const Text told = text +
		": this file is not in UTF-8, as the letter after \"string_libaochuj\" shows: save it as UTF-8\n"
		"content/config/ct_wing:1: tabs separate the cells of a table, and here are commas: save it as text with tabs\n";
	EXPECT_EQ(Run("tools/checks/readable.py"), told);
	NewFile("log") << Run("tools/phrases.py");
	EXPECT_EQ(Run("tools/mistakes log"), told);

	NewFile("content/ui_shop/cake.yml") << "cake: { size: 5 }\n";
	EXPECT_EQ(Run("tools/checks/readable.py"),
		told + "content/ui_shop/cake.yml:1: nobody reads it: templates end with .yaml, scripts with .lua or .script\n");

	fs::create_directories(project + "client/cake");
	NewFile("client/cake/Cake.cpp") << "\n";
	// The log holds reports of both kinds, and the explanation has to be the unlisted folder
	// alone, which is why there is no class Cake.
	NewFile("log") << Run("tools/checks/readable.py") << "content/ui_cake/cake.yaml:1: there is no class Cake\n";
	EXPECT_EQ(Run("tools/mistakes log"),
		"client/cake/Cake.cpp:1: nobody compiles it: client/cake is none of the modules in CMakeLists.txt; client/store is one\n");
}

TEST_F(ContentMistakesTest, ADifferentCopyOfAPriceIsReported)
{
	EXPECT_EQ(Run("tools/prices.py"), "");
	EXPECT_EQ(Run("tools/paytables.py"), "");
	const Text copy = Replace("content/config/ct_store", "QX28TEXC0006001\tstring_jinbi\t60\t", "QX28TEXC0006001\tstring_jinbi\t50\t");
	EXPECT_EQ(Run("tools/prices.py"),
		copy + ": QX28TEXC0006001 costs 60 in ct_slots_store, from which this price is copied: change it there\n");
	// If the original was edited, too, its price counts.
	Replace("content/config/ct_slots_store", "\n10601\t1\tstore_coin_1\t60\t", "\n10601\t1\tstore_coin_1\t70\t");
	// The copy still says 50 when the original goes from 60 to 70. The tool then prints nothing
	// and writes the 70 into the copy itself.
	EXPECT_EQ(Run("tools/prices.py"), "");
	EXPECT_NE(Files::ReadBytes(project + "content/config/ct_store").find("QX28TEXC0006001\tstring_jinbi\t70\t"), Text::npos);
}
