/*
 * Reads the program's options into a map from each name to its values, and checks them before
 * anything is applied. The constructor collects the words, refuses unknown names and calls
 * Validate. Apply and OpenWindow can therefore convert values without checking them again.
 */
#include "CommandLine.h"

#include "ContentLoader.h"
#include "client/core/Global.h"
#include "engine/audio/AudioRecorder.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"
#include "engine/system/Settings.h"

#include <regex>

using namespace std;

namespace Rivu {
CommandLine::CommandLine(int argc, char **argv, Forms forms)
{
	const Form width{"[0-9]{1,3}", "no width: it takes a number, as in --notch 50"};
	const Form side{"left|right", "no side: there are left and right"};
	const Form size{"[1-9][0-9]{0,4}x[1-9][0-9]{0,4}", "no size: it takes two numbers, as in --size 1136x640"};
	// insert keeps entries that exist already, so a program's own form wins over the common one of
	// the same name.
	forms.insert({
		{"--help", {}},
		{"--packed", {{}}},
		{"--server", {{}}},
		{"--settings", {{}}},
		{"--sound", {{}}},
		{"--language", {{"EN|CN|TW", "no language: there are EN, CN and TW"}}},
		{"--notch", {width, side}},
		{"--size", {size}},
	});

	Text name;
	for(int i = 1; i < argc; ++i) {
		Text word = argv[i];
		if(word.starts_with("--")) {
			name = word;
			// The entry is made even without values, so that Has finds options such as --help. An
			// option given twice keeps its first values and adds the later ones.
			options.try_emplace(name);
		}
		else
			options[name].push_back(word);
		// A value before the first option falls under the empty name, and is refused here unless
		// the program's forms contain that name.
		if(!forms.contains(name))
			throw ParseError("There is no " + word + ". --help tells what there is.");
	}
	Validate(forms);
}

Text CommandLine::ValueOf(const Text &name, size_t i, const Text &defaultValue) const
{
	vector<Text> values = ValuesOf(name);
	// An index past the last value gives the default, as does an option that was not given.
	return i < values.size() ? values[i] : defaultValue;
}

void CommandLine::Apply() const
{
	if(Has("--notch")) {
		// stof gets one to three digits here: Validate has refused --notch without a value or with
		// another form.
		Screen::SetNotch(stof(ValueOf("--notch")));
		// The side may be left out: `--notch 50` has no value 1, so the notch is on the left.
		Screen::SetOrientation(ValueOf("--notch", 1) == "right" ? Screen::LANDSCAPE_RIGHT : Screen::LANDSCAPE_LEFT);
	}
	if(Has("--packed"))
		ContentLoader::UseFolder(ValueOf("--packed"));
	if(Has("--language"))
		Settings::SetText(Global::LANGUAGE_SETTING, ValueOf("--language"));
	if(Has("--sound") && !AudioRecorder::Begin(ValueOf("--sound")))
		throw IoError("No sound can be recorded into " + ValueOf("--sound"));
}

Window CommandLine::OpenWindow(int width, int height, const char *title) const
{
	// With `--size 1136x640` this sets 1136 and 640. Without --size, sscanf matches nothing and
	// both arguments keep the caller's values.
	sscanf(ValueOf("--size").c_str(), "%dx%d", &width, &height);
	return Window(width, height, title);
}

void CommandLine::Validate(const Forms &forms) const
{
	for(const auto &[name, values] : options) {
		// at() finds each name, as the constructor has refused those without a form.
		const vector<Form> &form = forms.at(name);
		if(values.empty() && !form.empty())
			throw ParseError(name + " of what?");
		// Only values that have a form are checked: `--notch 50` is tested as a width alone, and
		// words beyond the last form are ignored.
		for(size_t i = 0; i < min(values.size(), form.size()); ++i) {
			if(!regex_match(values[i], regex(form[i].pattern)))
				throw ParseError(values[i] + " is " + form[i].complaint + ".");
		}
	}

	if(Text settings = ValueOf("--settings"); !settings.empty() && !Files::Exists(settings))
		throw IoError("There is no " + settings + ".");
}
}
