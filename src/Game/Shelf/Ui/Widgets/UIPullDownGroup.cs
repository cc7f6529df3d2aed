namespace VkoUI;

/// <summary>Keeps at most one of the pull-downs below it open.</summary>
public sealed class UIPullDownGroup : Component
{
    protected override void OnCreate()
    {
        var pulldowns = Object.GetBelow<XIUIPullDown>().ToArray();
        foreach (var tapped in pulldowns)
        {
            tapped.onClickCalback += _ =>
            {
                foreach (var other in pulldowns.Where(other => other != tapped && other.isOpen)) other.Close();
            };
        }
    }
}
