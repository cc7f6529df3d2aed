namespace Tarnel.Bench.Story;

/// <summary>
/// On the Stairs and in the Well one can't go on with the same party: of several of the suggested power, one that has
/// just won a floor loses the next, which another wins.
/// </summary>
internal static class Floors
{
    private const string Stairs = "31", Well = "32";

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var floors = StoryFights.OfOtherRoadsAt(1)
            .Where(fight => fight.Chapter.Name.StartsWith(Stairs) || fight.Chapter.Name.StartsWith(Well))
            .GroupBy(fight => fight.Chapter.Name).OrderBy(fights => fights.Key)
            .Select(fights => (Name: fights.Key, Winners: fights.Where(fight => fight.IsWon)
                .Select(fight => fight.Seed).ToHashSet())).ToList();
        var pairs = floors.Zip(floors.Skip(1)).Where(pair => pair.First.Name[..2] == pair.Second.Name[..2]).ToList();
        foreach (var (name, winners) in floors)
            Console.Error.WriteLine($"{name}: won by the parties {string.Join(", ", winners.Order())}");
        var changes = pairs.Count(pair =>
            pair.Second.Winners.Count > 0 && pair.First.Winners.Except(pair.Second.Winners).Any());
        yield return ($"half of {pairs.Count} floors against those that need another party than the one before",
            pairs.Count / 2.0 / changes, 1);
    }
}
