namespace Tarnel;

/// <summary>For a graph that asks nothing: Japan and Japanese, neither of them stored.</summary>
public sealed class TitleSelectLanguageState : TarnelStateBehaviour
{
    [Field] private readonly StateLink m_next = null!;

    [Inject] private readonly LanguageSwitch _languages = null!;

    protected override async Task OnStateBeginAsync(CancellationToken token)
    {
        TPRegion.CurrentRegion = TPRegion.Japan;
        await _languages.SwitchAsync(TPLanguage.Japanese).WaitAsync(token);
        Follow(m_next);
    }
}
