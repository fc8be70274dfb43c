/*
 * Carries requests from a socket to the sandbox server and its messages back. OnHear cuts the
 * incoming bytes into requests, decodes them and turns binary frames into the same Json as text,
 * so the server sees one format. On the way out, Say writes listed messages as binary frames and
 * others as text, then compresses and encodes them. A newcomer makes all other guests leave and
 * connects the server's output to this door.
 */
#include "GameDoor.h"

#include <zlib.h>

using namespace std;

namespace Rivu {
namespace {
	// Shots and hits are too many for text: fields one after the other, the most significant byte first.
	constexpr string_view MAGIC = "$fs";
	// These numbers go over the wire as the fourth byte of a frame, so the order must stay as it
	// is.
	enum Kind : uint8_t { FIRE_VERIFY = 1, FIRE_RESPONSE, FIRE_BROADCAST, CATCH_VERIFY, CATCH_SUCCESS, CATCH_FAILED };

	class Reader {
	public:
		explicit Reader(string_view bytes) : left(bytes) {}
		int64_t Take(size_t size)
		{
			// Checked before each field, so a short frame ends in a ParseError and not in a wrong
			// value.
			if(left.size() < size)
				throw ParseError("a binary frame is cut short");
			uint64_t value = 0;
			// The cast to uint8_t matters where char is signed: a byte of 0x80 or more would
			// otherwise set all higher bits of the value.
			for(char c : left.substr(0, size))
				value = value << 8 | uint8_t(c);
			left.remove_prefix(size);
			return int64_t(value);
		}
		float Float() { return bit_cast<float>(uint32_t(Take(4))); }

	private:
		string_view left;
	};

	// A request like those in text.
	Json ReadFast(string_view frame)
	{
		Reader in(frame.substr(MAGIC.size()));
		int64_t kind = in.Take(1);
		// Values in braces are evaluated from left to right, so the fields are taken in the order
		// of the bytes.
		Json params{{"userId", in.Take(8)}, {"tableId", in.Take(8)}, {"seatId", in.Take(1)}};
		if(kind == FIRE_VERIFY) {
			params.Set("weaponId", in.Take(2));
			params.Set("x", in.Float());
			params.Set("y", in.Float());
			params.Set("bulletId", in.Take(1));
			return {{"cmd", "fire_verify"}, {"params", params}};
		}
		if(kind != CATCH_VERIFY)
			throw ParseError("a binary frame of kind " + to_string(kind));
		params.Set("bulletId", in.Take(1));
		params.Set("weaponId", in.Take(2));
		params.Set("fishId", in.Take(2));
		params.Set("dirx", in.Float());
		params.Set("diry", in.Float());
		return {{"cmd", "catch_verify"}, {"params", params}};
	}

	// The fields that a message has when it goes out in bytes: their sizes, 0 for a fraction.
	struct Layout { const char *cmd; Kind kind; vector<pair<const char *, int>> fields; };
	// The order of the fields is their order in the frame. A catch_failed takes 8 bytes: 3 for
	// MAGIC, 1 for the kind, then 1, 2 and 1.
	const Layout LAYOUTS[] = {
		{"fire_response", FIRE_RESPONSE, {{"bulletId", 1}, {"weaponId", 2}, {"reason", 1}, {"gold", 8}, {"totalGold", 8}}},
		{"fire_broadcast", FIRE_BROADCAST, {{"seatId", 1}, {"bulletId", 1}, {"weaponId", 2}, {"x", 0}, {"y", 0}, {"gold", 8}}},
		{"catch_success", CATCH_SUCCESS, {{"seatId", 1}, {"bulletId", 1}, {"weaponId", 2}, {"fishId", 2}, {"dirx", 0}, {"diry", 0}}},
		{"catch_failed", CATCH_FAILED, {{"bulletId", 1}, {"fishId", 2}, {"reason", 1}}},
	};

	// Higher bits that do not fit the size are dropped. 0x1234 in 2 bytes gives 0x12, then 0x34.
	void Put(Text &to, int64_t value, int size)
	{
		for(int shift = size * 8 - 8; shift >= 0; shift -= 8)
			to += char(value >> shift);
	}

	Text Write(const Json &message)
	{
		Text cmd = message.At("cmd").ToText();
		const Layout *layout = ranges::find(LAYOUTS, cmd, &Layout::cmd);
		// Messages without a layout go out as text.
		if(layout == end(LAYOUTS))
			return message.Dump();
		Text frame(MAGIC);
		Put(frame, layout->kind, 1);
		for(auto [name, size] : layout->fields)
			if(size)
				Put(frame, message.At(name).As<int64_t>(), size);
			else
				Put(frame, bit_cast<int32_t>(message.At(name).As<float>()), 4);
		// The items vary in number, so a count in one byte comes first, then 6 bytes for each
		// item.
		if(layout->kind == CATCH_SUCCESS) {
			Put(frame, message.At("items").Size(), 1);
			for(const Json &item : message.At("items").Items()) {
				Put(frame, item.At("itemId").As<int64_t>(), 2);
				Put(frame, item.At("count").As<int64_t>(), 4);
			}
		}
		return frame;
	}
}

GameDoor::GameDoor(Obj<Sandbox> server, int port) : Door(port), server(std::move(server)) {}

void GameDoor::Update()
{
	Door::Update();
	server->Update();
}

// The first word is the seed of all that follows.
void GameDoor::OnCome(Guest &guest)
{
	for(Guest &other : guests)
		other.isLeaving = &other != &guest;
	server->mouth = [this](Json message) { Say(message); };
	coder.seed = 0x04d2;
	if(!isSilent)
		guest.waiting = "04d2";
}

void GameDoor::OnHear(Guest &guest)
{
	// One read may bring several requests or only part of one. An incomplete request stays in the
	// buffer until the rest arrives.
	while(guest.heard.size() >= NetCoder::HEADER) {
		size_t size = NetCoder::DecodeNumber(guest.heard.data());
		if(guest.heard.size() < NetCoder::HEADER + size)
			return;
		Text request = guest.heard.substr(NetCoder::HEADER, size);
		guest.heard.erase(0, NetCoder::HEADER + size);
		coder.XorCoding(request);
		Json json = request.starts_with(MAGIC) ? ReadFast(request) : Json::ParseObject(request);
		// Requests of a leaving guest, or during silence, are still taken out of the buffer but
		// have no effect.
		if(guest.isLeaving || isSilent)
			continue;
		if(json.At("cmd").ToText() == "heart_beat")
			guest.waiting += "0000";
		else
			server->OnRequest(json);
	}
}

void GameDoor::Say(const Json &message)
{
	Text text = Write(message);
	if(guests.empty() || isSilent)
		return;
	// The limit applies to the size before compression.
	if(text.size() > NetCoder::MAX_MESSAGE)
		throw RangeError("a message of " + to_string(text.size()) + " bytes: " + text.substr(0, 60));
	// compressBound gives the largest size the result can have. compress then sets size to the
	// real one, and only that many bytes are encoded.
	uLongf size = compressBound(uLong(text.size()));
	Text packed(size, 0);
	compress(reinterpret_cast<Bytef *>(packed.data()), &size, reinterpret_cast<const Bytef *>(text.data()), uLong(text.size()));
	coder.Encode(guests.back().waiting, string_view(packed).substr(0, size));
}
}
