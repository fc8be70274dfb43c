-- A light runs round twelve prizes. One press sends one light on its way, or five of them.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

function this.OnStart(page)
	Shows["game_second_anniversary_lottery_reward"] = this.OnDrawn
	for button, times in pairs(this.BUTTONS) do FindPart(page, button, "Button").onClick = function() this.Draw(times) end end
end

function this.OnDestroy() Shows["game_second_anniversary_lottery_reward"] = nil end

function this.Awake(page)
	this.page = page
	this.ring = FindPart(page, "ring", "LoopFlash")
	local info = Rivu.Activity.GetInfo("second_anniversary_lottery").data
	this.lights = info.lights
	this.ShowButtons()
	FindPart(page, "left", "Label").text = Str("string_luck_eggs"):gsub("{0}", tostring(info.lights))
	for i, prize in ipairs(info.prizes) do
		FindPart(page, "ring/" .. i .. "/icon", "Image").sprite = ThingPicture(prize.thing)
		FindPart(page, "ring/" .. i .. "/count", "Label").text = ThingCount(prize.thing, prize.count)
	end
end

-- How many lights each of them takes, and what it looks like.
this.BUTTONS = { btnOne = 1, btnFive = 5 }
this.FACES = { btnOne = "button-go-s", btnFive = "button-price-s" }

-- They are grey while the light runs, and without enough lights.
function this.ShowButtons()
	local isUsedUp = not this.isRunning and this.lights < 1
	this.page:Find("tomorrow").active = isUsedUp
	for button, times in pairs(this.BUTTONS) do
		local isOff = this.isRunning or this.lights < times
		this.page:Find(button).active = not isUsedUp
		FindPart(this.page, button, "Image").sprite = isOff and "button-off-s" or this.FACES[button]
		FindPart(this.page, button .. "/text", "Label").grey = isOff
	end
end

function this.Draw(times)
	if this.isRunning then return end
	if this.lights < 1 then return Rivu.MessageTip.ShowText("string_luck_none") end
	if this.lights < times then return Rivu.MessageTip.ShowText((Str("string_luck_few"):gsub("{0}", tostring(times)))) end
	lua.LuckyStrikeDraw(times)
end

function this.SetRunning(isRunning)
	this.isRunning = isRunning
	this.ShowButtons()
end

-- Ticks stay on the prizes of the last draw.
function this.MarkWon(cells)
	for i = 1, 12 do this.page:Find("ring/" .. i .. "/won").active = false end
	for _, cell in ipairs(cells) do this.page:Find("ring/" .. cell + 1 .. "/won").active = true end
end

-- No other page can be opened while the light runs.
function this.OnDrawn(result)
	local won, order = lua.Hold(this.page, result.res_reward), {}
	for i, cell in ipairs(result.res_order) do order[i] = cell end
	this.SetRunning(true)
	lua.TriggerEvent("evt_activity_lock", {})
	this.MarkWon({})
	this.ring:Reset()
	this.ring:Run(order, function()
		this.MarkWon(order)
		this.SetRunning(false)
		lua.TriggerEvent("evt_activity_unlock", {})
		lua.ShowHeld(won)
	end)
end
