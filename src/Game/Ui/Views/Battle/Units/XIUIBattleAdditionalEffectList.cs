/*
 * Shows a unit's effects as a row of icons, turns pages when they outnumber the slots, and counts
 * their seconds down. Assigning or resetting the entity's list raises resetEffectList; OnSet then
 * redraws the slots and reports a changed count. Between those calls Update lowers the times,
 * starts blinking and turns pages. Fill joins a slot to its effect on the present page, the icon
 * does the sliding and blinking, and EfficacyIconSpriteStore chooses the sprite.
 */
using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>
/// The row writes remain and isBlinking back into the same object that the entity's list holds, so
/// a redraw of that object goes on from the time it had reached.
/// </summary>
public sealed class BattleAdditionalEffect
{
    public EfficacyType efficacyType = EfficacyType.NONE;
    public bool isBlinking;

    /// <summary>Seconds; the row counts them down.</summary>
    public float remain;
}

/// <summary>
/// The icons of what works on a unit. Where there are more than it has slots it turns pages, and one that is about to
/// end blinks.
/// </summary>
public sealed partial class XIUIBattleAdditionalEffectList : BattleWidget, IUpdate
{
    private const float BLINK_DURATION = 4;

    [Field] private readonly EfficacyIconSpriteStore _sprites = new();

    /// <summary>Seconds for which a page stays.</summary>
    [Field] private readonly float _changedTime = 5;

    private int _page;
    private float _elapsedTime;
    private bool _isPause;

    public int buffCount { get; private set; }
    public Action<int>? onUpdateBuffCount { get; set; }

    /// <summary>
    /// Looked up once and then kept; the position in this array is the slot number.
    /// </summary>
    private BattleAdditionalEffectIcon[] Icons => field ??= [.. Object.GetBelow<BattleAdditionalEffectIcon>()];

    /// <summary>It draws anew only where the record says that its list has changed.</summary>
    public override void OnSet()
    {
        if (!entity.resetEffectList) return;
        var effects = entity.effectList;
        (entity.resetEffectList, _page, _elapsedTime) = (false, 0, 0);
        // A remain of 0 counts as no time limit, so such an effect does not blink.
        foreach (var effect in effects) effect.isBlinking = effect.remain is > 0 and <= BLINK_DURATION;
        for (var i = 0; i < Icons.Length; i++) Fill(i);
        if (buffCount == effects.Count) return;
        // Stored before the callback, so that a listener reading buffCount sees the new number.
        buffCount = effects.Count;
        onUpdateBuffCount?.Invoke(buffCount);
    }

    public void Pause() => SetPaused(true);
    public void Resume() => SetPaused(false);
    public void SetVisible(bool isVisible) => canvasGroup.Alpha = isVisible ? 1 : 0;

    public void Reset()
    {
        foreach (var icon in Icons) icon.Blink(false);
        Resume();
    }

    public void Update()
    {
        var effects = entity.effectList;
        // A pause stops the countdown and the page timer as well as the blinking.
        if (_isPause || effects.Count == 0) return;
        var delta = Object.Clock.Delta;
        // The page timer runs only while there are more effects than slots, since the addition is
        // skipped otherwise.
        if (effects.Count > Icons.Length && (_elapsedTime += delta) > _changedTime) TurnPage();
        for (var i = 0; i < effects.Count; i++)
        {
            if (effects[i] is not { remain: > 0 } effect) continue;
            effect.remain = Math.Max(0, effect.remain - delta);
            if (effect.isBlinking || effect.remain > BLINK_DURATION) continue;
            effect.isBlinking = true;
            // With 4 slots, effect 6 lies on page 1 in slot 2. An effect on another page only gets
            // its flag, and Fill starts the blink when that page comes up.
            if (i / Icons.Length == _page) Icons[i % Icons.Length].Blink(true);
        }
    }

    private void SetPaused(bool isPause)
    {
        _isPause = isPause;
        foreach (var icon in Icons) icon.SetPaused(isPause);
    }

    /// <summary>
    /// With 10 effects and 4 slots the pages run 0, 1, 2, 0. The page number changes at once, but
    /// each slot is filled only when its icon has slid out.
    /// </summary>
    private void TurnPage()
    {
        (_elapsedTime, _page) = (0, (_page + 1) * Icons.Length < entity.effectList.Count ? _page + 1 : 0);
        foreach (var (slot, icon) in Icons.Index()) icon.Turn(() => Fill(slot));
    }

    private void Fill(int slot)
    {
        var index = _page * Icons.Length + slot;
        // The last page may be partly full; a slot beyond the list gets no sprite and does not
        // blink.
        var effect = index < entity.effectList.Count ? entity.effectList[index] : null;
        Icons[slot].SetSprite(effect is null ? null : _sprites.GetSpriteBy(effect.efficacyType));
        Icons[slot].Blink(effect?.isBlinking ?? false);
    }

    public partial class Entity
    {
        /// <summary>
        /// True from the start, so that the first OnSet draws even if no list was assigned.
        /// </summary>
        public bool resetEffectList = true;

        /// <summary>
        /// Only assigning raises the flag. After adding to the list in place, raise resetEffectList
        /// as well, or OnSet draws nothing new.
        /// </summary>
        public List<BattleAdditionalEffect> effectList
        {
            get;
            set => (field, resetEffectList) = (value, true);
        } = [];

        public void Reset()
        {
            // Must read the count before Clear. The "or" keeps a redraw that is already due, and a
            // list that was empty asks for none.
            resetEffectList |= effectList.Count > 0;
            effectList.Clear();
        }
    }
}

/// <summary>One slot of the row, on the image that it shows.</summary>
public sealed class BattleAdditionalEffectIcon : Component
{
    private const float TurnSeconds = 0.25f, Slide = 10;

    private Vector2? _rest;
    private bool _isBlinking, _isPaused;

    private Image Icon => field ??= Get<Image>()!;
    private Vector2 Rest => _rest ??= Object.Rect.AnchoredPosition;

    public void SetSprite(Sprite? sprite)
    {
        // Ends a slide that still runs, which would go on moving the icon after Place has put it
        // at rest.
        this.Stopped();
        Place(0);
        (Icon.Sprite, Icon.Enabled) = (sprite, sprite is not null);
    }

    public void Blink(bool isBlinking)
    {
        if (isBlinking == _isBlinking) return;
        _isBlinking = isBlinking;
        ShowBlink();
    }

    public void SetPaused(bool isPaused)
    {
        if (isPaused == _isPaused) return;
        _isPaused = isPaused;
        ShowBlink();
    }

    /// <summary>Slides out to the right, is filled anew, and slides in from the left.</summary>
    public void Turn(Action fill) => SlideBetween(0, 1, Ease.QuadIn).Then(() =>
    {
        // Called at the end of the way out, where the alpha is 0, so the change of sprite goes
        // unseen.
        fill();
        SlideBetween(-1, 0, Ease.QuadOut);
    });

    private Tween SlideBetween(float from, float to, Ease ease) =>
        this.Stopped().Run(this, from, to, TurnSeconds, static (self, aside) => self.Place(aside)).With(ease);

    /// <summary>
    /// Takes -1 to 1, where 0 is at rest and opaque; 0.5 lies 5 units to the right at half alpha.
    /// </summary>
    private void Place(float aside)
    {
        Object.Rect.AnchoredPosition = Rest + new Vector2(aside * Slide, 0);
        Icon.Color = Color.White.WithAlpha(1 - MathF.Abs(aside));
    }

    private void ShowBlink()
    {
        // The two flags are kept apart, so an icon whose blink is set during a pause starts
        // blinking on Resume.
        if (_isBlinking && !_isPaused) Icon.Fade(1, 0.2f, 0.75f, Ease.QuadInOut).Repeat();
        else Icon.HoldAlpha(1);
    }
}

/// <summary>The icons of buffs, debuffs and ailments, each list in the order of its hundred.</summary>
public sealed class EfficacyIconSpriteStore
{
    [Field] private readonly Sprite[] _buffSprites = [], _debuffSprites = [], _statusAlimentSprites = [];

    public Sprite? GetSpriteBy(EfficacyType efficacyType)
    {
        // The hundreds choose the list and the rest the place in it: 103 gives _debuffSprites[3].
        // A place beyond the end takes the last sprite; an empty list or a group from 3 up gives
        // null.
        var (group, index) = Math.DivRem((int)efficacyType, 100);
        var sprites = group switch { 0 => _buffSprites, 1 => _debuffSprites, 2 => _statusAlimentSprites, _ => [] };
        return sprites.Length == 0 ? null : sprites[Math.Min(index, sprites.Length - 1)];
    }
}
