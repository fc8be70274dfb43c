/*
 * Loads the real tables once for the whole suite and asks the Config functions for known rows, for
 * the ends of lists and for keys that do not exist. Further tests read the table files directly to
 * find mistakes in texts, or point the paths at other folders and call Init again. The tables are
 * global, so a test that changes them has to put them back or leave them readable for the next
 * one.
 */
#include "client/tables/Config.h"
#include "engine/system/Paths.h"

#include "client/assets/Asset.h"
#include "client/core/CannonLevel.h"
#include "client/core/Global.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Track.h"
#include "client/tables/Contests.h"
#include "client/tables/FishTables.h"
#include "client/tables/Items.h"
#include "client/tables/Lotteries.h"
#include "client/tables/OperatorSettings.h"
#include "client/tables/Products.h"
#include "client/tables/ScriptContests.h"
#include "client/tables/ScriptTables.h"
#include "client/tables/ScriptWeapons.h"
#include "client/tables/SlotMachines.h"
#include "client/tables/Tasks.h"
#include "client/tables/Weapons.h"
#include "engine/system/Files.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;

using namespace Rivu;
using namespace Rivu::Config;

namespace {
class ConfigTest : public testing::Test {
protected:
	static void SetUpTestSuite()
	{
		// Drops what was logged earlier, so that the next check sees only the lines of Init.
		Log::TakeLines();
		ASSERT_TRUE(Init());
		EXPECT_TRUE(Log::TakeLines().empty()) << "a table with a broken row";
	}

	// Forgets the tables of the folders that a test may have set.
	void TearDown() override
	{
		Asset::ReleaseAll();
		Log::TakeLines();
	}
};
}

TEST_F(ConfigTest, HoldsEveryWeaponOfTheLadder)
{
	// With the extended forge closed the ladder ends at X100000, which the checks after the loop
	// rely on.
	ExtendedForge::SetOpen(false);
	for(int id = minWeaponId; id < CannonLevel::LAST_OF_EXTENDED_FORGE; ++id) {
		ASSERT_TRUE(GetWeapon(id)) << id;
		EXPECT_LT(GetWeapon(id)->multiple, GetWeapon(id + 1)->multiple);
		// Two tables carry the ladder: below X10000 a cannon is unlocked, from there on it is
		// forged. In both the next id must be one higher, or a player would skip a cannon.
		EXPECT_EQ(id < CannonLevel::X10000 ? GetWeaponUnlock(id)->nextWeaponId : GetForge(id)->weapon_unlock, id + 1);
	}
	EXPECT_EQ(GetNextWeaponId(CannonLevel::X75000), CannonLevel::X100000);
	EXPECT_EQ(GetNextWeaponId(CannonLevel::X100000), CannonLevel::X100000) << "the new forge is closed";
	// At both ends of the ladder a cannon is its own neighbour; no id outside the list is
	// returned.
	EXPECT_EQ(GetPrevWeaponId(CannonLevel::FIRST), CannonLevel::FIRST);
	EXPECT_EQ(GetPrevWeaponId(CannonLevel::X20), CannonLevel::FIRST);

	// A list of cannons with a gap before its end.
	const auto all = weapons.rows;
	// Empties the rows until the end of the test. The copy above is needed to fill in the three
	// chosen ones.
	const ScopedValue rows(weapons.rows, {});
	for(int id : {CannonLevel::FIRST, CannonLevel::X20, CannonLevel::X40})
		weapons.rows.Add(id, all.At(id));
	// Neighbours are taken from the list, not by adding one to the id: after X20 comes X40 here.
	EXPECT_EQ(GetNextWeaponId(CannonLevel::X20), CannonLevel::X40);
	EXPECT_EQ(GetPrevWeaponId(CannonLevel::X40), CannonLevel::X20);
	EXPECT_EQ(GetNextWeaponId(CannonLevel::X40), CannonLevel::X40);
}

TEST_F(ConfigTest, KnowsTheNamesThatServersGiveToRewards)
{
	// A reward can be named by a word, by a number, or by a number after "item:". A bare number is
	// taken as it is, so "5" gives 5 though no such item exists, while "item:1" gives 0. Trailing
	// letters and numbers too big for an int give 0 as well. Note that "user:coupon" means medals,
	// not coupons.
	const tuple<Text, int, Text> cases[] = {
		{"user:chip", CurrencyId::COINS, "icon_gold"},
		{"user:coupon", CurrencyId::MEDALS, "icon_medal"},
		{"item:13101", ItemId::LOCK, "icon_lock"},
		{"13101", ItemId::LOCK, "icon_lock"},
		{"item:10101", CurrencyId::COINS, "icon_gold"},
		{"gangzhu", ItemId::GANGZHU, "icon_ballinko"},
		{"5", 5, ""},
		{"sword", 0, ""},
		{"", 0, ""},
		{"item:1", 0, ""},
		{"item:1x", 0, ""},
		{"99999999999", 0, ""},
	};

	for(const auto &[name, id, icon] : cases) {
		EXPECT_EQ(GetItemId(name), id) << name;
		EXPECT_EQ(GetItemIcon(name), icon) << name;
	}

	EXPECT_EQ(GetServeId(ItemId::LOCK), ItemId::ToServer(ItemId::LOCK));
	EXPECT_FALSE(GetItem(5));
}

TEST_F(ConfigTest, FishAndCannonsAnswerForWhatTheirTablesLack)
{
	// A missing row gives a neutral answer, such as 0, an empty text or a null reference, so
	// callers need not check the key first.
	EXPECT_EQ(GetFishPriority(1), 0);
	EXPECT_FALSE(NormalFrames(1));
	EXPECT_EQ(GetWeaponName(1), "");
	EXPECT_EQ(GetUulockWeapon(2), CannonLevel::X3000);
	EXPECT_EQ(GetUulockWeapon(3), 0);

	// A cannon without levels has a null pointer there, not an empty list, so callers must test it
	// before they use At.
	EXPECT_EQ(GetCannon(1)->levels, nullptr);
	EXPECT_EQ(GetCannon(2)->levels.At(0).items.at(1).itemId, ItemId::CRYSTAL_BLUE);
	EXPECT_TRUE(CheckPaotai(ItemId::CAISHENPAO));
	EXPECT_EQ(GetPaotaiId(1), 0);
}

TEST_F(ConfigTest, PrizesEndWithTheLastRank)
{
	EXPECT_EQ(GetLotterPrize(1, "prize1"), 101);
	// Past the last prize the id is 0, which callers can take as the end of the list.
	EXPECT_EQ(GetLotterPrize(1, "prize7"), 0);
	EXPECT_EQ(GetLotteryPrizeIcon(9, "prize1"), "");

	EXPECT_EQ(GetRoomTournamentRewardDes(1, 10), Str("string_bisaijiangli101"));
	EXPECT_EQ(GetRoomTournamentRewardDes(1, 11), nullopt);
	// The argument is an index from 0, so index 2 holds rank 3 and the count itself is already
	// outside.
	EXPECT_EQ(GetArenaReward(2)->rank, 3);
	EXPECT_FALSE(GetArenaReward(GetArenaRewardCount()));
	EXPECT_FALSE(GetArenaReward(-1));
}

TEST_F(ConfigTest, TheShopKnowsItsPacksAndVipLevels)
{
	// Takes an amount of money and gives the id of a pack; when no pack is big enough the answer
	// is 0.
	EXPECT_EQ(GetInnerId(150.0), 10803) << "the first that is enough";
	EXPECT_EQ(GetInnerId(1e6), 0);
	EXPECT_FALSE(GetProduct3("QX28T000601"));

	// This one answers with a text, so an unknown level gives an empty one, while vipRecharge
	// gives the number 0.
	EXPECT_EQ(GetAccumulativeAmount(6), "648");
	EXPECT_EQ(GetAccumulativeAmount(99), "");
	EXPECT_EQ(vipRecharge(2), 30);
	EXPECT_EQ(vipRecharge(99), 0);
	EXPECT_EQ(WeekMemberReward().At(102), 50);
}

TEST_F(ConfigTest, KnowsTheSlotMachines)
{
	EXPECT_EQ(GetSlotMachinePayLine("unknown"), SlotMachineLocalCfg::DEFAULT_PAY_LINES);
	EXPECT_TRUE(IsLegalSlotId("308"));
	EXPECT_FALSE(IsLegalSlotId("1"));
}

// Mistakes that a translator can make: a missing text, other placeholders, an incomplete line.
TEST_F(ConfigTest, SpeaksAllLanguages)
{
	// Read straight from the file, because Init keeps only the texts of the current language and
	// here three columns are compared.
	ifstream in(Paths::Root() + "content/config/ct_language_key");
	RawTable texts("texts", {istreambuf_iterator<char>(in), {}});
	// Collects each brace with the character after it: "{1} of {0}" gives "{0" and "{1". As a set
	// it ignores order and repetition, so a translation may move its placeholders but not lose or
	// add one.
	auto places = [](string_view text) {
		set<string_view> found;
		for(size_t at = 0; (at = text.find('{', at)) != text.npos; ++at) {
			if(text.substr(at + 2, 1) != "|") // a word that goes with a number
				found.insert(text.substr(at, 2));
		}
		return found;
	};

	set<Text> keys;
	map<Text, Text> coins;

	for(size_t i = 0; i < texts.Size(); ++i) {
		RowReader row = texts.At(i);
		keys.insert(Text(row.ReadCellAt(0)));
		if(row.ReadCellAt(0) == "string_jinbi") {
			for(const char *language : {"string_zhcn", "string_zhtw", "string_en"})
				coins[language] = row.ReadCellAt(language);
		}
		for(const char *language : {"string_zhcn", "string_zhtw", "string_en"}) {
			EXPECT_FALSE(row.ReadCellAt(language).empty()) << row.ReadCellAt(0);
			// The column string_zhcn is the measure for the other two.
			EXPECT_EQ(places(row.ReadCellAt(language)), places(row.ReadCellAt("string_zhcn"))) << row.ReadCellAt(0);
		}
	}

	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/config")) {
		// Any cell of the other tables that begins with "string_" is taken for a key and must have
		// a text. The language tables are left out, since they are where the texts come from.
		if(Text name = file.path().filename(); name.starts_with("ct_") && !name.starts_with("ct_language")) {
			ifstream table(file.path());
			for(Text cell; table >> cell;) {
				if(cell.starts_with("string_"))
					EXPECT_TRUE(keys.contains(cell)) << name << " wants " << cell;
			}
		}
	}

	EXPECT_NE(Str("string_task9").find('\n'), Text::npos) << "a line break is written as two letters";
	// An unknown key comes back unchanged, so a forgotten text shows on the screen as its key.
	EXPECT_EQ(Str("nobody wrote this"), "nobody wrote this");
	for(auto [language, column] : {pair{"TW", "string_zhtw"}, {"CN", "string_zhcn"}, {"EN", "string_en"}}) {
		// The language is put back at the end of each round, but the texts are not; the Init after
		// the loop reads them again for the tests that follow.
		const ScopedValue lang(Arrange(Global::lang), language);
		EXPECT_TRUE(Init());
		EXPECT_EQ(Str("string_jinbi"), coins[column]);
	}
	Init();
}

// A bundle that was damaged on its way.
TEST_F(ConfigTest, TablesStayWhenNewOnesCannotBeRead)
{
	const Text coins = Str("string_jinbi");
	// Neither the packaged nor the saved files can be found now. The assets are released too, or
	// Init could be served from what is already loaded.
	Paths::SetPackaged(testing::TempDir() + "nothing");
	Paths::SetPersistent(testing::TempDir() + "nothing");
	Asset::ReleaseAll();
	EXPECT_FALSE(Init());
	EXPECT_EQ(GetWeapon(CannonLevel::X50)->multiple, 50);
	EXPECT_EQ(Str("string_jinbi"), coins);
}

// Files that were saved on another system.
TEST_F(ConfigTest, TablesMayEndTheirLinesInAnyWay)
{
	// Other test processes use files of their own.
	const Text host = testing::TempDir() + "tables" + to_string(getpid()) + "/";
	// Writes a table into the test's own folder with "\r\n" at the end of each line.
	auto save = [&](const Text &name, const Text &text) { Files::WriteBytes(host + "config/" + name, Texts::Replace(text, "\n", "\r\n")); };
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "content/config"))
		save(file.path().filename(), Files::ReadBytes(file.path()));

	Paths::SetPackaged(host);
	Paths::SetPersistent(host + "device");
	Asset::ReleaseAll();
	EXPECT_TRUE(Init());
	EXPECT_FALSE(Track::GetWaves("turtles_1")->empty());

	// The word "soon" stands where a number belongs. Only this file is replaced; all others are
	// still good, so the failure must come from it.
	save("turtles_1", "fish|enters|leaves|path\n1106|soon|34.8|92\n");
	Asset::ReleaseAll();
	Log::TakeLines();
	EXPECT_FALSE(Init()) << "a track that cannot be read";
	EXPECT_NE(Log::TakeLines().at(0).find("turtles_1"), Text::npos);
	EXPECT_TRUE(Track::GetWaves("turtles_1")) << "the old one stays";
	Files::RemoveFolder(host);
}
