namespace VkoUI;

/// <summary>The card of one who can be taken along, under the name of his player.</summary>
public sealed partial class XIUIQuestSupportMember : XIUICustomBase
{
    public enum DisplayPanel { CHARACTER, EQUIPMENT, STATUS }

    [Part] public readonly XIUIPartyCharacter character;
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part] public readonly XIUIPartyCharacterEquipmentList equipment;
    [Part] public readonly XIUIPartyCharacterStatus status;
    [Part<int>] public readonly XIUIText rank;
    [Part] public readonly XIUIText userName;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly SceneObject _member, _blank, _select, _overlay;

    public override void OnSet()
    {
        (_member.ActiveSelf, _blank.ActiveSelf) = (!entity.isBlank, entity.isBlank);
        (_select.ActiveSelf, _overlay.ActiveSelf) = (entity.isSelected, entity.isMaxPlayCount);
        rank.Object.ActiveSelf = entity.supporterType == UIQuestConstant.SupporterType.FRIEND;
        memoryGem.Object.ActiveSelf = !string.IsNullOrEmpty(entity.memoryGem.thumb);
    }

    public void ShowPanel(DisplayPanel panel) => (equipment.Object.ActiveSelf, status.Object.ActiveSelf) =
        (panel == DisplayPanel.EQUIPMENT, panel == DisplayPanel.STATUS);

    public partial class Entity
    {
        public UIQuestConstant.SupporterType supporterType;
        public bool isSelected, isBlank;

        /// <summary>He has helped today, and takes no taps.</summary>
        public bool isMaxPlayCount;
    }
}

public sealed class XIUIQuestSupportMemberVirtualScrollView
    : XIUIVirtualScrollView<XIUIQuestSupportMember.Entity, XIUIQuestSupportMember>;
