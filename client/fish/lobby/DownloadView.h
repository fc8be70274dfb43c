#pragma once

#include "Component.h"

namespace Rivu {
// On what has to be fetched before it can be played: a badge first, then a ring that fills.
class DownloadView : public Component {
public:
	void ShowDownload();
	void ShowWaiting(int64_t bytes);
	void SetProgress(float ratio);

	Ref<Node> download, waiting, end;
	Ref<Image> progress;
	Ref<Label> sizeText;
};
}
