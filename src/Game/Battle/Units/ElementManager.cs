/*
 * Fills a pool for each element through Instantiate and lends from it through PlayAnimation. A
 * spirit is free while its Owner is null, and it clears that itself, so nothing has to be handed
 * back here.
 */
namespace Tarnel.Battle;

/// <summary>Keeps a few spirits of each element that the party can call.</summary>
public sealed class ElementManager : StaticBehaviour<ElementManager>
{
    private readonly Dictionary<AttributeType, List<ElementUnitController>> _elements = [];

    [Field] public List<ElementAsset> ElementAssets { get; private set; } = [];
    public int MaxElementPoolCount { get; set; } = 3;

    /// <summary>
    /// Only tops the pool up: with one spirit of three it makes two more, and a second call makes
    /// none. An element without an asset gets no pool.
    /// </summary>
    public void Instantiate(AttributeType attribute)
    {
        if (ElementAssets.Find(asset => asset.AttributeType == attribute) is not { Controller: var template }) return;
        if (!_elements.TryGetValue(attribute, out var pool)) _elements[attribute] = pool = [];
        while (pool.Count < MaxElementPoolCount)
        {
            var element = template.Create(Object, static made => made.ActiveSelf = false).Get<ElementUnitController>()!;
            element.Initialize();
            pool.Add(element);
        }
    }

    /// <summary>Nothing plays while all spirits of the element are busy.</summary>
    public ElementUnitController? PlayAnimation(
        AttributeType attribute, string animationName, Vector3 position, CharacterUnitController owner, int effectSlot)
    {
        // Asking for the owner null finds a free spirit. Its PlayAnimation sets the owner at once,
        // so another call in the same frame can't take it too.
        var element = GetPlayingElementUnitController(attribute, null);
        element?.PlayAnimation(animationName, position, owner, effectSlot);
        return element;
    }

    public ElementUnitController? GetPlayingElementUnitController(
        AttributeType attribute, CharacterUnitController? owner) =>
        _elements.GetValueOrDefault(attribute)?.Find(element => element.Owner == owner);

    public sealed record ElementAsset(AttributeType AttributeType, Template Controller);
}
