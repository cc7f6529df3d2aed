namespace VkoUI;

public sealed partial class UISelectSceneView : UIClassBase
{
    [Part] private readonly XIUICommonButtonScrollView scenes;
}

public sealed class XIUICommonButtonScrollView : XIUIVirtualScrollView<XIUICommonButton.Entity, XIUICommonButton>;
