namespace VkoUI;

/// <summary>A gauge: a value out of a maximum, or one that counts up through levels.</summary>
public class XIUIGage : XIUIData, IPart<DefaultGageDataComponent.Entity?>
{
    [Field(Owns = true)] private Image? _image;
    private Action? _redraw;

    /// <summary>
    /// What is filled. Where the document names none: the first filled image on its object or below it.
    /// </summary>
    public Image? image { get => _image ??= FindImage(); set => _image = value; }

    /// <summary>Images that each show a part of the whole.</summary>
    [Field] public Image[] gageImageList { get; set; } = [];

    /// <summary>Runs each time the main image has been filled.</summary>
    public Action? onUpdateGageCallback { get; set; }

    public GageDataComponentBase? gageDataComponentBase
    {
        get => field ??= Get<GageDataComponentBase>();
        private set;
    }

    /// <summary>What plays the count of a gauge that counts.</summary>
    public IAnimationPlayer? animationPlayer => gageDataComponentBase as IAnimationPlayer;

    public void Set(DefaultGageDataComponent.Entity? entity)
    {
        if (entity is null) return;
        Use<DefaultGageDataComponent>().SetEntity(entity);
        UpdateGage();
    }

    public void Set(CountupGageDataComponent.Entity? entity, bool cleanEntity = false)
    {
        if (entity is null) return;
        Use<CountupGageDataComponent>().SetEntity(entity, cleanEntity);
        UpdateGage();
    }

    public void UpdateGage()
    {
        if (gageDataComponentBase is not { } data) return;
        Show(data.par);
        onUpdateGageCallback?.Invoke();
        for (var i = 0; i < gageImageList.Length; i++) gageImageList[i].Fill = data.GetPar(i, gageImageList.Length);
    }

    protected virtual void Show(float fill) => image?.Fill = fill;

    protected virtual Image? FindImage() =>
        gageImageList.Length > 0 ? null : Object.GetBelow<Image>().FirstOrDefault(i => i.Kind == ImageKind.Filled);

    private T Use<T>() where T : GageDataComponentBase, new()
    {
        if (gageDataComponentBase is not T data)
        {
            gageDataComponentBase?.Destroy();
            gageDataComponentBase = data = Object.Add<T>();
        }
        data.gageUpdateCallBack = _redraw ??= UpdateGage;
        return data;
    }
}
