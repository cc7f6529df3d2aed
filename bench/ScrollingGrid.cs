/*
 * Scrolls the same grid over 100 and over 10,000 rows and compares the time of a frame, to show
 * whether the cost depends on the number of records. Time sets the records and a starting place,
 * Scroll moves and steps the world. The allocations are counted last, when the timed rounds have
 * warmed everything up.
 */
using Tarnel.Engine;
using Tarnel.Engine.Documents;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>A grid of eight columns that is scrolled by a whole row in every frame, down and up.</summary>
internal static class ScrollingGrid
{
    public const string Document = """
        <BenchGrid from="parts/List" size="1240 900" numColumns="8" spacing="8">
          <Object name="item" size="144 144">
            <Object name="button" from="parts/RowButton" anchor="fill"/>
            <Image name="element" XIUIImageChanger.spriteList="Icon/Element/0..9"/>
            <TextLabel name="title" look="note"/>
          </Object>
        </BenchGrid>
        """;

    private const int Columns = 8;
    private const int Frames = 180;

    public static IEnumerable<(string Name, double Value, double Bound)> Measure(World world, Template template)
    {
        var grid = template.Create(CanvasContainer.GetDefaultUICanvas().Object).Get<BenchGrid>()!;
        var (few, many) = (Records(100), Records(10_000));
        var (withFew, withMany) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < 5; round++)
        {
            // The two sizes take turns, so a slow spell of the machine is less likely to hit only
            // one.
            withFew = Math.Min(withFew, Time(few));
            withMany = Math.Min(withMany, Time(many));
        }
        yield return ("a frame of scrolling a grid of 10,000 rows, ms", withMany / Frames, 1);
        yield return ("the same against a grid of 100 rows", withMany / withFew, 1.2);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Scroll();
        yield return ("bytes allocated in such a frame", (GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0);

        double Time(BenchTile.Entity[] records)
        {
            grid.Set(records);
            // Starts 100 rows before the end: at record 0 of 800, or 79,200 of 80,000. That leaves
            // room for the 90 rows of scrolling.
            grid.SetFocus(records.Length - 100 * Columns);
            return Timing.BestOf(3, Scroll);
        }

        void Scroll()
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // A row is 144 high plus 8 of spacing. 90 frames down and 90 up end where they
                // began, so each repetition does the same work.
                grid.scrollPositionY += frame < Frames / 2 ? 152 : -152;
                world.Step();
            }
        }
    }

    private static BenchTile.Entity[] Records(int rows) =>
    [
        .. Enumerable.Range(0, rows * Columns).Select(i =>
            new BenchTile.Entity { title = $"No. {i:00000}", element = i % 10, button = { onClick = () => { } } }),
    ];
}

public sealed partial class BenchTile : XIUICustomBase
{
    /// <summary>
    /// These names recur as object names in Document and as the members that Records fills, so they
    /// change together.
    /// </summary>
    [Part] private readonly XIUIText title;
    [Part<int>] private readonly XIUIImageChanger element;
    [Part] private readonly XIUIButton button;
}

public sealed class BenchGrid : XIUIVirtualScrollView<BenchTile.Entity, BenchTile>;
