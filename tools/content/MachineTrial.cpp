#include "MachineTrial.h"

#include "MachineAnswers.h"
#include "ProjectFiles.h"
#include "client/tables/SlotMachines.h"
#include "sandbox/slots/Machines.h"

#include <regex>

using namespace std;

namespace Rivu {
using namespace ProjectFiles;

namespace {
	constexpr int64_t BET = 10'000;
	constexpr int MAX_FREE_GAMES = 10'000;

	// All answers of the machine during a tour. At each choice the player takes the one with this number, where there is one.
	Json PlayTour(const Text &machine, const Json &rules, const Text &tour, int choice)
	{
		constexpr int MAX_GAMES_ON_TOUR = 300;
		Account account;
		Obj<MachineLogic> logic = Machines::Create(machine, rules, account);
		logic->BeginTour(tour == "tour" ? MachineLogic::Tour::FIRST : MachineLogic::Tour::OTHER);
		Json answers = Json::Array({logic->StateAnswer()});
		for(int i = 0; i < rules.At(tour).Size(); ++i) {
			answers.Append(logic->Spin(BET));
			for(int more = 0; logic->IsInFeature() && more < MAX_GAMES_ON_TOUR; ++more) {
				if(logic->HasOpenChoice())
					answers.Append(logic->Choose({{"fg_type", choice}}));
				answers.Append(logic->HasOpenChoice() ? logic->Choose(Json::Object()) : logic->Spin(BET));
				answers.Append(logic->StateAnswer());
			}
		}
		return answers;
	}

	void PlayFeature(MachineLogic &logic)
	{
		for(int games = 0; logic.IsInFeature(); ++games) {
			if(games == MAX_FREE_GAMES)
				throw Error("its free games never end");
			if(logic.HasOpenChoice())
				logic.Choose(Json::Object());
			else
				logic.Spin(BET);
		}
	}

	// The part of a spin's answer that tells a win of its own, which the whole win lacks; empty when there is none.
	Text FindUnpaidWin(const Json &answer)
	{
		static const set<Text> WINS{"win", "wins", "win_chip"};
		for(const auto &[name, part] : Members(answer)) {
			for(const auto &[member, value] : Members(part)) {
				if(WINS.contains(member) && value.As<int64_t>() > answer.At("total_win").As<int64_t>())
					return name;
			}
		}
		return "";
	}

	// The innermost member that the other answer has not, or with another value; empty when there is none.
	Text FindDifference(const Json &answer, const Json &other)
	{
		for(const auto &[name, value] : Members(answer)) {
			if(value != other.At(name)) {
				const Text inner = FindDifference(value, other.At(name));
				return inner.empty() ? name : inner;
			}
		}
		return "";
	}
}

MachineTrial::MachineTrial(const ProjectNames &names, Mistakes &mistakes, Text machine, Json rules)
	: names(names), mistakes(mistakes), machine(std::move(machine)), rules(std::move(rules)),
	  file("sandbox/slots/machines/" + this->machine + ".json"), logicFile(FindLogic())
{}

void MachineTrial::Check()
{
	const size_t knownMistakes = mistakes.All().size();
	try {
		CheckReturn();
		// What is not saved is also wrong whenever a feature is dealt anew.
		if(mistakes.All().size() == knownMistakes)
			CheckPayback();
	}
	catch(const exception &e) {
		return mistakes.Report(file, "", "it cannot be played: " + Text(e.what()));
	}
	CheckTour();
	CheckReads();
}

Text MachineTrial::FindLogic() const
{
	const auto places = names.code.mentions.find(machine);
	if(places == names.code.mentions.end())
		return "";
	for(const CodeNames::Mention &place : places->second) {
		const Text source = "sandbox/slots/" + place.file.filename().string();
		if(Texts::Contains(Read(source), "Registration<"))
			return source;
	}
	return "";
}

void MachineTrial::CheckReturn()
{
	constexpr int FEATURES = 3, MAX_SPINS = 5000;
	Account account;
	Obj<MachineLogic> logic = Machines::Create(machine, rules, account);
	for(int feature = 0; feature < FEATURES && !logicFile.empty(); ++feature) {
		for(int spins = 0; !logic->IsInFeature() && spins < MAX_SPINS; ++spins)
			logic->Spin(BET);
		for(int games = 0; logic->IsInFeature() && games < MAX_FREE_GAMES; ++games) {
			if(logic->HasOpenChoice())
				logic->Choose(Json::Object());
			else if(const Text changed = SpinAlsoLater(*logic, account); !changed.empty()) {
				const Text place = Texts::Contains(Read(logicFile), Quoted(changed)) ? Quoted(changed) : "Registration<";
				return mistakes.Report(logicFile, place,
					"who leaves during a feature and comes back finds another " + changed + ": Serialize has to save what it depends on");
			}
		}
	}
}

// Plays the next free game, and also as if the player had left before it. Returns what differs then.
Text MachineTrial::SpinAlsoLater(MachineLogic &logic, const Account &account) const
{
	MachineLogic::Archive archive;
	logic.Serialize(archive);
	archive.isReading = true;
	Account accountLater;
	accountLater.Set(CurrencyId::COINS, account.Coins());
	Obj<MachineLogic> later = Machines::Create(machine, rules, accountLater);
	later->Serialize(archive);

	const Text changed = FindDifference(logic.StateAnswer(), later->StateAnswer());
	return changed.empty() ? FindDifference(logic.Spin(BET), later->Spin(BET)) : changed;
}

// Finds only what is far off: `build/fast/reels` tells the exact payback.
void MachineTrial::CheckPayback()
{
	constexpr int SPINS = 5000, MAX_SPINS = 20 * SPINS;
	constexpr int64_t LEAST_PERCENT = 75, MOST_PERCENT = 120;
	Account account;
	Obj<MachineLogic> logic = Machines::Create(machine, account);

	// A right machine may need more spins to show it.
	int64_t percent = 0;
	while(logic->GetTotals().spins < MAX_SPINS && (percent < LEAST_PERCENT || percent > MOST_PERCENT)) {
		for(int i = 0; i < SPINS; ++i) {
			if(const Text unpaid = FindUnpaidWin(logic->Spin(BET)); !unpaid.empty()) {
				return mistakes.Report(logicFile, Quoted(unpaid),
					unpaid + " tells of coins that the player does not get: round.win += .. adds them to the spin's win");
			}
			PlayFeature(*logic);
		}
		percent = 100 * logic->GetTotals().won / max<int64_t>(logic->GetTotals().paid, 1);
	}
	mistakes.Expect(percent >= LEAST_PERCENT && percent <= MOST_PERCENT, file, "\"pays\"",
		"it gives back some " + to_string(percent) + " % of what is staked, and 95 are right" +
			(logicFile.empty() ? "" : "; " + logicFile + " has a part in it"));
}

void MachineTrial::CheckTour()
{
	static const regex ADDED("(tour|otherTour)([A-Z]\\w+)");
	for(const auto &[name, pictures] : Members(rules)) {
		smatch added;
		if(!regex_match(name, added, ADDED) || !pictures.IsObject())
			continue;
		for(const auto &[number, value] : Members(pictures)) {
			Json without = rules;
			without[name].Remove(number);
			const auto isPlayed = [&](int choice) {
				return PlayTour(machine, rules, added[1], choice) != PlayTour(machine, without, added[1], choice);
			};
			mistakes.Expect(isPlayed(0) || isPlayed(1) || isPlayed(2), file, Quoted(name),
				"picture " + number + " of the tour begins no " + added.str(2) + ": pictures are counted from 0");
		}
	}
}

void MachineTrial::CheckReads()
{
	MachineAnswers answers;
	for(const char *tour : {"tour", "otherTour"}) {
		for(int choice : {0, 1, 2})
			answers.Add(PlayTour(machine, rules, tour, choice));
	}
	Account account;
	answers.Add(Machines::Create(machine, rules, account)->ChangeBet(BET));
	answers.CheckReads(names, mistakes, Config::GetSlotNameLower(machine), logicFile);
}
}
