-- Fields with numbers, each with its kind before it, and numbers that take as many bytes as they need.
local pb = { VARINT = 0, FIXED64 = 1, BYTES = 2, FIXED32 = 5 }

function pb.varint(number)
	local bytes = {}
	repeat
		local low = number & 0x7F
		number = number >> 7
		bytes[#bytes + 1] = string.char(number ~= 0 and low | 0x80 or low)
	until number == 0
	return table.concat(bytes)
end

-- The number, and where the bytes go on.
function pb.read_varint(bytes, at)
	local number, shift = 0, 0
	while true do
		local byte = assert(bytes:byte(at), "the bytes end within a number")
		assert(shift < 64, "a number of more than 64 bits")
		number = number | (byte & 0x7F) << shift
		at, shift = at + 1, shift + 7
		if byte < 0x80 then return number, at end
	end
end

-- Small below zero, too.
function pb.zigzag(number) return number << 1 ~ number >> 63 * (number < 0 and 1 or 0) end
function pb.read_zigzag(number) return number >> 1 ~ -(number & 1) end

function pb.field(number, kind, value)
	local head = pb.varint(number << 3 | kind)
	if kind == pb.VARINT then return head .. pb.varint(value) end
	if kind == pb.BYTES then return head .. pb.varint(#value) .. value end
	return head .. string.pack(kind == pb.FIXED64 and "<i8" or "<i4", value)
end

-- All fields in order: { { number, kind, value }, ... }
function pb.read(bytes)
	local fields, at = {}, 1
	while at <= #bytes do
		local head, value
		head, at = pb.read_varint(bytes, at)
		local kind = head & 7
		if kind == pb.VARINT then
			value, at = pb.read_varint(bytes, at)
		elseif kind == pb.BYTES then
			local size
			size, at = pb.read_varint(bytes, at)
			assert(size >= 0 and size <= #bytes - at + 1, "the bytes end within a field")
			value, at = bytes:sub(at, at + size - 1), at + size
		else
			assert(kind == pb.FIXED64 or kind == pb.FIXED32, "a field of an unknown kind")
			value, at = string.unpack(kind == pb.FIXED64 and "<i8" or "<i4", bytes, at)
		end
		fields[#fields + 1] = { head >> 3, kind, value }
	end
	return fields
end

return pb
