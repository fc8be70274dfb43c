// What the account keeps from one start to the next, and through new versions.
#include "sandbox/account/Account.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/shared/Levels.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

struct AccountTest : TalkingSandbox {};

TEST_F(AccountTest, CoinsItemsAndSavedValuesSurviveARestart)
{
	Text file = testing::TempDir() + "books.json";
	filesystem::remove(file);
	{
		// The block destroys this account before the same file is opened again.
		Account account(file);
		account.Set(ItemId::LOCK, 5);
		account.Write(Saved::NAME, "Mia");
	}

	EXPECT_EQ(Account(file).Count(ItemId::LOCK), 5);
	EXPECT_EQ(Account(file).Read(Saved::NAME), "Mia");
	{
		Account account(file);
		account.Set(ItemId::LOCK, 6);
	}

	ofstream(file) << "{ half";
	// The last session saved 6 locks, but its file can't be read. The account falls back on the
	// state before it, with 5, and the unreadable text is kept under .broken.
	EXPECT_EQ(Account(file).Count(ItemId::LOCK), 5) << "the ones before serve";
	EXPECT_EQ(Files::ReadText(file + ".broken"), "{ half");
	ofstream(file) << "{ half";
	// Damaged a second time, the file leads to a newcomer's account instead of an error.
	EXPECT_GT(Account(file).Coins(), 0) << "a new player";
	EXPECT_EQ(Files::ReadText(file + ".broken"), "{ half");
}

TEST_F(AccountTest, OldAccountsGetNewValuesAndNewerOnesAreLeftAlone)
{
	const Text file = Paths::PersistentFile("version.json");
	// This file has no form number, its level progress lacks highestMultiple and ends at level
	// 100, and machine308 is a bare number where the machine's state should be an object. None of
	// this may keep the player from going on.
	ofstream(file)
		<< R"({"things": {"user:chip": 7}, "notes": )"
		   R"({"slotsLevel": {"user_level": 100, "user_level_exp": 5, "max_level": 100, "next_level_gain": []}, "machine308": 5}})";
	RestartWith(file);
	EXPECT_EQ(server->account.Coins(), 7);
	EXPECT_TRUE(server->account.SavedValues().At(Saved::LEVEL_PROGRESS.name).Has("highestMultiple")) << "as a newcomer has it";

	Ask("game_data", "");
	EXPECT_NE(Receive().find(R"("max_level":500)"), Text::npos);
	EXPECT_TRUE(Levels::AddStake(*server, 5)) << "the player goes on";
	Ask("hall", "get_slot_game_list");
	EXPECT_NE(Receive().find("RezivivEdod"), Text::npos) << "though nobody can read what was last played there";

	// A higher form number may come with shapes that cannot be read here, such as an object in
	// place of a count. The account must refuse to open, and neither rewrite the file nor put it
	// aside as broken, so that the newer version can still use it.
	const Text newer = R"({"form": 1000, "things": {"user:chip": {"much": 7}}, "notes": {}})";
	ofstream(file) << newer;
	EXPECT_TRUE(Account::IsFromNewerVersion(file));
	EXPECT_THROW(Account{file}, Error);
	EXPECT_EQ(Files::ReadText(file), newer);
	EXPECT_FALSE(Files::Exists(file + ".broken"));
}

TEST_F(AccountTest, FilesNameTheItemsAsMessagesDo)
{
	constexpr pair<int, const char *> NAMES[] = {
		{CurrencyId::COINS, "user:chip"},
		{CurrencyId::DIAMONDS, "user:diamond"},
		{CurrencyId::MEDALS, "user:coupon"},
		{CurrencyId::COUPONS, "user:conch"},
		{ItemId::LOCK, "item:13101"},
		{ItemId::GANGZHU, "gangzhu"},
	};
	const Text file = Paths::PersistentFile("names.json");
	// A name that no item has must not keep the others from being read.
	Json things{{"nobody knows it", 5}};
	// Each item's count is its own id, so two names that were swapped would show up as wrong
	// counts.
	for(auto [itemId, name] : NAMES)
		things.Set(name, itemId);
	ofstream(file) << Json{{"things", things}, {"won", things}, {"notes", Json::Object()}}.Dump();

	const Account account(file);
	const Json saved = Json::Parse(account.ToText());
	for(auto [itemId, name] : NAMES) {
		EXPECT_EQ(account.Count(itemId), itemId) << name;
		EXPECT_EQ(saved.At("things").At(name).As<int>(), itemId) << name;
		EXPECT_EQ(saved.At("won").At(name).As<int>(), itemId) << name;
	}
}
