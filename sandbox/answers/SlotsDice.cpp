// The daily dice of the slots hall: a free throw, and one that is sold. Both pay by the sum of points,
// and by a list for three of a kind.
#include "SlotsDice.h"
#include "Answer.h"
#include "Cashier.h"
#include "GameRules.h"
#include "Inbox.h"
#include "Novice.h"
#include "Numbers.h"
#include "Random.h"
#include "ReadNote.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Staging.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "slotsDice", *PRODUCT = "QX28SLOT00001";
	// Shots for each point of a free throw, and for three of a kind. The sold throw pays by the price of coins on the shelf.
	constexpr double SHOTS = 1.5, THREE_SHOTS[] = {60, 75, 90, 120, 160, 250};
	// Both lists are indexed by face - 1, like THREE_SHOTS, so all three need an entry for each of
	// the six faces.
	constexpr int64_t FREE = 1000, PAID = 10000, THREE_FREE[] = {20000, 30000, 40000, 60000, 80000, 100000},
					  THREE_PAID[] = {250000, 300000, 400000, 500000, 750000, 1500000};

	// The coins for a single point. The throws multiply them by the sum of the dice, so faces 2, 3
	// and 6 pay 11 times this.
	int64_t Base(const Account &account, bool isPaid)
	{
		return isPaid ? Worth::PurchaseCoins(account, PAID) : Relics::WithRewardBonus(account, Worth::GiftOfShots(account, SHOTS, FREE));
	}

	// `face` has to be 1 to 6, for it indexes the lists without a check.
	int64_t Three(const Account &account, bool isPaid, int face)
	{
		return isPaid ? Worth::PurchaseCoins(account, THREE_PAID[face - 1])
					  : Relics::WithRewardBonus(account, Worth::GiftOfShots(account, THREE_SHOTS[face - 1], THREE_FREE[face - 1]));
	}

	// Builds the client's list, in the order of the faces, with the function that also pays, so
	// that both follow the same rule.
	Json Threes(const Account &account, bool isPaid)
	{
		Json all = Json::Array();
		for(int face = 1; face <= int(size(THREE_FREE)); ++face)
			all.Append(Three(account, isPaid, face));
		return all;
	}

	// DAYS has to equal the length of BY_DAYS, because Place caps its index with it.
	constexpr int PRICE = GameRules::GOLDEN_DICE_PRICE, DAYS = 7, BY_DAYS[] = {0, 5, 10, 15, 20, 25, 30},
				  BY_VIP[] = {0, 5, 10, 15, 20, 25, 30, 35, 40, 45};

	// The days of the last throws, and of when the windows were last shown. `row` counts the days with a free throw, `bought` the paid
	// throws.
	struct Dice {
		int64_t free = 0, paid = 0, shown = 0, offered = 0;
		int32_t row = 0, bought = 0;
		NOTED(free, paid, shown, offered, row, bought);
		void Save(Account &account) const { account.notes.Set(NOTE, Write()); }
		// The index into BY_DAYS, the same before and after the day's throw. With `row` 3 and a
		// throw yesterday it is 3, which adds 15%; the throw makes `row` 4, and 4 - 1 is 3 again.
		// A missed day starts over at 0, and from the seventh day in a row it stays at 6.
		int Place(int64_t today) const { return free >= today - 1 ? min(row - (free == today), DAYS - 1) : 0; }
	};
	Dice Load(const Account &account) { return ReadNote<Dice>(account, NOTE); }
	// Levels above the table count as its last entry, so the result can index BY_VIP.
	int Vip(const Account &account) { return clamp(account.notes.At("vipInfo").At("level").As<int>(), 0, int(size(BY_VIP)) - 1); }

	Json Percents(span<const int> from)
	{
		Json texts = Json::Array();
		for(int part : from)
			texts.Append(to_string(part) + "%");
		return texts;
	}

	struct Result {
		vector<int> faces;
		int64_t points;
		bool isThree;
	};

	// A staged text of exactly three characters sets the faces, each forced into 1 to 6: "407"
	// gives 4, 1 and 6. With any other length the dice are random.
	Result Fall(Account &account)
	{
		Text intent = Staging::Dice(account).value_or("");
		vector<int> faces;
		for(size_t i = 0; i < 3; ++i)
			faces.push_back(intent.size() == 3 ? clamp(intent[i] - '0', 1, 6) : Random::Range(1, 7));
		return {faces, accumulate(faces.begin(), faces.end(), 0), faces[0] == faces[1] && faces[1] == faces[2]};
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		if(prodId != PRODUCT)
			return {};
		// The goods have no content: delivery only adds a throw to `bought`, and the coins come
		// when it is thrown.
		return Goods{.price = PRICE, .onDelivery = [&server] {
						 // Loaded at delivery, not when the goods are described, so that changes
						 // made in between aren't overwritten.
						 Dice dice = Load(server.account);
						 ++dice.bought;
						 dice.Save(server.account);
						 server.Send("slots_login_reward",
							 {{"action", "charge_update"}, {"gameId", HALL_GAME}, {"userId", Account::USER}, {"charge_flag", 1}});
					 }};
	}

	SELLER(Sell);
}

// Players who did not begin here as newcomers have thrown already.
void SlotsDice::OnLogin(Account &account, double now)
{
	Dice dice = Load(account);
	int64_t today = ServerDay::DayNumber(now);
	bool isIn = account.notes.Has("newcomer") || Staging::Dice(account),
		 isSold = account.notes.Has("newcomer") ? Timetable::IsOpen(account, now, "golden_dice") : isIn;
	bool isAsked = Novice::IsQuestionOpen(account), hasLetter = Inbox::IsDue(account, now);
	// When the dice were shown today and not thrown, the letter comes first.
	bool isFree = isIn && dice.free != today && !isAsked && !(hasLetter && dice.shown == today);
	// A throw that was bought but not used is due on any day. Without one, the offer is due only
	// if nothing was offered or thrown for pay today.
	bool isPaid = (dice.bought || (isSold && max(dice.paid, dice.offered) != today)) && !isAsked;
	// Has to be written before the next step, since LeaveRoom reads these flags.
	account.notes.Set("slotsDiceDue", {{"free_flag", int(isFree)}, {"pay_flag", int(isPaid)}});
	account.notes.Set("hallOffers",
		int(!hasLetter && !ReadNote<int>(account, Inbox::GREETED) && (LeaveRoom(account) || dice.shown == today)));
}

// Goes by the flags of the last OnLogin; a throw made since then doesn't change them.
bool SlotsDice::LeaveRoom(const Account &account)
{
	const Json due = account.notes.At("slotsDiceDue");
	return !Novice::IsQuestionOpen(account) && !due.At("free_flag").As<int>() && !due.At("pay_flag").As<int>();
}

ANSWER("game_data")
{
	SlotsDice::OnLogin(account, Now());
	Novice::OnLogin(account);
	SendAnswerFile("game_data");
}

ANSWER("slots_login_reward_get_info_by_free")
{
	Dice dice = Load(account);
	dice.shown = ServerDay::DayNumber(Now());
	dice.Save(account);
	// Keeps `hallOffers` at 0 in OnLogin for as long as this note is set.
	account.notes.Set(Inbox::GREETED, 1);
	Reply({{"info",
		{{"continuance_idx", dice.Place(ServerDay::DayNumber(Now()))},
			{"client_show",
				{{"base_chip", Base(account, false)}, {"continuance_addition_ratio", Percents(BY_DAYS)},
					{"vip_addition_ratio", Percents(BY_VIP)}, {"leopard_rewards", Threes(account, false)}}}}}});
}

// The offer is shown once a day.
ANSWER("slots_login_reward_get_info_by_pay")
{
	Dice dice = Load(account);
	dice.offered = ServerDay::DayNumber(Now());
	dice.Save(account);
	Reply({{"info",
		{{"charge_flag", int(dice.bought > 0)},
			{"client_show",
				{{"base_chip", Base(account, true)}, {"leopard_rewards", Threes(account, true)},
					{"product_info",
						{{"price", PRICE / 10.0}, {"priceDiamond", double(PRICE)}, {"productId", PRODUCT}, {"vip_point", 6}}}}}}}});
}

ANSWER("slots_login_reward_do_lottery_by_free")
{
	Dice dice = Load(account);
	int64_t today = ServerDay::DayNumber(Now());
	if(dice.free == today)
		return Reply({{"code", -2}});
	// Taken before `free` and `row` change, for Place depends on both.
	int place = dice.Place(today);
	dice.row = place + 1;
	dice.free = today;
	// The throw is used up before any coins are paid, so a repeated request gets code -2.
	dice.Save(account);
	Result fell = Fall(account);
	// Both bonuses are shares of the base, rounded down, and don't add to each other. A base of
	// 11000 at place 3 and VIP level 2 brings 1650 and 1100 more.
	int64_t base = fell.isThree ? Three(account, false, fell.faces[0]) : Base(account, false) * fell.points,
			byDays = base * BY_DAYS[place] / 100, byVip = base * BY_VIP[Vip(account)] / 100;
	account.Add(Account::COINS, base + byDays + byVip);
	Json answer{{"is_leopard", fell.isThree}, {"dice_chip", base}, {"continuance_chip", byDays}, {"vip_chip", byVip},
		{"total_chip", base + byDays + byVip}, {"dices", fell.faces}};
	Relics::AddBonus(account, answer);
	Reply(answer);
}

ANSWER("slots_login_reward_do_lottery_by_pay")
{
	Dice dice = Load(account);
	if(!dice.bought)
		return Reply({{"code", -3}});
	--dice.bought;
	// Stops OnLogin from offering another throw today, though further bought ones stay due.
	dice.paid = ServerDay::DayNumber(Now());
	dice.Save(account);
	Result fell = Fall(account);
	// Unlike the free throw, this one has no bonus for days in a row or VIP level.
	int64_t coins = fell.isThree ? Three(account, true, fell.faces[0]) : Base(account, true) * fell.points;
	account.Add(Account::COINS, coins);
	Reply({{"is_leopard", fell.isThree}, {"total_chip", coins}, {"dices", fell.faces}});
}
}
