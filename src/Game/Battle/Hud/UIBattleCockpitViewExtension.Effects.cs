using static Tarnel.GameUIUtils;
using Icon = VkoUI.UIBattleConstant.EfficacyType;

namespace Tarnel.Battle;

// The icons of what works on a unit. Enemies are asked in every frame, so it allocates only on a change.
public static partial class UIBattleCockpitViewExtension
{
    /// <summary>
    /// A row counts its times down by itself, and is left alone while it is no farther off than this.
    /// </summary>
    private const float SameRemain = 0.1f;

    /// <summary>Whether the list was replaced.</summary>
    public static bool SetAdditionalEffects(this XIUIBattleAdditionalEffectList.Entity row, UnitController unit)
    {
        var icons = unit.World.Only<IconList>();
        icons.Gather(unit);
        var (shown, isSame) = (row.effectList, row.effectList.Count == icons.Count);
        for (var i = 0; isSame && i < icons.Count; i++)
            isSame = shown[i].efficacyType == icons[i].Type
                && MathF.Abs(shown[i].remain - icons[i].Remain) <= SameRemain;
        if (isSame) return false;
        shown.Clear();
        foreach (var (type, remain) in icons) shown.Add(new() { efficacyType = type, remain = remain });
        return row.resetEffectList = true;
    }

    private sealed class IconList : List<(Icon Type, float Remain)>
    {
        public void Gather(UnitController unit)
        {
            Clear();
            var commons = unit.CommonEfficacyController?.Efficacies() ?? [];
            for (var i = 0; i < commons.Count; i++)
            {
                if (commons[i] is ICommonEfficacy common)
                    Merge(Count, ConvertToAdditionalEffectType(common.CommonType), common.Remain);
            }
            var groups = unit.StatusEfficacyController?.Groups ?? [];
            for (var i = 0; i < groups.Count; i++)
            {
                foreach (var slot in groups[i].Slots) GatherSlot(slot.Efficacies);
            }
            var (ailments, first) = (unit.AilmentEfficacyController?.Efficacies() ?? [], Count);
            for (var i = 0; i < ailments.Count; i++)
            {
                if (ailments[i] is IAilmentEfficacy ailment)
                    Merge(first, ConvertToAdditionalEffectType(ailment.AilmentType), ailment.Remain);
            }
        }

        private void GatherSlot(List<IStatusEfficacy> slot)
        {
            var first = Count;
            foreach (var status in slot)
            {
                if (status.EnableIcon)
                    Merge(first, ConvertToAdditionalEffectType(status.StatusType, status.BufType), status.Remain);
            }
        }

        /// <summary>From that index on, icons of one type are one, with the longest time.</summary>
        private void Merge(int from, Icon type, float remain)
        {
            if (type == Icon.NONE) return;
            while (from < Count && this[from].Type != type) from++;
            if (from == Count) Add((type, remain));
            else this[from] = (type, MathF.Max(remain, this[from].Remain));
        }
    }
}
