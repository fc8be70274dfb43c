-- The festival's tasks: each earns cookies.
local lua, Str = Rivu.LuaUtils, Rivu.Config.Str

-- With every new list of what runs.
function this.Awake(page)
	local info = Rivu.Activity.GetInfo("theme_task").data
	FindPart(page, "cookies/text", "Label").text = tostring(info.cookies)
	for i, task in ipairs(info.list) do this.ShowTask(page:Find("list/" .. i), task) end
end

function this.ShowTask(row, task)
	local isDone = task.done >= task.target
	row.active = true
	FindPart(row, "art/icon", "Image").sprite = task.icon
	FindPart(row, "name", "Label").text = Str(task.name):gsub("{0}", tostring(task.target))
	FindPart(row, "process/fill", "Image").fillAmount = task.done / task.target
	FindPart(row, "process/text", "Label").text = task.done .. " / " .. task.target
	-- What it pays stands where the button will be.
	for _, place in ipairs { "pay", "alone" } do
		FindPart(row, place .. "/text", "Label").text = "x" .. task.cookies
		row:Find(place).active = (place == "pay") == isDone
	end
	row:Find("taken").active = task.taken
	row:Find("button").active = isDone and not task.taken
	SetClick(row, "button", function() lua.ThemeGet(task.id) end)
end
