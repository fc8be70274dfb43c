-- What all scripts share. It runs once, before app/Main.lua; each page gets copies.

-- Rivu.Config.Str(key) is a text in the player's language, GetItem(id) whatever he can own; all tables can be asked.
Rivu.Config = Rivu.ConfigGetters
-- The picture and the name of what a reward names, "user:chip" or "item:13101", and how it tells its number.
function ThingPicture(name) return Rivu.Asset.LoadSprite("atlas_icon", Rivu.Config.GetItemIcon(name)) end
function ThingName(name) return Rivu.Config.Str(Rivu.Config.GetItem(Rivu.Config.GetItemId(name)).itemName) end
function ThingCount(name, count)
	if name == "user:diamond" then return tostring(count) end
	return name == "user:chip" and Rivu.LuaUtils.MoneyFormat(count, 6) or "x" .. count
end
-- What a button does from now on.
function SetClick(node, path, click)
	local button = FindPart(node, path, "Button")
	button.onClick = nil
	button.onClick = click
end
-- Shows what was just paid: { ["user:chip"] = 500 }, or a list of these: Rivu.MsgGiftItem(3101, 2)
Rivu.GameReward = { ShowReward = Rivu.LuaUtils.ShowReward }
function Rivu.MsgGiftItem(id, count) return { name = "item:" .. 10000 + id, count = count } end
Rivu.MsgGameData = { GData = { HighVipBack = function() return { uidType = 0, is_login_first = 0, leftSeconds = 0, dayIndex = 0, days = {}, rewards = {} } end } }
function Rivu.MsgArtifactAddition(itemId, ratio) return { itemId = itemId or 0, ratio = ratio or 0 } end

-- These are told by their names.
local function names(...)
	local all = {}
	for _, name in ipairs { ... } do all[name] = name end
	return all
end
Rivu.Dock = setmetatable({ Position = names("LeftEdge", "Left", "LeftNext", "RightEdge", "Right", "RightNext", "Top", "Bottom", "BottomBig") },
	{ __metatable = false, __index = Rivu.Dock })
Rivu.EFixedBallType = names("White", "RewardA", "RewardB", "RewardC")

GameLogger = {}
for name, write in pairs { Log = Rivu.LuaUtils.Log, Warning = Rivu.LuaUtils.Warn, Error = Rivu.LuaUtils.Fail } do
	GameLogger[name] = function(line) write("[Game] " .. tostring(line)) end
end

-- The curves of Rivu.GAction.Ease(action, Rivu.EaseType.QuadOut)
Rivu.EaseType = {}
for number, name in ipairs {
	"Linear", "SineIn", "SineOut", "SineInOut", "QuadIn", "QuadOut", "QuadInOut", "CubicIn", "CubicOut", "CubicInOut", "QuartIn", "QuartOut", "QuartInOut",
	"QuintIn", "QuintOut", "QuintInOut", "ExpoIn", "ExpoOut", "ExpoInOut", "CircIn", "CircOut", "CircInOut", "ElasticIn", "ElasticOut", "ElasticInOut",
	"BackIn", "BackOut", "BackInOut", "BounceIn", "BounceOut", "BounceInOut",
} do Rivu.EaseType[name] = number - 1 end

-- What pays or costs something is asked for once only, Rivu.NetSender.SendFishMsg("game", OnceOnly "hitNian"): it is done once then,
-- however often it is pressed.
function OnceOnly(action) return { action } end

-- Each kind of action is a class, too: Rivu.GActionMoveTo(0.2, Vec(10, 20, 0)) is Rivu.GAction.MoveTo(...).
local actions = Rivu.GAction
for _, kind in ipairs {
	"Animate", "BezierTo", "BlendTo", "CallFunc", "CanvasGroupAlphaFadeTo", "DelayTime", "FadeTo", "Flash", "FlipX", "FlipY", "Hide", "MoveBy", "MoveTo", "RemoveSelf", "Repeat",
	"RepeatForever", "RotateBy", "RotateTo", "ScaleBy", "ScaleTo", "Sequence", "Show", "Spawn", "TintTo",
} do
	Rivu["GAction" .. kind] = setmetatable({}, { __metatable = false, __index = actions, __call = function(_, ...) return actions[kind](...) end })
end
for _, kind in ipairs { "Sequence", "Spawn" } do
	local class, make = Rivu["GAction" .. kind], actions[kind]
	class.Create = make
	function class.CreateWithTwoActions(one, two) return make { one, two } end
end
Rivu.GActionInstant, Rivu.GActionInterval = Rivu.GActionCallFunc, Rivu.GActionDelayTime
Rivu.GActionManager = { Run = actions.Run, Stop = actions.Stop, StopAll = actions.StopAll }

-- A class with one member more, which is worked out when it is read.
local function with(class, member, read)
	return setmetatable({}, {
		__metatable = false,
		__index = function(_, name) return name == member and read() or class[name] end,
		__newindex = function(_, name, value) class[name] = value end,
	})
end
-- The bag's entries by their ids, beside those in order, and all activities that the game knows.
local bag, activity = Rivu.Bag, Rivu.Activity
Rivu.Bag = with(bag, "itemMap", function()
	local map = {}
	for _, item in ipairs(bag.itemArr) do map[item.itemId] = item end
	return map
end)
Rivu.Activity = with(activity, "config", function() return setmetatable({}, { __index = function(_, id) return activity.GetInfo(id) end }) end)

-- A request step by step, from the Hall, the Fish game or the own seat at a Table:
--     local r = Rivu.NetSender.WrapFishMsg("game", "action")   r:SetParam("name", value)   Rivu.NetSender.Send(r)
local Request = { __metatable = false }
Request.__index = Request
-- Also several at once, { "name", value, ... }; none when a value lacks.
function Request:SetParam(name, value)
	local given = type(name) == "table" and name or { name, value }
	for i = 1, #given % 2 == 0 and #given or 0, 2 do self.jobj.params[given[i]] = given[i + 1] end
end
Request.SetParamInt = Request.SetParam
local requests = { Send = function(request) Rivu.LuaUtils.SendDocument(request.jobj, request.isOnceOnly == true) end }
for _, from in ipairs { "Hall", "Fish", "Table" } do
	requests["Wrap" .. from .. "Msg"] = function(cmd, action)
		return setmetatable({ jobj = Rivu.LuaUtils.Envelope(from, cmd, action), isOnceOnly = type(action) == "table" }, Request)
	end
end

-- From nobody: who asks stands in what is set.
function requests.JObjectWrapper(cmd, action) return setmetatable({ jobj = Rivu.LuaUtils.Envelope("", cmd, action) }, Request) end

-- From another seat.
function requests.WrapTableMsgWithSeat(cmd, action, seat)
	local request = requests.WrapTableMsg(cmd, action)
	request:SetParam("seatId", seat)
	return request
end

-- Any other by its name: Rivu.NetSender.SendFishMsg("game", "action", { "name", value, ... })
Rivu.NetSender = setmetatable(requests, { __metatable = false, __index = function(_, name)
	return function(...) Rivu.LuaUtils.SendRequest(name, { ... }) end
end })

-- Beat.frame:Add(f) calls f(seconds) in each frame, Beat.late after the layout, Beat.fixed fifty times a second.
Beat = {}
for _, name in ipairs { "frame", "late", "fixed" } do
	Beat[name] = {
		Add = function(_, f) Rivu.LuaUtils.AddBeat(name, f) end,
		Remove = function(_, f) Rivu.LuaUtils.RemoveBeat(name, f) end,
	}
end

-- Once, in the next frame.
function Soon(f)
	local function once()
		Beat.frame:Remove(once)
		f()
	end
	Beat.frame:Add(once)
end
