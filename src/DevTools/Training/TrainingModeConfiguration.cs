using System.Text.Json;

namespace Tarnel;

/// <summary>What the sandbox keeps from one run to the next. The fields are the keys of its file.</summary>
public sealed class TrainingModeConfiguration
{
    public const string FileName = "TrainingModeConfiguration.json";
    public const int Teams = 3, MaxEnemyLevel = 100;

    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true, WriteIndented = true };

    public long[] characterIds = [600211101001, 600210201001, 600210202001];
    public long enemyId = 5001001;
    public int enemyLevel;

    /// <summary>Nothing reads the stage: it only stays in the file.</summary>
    public string stage = "";

    /// <summary>
    /// Whether whoever comes is built from a template for his kind of weapon: a document to try things out in, of which
    /// the panel names the address where it is missing.
    /// </summary>
    public bool weaponPrefab;

    /// <summary>Whether each frame of the battle lasts as long as any other, however long it took.</summary>
    public bool fixedBattleTime = true;

    public bool normalMode, cutin, playerAI, enemyAI;
    public bool playerUndead = true, enemyUndead = true;
    public bool chargeInfinite = true, magicSpecialInfinite = true, itemInfinite = true, skillInfinite = true;

    /// <summary>Each hides something when set: the cockpit, the panel, the panel's battle actions.</summary>
    public bool uiVisible, uiDisable, uiGain;

    public bool sgLowMode, freeCamera;

    /// <summary>Outside of the camera's range, none has been chosen yet.</summary>
    public float zoom = -1;

    public static bool CanFight(MasterCharacter? character) => character?.CanFight() == true;

    public static string GetPath(string directory) => Path.Combine(directory, FileName);

    /// <summary>A file that is missing or damaged gives the defaults.</summary>
    public static TrainingModeConfiguration Load(string path)
    {
        if (!File.Exists(path)) return new();
        try
        {
            var stored = JsonSerializer.Deserialize<TrainingModeConfiguration>(File.ReadAllText(path), Json);
            return stored is { characterIds.Length: > 0 and <= Teams }
                ? stored
                : throw new JsonException($"it must name one to {Teams} characters");
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{FileName} is passed over: {e.Message}");
            return new();
        }
    }

    /// <summary>Stores a line-up, and leaves the stored rules as they are.</summary>
    public static void Save(string path, long[] characterIds, long enemyId, int enemyLevel)
    {
        var stored = Load(path);
        (stored.characterIds, stored.enemyId, stored.enemyLevel) = (characterIds, enemyId, enemyLevel);
        stored.Write(path);
    }

    /// <summary>Stores the rules, and leaves the stored line-up as it is.</summary>
    public void Save(string path)
    {
        var stored = Load(path);
        (characterIds, enemyId, enemyLevel, stage) =
            (stored.characterIds, stored.enemyId, stored.enemyLevel, stored.stage);
        Write(path);
    }

    /// <summary>A line-up with somebody who can't fight gives way to the default one.</summary>
    public void CheckLineUp(Masters masters)
    {
        var unknown = characterIds.Where(id => !CanFight(masters.Character.Find(id)))
            .Concat(masters.Enemy.Find(enemyId) is null ? [enemyId] : []).ToArray();
        if (unknown is []) return;
        Log.Warning($"{FileName}: no fighter has the id {string.Join(", ", unknown)}; the default line-up is used");
        var plain = new TrainingModeConfiguration();
        (characterIds, enemyId) = (plain.characterIds, plain.enemyId);
    }

    private void Write(string path)
    {
        try
        {
            File.WriteAllText(path, JsonSerializer.Serialize(this, Json));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{FileName} can't be written: {e.Message}");
        }
    }
}
