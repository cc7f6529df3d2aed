namespace VkoUI;

/// <summary>Makes the button on its object open a page of the help, over whatever is shown.</summary>
public sealed class UIHelpButton : Component, ILateUpdate
{
    private const float Gap = 20;

    /// <summary>The page's number in "pages/LANGUAGE/help/".</summary>
    [Field] private readonly int _page = 1;

    /// <summary>A title whose words it stands behind, however long they are.</summary>
    [Field] private readonly TextLabel? _title = null;

    private float _width = -1;

    protected override void OnCreate() =>
        Get<UIButton>()!.onClick += () => WebModals.TryOpenAnywhere(AnnouncementService.GetHelpUrlById(_page));

    void ILateUpdate.LateUpdate()
    {
        if (_title is null || _title.PreferredWidth == _width) return;
        _width = _title.PreferredWidth;
        Object.Rect.AnchoredPosition = new(_width + Gap, 0);
    }
}
