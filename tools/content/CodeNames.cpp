#include "CodeNames.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
bool IsWholeArgument(const SourceCode &code, size_t index)
{
	const bool isLast = code.IsSign(index + 1, ")");
	return code.At(index).kind == SourceCode::Token::LITERAL && (isLast || code.IsSign(index + 1, ","));
}

void EachSource(const function<void(const SourceCode &code)> &read)
{
	for(const char *folder : {"client", "sandbox", "content/lua_app", "content/lua_tolua"})
		EachFile(Paths::Root() + folder, {".cpp", ".h", ".lua"}, [&](const fs::path &file) { read(SourceCode(file)); });
}

CodeNames::CodeNames()
{
	EachSource([&](const SourceCode &code) { Read(code); });
	EachFile(Paths::Root() + "engine", {".cpp", ".h"}, [&](const fs::path &file) { AddWords(Files::ReadBytes(file), identifiers); });
	// This test reads some members of sandbox/messages that the game does not.
	ReadFields(SourceCode(Paths::Root() + "tests/client/messages/GoodMessagesTest.cpp"));
	// What an account has is named in code and data alike.
	for(const SourceCode player(Paths::Root() + "sandbox/player.json"); const SourceCode::Token &token : player.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			literals.insert(token.text);
	}
}

void CodeNames::Read(const SourceCode &code)
{
	const bool isScript = code.file.extension() == ".lua";
	ReadFields(code);
	ReadOrders(code);

	static const regex FILLED(R"(\b(\w+)->fillAmount\b)");
	// title->text = .., in a source that never asks if(title)
	static const regex USED(R"((?:^|[^\w.>:])(\w+)->)"), ASKED(R"((?:[(!]|&& |\|\| |return )(\w+)(?= &&| \|\|| \?|\)|;)|\b(\w+) = )");
	set<Text> quoted, filled, needed;
	EachMatch(code.text, USED, [&](const smatch &part) { needed.insert(part[1]); });
	EachMatch(code.text, ASKED, [&](const smatch &part) { needed.erase(part[part[1].matched ? 1 : 2]); });
	EachMatch(code.text, FILLED, [&](const smatch &picture) { filled.insert(picture[1]); });
	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, quoted);
	}

	for(size_t i = 0; i < code.tokens.size(); ++i) {
		const auto &[kind, word, position] = code.tokens[i];
		if(word == "REFLECT" && code.IsSign(i + 1, "(")) {
			wordsOfClasses[code.At(i + 2).text] = quoted;
			filledByClasses[code.At(i + 2).text] = filled;
			neededByClasses[code.At(i + 2).text] = needed;
		}
		if(!isScript && kind == SourceCode::Token::WORD)
			identifiers.insert(word);
		if(kind != SourceCode::Token::LITERAL)
			continue;

		(isScript ? scriptLiterals : literals).insert(word);
		if(!isScript)
			AddMention(code, i);
	}
}

// Collects all words, and whether fields of that name are numbers:  int32_t seat = 0, level = 0;
void CodeNames::ReadFields(const SourceCode &code)
{
	static const set<Text> NUMBERS{"int", "int32_t", "int64_t", "float", "double", "bool"}, OTHERS{"Text", "Json", "auto", "string_view"};
	static const set<Text> ENDS{";", "(", ")", "{", "}"};
	// The fields that are being declared.
	set<Text> *fields = nullptr;

	for(const SourceCode::Token &token : code.tokens) {
		if(token.kind == SourceCode::Token::LITERAL)
			AddWords(token.text, words);
		else if(ENDS.contains(token.text))
			fields = nullptr;
		else if(NUMBERS.contains(token.text))
			fields = &numberFields;
		else if(OTHERS.contains(token.text))
			fields = &otherFields;
		else if(token.kind == SourceCode::Token::WORD) {
			words.insert(token.text);
			if(fields && !isdigit(uint8_t(token.text[0])))
				fields->insert(token.text);
		}
	}
}

void CodeNames::ReadOrders(const SourceCode &code)
{
	// A method that orders at once, without a question before it.
	static const regex ORDER(R"(\n\tNetSender::(\w*Buy\w*|OrderTransaction)\()"), METHOD(R"(\nvoid (\w+::\w+)\()");
	EachMatch(code.text, ORDER, [&](const smatch &order) {
		const size_t start = min(code.text.rfind("\nvoid ", size_t(order.position())), code.text.size());
		const Text function = code.text.substr(start, size_t(order.position()) - start);
		if(smatch method; !Texts::Contains(function, "\n}") && regex_search(function, method, METHOD))
			orders.insert(method[1]);
	});
}

void CodeNames::AddMention(const SourceCode &code, size_t index)
{
	static const set<Text> SENDERS{"SendFishMsg", "SendHallMsg", "SendSlotsMsg", "OnceOnly", "BestEffort"};
	const bool isWhole = IsWholeArgument(code, index);
	const bool isMember = (code.IsSign(index - 1, "(") && code.At(index - 2).text == "At") ||
		(isWhole && SENDERS.contains(code.CallAround(index).function));
	const bool isPart = isWhole && code.IsSign(index + 1, ")") && code.At(index - 2).text == "Find";
	const bool isSet = code.IsSign(index - 1, "(") && ranges::count(array{"Set", "At"}, code.At(index - 2).text);
	if(isSet || (code.IsSign(index - 1, "{") && code.IsSign(index + 1, ",")))
		dataMembers.insert(code.At(index).text);
	if(isPart)
		AddWords(code.At(index).text, soughtParts);
	mentions[code.At(index).text].push_back({code.file, code.At(index).position, isMember, isPart});
}
}
