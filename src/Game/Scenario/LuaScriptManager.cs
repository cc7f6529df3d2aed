namespace Tarnel;

/// <summary>
/// What screens ask of the stories. It keeps who the hero is; it runs no scripts yet, so each is ready at once.
/// </summary>
public sealed class LuaScriptManager
{
    private const string GenderKey = "SelectGender", NameKey = "UserName";

    public static LuaScriptManager Instance => World.Current.Only<LuaScriptManager>();

    /// <summary>The one that was started and not ended.</summary>
    public string? RunningScript { get; private set; }

    public void SelectGenderMan() => PrefsRepository.Store.SetString(GenderKey, "A");
    public void SelectGenderWoman() => PrefsRepository.Store.SetString(GenderKey, "B");
    public bool IsSelectMan() => PrefsRepository.Store.GetString(GenderKey, "A") == "A";
    public void SetName(string name) => PrefsRepository.Store.SetString(NameKey, name);

    public Task PrepareScriptAsync(string scriptName) => Task.CompletedTask;
    public void StartScript(string scriptName) => RunningScript = scriptName;
    public void Final() => RunningScript = null;
}
