#include "GainsReport.h"

#include "ItemId.h"
#include "Items.h"
#include "Label.h"
#include "NetCenter.h"
#include "Numbers.h"
#include "UI.h"
#include "Where.h"
#include "Worth.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	constexpr double KEPT = 900, PATIENCE = 60, JUST = 5;
	// What is worth fewer shots is told in passing.
	constexpr int FEW_SHOTS = 10;

	// All amounts that can be read now.
	struct Amounts {
		set<int64_t> numbers;
		Text words;
		Amounts()
		{
			Ref<Node> top = UI::canvas;
			while(top->Parent())
				top = top->Parent();
			for(Ref<Lettering> text : top->All<Lettering>())
				words += text->text + "\n";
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
		bool Has(int64_t count) const { return numbers.contains(count) || words.find(Numbers::Short(count)) != Text::npos; }
	};
}

GainsReport::GainsReport(Sandbox &server) : server(server)
{
	server.onWon = [this](const Text &by, const Text &name, int64_t count) {
		if(int thing = Config::GetItemId(name))
			gains.push_back({Time::GameTime(), by, thing, count});
	};
}

GainsReport::~GainsReport() { server.onWon = nullptr; }

// One gain, or several that have followed each other.
bool GainsReport::Explain(const Text &cause, int thing, int64_t count)
{
	bool isLate = cause == "string_left_at_table" || cause == "string_untold" || cause.starts_with("The reward");
	for(size_t first = gains.size(); first--; ) {
		int64_t sum = 0;
		if(isLate && gains[first].at < turn - JUST && gains[first].isSeen)
			continue;
		for(size_t last = first; last < gains.size() && sum < count; ++last)
			if(const Gain &gain = gains[last]; gain.thing == thing && !gain.toldBy && (sum += gain.count) == count) {
				for(size_t i = first; i <= last; ++i)
					if(gains[i].thing == thing && !gains[i].toldBy)
						gains[i].toldBy = windows;
				return true;
			}
	}
	return false;
}

Text GainsReport::Hear(const Text &line)
{
	static const regex REWARDS("Rewards for ([^:]*):((?: \\d+)+)");
	smatch found;
	// It comes again.
	if(line == "Nobody has read that reward")
		for(Gain &gain : gains)
			gain.toldBy = gain.toldBy == windows ? 0 : gain.toldBy;
	if(!regex_match(line, found, REWARDS))
		return "";
	++windows;
	istringstream things(found[2]);
	Text wrong;
	int thing;
	for(int64_t count; things >> thing >> count; )
		if(!Explain(found[1], thing, count))
			wrong += "told and not given for " + Text(found[1]) + ": " + to_string(thing) + " " + to_string(count) + "; ";
	if(!wrong.empty())
		for(const Gain &gain : gains)
			if(gain.at > Time::GameTime() - PATIENCE)
				wrong += Texts::Format("{0:F1}", gain.at) + " " + gain.by + " " + to_string(gain.thing) + " " + to_string(gain.count) + (gain.toldBy ? " told; " : "; ");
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
	if(exchange(scene, ActiveScene()) != ActiveScene() || !NetCenter::IsOnline())
		turn = now;
	erase_if(gains, [now](const Gain &gain) { return gain.at < now - KEPT; });
	if(ranges::all_of(gains, [](const Gain &gain) { return gain.isSeen || gain.toldBy; }))
		return "";
	Amounts amounts;
	Text missing;
	int64_t shot = Worth::Shot(server.books);
	for(size_t first = 0; first < gains.size(); ++first) {
		Gain &gain = gains[first];
		if(gain.isSeen || gain.toldBy)
			continue;
		int64_t sum = 0;
		for(size_t last = first; last < gains.size() && !gain.isSeen; ++last)
			if(gains[last].thing == gain.thing && amounts.Has(sum += gains[last].count))
				for(size_t i = first; i <= last; ++i)
					gains[i].isSeen |= gains[i].thing == gain.thing;
		if(!gain.isSeen && gain.at < now - PATIENCE) {
			gain.isSeen = true;
			if(gain.thing == Money::COINS && gain.count >= FEW_SHOTS * shot)
				missing += "given and not told, by " + gain.by + ": " + to_string(gain.count) + " coins at " + Texts::Format("{0:F1}", gain.at) + "; ";
		}
	}
	return missing;
}
}
