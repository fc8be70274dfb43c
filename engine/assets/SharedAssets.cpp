#include "SharedAssets.h"

#include "BundleFiles.h"
#include "Styles.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/FontFace.h"
#include "engine/render/Sprites.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
void SharedAssets::Open(const Text &content, const Text &cache)
{
	BundleFiles::cacheFolder = cache;
	Text folder = content;
	if(fs::is_regular_file(content + "/look")) {
		if(unique_ptr<BundleFiles> packed = BundleFiles::Open(content + "/look")) {
			for(size_t i = 0; i < packed->names.size(); ++i) {
				const Text file = packed->Unpack(i);
				if(packed->names[i] == "styles.yaml")
					folder = fs::path(file).parent_path();
			}
		}
	}

	// The cache takes hundreds of megabytes. It saves tests much time, but players only a tenth of a second a scene.
	Sprites::Open(folder, Paths::IsProject() && keepsPictures ? cache : "");
	FontFace::Open(folder + "/faces");
	AudioClip::Open(folder + "/sounds");
	Styles::Read(folder + "/styles.yaml");
}
}
