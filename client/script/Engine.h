// A template that brings a script of its own. The language is told in docs/scripts.md.
#pragma once

#include "Assets.h"
#include "Bundle.h"
#include "Component.h"
#include "Script.h"

namespace Rivu::CS {
using namespace ::Engine::CS;

// Reads the script when it wakes and calls its functions OnEnable, OnStart, OnDisable and OnDestroy in their moments.
// Hidden, it still hears its events and messages.
class Engine : public Component {
public:
	void OnCreate() override;
	void OnEnable() override { CallFunction("OnEnable", {}); }
	void OnStart() override { CallFunction("OnStart", {}); }
	void OnDisable() override { CallFunction("OnDisable", {}); }
	void OnDestroy() override;

	Box CallFunction(const Text &name, const Args &values);
	Box GetObject(const Text &name) const { return script->GetObject(name).ToBox(); }
	void SetObject(const Text &name, const Box &value) { script->SetObject(name, Value(value)); }
	void Init(Json initData) { SetObject("initData", initData); }

	// One function each; the first one stays until it is ignored.
	void ListenEvent(const Text &evt, const Text &function);
	void IgnoreEvent(const Text &evt);
	void ListenMessage(const Text &key, const Text &function);
	void IgnoreMessage(const Text &key);
	void OnEvent(Text evt, Args args);
	// Gets the message as a text.
	void OnMessage(Text key, Text message);
	// Fails when there is no button.
	void ListenButton(const Text &path, const Text &function);

	Obj<TextAsset> config;

	// What is wrong in the scripts of a bundle's templates, a line each.
	static std::vector<Text> FindMistakes(Bundle &bundle, const Text &folder);

private:
	std::unique_ptr<Script> script = std::make_unique<Script>("");
	std::map<Text, Text> _events, _msgs;
};
}
