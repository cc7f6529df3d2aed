using Brelix;

namespace Tarnel;

/// <summary>The addresses that are in use: what stays here after its screen has closed was never released.</summary>
internal sealed class LoadedOverlayPage(Container container)
{
    private const int MostListed = 100;

    private string _search = "";

    public void Draw(Gui gui)
    {
        _search = gui.TextField("Find", _search);
        string[] loaded =
        [
            .. container.Resolve<AssetStore>().Loaded
                .Where(address => DebugTextUtil.MatchSearchText(_search.Trim(), address, caseSensitive: false)).Order(),
        ];
        gui.Heading($"{loaded.Length} in use, {MemoryFigures.Read().Gfx >> 20} MiB of textures");
        foreach (var address in loaded.Take(MostListed)) gui.Label(address);
    }
}
