-- Numbers and texts as bytes. Patterns are those of string.pack, and "A" stands for a letter count before a text.
local struct = {}

function struct.pack(pattern, ...) return string.pack(pattern:gsub("A", "s"), ...) end
function struct.unpack(pattern, bytes, from) return string.unpack(pattern:gsub("A", "s"), bytes, from) end
function struct.size(pattern) return string.packsize(pattern) end

return struct
