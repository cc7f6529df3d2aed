namespace Tarnel.Engine.Ui;

/// <summary>Sets the opacity of all below it and, apart from that, whether pointers reach it.</summary>
public sealed class CanvasGroup : Component
{
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>Whether what is below it takes touches at all; without, they pass to what lies behind.</summary>
    [Field] public bool BlocksTouches { get; set; } = true;

    /// <summary>Whether controls below it react.</summary>
    [Field] public bool Interactable { get; set; } = true;

    /// <summary>Leaves the groups above it out of account.</summary>
    [Field] public bool IgnoresParents { get; set; }
}
