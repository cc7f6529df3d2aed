namespace LuaMethods;

/// <summary>What the script of a tutorial says to the screens, and hears from them.</summary>
public static class LuaTutorial
{
    public static void PublishEvent(LuaProxy proxy, string name) => Broker(proxy, "PublishEvent:" + name).Publish(name);

    public static IEnumerator<Yield> WaitEvent(LuaProxy proxy, string name) =>
        Awaiting(() => Broker(proxy, "WaitEvent:" + name).WaitEventAsync(name));

    public static void AddEventListener(LuaProxy proxy, string name, Action onFinished) =>
        Broker(proxy, "AddEventListener:" + name).AddEventListener(name, onFinished);

    public static void RemoveEventListener(LuaProxy proxy, string name) =>
        Broker(proxy, "RemoveEventListener:" + name).RemoveEventListener(name);

    public static bool IsDoneTutorial(LuaProxy proxy, MasterTutorialIds masterTutorialId) =>
        Services(proxy, $"IsDoneTutorial:{masterTutorialId}").tutorialRepository.IsRead(masterTutorialId);

    public static void FinishTutorial(LuaProxy proxy, MasterTutorialIds masterTutorialId) =>
        Services(proxy, $"FinishTutorial:{masterTutorialId}").tutorialRepository.ReadAsync(masterTutorialId)
            .Forget("Marking a tutorial");

    public static IEnumerator<Yield> ShowTutorialUI(LuaProxy proxy) =>
        Awaiting(() => Presenter(proxy, "ShowTutorialUI").InAsync());

    public static void HideTutorialUI(LuaProxy proxy) => Presenter(proxy, "HideTutorialUI").Out();

    public static void ShowFocus(LuaProxy proxy, int focusIndex, int messageIndex)
    {
        var presenter = Presenter(proxy, $"ShowFocus : focusIndex:{focusIndex} messageIndex:{messageIndex}");
        presenter.SetTutorialDataIndex(focusIndex, messageIndex);
        presenter.ShowFocus();
    }

    public static void ShowFocusOnly(LuaProxy proxy, int focusIndex)
    {
        var presenter = Presenter(proxy, $"ShowFocusOnly : focusIndex:{focusIndex}");
        presenter.SetFocusDataIndex(focusIndex);
        presenter.ShowFocus();
    }

    public static void HideFocus(LuaProxy proxy) => Presenter(proxy, "HideFocus").HideFocus();

    public static void SetMessageBox(LuaProxy proxy, int messageIndex) =>
        Presenter(proxy, $"SetMessageBox : messageIndex:{messageIndex}").SetMessageDataIndex(messageIndex);

    public static void HideMessageBox(LuaProxy proxy) => Presenter(proxy, "HideMessageBox").HideMessage();

    /// <param name="kind">The name of a <see cref="TutorialStepKind"/>.</param>
    public static IEnumerator<Yield> Guide(LuaProxy proxy, string kind, string path, string label, string key) =>
        Awaiting(() => Presenter(proxy, "Guide:" + label)
            .GuideAsync(new(Enum.Parse<TutorialStepKind>(kind), path, label, key)));

    public static bool IsShown(LuaProxy proxy, string path) =>
        proxy.luaExternalContainer.uiTutorialPresenter.IsShown(path);

    public static bool IsPlayerHeld() => UITutorialPresenter.IsPlayerHeld;

    /// <summary>The path of the portrait of whoever needs an item most.</summary>
    public static string MostHurt() => $"UIBattleCockpitView/team{TutorialItemUseBattle.MostHurt?.SlotId ?? 1}/main";

    public static void LockTouch(LuaProxy proxy) => Lock(true, "LockTouch");
    public static void UnlockTouch(LuaProxy proxy) => Lock(false, "UnlockTouch");

    private static void Lock(bool isLocked, string what)
    {
        TutorialLogger.Log("[LuaTutorial] " + what);
        LuaScriptManager.Instance.LockTouch(isLocked);
    }

    private static LuaExternalContainer Services(LuaProxy proxy, string what)
    {
        TutorialLogger.Log("[LuaTutorial] " + what);
        return proxy.luaExternalContainer;
    }

    private static ITutorialEventBroker Broker(LuaProxy proxy, string what) =>
        Services(proxy, what).tutorialEventBroker;
    private static ITutorialPresenter Presenter(LuaProxy proxy, string what) =>
        Services(proxy, what).uiTutorialPresenter;

    private static IEnumerator<Yield> Awaiting(Func<Task> begin)
    {
        for (var wait = Routines.Await(begin()); wait.MoveNext();) yield return wait.Current;
    }
}
