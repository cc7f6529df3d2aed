/*
 * Edits three settings, writes them to a file and reads them back. Changes in the controls go into
 * the current store; flushing writes it out, and a restart puts a new store over the same file in
 * its place. Each of the three buttons ends by showing the raw text of the file, so what is held
 * in memory can be compared with what was written.
 */
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Devices", "Preferences",
    "Small settings in one file, here one of the page's own. A damaged file gives the defaults.")]
public sealed class PreferencesPage : GalleryPage
{
    [Field] private readonly TextField _who = null!;
    [Field] private readonly Toggle _lantern = null!;
    [Field] private readonly Slider _warmth = null!;
    [Field] private readonly Button _flush = null!;
    [Field] private readonly Button _restart = null!;
    [Field] private readonly Button _damage = null!;
    [Field] private readonly TextLabel _file = null!;
    private DirectoryInfo _folder = null!;
    private PreferenceStore _store = null!;

    /// <summary>
    /// "Odrick" and "!!!" are typed without a flush, so they exist only in the store and go when a
    /// restart replaces it.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("A damaged file gives the defaults", "click damage", "click who", "type Odrick", "click restart"),
        Check("The name is empty", () => _who.Text == ""),
        Step("Write a name", "click who", "type Suvi", "click lantern", "click flush", "contains file Suvi"),
        Step("What wasn't written is lost", "click who", "key End", "type !!!", "click restart", "expect who Suvi"),
    ];

    private string FilePath => Path.Combine(_folder.FullName, "preferences.json");

    protected override void OnCreate()
    {
        _folder = Directory.CreateTempSubdirectory("tarnel-page-");
        // The handlers look up the _store field at each call, so after a restart they reach the
        // new store without being attached again.
        _who.Changed += name => _store.SetString("Name", name);
        _lantern.Changed += isOn => _store.SetInt("Lantern", isOn ? 1 : 0);
        _warmth.Changed += warmth => _store.SetFloat("Warmth", warmth);
        _flush.Clicked += () => ShowFileAfter(_store.Flush);
        _restart.Clicked += () => ShowFileAfter(Read);
        // The text breaks off inside a string, so it can't be parsed. The store in memory isn't
        // touched; the damage shows at the next restart.
        _damage.Clicked += () => ShowFileAfter(() => File.WriteAllText(FilePath, "{ \"Name\": \"Su"));
        // Comes after the folder is made, because Read builds its path from it and fills _store,
        // which is null until then.
        ShowFileAfter(Read);
    }

    /// <summary>
    /// The folder belongs to this one page object, so its settings end with it.
    /// </summary>
    protected override void OnDestroy() => _folder.Delete(recursive: true);

    private void Read()
    {
        _store = new PreferenceStore(FilePath);
        // Set silently, so that loading isn't taken for a change by the user and stored again.
        _who.SetSilently(_store.GetString("Name"));
        // Any number but 1 counts as off.
        _lantern.SetSilently(_store.GetInt("Lantern") == 1);
        _warmth.SetSilently(_store.GetFloat("Warmth", 0.5f));
    }

    private void ShowFileAfter(Action change)
    {
        change();
        _file.Text = File.Exists(FilePath) ? File.ReadAllText(FilePath) : "There is none yet.";
    }
}
