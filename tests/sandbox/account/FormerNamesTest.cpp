// Accounts of earlier versions, whose saved values had other names.
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/account/Account.h"
#include "sandbox/answers/activities/FeastProgress.h"
#include "sandbox/answers/activities/Journey.h"
#include "sandbox/answers/activities/WeeklyTopUpGift.h"
#include "sandbox/answers/gifts/Festival.h"
#include "sandbox/answers/gifts/MonthCard.h"
#include "sandbox/answers/gifts/MonthlySignIn.h"
#include "sandbox/answers/hall/SlotsDice.h"
#include "sandbox/answers/pearls/Pearls.h"
#include "sandbox/answers/season/Season.h"
#include "sandbox/answers/sharkhunt/SharkHunt.h"
#include "sandbox/answers/tasks/DailyDash.h"
#include "sandbox/answers/tasks/Missions.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/FreeCoinState.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/Wings.h"
#include "sandbox/slots/MachineLogic.h"
#include "sandbox/table/PastBeastHunts.h"
#include "sandbox/table/PigWinners.h"
#include "tests/sandbox/TalkingSandbox.h"
#include "tests/walks/WalkWords.h"

#include <regex>

using namespace std;
using namespace Rivu;

// Gives the tests a way to compare saved JSON with what the types make of it, regardless of
// differences that have no meaning.
struct FormerNamesTest : TalkingSandbox {
	// The order of members does not matter, nor do the fractions of seconds that moments once had.
	static Json Sorted(const Json &value)
	{
		// Arrays keep their order, since it can carry meaning. Only the objects within them are
		// sorted.
		if(value.IsArray()) {
			Json items = Json::Array();
			for(const Json &item : value.Items())
				items.Append(Sorted(item));
			return items;
		}
		constexpr double FIRST_MOMENT = 1'000'000'000;
		// Real numbers above a billion are taken for moments and lose their fraction, so
		// 1798730425.7 becomes 1798730425. Smaller ones, such as factors, stay exact.
		if(value.GetKind() == Json::REAL && value.As<double>() > FIRST_MOMENT)
			return value.As<int64_t>();
		if(!value.IsObject())
			return value;
		// The map returns the members by name, so both sides of a comparison are written in the
		// same order.
		map<Text, Json> members;
		for(const auto &[name, member] : value.Members())
			members[name] = Sorted(member);
		Json sorted = Json::Object();
		for(const auto &[name, member] : members)
			sorted.Set(name, member);
		return sorted;
	}

	// Whether the type reads all that the account has under that name, and misses nothing.
	template <class T> static void ExpectWhole(const Account &account, const SavedValue<T> &value)
	{
		// The value goes into its type and back to JSON. A member that the type does not know is
		// lost on the way, and one that it expects under another name comes back with a default,
		// so either makes the texts differ.
		EXPECT_EQ(Sorted(ToSaved(account.Read(value))).Dump(), Sorted(account.SavedValues().At(value.name)).Dump()) << value.name;
	}
};

// former-account.json was played by a version that had other names for most saved values.
TEST_F(FormerNamesTest, AreReplacedOnce)
{
	const Text file = Paths::PersistentFile("former.json");
	// Works on a copy, because opening an account can rewrite its file.
	ofstream(file) << Files::ReadBytes(Paths::Root() + "tests/sandbox/account/former-account.json");
	// Lives outside the block, since it is compared after the first account is gone.
	Json renamed;
	{
		const Account account(file);
		renamed = account.SavedValues();
		// Names with an id are put together by functions.
		const regex withId(".*\\d|usedGiftCode.*");
		for(const auto &[name, value] : renamed.Members()) {
			// The whole name has to match, so this passes over names that end in a digit, such as
			// machine308, and those that begin with usedGiftCode.
			if(!regex_match(name, withId))
				EXPECT_EQ(WalkWords::FindMistake("NOTE", name, WalkWords::Extent::NAMES), "") << "no feature reads " << name;
		}

		ExpectWhole(account, Saved::LEVEL_PROGRESS);
		ExpectWhole(account, Mailbox::MAILS);
		ExpectWhole(account, Saved::LOBBY_FREE_COINS);
		ExpectWhole(account, Saved::HALL_FREE_COINS);
		ExpectWhole(account, Saved::SLOTS_DICE);
		ExpectWhole(account, Saved::MISSIONS);
		ExpectWhole(account, Saved::DAILY_DASH);
		ExpectWhole(account, Saved::PEARL_DAY);
		ExpectWhole(account, Saved::SEASON);
		ExpectWhole(account, Saved::SIGN_IN_CALENDAR);
		ExpectWhole(account, Saved::FESTIVAL_GIFTS);
		ExpectWhole(account, Saved::JOURNEY);
		ExpectWhole(account, Saved::SHARK_HUNT);
		ExpectWhole(account, Saved::FEAST);
		ExpectWhole(account, Saved::TOP_UP_GIFT);
		ExpectWhole(account, Saved::MONTH_CARD);
		ExpectWhole(account, Saved::OWNED_WINGS);
		ExpectWhole(account, Cashier::PAID_ORDERS);

		// ExpectWhole compares the account only with itself, so a number that was changed by the
		// renaming would look right on both sides. These fixed values tie the result to the former
		// file.
		EXPECT_EQ(account.Coins(), 17'898'607);
		EXPECT_EQ(account.Read(Saved::BEST_CANNON), CannonLevel::X8000);
		EXPECT_EQ(account.Read(Saved::JOURNEY).round.place, 26);
		EXPECT_EQ(account.Read(Saved::MISSIONS).pigs.silver.hammers, 4);
		EXPECT_EQ(account.Read(Saved::SIGN_IN_CALENDAR).givenRewards.at(1).count, 27'000);
		EXPECT_EQ(Relics::Level(account, ItemId::RELIC_BELL), 1);
		EXPECT_TRUE(Mailbox::IsMarked(account, {.id = 100}, Mailbox::EMPTIED));
		EXPECT_TRUE(account.Read(DailyValues::LATEST_DAY).Has("claimedFeastTask4"));
		EXPECT_TRUE(account.Read(MachineLogic::SavedState(308)).Has("lastBoard"));
		// The moment is passed in and not taken from the clock, so the distance stays 5 whenever
		// the test runs.
		EXPECT_EQ(PigWinners::ToJson(account, 1'798'730'425).At("recordList").At(0).At("fromNow").As<int>(), 5);
		// The moment is a whole number of days, 20,819 times 86,400, and the hunt's key lies
		// 31,680 seconds before it, on the preceding day.
		const Json hunt = PastBeastHunts::RankingsOf(account, 1'798'761'600, "20261231").At("1798729920");
		EXPECT_EQ(hunt.At("catchUserName").ToText(), "Coral");
		EXPECT_EQ(hunt.At("rank").At(0).At("userName").ToText(), "Nemo22");
	}
	// A second start must change nothing, not even the order of members, so this compares without
	// Sorted.
	EXPECT_EQ(Account(file).SavedValues().Dump(), renamed.Dump()) << "now the file has the present names";
}
