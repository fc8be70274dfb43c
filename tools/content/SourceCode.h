#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// A source in C++, Lua or JSON as a list of words, literals and signs, without its comments.
class SourceCode {
public:
	struct Token {
		enum Kind { WORD, LITERAL, SIGN };
		Kind kind = SIGN;
		// Without the quotes of a literal.
		Text text;
		// The position of its beginning in the file.
		size_t position = 0;
	};

	// The last two names of a call: Popup and Show for Rivu::Popup::Show<Shop>(..).
	struct Call {
		Text scope;
		Text function;
	};

	explicit SourceCode(std::filesystem::path path);
	// An empty token before the first and after the last one.
	const Token &At(size_t index) const;
	bool IsSign(size_t index, std::string_view sign) const { return At(index).kind == Token::SIGN && At(index).text == sign; }
	bool HasLiteral(const Text &literal) const;
	// The call that has the token among its arguments; empty when there is none.
	Call CallAround(size_t index) const;

	const std::filesystem::path file;
	const Text text;
	std::vector<Token> tokens;

private:
	// Each returns where the next token may begin.
	size_t ReadToken(size_t begin);
	size_t ReadLiteral(size_t begin);
	size_t SkipRawLiteral(size_t begin) const;

	bool isScript;
};
}
