/*
 * Times the loading of all battle tables, the opening of a table of 100,000 rows and look-ups by
 * its index. The last two are yielded as ratios, to reading the file and to a Dictionary, so that
 * they depend less on the speed of the machine. TableOf writes the large table, which goes
 * encrypted through a temporary file; its decrypted bytes then serve both the opening and the
 * look-ups.
 */
using Google.FlatBuffers;
using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;
using Tarnel.Master;
using Tarnel.Master.Writing;
using static Tarnel.Bench.Timing;

namespace Tarnel.Bench;

/// <summary>Opening the master tables and looking rows up. Needs compiled content.</summary>
internal static class MasterTables
{
    private const int Rows = 100_000;
    private const int LookUps = 10_000; // Few enough to stay in the core's own cache on a busy machine.

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        yield return ("all tables of a battle, ms", BestOf(10, LoadBattleTables), 50);

        var password = TableSettings.Load(Settings()).TablePassword;
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, Cryptograph.Encrypt(TableOf(Rows), password));
        // Decrypted once outside the timing, so that the opening below is measured without it.
        var plain = Cryptograph.Decrypt(File.ReadAllBytes(path), password);
        var read = BestOf(20, () => Cryptograph.Decrypt(File.ReadAllBytes(path), password));
        var open = BestOf(20, () => new MasterAttackContainer().GetRoot(new ByteBuffer(plain)));
        File.Delete(path);
        yield return ("opening 100,000 rows / reading their file", open / read, 1);

        var index = new MasterAttackContainer().GetRoot(new ByteBuffer(plain)).MasterAttackIdIndexer;
        // Has the same keys as the table, 0 to 99,999, so both sides answer the same questions.
        var dictionary = Enumerable.Range(0, Rows).ToDictionary(i => (long)i, i => (long)i);
        // In turns, so that neither meets the code before it is compiled. The plain values are no objects, so that
        // each of the two has compiled code of its own.
        var (found, plainly) = (double.MaxValue, double.MaxValue);
        for (var i = 0; i < 2000; i++)
        {
            found = Math.Min(found, BestOf(2, () => LookUp(index)));
            plainly = Math.Min(plainly, BestOf(2, () => LookUp(dictionary)));
        }
        yield return ("indexed look-up / Dictionary", found / plainly, 1.3);
    }

    /// <summary>
    /// The caller owns the container and disposes it. The content source and the settings are bound
    /// here for the loader that the installer adds.
    /// </summary>
    internal static Container ShippedTables()
    {
        var container = new Container();
        container.BindInstance<IContentSource>(ContentFolder.OfProgram());
        container.BindInstance(TableSettings.Load(Settings()));
        container.Install<MasterAssetLoaderInstaller>();
        return container;
    }

    private static void LoadBattleTables()
    {
        // A new container each time keeps one round from finding the tables of the round before.
        // Its making is part of the measured time.
        using var container = ShippedTables();
        container.Resolve<MasterManager>().Load().GetAwaiter().GetResult();
    }

    private static string Settings() => Path.Combine(AppContext.BaseDirectory, "settings");

    private static byte[] TableOf(int rows) => TableWriter.Write(Master.MasterTables.All["MasterAttack"],
        [.. Enumerable.Range(0, rows).Select(i => new Dictionary<string, object>
        {
            ["MasterAttackId"] = (long)i, ["DamageRatio"] = 10000, ["HateRatio"] = 100,
            ["ImpactType"] = ImpactType.Normal, ["ReleaseLabel"] = "release.default",
        })]);

    private static int LookUp<T>(IReadOnlyDictionary<long, T> rows)
    {
        var found = 0;
        // 7919 and 10,000 share no factor, so each key below 10,000 comes up once, but scattered:
        // 0, 7919, 5838, 3757. All of them exist, so only hits are measured, and the count
        // returned is 10,000.
        for (var i = 0L; i < LookUps; i++) found += rows.TryGetValue(i * 7919 % LookUps, out _) ? 1 : 0;
        return found;
    }
}
