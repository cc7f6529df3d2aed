using static VkoUI.UICharacterDetailsView;

namespace Tarnel;

/// <summary>A screen that shows one character's details before its card, which can be zoomed.</summary>
public abstract class CharacterCardScreenState : OutGameScreenState
{
    [Inject] private readonly UIFrontView _uiFront = null!;

    private readonly ViewModule<UICharacterDetailsCardView> _card = new();
    private readonly ViewModule<UICharacterDetailsView> _details = new();

    protected UICharacterDetailsCardView Card => _card.View;
    protected internal UICharacterDetailsView Details => _details.View;

    protected static string BackgroundOf(CharacterCard character) =>
        $"ImageAssets/Background/Character/character_background_{character.Attribute}";

    protected override IStateModule[] Modules => [_card, _details];

    /// <summary>Brings both views over whatever else the pool keeps.</summary>
    protected void ArrangeViews()
    {
        _card.Handler.MoveFront();
        _details.Handler.MoveFront();
    }

    protected internal void SetVisibleCard(bool isVisible)
    {
        if (isVisible) _card.Handler.FadeIn(0);
        else _card.Handler.FadeOut(0);
        Card.SetTouchEnable(false);
    }

    protected internal void ShowDetails(bool isVisible, Transition transition = Transition.DEFAULT)
    {
        if (isVisible) _details.Handler.FadeIn(0);
        Details.SetTouchEnable(isVisible);
        if (isVisible) Details.In(transition);
        else Details.Out(transition);
    }

    protected void SetCard(CharacterCard character, XIUILoadCardEffectRender.PositionType position) =>
        Card.Set(new() { card = character.CardPath, positionType = position, onClick = () => Zoom(false) });

    /// <summary>What is the same for one that is owned and one that is not.</summary>
    protected internal XIUICharacterDetails.Entity CreateDetails(CharacterCard character) => new()
    {
        name = character.Name,
        nickName = character.Title,
        attributeIcon = character.Attribute,
        strategyType = character.StrategyPolicyName,
        isMaterial = character.IsMaterialCharacter(),
        status = { unitPreview = character.UnitPreviewAssetPath },
        material = { explanation = character.Description },
        cardButton = { onClick = () => Zoom(true) },
        voiceButton = { onClick = () => Greet(character) },
    };

    /// <summary>
    /// Shuts or opens all that would change the character. The views are kept, so each visit says it anew.
    /// </summary>
    protected void SetEditable(bool isEditable)
    {
        var page = Details.detailsContainer;
        foreach (var button in (XIUIButtonExtends[])[page.weaponButton, page.dressButton, page.strategyButton,
            page.status.equipmentButton])
            button.SetEnabled(isEditable);
        foreach (var slot in page.status.Slots) slot.SetButtonEnabled(isEditable);
        foreach (var tab in (XIUITabButton[])[Details.refineTab, Details.aumraBoardTab, Details.evolutionTab,
            Details.statusWaterTab])
            tab.SetEnabled(isEditable);
    }

    protected override void OnStateEnd()
    {
        if (!World.IsClosing && _card.HasView) Card.Unzoom();
        base.OnStateEnd();
    }

    private void Greet(CharacterCard character)
    {
        SoundManager.Instance.PlayCharacterDetailRandomVoice(character.SoundId);
        Details.detailsContainer.status.unitPreview.InvokeCompleteAction();
    }

    private void Zoom(bool zoomsIn)
    {
        if (Card.IsAnimating || IsActing) return;
        ShowDetails(!zoomsIn);
        Zoom(Card, zoomsIn);
    }

    /// <summary>A zoomed card has the whole screen, without the header.</summary>
    protected internal void Zoom(UICardView card, bool zoomsIn)
    {
        card.Zoom(zoomsIn);
        card.SetTouchEnable(zoomsIn);
        if (zoomsIn) _uiFront.HideHeader();
        else _uiFront.ShowHeader();
    }
}
