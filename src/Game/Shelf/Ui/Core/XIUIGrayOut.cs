/*
 * Multiplies the colours of images by a rate while the effect is on, and puts them back when it
 * goes off. Set and grayoutRate lead to Apply, and Update calls it again when the number of
 * children changes.
 */
namespace VkoUI;

/// <summary>Darkens the images on its object and below it, also those that come later.</summary>
public class XIUIGrayOut : XIUIData, IPart<bool>, IUpdate
{
    /// <summary>
    /// The colour each image had when Apply first met it. Darkening starts from this, so repeated
    /// calls don't add up: 1 at a rate of 0.3 stays 0.3 and doesn't sink to 0.09.
    /// </summary>
    private readonly Dictionary<Image, Color> _baseColors = [];
    private int _childCount;

    [Field] private float _grayoutRate = 0.3f;
    [Field] private bool _grayoutEffect;

    /// <summary>All images on its object and below it, where the document names none.</summary>
    [Field] public Image[] widgetList { get; set; } = [];

    public float grayoutRate
    {
        get => _grayoutRate;
        set
        {
            _grayoutRate = value;
            Apply();
        }
    }

    public bool GrayoutEffect { get => _grayoutEffect; set => Set(value); }

    public void Set(bool isGray)
    {
        if (_grayoutEffect == isGray) return;
        _grayoutEffect = isGray;
        Apply();
    }

    public void Apply()
    {
        foreach (var image in widgetList.Length > 0 ? widgetList : Object.GetBelow<Image>())
        {
            _baseColors.TryAdd(image, image.Color);
            var (color, rate) = (_baseColors[image], _grayoutRate);
            image.Color = _grayoutEffect ? new Color(color.R * rate, color.G * rate, color.B * rate) : color;
        }
    }

    void IUpdate.Update()
    {
        if (_childCount == Object.Children.Count) return;
        _childCount = Object.Children.Count;
        if (_grayoutEffect) Apply();
    }

    protected override void OnCreate()
    {
        // Set does nothing when the flag already has the value, so an effect that is on from the
        // start is applied here.
        if (_grayoutEffect) Apply();
    }
}
