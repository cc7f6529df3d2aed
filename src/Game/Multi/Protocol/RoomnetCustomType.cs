/*
 * Registers the battle records with a room client, giving each a type code, a fixed size and one
 * pass method that serves both ways. To send, the record is passed to fields that write; to
 * receive, null is passed to fields that read, and the method returns a new record. The order of
 * the calls on the fields is therefore the layout of the bytes, and a change to it must reach all
 * players of a room together.
 */
namespace Tarnel;

/// <summary>The records of a battle that travel between the players of a room. Each has a fixed size.</summary>
public static class RoomnetCustomType
{
    /// <summary>
    /// Each size is the sum of what its pass method moves: 2 bytes for a flag, 4 for a number,
    /// fraction or choice, 8 for an id, 12 for a vector. A StateCommand has 4 + 2 + 4 + 4 + 12 =
    /// 26, and UnitDurabilityData 8 + 14 × 4 = 64. A field that is added must raise its constant
    /// too.
    /// </summary>
    public const int MemStateCommandSize = 26, MemDurabilityDataSize = 64, MemSyncDamageSize = 94;
    public const int MemBreakParamSize = 18, MemSyncAddedEfficacySize = 28, MemSyncUpdatedEfficacySize = 26;
    public const int MemSyncAttackTriggerSize = 20;

    /// <summary>Passes a record to the fields, or makes one out of them when there is none.</summary>
    private delegate T Passing<T>(RecordFields fields, T? record);

    /// <summary>Before the first room is entered.</summary>
    public static void RegisterCustomType() => RegisterCustomType(Roomnet.Client);

    public static void RegisterCustomType(IRoomClient client)
    {
        Register<StateCommand>(client, 65, MemStateCommandSize, PassStateCommand);
        Register<UnitDurabilityData>(client, 66, MemDurabilityDataSize, PassDurabilityData);
        Register<SyncDamage>(client, 67, MemSyncDamageSize, static (fields, damage) => (damage ?? new()).Pass(fields));
        Register<BreakParam>(client, 68, MemBreakParamSize, PassBreakParam);
        Register<SyncAddedEfficacy>(
            client, 69, MemSyncAddedEfficacySize, static (fields, added) => (added ?? new()).Pass(fields));
        Register<SyncUpdatedEfficacy>(
            client, 70, MemSyncUpdatedEfficacySize, static (fields, updated) => (updated ?? new()).Pass(fields));
        Register<SyncAttackTrigger>(
            client, 71, MemSyncAttackTriggerSize, static (fields, attack) => (attack ?? new()).Pass(fields));
    }

    private static void Register<T>(IRoomClient client, byte code, short size, Passing<T> pass) where T : class =>
        client.RegisterType(typeof(T), code,
            (output, record) =>
            {
                // The result is dropped here, since the bytes have gone to the output; the size
                // returned is the constant, not a count of what was written.
                pass(RecordFields.To(output), (T)record);
                return size;
            },
            (input, length) => pass(RecordFields.From(input, length, size), null));

    /// <summary>
    /// Works on locals, which can be passed by ref. When reading, they start as defaults and are
    /// overwritten field by field before the new command is built from them.
    /// </summary>
    private static StateCommand PassStateCommand(RecordFields fields, StateCommand? command)
    {
        var (state, flag, number) = (command?.State ?? default, command?.BoolValue ?? false, command?.IntValue ?? 0);
        var (value, vector) = (command?.FloatValue ?? 0, command?.VectorValue ?? default);
        fields.Choice(ref state);
        fields.Flag(ref flag);
        fields.Number(ref number);
        fields.Fraction(ref value);
        fields.Vector(ref vector);
        return command ?? new(state, flag, number, value, vector);
    }

    private static UnitDurabilityData PassDurabilityData(RecordFields fields, UnitDurabilityData? pools)
    {
        // Unlike the other two, this one passes the record's own fields by ref, so reading fills
        // the new object in place.
        pools ??= new();
        fields.Id(ref pools.Id);
        fields.Number(ref pools.Guard);
        fields.Number(ref pools.Knockback);
        fields.Number(ref pools.Stun);
        fields.Number(ref pools.Down);
        fields.Number(ref pools.Poison);
        fields.Number(ref pools.Slow);
        fields.Number(ref pools.Sleep);
        fields.Number(ref pools.Blackout);
        fields.Number(ref pools.Confusion);
        fields.Number(ref pools.Silence);
        fields.Number(ref pools.Petrifaction);
        fields.Number(ref pools.Snowman);
        fields.Number(ref pools.Small);
        fields.Number(ref pools.Burn);
        return pools;
    }

    private static BreakParam PassBreakParam(RecordFields fields, BreakParam? gauge)
    {
        var (hpMax, hp, downTime) = (gauge?.HpMax ?? 0, gauge?.Hp ?? 0, gauge?.DownTime ?? 0);
        // A null gauge matches none of these patterns, so the flags start as false when reading.
        var (isCharge, isBreak) = (gauge is { IsChargeAction: true }, gauge is { IsBreak: true });
        var isKnockback = gauge is { IsSpecialKnockback: true };
        fields.Number(ref hpMax);
        fields.Number(ref hp);
        fields.Fraction(ref downTime);
        fields.Flag(ref isCharge);
        fields.Flag(ref isBreak);
        fields.Flag(ref isKnockback);
        return gauge ?? new()
        {
            HpMax = hpMax, Hp = hp, DownTime = downTime,
            IsChargeAction = isCharge, IsBreak = isBreak, IsSpecialKnockback = isKnockback,
        };
    }
}
