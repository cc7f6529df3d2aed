/*
 * Sends attack commands straight to an enemy, either from a panel that can be dragged or from the
 * switches "Enemy" and "Attack". InitializeSystem puts Draw on a layer of its own; Draw and
 * DrawChoices keep the selection up to date, and PlayEnemyAction uses it, on a press or on each
 * update while looping. The switches ignore that selection and work with the first enemy of the
 * battle. Both ways meet in Play.
 */
using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Has an enemy of the running battle play one of its attacks, once or over and over, past its AI.</summary>
public sealed class DebugEnemyActionGui : SystemInstanceBase<DebugEnemyActionGui>, IUpdate
{
    private const string Attack = "Battle_Attack";

    /// <summary>
    /// The action index is a place in the sorted list of attacks, while the clip index is the
    /// attack's number. With attacks 1 and 3, place 1 means number 3.
    /// </summary>
    private int _selectedEnemyIndex, _selectedActionIndex, _animationClipIndex;
    private bool _enemyListOpened, _actionListOpened, _loop, _isDragged;

    public Rect WindowRect { get; set; } = new(0, 0, 520, 1000);

    /// <summary>The enemies are read anew each time: the panel outlives a stage.</summary>
    private EnemyUnitController? Enemy => BattleManager.Instance?.Enemies.ElementAtOrDefault(_selectedEnemyIndex)?.Ctrl;

    public static DebugEnemyActionGui CreateInstance() => CreateInstanceWithoutTemplate(nameof(DebugEnemyActionGui));
    public static void DestroyInstance() => Instance?.Object.Destroy();

    public static EnemyUnitController? FindEnemy(string uniqueId) =>
        BattleManager.Instance?.Enemies.Find(enemy => enemy.UniqueId == uniqueId)?.Ctrl;

    public static string GetEnemyName(string uniqueId) => FindEnemy(uniqueId)?.GetName() ?? "";

    /// <summary>
    /// For sheets: "set Enemy" stops all AIs and puts one enemy before the player, "set Attack" moves it.
    /// </summary>
    public static void Offer(DriveSwitches switches)
    {
        switches.Add("Enemy", id => PoseAsync(id).Forget("Posing an enemy"));
        switches.Add("Attack", number => Play(BattleManager.Instance?.Enemies.FirstOrDefault()?.Ctrl, (int)number));
    }

    public void PlayEnemyAction() => Play(Enemy, _animationClipIndex);

    void IUpdate.Update()
    {
        if (_loop) PlayEnemyAction();
    }

    protected override void InitializeSystem() => GuiLayer.Create(this, Draw);

    private static void Play(EnemyUnitController? enemy, int number)
    {
        // A missing, destroyed or dead enemy is passed over, so the loop can keep running between
        // stages.
        if (enemy is { IsDestroyed: false, IsAlive: true })
        {
            enemy.AddStateCommand(UnitState.Attack, false, number, 0, StateCommand.AllClips);
        }
    }

    private static async Task PoseAsync(long enemyId)
    {
        if (BattleManager.Instance is not { CurrentPlayer: { } player } battle) return;
        // Stopped before the waiting below, so that the AIs don't act while the new enemy is
        // loaded.
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true;
        await EnemyHolder.Instance!.ReplaceEnemy(BattleMaster.Instance.MasterEnemyContainer.Require(enemyId), level: 1);
        BattleManager.Instance!.VisibleEnemyTargetEffectAll(true);
        // Read only after the replacement, which changes who stands first in the list.
        var enemy = battle.Enemies[0].Ctrl!;
        await BulletSpawner.Instance!.Load(enemy.RegisteredBulletIds());
        // Lines up the active members to the left and off the player's line: slot 1 stands at x =
        // -5, slot 2 at -6.
        foreach (var team in battle.Party) team.ActiveMember.Ctrl?.SetPosition(new(-4 - team.SlotId, 0, 2));
        // Comes after the loop, which may have moved the player as one of the active members.
        player.SetPosition(default);
        enemy.SetPosition(new(3.5f, 0, 0));
        enemy.SetDirection(Direction.Left);
        enemy.SetTargetObject(player);
        player.SetTargetObject(enemy);
    }

    private static void Selector(
        Gui gui, ref int index, ref bool isOpen, SelectorContents[] contents, Action<int> select)
    {
        // As an unsigned number a negative index is huge, so this one test also catches it, and an
        // empty list too.
        if ((uint)index >= contents.Length) return;
        using var box = gui.Box();
        if (gui.Button(contents[index].Name, isOpen)) isOpen = !isOpen;
        // A pick closes the list, which ends the loop as well; entries below the picked one aren't
        // drawn in that pass.
        for (var i = 0; isOpen && i < contents.Length; i++)
        {
            using var row = gui.Row();
            gui.Space(30);
            if (!gui.Button(contents[i].Name)) continue;
            (index, isOpen) = (i, false);
            // Hands on the entry's own number, which need not be its place in the list.
            select(contents[i].Index);
        }
    }

    private void Draw(Gui gui)
    {
        gui.FontSize = 24;
        using var window = gui.Area(WindowRect);
        using var box = gui.Box();
        // A drag that has begun goes on when the finger slips off the title, and ends once there
        // is no touch.
        var isHeld = gui.RepeatButton("Enemy Action") || _isDragged;
        _isDragged = isHeld && World.Input.Touches.Count > 0;
        if (_isDragged)
        {
            var way = World.Input.Touches[0].Delta;
            // From screen pixels to units of the layer: at a layer height of 1000 on a screen of
            // 2000, a move of 10 becomes 5.
            way *= gui.Layer.Height / World.Screen.Size.Y;
            // Y is subtracted because touches count upwards and the window's position downwards.
            WindowRect = WindowRect with { X = WindowRect.X + way.X, Y = WindowRect.Y - way.Y };
        }
        if (BattleManager.Instance is { } battle) DrawChoices(gui, battle);
        if (gui.Button("Quit")) DestroyInstance();
    }

    private void DrawChoices(Gui gui, BattleManager battle)
    {
        // A later stage may have fewer enemies than the one the choice was made in.
        if (_selectedEnemyIndex >= battle.Enemies.Count) _selectedEnemyIndex = _selectedActionIndex = 0;
        // Drawn before the attacks are listed, so that a newly picked enemy shows its own attacks
        // at once, from the first.
        Selector(gui, ref _selectedEnemyIndex, ref _enemyListOpened,
            [.. battle.Enemies.Select((enemy, i) => new SelectorContents(i, GetEnemyName(enemy.UniqueId)))],
            _ => _selectedActionIndex = 0);
        gui.Space(10);
        // Sorted by number, so Attack10 follows Attack2. Ids with anything but a number after the
        // prefix get -1 and drop out.
        SelectorContents[] attacks =
        [
            .. from animation in Enemy.Exists() ? Enemy.TimelineAnimator.Animations : []
               where animation.Id.StartsWith(Attack, StringComparison.Ordinal)
               let number = int.TryParse(animation.Id[Attack.Length..], out var read) ? read : -1
               where number >= 0
               orderby number
               select new SelectorContents(number, $"Attack{number}"),
        ];
        // Worked out anew on each draw, since the enemy may have changed. Without attacks the
        // default entry gives 0.
        _animationClipIndex = attacks.ElementAtOrDefault(_selectedActionIndex).Index;
        Selector(gui, ref _selectedActionIndex, ref _actionListOpened, attacks, number => _animationClipIndex = number);
        gui.Space(10);
        if (gui.Button("Play")) PlayEnemyAction();
        _loop = gui.Toggle("Loop", _loop);
        gui.Space(50);
    }

    private readonly record struct SelectorContents(int Index, string Name);
}
