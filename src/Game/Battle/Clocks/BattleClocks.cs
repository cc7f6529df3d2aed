namespace Tarnel.Battle;

/// <summary>The clocks of a battle. They stand below the game's own, which screens go on using meanwhile.</summary>
public sealed class BattleClocks
{
    /// <summary>The step of all battle logic, before any clock scales it.</summary>
    public const float BattleDeltaTime = World.FrameTime;

    private readonly Clock _root = World.Current.Clock.Child(nameof(Root));
    private readonly Clock _controller;
    private readonly Clock _battleSystem;

    public BattleClocks() =>
        (_controller, _battleSystem) = (_root.Child(nameof(Controller)), _root.Child(nameof(BattleSystem)));

    /// <summary>Everything of the battle.</summary>
    public static Clock Root => Own._root;

    /// <summary>All units.</summary>
    public static Clock Controller => Own._controller;

    public static Clock BattleSystem => Own._battleSystem;

    private static BattleClocks Own => World.Current.Only<BattleClocks>();

    public static Clock? Find(string key) => key switch
    {
        nameof(Root) => Root,
        nameof(Controller) => Controller,
        nameof(BattleSystem) => BattleSystem,
        _ => null,
    };
}
