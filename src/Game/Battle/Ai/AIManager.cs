namespace Tarnel.Battle;

/// <summary>
/// What all AIs of a battle share: the usual tree of each label, and two switches that hold them all.
/// </summary>
public sealed class AIManager : StaticBehaviour<AIManager>
{
    [Field] private readonly AIAsset? _defaultEnemyActions = null;
    [Field] private readonly AIAsset? _defaultCharacterActions = null;

    /// <summary>The classes of the nodes that an interrupt may cut off.</summary>
    [Field] private readonly List<string> _interrupableCommandActions = [];

    /// <summary>Entries that the first event of every AI's mode PLAYABLE gets.</summary>
    [Field] public List<AIData> SpecialMagicDatas { get; private set; } = [];

    public bool IsPauseCharacter { get; set; }
    public bool IsPauseEnemy { get; set; }
    public List<AIController> Controllers { get; } = [];

    public TreeTemplate? GetAIDefaultEnemyAction(ActionLabel label) =>
        _defaultEnemyActions?.Actions.GetValueOrDefault(label);

    public TreeTemplate? GetAIDefaultCharacterAction(ActionLabel label) =>
        _defaultCharacterActions?.Actions.GetValueOrDefault(label);

    [Spare] public void RegisterAIController(AIController? controller)
    {
        if (controller.Exists()) Controllers.Add(controller);
    }

    public bool Interrupable(string className) => _interrupableCommandActions.Contains(className);
}
