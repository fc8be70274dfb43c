/*
 * Downloads the content groups of the hall, then lets the bar fill and enters the hall's scene.
 * OnStart requests the groups; OnFinish either starts the loading stage or schedules another
 * request after a delay taken from backoff. Until hasContent is set, OnFrame leaves the bar alone,
 * so the slider shows the download first and the loading afterwards.
 */
#include "SlotsHallLoading.h"

#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const vector<Text> HALL_GROUPS{"internal", "shared", "slots_hall", "slots_common"};
	constexpr int64_t MEGABYTE = 1'048'576;
}

void SlotsHallLoading::OnStart()
{
	Asset::LoadPrefab(bgTrans, "slots_loading", "scene_bg");
	loading_percent->node->SetActive(false);
	SlotsAudio::StopMusic();
	PreloadHall();
}

void SlotsHallLoading::OnFrame()
{
	if(!hasContent || IsFull())
		return;
	FillBar();
	if(IsFull())
		LoadScene(SceneSlotsLoading::HALL);
}

// The player can go back until the download is complete.
void SlotsHallLoading::GoBack()
{
	if(!hasContent)
		SceneLoading::LoadScene("lobby");
}

void SlotsHallLoading::PreloadHall()
{
	const int64_t size = SyncGroups();
	// If OnFinish has already run when the call returns, the texts of StartLoading stay as they
	// are.
	if(hasContent || size <= 0)
		return;
	// One byte more than 3 MB counts as 4: (3,145,729 + 1,048,575) / 1,048,576 = 4.
	totalSize = (size + MEGABYTE - 1) / MEGABYTE;
	textTips->text = Config::Str("string_resourcedownloading");
	loading_percent->node->SetActive(true);
	OnProgress(0);
}

int64_t SlotsHallLoading::SyncGroups()
{
	return Res::SyncGroups({this, &SlotsHallLoading::OnProgress}, {this, &SlotsHallLoading::OnFinish}, HALL_GROUPS);
}

void SlotsHallLoading::OnProgress(float progress)
{
	slider->SetValue(progress);
	// Progress after a failure means that a retry works, so the failure text gives way.
	if(progress > 0 && backoff.IsFailing())
		textTips->text = Config::Str("string_resourcedownloading");
	// The cast cuts off the fraction: half of 5 MB reads 2MB/5MB.
	loading_percent->text = Texts::Format("{0}MB/{1}MB", {int64_t(double(totalSize) * progress), totalSize});
}

void SlotsHallLoading::OnFinish(bool success)
{
	if(success || backoff.CanGoOnWithout(HALL_GROUPS))
		return StartLoading();
	Log::Warning("sync failed! groupNames=" + Texts::Join(HALL_GROUPS, ","));
	// The retry skips PreloadHall, so totalSize keeps the value of the first request.
	CallIn([this] { SyncGroups(); }, backoff.DelayAfterFailure());
	if(backoff.IsFailing())
		textTips->text = Config::Str(backoff.FailureTextKey());
}

void SlotsHallLoading::StartLoading()
{
	hasContent = true;
	loading_percent->node->SetActive(false);
	textTips->text = Config::Str("string_ziyuanjiazaizhong");
	// Loads the template now, so that the hall opens without a pause.
	Asset::FindTemplate("slots_entrance", "SlotCell");
}

REFLECT(SlotsHallLoading, SlotsLoadingPage) { FIELDS(bgTrans, textTips, loading_percent); }
}
