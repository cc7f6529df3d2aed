/*
 * Checks how master tables and their texts are loaded, shared, unloaded and switched between
 * languages. The constructor binds an in-memory content source and the table settings, then
 * installs the loaders, so what a test puts into the source is what the resolved loaders read. The
 * tables are encrypted with the same password the settings carry. A test has to put its files
 * before it loads, and may replace them afterwards to see whether a loader recovers.
 */
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;

namespace Tarnel.Master.Tests;

public class LoadingTests
{
    private static readonly TableSettings s_settings = new("secret"u8.ToArray());

    private sealed class Memory : Dictionary<string, byte[]>, IContentSource
    {
        /// <summary>
        /// Counts failed reads too, since it is raised before the address is looked up.
        /// </summary>
        public int Reads { get; private set; }

        /// <summary>
        /// Replaces what the address held before; with no rows it stores a valid but empty table.
        /// </summary>
        public void Put<T>(string address, params Dictionary<string, object>[] rows) =>
            this[address] = Cryptograph.Encrypt(Rows.Bytes<T>(rows), s_settings.TablePassword);

        public void PutTexts(string address, params Dictionary<string, object>[] rows) =>
            Put<MasterLocalizationContainer>(address, rows);

        public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
        {
            Reads++;
            // Without a current world the read really suspends, so a second caller arrives while
            // the first load is still pending. With one it completes synchronously.
            if (!World.HasCurrent) await Task.Yield();
            return this.GetValueOrDefault(address) ?? throw new FileNotFoundException($"nothing at {address}");
        }
    }

    /// <summary>
    /// xUnit creates the class anew for each test case, so content, read count and loaded tables do
    /// not leak between cases.
    /// </summary>
    private readonly Memory _content = [];
    private readonly Container _container = new();

    public LoadingTests()
    {
        _container.BindInstance<IContentSource>(_content);
        _container.BindInstance(s_settings);
        _container.Install<MasterAssetLoaderInstaller>();
    }

    [Fact]
    public async Task AllWhoWaitShareOneTable()
    {
        _content.Put<MasterTipsContainer>("master/mastertips", Row("MasterTipsId", 7L));
        var loader = _container.Resolve<MasterAssetLoader<MasterTipsContainer>>();

        var other = _container.Resolve<MasterAssetLoader<MasterTipsContainer>>();
        // Both loads start before either is awaited; the single read shows that the second joined
        // the first.
        var tables = await Task.WhenAll(loader.LoadAsync(), other.LoadAsync());

        Assert.Same(tables[0], tables[1]);
        Assert.Same(tables[0], loader.asset);
        Assert.Equal(1, _content.Reads);

        loader.Unload();
        Assert.Null(loader.asset);
        // Awaiting the loader itself loads again after Unload and gives a new instance, while the
        // old table stays readable for those who still hold it.
        Assert.NotSame(tables[0], await loader);
        Assert.Equal(7, tables[0].DataList[0].MasterTipsId);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut")]
    [InlineData("another table")]
    [InlineData("another password")]
    public async Task AFailedLoadNamesItsFileAndCanBeTriedAgain(string fault)
    {
        const string address = "master/masterreward";
        _content.Put<MasterRewardContainer>(address, Row("MasterRewardId", 1L));
        var whole = _content[address];
        if (fault == "missing") _content.Remove(address);
        // Drops exactly one AES block, so the length is still a multiple of 16 and does not give
        // the cut away.
        if (fault == "cut") _content[address] = whole[..^16];
        // Decrypts properly with the right password, so the failure has to come from reading the
        // rows as the wrong table.
        if (fault == "another table") _content.Put<MasterReleaseContainer>(address, Row("OpenAt", "x"));
        if (fault == "another password") _content[address] = Cryptograph.Encrypt([1, 2, 3], [9]);
        var loader = _container.Resolve<MasterAssetLoader<MasterRewardContainer>>();

        // The four causes differ, but callers see one exception type with the address in its
        // message.
        var failure = await Assert.ThrowsAsync<InvalidDataException>(loader.LoadAsync);

        Assert.Contains(address, failure.Message);
        Assert.Null(loader.asset);
        // The same loader must succeed once the file is whole, so a failed load may not be
        // remembered.
        _content[address] = whole;
        Assert.Single((await loader).DataList);
    }

    [Fact]
    public async Task BattleTablesLoadTogether()
    {
        var manager = _container.Resolve<MasterManager>();
        Assert.Throws<InvalidOperationException>(() => manager.MasterAttackContainer);
        // Nothing is stored yet, so the load fails and the manager must not report itself ready.
        await Assert.ThrowsAsync<InvalidDataException>(manager.Load);
        Assert.False(manager.IsReady);

        // Stores an empty table for every known one, so that the load finds whatever file it asks
        // for.
        foreach (var table in MasterTables.All.Values)
            _content[MasterAddressableAssetAddressResolver.ToAddress(table.Name)] =
                Cryptograph.Encrypt(Writing.TableWriter.Write(table, []), s_settings.TablePassword);
        await manager.Load();

        Assert.True(manager.IsReady);
        Assert.Empty(manager.MasterAttackContainer.DataList);
        manager.UnLoad();
        Assert.Empty(manager.MasterEquipmentExpItemContainerContainer.DataList);
    }

    [Fact]
    public async Task TextsFollowTheLanguage()
    {
        using var world = new World();
        _content.Put<MasterTipsContainer>("master/mastertips", Row("MasterTipsId", 7L));
        // A refresh fails on a missing text file, so both languages first get empty ones. The real
        // tips must be put after this loop, or it would overwrite them.
        foreach (var language in new[] { TPLanguage.English, TPLanguage.Japanese })
            foreach (var table in GlobalL10NMasterContainer.LocalizedTables())
                _content.PutTexts(MasterAddressableAssetAddressResolver.ToTextAddress(language, table));
        // Two rows for the same column: the first, "Rest", is the one that counts.
        _content.PutTexts("l10nmaster/en/l10ntips", Text("title", "Rest"), Text("title", "Again"));
        _content.PutTexts("l10nmaster/ja/l10ntips", Text("title", "ひとやすみ"), Text("description", ""));
        var tips = (await _container.Resolve<MasterAssetLoader<MasterTipsContainer>>()).DataList[0];
        var texts = _container.Resolve<GlobalL10NMasterContainer>();
        // Before a refresh, a text reads as its own key, made of table, id and column.
        Assert.Equal("MasterTips:7:title", tips.Title);

        await texts.RefreshAsync(TPLanguage.English);
        // The English file has no description row, so the key shows; the Japanese row below holds
        // an empty text, which is shown as empty.
        Assert.Equal(("Rest", "MasterTips:7:description"), (tips.Title, tips.Description));
        await texts.RefreshAsync(TPLanguage.Japanese);
        Assert.Equal(("ひとやすみ", ""), (tips.Title, tips.Description));

        // No Korean files exist. The failed refresh must leave the Japanese texts in place.
        await Assert.ThrowsAsync<InvalidDataException>(() => texts.RefreshAsync(TPLanguage.Korean));
        Assert.Equal("ひとやすみ", tips.Title);
    }

    [Fact]
    public async Task ACompositeHasItsTableOnlyTogetherWithItsTexts()
    {
        using var world = new World();
        TPLanguage.CurrentLanguage = TPLanguage.English;
        _content.Put<MasterLuaTextContainer>("master/masterluatext", Row("MasterLuaTextId", 7L));
        var loader = _container.Resolve<CompositeMasterAssetLoader<MasterLuaTextContainer>>();
        // The table is there but its English texts are not, so the load fails as a whole and asset
        // stays null.
        await Assert.ThrowsAsync<InvalidDataException>(loader.LoadAsync);
        Assert.Null(loader.asset);

        _content.PutTexts("l10nmaster/en/l10nluatext", Text("text", "Good evening"));
        var (table, texts) = await loader.LoadAsync();

        Assert.Equal("Good evening", texts.Find(table.DataList[0].MasterLuaTextId, "text"));
    }

    private static Dictionary<string, object> Row(string column, object value) => new() { [column] = value };

    /// <summary>
    /// The target id is fixed at 7 to match the id of the rows these tests store.
    /// </summary>
    private static Dictionary<string, object> Text(string column, string text) =>
        new() { ["LocalizationTargetId"] = 7L, ["ColumnName"] = column, ["Text"] = text };
}
