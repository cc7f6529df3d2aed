namespace Brelix;

/// <summary>
/// A folding menu of entries at the top left; each one that is switched on draws its live values beside it.
/// </summary>
public sealed class DebugScreenInformation : SystemInstanceBase<DebugScreenInformation>
{
    private readonly OrderedDictionary<string, Entry> _entries = [];
    private bool _openState;

    [Field] public string openText = "情報";
    [Field] public string clearText = "全消し";
    [Field] public string closeText = "閉じる";
    [Field] public int _buttonFontSize = 18;
    [Field] public float guiHeight = 420;

    /// <summary>While it is off, nothing is drawn and no entry runs.</summary>
    public static bool displayScreenInformation
    {
        get => World.Current.Only<MasterSwitch>().IsOn;
        set => World.Current.Only<MasterSwitch>().IsOn = value;
    }

    /// <summary>Adds an entry that is switched off; one of that name that is there already stays as it is.</summary>
    public static void AddInfomation(string entryName, string displayText, Action<Gui>? function) =>
        CreateInstance()._entries.TryAdd(entryName, new Entry(displayText, function));

    public static void RemoveInfomation(string entryName) => Instance?._entries.Remove(entryName);

    public void SetEntryEnabled(string entryName, bool enabled) =>
        _entries.GetValueOrDefault(entryName)?.Enabled = enabled;

    internal static DebugScreenInformation CreateInstance() => CreateInstanceWithoutTemplate("DebugScreenInfomation");

    protected override void InitializeSystem() => GuiLayer.Create(this, Draw);

    private void Draw(Gui gui)
    {
        if (!displayScreenInformation) return;
        DebugGUIUtil.SetGUIScreenHeight(gui, guiHeight);
        gui.FontSize = _buttonFontSize;
        using var row = gui.Row();
        if (_openState) DrawMenu(gui);
        else _openState = gui.Button(openText);
        // By number: an entry may remove itself.
        for (var i = 0; i < _entries.Count; i++)
        {
            if (_entries.GetAt(i).Value is { Enabled: true, Function: { } function }) function(gui);
        }
    }

    private void DrawMenu(Gui gui)
    {
        using var column = gui.Column();
        foreach (var entry in _entries.Values) entry.Enabled = gui.Toggle(entry.Text, entry.Enabled);
        if (gui.Button(clearText))
        {
            foreach (var entry in _entries.Values) entry.Enabled = false;
        }
        _openState = !gui.Button(closeText);
    }

    private sealed record Entry(string Text, Action<Gui>? Function)
    {
        public bool Enabled { get; set; }
    }

    private sealed class MasterSwitch
    {
        public bool IsOn;
    }
}
