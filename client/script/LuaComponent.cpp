/*
 * Runs one Lua file per component and forwards lifecycle steps to its table.
 */
#include "LuaComponent.h"

#include "LuaUtils.h"

namespace Rivu {
void LuaComponent::OnCreate() { className = LuaUtils::DoFile(luafile, node); }
void LuaComponent::Init(const Json &) { Call("Awake"); }

void LuaComponent::OnDestroy()
{
	// The script's own OnDestroy needs the table, so it runs before RemoveTable.
	Call("OnDestroy");
	LuaUtils::RemoveTable(node, className);
}

void LuaComponent::Call(const char *step)
{
	if(!className.empty())
		LuaUtils::Call(className + "." + step, node);
}

REFLECT(LuaComponent, Component)
{
	FIELDS(luafile, className);
	METHODS(Init);
}
}
