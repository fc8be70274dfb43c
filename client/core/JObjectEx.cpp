/*
 * Converts JSON values strictly by kind, but lets a missing one through, so that optional members
 * need no test beforehand.
 */
#include "JObjectEx.h"

namespace Ex {
namespace {
	const Json &Only(const Json &token, bool isRight)
	{
		if(!isRight && token.GetKind() != Json::NONE)
			throw CastError("of another kind: " + token.Dump());
		return token;
	}
}

Json JObjectEx::AsJObject(const Json &token) { return Only(token, token.IsObject()); }
Json JObjectEx::AsJArray(const Json &token) { return Only(token, token.IsArray()); }
// Only objects and arrays throw here.
Text JObjectEx::AsString(const Json &token) { return Only(token, !token.IsObject() && !token.IsArray()).ToText(); }
}
