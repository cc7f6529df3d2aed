namespace VkoUI;

public sealed partial class XIUIPartyMember : XIUIMemberBase
{
    [Part] public readonly XIUISortieInfo sortieInfo;
    [Part<int>] public readonly XIUIText epPercentage;

    [Field] private readonly SceneObject _attributeMatchBottomLine, _disableSortieOverlay, _epBonusContainer;
    [Field] private readonly SceneObject _memoryGemBlankImage;

    private XIUIButtonExtends[] HeldButtons => [character.button, memoryGem.button];

    public override void OnSet()
    {
        base.OnSet();
        SetSupporter(entity.isSupporter);
        SetAbyssDisplay();
        _epBonusContainer.ActiveSelf = entity.isDisplayEpInfo;
    }

    /// <summary>What is borrowed can't be changed, so its empty gem place has no plus.</summary>
    public void SetSupporter(bool isSupporter)
    {
        equipment.equipButton.SetActive(!isSupporter);
        _memoryGemBlankImage.ActiveSelf = entity.isMemoryGemBlank && !isSupporter;
    }

    public void SetAbyssDisplay()
    {
        var isAbyss = entity.contentType == UIQuestConstant.QuestContentType.ABYSS;
        sortieInfo.SetVisible(isAbyss);
        _disableSortieOverlay.ActiveSelf = isAbyss && entity.sortieInfo.sortieAmountLeft == 0;
        equipment.SetDisableEquipment(isAbyss && entity.sortieInfo.sortieAmountLeft < entity.sortieInfo.sortieMax);
    }

    public void ShowAttributeMatchEffect()
    {
        character.PlayAttributeIconBlinkAnimation();
        _attributeMatchBottomLine.ActiveSelf = true;
    }

    public void HideAttributeMathEffect()
    {
        character.StopAttributeIconBlinkAnimation();
        _attributeMatchBottomLine.ActiveSelf = false;
    }

    /// <summary>A long press that opens details must not also turn the page.</summary>
    public void SetLockLongTapSwipe(CarouselRectBase partyList)
    {
        Watch(character.button.uiButton, () => entity.isBlank);
        Watch(memoryGem.button.uiButton, () => entity.isMemoryGemBlank);

        void Watch(UIButton? held, Func<bool> isEmpty)
        {
            if (held is null) return;
            held.longTapSec = UIConstant.LONG_PRESS_TIME;
            held.onUp = () => partyList.isDragEnabled = true;
            held.onLongTap = () =>
            {
                if (!isEmpty() && !entity.isSupporter && !partyList.PageDragging) partyList.isDragEnabled = false;
            };
        }
    }

    public void CanceledLongTap()
    {
        foreach (var held in HeldButtons)
        {
            held.button.StopLongTapRoutine();
            held.StopLongTap();
        }
    }

    public new partial class Entity
    {
        public bool isSupporter, isDisplayEpInfo;
        public UIQuestConstant.QuestContentType contentType;
    }
}
