namespace VkoUI;

/// <summary>What a text is written into: a label, or an effect that hands it on.</summary>
public interface ITextAdapter
{
    /// <summary>Reads what is shown; writes a value through <see cref="formatText"/>.</summary>
    string? text { get; set; }

    /// <summary>Writes numbers through <see cref="formatText"/>.</summary>
    int[] numList { get; set; }

    string? formatText { get; set; }

    RectTransform rectTransform { get; }
    float preferredWidth { get; }
    float preferredHeight { get; }
}
