#include "Engine.h"

#include "NetCenter.h"
#include "Parser.h"
#include "View.h"

using namespace std;

namespace Rivu::CS {
void Engine::OnCreate()
{
	script = make_unique<Script>(node->name + (config ? "/" + config->name : ""));
	script->self = Ref<Engine>(this);
	script->onButton = [this](const Text &path, const Text &function) { ListenButton(path, function); };
	if(config)
		Parser::Run(*script, config->text);
}

void Engine::OnDestroy()
{
	RunGuarded("OnDestroy", [&] { CallFunction("OnDestroy", {}); });
	while(!_events.empty())
		IgnoreEvent(Text(_events.begin()->first));
	while(!_msgs.empty())
		IgnoreMessage(Text(_msgs.begin()->first));
}

Variant Engine::CallFunction(const Text &name, const Args &args)
{
	Inputs values;
	for(const Variant &arg : args)
		values.emplace_back(arg);
	return script->CallFunction(name, values).ToBox();
}

void Engine::ListenEvent(const Text &evt, const Text &function)
{
	_events.try_emplace(evt, function);
	EventCenter::ListenCS(evt, {this, &Engine::OnEvent});
}

void Engine::IgnoreEvent(const Text &evt)
{
	EventCenter::IgnoreCS(evt, {this, &Engine::OnEvent});
	_events.erase(evt);
}

void Engine::ListenMessage(const Text &key, const Text &function)
{
	_msgs.try_emplace(key, function);
	NetCenter::ListenCS(key, {this, &Engine::OnMessage});
}

void Engine::IgnoreMessage(const Text &key)
{
	NetCenter::IgnoreCS(key, {this, &Engine::OnMessage});
	_msgs.erase(key);
}

void Engine::OnEvent(Text evt, Args args)
{
	if(auto heard = _events.find(evt); heard != _events.end())
		CallFunction(Text(heard->second), args);
}

void Engine::OnMessage(Text key, Text message)
{
	if(auto heard = _msgs.find(key); heard != _msgs.end())
		CallFunction(Text(heard->second), {message});
}

void Engine::ListenButton(const Text &path, const Text &function)
{
	Ref<Node> found = node->Find(path);
	Ref<Button> button = found ? found->Get<Button>() : nullptr;
	if(!button)
		throw NoneError("expected a button at " + path);
	button->onClick.Add(Callback<void()>(this, [this, function] { CallFunction(function, {}); }));
}

vector<Text> Engine::FindMistakes(Bundle &bundle, const Text &folder)
{
	vector<Text> all;
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE))
		if(Obj<Template> found = bundle.Load<Template>(name))
			for(Ref<Engine> engine : found->root->FindAll<Engine>(true))
				if(engine->config)
					ranges::move(Parser::FindMistakes(folder + bundle.Name() + "/" + engine->config->name, engine->config->text,
									 [&](const Text &path) {
										 Ref<Node> button = engine->node->Find(path);
										 return button && button->Get<Button>();
									 }),
						back_inserter(all));
	return all;
}

REFLECT(Engine, Component)
{
	FIELDS(config);
	METHODS(CallFunction, GetObject, SetObject, Init, ListenEvent, IgnoreEvent, ListenMessage, IgnoreMessage);
}
}
