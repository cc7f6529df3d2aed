/*
 * Shows one co-op party out of entity.parties and turns to its neighbours by arrow or swipe. OnSet
 * settles only the number, the arrows and the invitation; the party's models and combat powers
 * follow in In. Arrows and swipes both go through Slide, which starts SlideAsync unless a turn is
 * already running. The party in front is known by entity.focusedPartyNumber alone, which
 * SlideAsync writes.
 */
namespace VkoUI;

/// <summary>Where playing together begins: one co-op party at a time, and beside it the ways on.</summary>
public sealed partial class UIMultiTopView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends questSelectionButton, partyFormationButton;
    [Part] public readonly XIUIButtonExtends roomNumberButton, roomListButton, copyCodeButton;

    /// <summary>What others type to play on this machine; null where it isn't open to them.</summary>
    [Part] public readonly XIUIText hostCode;

    [Field] private readonly XIUIText _partyNumber;
    [Field] private readonly XIUIMultiTopParty _party;
    [Field] private readonly XIUIText[] _combatPowers = [];
    [Field] private readonly UISwipeRecognizer _swipe;
    [Field] private readonly VkoUIButton _leftArrow, _rightArrow;
    [Field] private readonly SceneObject _invitation;
    [Field] private readonly ClipPlayer _ways;

    /// <summary>
    /// True from the start of a turn to its end. Steps asked for meanwhile are dropped, not queued.
    /// </summary>
    private bool _isSliding;

    public override void OnSet()
    {
        _invitation.ActiveSelf = !string.IsNullOrEmpty(entity.hostCode);
        _leftArrow.Object.ActiveSelf = _rightArrow.Object.ActiveSelf = entity.parties.Length > 1;
        ShowNumber();
    }

    public override void In()
    {
        base.In();
        if (Focused is { } party)
        {
            _party.Set(party);
            _party.PrepareLoad();
            _party.Load();
            ShowCombatPowers();
        }
        _ways.Play("In");
    }

    public override void Out()
    {
        base.Out();
        _ways.Play("Out");
    }

    protected override void OnFirstSet()
    {
        _swipe.AddEventListener(OnSwipe);
        _leftArrow.onClick += () => Slide(-1);
        _rightArrow.onClick += () => Slide(1);
    }

    /// <summary>
    /// Number 1 is index 0. An empty array or a number out of range gives null, and In then shows
    /// no party.
    /// </summary>
    private XIUIMultiTopParty.Entity? Focused => entity.parties.ElementAtOrDefault(entity.focusedPartyNumber - 1);

    private void OnSwipe(UIGestureRecognizer.State state, UIGestureData gesture)
    {
        if (state != UIGestureRecognizer.State.MoveEnded || !(gesture.isFlicked || gesture.isSwiped)) return;
        var way = gesture.touchData.distance;
        // Mostly vertical swipes are ignored. A swipe to the right (X above 0) goes back one
        // party, one to the left goes on.
        if (Math.Abs(way.X) > Math.Abs(way.Y)) Slide(way.X > 0 ? -1 : 1);
    }

    private void Slide(int step)
    {
        if (!_isSliding && entity.parties.Length > 0) SlideAsync(step).Forget("Turning to another party");
    }

    /// <summary>One after the last is the first.</summary>
    private async Task SlideAsync(int step)
    {
        _isSliding = true;
        try
        {
            var count = entity.parties.Length;
            // Adding count keeps the remainder from going negative. With 3 parties, a step of -1
            // from number 1 gives (0 - 1 + 3) % 3 + 1 = 3.
            entity.focusedPartyNumber = (entity.focusedPartyNumber - 1 + step + count) % count + 1;
            UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
            // The old party leaves on the side opposite to the new one's entrance: for step 1 it
            // goes left and the next comes from the right.
            await _party.FadeOut(-step);
            _party.Set(Focused!);
            ShowCombatPowers();
            ShowNumber();
            await _party.SlideIn(step);
        }
        finally
        {
            // Reset even when an animation throws, or no later turn could start.
            _isSliding = false;
        }
    }

    private void ShowNumber() => _partyNumber.Set(entity.focusedPartyNumber);

    private void ShowCombatPowers()
    {
        // Needs a focused party, and a text in _combatPowers for each of its members, in the same
        // order.
        foreach (var (index, member) in Focused!.Members.Index())
        {
            _combatPowers[index].Object.ActiveSelf = member.Model.Length > 0;
            _combatPowers[index].Set(member.CombatPower);
        }
    }

    public partial class Entity
    {
        public XIUIMultiTopParty.Entity[] parties = [];

        /// <summary>Counted from 1; follows what the player turns to.</summary>
        public int focusedPartyNumber = 1;
    }
}
