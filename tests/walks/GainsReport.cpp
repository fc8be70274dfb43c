/*
 * Compares what the sandbox account pays with what the player gets to see, and writes each
 * mismatch as a sentence into the faults. Hooks on the account and on the reward display record
 * gains and let announcements claim them, while repeated calls of Inspect read all labels of the
 * screen and compare them with the look before. A gain can be told in three separate ways: by its
 * amount on the screen, by an announcement or by a catch. Sums of gains count as well, so several
 * payments may stand behind one shown number. Coins that nobody tells become a fault after a
 * timeout, and so do shown amounts that no gains cover.
 */
#include "GainsReport.h"

#include "SourceSearch.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/GoldEffects.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/table/Game.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/TextNotice.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/UI.h"
#include "engine/core/Format.h"
#include "engine/ui/Label.h"
#include "sandbox/shared/Economy.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	// A gain stays in the list long after its timeout, so that a late window can still claim it.
	constexpr double KEPT_SECONDS = 900, TIMEOUT_SECONDS = 180;
	// How long a catch may wait for its turn on the screen, also over a slow connection.
	constexpr double CATCH_SECONDS = 40;
	// Gains worth fewer shots than this need no message that stays.
	constexpr int FEW_SHOTS = 10;

	// Climbs from the canvas to the root, so that labels and effects outside the canvas are found
	// too. Null while there is no canvas, which Inspect checks before anything else runs.
	Ref<Node> Top()
	{
		Ref<Node> top = UI::canvas();
		while(top && top->Parent())
			top = top->Parent();
		return top;
	}

	// The fallback fits behind a count, as in "5 of item 1234".
	Text NameOf(int32_t itemId)
	{
		const Text name = Config::ItemName(itemId);
		return name.empty() ? "of item " + to_string(itemId) : name;
	}

	// Limits the number first, so that it cannot overflow.
	void AppendDigit(int64_t &number, char digit) { number = min<int64_t>(number, 1e17) * 10 + (digit - '0'); }

	// The number that all digits of the text make together.
	int64_t NumberIn(const Text &text)
	{
		// Everything but digits is skipped: "+1,250" gives 1250, and a text without digits gives
		// 0.
		int64_t number = 0;
		for(char c : text) {
			if(isdigit(uint8_t(c)))
				AppendDigit(number, c);
		}
		return number;
	}

	int64_t AmountOf(const unordered_map<Ref<Component>, int64_t> &amounts, Ref<Component> shown)
	{
		// What was not on the screen before counts from 0, so its whole amount is growth.
		auto found = amounts.find(shown);
		return found == amounts.end() ? 0 : found->second;
	}
}

GainsReport::Look GainsReport::ReadScreen(const Look &before)
{
	Look look{.time = Time::GameTime()};
	Ref<Node> top = Top();
	// The line break keeps "12" and "5" of two labels from being read as 125. It also ends the
	// last number, which the loop below stores only when another character follows.
	for(Ref<LabelBase> text : top->FindAll<LabelBase>())
		look.words += text->text + "\n";

	// A rolling number counts with its final amount, and with the amount by which it grows.
	for(Ref<CountUpLabel> rolling : top->FindAll<CountUpLabel>()) {
		// A label that goes from 500 to 800 adds both 800 and 300, so a gain of 300 counts as
		// told. The amount is kept for the comparison at the next look.
		const int64_t amount = look.rolling[rolling] = rolling->Amount();
		look.numbers.insert({amount, amount - AmountOf(before.rolling, rolling)});
	}

	int64_t number = 0;
	bool isNumber = false;
	for(char c : look.words) {
		if(isdigit(uint8_t(c))) {
			AppendDigit(number, c);
			isNumber = true;
		}
		else if(c != ',' && isNumber) {
			// Commas are passed over, so "2,000" is stored as 2000, while a point or a letter ends
			// the number.
			look.numbers.insert(number);
			number = 0;
			isNumber = false;
		}
	}
	return look;
}

bool GainsReport::Look::Has(int64_t count) const
{
	if(numbers.contains(count))
		return true;
	// A shortened amount such as "3K" is stored among the numbers as 3 only, so these forms are
	// searched for in the words themselves.
	const Text forms[] = {
		Numbers::FormatShort(count),
		Readable::FormatNumberToFloatKMB(count),
		Readable::FormatNumberToKM(count),
		Readable::MoneyFormat(count, 9),
	};
	// "3K" does not stand in "13K", nor "2,000" in "2,000,000".
	auto isShown = [this](const Text &written) {
		constexpr string_view OF_NUMBERS = "0123456789,.";
		for(size_t at = words.find(written); at != Text::npos; at = words.find(written, at + 1)) {
			const size_t end = at + written.size();
			// A comma belongs to the number only if a digit follows. Reading past the end of the
			// match is possible because each label's text ends with a line break.
			const bool goesOn = words[end] == ',' ? isdigit(uint8_t(words[end + 1])) : isdigit(uint8_t(words[end]));
			if(!goesOn && (!at || OF_NUMBERS.find(words[at - 1]) == string_view::npos))
				return true;
		}
		return false;
	};
	return ranges::any_of(forms, isShown);
}

GainsReport::GainsReport(Sandbox &server) : server(server)
{
	// Both hooks hold this object's address, so it must stay in place until the destructor clears
	// them. The request is noted at the moment of payment, as it serves later as the gain's cause.
	server.account.onGain = [this](int itemId, int64_t count) {
		if(count)
			gains.push_back({.time = Time::GameTime(), .request = this->server.CurrentRequest(), .itemId = itemId, .count = count});
	};
	GameReward::onDisplayed = [this](GameReward::Display how, const Text &cause, const Rewards &rewards) {
		OnAnnounced(how, cause, rewards);
	};
}

GainsReport::~GainsReport()
{
	server.account.onGain = nullptr;
	GameReward::onDisplayed = nullptr;
}

void GainsReport::Inspect()
{
	// The time between two looks at windows and machines, which show their amounts for longer than a table does.
	constexpr double LOOK_SECONDS = 0.1;
	// At a table every call takes a look, because amounts pass quickly there; elsewhere one look
	// in a tenth of a second is enough.
	if(!Top() || (!GameEffect::inst && Time::GameTime() < lastLook.time + LOOK_SECONDS))
		return;
	// The new look must be in place before the catches are inspected, since they write their
	// amounts into it. Catches go before FindMissing, so that a gain told by a catch is not
	// reported as untold.
	const Look before = exchange(lastLook, ReadScreen(lastLook));
	InspectCatches(before);
	InspectSums();
	FindMissing(before);
}

void GainsReport::ForgiveUnread()
{
	// The gains are only settled, not claimed, so a window that comes later can still find them.
	for(Gain &gain : gains)
		gain.isSettled = true;
	for(auto &[amount, sum] : sums)
		sum.isChecked = true;
}

void GainsReport::OnAnnounced(GameReward::Display how, const Text &cause, const Rewards &rewards)
{
	// The same window will come again.
	if(how == GameReward::UNSEEN) {
		// Frees the gains that the latest announcement claimed; otherwise the repeated window
		// would find nothing left to claim.
		for(Gain &gain : gains) {
			if(gain.announcedBy == announcements)
				gain.announcedBy.reset();
		}
		return;
	}

	// A window has ten cells. Further rewards come in the next one.
	constexpr int CELLS = 10;
	// Cells with the same item are added up: two cells of 50 claim 100.
	map<int, int64_t> named;
	for(int i = 0; i < min(rewards.Size(), CELLS); ++i)
		named[rewards.At(i)._id] += rewards.At(i)._count;
	const bool isFlight = how == GameReward::FLIGHT;
	const int64_t coins = named[CurrencyId::COINS];
	// Coins that fly right after a window with the same amount are those of the window, and are
	// not claimed twice. The flight resets the amount, so a second flight of 500 needs a payment
	// of its own.
	const int64_t coinsInLastWindow = exchange(coinsInWindow, isFlight ? 0 : coins);
	if(isFlight && coins == coinsInLastWindow)
		return;

	++announcements;
	// Entered as checked, because the claim below does the checking. The entry serves only to
	// notice when a notice tells the same sum again.
	if(coinsInWindow)
		sums[coinsInWindow] = {.firstSeen = Time::GameTime(), .lastSeen = Time::GameTime(), .isChecked = true};

	Text wrong;
	// Looking up the coins above may have added an entry of 0, which needs no gain.
	for(auto [itemId, count] : named) {
		if(count && !allowsUnpaidRewards && !ClaimGains(itemId, count, cause))
			wrong += (wrong.empty() ? "" : ", ") + to_string(count) + " " + NameOf(itemId);
	}
	if(!wrong.empty()) {
		faults.push_back((isFlight ? "flown and not given: " : "told and not given for " + cause + ": ") + wrong + Latest() +
			SourceSearch::PlacesOf(cause));
	}
}

// Looks for gains that add up exactly to the amount. The order of `open` sets the preference, and
// one gain that fits alone beats any sum.
GainsReport::Coverage GainsReport::FindCoverage(int64_t amount, vector<Gain *> open)
{
	constexpr size_t MAX_GAINS = 40, MAX_SUMS = 50'000;
	if(auto same = ranges::find(open, amount, &Gain::count); same != open.end())
		return {.suffices = true, .parts = {*same}};

	erase_if(open, [amount](const Gain *gain) { return gain->count > amount; });
	int64_t all = 0;
	for(const Gain *gain : open)
		all += gain->count;
	const bool isOneOfMany = open.size() > MAX_GAINS;
	open.resize(min(open.size(), MAX_GAINS));

	// For each sum, the gain that reaches it first.
	map<int64_t, size_t> sums{{0, 0}};
	for(size_t i = 0; i < open.size() && !sums.contains(amount) && sums.size() < MAX_SUMS; ++i) {
		// Goes through a copy, so that no gain is added twice. For 70 out of 30, 50 and 20, the
		// sums grow from 0 to 0, 30, then 50, and the 20 reaches 70.
		for(auto [sum, last] : map(sums)) {
			if(sum + open[i]->count <= amount)
				sums.emplace(sum + open[i]->count, i);
		}
	}

	// If the limits cut the search short, a sufficient total is accepted, with no parts named.
	// After a full search, no exact sum means no coverage.
	if(!sums.contains(amount))
		return {.suffices = all >= amount && (isOneOfMany || sums.size() >= MAX_SUMS)};
	Coverage found{.suffices = true};
	// Walks back from the amount: 70 was reached by 20, and the 50 left by 50. Each sum keeps its
	// first gain, so the steps lead to ever earlier gains and none is used twice.
	for(int64_t left = amount; left; left -= found.parts.back()->count)
		found.parts.push_back(open[sums[left]]);
	return found;
}

// The latest gains come first, and those of the same cause before all others.
bool GainsReport::ClaimGains(int itemId, int64_t count, const Text &cause)
{
	vector<Gain *> open;
	for(Gain &gain : gains | views::reverse) {
		if(gain.itemId == itemId && !gain.announcedBy)
			open.push_back(&gain);
	}
	// The partition is stable, so the latest gains stay first within both groups.
	ranges::stable_partition(open, [&](const Gain *gain) { return gain->request.ends_with(cause); });
	const Coverage found = FindCoverage(count, open);
	for(Gain *gain : found.parts)
		gain->announcedBy = announcements;
	return found.suffices;
}

// Lists the gains within the timeout, with how they were told, as a tail for the text of a fault.
Text GainsReport::Latest() const
{
	Text latest;
	for(const Gain &gain : gains) {
		if(gain.time > Time::GameTime() - TIMEOUT_SECONDS) {
			latest += "; at " + Texts::Format("{0:F1}", gain.time) + " " + gain.request + " gave " + to_string(gain.count) + " " +
				NameOf(gain.itemId);
			if(gain.announcedBy)
				latest += ", told";
			else if(gain.isToldByCatch)
				latest += ", caught";
		}
	}

	return latest;
}

void GainsReport::InspectCatches(const Look &before)
{
	Ref<Node> top = Top();

	auto inspectAmount = [&](Ref<Component> shown, int seatId, int64_t amount) {
		if(!Game::IsOwnSeat(seatId) || !amount)
			return;
		// Only growth needs new gains: an effect that shows 300 and then 450 asks for 450 in all,
		// not 750.
		lastLook.catches[shown] = amount;
		if(const int64_t growth = amount - AmountOf(before.catches, shown); growth > 0)
			OnToldByCatch(growth);
	};

	// Coins of a boss's round fly to its counter, which tells their sum.
	for(Ref<GameEffectGoldFly> coins : top->FindAll<GameEffectGoldFly>())
		inspectAmount(coins, coins->caught().isRecovery ? coins->caught().seatId : 0, NumberIn(coins->gold_text->text));
	for(Ref<GameEffectTurntable> wheel : top->FindAll<GameEffectTurntable>())
		inspectAmount(wheel, wheel->seatId(), wheel->scores().back());
	for(Ref<GameEffectFloatTurntable> wheel : top->FindAll<GameEffectFloatTurntable>())
		inspectAmount(wheel, wheel->seatId(), wheel->scores().back());
	for(Ref<GameEffectGoldScroll> scroll : top->FindAll<GameEffectGoldScroll>())
		inspectAmount(scroll, scroll->seatId(), scroll->gold());
}

// The sum of a show is paid when it ends at the latest, and no notice tells it again.
void GainsReport::InspectSums()
{
	constexpr double PAID_SECONDS = 60, TOLD_AGAIN_SECONDS = 90;
	constexpr int64_t LARGE_SUM = 1000;
	const double now = Time::GameTime();
	Ref<Node> top = Top();

	for(Ref<GameEffectBigwin> win : top->FindAll<GameEffectBigwin>())
		sums.try_emplace(win->gain(), ShownSum{.firstSeen = now, .lastSeen = now}).first->second.lastSeen = now;

	for(Ref<TextNotice> notice : top->FindAll<TextNotice>()) {
		const Text &words = notice->text->text;
		for(size_t at = words.find('+'); at != Text::npos; at = words.find('+', at + 1)) {
			const size_t end = words.find_first_not_of("+0123456789,", at);
			auto sum = sums.find(NumberIn(words.substr(at, end - at)));
			if(sum != sums.end() && sum->first >= LARGE_SUM) {
				faults.push_back("told again in a notice: " + to_string(sum->first));
				sums.erase(sum);
			}
		}
	}

	for(auto &[amount, sum] : sums) {
		if(!sum.isChecked && now > sum.firstSeen + PAID_SECONDS) {
			sum.isChecked = true;
			vector<Gain *> open;
			for(Gain &gain : gains | views::reverse) {
				// The payment may come before the show, so gains from some time before its first
				// sight count too. They are not marked, and stay free for other messages.
				if(gain.itemId == CurrencyId::COINS && gain.time > sum.firstSeen - TIMEOUT_SECONDS)
					open.push_back(&gain);
			}
			if(!allowsUnpaidRewards && !FindCoverage(amount, open).suffices)
				faults.push_back("won and not given: " + to_string(amount) + Latest());
		}
	}

	erase_if(sums, [=](const auto &sum) { return sum.second.isChecked && now > sum.second.lastSeen + TOLD_AGAIN_SECONDS; });
}

void GainsReport::FindMissing(const Look &before)
{
	const double now = Time::GameTime();
	erase_if(gains, [now](const Gain &gain) { return gain.time < now - KEPT_SECONDS; });

	// A button may have named the amount before it was paid.
	for(Gain &gain : gains)
		gain.isSettled |= gain.time >= before.time && before.Has(gain.count);

	for(size_t i = 0; i < gains.size(); ++i) {
		Gain &gain = gains[i];
		if(gain.isSettled || gain.announcedBy)
			continue;

		// Comes before the timeout check, so that a gain gets a last chance on the current screen.
		MarkSeenSums(i);
		if(!gain.isSettled && gain.time < now - TIMEOUT_SECONDS)
			ReportMissing(gain);
	}
}

bool GainsReport::NeedsWords(const Gain &gain) const
{
	const bool isTold = gain.isSettled || gain.announcedBy || gain.isToldByCatch;
	// With a shot at 50 coins, gains below 500 need no words.
	return !isTold && gain.itemId == CurrencyId::COINS && gain.count >= FEW_SHOTS * Economy::ShotCost(server.account);
}

void GainsReport::ReportMissing(Gain &gain)
{
	if(NeedsWords(gain)) {
		faults.push_back("given and not told, by " + gain.request + ": " + to_string(gain.count) + " coins at " +
			Texts::Format("{0:F1}", gain.time) + SourceSearch::PlacesOf(gain.request));
	}
	gain.isSettled = true;
}

bool GainsReport::HasUntold() const
{
	return !GameEffect::inst && ranges::any_of(gains, [this](const Gain &gain) { return NeedsWords(gain); });
}

void GainsReport::ReportUntold()
{
	// Does not wait for the timeout, and settles the small gains along with the others.
	if(HasUntold())
		ranges::for_each(gains, [this](Gain &gain) { ReportMissing(gain); });
}

// The screen may show several gains as one amount: looks for a sum with this gain in it, and marks all that belong to it. It may begin
// with earlier ones that stood on the screen already, and some between them may have been told alone.
void GainsReport::MarkSeenSums(size_t index)
{
	constexpr int EARLIER_PARTS = 3;
	// Tries the gain without earlier ones first. If 100 is settled, 200 is new and the screen
	// shows 300, only the second attempt, with 100 as the earlier part, finds it.
	MarkSeenSums(index, 0);
	int64_t earlier = 0;
	int parts = 0;
	for(size_t i = index; i-- > 0 && parts < EARLIER_PARTS && !gains[index].isSettled;) {
		if(gains[i].itemId == gains[index].itemId && gains[i].isSettled) {
			earlier += gains[i].count;
			++parts;
			MarkSeenSums(index, earlier);
		}
	}
}

void GainsReport::MarkSeenSums(size_t first, int64_t earlier)
{
	// The first pass counts settled gains in between, the second leaves them out. For 100, a
	// settled 50 and 200, the passes try 100, 150, 350 and then 100, 300.
	for(bool addsSettled : {true, false}) {
		int64_t sum = earlier;
		vector<Gain *> parts;
		for(size_t i = first; i < gains.size() && !gains[first].isSettled; ++i) {
			if(gains[i].itemId != gains[first].itemId || (gains[i].isSettled && !addsSettled))
				continue;
			sum += gains[i].count;
			parts.push_back(&gains[i]);
			if(!lastLook.Has(sum))
				continue;
			for(Gain *part : parts)
				part->isSettled = true;
		}
	}
}

// A catch tells its own gain, and grows by those of the next ones.
void GainsReport::OnToldByCatch(int64_t coins)
{
	vector<Gain *> open;
	for(Gain &gain : gains) {
		// A gain serves one catch only, but may have been announced or seen otherwise.
		if(gain.itemId == CurrencyId::COINS && !gain.isToldByCatch && gain.time > Time::GameTime() - CATCH_SECONDS)
			open.push_back(&gain);
	}
	const Coverage found = FindCoverage(coins, open);
	for(Gain *gain : found.parts)
		gain->isToldByCatch = true;
	if(!found.suffices && !allowsUnpaidRewards)
		faults.push_back("caught and not given: " + to_string(coins) + Latest());
}
}
