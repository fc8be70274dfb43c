#include "MsgBase.h"

namespace Rivu {
void MsgBase::Register(const Text &key, Parser parser)
{
	if(Parsers().emplace(key, parser).first->second.type != parser.type)
		Log::Error("message " + key + " is read by two classes");
}

Obj<MsgBase> MsgBase::Convert(const Text &cmdAction, const Json &jobj)
{
	auto parser = Parsers().find(cmdAction);
	return parser == Parsers().end() ? nullptr : parser->second.make(jobj);
}

std::vector<Text> MsgBase::Keys()
{
	std::vector<Text> keys;
	for(const auto &[key, parser] : Parsers())
		keys.push_back(key);
	return keys;
}

std::map<Text, MsgBase::Parser> &MsgBase::Parsers()
{
	static std::map<Text, Parser> parsers;
	return parsers;
}
}
