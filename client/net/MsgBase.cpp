/*
 * Keeps one parser per message key and uses it to build typed messages.
 */
#include "MsgBase.h"

using namespace std;

namespace Rivu {
void MsgBase::Register(const Text &key, Parser parser)
{
	// The first parser for a key stays; a second class is only logged.
	if(Parsers().emplace(key, parser).first->second.type != parser.type)
		Log::Error("message " + key + " is read by two classes");
}

Obj<MsgBase> MsgBase::Convert(const Text &cmdAction, const Json &jobj)
{
	auto parser = Parsers().find(cmdAction);
	return parser == Parsers().end() ? nullptr : parser->second.make(jobj);
}

vector<Text> MsgBase::Keys()
{
	vector<Text> keys;
	for(const auto &[key, parser] : Parsers())
		keys.push_back(key);
	return keys;
}

map<Text, MsgBase::Parser> &MsgBase::Parsers()
{
	// Local, so that it exists when static initialisers in other files register.
	static map<Text, Parser> parsers;
	return parsers;
}
}
