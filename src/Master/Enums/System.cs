/*
 * Names the numbers for home screen links, login announcements and tutorial windows.
 */
namespace Tarnel.Master;

public enum HomePackTransition : uint
{
    Invalid, Lottery, Shop, Quest, BeginnerMission, CampaignMission, FriendInvitation,
}

public enum LoginAnnouncementType : uint { Image, Movie }

public enum MasterTutorialModalType : uint { Image, ImageText }
