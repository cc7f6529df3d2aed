/*
 * Checks that the AIs named by the enemy and character tables exist and that their labels lead to
 * something. RunAsync walks the rows, CheckAsync loads one AI along with the shared actions of its
 * kind, and FaultOf judges a single label. Faults go to the fail callback and the check carries
 * on, so one run can report many.
 */
namespace Tarnel;

/// <summary>
/// Follows the labels of every AI that a row names: to their trees, their modes and an enemy's attacks.
/// </summary>
public sealed class AiCheck(AssetStore assets, Func<string, bool> isShipped, Action<DocumentException> fail)
{
    private const string EnemyActions = "AI/Actions/Enemy", CharacterActions = "AI/Actions/Character";

    public async Task RunAsync()
    {
        // Without the shared enemy actions there is nothing to check labels against, so the check
        // ends without a fault.
        if (!isShipped(EnemyActions + ".json")) return;
        var tables = Masters.OpenedOnDemand(GameServices.Get<TableReader>());
        // The same AI on another body is checked again, because the attacks depend on the
        // timelines of that body.
        foreach (var row in tables.Enemy.DataList.DistinctBy(row => (row.AiAssetPath, row.AssetPath)))
        {
            using var template = assets.Load<Template>(row.AssetPath!);
            // Null if the template can't be loaded or has no animator; attacks are then not
            // checked against timelines.
            var set = (await OrNothing(template))?.Root.Get<TimelineAnimator>()?.Source;
            await CheckAsync(row.AiAssetPath!, "MasterEnemy", EnemyActions, set);
        }
        // The empty ending stands for the plain address. Each policy adds an address of its own,
        // and one that isn't shipped is a fault.
        string[] endings = ["", .. Enum.GetNames<StrategyPolicyType>().Select(policy => $"_{policy}")];
        foreach (var address in tables.CharacterAi.DataList.SelectMany(
            row => new[] { row.AutoAiAssetPath, row.NpcAiAssetPath }))
        {
            foreach (var ending in endings)
            {
                await CheckAsync(address + ending, "MasterCharacterAi", CharacterActions, null);
            }
        }
    }

    /// <summary>What can't be loaded is reported by the check of all documents.</summary>
    public static async Task<T?> OrNothing<T>(Asset<T> asset) where T : class
    {
        try
        {
            return await asset;
        }
        catch (Exception e) when (e is DocumentException or IOException)
        {
            return null;
        }
    }

    private static string? FaultOf(ActionLabel label, AIAsset ai, AIAsset usual, TimelineSet? set)
    {
        // An action of the AI's own comes first and is not looked into further. Only labels left
        // to the shared actions are matched by name below.
        if (ai.Actions.ContainsKey(label)) return null;
        if (!usual.Actions.ContainsKey(label)) return $"there is no action {label}";
        // "Attack_3" needs the timeline "Battle_Attack3", and "ChangeMode_Battle" the mode BATTLE,
        // while other names get the prefix MODE_. A label that splits into three parts matches
        // neither pattern and passes.
        return $"{label}".Split('_') switch
        {
            ["Attack", var number] when set is not null && set.Find($"Battle_Attack{number}") is null =>
                $"there is no timeline \"Battle_Attack{number}\"",
            ["ChangeMode", var name] when (name == "Battle" ? "BATTLE" : $"MODE_{name}") is var mode
                && !ai.Modes.Exists(one => $"{one.Id}" == mode) => $"there is no mode {mode}",
            _ => null,
        };
    }

    private async Task CheckAsync(string address, string table, string usualActions, TimelineSet? set)
    {
        if (!isShipped(address + ".json"))
        {
            fail(new DocumentException($"master/{table}.json", 1, $"there is no AI \"{address}\""));
            return;
        }
        using Asset<AIAsset> own = assets.Load<AIAsset>(address), shared = assets.Load<AIAsset>(usualActions);
        if (await OrNothing(own) is not { } ai || await OrNothing(shared) is not { } usual) return;
        // A missing STANDBY is reported, but the labels are still checked.
        if (!ai.Modes.Exists(mode => mode.Id == AIMode.Mode.STANDBY))
        {
            fail(new DocumentException(address + ".json", 1, "there is no mode STANDBY"));
        }
        foreach (var one in ai.Modes.SelectMany(mode => mode.Events))
        {
            foreach (var label in one.Data.SelectMany(data => new[] { data.PreAction, data.Action, data.PostAction }))
            {
                if (FaultOf(label, ai, usual, set) is { } fault) fail(one.Written!.Error($"{fault} for {ai.Name}"));
            }
        }
    }
}
