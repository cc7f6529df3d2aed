/*
 * Holds one hidden card object per character id and lends these to the cut-in players. Both Play
 * methods look up the cards, stop whatever cut-in is running and start a CutinPlayer, which gives
 * the cards back and calls the callbacks. If cut-ins are switched off or no fitting card is there,
 * Skip calls the callbacks at once, so a caller needs no second path. The switches belong to the
 * current World, not to this component.
 */
namespace Tarnel.Battle;

/// <summary>
/// Keeps the cards of the party and plays the cut-ins of specials. Whatever happens, its caller is told to let the
/// battle go on, and then that the cut-in is over.
/// </summary>
public sealed class CutinManager : StaticBehaviour<CutinManager>, INeedsParts
{
    private readonly Dictionary<long, SceneObject> _characterCardObjects = [];
    /// <summary>
    /// Has no entry for a card that came through AddCharacterCardObject alone; its title is shown
    /// as empty.
    /// </summary>
    private readonly Dictionary<long, string> _titles = [];
    [Field] private readonly SpecialCutinAnimationManager _special = null!, _switchSpecial = null!;
    [Field] private readonly SpecialElementalCutinManager _elemental = null!;
    [Field] private readonly Template _card = null!;

    public static bool DisableCutinManager { get => Shared.IsAllOff; set => Shared.IsAllOff = value; }
    public static bool DisableMagicSpecial { get => Shared.IsMagicOff; set => Shared.IsMagicOff = value; }
    public static bool DisableSpecialAttack { get => Shared.IsSpecialOff; set => Shared.IsSpecialOff = value; }

    private static Switches Shared => World.Current.Only<Switches>();

    public void Init(Camera? camera) => Get<Canvas>()!.Camera = camera;

    /// <summary>Makes the card of a character, whose picture comes when it has loaded.</summary>
    /// <param name="title">The name of its special attack.</param>
    public void AddCharacterCard(long characterId, string thumbnail, string? title = null)
    {
        // The first card and title of an id stay. While cut-ins are off nothing is stored, so
        // switching them on later still skips this character until its card is added.
        if (DisableCutinManager || _characterCardObjects.ContainsKey(characterId)) return;
        _titles[characterId] = title ?? "";
        var card = _card.Create(Object);
        foreach (var picture in card.GetBelow<XIUILoadAssetImage>()) picture.Set(thumbnail);
        AddCharacterCardObject(characterId, card);
    }

    public void AddCharacterCardObject(long characterId, SceneObject cardObject)
    {
        if (DisableCutinManager) return;
        cardObject.SetParent(Object);
        cardObject.ActiveSelf = false;
        // A second object for the same id is hidden below this one too, but never played.
        _characterCardObjects.TryAdd(characterId, cardObject);
    }

    public void PlaySpecialCutin(
        AttributeType attributeType, long characterId, bool isSwitch, Direction direction, Action? onReStart,
        Action? onComplete)
    {
        if (DisableCutinManager || DisableSpecialAttack
            || !_characterCardObjects.TryGetValue(characterId, out var card))
        {
            Skip(onReStart, onComplete);
            return;
        }
        // Switching a player off runs its End, which returns its cards and calls its callbacks.
        // This has to happen before Play overwrites those callbacks or borrows the same card.
        StopAll();
        (isSwitch ? _switchSpecial : _special)
            .Play(new CutinCard(card, attributeType), _titles.GetValueOrDefault(characterId, ""),
                direction == Direction.Left, onReStart, onComplete);
    }

    public void PlayMagicSpecialCutin(
        IReadOnlyList<AttributeType> attributeTypes, IReadOnlyList<long> characterIds, AttributeType attributeType,
        Action? onReStart, Action? onComplete)
    {
        // Attributes are paired by position before anything is filtered, so each stays with its
        // id. Ids 5, 8, 8 with attributes a, b, c and no card for 5 give one card: 8 with b.
        CutinCard[] cards =
        [
            .. characterIds.Select((id, i) => (Id: id, Attribute: attributeTypes.ElementAtOrDefault(i)))
                .Where(one => _characterCardObjects.ContainsKey(one.Id)).DistinctBy(one => one.Id)
                .Select(one => new CutinCard(_characterCardObjects[one.Id], one.Attribute)),
        ];
        if (DisableCutinManager || DisableMagicSpecial || attributeType == AttributeType.None
            || !_elemental.CanShow(cards.Length))
        {
            Skip(onReStart, onComplete);
            return;
        }
        StopAll();
        _elemental.Play(cards, attributeType, onReStart, onComplete);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The battle's own clocks stand still while a cut-in plays.
        Object.Clock = World.Clock;
    }

    /// <summary>
    /// Keeps the order of CutinPlayer.End: first restart, then completion.
    /// </summary>
    private static void Skip(Action? onReStart, Action? onComplete)
    {
        onReStart?.Invoke();
        onComplete?.Invoke();
    }

    private void StopAll() => _special.Object.ActiveSelf = _switchSpecial.Object.ActiveSelf =
        _elemental.Object.ActiveSelf = false;

    private sealed class Switches
    {
        public bool IsAllOff, IsMagicOff, IsSpecialOff;
    }
}

/// <summary>
/// Attribute colours the slot of this card; in an element attack it may differ from the attribute
/// of the attack itself.
/// </summary>
public readonly record struct CutinCard(SceneObject Card, AttributeType Attribute);
