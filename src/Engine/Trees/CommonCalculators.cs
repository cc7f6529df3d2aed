/*
 * Works out truth values for a tree from other tree values, which are read afresh at each
 * calculation.
 */
namespace Tarnel.Engine.Trees;

internal sealed class Not : TreeCalculator<bool>
{
    [Field] private readonly ITreeValue<bool> _of = null!;

    protected override bool OnCalculate() => !_of.Value;
}

internal sealed class All : TreeCalculator<bool>
{
    [Field] private readonly List<ITreeValue<bool>> _of = [];

    /// <summary>
    /// True for an empty list; stops at the first false value.
    /// </summary>
    protected override bool OnCalculate() => _of.TrueForAll(static value => value.Value);
}

internal sealed class Any : TreeCalculator<bool>
{
    [Field] private readonly List<ITreeValue<bool>> _of = [];

    /// <summary>
    /// False for an empty list; stops at the first true value.
    /// </summary>
    protected override bool OnCalculate() => _of.Exists(static value => value.Value);
}

internal sealed class Less : TreeCalculator<bool>
{
    [Field] private readonly ITreeValue<float> _this = null!;
    [Field] private readonly ITreeValue<float> _than = null!;

    /// <summary>
    /// Equal numbers give false.
    /// </summary>
    protected override bool OnCalculate() => _this.Value < _than.Value;
}
