using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>Holds one page at a time, with a driver that looks for names in that page first.</summary>
public sealed class PageHost(SceneObject frame, params IReadOnlyList<PageSource> sources) : IDisposable
{
    private SceneObject? _holder;
    private Driver? _driver;

    public Driver Driver => _driver ?? throw new InvalidOperationException("No page is open");

    /// <summary>A host without the gallery around it, for tests.</summary>
    public static PageHost OnOwnCanvas(params IReadOnlyList<PageSource> sources)
    {
        var canvas = SceneObject.CreateRect("Gallery");
        canvas.MoveTo(canvas.World.Scenes.Lasting);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        return new PageHost(CreateFilling("page", canvas), sources);
    }

    /// <summary>Opens a page, plays all its steps and closes it; fails with the first step that doesn't hold.</summary>
    public async Task Play(PageEntry entry)
    {
        frame.Rect.Fill(entry.Frame == PageFrame.Sheet ? GalleryView.SheetMargins : default);
        var page = await Open(entry);
        foreach (var step in page.Steps)
        {
            if (await step.Try(Driver) is { } failure) throw new DriveException($"{step.Name}: {failure}");
        }
        Dispose();
        await Wait.Frames(2);
    }

    /// <summary>
    /// Opens a page in place of the last one. Ends cancelled where another is opened before it is ready.
    /// </summary>
    public async Task<GalleryPage> Open(PageEntry entry)
    {
        Dispose();
        var holder = _holder = entry.Frame == PageFrame.Screen
            ? ScreenFrame.Create(frame)
            : CreateFilling("Sheet", frame);
        var source = sources.First(source => source.Assembly == entry.Type.Assembly);
        using var document = source.Assets.Load<Template>(source.Folder + entry.Type.Name);
        var template = await OrNothing(document);
        holder.Lifetime.ThrowIfCancellationRequested();

        holder.ActiveSelf = false;
        var made = template?.Create(holder) ?? CreatePlain(entry, holder);
        var page = made.Get<GalleryPage>()
            ?? throw new DocumentException(
                $"{source.Folder}{entry.Type.Name}.xml", 1, $"the root must be <{entry.Type.Name}>");
        (made.Name, page.Entry, page.Assets) = (entry.Name, entry, source.Assets);
        source.Prepare?.Invoke(made);
        holder.ActiveSelf = true;

        _driver = new Driver(made.World, new ObjectStage(made.World, made));
        await page.Load();
        // By then it has started and been drawn.
        await Wait.Frames(2, holder.Lifetime);
        return page;
    }

    public void Dispose()
    {
        _driver?.Dispose();
        _holder?.DestroyNow();
        (_holder, _driver) = (null, null);
    }

    private static async Task<Template?> OrNothing(Asset<Template> document)
    {
        try
        {
            return await document;
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    private static SceneObject CreatePlain(PageEntry entry, SceneObject parent)
    {
        var made = CreateFilling(entry.Name, parent);
        made.Add((GalleryPage)Activator.CreateInstance(entry.Type)!);
        return made;
    }

    private static SceneObject CreateFilling(string name, SceneObject parent)
    {
        var made = SceneObject.CreateRect(name, parent);
        made.Rect.Fill();
        return made;
    }
}
