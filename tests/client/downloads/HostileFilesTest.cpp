// Each kind of file that a release can hold, made to do as much harm as it can.
#include "FileBytes.h"
#include "client/session/ContentLoader.h"
#include "engine/core/Encodings.h"
#include "engine/core/Random.h"
#include "engine/render/PictureReader.h"
#include "engine/system/Files.h"
#include "tests/stage/VorbisWriter.h"
#include "tests/trials/HostileRelease.h"

#include <webp/encode.h>
#include <zlib.h>

using namespace std;
using namespace Rivu;

namespace {
// A sound with plain samples. The defaults make a well-formed file of 4000 samples, an eighth of a
// second; the bad files change one field or a few.
struct Wav {
	uint16_t format = 1, channels = 1;
	uint32_t rate = 32'000;
	uint16_t bits = 16;
	Text samples = Text(8000, '\1');
	// The false size in the header, if any.
	optional<uint32_t> promisedBytes = {};

	Text Bytes() const
	{
		// One channel of 16 bits makes 2 bytes. Without channels, or with 4 bits (4 / 8), it is 0,
		// by which a reader must not divide.
		const auto frameBytes = uint16_t(channels * bits / 8);
		const Text head = Little(format) + Little(channels) + Little(rate) + Little(rate * frameBytes) + Little(frameBytes) + Little(bits);
		const uint32_t size = promisedBytes.value_or(uint32_t(samples.size()));
		// The first size counts what follows it: 4 bytes for WAVE, 24 for the format and 8 for the
		// head of the data are 36. With 0xFFFFFFF0 promised bytes the sum wraps around to 20.
		return "RIFF" + Little(size + 36) + "WAVEfmt " + Little(uint32_t(head.size())) + head + "data" + Little(size) + samples;
	}
};

// A second of a quiet sine tone, written as real Vorbis, so that files cut or joined from it are
// right up to the damage.
Text Ogg(int channels = 1)
{
	constexpr int RATE = 8000;
	VorbisWriter writer(channels, RATE);
	vector<float> second(RATE);
	for(size_t i = 0; i < second.size(); ++i)
		second[i] = 0.3f * sin(float(i) * 0.1f);
	writer.Write(second);
	return writer.Finish();
}

// Damaged pages are skipped, unless their checksum fits.
Text MendOggSums(Text bytes)
{
	constexpr size_t HEAD_BYTES = 27;
	for(size_t at = 0; (at = bytes.find("OggS", at)) != Text::npos && at + HEAD_BYTES < bytes.size();) {
		// The last byte of the fixed head tells how many size bytes follow it; the page's body
		// begins behind them.
		const size_t parts = uint8_t(bytes[at + HEAD_BYTES - 1]);
		const size_t body = at + HEAD_BYTES + parts;
		// A flipped bit can make a page reach beyond the file. Mending stops there, and the rest
		// keeps its old sums.
		if(body > bytes.size())
			break;
		// The body is as long as the sum of those bytes. They are read without a sign, or else 200
		// would count as -56.
		const long bodyBytes = accumulate(&bytes[at + HEAD_BYTES], &bytes[at + HEAD_BYTES] + parts, 0L,
			[](long sum, char part) { return sum + uint8_t(part); });
		if(body + size_t(bodyBytes) > bytes.size())
			break;

		auto *begin = reinterpret_cast<unsigned char *>(bytes.data());
		ogg_page page{begin + at, long(HEAD_BYTES + parts), begin + body, bodyBytes};
		ogg_page_checksum_set(&page);
		// The search goes on at least 27 bytes further, so the loop comes to an end.
		at = body;
	}
	return bytes;
}

Text WebP(int width, int height)
{
	vector<uint32_t> pixels(size_t(width) * size_t(height));
	// The red value grows by one every 64 pixels and starts again after 255, so the picture isn't
	// a single colour.
	for(size_t i = 0; i < pixels.size(); ++i)
		pixels[i] = 0xFF00FF00 | uint32_t(i / 64 & 0xFF);
	uint8_t *bytes = nullptr;
	const size_t size = WebPEncodeLosslessRGBA(reinterpret_cast<const uint8_t *>(pixels.data()), width, height, width * 4, &bytes);
	const Text picture(reinterpret_cast<char *>(bytes), size);
	// The encoder allocated these bytes, so they go back to its library once they are copied.
	WebPFree(bytes);
	return picture;
}

// The head of a picture, without its pixels.
Text WebPHead(uint32_t width, uint32_t height)
{
	// Width and height are stored less one, in 14 bits each, so 16384 is the greatest side that
	// fits. The 13 bytes of the picture are padded to 14, which makes 4 + 8 + 14 = 26 for the
	// outer size.
	return "RIFF" + Little(uint32_t(26)) + "WEBPVP8L" + Little(uint32_t(13)) + '\x2F' + Little((width - 1) | (height - 1) << 14) +
		Text(9, 0);
}

Text PngChunk(const Text &kind, const Text &data)
{
	// The checksum covers the kind and the data, but not the length before them.
	const Text body = kind + data;
	return Big(uint32_t(data.size())) + body + Big(uint32_t(crc32(0, reinterpret_cast<const Bytef *>(body.data()), uInt(body.size()))));
}

// A picture in which each pixel takes a bit.
Text Png(const Text &head, const Text &packed)
{
	return "\x89PNG\r\n\x1A\n" + PngChunk("IHDR", head) + PngChunk("IDAT", packed) + PngChunk("IEND", "");
}

// After the sides come a depth of one bit and zeros for grey, the usual packing and filters, and
// no interlacing.
Text PngHead(uint32_t side) { return Big(side) + Big(side) + Text("\1\0\0\0\0", 5); }

// Black pixels, packed a thousandfold.
Text PackedRows(uint32_t side)
{
	// A row is a filter byte and eight pixels to the byte. For a side of 60'000 that is 7501
	// bytes, or 450 MB for the picture, so rows are packed one by one.
	const Text row(side / 8 + 1, 0);
	Text packed, part(1 << 16, 0);
	z_stream stream{};
	deflateInit(&stream, Z_BEST_COMPRESSION);

	for(uint32_t y = 0; y < side; ++y) {
		stream.next_in = reinterpret_cast<Bytef *>(const_cast<char *>(row.data()));
		stream.avail_in = uInt(row.size());
		// A full output buffer means that more may be waiting, so deflate is called again until
		// some room is left.
		do {
			stream.next_out = reinterpret_cast<Bytef *>(part.data());
			stream.avail_out = uInt(part.size());
			deflate(&stream, y + 1 == side ? Z_FINISH : Z_NO_FLUSH);
			packed.append(part, 0, part.size() - stream.avail_out);
		} while(!stream.avail_out);
	}

	deflateEnd(&stream);
	return packed;
}

Text BlackPng(uint32_t side) { return Png(PngHead(side), PackedRows(side)); }

// The groups' effects add up: ninety that each scale by 9999 make about 10 to the power of 360,
// more than a double can hold.
Text Nested(const Text &tag, int depth) { return Repeated("<g " + tag + ">", depth) + SQUARE + Repeated("</g>", depth); }

// Ten copies of ten copies ..
Text CopiesOfCopies()
{
	constexpr int DEPTH = 9, COPIES = 10;
	Text all = R"(<g id="c0">)" + SQUARE + "</g>";
	// Each group shows the one before it ten times: c1 has 10 squares, c2 has 100, and c9 a
	// billion, from a short text.
	for(int i = 0; i < DEPTH; ++i)
		all += "<g id=\"c" + to_string(i + 1) + "\">" + Repeated("<use xlink:href=\"#c" + to_string(i) + "\"/>", COPIES) + "</g>";
	return "<defs>" + all + "</defs><use xlink:href=\"#c9\"/>";
}

// Masks, each of which is seen through the one before it.
Text MasksOfMasks()
{
	constexpr int DEPTH = 100;
	Text all;
	for(int i = 0; i < DEPTH; ++i) {
		// The first mask stands alone. Drawing m99 needs m98, and so on, down through a hundred
		// masks.
		all += "<mask id=\"m" + to_string(i) + "\"><rect width=\"900\" height=\"900\" fill=\"white\"" +
			(i ? " mask=\"url(#m" + to_string(i - 1) + ")\"" : "") + "/></mask>";
	}
	return "<defs>" + all + "</defs><rect width=\"900\" height=\"900\" mask=\"url(#m99)\"/>";
}

Text Zigzag(int turns)
{
	// A turn is four lines across the picture, so 40'000 turns make 160'000 wide strokes in one
	// path.
	return R"(<path stroke="red" stroke-width="50" fill="none" d="M0 0)" + Repeated("L999 999L0 999L999 0L0 0", turns) + R"("/>)";
}

// The film with a header that promises pictures of that size: a sequence parameter set as H.264 writes it, bit by bit.
Text FilmOfSize(uint32_t width, uint32_t height)
{
	constexpr uint32_t BLOCK_SIDE = 16;
	Text bits = "01100111"
				"01000010"
				"00000000"
				"00111110";

	// As many zeros as digits follow the first one.
	auto add = [&bits](uint32_t number) {
		// For 5 the digits are those of 6, 110, and two zeros go before them: 00110. Zero becomes
		// a single 1.
		Text digits;
		for(uint32_t left = number + 1; left; left /= 2)
			digits.insert(digits.begin(), left % 2 ? '1' : '0');
		bits += Text(digits.size() - 1, '0') + digits;
	};

	for(uint32_t number : {0, 0, 2, 1})
		add(number);
	bits += '0';
	// Sizes are counted in blocks, less one: 848 pixels are 53 blocks, written as 52.
	add(width / BLOCK_SIDE - 1);
	add(height / BLOCK_SIDE - 1);
	// Four flags and the closing 1, after which zeros fill the last byte.
	bits += "10001";
	bits.resize((bits.size() + 7) / 8 * 8, '0');

	Text film = Files::ReadBytes(Paths::Root() + "content/ui_regatta/regatta.mp4");
	// Behind the four letters lie six bytes of settings, then the length of the parameter set in
	// two bytes, the greater one first.
	const size_t sizeAt = film.find("avcC") + 10;
	const size_t size = size_t(uint8_t(film[sizeAt])) << 8 | uint8_t(film[sizeAt + 1]);
	// The new set is written over the old one and filled up with zeros, so that the film's other
	// sizes and places still fit. Whatever is longer than the old set would be cut off.
	for(size_t i = 0; i < size; ++i)
		film[sizeAt + 2 + i] = i < bits.size() / 8 ? char(stoi(bits.substr(i * 8, 8), nullptr, 2)) : char(0);
	return film;
}

struct HostileFile {
	// The ending of the name decides who reads the file.
	const char *name;
	// A function, so that a file is built when its turn comes and the large ones don't fill the
	// memory together.
	function<Text()> make;
	// The log has to tell of what is refused, by its name.
	enum Fate { REFUSED, TAKEN } fate = REFUSED;
};

// Neighbouring entries show where a limit lies. A picture of 4094 by 4094 is taken, while 16383 by
// 1 is refused with far fewer pixels, so the side counts and not just the area. The 40 zigzags of
// 800 turns are short one by one, but have 128'000 lines together.
const HostileFile HOSTILE_FILES[]{
	{"empty.webp", [] { return Text(); }},
	{"cut.webp", [] { return WebP(300, 300).substr(0, 100); }},
	{"huge.webp", [] { return WebPHead(16384, 16384); }},
	{"wide.webp", [] { return WebP(16383, 1); }},
	{"large.webp", [] { return WebP(4094, 4094); }, HostileFile::TAKEN},
	{"black.png", [] { return BlackPng(60'000); }},

	{"cut.svg", [] { return Svg(SQUARE).substr(0, 170); }},
	{"endless.svg", [] { return Svg(SQUARE, "inf"); }, HostileFile::TAKEN},
	{"no-size.svg", [] { return Svg(SQUARE, "nan"); }, HostileFile::TAKEN},
	{"great-size.svg", [] { return Svg(SQUARE, "1e30"); }},
	{"scaled.svg", [] { return Svg(Nested("transform=\"scale(9999)\"", 90)); }, HostileFile::TAKEN},
	{"layers.svg", [] { return Svg(Nested("opacity=\".9\"", 200)); }},
	{"styled-layers.svg", [] { return Svg(Nested("style=\"opacity:.9\"", 200)); }},
	{"many-layers.svg", [] { return Svg(Repeated(Nested("opacity=\".9\"", 1), 3000)); }},
	{"deep.svg", [] { return Svg(Nested("", 100'000)); }},
	{"copies.svg", [] { return Svg(CopiesOfCopies()); }},
	{"itself.svg", [] { return Svg("<g id=\"a\"><use xlink:href=\"#a\"/></g>"); }},
	{"masks.svg", [] { return Svg(MasksOfMasks()); }},
	{"zigzag.svg", [] { return Svg(Zigzag(40'000)); }},
	{"zigzags.svg", [] { return Svg(Repeated(Zigzag(800), 40)); }},
	{"picture.svg",
		[] {
			// The drawing shows the picture at 9 by 9, but unpacking it takes 3.6 billion pixels,
			// so limits have to hold for embedded pictures too.
			return Svg("<image width=\"9\" height=\"9\" xlink:href=\"data:image/png;base64," + Encodings::Base64(BlackPng(60'000)) +
				"\"/>");
		}},
	{"entities.svg", [] { return "<!DOCTYPE svg [<!ENTITY a \"" + Repeated(SQUARE, 99) + "\">]>" + Svg(Repeated("&a;", 9999)); }},
	{"other-file.svg", [] { return Svg("<use xlink:href=\"large.svg#a\"/>"); }},

	{"empty.wav", [] { return Text(); }},
	{"no-frames.wav", [] { return Wav{.samples = ""}.Bytes(); }, HostileFile::TAKEN},
	{"no-channels.wav", [] { return Wav{.channels = 0}.Bytes(); }},
	{"no-rate.wav", [] { return Wav{.rate = 0}.Bytes(); }},
	{"promised.wav", [] { return Wav{.promisedBytes = 0xFFFFFFF0}.Bytes(); }},
	{"numbers.wav",
		[] { return Wav{.format = 3, .bits = 32, .samples = Repeated(Little(numeric_limits<float>::quiet_NaN()), 2000)}.Bytes(); }},
	{"packed.wav", [] { return Wav{.format = 2, .bits = 4}.Bytes(); }},
	{"hours.wav", [] { return Wav{.samples = Text(64 << 20, 0)}.Bytes(); }},
	{"cut.ogg", [] { return Ogg().substr(0, 2000); }},
	{"crowd.ogg", [] { return Ogg(99); }},
	{"two.ogg", [] { return Ogg() + Ogg(2); }},

	{"cut.mp4", [] { return FilmOfSize(848, 480).substr(0, 20'000); }},
	{"huge.mp4", [] { return FilmOfSize(16'000, 16'000); }},

	{"cut.yaml", [] { return Text("cut: { /a: { Label: { text: 'x"); }},
	{"deep.yaml", [] { return "deep: " + Text(100'000, '['); }},
	{"itself.yaml", [] { return Text("itself: { /a: { use: itself }, /b: { use: itself } }"); }},
	{"aliases.yaml", [] { return Text("aliases: { /a: &a { size: 1 }, /b: *a }"); }},
	{"wrong.yaml", [] { return Text("wrong: { size: [.nan, .inf], scale: 1e39, /a: [1, 2], Label: { fontSize: { a: 1 } }, Image: 3 }"); }},
	{"cut.data", [] { return Text("a: { b: ["); }},
	{"deep.data", [] { return "a: " + Repeated("{a: ", 100'000); }},
	{"circle.atlas", [] { return Text("a\thostile/b\nb\thostile/a\n"); }, HostileFile::TAKEN},
	{"long.atlas", [] { return Repeated("a\tb\n", 1'000'000); }, HostileFile::TAKEN},
	{"long.font", [] { return Text(1'000'000, 'a'); }, HostileFile::TAKEN},
};

void ReadHostileFiles()
{
	AttackTester tester;
	tester.stage.PaintFrames();
	ContentLoader::LoadLua();
	// One release and one stage serve the whole table, so damage that a file leaves behind can
	// also show in a later try.
	HostileRelease release(tester);

	for(const HostileFile &file : HOSTILE_FILES) {
		// The log is searched for the name without its ending: `cut` for cut.webp.
		const Text logged = release.TryFile(file.name, file.make()), name(file.name, strrchr(file.name, '.'));
		tester.Expect(file.fate == HostileFile::TAKEN || logged.find(name) != Text::npos,
			Text(file.name) + " is taken without a word: " + logged.substr(0, 300));
	}

	tester.End(int(size(HOSTILE_FILES)));
}

// One to three bits are wrong.
Text Flipped(Text bytes)
{
	// The bits are picked independently, so two may hit the same place and cancel each other. The
	// bytes must not be empty.
	for(int bits = Random::Range(1, 4); bits > 0; --bits)
		bytes[Random::Range(0, int(bytes.size()))] ^= char(1 << Random::Range(0, 8));
	return bytes;
}

void ReadFlippedFiles()
{
	// How often everything is tried.
	constexpr int TRIES = 150;
	// What is tried beside the files: a sound, and two pictures from the web.
	constexpr int OTHERS = 3;

	AttackTester tester;
	tester.stage.PaintFrames();
	ContentLoader::LoadLua();
	HostileRelease release(tester);

	const Text root = Paths::Root() + "content/";
	const Text ogg = Ogg();
	const Text pngHead = PngHead(40);
	const Text rows = PackedRows(40);
	const Text picture = WebP(40, 40);
	const pair<const char *, Text> files[]{
		{"flipped.webp", picture},
		{"flipped.svg", Files::ReadBytes(root + "drawn/tide-bolt.svg")},
		{"flipped.wav", Wav().Bytes()},
		{"flipped.mp4", Files::ReadBytes(root + "ui_regatta/regatta.mp4")},
		{"flipped.yaml", Files::ReadBytes(root + "ui_regatta/film.yaml")},
	};

	for(int i = 0; i < TRIES; ++i) {
		// Flipped takes a copy, so each round starts from the intact file and damage doesn't pile
		// up.
		for(const auto &[name, bytes] : files)
			release.TryFile(name, Flipped(bytes));
		release.TryFile("flipped.ogg", MendOggSums(Flipped(ogg)));
		// Pictures of other players come from the web.
		tester.Try("picture from the web", [&] { PictureReader::Decode(Flipped(picture)); });
		// Head and rows are flipped before Png computes the checksums, so the sums fit and the
		// wrong bits reach the decoder.
		tester.Try("png from the web", [&] { PictureReader::Decode(Png(Flipped(pngHead), Flipped(rows))); });
	}
	// 150 rounds with five files and three others make 1200 tries.
	tester.End(TRIES * (int(size(files)) + OTHERS));
}
}

TEST(HostileFiles, OfEachKindAreRefusedByName) { EXPECT_EXIT(ReadHostileFiles(), testing::ExitedWithCode(0), ""); }
TEST(HostileFiles, WithWrongBitsHarmNobody) { EXPECT_EXIT(ReadFlippedFiles(), testing::ExitedWithCode(0), ""); }

TEST(HostileFiles, MakeNoNoiseThatHurts)
{
	const Text file = testing::TempDir() + "noise" + to_string(getpid()) + ".wav";
	auto loudest = [&](int height) {
		// The samples jump between the height and its negative, which is as loud as a wave of that
		// height can be.
		Files::WriteBytes(file, Wav{.samples = Repeated(Little(int16_t(height)) + Little(int16_t(-height)), 9000)}.Bytes());
		return ranges::max(AudioClip::From("noise", file)->Read().data);
	};
	// A sound below the limit must come through unchanged.
	EXPECT_EQ(loudest(9000), 9000);
	// The limit is two fifths of the greatest 16-bit sample, 32'767; the tolerance leaves room for
	// rounding.
	EXPECT_NEAR(loudest(32'000), 13'107, 2) << "no louder than the game's own sounds";
	filesystem::remove(file);
}
