#include "GainsReport.h"

#include "ItemId.h"
#include "Items.h"
#include "Label.h"
#include "Numbers.h"
#include "Readable.h"
#include "RollingNumber.h"
#include "UI.h"
#include "Worth.h"

#include <ranges>
#include <regex>

using namespace std;

namespace Rivu {
namespace {
	constexpr double KEPT = 900, PATIENCE = 180;
	// Gains worth fewer shots need no message that stays.
	constexpr int FEW_SHOTS = 10;
}

// All amounts on the screen.
struct GainsReport::Amounts : Shared {
	set<int64_t> numbers;
	Text words;
	explicit Amounts(map<const void *, int64_t> &counted)
	{
		const auto before = exchange(counted, {});
		Ref<Node> top = UI::canvas;
		while(top->Parent())
			top = top->Parent();
		for(Ref<Lettering> text : top->All<Lettering>())
			words += text->text + "\n";
		// A rolling number counts with its final amount, and with the amount by which it grows.
		for(Ref<RollingNumber> rolling : top->All<RollingNumber>()) {
			const int64_t amount = counted[rolling.Get()] = rolling->Amount();
			numbers.insert(amount);
			if(auto it = before.find(rolling.Get()); it != before.end())
				numbers.insert(amount - it->second);
		}
		int64_t number = 0;
		bool isNumber = false;
		for(char c : words)
			if(isdigit(uint8_t(c))) {
				number = min<int64_t>(number, 1e17) * 10 + (c - '0');
				isNumber = true;
			}
			else if(c != ',' && exchange(isNumber, false))
				numbers.insert(exchange(number, 0));
	}
	bool Has(int64_t count) const
	{
		return numbers.contains(count) ||
			ranges::any_of(array{Numbers::Short(count), Readable::FormatNumberToFloatKMB(count), Readable::FormatNumberToKM(count),
							   Readable::MoneyFormat(count, 9)},
				[this](const Text &written) { return words.find(written) != Text::npos; });
	}
};

GainsReport::GainsReport(Sandbox &server) : server(server)
{
	server.books.onWon = [this](const Text &name, int64_t count) {
		if(int thing = Config::GetItemId(name); thing && count)
			gains.push_back({Time::GameTime(), this->server.answering, thing, count});
	};
}

GainsReport::~GainsReport() { server.books.onWon = nullptr; }

// Marks gains that add up to the count and that no window has named, the latest first, those of the same cause before all others. A table
// gives so many that their sum only has to suffice.
bool GainsReport::Explain(int thing, int64_t count, const Text &cause)
{
	constexpr size_t MOST = 40;
	auto same = ranges::find_if(gains, [&](const Gain &gain) { return gain.thing == thing && !gain.toldBy && gain.count == count; });
	if(same != gains.end()) {
		same->toldBy = windows;
		return true;
	}
	vector<Gain *> open;
	int64_t all = 0;
	for(Gain &gain : gains | views::reverse)
		if(gain.thing == thing && !gain.toldBy && gain.count <= count) {
			open.push_back(&gain);
			all += gain.count;
		}
	ranges::stable_partition(open, [&](const Gain *gain) { return gain->by.ends_with(cause); });
	const bool isOneOfMany = open.size() > MOST && all >= count;
	open.resize(min(open.size(), MOST));
	// For each sum, the gain that reaches it first.
	map<int64_t, size_t> sums{{0, 0}};
	for(size_t i = 0; i < open.size() && !sums.contains(count); ++i)
		for(auto [sum, last] : map(sums))
			if(sum + open[i]->count <= count)
				sums.emplace(sum + open[i]->count, i);
	if(!sums.contains(count))
		return isOneOfMany;
	for(int64_t left = count; left;) {
		Gain &gain = *open[sums[left]];
		gain.toldBy = windows;
		left -= gain.count;
	}
	return true;
}

Text GainsReport::Hear(const Text &line)
{
	static const regex REWARDS("Rewards for ([^:]*):((?: \\d+)+)");
	smatch found;
	// The same reward window will come again.
	if(line == "Nobody has read that reward")
		for(Gain &gain : gains)
			gain.toldBy = gain.toldBy == windows ? 0 : gain.toldBy;
	if(!regex_match(line, found, REWARDS))
		return "";
	++windows;
	istringstream things(found[2]);
	Text wrong;
	map<int, int64_t> sums;
	int named;
	for(int64_t count; things >> named >> count;)
		sums[named] += count;
	for(auto [thing, count] : sums)
		if(!Explain(thing, count, found[1]))
			wrong += "told and not given for " + Text(found[1]) + ": " + to_string(thing) + " " + to_string(count) + "; ";
	if(!wrong.empty())
		for(const Gain &gain : gains)
			if(gain.at > Time::GameTime() - PATIENCE)
				wrong += Texts::Format("{0:F1}", gain.at) + " " + gain.by + " " + to_string(gain.thing) + " " + to_string(gain.count) +
					(gain.toldBy ? " told; " : "; ");
	return wrong;
}

void GainsReport::Excuse()
{
	for(Gain &gain : gains)
		gain.isSeen = true;
}

Text GainsReport::Look()
{
	double now = Time::GameTime();
	erase_if(gains, [now](const Gain &gain) { return gain.at < now - KEPT; });
	// Also read without new gains, since the next growth is measured from here.
	const Obj<Amounts> before = exchange(read, New<Amounts>(counted));
	const double last = exchange(readAt, now);
	// A button may have named the amount before it was paid.
	for(Gain &gain : gains)
		gain.isSeen |= gain.at >= last && before && before->Has(gain.count);
	Text missing;
	int64_t shot = Worth::Shot(server.books);
	for(size_t first = 0; first < gains.size(); ++first) {
		Gain &gain = gains[first];
		if(gain.isSeen || gain.toldBy)
			continue;
		int64_t sum = 0;
		for(size_t last = first; last < gains.size() && !gain.isSeen; ++last)
			if(gains[last].thing == gain.thing && read->Has(sum += gains[last].count))
				for(size_t i = first; i <= last; ++i)
					gains[i].isSeen |= gains[i].thing == gain.thing;
		if(!gain.isSeen && gain.at < now - PATIENCE) {
			gain.isSeen = true;
			if(gain.thing == Money::COINS && gain.count >= FEW_SHOTS * shot)
				missing += "given and not told, by " + gain.by + ": " + to_string(gain.count) + " coins at " +
					Texts::Format("{0:F1}", gain.at) + "; ";
		}
	}
	return missing;
}
}
