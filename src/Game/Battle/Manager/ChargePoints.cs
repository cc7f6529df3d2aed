namespace Tarnel.Battle;

/// <summary>
/// What fills a character's gauge. A full one is a special attack, and three of those are an element attack.
/// </summary>
public static class ChargePoints
{
    private static readonly BattleChangeStatus StatusChanged = new();

    extension(BattleManager battle)
    {
        /// <summary>
        /// Whether anybody is there to be struck. A gauge that is full when a stage is won is kept for the next.
        /// </summary>
        public bool HasOpponents
        {
            get
            {
                foreach (var enemy in battle.Enemies)
                {
                    if (enemy is { CurrentHp: > 0, Ctrl.Object.IsActive: true }) return true;
                }
                return false;
            }
        }

        /// <param name="subBonus">Whether those who wait in its team get a share.</param>
        public void ChargePoint(UnitController controller, int addPoint, bool subBonus)
        {
            if (battle.FindBattleTeamData(controller.Object) is { } team
                && team.FindMember(controller.Object) is { } member)
            {
                var gain = battle.ChargePoint(member, addPoint);
                foreach (var mate in team.Members)
                {
                    if (subBonus && controller.Object.ActiveSelf && mate != member)
                        battle.ChargePoint(mate, member.Data.AttributeType, gain);
                }
            }
            BattleManager.Raise(StatusChanged);
        }

        /// <returns>The gain as it is outside of a room.</returns>
        public float ChargePoint(BattleCharacterData data, float addPoint)
        {
            var settings = battle.BattleSettings;
            var efficacies = data.Ctrl?.StatusEfficacyController;
            var gain = efficacies?.Value(addPoint, EfficacyStatusType.ChargePointUp) ?? addPoint;
            var added = Roomnet.InRoom ? gain * settings.RecoveryChargePointRatioInMulti / Ratios.Whole : gain;
            data.CurrentChargePoint = Math.Clamp(data.CurrentChargePoint + added, 0, settings.MaxChargePoint);
            return gain;
        }

        /// <summary>The share of a waiting member, which is larger where it has the same element.</summary>
        public void ChargePoint(BattleCharacterData data, AttributeType attributeType, float addPoint)
        {
            if (data.IsDead) return;
            var shares = BattleMaster.Instance.MasterCharacterChargePointContainer.RarityIndexer[data.Data.Rarity];
            if (shares.FirstOrDefault() is not { } share) return;
            var isSame = attributeType == data.Data.AttributeType;
            var ratio = isSame ? share.AttributeChargePointRatio : share.DefaultChargePointRatio;
            battle.ChargePoint(data, addPoint * ratio / Ratios.Whole);
        }

        public void SetChargePoint(SceneObject source, float point)
        {
            point = Math.Clamp(point, 0, battle.BattleSettings.MaxChargePoint);
            if (battle.FindBattleCharacterData(source) is not { } member || member.CurrentChargePoint == point) return;
            member.CurrentChargePoint = point;
            BattleManager.Raise(StatusChanged);
        }

        public float GetChargePoint(SceneObject source) =>
            battle.FindBattleCharacterData(source)?.CurrentChargePoint ?? 0;

        public bool CanSpecial(SceneObject source) =>
            battle.HasOpponents && battle.FindBattleCharacterData(source) is { Ctrl: { } unit } member
            && !unit.AilmentEfficacyController.HasDisableActionEfficacy()
            && member.CurrentChargePoint >= battle.BattleSettings.MaxChargePoint;

        public void ChargeElementAttack(int slotId, int level)
        {
            if (battle.FindBattleTeamData(slotId) is not { } team) return;
            BattleManager.Raise(new BattleChangeElementAttackEvent
            {
                TeamId = team.TeamId, MemberType = team.ActiveMemberType, DebugLevel = level,
                MagicSpecialId = battle.ElementAttack.MagicSpecialId,
            });
        }
    }
}
