namespace Tarnel.Battle;

/// <summary>What a character wears and is good at, as it counts in a fight.</summary>
public static class CharacterPassives
{
    extension(CharacterUnitController unit)
    {
        /// <summary>Forgets what the conditions have looked at, and lets them be judged again in this frame.</summary>
        public void ClearPassiveSkillConditionParameters()
        {
            unit.ClearAttackCollection();
            unit.PassivesFrame = -1;
        }

        public void EnableEquipmentEfficacies()
        {
            foreach (var worn in unit.CharacterData?.EquipmentEfficacies ?? [])
            {
                unit.ApplyStatusEfficacy(worn.EfficacyTarget, worn.StatusEfficacyData);
            }
        }

        [Spare] public void EnablePassiveSkills()
        {
            foreach (var skill in unit.CharacterData?.PassiveSkills ?? []) unit.ApplyEfficacy(skill.EfficacyGroupData, 0);
        }
    }
}
