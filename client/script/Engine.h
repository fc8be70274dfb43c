// Runs the script that a template brings along. docs/scripts.md describes the language.
#pragma once

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/scene/Component.h"
#include "engine/script/Script.h"

namespace Rivu::CS {
using namespace ::Engine::CS;

// Reads the script in OnCreate, and calls the script's functions OnEnable, OnStart, OnDisable and OnDestroy.
// A hidden node still receives its events and messages.
class Engine : public Component {
public:
	void OnCreate() override;
	void OnEnable() override { CallFunction("OnEnable", {}); }
	void OnStart() override { CallFunction("OnStart", {}); }
	void OnDisable() override { CallFunction("OnDisable", {}); }
	void OnDestroy() override;

	Variant CallFunction(const Text &name, const Args &args);
	Variant GetObject(const Text &name) const { return script->GetObject(name).ToVariant(); }
	void SetObject(const Text &name, const Variant &value) { script->SetObject(name, Value(value)); }
	void Init(Json initData) { SetObject("initData", initData); }

	// One function for each event or message: the first one stays until it is ignored.
	void ListenEvent(const Text &event, const Text &function);
	void IgnoreEvent(const Text &event);
	void ListenMessage(const Text &key, const Text &function);
	void IgnoreMessage(const Text &key);
	void OnEvent(Text event, Args args);
	// The script's function gets the message as text.
	void OnMessage(Text key, Text message);
	// Throws when there is no button.
	void ListenButton(const Text &path, const Text &function);

	Obj<TextAsset> config;

	// Mistakes in the scripts of a bundle's templates, one per line.
	static std::vector<Text> FindMistakes(Bundle &bundle, const Text &folder);

private:
	// Null when there is no button at that path.
	Ref<Button> FindButton(const Text &path) const;
	std::vector<Text> FindMistakes(const Text &folder) const;

	std::unique_ptr<Script> script = std::make_unique<Script>("");
	// The functions that scripts have registered, by the event or the message's key.
	std::map<Text, Text> _events, _msgs;
};
}
