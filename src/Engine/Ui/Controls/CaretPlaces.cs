using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>Where a caret stands between the characters of a label, in the label's own space.</summary>
internal static class CaretPlaces
{
    /// <summary>The bar, without a width, before the character of that number.</summary>
    public static Rect At(TextLabel label, int character)
    {
        var characters = label.Layout.Characters;
        if (character < characters.Length) return label.RectOf(character) with { Width = 0 };
        if (character == 0 || characters[character - 1].IsNewLine) return InEmptyLine(label);
        var last = label.RectOf(character - 1);
        return last with { X = last.X + last.Width, Width = 0 };
    }

    /// <summary>The number of the character that a caret at this point would stand before.</summary>
    public static int Nearest(TextLabel label, Vector2 point)
    {
        var layout = label.Layout;
        var lines = layout.Lines;
        if (lines.IsEmpty) return 0;
        var y = point.Y - label.Object.Rect.LocalRect.Y;
        var index = 0;
        while (index < lines.Length - 1 && y < lines[index].Baseline - lines[index].Descent) index++;
        var line = lines[index];
        for (var i = line.Start; i < line.End; i++)
        {
            // Before an accent that is a character of its own stands no caret.
            if (layout.Characters[i] is { IsNewLine: false, Advance: 0 }) continue;
            if (layout.Characters[i].IsNewLine || point.X < label.RectOf(i).Center.X) return i;
        }
        // After the last character of a line that ran over, the caret would stand in the next.
        return index < lines.Length - 1 ? line.End - 1 : line.End;
    }

    private static Rect InEmptyLine(TextLabel label)
    {
        var layout = label.Layout;
        var format = label.Format;
        var room = label.Object.Rect.LocalRect.Inset(format.Margins);
        var height = (FontSet.Ascent + FontSet.Descent) * format.Size * layout.Scale;
        var y = layout.Lines.IsEmpty
            ? room.Y + (room.Height - height) * (1 - (int)format.Vertical * 0.5f)
            : label.Object.Rect.LocalRect.Y + layout.Lines[^1].Baseline - layout.Lines[^1].Descent;
        return new Rect(room.X + room.Width * (int)format.Horizontal * 0.5f, y, 0, height);
    }
}
