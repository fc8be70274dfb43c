// The mistakes in a walk that can be found without playing it.
#include "Walk.h"

using namespace std;

namespace Rivu {
vector<Text> Walk::FindMistakes(const Text &file)
{
	vector<Text> found;
	ifstream in(Paths::Root() + file);
	const vector<Text> steps = ReadSteps(in);
	set<Text> pictures;
	for(size_t i = 0; i < steps.size(); ++i) {
		if(steps[i].starts_with("picture ") && !pictures.insert(steps[i]).second)
			found.push_back(file + ":" + to_string(i + 1) + ": an earlier picture has this name, too, and would be lost");
		if(ranges::any_of(array{"type ", "given ", "tell ", "ask "}, [&](const char *how) { return steps[i].starts_with(how); }))
			WalkWords::Learn(steps[i]);
		if(Text mistake = MistakeIn(steps[i], WalkWords::Extent::ALL_WORDS); !mistake.empty())
			found.push_back(file + ":" + to_string(i + 1) + ": " + mistake);
	}
	return found;
}

Text Walk::MistakeIn(const Text &step, WalkWords::Extent extent)
{
	if(step.empty())
		return "";
	if(Text mistake = MistakeInTime(step); !mistake.empty())
		return mistake;
	smatch values;
	const Command *command = CommandOf(step, values);
	if(!command)
		return "no such step" + StepsLike(step);

	const Text pattern = command->pattern;
	if(step.starts_with("given day ") && pattern == "given NOTE VALUE")
		return "a day is a number: given day 5";
	// {price:..} is filled in when the step is played.
	if(pattern == "given NOTE VALUE" && WalkWords::IsNumber(values[1]) && Text(values[2]).find_first_of("0123456789{") != 0)
		return values.str(1) + " is a number: given " + values.str(1) + " 1";

	static const regex THREE_DICE("[1-6]{3}");
	if(pattern == "given NOTE VALUE" && values[1] == "dice" && !regex_match(values.str(2), THREE_DICE))
		return "each of the three dice shows 1 to 6: given dice 256";

	for(const auto &[kind, value] : KindsAndValuesIn(pattern, values)) {
		if(Text mistake = WalkWords::FindMistake(kind, value, extent); !mistake.empty())
			return mistake;
	}
	return "";
}

vector<pair<Text, Text>> Walk::KindsAndValuesIn(const Text &pattern, const smatch &match)
{
	static const regex VALUE("[a-z]+(?:\\|[a-z]+)+|[A-Z]+");
	vector<pair<Text, Text>> all;
	size_t i = 0;
	for(sregex_iterator kind(pattern.begin(), pattern.end(), VALUE), end; kind != end; ++kind) {
		if(const Text value = match[++i]; !value.empty())
			all.emplace_back(kind->str(), value);
	}
	return all;
}

// A time that is written in another way may be taken for something else: "wait 5" waits for a node of that name.
Text Walk::MistakeInTime(const Text &step)
{
	static const regex APART("([0-9.]+) +([sh])(?= |$)"), WITHOUT_UNIT("wait ([0-9.]+)");
	static const regex OTHER_UNIT("(?:wait|hold|drag|lag|wander) (?:.* (?:for|in|within) )?[0-9.]+ ?(?:ms|sec\\w*|min\\w*|hours?)\\b.*");
	smatch values, part;
	const Command *command = CommandOf(step, values);

	const Text joined = regex_replace(step, APART, "$1$2");
	if(joined != step && CommandOf(joined, values) != command && regex_search(step, part, APART))
		return "no blank stands between a number and its unit: " + part.str(1) + part.str(2);
	for(const char *unit : {"s", "h"}) {
		if(!command && CommandOf(step + unit, values))
			return "a number has its unit: " + step + unit;
	}
	if(regex_match(step, OTHER_UNIT))
		return "a time is written in seconds: wait 0.5s";
	if(regex_match(step, part, WITHOUT_UNIT))
		return "a number of seconds ends with an s: " + part.str(1) + "s";
	return "";
}

// Lists the steps that begin with the same word, for a message.
Text Walk::StepsLike(const Text &step)
{
	Text forms;
	for(const Command &other : COMMANDS) {
		if(Text(other.pattern).starts_with(step.substr(0, step.find(' '))))
			forms += (forms.empty() ? "" : "; ") + Texts::Replace(Texts::Replace(other.pattern, "SECONDSs", "0.5s"), "HOURSh", "2h");
	}
	return forms.empty() ? ": tests/walks/Walk.h lists them" : ", but these: " + forms;
}
}
