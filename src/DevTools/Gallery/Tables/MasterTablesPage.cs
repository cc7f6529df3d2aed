/*
 * Browses the master tables in three lists: tables, rows of the chosen table, and columns of the
 * chosen row. OnLoadAsync loads the tables and wires the controls, after which changes of table,
 * filter or language go through Show, which refills the rows and calls ShowRow for the columns.
 * The fields _table and _row hold the current place. GoTo puts that place on _history before it
 * leaves, and GoBack takes it off again. Lines are found by their object names, which Mark
 * compares and the steps click.
 */
namespace Tarnel;

[Page("Tools", "Master tables",
    "Every table as the game reads it. Filter by words or by Column=value, follow references, switch the language.",
    Frame = PageFrame.Screen)]
public sealed class MasterTablesPage : GamePage
{
    private const int RowsAtOnce = 60;

    /// <summary>
    /// Keyed by the full table name, which OpenTable.Follow looks up; the order of the keys is also
    /// that of the list on screen.
    /// </summary>
    private readonly SortedDictionary<string, OpenTable> _all = [];
    private readonly Stack<(OpenTable Table, string Filter, object? Row)> _history = [];

    [Inject] private readonly LanguageSwitch _languageSwitch = null!;

    [Field] private readonly Template _tableLine = null!;
    [Field] private readonly Template _rowLine = null!;
    [Field] private readonly Template _columnLine = null!;
    [Field] private readonly Template _languageButton = null!;
    [Field] private readonly TextField _tableFilter = null!;
    [Field] private readonly TextField _rowFilter = null!;
    [Field] private readonly ScrollArea _tables = null!;
    [Field] private readonly ScrollArea _rows = null!;
    [Field] private readonly ScrollArea _columns = null!;
    [Field] private readonly SceneObject _languages = null!;
    [Field] private readonly TextLabel _tableName = null!;
    [Field] private readonly TextLabel _count = null!;
    [Field] private readonly Toggle _defaults = null!;
    [Field] private readonly Button _back = null!;
    private OpenTable _table = null!;
    private object? _row;

    /// <summary>
    /// The last check filters by a null character, which stands for no column and is not expected
    /// in any text, so the search has to read each column of each row before it gives up.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("Find a table", "click en", "click tableFilter", "type character", "click tables/Character"),
        Step("Filter its rows", "click rowFilter", "type \"warden reeds\"",
            "expect columns/Title/value \"Warden of the Low Reeds\""),
        Step("Follow a reference", "click columns/MasterIdentityId", "expect tableName MasterIdentity",
            "contains columns/Name/value Fenna"),
        Step("Switch the language", "click ja", "contains columns/Name/value フェ", "click en"),
        Step("Go back, and into a group", "click back", "click columns/MasterSkillLevelGroupId",
            "expect tableName MasterSkillLevel"),
        Step("Back again", "click back", "expect tableName MasterCharacter"),
        Check("Every column of every table can be read", () => _all.Values.All(table => !table.Find("\0").Any())),
    ];

    protected override async Task OnLoadAsync()
    {
        // The language is settled first, because the language buttons and the texts shown below
        // depend on it; English is the choice when no languages are known yet.
        await _languageSwitch.SwitchAsync(
            QRBLocalize.Languages.Any() ? TPLanguage.CurrentLanguage : TPLanguage.English);
        var tables = await Task.WhenAll(MasterTables.All.Values.Select(table => OpenTable.LoadAsync(table, Container)));
        // The page may have been closed while the tables loaded, and must not be filled then.
        Object.Lifetime.ThrowIfCancellationRequested();
        foreach (var table in tables) _all.Add(table.Description.Name, table);
        foreach (var (name, table) in _all)
        {
            AddLine(_tableLine, _tables).Show(ShortName(name), $"{table.Rows.Count}", () => GoTo(table, ""));
        }
        foreach (var language in QRBLocalize.Languages) AddButton(language);

        _tableFilter.Changed += NarrowTables;
        _rowFilter.Changed += _ => Show(_table, _rowFilter.Text);
        _defaults.Changed += _ => ShowRow(_row);
        _back.Clicked += GoBack;
        Show(_all[nameof(MasterCharacter)], "");
    }

    /// <summary>
    /// Turns MasterCharacter into Character. A name shorter than the prefix would throw.
    /// </summary>
    private static string ShortName(string table) => table["Master".Length..];

    private static TableLine AddLine(Template line, ScrollArea list) =>
        line.Create(list.Content!.Object).Get<TableLine>()!;

    private static void Clear(ScrollArea list)
    {
        // Copied to an array first, since destroying a line changes the collection that is being
        // walked.
        foreach (var line in list.Content!.Object.Children.ToArray()) line.DestroyNow();
        list.NormalizedPosition = new(0, 1);
    }

    private static void Mark(SceneObject list, string name)
    {
        // Selects by name and clears the rest, so each child of the list must carry a Control.
        foreach (var line in list.Children) line.Get<Control>()!.Selected = line.Name == name;
    }

    private void AddButton(TPLanguage.Language language)
    {
        var button = _languageButton.Create(_languages);
        button.Name = language.Code;
        button.Find("label")!.Get<TextLabel>()!.Text = language.Name;
        button.Get<Button>()!.Clicked += () => Switch(language).Forget("Switching the language");
    }

    private async Task Switch(TPLanguage.Language language)
    {
        await _languageSwitch.SwitchAsync(language);
        // The page can be gone after the wait. The row is passed on so that it stays chosen in the
        // new language.
        if (this.Exists()) Show(_table, _rowFilter.Text, _row);
    }

    private void NarrowTables(string filter)
    {
        foreach (var line in _tables.Content!.Object.Children)
        {
            // Lines are hidden, not destroyed, so a shorter filter brings them back; an empty one
            // matches them all.
            line.ActiveSelf = line.Name.Contains(filter.Trim(), StringComparison.OrdinalIgnoreCase);
        }
        _tables.NormalizedPosition = new(0, 1);
    }

    private void GoTo(OpenTable table, string filter)
    {
        // Pushed before Show, which overwrites all three values and enables the back button by the
        // length of the history.
        _history.Push((_table, _rowFilter.Text, _row));
        Show(table, filter);
    }

    private void GoBack()
    {
        if (_history.TryPop(out var place)) Show(place.Table, place.Filter, place.Row);
    }

    private void Show(OpenTable table, string filter, object? row = null)
    {
        _table = table;
        // Set silently, or the Changed handler would call Show again without a row and lose the
        // one asked for.
        if (_rowFilter.Text != filter) _rowFilter.SetSilently(filter);
        List<object> found = [.. table.Find(filter)];
        _tableName.Text = table.Description.Name;
        _count.Text = $"{found.Count} of {table.Rows.Count} rows";
        _back.Interactable = _history.Count > 0;
        Mark(_tables.Content!.Object, ShortName(table.Description.Name));
        Mark(_languages, TPLanguage.CurrentLanguage.Code);
        Clear(_rows);
        AddRows(found, 0);
        // Without a given row the first one found is chosen; with none found this passes null,
        // which empties the columns.
        ShowRow(row ?? found.FirstOrDefault());
    }

    private void AddRows(List<object> found, int first)
    {
        foreach (var row in found.Skip(first).Take(RowsAtOnce))
        {
            AddLine(_rowLine, _rows).Show(IdOf(row), _table.Summary(row), () => ShowRow(row));
        }
        // With 130 rows found, the first call adds 60 and a line saying 70 follow; a click on it
        // adds 60 more and says 10 follow; the next adds those and stops.
        var next = first + RowsAtOnce;
        if (next >= found.Count) return;
        var more = AddLine(_rowLine, _rows);
        more.Show("more", $"{found.Count - next} rows follow", isLink: true, click: () =>
        {
            more.Object.Destroy();
            AddRows(found, next);
        });
    }

    private void ShowRow(object? row)
    {
        // Remembered even when null, because the defaults toggle, the language switch and the
        // history show it again from here.
        _row = row;
        Clear(_columns);
        if (row is null) return;
        // A row that has no line yet, being further down than those added so far, is shown with
        // nothing marked.
        Mark(_rows.Content!.Object, IdOf(row));
        foreach (var column in _table.Description.Columns.Where(
            column => _defaults.IsOn || OpenTable.IsSet(row, column)))
        {
            // The pattern fails on null, so a column that leads nowhere gets no action and its
            // line cannot be clicked.
            Action? follow = _table.Follow(row, column, _all) is var (table, filter) ? () => GoTo(table, filter) : null;
            AddLine(_columnLine, _columns)
                .Show(column.Name, OpenTable.Text(row, column.Name), follow, isLink: follow is not null);
        }
    }

    private string IdOf(object row) => OpenTable.Text(row, _table.Description.IdColumn);
}
