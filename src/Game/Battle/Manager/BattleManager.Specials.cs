namespace Tarnel.Battle;

// Charge points, which lead to a special attack, and the element attack that three of those lead to.
public sealed partial class BattleManager
{
    private static readonly BattleChangeStatus StatusChanged = new();

    public List<BattleSpecialAttackData> SpecialAttackDatas { get; } = [];
    public AttributeType ElementAttackAttribute { get; set; }
    public List<long> MagicSpecialCutinChracterIds { get; } = [];
    public List<AttributeType> MagicSpecialCutinChracterAttributeTypes { get; } = [];

    /// <summary>Counts the element attacks of a room, of which each may be fired by one team only.</summary>
    public int MagicSpecialId { get; set; }

    public int MagicSpecialReservedTeamId { get; private set; } = -1;
    public int MagicSpecialReservedId { get; private set; } = -1;

    /// <param name="subBonus">Whether those who wait in its team get a share.</param>
    public void ChargePoint(UnitController controller, int addPoint, bool subBonus)
    {
        if (FindBattleTeamData(controller.Object) is { } team && team.FindMember(controller.Object) is { } member)
        {
            var gain = ChargePoint(member, addPoint);
            foreach (var mate in team.Members)
            {
                if (subBonus && controller.Object.ActiveSelf && mate != member)
                    ChargePoint(mate, member.Data.AttributeType, gain);
            }
        }
        Raise(StatusChanged);
    }

    /// <returns>The gain as it is outside of a room.</returns>
    public float ChargePoint(BattleCharacterData data, float addPoint)
    {
        var gain = data.Ctrl?.StatusEfficacyController.Value(addPoint, EfficacyStatusType.ChargePointUp) ?? addPoint;
        var added = Roomnet.InRoom ? gain * BattleSettings.RecoveryChargePointRatioInMulti / Ratios.Whole : gain;
        data.CurrentChargePoint = Math.Clamp(data.CurrentChargePoint + added, 0, BattleSettings.MaxChargePoint);
        return gain;
    }

    /// <summary>The share of a waiting member, which is larger where it has the same element.</summary>
    public void ChargePoint(BattleCharacterData data, AttributeType attributeType, float addPoint)
    {
        if (data.IsDead) return;
        var shares = BattleMaster.Instance.MasterCharacterChargePointContainer.RarityIndexer[data.Data.Rarity];
        if (shares.FirstOrDefault() is not { } share) return;
        var isSame = attributeType == data.Data.AttributeType;
        ChargePoint(data,
            addPoint * (isSame ? share.AttributeChargePointRatio : share.DefaultChargePointRatio) / Ratios.Whole);
    }

    public void SetChargePoint(SceneObject source, float point)
    {
        point = Math.Clamp(point, 0, BattleSettings.MaxChargePoint);
        if (FindBattleCharacterData(source) is not { } member || member.CurrentChargePoint == point) return;
        member.CurrentChargePoint = point;
        Raise(StatusChanged);
    }

    public float GetChargePoint(SceneObject source) => FindBattleCharacterData(source)?.CurrentChargePoint ?? 0;

    /// <summary>Whether anybody is there to be struck. A gauge that is full when a stage is won is kept for the next.</summary>
    public bool HasOpponents
    {
        get
        {
            foreach (var enemy in Enemies)
            {
                if (enemy is { CurrentHp: > 0, Ctrl.Object.IsActive: true }) return true;
            }
            return false;
        }
    }

    public bool CanSpecial(SceneObject source) =>
        HasOpponents && FindBattleCharacterData(source) is { Ctrl: { } unit } member
        && !unit.AilmentEfficacyController.HasDisableActionEfficacy()
        && member.CurrentChargePoint >= BattleSettings.MaxChargePoint;

    public void ChargeElementAttack(int slotId, int level)
    {
        if (FindBattleTeamData(slotId) is not { } team) return;
        Raise(new BattleChangeElementAttackEvent
        {
            TeamId = team.TeamId, MemberType = team.ActiveMemberType, DebugLevel = level,
            MagicSpecialId = MagicSpecialId,
        });
    }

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
