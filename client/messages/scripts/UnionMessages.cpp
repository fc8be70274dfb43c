/*
 * Ties the union messages to their names and reads those whose data comes packed. The basic data
 * of a union is one text with parts between "#", which ReadBase takes apart for search results,
 * list entries and details alike. Chat lines are JSON lists inside texts, which UnionMsg::Lines
 * unpacks for both the details and the chat. Plain requests and events need no reader here, since
 * they share UnionReply.
 */
#include "UnionMessages.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
MESSAGE(MsgUnionApply, "fish_union_apply")
MESSAGE(MsgUnionApplyAccept, "fish_union_applyAccept")
MESSAGE(MsgUnionApplyAccepted, "fish_union_unionApplyAccepted")
MESSAGE(MsgUnionApplyData, "fish_union_unionCanApply")
MESSAGE(MsgUnionApplyRefuse, "fish_union_applyRefused")
MESSAGE(MsgUnionBankConsume, "fish_union_bankConsume")
MESSAGE(MsgUnionBankConsumeNoPwd, "fish_union_bankConsumeWithoutPwd")
MESSAGE(MsgUnionBankStore, "fish_union_bankStore")
MESSAGE(MsgUnionBankStoreNoPwd, "fish_union_bankStoreWithoutPwd")
MESSAGE(MsgUnionClosePwd, "fish_union_closeBankPwd")
MESSAGE(MsgUnionCreate, "fish_union_create")
MESSAGE(MsgUnionDismiss, "fish_union_dismiss")
MESSAGE(MsgUnionDismissed, "fish_union_unionDismissed")
MESSAGE(MsgUnionEnterRoom, "fish_union_enterUnionRoom")
MESSAGE(MsgUnionHornSummon, "unionHorn")
MESSAGE(MsgUnionQuit, "fish_union_quit")
MESSAGE(MsgUnionReSetBankPwd, "fish_union_reSetBankPwd")
MESSAGE(MsgUnionSetBankPwd, "fish_union_setBankPwd")
MESSAGE(MsgUnionSetSignature, "fish_union_setUnionSignature")
MESSAGE(MsgUnionTransfer, "fish_union_unionTransfer")
MESSAGE(MsgUnionVerifyPwd, "fish_union_verifyPwd")
MESSAGE(MsgUnionInfo, "fish_union_unionInfo")
MESSAGE(MsgUnionList, "fish_union_list")
MESSAGE(MsgUnionSearch, "fish_union_search")
MESSAGE(MsgUnionApplyList, "fish_union_applyList")
MESSAGE(MsgUnionChat, "fish_union_chat")
MESSAGE(MsgUnionBankInfo, "fish_union_bankInfo")
MESSAGE(MsgUnionRoomList, "fish_union_listUnionRoom")

namespace {
	// A union takes fifty members.
	Text OfMostMembers(const Text &members) { return members + "/50"; }
}

// READ uses the field's own name as the key. Where the server's name differs, as with "userId" for
// id, the key has to be spelled out.
void UnionMemberInfo::Read(const Json &in)
{
	READ(in, name, icon, level, isOnline, unionRoomId);
	ReadMember(in, "userId", id);
	ReadMember(in, "vip_level", vipLevel);
}

vector<UnionMsg> UnionMsg::Lines(const Json &texts)
{
	vector<UnionMsg> lines;
	for(const Json &text : texts.Items()) {
		// Each text is parsed a second time: "[100,\"Ann\",7,\"Hi\"]" gives the time 100, the
		// speaker Ann with the id 7, and the content Hi.
		Json values = Json::Parse(text.ToText());
		UnionMsg &line = lines.emplace_back();
		ReadValue(values.At(0), line.timeStamp);
		ReadValue(values.At(1), line.speakerName);
		ReadValue(values.At(2), line.speakerId);
		ReadValue(values.At(3), line.content);
	}
	// Oldest first. The stable sort keeps the server's order for lines with the same time.
	ranges::stable_sort(lines, {}, &UnionMsg::timeStamp);
	return lines;
}

// Fills the ids and names, but hands the number of members back, because callers store it
// differently: as "23/50" or as the number 23.
Text UnionBase::ReadBase(const Text &base)
{
	enum { ID, NAME, CHAIRMAN, CHAIRMAN_ID, MEMBERS, PICTURE };
	SharedList<Text> parts = Texts::Split(base, "#");
	ReadValue(Json(parts.At(ID)), unionId);
	unionName = parts.At(NAME);
	chairManName = parts.At(CHAIRMAN);
	ReadValue(Json(parts.At(CHAIRMAN_ID)), chairManId);
	// The picture may be absent: with five parts iconNum stays 0.
	if(parts.Size() > PICTURE)
		ReadValue(Json(parts.At(PICTURE)), iconNum);
	return parts.At(MEMBERS);
}

void UnionInfoSearch::Read(const Json &in)
{
	// Counts the picture too, so a text of five parts is taken as no result here: unionId stays 0
	// and memNum empty.
	constexpr int ALL_PARTS = 6;
	ReadMember(in, "sig", signature);
	// For a search without a result, the server sends a shorter text.
	if(Text base = in.At("base").ToText(); Texts::Split(base, "#").Size() >= ALL_PARTS)
		memNum = OfMostMembers(ReadBase(base));
}

void UnionInfo::Read(const Json &in)
{
	READ(in, isApplied);
	ReadMember(in, "unionSigContent", signature);
	// No check of the length here, unlike in a search: an entry of the list must have its basic
	// data, and ReadBase throws if it is too short.
	memNum = OfMostMembers(ReadBase(in.At("base").ToText()));
}

void UnionDetails::Read(const Json &in)
{
	ReadValue(Json(ReadBase(RequiredMember(in, "unionBaseInfo").ToText())), memNum);
	// Comes after ReadBase, so a "unionId" of its own in the message replaces the one from the
	// text.
	READ(in, unionId, chatCount, unionSig, applyStat, hasBankPwd, ownBank);
	READ_REQUIRED(in, membersInfo);
	unionMsgs = UnionMsg::Lines(RequiredMember(in, "msgs"));
}

void UnionChat::Read(const Json &in)
{
	READ(in, code, chatCountLeft);
	// A refusal leaves the chat empty and needs no "allMsg".
	if(!code)
		unionMsgs = UnionMsg::Lines(RequiredMember(in, "allMsg"));
}

void UnionBankInfo::Read(const Json &in)
{
	READ(in, code);
	Json res = RequiredMember(in, "res");
	ReadMember(res, "left_store_count", leftStoreCount);
	ReadMember(res, "left_consume_count", leftConsumeCount);
	READ(res, hasBankPwd);
	for(const Json &item : RequiredMember(res, "items").Items()) {
		// These two are named after the server's keys, as READ_REQUIRED requires, and start anew
		// for each item.
		int id = 0;
		int64_t count = 0;
		READ_REQUIRED(item, id, count);
		items.Set(id, count);
	}
}
}
