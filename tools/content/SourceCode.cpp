#include "SourceCode.h"

#include "engine/system/Files.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsWordPart(char c) { return isalnum(uint8_t(c)) || c == '_'; }
}

SourceCode::SourceCode(filesystem::path path) : file(std::move(path)), text(Files::ReadBytes(file)), isScript(file.extension() == ".lua")
{
	for(size_t position = 0; position < text.size();)
		position = ReadToken(position);
}

const SourceCode::Token &SourceCode::At(size_t index) const
{
	static const Token NONE;
	return index < tokens.size() ? tokens[index] : NONE;
}

bool SourceCode::HasLiteral(const Text &literal) const
{
	return ranges::any_of(tokens, [&](const Token &token) { return token.kind == Token::LITERAL && token.text == literal; });
}

SourceCode::Call SourceCode::CallAround(size_t index) const
{
	int closed = 0;
	while(index && closed >= 0) {
		--index;
		if(IsSign(index, ";") || IsSign(index, "{"))
			return {};
		if(IsSign(index, ")"))
			++closed;
		else if(IsSign(index, "("))
			--closed;
	}
	if(closed >= 0)
		return {};

	// The name stands before the bracket, or before its template arguments.
	if(IsSign(index - 1, ">")) {
		while(index && !IsSign(index, "<"))
			--index;
	}
	const bool hasScope = IsSign(index - 2, "::") || IsSign(index - 2, ".");
	return {hasScope ? At(index - 3).text : Text(), At(index - 1).text};
}

size_t SourceCode::ReadToken(size_t begin)
{
	const char first = text[begin];
	if(isspace(uint8_t(first)))
		return begin + 1;
	if(text.compare(begin, 2, isScript ? "--" : "//") == 0)
		return min(text.find('\n', begin), text.size());
	if(first == '"' || first == '\'')
		return ReadLiteral(begin);

	size_t end = begin + 1;
	if(IsWordPart(first)) {
		// An apostrophe may separate digits, as in 2'000.
		while(IsWordPart(text[end]) || (isdigit(uint8_t(first)) && text[end] == '\'' && !isScript))
			++end;
	}
	else if(text.compare(begin, 2, "::") == 0)
		++end;
	tokens.push_back({IsWordPart(first) ? Token::WORD : Token::SIGN, text.substr(begin, end - begin), begin});
	return end;
}

size_t SourceCode::ReadLiteral(size_t begin)
{
	const char quote = text[begin];
	if(quote == '"' && begin && text[begin - 1] == 'R' && !isScript)
		return SkipRawLiteral(begin);

	size_t end = begin + 1;
	while(end < text.size() && text[end] != quote && text[end] != '\n')
		end += text[end] == '\\' ? 2 : 1;
	// In C++ single quotes hold one letter, which names nothing.
	if(quote == '"' || isScript)
		tokens.push_back({Token::LITERAL, text.substr(begin + 1, end - begin - 1), begin});
	return end + 1;
}

// Raw literals hold patterns and examples, not names.
size_t SourceCode::SkipRawLiteral(size_t begin) const
{
	const size_t bracket = text.find('(', begin);
	if(bracket == Text::npos)
		return text.size();
	const Text ending = ")" + text.substr(begin + 1, bracket - begin - 1) + "\"";
	const size_t end = text.find(ending, bracket);
	return end == Text::npos ? text.size() : end + ending.size();
}
}
