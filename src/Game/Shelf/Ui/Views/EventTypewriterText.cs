namespace VkoUI;

/// <summary>
/// A typewriter that leaves the expression tags out of its text, and tells of each when it comes to it.
/// </summary>
public sealed class EventTypewriterText : NormalTypewriterText
{
    private readonly Queue<(int Position, string Label, string Face, string Motion)> _tags = [];

    /// <summary>Gets the label, the face and the motion.</summary>
    public Action<string, string, string>? onOperationTag { get; set; }

    public override string? text
    {
        get => base.text;
        set
        {
            _tags.Clear();
            var removed = 0;
            foreach (var tag in OperationTagRegex.Matches(value ?? "").AsEnumerable())
            {
                var parts = tag.Groups;
                _tags.Enqueue((tag.Index - removed, parts["label"].Value, parts["face"].Value, parts["motion"].Value));
                removed += tag.Length;
            }
            base.text = OperationTagRegex.Replace(value ?? "", "");
        }
    }

    protected override void OnRevealed(int source)
    {
        while (_tags.TryPeek(out var tag) && tag.Position < source)
        {
            _tags.Dequeue();
            onOperationTag?.Invoke(tag.Label, tag.Face, tag.Motion);
        }
    }
}
