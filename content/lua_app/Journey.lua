-- The treasure island: a die leads along the path. Cards turn over where something lies, arrows lead to another place, and flags pay for the
-- way that leads to them.
local lua, A, Data = Rivu.LuaUtils, Rivu.GAction, Rivu.MonopolyData
-- In the unit in which math.atan answers.
local DEGREES = 57.3

local function Play(sound) Rivu.Audio.PlayEffect(sound, false, nil) end

local function Has(list, number)
	for _, one in ipairs(list) do
		if one == number then return true end
	end
	return false
end

-- The game tells what the page has not shown when it goes.
function this.OnStart(page)
	this.page, this.piece, Data.page = page, page:Find("path/piece"), page
	lua.ListenMessage("game_monopoly_map", this.OnMap)
	lua.ListenEvent("evt_monopoly_spin_end", this.OnMove)
	lua.ListenEvent("monopoly_notify_daily_reward", this.OnTask)
	lua.ListenEvent("monopoly_get_daily_reward", this.OnTask)
	FindPart(page, "btnThrow", "Button").onClick = this.OnThrow
	FindPart(page, "task/btn", "Button").onClick = function() Rivu.NetSender.SendFishMsg("game", OnceOnly "monopoly_task_get", {}) end
	this.Ask()
end

function this.OnDestroy()
	lua.IgnoreMessage("game_monopoly_map", this.OnMap)
	lua.IgnoreEvent("evt_monopoly_spin_end", this.OnMove)
	lua.IgnoreEvent("monopoly_notify_daily_reward", this.OnTask)
	lua.IgnoreEvent("monopoly_get_daily_reward", this.OnTask)
end

function this.Ask() Rivu.NetSender.SendFishMsg("game", "monopoly_map", {}) end
function this.Place(cell) return this.page:Find("path/" .. cell + 1) end

function this.OnMap(text)
	local map = ReadJson(text).result
	if map.code ~= 0 or this.isMoving then return end
	this.map = map
	for cell = 0, map.maps["10003"] do
		local place, to = this.Place(cell), map.maps["10004"][tostring(cell)]
		place:Find("flag").active = Has(map.maps["10001"], cell)
		place:Find("arrow").active = to ~= nil
		if to then
			local here, there = place.localPos, this.Place(to).localPos
			place:Find("arrow/way").localEuler = Vec(0, 0, math.atan(there.y - here.y, there.x - here.x) * DEGREES - 90)
		end
		place:Find("card").active = Has(map.maps["10002"], cell)
		place:Find("card/front").active = false
	end
	-- Flags that were reached stand open.
	for i, cell in ipairs(map.maps["10001"]) do
		FindPart(this.Place(cell), "flag", "Image").sprite = i < map.maps.mission_id and "chest-open" or "season-chest-1"
	end
	this.piece.localPos = this.Place(map.pos).localPos
	FindPart(this.page, "flag/text", "Label").text = lua.MoneyFormat(map.mission_prize_summary[map.maps.mission_id][1].count, 9)
	this.ShowDice(map.lottery_count)
end

function this.ShowDice(count)
	this.dice = count
	FindPart(this.page, "btnThrow/count/text", "Label").text = "x" .. count
	FindPart(this.page, "btnThrow", "Image").grey = count < 1
end

-- Until the piece stands still, nobody presses in vain.
function this.SetFree(isFree) FindPart(this.page, "btnThrow", "Button").interactable = isFree end

function this.OnThrow()
	if this.isMoving or not this.map then return end
	if this.dice < 1 then return Rivu.MessageTip.Inst():Show(Rivu.Config.Str("string_journey_empty"), 2) end
	Rivu.NetSender.SendFishMsg("game", OnceOnly "monopoly_move", {})
end

function this.OnMove(args)
	local move, won = args[1], args[2]
	if move.code ~= 0 then return this.Ask() end
	this.isMoving = true
	this.SetFree(false)
	this.ShowDice(move.lottery_count)
	local die, way = FindPart(this.page, "die", "Die"), {}
	for face = 1, 6 do
		way[#way + 1] = function() die:ShowFace(face * 5 % 6 + 1) end
		way[#way + 1] = A.DelayTime(0.07)
	end
	way[#way + 1] = function() die:ShowFace(move.spinNum) end
	way[#way + 1] = A.DelayTime(0.2)
	local from = this.piece.localPos
	for i, cell in ipairs(move.move_list) do
		local to = this.Place(cell).localPos
		-- An arrow leads further, and its jump takes longer.
		local time = math.max(0.09, (math.abs(to.x - from.x) + math.abs(to.y - from.y)) / 1000)
		way[#way + 1] = A.Ease(A.MoveTo(time, Vec((from.x + to.x) / 2, math.max(from.y, to.y) + 26, 0)), Rivu.EaseType.QuadOut)
		way[#way + 1] = A.Ease(A.MoveTo(time, to), Rivu.EaseType.QuadIn)
		way[#way + 1] = function() this.Land(cell, move.move_rewards[i]) end
		from = to
	end
	-- The new board waits until a card has turned over.
	way[#way + 1] = A.DelayTime(this.HasCard(move.move_rewards[#move.move_list]) and 1.1 or 0.6)
	way[#way + 1] = function()
		this.isMoving = false
		this.SetFree(true)
		if won then lua.ShowHeld(won) end
		this.Ask()
	end
	A.Run(this.piece, A.Sequence(way))
end

function this.HasCard(step)
	local FLAG = 2
	for _, prize in ipairs(step) do
		if prize.type ~= FLAG then return true end
	end
	return false
end

-- A card turns over; what lies there is told at the end.
function this.Land(cell, step)
	Play("activity_ballinkoheat_bounce_se")
	if this.HasCard(step) then this.Open(this.Place(cell)) end
end

function this.Open(place)
	FindPart(place, "card", "FlipCard"):FlipToFront()
	FindPart(place, "sparks", "LuckyCardParticle"):Show()
	Play("activity_ballinkoheat_reward_mid")
end

function this.OnTask()
	local done, target = math.min(Data.dailyRewardDayUseCount, Data.dailyRewardTotalCount), Data.dailyRewardTotalCount
	local isReady = done >= target and not Data.alreadyGet
	FindPart(this.page, "task/bar/fill", "Image").fillAmount = done / target
	FindPart(this.page, "task/bar/text", "Label").text = done .. "/" .. target
	FindPart(this.page, "task/prize", "Label").text = lua.MoneyFormat(Data.dailyRewardItem.itemCount, 9)
	this.page:Find("task/prize").active = not isReady and not Data.alreadyGet
	this.page:Find("task/taken").active = Data.alreadyGet
	this.page:Find("task/btn").active = isReady
end
