namespace VkoUI;

/// <summary>Brings in the letters of the label on its object one after the other, as far as a clip says.</summary>
public sealed class LetterEntrance : Component, ILateUpdate
{
    private (float Share, string Text) _shown = (1, "");

    /// <summary>From 0, when none has come yet, to 1.</summary>
    [Field] public float letters { get; set; } = 1;

    /// <summary>From where each comes, as seen from its place.</summary>
    [Field] public Vector2 from { get; set; }

    [Field] public float fromScale { get; set; } = 2;

    /// <summary>How many are on their way at once.</summary>
    [Field] public float together { get; set; } = 4;

    private TextMeshVertexMotion Motion => field ??= Object.GetOrAdd<TextMeshVertexMotion>();

    public void LateUpdate()
    {
        var text = Motion.TextComponent.Text;
        if (_shown == (letters, text)) return;
        if (_shown.Text != text) Motion.OnUpdateCharacter();
        _shown = (letters, text);
        var count = Motion.GetCharacterCount();
        for (var i = 0; i < count; i++) Place(i, Math.Clamp((letters * (count - 1 + together) - i) / together, 0, 1));
    }

    private void Place(int letter, float share)
    {
        var left = 1 - Ease.BackOut.At(share);
        Motion.OnChangePositionByIndex(new Vector3(from * left, 0), letter);
        Motion.OnChangeScaleByIndex(Vector3.One * (1 + (fromScale - 1) * left), letter);
        Motion.OnChangeAlphaByIndex(2 * share, letter);
    }
}
