namespace Tarnel.Tests.Ui;

public enum Mood { Calm, Cross }

public partial class TestEmptyView : UIClassBase;

public partial class TestFrame : XIUICustomBase
{
    [Part] public readonly XIUIButton closeButton;
}

/// <summary>Its records are still unknown types while the generator reads it.</summary>
public abstract class TestRows<TEntity> : XIUIData, IPart<TEntity[]?>
{
    public TEntity[]? Rows { get; private set; }

    public void Set(TEntity[]? rows) => Rows = rows;
}

public sealed class TestFrameRows : TestRows<TestFrame.Entity>;

public partial class TestView : UIClassBase
{
    [Part] public readonly TestFrame frame;
    [Part] public readonly XIUIText label;
    [Part<int>] public readonly XIUIText count;
    [Part<Mood>] public readonly XIUIFrame mood;
    [Part] public readonly XIUIVisible isLit;
    [Part] public readonly XIUIButton closeButton;
    [Part] public readonly TestFrameRows? rows;
    [Field] public readonly CanvasGroup _veil;
    [Field] public readonly TextLabel[] _notes = [];

    public List<string> Calls { get; } = [];

    public override void OnSet()
    {
        base.OnSet();
        Calls.Add($"set {entity.note}");
    }

    protected override void OnFirstSet() => Calls.Add("first");

    public partial class Entity
    {
        public bool isLit = true;
        public string? note;
    }
}

public partial class TestLargerView : TestView
{
    [Part] public readonly XIUIButton extra;
}

public partial class TestCrowdedModal : UIClassBase
{
    [Part] public readonly TestView a, b, c, d, e, f, g, h;
}
