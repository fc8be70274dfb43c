-- What all scripts share. It runs once, before app/Main.lua.

-- Rivu.Config.Str(key) is a text in the player's language, GetItem(id) whatever he can own; all tables can be asked.
Rivu.Config = Rivu.ConfigGetters
-- The picture of what a reward names, "user:chip" or "item:13101", and how it tells its number.
function ThingPicture(name) return Rivu.Asset.LoadSprite("atlas_icon", Rivu.Config.GetItemIcon(name)) end
function ThingCount(name, count) return name == "user:chip" and Rivu.LuaUtils.MoneyFormat(count, 6) or "x" .. count end
-- What a button does from now on.
function SetClick(node, path, click)
	local button = FindPart(node, path, "Button")
	button.onClick = nil
	button.onClick = click
end
-- Shows what was just paid: { ["user:chip"] = 500 }, or a list of these: Rivu.MsgGiftItem(3101, 2)
Rivu.GameReward = { ShowReward = Rivu.LuaUtils.ShowReward }
function Rivu.MsgGiftItem(id, count) return { name = "item:" .. 10000 + id, count = count } end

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

-- What pays or costs something is asked for as a deed, Rivu.NetSender.SendFishMsg("game", OnceOnly "hitNian"): it is done once then,
-- however often it is pressed.
function OnceOnly(action) return { action } end

-- A request step by step, from the Hall, the Fish game or the own seat at a Table:
--     local r = Rivu.NetSender.WrapFishMsg("game", "action")   r:SetParam("name", value)   Rivu.NetSender.Send(r)
local Request = {}
Request.__index = Request
function Request:SetParam(name, value) self.jobj.params[name] = value end
Request.SetParamInt = Request.SetParam
local requests = { Send = function(request) Rivu.LuaUtils.SendDocument(request.jobj, request.isDeed) end }
for _, from in ipairs { "Hall", "Fish", "Table" } do
	requests["Wrap" .. from .. "Msg"] = function(cmd, action)
		return setmetatable({ jobj = Rivu.LuaUtils.Envelope(from, cmd, action), isDeed = type(action) == "table" }, Request)
	end
end

-- From another seat.
function requests.WrapTableMsgWithSeat(cmd, action, seat)
	local request = requests.WrapTableMsg(cmd, action)
	request:SetParam("seatId", seat)
	return request
end

-- Any other by its name: Rivu.NetSender.SendFishMsg("game", "action", { "name", value, ... })
Rivu.NetSender = setmetatable(requests, { __index = function(_, name)
	return function(...) Rivu.LuaUtils.SendRequest(name, { ... }) end
end })

-- Beat.frame:Add(f) calls f(seconds) in each frame, Beat.late after the layout, Beat.fixed fifty times a second.
local Heard = {}
function Heard:Add(f) self[#self + 1] = f end
function Heard:Remove(f)
	for i = #self, 1, -1 do
		if self[i] == f then table.remove(self, i) end
	end
end

Beat = {}
for _, name in ipairs { "frame", "late", "fixed" } do
	local heard = setmetatable({}, { __index = Heard })
	Beat[name] = heard
	heard.Run = function(seconds)
		if #heard == 0 then return end
		-- One that failed the last time is not called again.
		if heard.running then heard:Remove(heard.running) end
		for _, f in ipairs(table.move(heard, 1, #heard, 1, {})) do
			heard.running = f
			f(seconds)
		end
		heard.running = nil
	end
end

-- Once, in the next frame.
function Soon(f)
	local function once()
		Beat.frame:Remove(once)
		f()
	end
	Beat.frame:Add(once)
end
