namespace VkoUI;

/// <summary>Writes the title of a screen into the label on its object.</summary>
public sealed class XIUIScreenTitle : XIUIData, IPart<UIScreenConstant.Screen>
{
    public void Set(UIScreenConstant.Screen screen) =>
        Object.GetOrAdd<Localize>().SetTerm(ScreenTitleSetting.Default.GetText(screen, isTranslate: false));
}
