/*
 * Fills three scroll areas with tiles and shows how the list moves. OnCreate adds the tiles once,
 * Update writes the list's place and speed into a label, and the steps drag or wheel the areas and
 * read the same properties.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Interface", "Scrolling", "Drag, flick or turn the wheel. Masks cut off what lies outside.")]
public sealed class ScrollingPage : GalleryPage, IUpdate
{
    [Field] private readonly ScrollArea _list = null!;
    [Field] private readonly ScrollArea _strip = null!;
    [Field] private readonly ScrollArea _map = null!;
    [Field] private readonly TextLabel _reading = null!;

    /// <summary>
    /// Normalized positions run to 1, which is the top for the list's Y and the end for the strip's
    /// X. The checks allow 0.001 because the areas come to rest in fractions.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Drag("Pull the list past its top", () => _list.View, new(0, -200)),
        Check("It comes back", () => Math.Abs(_list.NormalizedPosition.Y - 1) < 0.001f),
        Drag("Flick it up", () => _list.View, new(0, 240)),
        Check("It glides on", () => _list.Velocity.Y > 0 && !_list.IsDragging),
        Step("Turn the wheel over the strip", "scrolldown strip 40"),
        Check("It stops at its end", () => Math.Abs(_strip.NormalizedPosition.X - 1) < 0.001f),
        Drag("Move the map", () => _map.View, new(-90, 70)),
    ];

    public void Update() => _reading.Text = $"at {_list.NormalizedPosition.Y:0.00}, moving by {_list.Velocity.Y:0}";

    protected override void OnCreate()
    {
        for (var i = 1; i <= 40; i++) AddPart("Tile", _list.Content!.Object, $"Lantern {i}");
        for (var i = 0; i < 20; i++) AddPart("Tile", _strip.Content!.Object, $"{(char)('A' + i)}");
        for (var i = 0; i < 100; i++)
        {
            // The last digit of i gives the letter and the tens give the number: 47 becomes "H 5".
            var field = AddPart("Tile", _map.Content!.Object, $"{(char)('A' + i % 10)} {i / 10 + 1}").Get<Graphic>()!;
            // The two digits add up to between 0 and 18, so the share runs from 0 for the first
            // tile to 1 for the last; tile 47 gets 11 / 18, about 0.61.
            field.Color = Color.Lerp(field.Color, Color.FromBytes(196, 98, 47), (i % 10 + i / 10) / 18f);
        }
    }
}
