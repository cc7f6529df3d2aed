namespace VkoUI;

/// <summary>A dialog for a fallen party. It shows the count that it is told, and keeps none of its own.</summary>
public abstract class UIBattleCountDownModal : UIModalBase
{
    [Field] private readonly XIUIText _countDown = null!;
    [Field] private readonly SceneObject _timer = null!;
    [Field] private readonly RectTransform _window = null!;

    /// <summary>What he may hope for who has fallen in co-op.</summary>
    [Field] private readonly XIUIFrame _prospects = null!;

    /// <summary>From the bottom of the screen, in co-op.</summary>
    [Field] private readonly float _windowOffset = 16;

    public enum ProspectsType { OTHERS_FIGHT_ON, ALL_HAVE_FALLEN }

    /// <summary>Below 0 the count is hidden. In co-op it only runs once nobody stands any more.</summary>
    public void SetCountDown(int time)
    {
        _timer.ActiveSelf = time >= 0;
        _countDown.Set(time);
        if (time >= 0) _countDown.PlayClip("Tick");
        _prospects.Set(time < 0 ? ProspectsType.OTHERS_FIGHT_ON : ProspectsType.ALL_HAVE_FALLEN);
    }

    /// <summary>In co-op the others fight on, so it is small and stands low, where they can be watched.</summary>
    protected void Place(bool isMulti)
    {
        if (isMulti) this.PlayClip("Together");
        _window.AnchorMin = _window.AnchorMax = new Vector2(0.5f, isMulti ? 0 : 0.5f);
        _window.AnchoredPosition = new Vector2(0, isMulti ? _windowOffset + _window.Size.Y * _window.Pivot.Y : 0);
        SetCountDown(-1);
    }
}

/// <summary>Asks whether to fight on.</summary>
public sealed partial class UIBattleContinueConfirmModal : UIBattleCountDownModal
{
    [Part<int>] public readonly XIUIText requireGemAmount;
    [Part] public readonly XIUIButtonExtends retireButton, continueButton;

    public override void OnSet() => Place(entity.isMulti);

    public partial class Entity
    {
        public int countDownTime;
        public bool isMulti;
    }
}

/// <summary>Says what fighting on costs.</summary>
public sealed partial class UIBattleContinueModal : UIBattleCountDownModal
{
    [Part<int>] public readonly XIUIText continuableNumber, requireGemAmount, beforeGemAmount, afterGemAmount;
    [Part] public readonly XIUIButtonExtends retireButton, continueButton, purchaseButton;
    [Field] private readonly XIUIFrame _notesContainer;
    [Field] private readonly SceneObject _price;

    public enum NotesType { ENOUGH_GEMS, NOT_ENOUGH_GEMS }

    public override void OnSet()
    {
        Place(entity.isMulti);
        continuableNumber.Object.ActiveSelf = entity.isContinueLimit;
        _price.ActiveSelf = entity.canContinue;
        UpdateGem(entity.beforeGemAmount, entity.afterGemAmount, entity.isEnoughGem);
    }

    public void UpdateGem(int before, int after, bool isEnoughGem)
    {
        beforeGemAmount.Set(before);
        afterGemAmount.Set(after);
        _notesContainer.Set(isEnoughGem ? NotesType.ENOUGH_GEMS : NotesType.NOT_ENOUGH_GEMS);
        // In co-op only his own stand up, and other things are to be said.
        _notesContainer.Object.ActiveSelf = !entity.isMulti || !isEnoughGem;
        continueButton.Object.ActiveSelf = isEnoughGem && entity.canContinue;
        purchaseButton.Object.ActiveSelf = !isEnoughGem && entity.canContinue && !entity.isMulti;
    }

    public partial class Entity
    {
        public int countDownTime;
        public bool isContinueLimit = true, canContinue = true, isEnoughGem = true, isMulti;
    }
}
