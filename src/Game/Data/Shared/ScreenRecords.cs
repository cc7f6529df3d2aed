namespace Tarnel.Models;

/// <summary>Which screen comes next, and how the player has come home.</summary>
public sealed class UIInfo
{
    public UIIndex SelectedIndex { get; private set; }

    /// <summary>Where to go when the battle or the story has ended.</summary>
    public UIIndex OutGameTransitionIndex { get; private set; }

    /// <summary>The facility that was entered last: the hero stands before it.</summary>
    public UIIndex HomeCharacterPositionIndex { get; private set; }

    public bool IsDairyFirstLogin { get; set; }

    /// <summary>Something has come uninvited on this way home: what else there is waits until home is left.</summary>
    public bool HasBeenTold { get; set; }

    public void GoTo(UIIndex screen) => SelectedIndex = screen;
    public void GoAfterBattle(UIIndex screen) => OutGameTransitionIndex = screen;
    public void StandAt(UIIndex facility) => HomeCharacterPositionIndex = facility;

    /// <summary>The screen to open now; one that a battle has named counts before that of a jump.</summary>
    public (UIIndex Screen, bool IsAfterBattle) Take()
    {
        var (jump, afterBattle) = (SelectedIndex, OutGameTransitionIndex);
        SelectedIndex = OutGameTransitionIndex = UIIndex.None;
        return afterBattle == UIIndex.None ? (jump, false) : (afterBattle, true);
    }
}

public enum ListMode
{
    CharacterCollection, CharacterCollectionParty, CharacterCollectionRefine, CharacterCollectionFavorite,
    AumraBoardCollectionRefine, MemoryGemList, MemoryGemListParty, MemoryGemListRefine, MemoryGemListLimitBreak,
    EquipmentList, IdentityList, CharacterCollectionMultiParty, MemoryGemListMultiParty, CharacterCollectionSupport,
    MemoryGemListSupport,
}

/// <summary>Which list the shared list screen opens.</summary>
public sealed class CommonListRootInfo
{
    public ListMode SelectedListMode { get; set; }
}

/// <summary>Whose profile is shown.</summary>
public sealed class ProfileInfo
{
    public bool isSelf { get; private set; }
    public long friendUserId { get; private set; }

    public void ShowOwn() => isSelf = true;
    public void Show(long friendUserId) => (isSelf, this.friendUserId) = (false, friendUserId);
}

public enum IdentityRightViewType { PERSON_DETAILS, REWARD_LIST }

public sealed class IdentityDetailsListInfo
{
    public long MasterIdentityId { get; set; }
    public IdentityRightViewType RightViewType { get; set; }
}

/// <summary>How the mission screen was left, so that it opens there again.</summary>
public sealed class MissionInfo
{
    /// <summary>The one whose screen the player has gone to.</summary>
    public ModelMission? SelectedMission { get; set; }

    /// <summary>The one that has named that screen: a mission may ask for others.</summary>
    public ModelMission? SelectedMissionForTransition { get; set; }

    /// <summary>The tab to open when no mission is selected.</summary>
    public MissionCategory MissionCategory { get; private set; }

    public float ScrollPosition { get; set; }

    public void OpenAt(MissionCategory tab) => MissionCategory = tab;

    public void ClearSelectedMission()
    {
        SelectedMission = SelectedMissionForTransition = null;
        (MissionCategory, ScrollPosition) = (MissionCategory.None, 0);
    }
}
