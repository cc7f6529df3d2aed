/*
 * Measures a view of 20 rows whose XML is held in memory: the time to open and close it, then the
 * bytes allocated and the objects changed when it is given the record it already shows. The
 * figures of ScrollingGrid follow in the same world. Written answers for the two documents of the
 * bench and hands all other addresses to the game's content source. BenchView and BenchRow are the
 * classes that the first document names, and a Set on the view is passed on to each row.
 */
using System.Text;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Preferences;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>Opening a view of 20 rows with 9 parts each, and setting it to what it shows already.</summary>
internal static class Views
{
    /// <summary>
    /// Used for the document and for the record alike, which must agree in their number of rows.
    /// </summary>
    private const int Rows = 20;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        using var world = new World();
        using var thread = world.OwnThread();
        var preferences = new PreferenceStore(Path.Combine(folder.Path, "preferences.json"));
        using var game = DevToolsComposition.Compose(
            new GameHost(preferences, ContentFolder.OfProgram(), folder.Path, new Uri("http://127.0.0.1:1/")));
        var store = new AssetStore(new Written(game.Resolve<IContentSource>()));
        world.Sprites.AddTo(store);
        // The assembly of the bench is among them because BenchView and BenchRow are declared in
        // it.
        new TemplateLoader(typeof(World).Assembly, typeof(UIClassBase).Assembly, typeof(Views).Assembly).AddTo(store);
        var template = store.Load<Template>("view");
        // Loading goes on while the world steps. IsDone is also reached with an error, which Open
        // then throws.
        world.StepUntil(() => template.IsDone);

        var entity = new BenchView.Entity { rows = [.. Enumerable.Range(0, Rows).Select(Row)] };
        var view = Open();
        // Movement from the opening animation would otherwise be counted as caused by Set.
        world.StepUntil(() => view.isInAnimationFinish);

        yield return ("a view of 200 parts opened again and closed, ms",
            Timing.BestOf(1000, () => Open().Object.DestroyNow()), 2);
        // A frame runs before the counters are read, so that what the openings left to do falls
        // outside them.
        world.Step();

        // The tuple is evaluated from left to right: Moves allocates while it counts, so it has to
        // come before the reading of the bytes.
        var (moves, before) = (Moves(), GC.GetAllocatedBytesForCurrentThread());
        view.Set(entity);
        yield return ("bytes allocated by setting an unchanged record",
            GC.GetAllocatedBytesForCurrentThread() - before, 0);
        // Looked at before the next step, while the marks left by Set can still be seen.
        var marked = view.Object.GetBelow<Engine.Ui.Graphic>().Count(
            graphic => graphic.HasChanged && graphic.IsRunning);
        world.Step();
        // Versions are read after the step, so that movement by layout counts too. An object is
        // counted once for each of its components, which doesn't matter against a bound of 0.
        yield return ("objects moved or redrawn by it", Moves() - moves + marked, 0);

        // The view goes first, so that its rows don't add to the frames measured for the grid.
        view.Object.DestroyNow();
        var grid = store.Load<Template>("grid");
        world.StepUntil(() => grid.IsDone);
        foreach (var figure in ScrollingGrid.Measure(world, grid.Value ?? throw grid.Error!)) yield return figure;

        int Moves() => view.Object.GetBelow<Component>().Sum(part => part.Transform.Version);

        BenchView Open()
        {
            var opened = UIViewPool.AddView<BenchView>(template.Value ?? throw template.Error!).view;
            opened.Initialize(entity);
            return opened;
        }
    }

    /// <summary>
    /// Index 3 gives the title "Lamp 3", the level 3 and 40, and an oil gauge at 3 of 20.
    /// </summary>
    private static BenchRow.Entity Row(int index) => new()
    {
        title = $"Lamp {index}", note = "Lit at dusk", count = index, level = [index, 40], icon = "gem", isNew = true,
        element = UIConstant.AttributeType.FIRE, oil = { value = index, max = Rows }, button = { onClick = () => { } },
    };

    private sealed class Written(IContentSource game) : IContentSource
    {
        /// <summary>
        /// A plain raw string, so {0} and {1} stay in the XML as written. They also survive the
        /// interpolated string below, which inserts this text as a value and doesn't parse it
        /// again.
        /// </summary>
        private const string RowXml = """
            <BenchRow size="1200 48" HorizontalGroup.spacing="8">
              <Image name="icon" XIUILoadAssetImage.loadFormat="Icon/{0}"/>
              <Image name="element" XIUIImageChanger.spriteList="Icon/Element/0..9"/>
              <Image name="isNew" look="alert"/>
              <TextLabel name="title" look="text"/>
              <TextLabel name="note" look="note"/>
              <TextLabel name="count" look="number" XIUIText.formatText="Other.LeftTime"/>
              <TextLabel name="level" look="number" XIUIText.formatText="{0}/{1}"/>
              <Image name="oil" look="gaugeBar"/>
              <Image name="button" look="row"/>
            </BenchRow>
            """;

        private static readonly Dictionary<string, string> Documents = new()
        {
            ["view.xml"] = $"""
                <BenchView>
                  <VerticalGroup name="rows">{string.Concat(Enumerable.Repeat(RowXml, Rows))}</VerticalGroup>
                </BenchView>
                """,
            ["grid.xml"] = ScrollingGrid.Document,
        };

        /// <summary>
        /// Documents from memory come as a completed task, encoded afresh on each read.
        /// </summary>
        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
            Documents.TryGetValue(address, out var xml)
                ? Task.FromResult(Encoding.UTF8.GetBytes(xml))
                : game.ReadAsync(address, cancellation);
    }
}

public sealed partial class BenchRow : XIUICustomBase
{
    /// <summary>
    /// The names of these fields are those in RowXml and those of the record that Row fills, so a
    /// part is renamed in all three places.
    /// </summary>
    [Part] private readonly XIUIText title, note;
    /// <summary>
    /// The type in the attribute is that of the value in the record: int here, int[] for level,
    /// AttributeType for element.
    /// </summary>
    [Part<int>] private readonly XIUIText count;
    [Part<int[]>] private readonly XIUIText level;
    [Part] private readonly XIUILoadAssetImage icon;
    [Part<UIConstant.AttributeType>] private readonly XIUIImageChanger element;
    [Part] private readonly XIUIVisible isNew;
    [Part] private readonly XIUIGage oil;
    [Part] private readonly XIUIButton button;
}

public sealed partial class BenchView : UIClassBase
{
    [Field] private readonly BenchRow[] _rows = [];

    public override void OnSet()
    {
        base.OnSet();
        // Goes by the rows of the view: the record needs at least as many, and any beyond them are
        // ignored.
        for (var i = 0; i < _rows.Length; i++) _rows[i].Set(entity.rows[i]);
    }

    public partial class Entity
    {
        public BenchRow.Entity[] rows = [];
    }
}
