#include "OwnSandbox.h"

#include "client/player/Where.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
namespace {
	Text AccountFile() { return Paths::PersistentFile("books.json"); }

	// The sandbox starts with a new account when neither the player's one nor its backup can be read.
	bool IsAccountLost()
	{
		const Text file = AccountFile();
		return Files::Exists(file) && !Account::IsReadable(file) && !Account::IsReadable(Files::BackupOf(file));
	}

	// Older versions kept the account in the project's build folder.
	void MoveOldAccount()
	{
		const Text old = Paths::Root() + "build/books.json";
		if(Files::Exists(old) && !Files::Exists(AccountFile())) {
			Files::WriteWithBackup(AccountFile(), Files::ReadText(old));
			Files::Remove(old);
		}
	}

	SandboxProcess StartProcess()
	{
		MoveOldAccount();
		return SandboxProcess(AccountFile(), Paths::PersistentFile("sandbox.log"));
	}
}

bool OwnSandbox::IsAccountTooNew() { return Account::IsFromNewerVersion(AccountFile()); }

OwnSandbox::OwnSandbox() : isLossUntold(IsAccountLost()), process(StartProcess()) {}

void OwnSandbox::Update()
{
	process.RestartIfEnded();
	if(isLossUntold)
		TellOfLostAccount();
}

// Logged-in players only pass through the login, newcomers through the lobby: the message waits for a scene where the player stays.
void OwnSandbox::TellOfLostAccount()
{
	constexpr double SETTLED_SECONDS = 2;
	if(scene != ActiveScene()) {
		scene = ActiveScene();
		arrivalTime = Time::GameTime();
	}
	if((!Where::IsInHall() && !Where::IsInTableScene()) || Time::GameTime() - arrivalTime <= SETTLED_SECONDS)
		return;
	isLossUntold = false;
	PopUpQueue::Add(PopUpQueue::REWARD, [] { MessageBox::ShowText("string_books_lost"); });
}
}
