namespace VkoUI;

public sealed partial class XIUICharacterThumbnail : XIUIThumbnailBase
{
    public enum EquipmentState { NONE, EQUIPPED }

    [Part] public readonly XIUIImageChanger weaponIcon, attributeIcon;
    [Part<int>] public readonly XIUIText limitBreakCount, epPercentage;
    [Part<EquipmentState>] public readonly XIUIImageChanger? head, body, arm, necklace, ring, special;
    [Part] public readonly XIUISortieInfo sortieInfo;

    /// <summary>Holds the count.</summary>
    [Field] private readonly XIUIImageChanger _limitBreakIcon;

    [Field] private readonly SceneObject _organized, _signs, _weapon;
    [Field] private readonly UIEpBonus _epBonus;

    public override void OnSet()
    {
        base.OnSet();
        thumb.Set(entity.thumb);
        ThumbnailBehaviour.SetRarity(entity.rarity);
        ThumbnailBehaviour.SetParameter(entity.displayStatus, entity.parameterValue);
        _signs.ActiveSelf = entity.attributeIcon >= 0;
        _weapon.ActiveSelf = entity.weaponIcon > 0;
        _organized.ActiveSelf = entity.isPartyMember;
        _limitBreakIcon.Object.ActiveSelf = !entity.isAwakening && entity.limitBreakCount > 0;
        _limitBreakIcon.Set(LimitBreakPicture(entity.isMaxLimitBreakCount));
        sortieInfo.SetVisible(entity.isDisplaySortieInfo);
        if (entity.isDisplayEpInfo) return;

        // A recycled cell may still show the bonus of another character.
        CancelEpFadeAnimation();
        _epBonus.SetAlpha(0);
    }

    public void PlayEpFadeAnimation()
    {
        if (entity.isDisplayEpInfo) _epBonus.StartFadeAnimationLoop();
    }

    public void SetEpContainerAlpha(float alpha, bool forceSet = false) =>
        _epBonus.SetAlpha(HasEntity && (forceSet || entity.isDisplayEpInfo) ? alpha : 0);

    public void CancelEpFadeAnimation() => _epBonus.CancelAnimation();

    public new partial class Entity
    {
        public string? characterId;
        public bool isMaxLimitBreakCount, isAwakening, isPartyMember, isDisplaySortieInfo, isDisplayEpInfo;
        public int parameterValue;

        /// <summary>Empties what is seen; ids, the bonus, the sorties and the actions stay.</summary>
        public override void Reset()
        {
            (overlay, displayStatus) = (UIConstant.ThumbnailOverlay.NONE, UIConstant.StatusType.NONE);
            isLock = isSelected = isMaxLimitBreakCount = isAwakening = isPartyMember = false;
            isDisplaySortieInfo = isDisplayEpInfo = false;
            rarity = maxRarity = parameterValue = limitBreakCount = weaponIcon = 0;
            attributeIcon = -1;
            head = body = arm = necklace = ring = special = EquipmentState.NONE;
            disabledLabel = thumb = "";
        }
    }
}
