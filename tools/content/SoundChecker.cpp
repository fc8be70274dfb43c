#include "SoundChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/FishTables.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
void SoundChecker::CheckRecipes()
{
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "content/sounds")) {
		const Text name = entry.path().filename();
		const Text kind = entry.path().extension();
		mistakes.Expect(kind == ".ogg" || kind == ".wav" || name == "sounds.json" || name.starts_with('.'), "content/sounds/" + name, "",
			"nobody plays it: a recording is an .ogg or a .wav");
	}

	const SourceCode code(Paths::Root() + "content/sounds/sounds.json");
	static const set<Text> SETTINGS{"wave", "partials", "attack", "fade", "holds", "volume", "vibrato"};
	for(const auto &[name, recipe] : ProjectFiles::Members(mistakes.ReadJson(code))) {
		if(name != "instruments") {
			CheckRecipe(code, name, recipe);
			continue;
		}
		for(const auto &[instrument, settings] : recipe.Members()) {
			for(const auto &[setting, value] : settings.Members()) {
				if(!SETTINGS.contains(setting))
					mistakes.Report(code.file, code.text, code.text.find(Quoted(setting)), "an instrument has no " + setting);
			}
		}
	}
}

void SoundChecker::CheckRecipe(const SourceCode &code, const Text &name, const Json &recipe)
{
	// The greatest volume, and the longest note in seconds.
	constexpr double LOUDEST = 3;
	auto report = [&](const Text &what) { mistakes.Report(code.file, code.text, code.text.find(Quoted(name) + ":"), name + what); };
	static const regex CATCH("catch_(\\d+)[a-z]?"), MUSIC("bg_.+|.+/.*bgm.*");
	if(recipe.IsObject() && regex_match(name, MUSIC) && !recipe.Has("loop"))
		report(": music has \"loop\": true, or it stumbles each time it begins again");
	if(smatch fish; regex_match(name, fish, CATCH) && !Config::GetFish(stoi(fish.str(1))))
		report(": content/config/ct_fish has no row for " + fish.str(1));

	Log::TakeLines();
	const bool isGood = bool(AudioClip::ByName(name));
	if(!isGood && recipe.IsText())
		report(" is to sound like " + recipe.ToText() + ", which does not exist");
	else if(!isGood) {
		// A line of the log: "error: coin exception: no note: H6"
		static const regex REASON(" exception(: [^\n]*)");
		for(const Text &line : Log::TakeLines()) {
			if(smatch reason; regex_search(line, reason, REASON))
				report(reason.str(1));
		}
	}

	// C5, A#4>E5, 400>2400+900, a rest, a note that is held.
	static const regex NOTE(R"(\.|-|\||([A-G][#b]?\d|\d+(\.\d+)?)([>+]([A-G][#b]?\d|\d+(\.\d+)?))*)");
	for(const auto &[part, notes] : ProjectFiles::Members(recipe)) {
		const bool isSetting = part == "beat" || part == "volume" || part == "loop";
		if(isSetting == notes.IsText())
			report(": " + part + " is " + (isSetting ? "a number" : "a text of notes") + ", and here it is " + notes.Dump());
		else if(isSetting && notes.As<double>() > LOUDEST)
			report(": " + part + " is " + notes.Dump() + ", and " + (part == "beat" ? "a note lasts 0.1 seconds or so" : "1 is loud"));
		else if(notes.IsText()) {
			if(notes.ToText().find_first_not_of(" |") == Text::npos)
				report(": " + part + " has no notes");
			istringstream words(notes.ToText());
			for(Text note; words >> note;) {
				if(!regex_match(note, NOTE))
					report(": there is no note " + note);
			}
		}
		if(!isSetting && !names.soundRecipes.At("instruments").Has(part))
			report(": there is no instrument " + part);
	}
}

void SoundChecker::CheckList(const fs::path &file)
{
	const Text bundle = file.parent_path().filename(), inProject = "content/" + bundle + "/" + file.filename().string();
	EachRow(file, [&](const Text &row, const Text &) {
		const Text name = Texts::Trim(row);
		if(name.empty())
			return;
		Text meant;
		for(const auto &[known, recipe] : ProjectFiles::Members(names.soundRecipes)) {
			if(IsNearly(known, name) && names.IsQuotedInCode(known))
				meant = "; is " + known + " meant?";
		}
		if(mistakes.Expect(names.IsSound(name) || names.IsSound(bundle + "/" + name), inProject, name,
			   "there is no sound " + name + meant)) {
			mistakes.Expect(names.IsQuotedInCode(name.substr(0, name.find_last_not_of("0123456789") + 1)) || names.IsQuotedInCode(name),
				inProject, name, "nobody plays " + name + meant);
		}
	});
}

void SoundChecker::CheckBank(const Text &file)
{
	static const set<Text> SETTINGS{"clips", "loop", "volume", "fade", "gap", "othersVolume", "pitch", "reach", "parameters"};
	constexpr double MAX_SETTING = 10;
	const Json bank = mistakes.ReadJson(SourceCode(Paths::Root() + file));
	if(!bank)
		return;
	for(const Json &listed : ProjectFiles::Items(bank.At("sounds"))) {
		const Text name = listed.ToText();
		mistakes.Expect(!listed.IsText() || name.ends_with('*') || names.IsSound(name), file, Quoted(name), "there is no sound " + name);
	}
	for(const auto &[event, settings] : ProjectFiles::Members(bank.At("events"))) {
		for(const auto &[setting, value] : settings.Members()) {
			mistakes.Expect(SETTINGS.contains(setting), file, Quoted(setting), "nobody reads " + setting);
			const Text kind = setting == "clips" ? "a list, in [ ]" : setting == "loop" ? "true or false" : "a number";
			const Text place = "\"" + setting + "\": " + value.Dump();
			mistakes.Expect(!value.IsText(), file, place, setting + " is " + kind + ", without quotes, and not " + value.Dump());
			const bool isNumber = value.GetKind() == Json::INT || value.GetKind() == Json::REAL;
			mistakes.Expect(!isNumber || value.As<double>() <= MAX_SETTING, file, place,
				setting + " is " + value.Dump() + ", and " + (setting.ends_with("olume") ? "1 is loud" : "it is counted in seconds"));
		}
		for(const Json &clip : ProjectFiles::Items(settings.At("clips")))
			mistakes.Expect(names.IsSound(clip.ToText()), file, Quoted(clip.ToText()), "there is no sound " + clip.ToText());
	}
}
}
