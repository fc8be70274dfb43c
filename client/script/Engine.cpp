/*
 * Ties a template's script to its node. OnCreate builds the Script and runs the text of `config`,
 * which may register functions for events, messages and buttons. `_events` and `_msgs` keep the
 * function's name for each event or key, and OnEvent and OnMessage look it up when something
 * arrives. OnDestroy calls the script a last time and then takes back all that is still
 * registered.
 */
#include "Engine.h"

#include "client/View.h"
#include "client/net/NetCenter.h"
#include "engine/script/Parser.h"

using namespace std;

namespace Rivu::CS {
void Engine::OnCreate()
{
	// Replaces the empty script that the field starts with. A node Shop with the config Main gives
	// the name Shop/Main.
	script = make_unique<Script>(node->name + (config ? "/" + config->name : ""));
	// `self` and `onButton` must be set before the parser runs the text, because built-in
	// functions called from it find this engine through `self`.
	script->self = Ref<Engine>(this);
	script->onButton = [this](const Text &path, const Text &function) { ListenButton(path, function); };
	if(config)
		Parser::Run(*script, config->text);
}

void Engine::OnDestroy()
{
	// Comes before the loops, so that whatever the script still registers in its OnDestroy is
	// taken back, too.
	RunGuarded("OnDestroy", [&] { CallFunction("OnDestroy", {}); });
	// IgnoreEvent and IgnoreMessage erase the entries, so they get copies of the names.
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
	return script->CallFunction(name, values).ToVariant();
}

void Engine::ListenEvent(const Text &event, const Text &function)
{
	// An entry that exists keeps its function, so a script must ignore the event before it can
	// name another one.
	_events.try_emplace(event, function);
	EventCenter::ListenCS(event, {this, &Engine::OnEvent});
}

void Engine::IgnoreEvent(const Text &event)
{
	// Names the same object and method as ListenEvent, which is what identifies the listener.
	EventCenter::IgnoreCS(event, {this, &Engine::OnEvent});
	_events.erase(event);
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

void Engine::OnEvent(Text event, Args args)
{
	// A copy of the name: the function may ignore the event, which erases the entry.
	if(auto function = _events.find(event); function != _events.end())
		CallFunction(Text(function->second), args);
}

void Engine::OnMessage(Text key, Text message)
{
	// A copy here, too.
	if(auto function = _msgs.find(key); function != _msgs.end())
		CallFunction(Text(function->second), {message});
}

void Engine::ListenButton(const Text &path, const Text &function)
{
	// The button is looked up now, so it must already exist below the node. The function is looked
	// up by its name at each click.
	Ref<Button> button = FindButton(path);
	if(!button)
		throw NoneError("expected a button at " + path);
	button->onClick.Add(Callback<void()>(this, [this, function] { CallFunction(function, {}); }));
}

vector<Text> Engine::FindMistakes(const Text &folder) const
{
	if(!config)
		return {};
	// The parser gets a test for button paths, which looks them up below this engine's own node.
	return Parser::FindMistakes(folder + config->name, config->text, [this](const Text &path) { return bool(FindButton(path)); });
}

vector<Text> Engine::FindMistakes(Bundle &bundle, const Text &folder)
{
	vector<Text> mistakes;
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE)) {
		if(Obj<Template> view = bundle.Load<Template>(name)) {
			// Hidden nodes are included, since their scripts can have mistakes as well. Templates
			// that do not load are skipped.
			for(Ref<Engine> engine : view->root->FindAll<Engine>(WITH_HIDDEN))
				ranges::move(engine->FindMistakes(folder + bundle.Name() + "/"), back_inserter(mistakes));
		}
	}
	return mistakes;
}

Ref<Button> Engine::FindButton(const Text &path) const
{
	Ref<Node> button = node->Find(path);
	return button ? button->Get<Button>() : nullptr;
}

REFLECT(Engine, Component)
{
	FIELDS(config);
	METHODS(CallFunction, GetObject, SetObject, Init, ListenEvent, IgnoreEvent, ListenMessage, IgnoreMessage);
}
}
