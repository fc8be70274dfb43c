#include "ScriptChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/script/LuaUtils.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Whether scripts find the member in this class. Of an unknown class nothing can be said.
	bool HasMember(const Text &className, const Text &member)
	{
		const Class *kind = Class::ByName(className);
		return !kind || member == "node" || kind->FindField(member) || kind->FindMethod(member) || kind->FindProperty(member) ||
			kind->FindStatic(member);
	}

	// All names that a script gives: to values, functions and their parameters.
	set<Text> NamesOfScript(const SourceCode &code)
	{
		set<Text> given;
		for(size_t i = 0; i < code.tokens.size(); ++i) {
			const bool isAssigned = code.IsSign(i + 1, "=") && !code.IsSign(i + 2, "=");
			if(isAssigned || code.At(i - 1).text == "function")
				given.insert(code.tokens[i].text);

			// local a, b; for key, value in; function(page, text)
			const bool isList = code.tokens[i].text == "local" || code.tokens[i].text == "for";
			size_t name = i + 1;
			if(code.tokens[i].text == "function") {
				while(name < code.tokens.size() && !code.IsSign(name, "("))
					++name;
				++name;
			}
			else if(!isList)
				continue;
			for(; code.At(name).kind == SourceCode::Token::WORD; name += 2) {
				given.insert(code.At(name).text);
				if(!code.IsSign(name + 1, ","))
					break;
			}
		}
		return given;
	}
}

// Looks up the game's names as the script does. Parts that scripts look for in templates are checked with the template.
void ScriptChecker::CheckScript(const SourceCode &code)
{
	// A name of several words in a script also has to exist elsewhere: as a sound, a picture or an event.
	static const regex SEVERAL_WORDS("[a-z]+(_[a-z0-9]+)+|[A-Z]+(_[A-Z0-9]+)+");
	// Scripts name a request without its service: "get_rank" for "activity_get_rank".
	auto isRequest = [this](const Text &name) {
		return ranges::any_of(names.code.literals, [&](const Text &word) { return word.ends_with("_" + name); });
	};

	set<Text> ownNames;
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		if(code.IsSign(i + 1, "=") || code.At(i - 3).text == "function")
			ownNames.insert(code.tokens[i].text);
	}

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		const Text &name = code.tokens[i].text;
		const bool isMember = (code.IsSign(i - 1, ":") || code.IsSign(i - 1, ".")) && !code.IsSign(i - 2, ".");
		const bool isKnown = names.code.identifiers.contains(name) || names.sandboxWords.contains(name) || ownNames.contains(name);
		if(isMember && code.tokens[i].kind == SourceCode::Token::WORD && !isKnown && !names.IsQuotedInCode(name))
			mistakes.Report(code, i, "nothing has a " + name);

		// lobby = { .. }, a list for the screen of that name
		const bool isList = code.IsSign(i + 1, "=") && code.IsSign(i + 2, "{");
		if(isList && ranges::count(code.tokens, name, &SourceCode::Token::text) == 1 && !names.code.identifiers.contains(name) &&
			!names.IsQuotedAnywhere(name)) {
			const auto near = ranges::find_if(names.code.literals, [&](const Text &other) { return IsNearly(other, name); });
			if(near != names.code.literals.end())
				mistakes.Report(code, i, "nobody reads " + name + "; is " + *near + " meant?");
		}

		if(code.tokens[i].kind != SourceCode::Token::LITERAL || !regex_match(name, SEVERAL_WORDS))
			continue;
		if(!names.IsKnownOutsideScripts(name) && !names.IsSound(name) && !names.sandboxWords.contains(name) && !isRequest(name))
			mistakes.Report(code, i, "nobody knows " + name);
	}

	CheckNames(code);
	CheckCalls(code);
	CheckFunctions(code);
}

// In Lua a misspelt name is none, and fails only when its line runs.
void ScriptChecker::CheckNames(const SourceCode &code)
{
	static const set<Text> WORDS{"and", "break", "do", "else", "elseif", "end", "false", "for", "function", "goto", "if", "in", "local",
		"nil", "not", "or", "repeat", "return", "then", "true", "until", "while", "this", "self"};
	const set<Text> own = NamesOfScript(code);
	for(size_t i = 0; i < code.tokens.size(); ++i) {
		const Text &name = code.tokens[i].text;
		const bool isMember = code.IsSign(i - 1, ":") || (code.IsSign(i - 1, ".") && !code.IsSign(i - 2, "."));
		// dock.SetVisible(true)
		const Text owner = code.IsSign(i - 1, ".") && code.IsSign(i + 1, "(") && isupper(uint8_t(name[0])) ? code.At(i - 2).text : "";
		if(!owner.empty() && islower(uint8_t(owner[0])) && owner != "this" && !own.contains(name) &&
			ranges::any_of(Class::All(), [&](const Class *kind) { return kind->FindMethod(name); }) &&
			ranges::none_of(Class::All(), [&](const Class *kind) { return kind->FindStatic(name); }))
			mistakes.Report(code, i, "an object's function is called with a colon: " + owner + ":" + name);
		if(code.tokens[i].kind != SourceCode::Token::WORD || isMember || isdigit(uint8_t(name[0])) || WORDS.contains(name) ||
			own.contains(name))
			continue;
		try {
			LuaUtils::State().Run("assert(" + name + " ~= nil)", "=");
		}
		catch(const Error &) {
			mistakes.Report(code, i, "nothing is called " + name);
		}
	}
}

void ScriptChecker::CheckCalls(const SourceCode &code)
{
	const fs::path &file = code.file;
	static const regex GAME_NAME(R"(\b(?:Rivu|NS_SLOTS)(?:\.\w+)+)");
	EachMatch(code.text, GAME_NAME, [&](const smatch &name) {
		try {
			LuaUtils::State().Run("local found = " + name.str(), "=");
		}
		catch(const Error &e) {
			mistakes.Report(file, code.text, size_t(name.position()), e.message.substr(e.message.find(": ") + 2));
		}
	});

	static const regex REQUEST(R"-(Send\w+Msg\("(\w+)", (?:\w+ )?"(\w+)")-");
	EachMatch(code.text, REQUEST, [&](const smatch &request) {
		const Text name = request.str(1) + "_" + request.str(2);
		if(!names.code.literals.contains(name) && !names.files.contains(name))
			mistakes.Report(file, code.text, size_t(request.position(2)), "nobody answers " + name);
	});

	// SendFishMsg("race", "take", { id = 3 })
	static const regex NAMED_VALUE(R"-(Send\w+Msg\([^()]*\{ *(\w+) = )-");
	EachMatch(code.text, NAMED_VALUE, [&](const smatch &request) {
		mistakes.Report(file, code.text, size_t(request.position(1)),
			"a request lists names and values in turn: { \"" + request.str(1) + "\", 3 }");
	});

	// Rivu.MessageTip.ShowText()
	static const regex EMPTY_CALL(R"(\bRivu\.(\w+)\.(\w+)\(\))");
	EachMatch(code.text, EMPTY_CALL, [&](const smatch &call) {
		const regex declaration("\\bstatic [^;()]*\\b(" + call.str(2) + "\\([^()=]+\\));");
		EachFile(Paths::Root() + "client", {".h"}, [&](const fs::path &header) {
			if(header.stem() != call.str(1))
				return;
			const Text declared = Files::ReadBytes(header);
			if(smatch function; regex_search(declared, function, declaration))
				mistakes.Report(file, code.text, size_t(call.position()), call.str(2) + " needs a value: " + function.str(1));
		});
	});

	// task.taken, of a row that a message has brought. Its members stand before their values: {"taken", isTaken}
	static const regex DATA_MEMBER(R"(\b(task|item|row|goods|prize|reward|info|data|msg|result)\.([a-z]\w*)\b(?!\s*[=(][^=]))");
	EachMatch(code.text, DATA_MEMBER, [&](const smatch &member) {
		if(!names.code.dataMembers.contains(member.str(2)) && !names.sandboxWords.contains(member.str(2)))
			mistakes.Report(file, code.text, size_t(member.position(2)), "no message has a member " + member.str(2));
	});

	// FindPart(row, "name", "Label").text
	static const regex PART_MEMBER(R"-(FindPart\([^()]*"(\w+)"\)[.:](\w+))-");
	EachMatch(code.text, PART_MEMBER, [&](const smatch &part) {
		if(!HasMember(part[1], part[2]))
			mistakes.Report(file, code.text, size_t(part.position(2)), "a " + part.str(1) + " has no " + part.str(2));
	});
}

void ScriptChecker::CheckFunctions(const SourceCode &code)
{
	const fs::path &file = code.file;
	// function OnStart(page), which belongs to all pages, and so to none.
	static const regex COMMON_FUNCTION(R"((?:^|\n)(?:local )?function (\w+)\()");
	EachMatch(code.text, COMMON_FUNCTION, [&](const smatch &function) {
		const Text name = function.str(1);
		if(ranges::count(code.tokens, name, &SourceCode::Token::text) == 1 && file.filename() != "Main.lua") {
			mistakes.Report(file, code.text, size_t(function.position(1)),
				"nobody calls " + name + "; what the game calls belongs to the page: function this." + name);
		}
	});

	// function this:OnStart(page), which would take the page for itself.
	static const regex WITH_COLON(R"(function this:(\w+))");
	EachMatch(code.text, WITH_COLON, [&](const smatch &function) {
		mistakes.Report(file, code.text, size_t(function.position()), "a page's own function has a dot: function this." + function.str(1));
	});

	static const regex OWN_FUNCTION(R"(function this\.(\w+))");
	EachMatch(code.text, OWN_FUNCTION, [&](const smatch &function) {
		const regex mention("\\." + function.str(1) + "\\b");
		const auto uses = distance(sregex_iterator(code.text.begin(), code.text.end(), mention), sregex_iterator());
		if(uses == 1 && !names.IsQuotedAnywhere(function.str(1)))
			mistakes.Report(file, code.text, size_t(function.position()), "nobody calls " + function.str(1));
	});
}

// btnNext.onClick = Next;
void ScriptChecker::CheckTemplateScript(const fs::path &file)
{
	static const regex MEMBER(R"((?:^|\n)[\w/]+\.(\w+) = )");
	const Text text = Files::ReadBytes(file);
	EachMatch(text, MEMBER, [&](const smatch &member) {
		if(member.str(1) != "onClick")
			mistakes.Report(file, text, size_t(member.position(1)), "a script hears the onClick of a button, and no " + member.str(1));
	});

	// CS_ObjectSetMember(CS_TemplateGetChild(Label, title), text, ..), or of a variable that was found so.
	static const regex USE(R"(CS_Object[GS]etMember\((?:CS_TemplateGetChild\((\w+),(?:[^()]|\([^()]*\))*\)|(\w+)), "?(\w+))");
	EachMatch(text, USE, [&](const smatch &use) {
		smatch found;
		const regex origin("\\b" + use.str(2) + " = CS_TemplateGetChild\\((\\w+),");
		const Text part = use[1].matched ? use.str(1) : regex_search(text, found, origin) ? found.str(1) : "";
		if(!HasMember(part, use[3]))
			mistakes.Report(file, text, size_t(use.position(3)), "a " + part + " has no " + use.str(3));
	});

	static const regex FUNCTION(R"((?:^|\n)(?:\w+ )?(\w+)\([^;{}]*\)\s*\{)");
	static const set<Text> MOMENTS{"OnEnable", "OnStart", "OnDisable", "OnDestroy"};
	EachMatch(text, FUNCTION, [&](const smatch &function) {
		const regex name("\\b" + function.str(1) + "\\b");
		const auto uses = distance(sregex_iterator(text.begin(), text.end(), name), sregex_iterator());
		if(uses == 1 && !MOMENTS.contains(function[1]) && !names.IsQuotedAnywhere(function[1])) {
			mistakes.Report(file, text, size_t(function.position(1)),
				"nobody calls " + function.str(1) + "; the game calls OnEnable, OnStart, OnDisable and OnDestroy");
		}
	});
}
}
