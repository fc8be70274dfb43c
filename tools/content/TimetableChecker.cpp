#include "TimetableChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/Weapons.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
using namespace ProjectFiles;

void TimetableChecker::Check()
{
	const Text file = "sandbox/timetable.txt";
	set<Text> listed;
	map<int64_t, Text> openingDays;
	istringstream lines(Read(file));
	for(Text line; getline(lines, line);) {
		istringstream words(line.substr(0, line.find('#')));
		Text name, word;
		if(!(words >> name))
			continue;

		auto expect = [&](bool isGood, const Text &what) { return mistakes.Expect(isGood, file, "\n" + line + "\n", what); };
		expect(listed.insert(name).second, name + " stands there twice");
		expect(names.IsQuotedAnywhere(name.substr(name.starts_with("slot_") ? strlen("slot_") : 0)), "nobody asks for " + name);

		// The player's first day with the feature, its length, its interval in days, and the cannon.
		vector<int64_t> numbers;
		while(words >> word) {
			if(!expect(numbers.size() < 4 && word.find_first_not_of("0123456789") == Text::npos, "not to be read as a number: " + word))
				break;
			numbers.push_back(stoll(word));
		}
		if(!expect(!numbers.empty(), name + " has no day"))
			continue;

		numbers.resize(4);
		const FeatureTimes times{.firstDay = numbers[0], .length = numbers[1], .interval = numbers[2], .cannon = numbers[3]};
		CheckTimes(name, times, expect);
		CheckOpeningDays(name, times, openingDays, expect);
	}
	CheckAskedFeatures(listed);
}

void TimetableChecker::CheckTimes(const Text &name, const FeatureTimes &times, const Expectation &expect)
{
	constexpr int64_t WEEK_DAYS = 7;
	const auto &[firstDay, length, interval, cannon] = times;
	expect(firstDay > 1, "the first day belongs to the beginner's quests");
	expect(!interval || interval % WEEK_DAYS,
		name + " comes after " + to_string(interval) + " days, a multiple of seven: who comes once a week would miss it for ever");
	expect(!interval || length < interval, name + " lasts " + to_string(length) + " days, and comes again after " + to_string(interval));
	expect(!cannon || Config::weapons.Get(int32_t(cannon)), "content/config/ct_weapon has no row for " + to_string(cannon));
}

void TimetableChecker::CheckOpeningDays(const Text &name, const FeatureTimes &times, map<int64_t, Text> &openingDays,
	const Expectation &expect)
{
	constexpr int64_t YEAR_DAYS = 365;
	static const set<Text> OPENING{"golden_dice", "popups"};
	if(!OPENING.contains(name))
		return;

	expect(times.firstDay > 3, name + " opens by itself, and so not before the player's fourth day");
	for(int64_t day = times.firstDay; day < YEAR_DAYS; day += times.interval ? times.interval : YEAR_DAYS) {
		const auto [other, isFree] = openingDays.emplace(day, name);
		if(!expect(isFree, other->second + " opens on the same day, " + to_string(day)))
			break;
	}
}

void TimetableChecker::CheckAskedFeatures(const set<Text> &listed)
{
	// How code and data ask for a feature. Patterns are slow, so only lines with the sign are searched for its pattern.
	struct Form {
		const char *sign;
		// The name is its only group.
		regex pattern;
	};
	static const Form FORMS[]{
		// Timetable::IsOpen(account, Now(), "regatta")
		{"Timetable::", regex(R"-(Timetable::(?:IsOpen|CurrentRun|DaysUntil)\((?:[^"();]|\(\))*"(\w+)")-")},
		{"NEXT_RUN(", regex(R"-(\bNEXT_RUN\("(\w+)")-")},
		// "$open:regatta"
		{"$open:", regex(R"(\$open:(\w+))")},
		// "$if:regatta"
		{"$if:", regex(R"(\$if:(\w+))")},
		// "regatta?": {}
		{"?\":", regex(R"-("(\w+)\?":)-")},
		// {"while", "regatta"}
		{"\"while\"", regex(R"-(\{"while", "(\w+)")-")},
	};

	for(const auto &entry : fs::recursive_directory_iterator(Paths::Root() + "sandbox")) {
		const Text file = entry.path().string().substr(Paths::Root().size());
		if(!ranges::count(array{".cpp", ".h", ".json"}, entry.path().extension()))
			continue;
		istringstream lines(Read(file));
		for(Text line; getline(lines, line);) {
			line.resize(min(line.find("//"), line.size()));
			for(const auto &[sign, pattern] : FORMS) {
				if(!Texts::Contains(line, sign))
					continue;
				EachMatch(line, pattern, [&](const smatch &asked) {
					mistakes.Expect(listed.contains(asked.str(1)), file, asked.str(),
						"sandbox/timetable.txt has no " + asked.str(1) + ", which would always be open");
				});
			}
		}
	}
}
}
