#pragma once

#include "engine/core/JsonFields.h"
#include "engine/scene/Component.h"

namespace Rivu {
// In templates, `LuaComponent: app/Regatta` runs that file for this node. Its functions get the node: OnEnable, Awake when an
// activity page opens, OnStart, OnDisable and OnDestroy. All of them are optional.
class LuaComponent : public Component {
public:
	void OnCreate() override;
	void Init(const Json &data);
	void OnEnable() override { Call("OnEnable"); }
	void OnStart() override { Call("OnStart"); }
	void OnDisable() override { Call("OnDisable"); }
	void OnDestroy() override;

	Text luafile;
	Text className;

private:
	void Call(const char *step);
};
}
