/*
 * Puts a block of text over each unit of the running battle and keeps it there. ShowAll clears the
 * old blocks and builds new ones, and SetUnit must follow the creation of a block directly,
 * because LateUpdate and Refresh rely on its unit. LateUpdate moves the block each frame but has
 * the text rewritten only after a delay.
 */
namespace Tarnel;

/// <summary>
/// A block of numbers over a unit, for developers: what it has left, its statuses and what changes them.
/// </summary>
public sealed class DebugUnitState : Component, ILateUpdate
{
    private const float DelayTime = 0.2f;
    private const string Kinds = "与 通与 ス与 必与 特与";

    /// <summary>
    /// The place in this list is the number of the StatusType, so the order must match that enum.
    /// The first row fills 0 to 13, the races 14 to 23, and the elements 24 to 63 with five kinds
    /// each, so 風 begins at 29.
    /// </summary>
    private static readonly string[] StatusLabels =
    [
        .. "- HP MP 力 体力 知性 精神 運 全与ダメ 全被ダメ 通与ダメ ス与ダメ 必与ダメ 特与ダメ".Split(' '),
        .. "獣 植物 昆虫 ハ虫 水棲 不死 悪魔 龍 魔物 亜人".Split(' ').Select(race => $"{race}与ダメ"),
        .. from element in "土風水火闇光月木" from kind in Kinds.Split(' ') select $"{element}{kind}ダメ",
        .. "与HP回復 与MP回復 被HP回復 被MP回復 与状態異常 動速度 通速度 ヘイト のけぞり MP消費 必ゲージ".Split(' '),
    ];

    private UnitController _unitController = null!;
    private float _delayTime;

    public static bool AreShown => Blocks.Length > 0;

    private static DebugUnitState[] Blocks => [.. World.Current.Scenes.All<DebugUnitState>()];

    private TextLabel Label => Get<TextLabel>()!;

    public static void ShowAll(bool isShown)
    {
        // Old blocks go at once and in either case, so showing twice doesn't leave two blocks over
        // a unit.
        foreach (var block in Blocks) block.Object.DestroyNow();
        if (!isShown || BattleManager.Instance is not { } battle) return;
        // OfType drops members and enemies that have no controller.
        var units = battle.Members.Select(UnitController? (member) => member.Ctrl)
            .Concat(battle.Enemies.Select(enemy => enemy.Ctrl)).OfType<UnitController>();
        foreach (var (index, unit) in units.Index())
        {
            // The pivot in the middle of the lower edge and the text aligned to the bottom make a
            // block grow upwards from the unit.
            var block = SceneObject.CreateRect(nameof(DebugUnitState), CanvasContainer.GetDefaultUICanvas().Object);
            (block.Rect.Size, block.Rect.Pivot) = (new Vector2(260, 400), new Vector2(0.5f, 0));
            block.Add<TextLabel>(label =>
            {
                (label.FontSize, label.Outline, label.OutlineColor, label.TakesTouches) = (20, 2, Color.Black, false);
                (label.Vertical, label.IsPlain) = (Engine.Text.VerticalAlign.Bottom, true);
            });
            block.Add<DebugUnitState>().SetUnit(index, unit);
        }
    }

    public static string Describe(IStatusEfficacy efficacy)
    {
        // A type beyond the list is shown by its enum name or number.
        var label = StatusLabels.ElementAtOrDefault((int)efficacy.StatusType) ?? $"{efficacy.StatusType}";
        // A ratio of 0.15 reads "15.00%", and other values are rounded to whole numbers.
        return efficacy.ValueType == EfficacyValueType.Ratio
            ? FormattableString.Invariant($"{label} {efficacy.Value * 100:0.00}%")
            : FormattableString.Invariant($"{label} {efficacy.Value:0}");
    }

    /// <param name="index">Blocks are written anew a frame apart, in this order.</param>
    public void SetUnit(int index, UnitController unit)
    {
        (_unitController, _delayTime) = (unit, index * World.FrameTime + DelayTime);
        // Fills in the text now, as the first timed rewrite is still a delay away.
        Refresh();
    }

    public void LateUpdate()
    {
        // A block removes itself when its unit is gone or there is no main camera.
        if (!_unitController.Exists() || World.Cameras.Main is not { } camera)
        {
            Object.Destroy();
            return;
        }
        // Only the label is turned off: the object has to stay active for this method to run and
        // turn it on again.
        Label.Enabled = _unitController.Object.IsActive;
        var top = camera.WorldToScreen(_unitController.GetModelTopPos()).AsVector2();
        Object.Rect.AnchoredPosition = Object.Parent!.Rect.FromPicture(top);
        // For a dead or invalid unit the second half isn't evaluated, so the delay stands still
        // and the last text remains.
        if (_unitController.UnitState is UnitState.Invalid or UnitState.Dead || (_delayTime -= World.Clock.Delta) > 0)
            return;
        _delayTime = DelayTime;
        Refresh();
    }

    private void Refresh()
    {
        var (now, statuses) = (_unitController.Parameters, _unitController.StatusEfficacyController);
        Label.Text = string.Join('\n',
        [
            .. _unitController is EnemyUnitController enemy ? [$"{enemy.EnemyId} Lv.{enemy.Level}"]
                : Array.Empty<string>(),
            $"HP {now.CurrentHp}/{now.MaxHp}  MP {now.CurrentMp}/{now.MaxMp}",
            $"phy {Of(StatusType.PhysicalAttack)}/{Of(StatusType.PhysicalDefence)}"
                + $"  mag {Of(StatusType.MagicalAttack)}/{Of(StatusType.MagicalDefence)}",
            $"luck {Of(StatusType.Luck)}",
            .. statuses.Efficacies().OfType<IStatusEfficacy>().Select(Describe),
        ]);

        // Runs the unit's original value through its current statuses and rounds down, so 12.9
        // shows as 12.
        int Of(StatusType type) => (int)MathF.Floor(statuses.Value(now.Origin.StatusData.Value(type), type));
    }
}
