namespace VkoUI;

public sealed partial class XIUIMemoryGemThumbnail : XIUIThumbnailBase
{
    [Part<int>] public readonly XIUIText limitBreakCount;

    /// <summary>The face of who carries it.</summary>
    [Part] public readonly XIUILoadAssetImage equippingCharacter;

    [Field] private readonly XIUIImageChanger _limitBreakIcon;
    [Field] private readonly SceneObject _equipping;

    public override void OnSet()
    {
        base.OnSet();
        thumb.Set(entity.thumb);
        ThumbnailBehaviour.SetRarity(entity.rarity);
        ThumbnailBehaviour.SetParameter(entity.displayStatus, entity.parameterValue);
        _equipping.ActiveSelf = !string.IsNullOrEmpty(entity.equippingCharacter);
        _limitBreakIcon.Object.ActiveSelf = entity.limitBreakCount > 0;
        _limitBreakIcon.Set(LimitBreakPicture(entity.isMaxLimitBreakCount));
    }

    public new partial class Entity
    {
        public string? memoryGemId;
        public bool isMaxLimitBreakCount, isPartyMember;
        public int parameterValue;
    }
}
