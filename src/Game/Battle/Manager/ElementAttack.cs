namespace Tarnel.Battle;

/// <summary>
/// The element attack of the party, or of a room: who has filled its field, which team fires it, and whom its cut-in
/// shows.
/// </summary>
public sealed class ElementAttack
{
    public List<BattleSpecialAttackData> SpecialAttackDatas { get; } = [];
    public AttributeType ElementAttackAttribute { get; set; }
    public List<long> MagicSpecialCutinChracterIds { get; } = [];
    public List<AttributeType> MagicSpecialCutinChracterAttributeTypes { get; } = [];

    /// <summary>Counts the element attacks of a room, of which each may be fired by one team only.</summary>
    public int MagicSpecialId { get; set; }

    public int MagicSpecialReservedTeamId { get; private set; } = -1;
    public int MagicSpecialReservedId { get; private set; } = -1;

    /// <summary>The field is emptied before the cut-in shows who filled it.</summary>
    public void SaveMagicSpecialCutinCharacters()
    {
        MagicSpecialCutinChracterIds.Clear();
        MagicSpecialCutinChracterAttributeTypes.Clear();
        foreach (var given in SpecialAttackDatas.DistinctBy(given => given.CharacterId))
        {
            MagicSpecialCutinChracterIds.Add(given.CharacterId);
            MagicSpecialCutinChracterAttributeTypes.Add(given.AttributeType);
        }
    }

    public void ReserveMagicSpecial(int teamId, int magicSpecialId) =>
        (MagicSpecialReservedTeamId, MagicSpecialReservedId) = (teamId, magicSpecialId);

    public bool CanReserveMagicSpecial(int magicSpecialId) =>
        magicSpecialId != MagicSpecialReservedId || MagicSpecialReservedTeamId < 0;

    public bool CanUseMagicSpecialReservation(int teamId) =>
        !Roomnet.InRoom || (teamId == MagicSpecialReservedTeamId && MagicSpecialReservedId == MagicSpecialId);

    /// <summary>Whether another team of the room has been quicker.</summary>
    public bool IsCancelMagicSpecial(int teamId) =>
        Roomnet.InRoom && !CanReserveMagicSpecial(MagicSpecialId) && teamId != MagicSpecialReservedTeamId;
}
