/*
 * Builds messages that a changed client could send to the room hub, and sends each in great
 * numbers to test how the hub and the other players bear it. Create draws the kinds from the enums
 * and from the methods marked as room calls, and prepares the contents of each from the player's
 * running game. Write then only puts these finished bytes into a frame, which Send fills again and
 * again and passes to the player's connection. A kind or parameter type without an example throws,
 * so a new one can't go untested unnoticed.
 */
using System.Numerics;
using System.Reflection;
using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Rooms;
using static Tarnel.RaiseEventSender;

namespace Tarnel.Tests.Multi;

/// <summary>A message that a changed program sends into a room, as often as it likes.</summary>
/// <param name="Write">All of it, as it goes to the hub.</param>
sealed record Mischief(string Name, Action<RoomFrameWriter> Write)
{
    /// <summary>As many as a line takes at once.</summary>
    public const int Times = 20_000;

    /// <summary>
    /// This is 32 * 1024 = 32,768. The length is compared after each message, so a frame may run
    /// past it by less than one message.
    /// </summary>
    private const int Frame = 32 << 10;

    /// <summary>One of every kind that there is: requests of the hub, events, and in a fight calls of its units.</summary>
    /// <param name="player">Whose program it is.</param>
    public static Mischief[] Of(Together games, int player) => games.In(player, () => Create().ToArray());

    /// <summary>All at once, in frames as long as a game's.</summary>
    public void Send(Together games, int player, int times = Times)
    {
        var frame = new RoomFrameWriter();
        for (var i = 1; i <= times; i++)
        {
            Write(frame);
            // The frame grows until it is full. The last message passes even if it isn't, or the
            // remainder would never be sent.
            if (frame.Length < Frame && i < times) continue;
            var all = frame.ToArray();
            games.In(player, () => games.RoadOf(player).Say(all));
            frame.Clear();
        }
    }

    public override string ToString() => Name;

    /// <summary>
    /// This runs only as it is enumerated and reads the current world and room, so it has to be run
    /// to its end inside the player's game, as Of does with ToArray.
    /// </summary>
    private static IEnumerable<Mischief> Create()
    {
        var (world, actor) = (World.Current, Roomnet.ActorNumber);
        // Outside a fight there are no units: both of these are null, the view number falls back
        // to 0 and no calls are made.
        var own = world.Scenes.All<RemoteCharacterUnitController>().FirstOrDefault(unit => unit.TeamId == actor);
        var enemy = world.Scenes.All<RemoteEnemyUnitController>().FirstOrDefault();
        foreach (var request in Enum.GetValues<RoomRequest>())
        {
            // These two need a kind or a method besides, so they get loops of their own below.
            if (request is RoomRequest.Raise or RoomRequest.Call) continue;
            var content = ContentOf(request, own?.View.ViewId ?? 0);
            yield return new($"{request}", to => to.Byte((int)request).Raw(content));
        }
        foreach (var kind in Enum.GetValues<RaiseEventType>())
        {
            // Packed once here and not inside the lambda, so sending thousands doesn't build the
            // data anew.
            var data = Pack(DataOf(kind, actor, own?.UnitController));
            yield return new($"event {kind}", to => to.Byte((int)RoomRequest.Raise).Byte((int)kind)
                .Byte((int)RoomReceivers.Others).Byte((int)RoomCaching.None).Int(0).Bytes(data));
        }
        // OfType passes over null, so a unit that isn't there simply adds no calls.
        foreach (var unit in new RemoteUnitController?[] { own, enemy }.OfType<RemoteUnitController>())
        {
            foreach (var method in CallsOf(unit.GetType()))
            {
                // The arguments are taken from the player's own unit even for calls on the enemy;
                // only there is the owner asked.
                var arguments = Pack(method.GetParameters().Select(
                    one => ArgumentOf(one.ParameterType, actor, own!.UnitController!, asksOwner: unit != own)).ToArray());
                yield return new($"{unit.GetType().Name}.{method.Name}", to => to.Byte((int)RoomRequest.Call)
                    .Int(unit.View.ViewId).Text(method.Name).Byte((int)RoomReceivers.Others).Bytes(arguments));
            }
        }
    }

    /// <summary>
    /// The room client's own packing is used, so the values have the form in which a game sends
    /// them.
    /// </summary>
    private static byte[] Pack(object value) => ((RoomClient)Roomnet.Client).Values.Pack(value);

    /// <summary>
    /// The fields must stand in the order in which the hub reads them. Leave, DestroyAll and Alive
    /// carry nothing and give an empty array.
    /// </summary>
    private static byte[] ContentOf(RoomRequest request, int view)
    {
        var to = new RoomFrameWriter();
        switch (request)
        {
            case RoomRequest.Hello: to.Byte(RoomLimits.Protocol).Text("?"); break;
            case RoomRequest.Enter:
                to.Byte((int)RoomEntry.Join).Text("elsewhere").Text("").Byte(3).Bool(true);
                break;
            case RoomRequest.SetPlayerProperties or RoomRequest.SetRoomProperties:
                to.Int(1).Text(RoomnetPropertiesUtils.Pace).Bytes(Pack(0));
                break;
            case RoomRequest.SetOpen: to.Bool(false); break;
            case RoomRequest.Remove or RoomRequest.Ban: to.Int(99); break;
            case RoomRequest.Make:
                to.Text(RemoteEnemyUnitController.Template).Int(1 << 20).Byte(5).Bytes(Pack(new object[] { 0 }));
                break;
            case RoomRequest.Own: to.Int(view); break;
            case RoomRequest.Observe: to.Int(view + 1).Bytes(Pack(new object[] { 1, 1 })); break;
            case RoomRequest.Leave or RoomRequest.DestroyAll or RoomRequest.Alive: break;
            default: throw new NotSupportedException($"Write here what a {request} holds");
        }
        return to.ToArray();
    }

    /// <summary>
    /// Most kinds that concern a player name the sender himself by his actor number. Summoning
    /// takes the id of a real enemy while a battle is on.
    /// </summary>
    private static object DataOf(RaiseEventType kind, int actor, UnitController? unit) => kind switch
    {
        RaiseEventType.BattleStart or RaiseEventType.FinishSceneLoading or RaiseEventType.FinishMultiSetup
            or RaiseEventType.FinishMultiDemo or RaiseEventType.ClearCache or RaiseEventType.ComboEnd => "",
        RaiseEventType.BattleFinish or RaiseEventType.StageFinish => new[] { 1, 0 },
        RaiseEventType.ChatIcon => new[] { 1, actor },
        RaiseEventType.SwitchMember => new[] { actor, 1 },
        RaiseEventType.Retire or RaiseEventType.Recover => new[] { actor },
        RaiseEventType.Achievement => new[] { actor, (int)Achievement.BestHealer, 1 },
        RaiseEventType.ChatMessage => """{"message":"Hi"}""",
        RaiseEventType.BattleTime or RaiseEventType.ComboCountUp => 1f,
        RaiseEventType.BattleChangeElement => new[] { actor, 0, 0, 0, 0, (int)AttributeType.Fire },
        RaiseEventType.SummonEnemy => new[] { BattleManager.Instance?.Enemies[0].UniqueId ?? "" },
        RaiseEventType.BattleReserveMagicSpecial or RaiseEventType.BattleFireMagicSpecial => new[] { actor, 1 },
        RaiseEventType.BattleForceAttack => new SyncAttackTrigger(unit, 0, AttributeType.Fire),
        _ => throw new NotSupportedException($"Write here what a {kind} holds"),
    };

    /// <summary>
    /// Non-public methods count too, as the attribute alone marks a call. Reflection promises no
    /// order, so sorting by name keeps the list the same from run to run.
    /// </summary>
    private static IEnumerable<MethodInfo> CallsOf(Type type) => type
        .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(method => method.IsDefined(typeof(RoomCallAttribute))).OrderBy(method => method.Name);

    /// <summary>
    /// The type alone decides, so two int parameters of one method both get 1.
    /// </summary>
    private static object ArgumentOf(Type type, int actor, UnitController unit, bool asksOwner) =>
        type == typeof(bool) ? true
        : type == typeof(int) ? 1
        : type == typeof(Vector3) ? unit.Position
        : type == typeof(Direction) ? Direction.Left
        : type == typeof(BattleTeamData.MemberType) ? BattleTeamData.MemberType.Main
        : type == typeof(AIMode.Mode) ? default(AIMode.Mode)
        : type == typeof(StateCommand) ? new StateCommand(UnitState.Wait)
        : type == typeof(SyncDamage) ? new SyncDamage(new Blow(actor, unit.Position), unit.Position)
        : type == typeof(BreakParam) ? new BreakParam { HpMax = 900, Hp = 1 }
        : type == typeof(SyncAddedEfficacy)
            ? new SyncAddedEfficacy(EfficacyCategory.Status, 1, true, true, true, asksOwner, unit)
        : type == typeof(SyncUpdatedEfficacy) ? new SyncUpdatedEfficacy(
            EfficacyCategory.Common, EfficacyCommonType.RecoveryHp, 1, true, true, true, unit)
        : throw new NotSupportedException($"Write here an example of a {type.Name}");

    /// <summary>One of the player's own, that hardly hurts.</summary>
    private sealed record Blow(int Actor, Vector3 HitPosition) : IDamage
    {
        public int DamageValue => 1;
        public int KnockBackDamage => 0;
        public int DownDamage => 0;
        /// <summary>
        /// Team and sender are both the actor number, in keeping with Create, which finds the
        /// player's own unit by a team id equal to it.
        /// </summary>
        public int AttackerTeamId => Actor;
        public int SenderId => Actor;
        public long HitEffectId => 10500000000001;
        public long UnitMaterialEffectId => 10600000000002;
        public bool IsHideDamage => false;
    }
}
