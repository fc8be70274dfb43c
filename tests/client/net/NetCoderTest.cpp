/*
 * Checks the coder in both directions against bytes and JSON written out by hand, then the reader
 * that cuts a stream into frames, and last the whole incoming path with damaged input. A frame is
 * four hex digits for the length and a scrambled payload. Scrambling twice with the same seed and
 * length restores the payload, which the tests use to look inside. Payloads for the client are
 * compressed as well; those from the client are not.
 */
#include "client/net/NetCoder.h"

#include "Incoming.h"
#include "client/core/CannonLevel.h"
#include "client/net/FrameReader.h"

using namespace std;
using namespace Rivu;

namespace {
Text Hex(string_view bytes)
{
	Text digits;
	for(char c : bytes) {
		// The high half of the byte comes first. The cast keeps bytes above 127 from turning
		// negative before the shift.
		for(int shift : {4, 0})
			digits += "0123456789abcdef"[uint8_t(c) >> shift & 15];
	}
	return digits;
}
}

// Worked out with pencil and paper: a start state of 1 gives 8, 131, 243, 190.
TEST(NetCoder, ScramblesByTheSeedAndTheLength)
{
	NetCoder coder;
	// The length is added to the seed, so 1 - 4 wraps around and the four bytes of "abcd" bring
	// the state back to 1. The first byte is then 'a' ^ 8 = 0x61 ^ 0x08 = 0x69.
	coder.seed = uint32_t(1 - 4);
	Text frame = "before";
	coder.Encode(frame, "abcd");
	EXPECT_EQ(Hex(frame.substr(6)),
		"30303034"
		"69e190da");
	// The 10 bytes skipped are "before" and the length "0004". The rest must be exactly the
	// payload, because its length is part of the state.
	coder.XorCodeing(span(frame).subspan(10));
	EXPECT_EQ(frame.substr(10), "abcd");

	// Letters beyond f count on, and other characters count as 0. For "zzzz" each digit is 35,
	// which makes 35 * 4369 = 152915, and 16 bits keep 21843 of it.
	for(auto [digits, number] : {pair("001f", 31), {"001F", 31}, {"0000", 0}, {"-0 1", 1}, {"000g", 16}, {"zzzz", 21843}, {"ffff", 65535}})
		EXPECT_EQ(NetCoder::DecodeNumber(digits), number) << digits;
	EXPECT_THROW(coder.Encode(frame, Text(65536, ' ')), RangeError);
	EXPECT_EQ(frame.size(), 14) << "what is refused leaves nothing behind";
}

TEST(NetCoder, WritesShotsAndHitsInBytes)
{
	NetCoder coder;
	coder.seed = 0x04d2;
	Text fire, hit;
	// Fields keep only their low bytes: seat 257 becomes 1, bullet 300 becomes 44, and the 65536
	// on top of the weapon vanishes.
	coder.EncodeFireVerify(fire, 10001, 0x0102030405060708,
		{.seatId = 257, .weaponId = 65536 + CannonLevel::FIRST, .aim = {0.5f, -0.25f}, .bulletId = 300});
	coder.EncodeCatchVerify(hit, 10001, 3,
		{.seatId = 2, .bulletId = 44, .weaponId = CannonLevel::FIRST, .fishId = 65536 + 7, .dir = {1, -1}});
	// The lengths are 32 and 34: the hit has no more than the shot except a fish number of two
	// bytes.
	EXPECT_EQ(fire.substr(0, 4) + hit.substr(0, 4), "00200022");

	// A copy is unscrambled here, since DecodeFromClient below needs the frame as it was sent.
	Text scrambled = fire.substr(4);
	coder.XorCodeing(scrambled);
	EXPECT_EQ(Hex(scrambled),
		"24667301"
		"0000000000002711"
		"0102030405060708"
		"01"
		"0835"
		"3f000000"
		"be800000"
		"2c");

	EXPECT_EQ(coder.DecodeFromClient(span(fire).subspan(4)).Dump(),
		R"({"cmd":"fire_verify","params":{"userId":10001,"tableId":72623859790382856,"seatId":1,"weaponId":2101,)"
		R"("x":0.5,"y":-0.25,"bulletId":44}})");
	EXPECT_EQ(coder.DecodeFromClient(span(hit).subspan(4)).Dump(),
		R"({"cmd":"catch_verify","params":{"userId":10001,"tableId":3,"seatId":2,"bulletId":44,)"
		R"("weaponId":2101,"fishId":7,"dirx":1.0,"diry":-1.0}})");
}

TEST(NetCoder, ReadsTheServersBytes)
{
	// Byte strings that contain zeros need the suffix s, or they would end at the first zero.
	// Numbers have their high byte first: \x08\x35 is 2101.
	struct {
		const char *what;
		Text bytes;
		const char *json;
	} cases[] = {
		{"response",
			"$fs\x02\x07\x08\x35\x01"
			"\xff\xff\xff\xff\xff\xff\xff\xfe"
			"\0\0\0\x01\0\0\0\0"s,
			R"({"cmd":"fire_response","bulletId":7,"weaponId":2101,"reason":1,"gold":-2,"totalGold":4294967296})"},
		{"broadcast",
			"$fs\x03\x03\x07\x08\x35"
			"\x3f\0\0\0"
			"\xbe\x80\0\0"
			"\0\0\0\0\0\0\0\x09"s,
			R"({"cmd":"fire_broadcast","seatId":3,"bulletId":7,"weaponId":2101,"x":0.5,"y":-0.25,"gold":9})"},
		{"catch",
			"$fs\x05\x03\x07\x08\x35\x01\x02"
			"\x3f\x80\0\0"
			"\0\0\0\0"
			"\x02"
			"\0\x01\0\0\x03\xe8"
			"\x0c\x1d\x80\0\0\0"s,
			R"({"cmd":"catch_success","seatId":3,"bulletId":7,"weaponId":2101,"fishId":258,"dirx":1.0,"diry":0.0,)"
			R"("items":[{"itemId":1,"count":1000},{"itemId":3101,"count":-2147483648}]})"},
		{"catch of nothing",
			"$fs\x05\x03\x07\x08\x35\x01\x02"
			"\x3f\x80\0\0"
			"\0\0\0\0"
			"\0"s,
			R"({"cmd":"catch_success","seatId":3,"bulletId":7,"weaponId":2101,"fishId":258,"dirx":1.0,"diry":0.0,"items":[]})"},
		{"no catch", "$fs\x06\x07\x01\x02\x03", R"({"cmd":"catch_failed","bulletId":7,"fishId":258,"reason":3})"},
	};

	for(const auto &[what, bytes, json] : cases) {
		Text payload = Deflated(bytes);
		EXPECT_EQ(Decoded(payload)->Dump(), json) << what;
		// The sandbox's encoder produces the same.
		NetCoder coder;
		Text frame;
		coder.EncodeForClient(frame, Json::Parse(json));
		coder.XorCodeing(span(frame).subspan(4));
		EXPECT_EQ(Hex(frame.substr(4)), Hex(payload)) << what;
		// Without its last byte each message is too short for its own fields and must be refused,
		// not filled up.
		EXPECT_THROW(Decoded(Deflated(bytes.substr(0, bytes.size() - 1))), ParseError) << what << ", cut short";
	}

	// An unknown kind gives no message and no error, while a payload that ends before its kind is
	// an error.
	EXPECT_FALSE(Decoded(Deflated("$fs\x04" + Text(40, 'x')))) << "the client's own kinds mean nothing here";
	EXPECT_FALSE(Decoded(Deflated("$fs\xff")));
	EXPECT_THROW(Decoded(Deflated("$fs")), ParseError);
}

TEST(NetCoder, RefusesWhatIsNoMessage)
{
	// The frame of the text takes 8 characters, so this message has exactly the largest size
	// allowed. One more space, below, is too much.
	Text largest = R"({"t":")" + Text(NetCoder::MAX_MESSAGE - 8, 'x') + R"("})";
	EXPECT_EQ(Decoded(Deflated(largest) + "rest")->Dump(), largest);
	for(const Text &payload : {Text("no zlib at all"), Deflated(largest + " "), Deflated("[1]"), Deflated(""), Deflated("{}").substr(0, 6),
			Deflated(Text(5000, '['))})
		EXPECT_THROW(Decoded(payload), ParseError);
	// The next message is read as usual.
	EXPECT_EQ(Decoded(Deflated("{}"))->Dump(), "{}");
}

TEST(FrameReader, CutsAStreamAtAnyDivision)
{
	// ffff is the largest length that four digits can tell.
	const Text longest = "ffff" + Text(65535, 'z');
	const Text firstSeed = "04d2", emptyFrame = "0000";
	Text stream = firstSeed + emptyFrame + "0003abc" + longest + "0001x" + longest + emptyFrame;

	// The pieces range from single bytes, which split the seed and every length, to one that holds
	// the whole stream.
	for(size_t piece : {1, 2, 3, 5, 4096, 65536, 1 << 20}) {
		FrameReader frames;
		Text heard;
		bool isSeeded = false;
		string_view left = stream;

		while(!left.empty()) {
			frames.Add(left.substr(0, piece));
			left.remove_prefix(min(piece, left.size()));

			if(!isSeeded) {
				if(optional<uint16_t> seed = frames.TakeSeed()) {
					isSeeded = true;
					heard += to_string(*seed);
				}
			}

			// One piece may complete several frames, so they are taken until none is left.
			while(isSeeded) {
				if(optional<span<char>> payload = frames.TakeFrame())
					heard += " " + (payload->size() < 9 ? Text(payload->begin(), payload->end()) : to_string(payload->size()));
				else
					break;
			}
		}

		// 04d2 is 1234. An empty frame adds only its space, hence the two spaces in a row and the
		// one at the end.
		EXPECT_EQ(heard, "1234  abc 65535 x 65535 ") << piece;
		EXPECT_EQ(frames.Available(), 0);
	}
}

// Does the same as the fuzzer, for as long as a test may take, and starts from valid messages.
TEST(Incoming, SurvivesDamagedMessages)
{
	// The first byte chooses the path in ReadIncoming. The texts contain no zero bytes, since a
	// plain literal would end there.
	const Text seeds[] = {
		"\x01"
		R"({"cmd":"user_info","result":{"userId":10001,"udata":{"name":"Player1","chip":1000000,"vipInfo":{"level":1},"memberInfo":{}}}})",
		"\x01"
		R"({"cmd":"table_info","result":{"roomId":28001,"tableId":5,"players":[{"userId":1,"seatId":2,"chip":5}],)"
		R"("groups":[{"grpId":"a","enT":1.5,"died":[1,2]}]}})",
		"\x01$fs\x05\x03\x07\x08\x35\x01\x02\x3f\x80\x01\x01\x01\x01\x01\x01\x02"
		"\x01\x01\x01\x01\x03\xe8"
		"\x0c\x1d\x80\x01\x01\x01",
		"\x02"
		"0000"
		"0003abc"
		"ffff",
	};

	mt19937 random(7);
	auto end = chrono::steady_clock::now() + 1s;
	int rounds = 0;
	while(chrono::steady_clock::now() < end) {
		Text input = seeds[random() % size(seeds)];

		for(auto changes = random() % 6; changes > 0; --changes) {
			// Position 0 is spared so that the path stays the same. This needs at least two
			// characters, which the refill at the end of the loop provides.
			size_t at = 1 + random() % (input.size() - 1);
			switch(random() % 4) {
				case 0: input[at] = char(random()); break;
				case 1: input.erase(at, random() % 9); break;
				case 2: input.insert(at, input.substr(random() % input.size(), random() % 30)); break;
				default: input.insert(at, Text(R"(null,-1,1e999,"",{},[],true,99999999999)"), random() % 30, 1 + random() % 9);
			}

			if(input.size() < 2)
				input += "{}";
		}

		ReadIncoming(input);
		++rounds;
	}

	// A run that got through hardly any input would prove nothing.
	EXPECT_GT(rounds, 20);
}
