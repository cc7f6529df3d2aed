using System.Globalization;
using System.Text;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

public enum TextKind { Any, WholeNumber, Number, LettersAndDigits }

/// <summary>
/// A text that is being written: its caret, its selection, and what it takes. Positions count 16-bit units.
/// </summary>
public sealed class TextEditor
{
    private string _text = "";

    /// <summary>The most 16-bit units that it takes; 0 for no limit.</summary>
    public int MaxLength { get; set; }
    public TextKind Kind { get; set; }
    public bool IsMultiLine { get; set; }

    /// <summary>Refuses single characters, beside what the kind refuses.</summary>
    public Predicate<Rune>? Filter { get; set; }

    /// <summary>Limits and filters are for what the player writes; a text that is set is taken as it is.</summary>
    public string Text
    {
        get => _text;
        set
        {
            _text = value.ReplaceLineEndings("\n");
            MoveTo(_text.Length);
        }
    }

    public int Caret { get; private set; }

    /// <summary>Where the selection began; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => _text[SelectionStart..SelectionEnd];

    public void Select(int from, int to) =>
        (Anchor, Caret) = (Math.Clamp(from, 0, _text.Length), Math.Clamp(to, 0, _text.Length));

    public void SelectAll() => Select(0, _text.Length);

    public void SelectWord(int at)
    {
        var (start, end) = (at, at);
        while (start > 0 && IsInWord(start - 1)) start--;
        while (end < _text.Length && IsInWord(end)) end++;
        Select(start, end);
    }

    public void MoveTo(int position, bool selects = false) => Select(selects ? Anchor : position, position);

    public void MoveBack(bool selects, bool byWord)
    {
        if (HasSelection && !selects) MoveTo(SelectionStart);
        else MoveTo(Before(Caret, byWord), selects);
    }

    public void MoveOn(bool selects, bool byWord)
    {
        if (HasSelection && !selects) MoveTo(SelectionEnd);
        else MoveTo(After(Caret, byWord), selects);
    }

    public void DeleteBack(bool byWord)
    {
        if (!HasSelection) Select(Caret, Before(Caret, byWord));
        DeleteSelection();
    }

    public void DeleteOn(bool byWord)
    {
        if (!HasSelection) Select(Caret, After(Caret, byWord));
        DeleteSelection();
    }

    public void DeleteSelection()
    {
        var start = SelectionStart;
        _text = _text.Remove(start, SelectionEnd - start);
        MoveTo(start);
    }

    /// <summary>Writes in place of the selection as much of a text as it takes; without a text the selection stays.</summary>
    public void Insert(string text)
    {
        if (text.Length == 0) return;
        DeleteSelection();
        var accepted = Accept(WholeLetters.Of(text.ReplaceLineEndings("\n")));
        // A mark may come by itself, after its letter.
        while (accepted.Length > 0 && Caret > 0 && WholeLetters.Both(_text[Caret - 1], accepted[0]) is { } both)
        {
            _text = _text.Remove(Caret - 1, 1).Insert(Caret - 1, both.ToString());
            accepted = accepted[1..];
        }
        var taken = Cut(accepted, MaxLength > 0 ? MaxLength - _text.Length : int.MaxValue);
        _text = _text.Insert(Caret, taken);
        MoveTo(Caret + taken.Length);
    }

    private string Accept(string text)
    {
        var taken = new StringBuilder();
        foreach (var rune in text.EnumerateRunes())
        {
            var character = rune.Value == '\n' && !IsMultiLine ? new Rune(' ') : Narrow(rune);
            if (Accepts(character, Caret + taken.Length, taken)) taken.Append(character);
        }
        return taken.ToString();
    }

    private bool Accepts(Rune character, int at, StringBuilder taken)
    {
        if (character.Value != '\n' && Rune.IsControl(character)) return false;
        if (Filter?.Invoke(character) == false) return false;
        return Kind switch
        {
            TextKind.Any => true,
            TextKind.LettersAndDigits => character.IsAscii && Rune.IsLetterOrDigit(character),
            _ => character.Value switch
            {
                >= '0' and <= '9' => at > 0 || !_text.StartsWith('-'),
                '-' => at == 0 && !_text.StartsWith('-'),
                '.' => Kind == TextKind.Number && !_text.Contains('.') && !taken.ToString().Contains('.'),
                _ => false,
            },
        };
    }

    /// <summary>In numbers and codes the wide letters and digits of Japanese keyboards count as the usual ones.</summary>
    private Rune Narrow(Rune character) => Kind != TextKind.Any && character.Value is >= '！' and <= '～'
        ? new(character.Value - '！' + '!')
        : character;

    /// <summary>Shortens a text without cutting through what a reader sees as one character.</summary>
    private static string Cut(string text, int length)
    {
        if (text.Length <= length) return text;
        var end = 0;
        while (true)
        {
            var next = end + StringInfo.GetNextTextElementLength(text, end);
            if (next > length) return text[..end];
            end = next;
        }
    }

    private int Before(int position, bool byWord)
    {
        if (byWord) return WordStart(position);
        var before = 0;
        for (var at = 0; at < position; at += StringInfo.GetNextTextElementLength(_text, at)) before = at;
        return before;
    }

    private int After(int position, bool byWord)
    {
        if (byWord) return WordEnd(position);
        return position < _text.Length ? position + StringInfo.GetNextTextElementLength(_text, position) : position;
    }

    private int WordStart(int position)
    {
        while (position > 0 && !IsInWord(position - 1)) position--;
        while (position > 0 && IsInWord(position - 1)) position--;
        return position;
    }

    private int WordEnd(int position)
    {
        while (position < _text.Length && !IsInWord(position)) position++;
        while (position < _text.Length && IsInWord(position)) position++;
        return position;
    }

    private bool IsInWord(int index) => char.IsLetterOrDigit(_text[index]) || char.IsSurrogate(_text[index]);
}
