using System.Text.Json;

namespace Tarnel.Server.Players;

/// <summary>
/// What a player takes along to another's server: who he is, his people, and what they wear and have learnt. Gems,
/// presents, friends and all that belongs to a day stay at home.
/// </summary>
public sealed class Traveller
{
    public UserStatus? status;
    public ApiSchema.Struct.Enum.Language language;
    public Item[]? items;
    public Point[]? points;
    public Character[]? characters;
    public LinkLevel[]? linkLevels;
    public Weapon[]? weapons;
    public WeaponLevel[]? weaponLevels;
    public Costume[]? costumes;
    public MemoryGem[]? memoryGems;
    public Equipment[]? equipments;
    public Party[]? parties;
    public MultiParty[]? multiParties;
    public bool? hasChosenFellows;
    public SupportParty? supportParty;
    public QuestChapter[]? questChapters;
    public Title[]? titles;
    public Stamp[]? stamps;
    public Tutorial[]? tutorials;
    public Mission[]? missions;
    public long[]? everOwned;

    /// <summary>Who hasn't come through the opening yet begins anew at another's.</summary>
    public bool MayCome() => HasComeThrough(tutorials ?? []);

    public static bool HasComeThrough(IEnumerable<Tutorial> lessons) =>
        lessons.Any(step => step.masterTutorialId == (long)MasterTutorialIds.DoneTutorial12);

    /// <summary>Reads the player of a device from the server's folder on his own machine, and changes nothing there.</summary>
    /// <returns>His JSON, or null where there is none.</returns>
    /// <exception cref="IOException">A running game holds him, and has no copy yet.</exception>
    public static JsonElement? Read(string serverDirectory, string publicKey)
    {
        var path = Path.Combine(serverDirectory, Database.FileName);
        return !File.Exists(path) ? null
            : DatabaseCopy.Read(path, "SELECT document FROM player JOIN device USING (platform_id) WHERE public_key = $1 "
                + "ORDER BY active_at DESC", publicKey) is byte[] document
                ? JsonSerializer.SerializeToElement(ApiJson.Read<Traveller>(document), ApiJson.Sparse)
            : null;
    }
}
