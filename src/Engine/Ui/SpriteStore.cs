using Tarnel.Engine.Content;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Pictures by their address. Each load adds a use and needs one release; what nobody uses stays for a while, so that a
/// view opens again at once.
/// </summary>
public sealed class SpriteStore(World world)
{
    // About eight full screens.
    private const long MostIdlePixels = 16_000_000;
    private const int BackdropWidth = 1920;

    private readonly Dictionary<string, Entry> _entries = [];
    private readonly LinkedList<Entry> _idle = [];
    private readonly SpriteAtlas _atlas = new(world);
    private readonly HashSet<string> _reported = [];
    private long _idlePixels;

    public IContentSource? Source { get; set; }

    /// <summary>Stands in for a picture that can't be had.</summary>
    public Sprite Missing => field ??= MakeMissing();

    /// <summary>Makes a picture that a document names and that can't be had a failure, for a check.</summary>
    public bool IsStrict { get; set; }

    public int Count => _entries.Count;

    public async Task<Sprite> LoadAsync(string address) => (await LoadSheetAsync(address))[0];

    /// <summary>The pictures of a sheet, in their order; of a plain picture just that one.</summary>
    public Task<IReadOnlyList<Sprite>> LoadSheetAsync(string address)
    {
        if (!_entries.TryGetValue(address, out var entry))
        {
            _entries[address] = entry = new Entry(address);
            entry.Sprites = Load(entry);
        }
        if (entry.Uses++ == 0 && entry.IsIdle) Wake(entry);
        return entry.Sprites;
    }

    /// <summary>Lets documents and loaders name pictures and sheets by their addresses.</summary>
    public void AddTo(AssetStore assets)
    {
        Source = assets.Source;
        assets.Add(async context => (await Use(context))[0]);
        assets.Add(Use);

        async Task<IReadOnlyList<Sprite>> Use(AssetContext context)
        {
            var file = $"pictures/{context.Address}.png";
            context.OnRelease(() => Release(file));
            var sprites = await LoadSheetAsync(file);
            return IsStrict && sprites[0] == Missing ? throw new FileNotFoundException($"There is no {file}") : sprites;
        }
    }

    /// <summary>Ends one use of a picture.</summary>
    public void Release(string address)
    {
        if (!_entries.TryGetValue(address, out var entry) || entry.Uses == 0)
        {
            Log.Warning($"The picture {address} was released more often than loaded");
            return;
        }
        if (--entry.Uses > 0 || !entry.Sprites.IsCompleted) return;
        Rest(entry);
        // One that failed may be there next time.
        if (entry.Texture is null) Drop(entry);
        while (_idlePixels > MostIdlePixels) Drop(_idle.First!.Value);
    }

    /// <summary>Frees all that nobody uses.</summary>
    public void DropIdle()
    {
        while (_idle.First is { } first) Drop(first.Value);
    }

    /// <summary>Whether a sprite's picture is in use: the place of any other may go to the next one.</summary>
    public bool IsHeld(Sprite sprite) => sprite == Missing || _entries.Values.Any(entry =>
        entry is { Uses: > 0, Sprites.IsCompletedSuccessfully: true } && entry.Sprites.Result.Contains(sprite));

    private async Task<IReadOnlyList<Sprite>> Load(Entry entry)
    {
        try
        {
            if (Source is null) throw new InvalidOperationException("there is no content to load from");
            var file = await Source.ReadAsync(entry.Address);
            var picture = await world.Outside.Run(() => PngFile.Read(file, entry.Address));
            return Place(entry, picture);
        }
        catch (Exception e)
        {
            if (_reported.Add(entry.Address)) Log.Warning($"The picture {entry.Address} can't be shown: {e.Message}");
            return [Missing];
        }
        finally
        {
            // Everybody who wanted it may have left while it was loading.
            if (entry.Uses == 0 && entry.Sprites is not null) Rest(entry);
        }
    }

    private IReadOnlyList<Sprite> Place(Entry entry, Picture picture)
    {
        if (!_atlas.TryAdd(picture, out var texture, out var area))
        {
            var isOpaque = picture.IsOpaque();
            // A backdrop is never drawn much smaller than it is.
            var isBackdrop = isOpaque && picture.Width >= BackdropWidth;
            texture = world.Graphics.CreateTexture(picture.Width, picture.Height, mipmaps: !isBackdrop);
            texture.Update(picture.Pixels);
            texture.IsOpaque = isOpaque;
            area = new Rect(0, 0, picture.Width, picture.Height);
        }
        (entry.Texture, entry.Area) = (texture, area);
        var info = picture.Info;
        if (info.Frames.Length == 0) return [Cut(area)];
        return Array.ConvertAll(info.Frames, f =>
            Cut(new Rect(area.X + f.X, area.Y + picture.Height - f.Y - f.Height, f.Width, f.Height)));

        Sprite Cut(Rect part) => new(texture, part)
        {
            Name = Path.GetFileNameWithoutExtension(entry.Address), Border = info.Border, Density = info.Density,
        };
    }

    private void Rest(Entry entry)
    {
        entry.IsIdle = true;
        _idle.AddLast(entry);
        _idlePixels += entry.Pixels;
    }

    private void Wake(Entry entry)
    {
        entry.IsIdle = false;
        _idle.Remove(entry);
        _idlePixels -= entry.Pixels;
    }

    private void Drop(Entry entry)
    {
        Wake(entry);
        _entries.Remove(entry.Address);
        if (entry.Texture is not null && !_atlas.Remove(entry.Texture, entry.Area)) entry.Texture.Dispose();
    }

    private Sprite MakeMissing()
    {
        var texture = world.Graphics.CreateTexture(2, 2);
        texture.IsSmooth = false;
        texture.Update([90, 40, 90, 255, 45, 45, 50, 255, 45, 45, 50, 255, 90, 40, 90, 255]);
        return new Sprite(texture) { Density = 0.05f };
    }

    private sealed class Entry(string address)
    {
        public string Address { get; } = address;
        public Task<IReadOnlyList<Sprite>> Sprites { get; set; } = null!;
        public int Uses { get; set; }
        public bool IsIdle { get; set; }
        public Texture? Texture { get; set; }
        public Rect Area { get; set; }
        public long Pixels => (long)(Area.Width * Area.Height);
    }
}
