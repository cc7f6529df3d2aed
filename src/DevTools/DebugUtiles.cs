namespace Tarnel;

/// <summary>Finds what a developer wants to inspect, among the active objects of all scenes.</summary>
public static class DebugUtiles
{
    private static readonly string[] StageCameraNames =
        ["StageFarPerspectiveCamera", "StageFarCamera", "StageGroundCamera", "StageBackCamera", "StageNearCamera"];

    public static SceneObject? FindControlledUnit() =>
        FindAll<PlayerInputClient>().FirstOrDefault(client => client.activeInput)?.Object;

    public static CharacterUnitController[] FindAllCharacters() => FindAll<CharacterUnitController>();
    public static EnemyUnitController[] FindAllEnemies() => FindAll<EnemyUnitController>();

    public static Camera[] FindAllCameras() => FindAll<Camera>();

    public static Camera[] FindCharacterCameras() => FindCameras("Main Camera");

    public static Camera[] FindStageCameras() => FindCameras(StageCameraNames);

    public static SceneObject? FindStageRoot() => FindRoot<StageManager>();
    public static SceneObject? FindPlayerRoot() => FindRoot<PlayerHolder>();
    public static SceneObject[] FindPlayerObjects() => [.. FindPlayerRoot()?.Children ?? []];
    public static SceneObject? FindEnemyRoot() => FindRoot<EnemyHolder>();
    public static SceneObject[] FindEnemyObjects() => [.. FindEnemyRoot()?.Children ?? []];
    public static TutorialBattleManager? FindTutorialBattleManager() =>
        FindAll<TutorialBattleManager>().FirstOrDefault();

    /// <summary>A second call shows them again.</summary>
    public static void HideUIBattleCockpitMessageBar() =>
        Flip(FindAll<XIUIBattleCockpitMessageBar>().Select(bar => bar.Object));

    /// <summary>
    /// All numbers at once, also those still to come: they share a place. A second call shows them again.
    /// </summary>
    public static void HideUIBattleDamage() =>
        Flip(FindAll<UIBattleDamage>().Select(number => number.Object.Parent).OfType<SceneObject>().Distinct());

    private static void Flip(IEnumerable<SceneObject> hidden)
    {
        foreach (var canvas in hidden.Select(part => part.GetOrAdd<Canvas>())) canvas.Enabled = !canvas.Enabled;
    }

    private static SceneObject? FindRoot<T>() where T : Component => FindAll<T>().FirstOrDefault()?.Object;

    private static Camera[] FindCameras(params string[] names) =>
        Array.FindAll(FindAllCameras(), camera => names.Contains(camera.Object.Name));

    private static T[] FindAll<T>() where T : Component =>
        [.. World.Current.Scenes.All<T>().Where(component => component.Object.IsActive)];
}
