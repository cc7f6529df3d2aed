namespace VkoUI;

/// <summary>A row of pips, which are the image changers below it: picture 0 is an empty one, 1 a full one.</summary>
public abstract class LevelPips : Component
{
    private XIUIImageChanger[] Pips => field ??= [.. Object.GetBelow<XIUIImageChanger>()];

    protected abstract int Count { get; }

    public void UpdateLevelIcon()
    {
        for (var i = 0; i < Pips.Length; i++)
        {
            Pips[i].Object.ActiveSelf = i < Count;
            if (i < Count) Pips[i].Set(PictureOf(i));
        }
    }

    protected abstract int PictureOf(int pip);

    protected override void OnCreate() => UpdateLevelIcon();
}

/// <summary>In split mode limit breaks fill the next pip by parts: those are the pictures from 2 on.</summary>
public sealed class UIElementalMagicLevel : LevelPips
{
    [Field] public int MAXLevel { get; set; } = 5;
    [Field] public int Level { get; set; }
    [Field] public int LimitBreakCount { get; set; }
    [Field] public bool IsSplitMode { get; set; }

    public void Show(int level, int maxLevel, int limitBreakCount, bool isSplitMode = true)
    {
        (Level, MAXLevel, LimitBreakCount, IsSplitMode) = (level, maxLevel, limitBreakCount, isSplitMode);
        UpdateLevelIcon();
    }

    protected override int Count => MAXLevel;

    protected override int PictureOf(int pip) =>
        pip < Level ? 1
        : pip == Level && IsSplitMode && LimitBreakCount > 0 ? LimitBreakCount + 1
        : 0;
}

public sealed class UIElementAttackLevel : LevelPips
{
    [Field] public int maxLevel { get; set; } = 3;
    [Field] public int level { get; set; }

    protected override int Count => maxLevel;

    protected override int PictureOf(int pip) => pip < level ? 1 : 0;
}
