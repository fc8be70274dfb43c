/*
 * Loads pictures from the network and puts them on widgets. ShowPlayer sets a stand-by animal and
 * passes an address on to SetHeadSprite, which picks a packaged sprite or lets HttpImg download
 * the picture. Fetch does the request, the decoding and the texture. Awaited holds the running
 * request of each widget, and every path that changes a widget's picture cancels that request
 * first, so a late answer cannot overwrite a newer picture.
 */
#include "WebPictures.h"

#include "client/core/Global.h"
#include "client/player/Me.h"
#include "engine/core/Log.h"
#include "engine/render/PictureReader.h"
#include "engine/render/Sprites.h"
#include "engine/render/Texture.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Paths.h"

namespace Rivu {
namespace {
	template <class F> Obj<HttpRequest> Fetch(const Text &url, F onTexture)
	{
		struct Download : Shared {
			explicit Download(F onTexture) : onTexture(std::move(onTexture)) {}

			void Read(const Text &bytes)
			{
				// No widget shows a larger picture.
				constexpr int MAX_PIXELS = 1024;
				// Undecodable bytes that leave the width at 0 reach OnDone as a null texture.
				// Halving stops below 2048, so 5000 pixels become 2500 and then 1250, while 2000
				// stay as they are.
				picture = PictureReader::Decode(bytes);
				while(std::max(picture.width, picture.height) >= 2 * MAX_PIXELS)
					picture = picture.Halved();
			}

			void OnDone(const HttpRequest &request)
			{
				Obj<Texture> texture = picture.width ? Texture::FromPixels(std::move(picture)) : nullptr;
				if(!texture)
					Log::Warning("no picture: " + request.Error());
				// Called after a failure too, with null, so that HttpImg can still drop its entry
				// from Awaited.
				onTexture(texture);
			}

			F onTexture;
			Pixels picture;
		};
		Obj<Download> download = New<Download>(std::move(onTexture));
		Obj<HttpRequest> request = Http::GetPicture(url, [download](const Text &bytes) { download->Read(bytes); });
		request->onDone = {download.Get(), &Download::OnDone};
		return request;
	}

	struct AwaitedPictures {
		std::unordered_map<Ref<Image>, Obj<HttpRequest>> byWidget;
	};

	std::unordered_map<Ref<Image>, Obj<HttpRequest>> &Awaited() { return Service<AwaitedPictures>().byWidget; }

	// The widget gets another picture: a row of a list may show another player by now.
	void CancelDownload(Ref<Image> image)
	{
		// For a widget without a download, extract gives an empty handle and nothing happens.
		if(auto replaced = Awaited().extract(image))
			replaced.mapped()->Cancel();
	}
}

void WebPictures::HttpImg(Ref<Image> image, const Text &url)
{
	// Comes before the test for an empty address, so that an empty one also stops the previous
	// download.
	CancelDownload(image);
	if(url.empty())
		return Log::Warning("a picture without an address");
	Awaited()[image] = Fetch(url, [image](Obj<Texture> texture) {
		Awaited().erase(image);
		// The widget may have gone while the picture was under way.
		if(image && texture)
			image->sprite = Sprite::FromTexture(texture);
	});
}

// Players choose this address. Pictures that the game offers are packaged; all others must come from the avatar folder of our own
// hosts. Otherwise one player could make the clients of all others call any address.
void WebPictures::SetHeadSprite(const Text &url, Ref<Image> head)
{
	static const Text FOLDER = "/u2d/avatar/";
	// Without any slash, rfind gives npos and the sum wraps to 0: the folder is empty, the whole
	// text is the file, and both tests below fail.
	const size_t slash = url.rfind('/') + 1;
	Text folder = url.substr(0, slash);
	Text file = url.substr(slash);
	Text packagedName = file.substr(0, file.rfind('.'));

	// The host does not matter here, because nothing is requested: "/u2d/avatar/cat.png" on any
	// host shows the sprite "cat" if it is packaged.
	if(folder.ends_with(FOLDER) && !packagedName.empty() && Sprites::Has(packagedName)) {
		CancelDownload(head);
		head->sprite = packagedName;
		return;
	}

	// Slashes at the end of a root are dropped before the folder is added, so a root matches with
	// or without them. An unset root must not match, or an address without a host would pass.
	auto isBelow = [&](const Text *root) { return !root->empty() && folder == root->substr(0, root->find_last_not_of('/') + 1) + FOLDER; };
	const std::array servers{&Global::sdkUrl(), &Global::srvUrl(), &Global::cdnUrl1(), &Global::cdnUrl2()};
	const bool isOurs = file.find_first_of("?#") == Text::npos && std::ranges::any_of(servers, isBelow);
	HttpImg(head, isOurs ? url : "");
}

void WebPictures::ShowPlayer(const Text &name, const Text &url, bool isMe, Ref<Image> head)
{
	static constexpr const char *ANIMALS[] = {"lion", "rabbit", "pig", "dolphin", "turtle", "octopus", "crab", "whale", "seal"};
	CancelDownload(head);
	// The cast makes bytes above 127 count alike whether char is signed or not. "ab" gives 97 * 31
	// + 98 = 3105, which leaves 0 when divided by 9: a lion.
	const size_t nameHash = std::accumulate(name.begin(), name.end(), size_t(0), [](size_t sum, char c) { return sum * 31 + uint8_t(c); });
	// Set before any download, so the animal remains if the portrait is refused or fails.
	head->sprite = isMe ? "fox" : ANIMALS[nameHash % std::size(ANIMALS)];
	const Text &portrait = isMe && url.empty() ? Me::headUrl() : url;
	if(!portrait.empty())
		SetHeadSprite(portrait, head);
}

void WebPictures::HttpImgPngToNative(const Text &url)
{
	// This request is not entered in Awaited, so no change of a widget cancels it.
	Fetch(url, [](Obj<Texture> texture) {
		if(!texture)
			return;
		Files::WriteBytes(Paths::PersistentFile("beauty_share.png"), texture->ToPng());
		texture->Free();
	});
}
}
