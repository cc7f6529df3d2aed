using Tarnel.Engine.Driving;

namespace VkoUI;

/// <summary>
/// The preview of a view or composite part: its page in the gallery, named as the view, and its test. It needs only
/// <see cref="CreateEntity"/>.
/// </summary>
public abstract class VkoUITestControllerInOutBase<TView, TEntity> : VkoUITestControllerBase, IPageList
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    private static readonly bool IsView = typeof(TView).IsAssignableTo(typeof(UIClassBase));

    /// <summary>Dialogs that want an answer, or go by themselves. Escape closes all others.</summary>
    private static readonly Type[] HeldOpen =
    [
        typeof(UIBattleContinueModal), typeof(UIBattleContinueConfirmModal), typeof(UIDownloadConfirmModal),
        typeof(UIRegionSelectModal), typeof(UIUserNameInputModal), typeof(UIStoreReviewModal),
        typeof(UIQuestStoryResultModal),
    ];

    private static readonly (int Width, int Height)[] WindowSizes = [(1920, 1080), (1024, 768), (960, 540)];

    /// <summary>The shapes of window in which controls have got lost.</summary>
    private static readonly (int Width, int Height)[] WindowShapes = [(1024, 768), (960, 1080), (2560, 1080)];

    public TView view { get; private set; } = null!;
    public TEntity entity { get; set; } = null!;

    public IEnumerable<PageEntry> Entries =>
    [
        new(GetType(), Chapter, PlainLayout.Words(PageName), About)
        {
            Name = PageName + "Preview", Frame = PageFrame.Screen,
        },
    ];

    public sealed override IEnumerable<PageStep> Steps =>
    [
        .. Operations, Step("Set", Set),
        .. view is UIClassBase whole
            ? (PageStep[])[Await("Out", () => Play(whole.Out)), Await("In", () => Play(whole.In))]
            : [],
        Readable, Await("Its buttons can be pressed in any window", CheckControls), WholeButtons, .. ByEscape,
        .. WhenEmpty,
    ];

    protected virtual string Chapter => IsView ? "Views" : "View parts";
    protected virtual string About => $"{typeof(TView).Name} with sample records.";

    /// <summary>What else can be tried with the view, and what must hold then.</summary>
    protected virtual IEnumerable<PageStep> Operations => [];

    /// <summary>Holds during the hooks of the first <see cref="Set"/>.</summary>
    protected bool IsFirstSet { get; private set; } = true;

    /// <summary>Also for what only an operation unfolds.</summary>
    protected PageStep WholeButtons => Await("What looks like a part of a button presses it", async () =>
    {
        // What still moves, or follows a change of the window, is in its place by then.
        await Wait.Seconds(0.5f, Object.Lifetime);
        if (PartCheck.Find(view.Object) is { Count: > 0 } faults) throw new DriveException(string.Join('\n', faults));
    });

    private PageStep Readable => Await("Its texts can be read in every language", CheckTexts);

    private IEnumerable<PageStep> ByEscape =>
        !typeof(TView).Name.EndsWith("Modal", StringComparison.Ordinal) || HeldOpen.Contains(typeof(TView)) ? []
        : [Check("Escape has a button to press", () => view.Object.GetBelow<IBackKeyTarget>().Any(button =>
            ((Component)button).Object is { IsActive: true, Tag: AndroidBackKeyPresenter.Tag }))];

    /// <summary>Last, since nothing is left to press then.</summary>
    private IEnumerable<PageStep> WhenEmpty =>
        !HasEmptyNote(view.Object) ? []
        : [Step("Empty its lists", EmptyLists), Await("Its texts can be read then, too", CheckTexts)];

    private string PageName => GetType().Name.Replace("TestController", "");

    /// <summary>Hands the record to the view; the first time the view is played in.</summary>
    public void Set()
    {
        OnSet();
        SetEventTempLog(entity);
        if (IsFirstSet) view.Initialize(entity);
        else view.Set(entity);
        OnSetViewUpdateAfter();
        IsFirstSet = false;
    }

    /// <summary>The sample record. The view is there already.</summary>
    protected abstract TEntity CreateEntity();

    /// <summary>Changes the record before each set.</summary>
    protected virtual void OnSet() { }

    protected virtual void OnSetViewUpdateAfter() { }

    /// <summary>After a change of language, for a record with texts of its own.</summary>
    protected virtual void Translate() { }

    protected override async Task OnLoadAsync()
    {
        var stage = await CreateAsync("gallery/parts/Preview", Object);
        LogLine = stage.Find("log/line")!.Get<TextLabel>();
        var made = await CreateAsync($"{(IsView ? "views" : "parts")}/{typeof(TView).Name}", stage.Find("stage"));
        if (!IsView && made.Get<WrapGroup>() is not null) FitPlain(made);
        view = made.Get<TView>()
            ?? throw new InvalidOperationException($"The root of {made} is no {typeof(TView).Name}");
        entity = CreateEntity();
        await Play(Set);
    }

    /// <summary>The plain layout of a part has no size of its own.</summary>
    private static void FitPlain(SceneObject part)
    {
        part.Rect.SizeDelta = part.Rect.SizeDelta with { X = 1280 };
        part.Add<SizeFitter>().Height = FitMode.Preferred;
    }

    /// <summary>In windows of the usual shape, of a taller one, and as small as they get.</summary>
    protected async Task CheckTexts()
    {
        var languages = Container.Resolve<LanguageSwitch>();
        // What comes in after the view has passed the window's edge by then.
        await Wait.Seconds(0.5f, Object.Lifetime);
        var (faults, size) = (new List<string>(), World.Screen.Size);
        foreach (var language in QRBLocalize.Languages.ToList())
        {
            await languages.SwitchAsync(language);
            Translate();
            World.Clock.Paused = true;
            foreach (var (width, height) in IsView ? WindowSizes : WindowSizes[..1])
            {
                World.Screen.Set(new Vector2(width, height));
                await Wait.Frames(2, Object.Lifetime);

                // A real window keeps its own size, in which the first look is taken.
                if ((width, height) != WindowSizes[0] && World.Screen.Size != new Vector2(width, height)) continue;
                faults.AddRange(TextCheck.Find(view.Object)
                    .Select(fault => $"{language.Code} at {width}x{height}: {fault}"));
            }
            World.Screen.Set(size);
            World.Clock.Paused = false;
        }
        await languages.RestoreAsync();
        Translate();
        if (faults.Count > 0) throw new DriveException(string.Join('\n', faults));
    }

    private async Task CheckControls()
    {
        if (!IsView) return;
        var (faults, size) = (new List<string>(), World.Screen.Size);
        World.Clock.Paused = true;
        foreach (var (width, height) in WindowShapes)
        {
            World.Screen.Set(new Vector2(width, height));
            await Wait.Frames(2, Object.Lifetime);
            if (World.Screen.Size != new Vector2(width, height)) continue;
            faults.AddRange(ControlCheck.Find(view.Object).Select(fault => $"{width}x{height}: {fault}"));
        }
        World.Screen.Set(size);
        World.Clock.Paused = false;
        if (faults.Count > 0) throw new DriveException(string.Join('\n', faults));
    }

    /// <summary>Whether some text in it is only shown where a list has nothing.</summary>
    private static bool HasEmptyNote(SceneObject at) => at.Children.Any(child =>
        (child.Name.StartsWith("empty", StringComparison.Ordinal) && child.Get<TextLabel>() is not null)
        || HasEmptyNote(child));

    private void EmptyLists()
    {
        foreach (var field in typeof(TEntity).GetFields())
        {
            if (field.GetValue(entity) is Array list)
                field.SetValue(entity, Array.CreateInstance(list.GetType().GetElementType()!, 0));
        }
        Set();
    }

    private Task Play(Action begin)
    {
        begin();
        return Wait.Until(() => view is not UIClassBase { isPlayingInOutAnimation: true }, Object.Lifetime);
    }
}
