using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>
/// Has the played character of a running battle go through one move, against enemies that stand still in a row and
/// don't fall: for looking at it frame by frame, and for tests.
/// </summary>
public static class Rehearsal
{
    public enum Move { Chain, Charge, Skill1, Skill2, Special, Element, Step }

    private const int Plenty = 999_999;
    private const int ChargeFrames = 120;

    private static BattleManager Battle => BattleManager.Instance!;
    private static CharacterUnitController Player => Battle.CurrentPlayer!;

    /// <summary>
    /// "set Fighter ID" before a quest lends a party of one; "set Weapon Whip" and "set Move Chain" in it.
    /// </summary>
    public static void Offer(Container container)
    {
        var switches = DriveSwitches.Current;
        switches.Add("Fighter", id => container.Create<QuickBattle>().LendPartyAsync([id], level: 20).Forget());
        switches.Add<WeaponType>("Weapon", weapon => LendWeaponAsync(weapon).Forget());
        switches.Add<Move>("Move", move =>
        {
            Arrange();
            PerformAsync(move).Forget();
        });
    }

    /// <summary>The first enemy stands at a distance that suits the player's weapon and ways, the others behind it.</summary>
    public static List<EnemyUnitController> Arrange()
    {
        var shoots = Player.WeaponType is WeaponType.Bow or WeaponType.Boomerang or WeaponType.Javelin
            || Player.CharacterData?.AutoAiAssetPath.Contains("Ranged") == true;
        var distance = shoots ? 3.6f : 1.7f;
        List<EnemyUnitController> row =
            [.. Battle.Enemies.Where(enemy => enemy.CurrentHp > 0).Select(enemy => enemy.Ctrl!)];
        BulletSpawner.Instance?.ForceFinishAll();
        Place(Player, new Vector3(-2, 0, 0), Direction.Right);
        for (var i = 0; i < row.Count; i++)
        {
            row[i].AIController?.Enabled = false;
            row[i].ClearEfficacyGroup();
            row[i].Parameters.Origin.StatusData.Hp = row[i].Parameters.Current.StatusData.Hp = Plenty;
            Place(row[i], new Vector3(distance - 2 + 1.4f * i, 0, 0.6f * (i % 2)), Direction.Left);
        }
        Player.SetTargetObject(row[0]);
        Player.Parameters.SetMpByRatio(1);
        return row;
    }

    /// <summary>By the commands that the player's touches give; it ends with the move.</summary>
    /// <param name="chargeFrames">For how long a charge is held.</param>
    public static async Task PerformAsync(Move move, int chargeFrames = ChargeFrames)
    {
        var (player, lifetime) = (Player, Player.Object.Lifetime);
        switch (move)
        {
            case Move.Chain: player.AddStateCommand(UnitState.Attack); break;
            case Move.Skill1 or Move.Skill2: player.TryUseSkill(move == Move.Skill1 ? 1 : 2, 0); break;
            case Move.Special: player.DoSpecial(); break;
            case Move.Element: player.TryUseMagicSpecial(1, player.AttributeType); break;
            case Move.Step: player.ButtonStep(); break;
        }
        player.IsForceChain = move == Move.Chain;
        for (var frame = 0; move == Move.Charge && frame < chargeFrames; frame++)
        {
            player.AddStateCommand(UnitState.Charge);
            await Wait.NextFrame(lifetime);
        }
        await Wait.Frames(3, lifetime);
        await Wait.Until(() => player.UnitState is UnitState.Wait or UnitState.Turn, lifetime);
        player.IsForceChain = false;
    }

    /// <summary>The swings of a weapon type, whatever the figure holds; labels stay the character's own.</summary>
    public static async Task LendWeaponAsync(WeaponType weapon)
    {
        var (player, set) =
            (Player, GameServices.Get<AssetStore>().Load<TimelineSet>($"timelines/Battle/Weapons/{weapon}"));
        player.Object.Lifetime.Register(set.Dispose);
        player.TimelineAnimator.Source = await set;
        player.CharacterData!.UnitData.WeaponType = weapon;
        player.PlayAnimation(AnimationType.Idle);
    }

    private static void Place(UnitController unit, Vector3 position, Direction direction)
    {
        unit.SetPosition(position);
        unit.SetInertia(Vector3.Zero);
        unit.SetDirection(direction);
        unit.IsAirDamage = false;
        if (unit.UnitState != UnitState.Wait) unit.SetIdleState();
    }
}
