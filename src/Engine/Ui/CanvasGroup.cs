namespace Tarnel.Engine.Ui;

/// <summary>Sets the opacity of all below it and, apart from that, whether pointers reach it.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;
    private bool _interactable = true;
    private bool _ignoresParents;
    private bool _blocksTouches = true;

    [Field] public float Alpha { get => _alpha; set => Set(ref _alpha, value); }

    /// <summary>Whether what is below it takes touches at all; without, they pass to what lies behind.</summary>
    [Field] public bool BlocksTouches { get => _blocksTouches; set => Set(ref _blocksTouches, value); }

    /// <summary>Whether controls below it react.</summary>
    [Field]
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            if (Object is null) return;
            foreach (var control in Object.GetBelow<Control>()) control.RefreshState();
        }
    }

    /// <summary>Leaves the groups above it out of account.</summary>
    [Field] public bool IgnoresParents { get => _ignoresParents; set => Set(ref _ignoresParents, value); }

    protected override void OnEnable() => NoteOrder();
    protected override void OnDisable() => NoteOrder();

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsRunning) NoteOrder();
    }

    private void NoteOrder() => Object.GetAbove<Canvas>()?.NoteOrder();
}
