-- The board of notices. Each has a picture, or wings and a cannon to look at, and leads to what it tells of.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

function this.OnStart(board)
	this.board = board
	this.clicks = FindPart(board, "list", "NoticeItemClick")
	lua.ListenMessage("game_flap_your_face", this.OnList)
	Rivu.NetSender.SendFishMsg("game", "flap_your_face", { "isPopup", false })
end

function this.OnDestroy() lua.IgnoreMessage("game_flap_your_face", this.OnList) end

function this.OnList(text)
	this.notices = ReadJson(text).result.notice_list
	for i = 1, 6 do
		local item, notice = this.board:Find("list/" .. i), this.notices[i]
		item.active = notice ~= nil
		if notice then
			FindPart(item, "text", "Label").text = Str(notice.title)
			item:Find("dot").active = not this.clicks:CheckTodayNoticePoint(tostring(i))
			SetClick(item, "", function() this.Show(i) end)
		end
	end
	if #this.notices > 0 then this.Show(1) end
end

function this.Show(i)
	local notice, page = this.notices[i], this.board:Find("page")
	this.clicks:SelectItem(tostring(i))
	this.board:Find("list/" .. i .. "/dot").active = false
	FindPart(page, "title", "Label").text = Str(notice.title)
	FindPart(page, "text", "Label").text = Str(notice.text):gsub("{0}", tostring(Rivu.Me.userId))

	local picture, show = page:Find("picture"), page:Find("show")
	picture.active = notice.picture ~= nil
	if notice.picture then this.clicks:SetWWWImage(picture, notice.picture) end
	show.active = false
	if notice.wing then
		local parts = FindPart(show, "", "NoticeLoadWing")
		parts.wingID, parts.cannonAB_name = notice.wing, notice.cannon or ""
		show.active = true
	end

	local button = FindPart(page, "btnGo", "Button")
	page:Find("btnGo").active = notice.target ~= nil or notice.copies ~= nil
	FindPart(page, "btnGo/text", "Label").text = Str(notice.copies and "string_notice_copy" or "string_notice_go")
	button.onClick = nil
	button.onClick = function()
		if notice.copies then this.clicks:JumpToCopy(tostring(Rivu.Me.userId))
		elseif notice.target == "toKefu" then this.clicks:JumpToVip()
		else
			Rivu.WingView.wanted = tonumber(notice.wing) or 0
			this.clicks:JumpTo(notice.target)
		end
	end
end
