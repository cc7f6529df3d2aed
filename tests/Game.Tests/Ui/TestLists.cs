namespace Tarnel.Tests.Ui;

public sealed partial class XIUITestRow : XIUICustomBase
{
    [Part<int>] public readonly XIUIText number;
    [Part] public readonly XIUIButton button;

    public int Sets { get; private set; }

    public static Entity[] Records(int count) => [.. Enumerable.Range(0, count).Select(i => new Entity { number = i })];

    public override void OnSet()
    {
        Sets++;
        if (entity.height > 0) rectTransform.Size = rectTransform.Size with { Y = entity.height };
    }

    public partial class Entity
    {
        public float height;
    }
}

public sealed class XIUITestGrid : XIUIVirtualScrollView<XIUITestRow.Entity, XIUITestRow>;

public sealed class XIUITestChat : XIUIDynamicSizeVirtualScrollView<XIUITestRow.Entity, XIUITestRow>;

public sealed class XIUITestVariable : XIUIVariableScrollView<XIUITestRow.Entity, XIUITestRow>;

public sealed class XIUITestRows : XIUIDataListBase<XIUITestRow, XIUITestRow.Entity>;

public sealed class XIUITestWords : XIUIDataListBase<XIUIText, string>;

public sealed class XIUITestPages : XIUICarouselRect<XIUITestRow.Entity, XIUITestRow>;

public sealed class XIUITestSlides : XIUICarouselList<XIUITestRow.Entity, XIUITestRow>;

public sealed class XIUITestRing : XIUIDynamicCircularCarousel<XIUITestRow.Entity, XIUITestRow>;

public sealed partial class UITestListsView : UIClassBase
{
    [Part] public readonly XIUITestGrid grid;
    [Part] public readonly XIUITestChat chat;
    [Part] public readonly XIUITestRows rows;
    [Part] public readonly XIUITestWords words;
    [Part] public readonly XIUITestPages pages;
}
