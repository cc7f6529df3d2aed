namespace VkoUI;

/// <summary>A row of lit and unlit stars, which are its children. It is as wide as those that it shows.</summary>
public sealed class UIRarityStar : Component, IPart<int>
{
    /// <summary>How far neighbours overlap.</summary>
    [Field] private readonly float _padding = 5;

    [Field] private readonly Sprite _lit = null!, _blank = null!;

    /// <summary>A lit star of something that has the highest rarity of its kind.</summary>
    [Field] private Sprite _max = null!;

    [Field] private UIConstant.MasterRarityType _masterRarityType;
    [Field] private int _num;
    [Field] private int _maxNum = UIConstant.CHARACTER_MAX_RARITY;

    public int num
    {
        get => _num;
        set
        {
            _num = value;
            UpdateRarityNumber();
        }
    }

    public int maxNum
    {
        get => _maxNum;
        set
        {
            if (_maxNum == value) return;
            _maxNum = value;
            UpdateMaxRarity();
        }
    }

    public void Set(int rarity) => num = rarity;
    [Spare] public void SetMaxRarityStar(Sprite sprite) => _max = sprite;
    [Spare] public void SetMasterRarity(UIConstant.MasterRarityType type) => _masterRarityType = type;

    public void UpdateMaxRarity()
    {
        UpdateRarityNumber();
        ApplyPosition();
    }

    protected override void OnCreate() => UpdateMaxRarity();

    private Image Star(int index) => Object.Children[index].Get<Image>()!;

    private void UpdateRarityNumber()
    {
        _maxNum = Math.Min(_maxNum, Object.Children.Count);
        var lit = _num < (int)_masterRarityType ? _lit : _max;
        for (var i = 0; i < _maxNum; i++) Star(i).Sprite = i < _num ? lit : _blank;
    }

    private void ApplyPosition()
    {
        if (_maxNum < 0 || Object.Children.Count == 0) return;
        var size = Object.Children[0].Rect.Size;
        var step = size.X - _padding;
        for (var i = 0; i < Object.Children.Count; i++)
        {
            Star(i).RendererAlpha = i < _maxNum ? 1 : 0;
            Object.Children[i].Rect.AnchoredPosition = new Vector2(size.X / 2 + step * i, -size.X / 2);
        }
        Object.Rect.Size = size with { X = size.X + step * (_maxNum - 1) };
    }
}
