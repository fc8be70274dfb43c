// Takes any text as a template script: the script may fail, but must do no harm.
#pragma once

#include "engine/script/Parser.h"

inline void RunHostileScript(const Text &text)
{
	using namespace Engine::CS;
	auto none = [](const Text &) { return false; };
	Parser::FindMistakes("scribble", text, none);
	Script script("scribble");
	RunGuarded("scribble", [&] { Parser::Run(script, text); });
	for(const char *name : {"F", "OnStart"})
		RunGuarded("scribble", [&] { script.CallFunction(name, {Value(3), Value("a")}); });
	Log::TakeLines();
}
