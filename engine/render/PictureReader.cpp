/*
 * Turns WebP files, SVG drawings and downloaded bytes into pixels with red in the lowest byte and
 * colours already multiplied by alpha. Each source comes in another layout, so each path converts
 * to this one: the WebP decoder is asked for it, Rasterize swaps two channels, and FromPixbuf
 * computes it. Encoded pictures have their size checked before they are decoded, and failures are
 * thrown as Error.
 */
#include "PictureReader.h"

#include "DrawingCheck.h"
#include "engine/core/Error.h"
#include "engine/core/Limits.h"
#include "engine/system/Files.h"

#include <librsvg/rsvg.h>
#include <webp/decode.h>

using namespace std;

namespace Engine {
namespace {
	Pixels FromWebP(const Text &bytes, const Text &name, int largest)
	{
		WebPDecoderConfig config;
		WebPInitDecoderConfig(&config);
		// The lower-case rgb asks for colours multiplied by alpha.
		config.output.colorspace = MODE_rgbA;
		auto *encoded = reinterpret_cast<const uint8_t *>(bytes.data());
		int w = 0, h = 0;
		// A few bytes can unpack to gigabytes.
		if(!WebPGetInfo(encoded, bytes.size(), &w, &h) || max(w, h) > largest ||
			WebPDecode(encoded, bytes.size(), &config) != VP8_STATUS_OK)
			throw Error(name + " is no picture, or too large");

		// The decoder's own buffer has no gaps between rows, so it is copied in one piece. It
		// belongs to the decoder and must be freed after that.
		auto *from = reinterpret_cast<const uint32_t *>(config.output.u.RGBA.rgba);
		const size_t count = size_t(config.output.width) * size_t(config.output.height);
		Pixels picture(config.output.width, config.output.height, {from, from + count});
		WebPFreeDecBuffer(&config.output);
		return picture;
	}

	// Keeps only the chunks that the picture needs: texts beside them may be compressed a thousandfold.
	Text PlainPng(const Text &bytes)
	{
		// Each chunk has 12 bytes around its data: length, kind and checksum, four each. An IHDR
		// with 13 bytes of data takes 25, so the next chunk begins at 8 + 25 = 33.
		constexpr size_t HEADER_BYTES = 8, CHUNK_FRAME_BYTES = 12;
		Text plain = bytes.substr(0, HEADER_BYTES);
		for(size_t at = HEADER_BYTES; at + CHUNK_FRAME_BYTES <= bytes.size();) {
			size_t length = 0;
			// The length has its highest byte first. Without the cast, bytes above 127 could count
			// as negative.
			for(size_t i = 0; i < 4; ++i)
				length = length << 8 | uint8_t(bytes[at + i]);
			// The loop's condition keeps this subtraction from going below 0. A chunk that claims
			// more than is left ends the copy.
			if(length > bytes.size() - at - CHUNK_FRAME_BYTES)
				break;

			Text kind = bytes.substr(at + 4, 4);
			if(ranges::count(array{"IHDR", "PLTE", "tRNS", "IDAT", "IEND"}, kind))
				plain.append(bytes, at, length + CHUNK_FRAME_BYTES);
			at += length + CHUNK_FRAME_BYTES;
		}
		return plain;
	}

	// Each scan decodes the whole picture once more. Real photos have about ten.
	bool HasManyScans(const Text &bytes)
	{
		constexpr int MAX_SCANS = 20;
		int scans = 0;
		// The two bytes mark the start of a scan. Inside compressed data an FF is followed by 00
		// or a restart marker, so pixels are not miscounted, but scans of an embedded preview
		// count too.
		for(size_t at = 0; (at = bytes.find("\xFF\xDA", at)) != Text::npos; at += 2) {
			if(++scans > MAX_SCANS)
				return true;
		}
		return false;
	}

	// Green and alpha stay in place: 0xFF112233 becomes 0xFF332211.
	uint32_t SwapRedAndBlue(uint32_t p) { return (p & 0xFF00FF00) | (p >> 16 & 255) | (p & 255) << 16; }

	[[noreturn]] void ThrowDrawingError(const Text &file, GError *reported)
	{
		// The message is copied into a new text first, as freeing the error releases it.
		const Error error(file + ": " + reported->message);
		g_error_free(reported);
		throw error;
	}

	Pixels FromPixbuf(const GdkPixbuf *image)
	{
		Pixels picture(gdk_pixbuf_get_width(image), gdk_pixbuf_get_height(image));
		uint32_t *to = picture.data.data();
		const int channels = gdk_pixbuf_get_n_channels(image);
		const int rowBytes = gdk_pixbuf_get_rowstride(image);
		const guchar *from = gdk_pixbuf_read_pixels(image);

		for(int y = 0; y < picture.height; ++y) {
			for(int x = 0; x < picture.width; ++x) {
				// Rows may be padded at their end, so each is found through rowBytes and not
				// through the width.
				const guchar *p = from + y * rowBytes + x * channels;
				const uint32_t a = channels == 4 ? p[3] : 255;
				// A colour of 200 at alpha 128 becomes 200 * 128 / 255 = 100. Without an alpha
				// channel, 255 leaves it unchanged.
				auto multiply = [a](uint32_t color) { return color * a / 255; };
				*to++ = multiply(p[0]) | multiply(p[1]) << 8 | multiply(p[2]) << 16 | a << 24;
			}
		}
		return picture;
	}
}

Pixels PictureReader::Read(const Text &file) { return FromWebP(Files::ReadBytes(file), file, Limits::PICTURE_SIDE); }

pair<int, int> PictureReader::Measure(const Text &file)
{
	// The head is enough for the size, so nothing is decoded. For a missing file it stays zero,
	// which WebPGetInfo rejects.
	uint8_t head[64] = {};
	ifstream(file, ios::binary).read(reinterpret_cast<char *>(head), sizeof head);
	int width = 0, height = 0;
	if(!WebPGetInfo(head, sizeof head, &width, &height) || max(width, height) > Limits::PICTURE_SIDE)
		throw Error(file + " is no picture, or too large");
	return {width, height};
}

Pixels PictureReader::Rasterize(const Text &file, int width, int height, double rim)
{
	// Comes before librsvg gets to see the file.
	if(const optional<Text> excess = FindExcess(Files::ReadBytes(file)))
		throw Error(file + " is not drawn: it has " + *excess);

	Pixels picture(width, height);
	GError *error = nullptr;
	RsvgHandle *drawing = rsvg_handle_new_from_file(file.c_str(), &error);
	if(!drawing)
		ThrowDrawingError(file, error);

	// Cairo draws straight into the memory of the picture, which therefore has to outlive the
	// surface.
	cairo_surface_t *surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char *>(picture.data.data()),
		CAIRO_FORMAT_ARGB32, width, height, width * 4);
	cairo_t *cairo = cairo_create(surface);
	// A rim of 4 in a picture of 100 x 80 leaves 92 x 72 for the drawing, starting at 4, 4.
	RsvgRectangle inside{rim, rim, width - 2 * rim, height - 2 * rim};
	const bool isDrawn = rsvg_handle_render_document(drawing, cairo, &inside, &error);

	// Released before the result is checked, so that a failed drawing leaks nothing when it
	// throws.
	cairo_destroy(cairo);
	cairo_surface_destroy(surface);
	g_object_unref(drawing);
	if(!isDrawn)
		ThrowDrawingError(file, error);
	// Cairo has blue in the lowest byte. Its colours are already multiplied by alpha, so swapping
	// is enough.
	ranges::transform(picture.data, picture.data.begin(), SwapRedAndBlue);
	return picture;
}

Pixels PictureReader::Decode(const Text &bytes)
{
	if(bytes.starts_with("RIFF"))
		return FromWebP(bytes, "download", Limits::WEB_PICTURE_SIDE);

	// Naming the kind restricts the loader to that one format. Anything else, and a JPEG with too
	// many scans, leaves kind null and ends as no picture.
	const bool isPng = bytes.starts_with("\x89PNG");
	const char *kind = nullptr;
	if(isPng)
		kind = "png";
	else if(bytes.starts_with("\xFF\xD8") && !HasManyScans(bytes))
		kind = "jpeg";
	GdkPixbufLoader *loader = kind ? gdk_pixbuf_loader_new_with_type(kind, nullptr) : nullptr;
	if(!loader)
		throw Error("no picture");

	// The loader reports the size before it takes the memory, and stops at size 0. A photo is decoded at half
	// its size, which is much faster, and no place on the screen shows more.
	g_signal_connect(loader, "size-prepared", G_CALLBACK(+[](GdkPixbufLoader *l, int w, int h, void *isPhoto) {
		// The loader's own pointer serves as the flag for a photo. A JPEG of 1600 x 900 within the
		// limit becomes 800 x 450; a PNG keeps its size.
		constexpr int PHOTO_SIDE = 1024;
		if(max(w, h) > Limits::WEB_PICTURE_SIDE)
			gdk_pixbuf_loader_set_size(l, 0, 0);
		else if(isPhoto && max(w, h) > PHOTO_SIDE)
			gdk_pixbuf_loader_set_size(l, max(w / 2, 1), max(h / 2, 1));
	}),
		isPng ? nullptr : loader);

	Text plain = isPng ? PlainPng(bytes) : bytes;
	bool isRead = gdk_pixbuf_loader_write(loader, reinterpret_cast<const guchar *>(plain.data()), plain.size(), nullptr);
	// The loader must be closed even after a failed write, so the call stands before isRead.
	isRead = gdk_pixbuf_loader_close(loader, nullptr) && isRead;
	const GdkPixbuf *image = isRead ? gdk_pixbuf_loader_get_pixbuf(loader) : nullptr;
	// The image belongs to the loader, so its pixels are copied before the loader is released.
	const Pixels picture = image ? FromPixbuf(image) : Pixels();
	g_object_unref(loader);
	if(!image)
		throw Error("no picture");
	return picture;
}
}
