using Tarnel.Engine.Gallery;
using Tarnel.Engine.Input;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>
/// Plays steps against a running program as a player would: with pointer and keys, looking at what is shown. Works the
/// same in a window and in a world that is stepped by hand.
/// </summary>
public sealed class Driver : IDisposable
{
    /// <summary>Seconds that a step waits for what it names, where the step doesn't say.</summary>
    internal const float Patience = 5;

    private static readonly Vector2 Reference = new(1920, 1080);

    private readonly World _world;
    private readonly IStage _stage;
    private readonly IDrivenWindow? _window;
    private readonly ScriptedInput _input = new();
    private Vector2 _pointer;

    /// <param name="window">Without one, steps that take a picture do nothing.</param>
    public Driver(World world, IStage stage, IDrivenWindow? window = null)
    {
        _world = world;
        _stage = stage;
        _window = window;
        world.Input.Sources.Add(_input);
    }

    /// <summary>Told of each step before it is played.</summary>
    public event Action<DriveStep>? Playing;

    /// <summary>Told what steps have to say.</summary>
    public event Action<string>? Saying;

    internal GalleryView Gallery =>
        _world.Scenes.All<GalleryView>().FirstOrDefault() ?? throw new DriveException("the gallery is not open");

    public void Dispose() => _world.Input.Sources.Remove(_input);

    /// <summary>Plays all steps; answers whether the last one asks to quit.</summary>
    public async Task<bool> Play(DriveScript script)
    {
        foreach (var step in script.Steps)
        {
            Playing?.Invoke(step);
            if (step.Verb == "quit") return true;
            try
            {
                await DriveVerb.Of(step).Run(this, step);
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                throw new DriveException($"{step.Place}: {step}: {e.Message}");
            }
        }
        return false;
    }

    /// <summary>
    /// Plays each line that is written to a file meanwhile, so that one can look before the next. A step that doesn't hold
    /// is told, and the next one awaited; "quit" ends it.
    /// </summary>
    public async Task Follow(string file)
    {
        using var lines = new StreamReader(File.Open(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite));
        for (var quits = false; !quits;)
        {
            if (lines.ReadLine() is not { } line)
            {
                await Pause(0.05f);
                continue;
            }
            try
            {
                quits = await Play(DriveScript.Parse(line, file));
            }
            catch (DriveException e)
            {
                Saying?.Invoke(e.Message);
            }
        }
    }

    public Task ReadTexts()
    {
        foreach (var text in _stage.ReadTexts()) Saying?.Invoke(text);
        return Task.CompletedTask;
    }

    public async Task WaitForView(string view, float seconds)
    {
        if (await Until(() => _stage.ShownViews.Contains(view), seconds)) return;
        var state = _stage.IsPresent(view) ? "is there, but has not finished its in-animation" : "is not there";
        throw new DriveException($"{view} {state} after {seconds:0.#} s; shown {ListViews()}");
    }

    /// <summary>Waits until there is no such view, and no element at that path.</summary>
    public async Task WaitUntilGone(string view, float seconds = Patience)
    {
        if (!await Until(() => !_stage.IsPresent(view) && (!view.Contains('/') || _stage.Find(view) is null), seconds))
            throw new DriveException($"{view} is still there");
    }

    /// <summary>Waits for an element, and scrolls to it.</summary>
    public async Task See(string path, float seconds = Patience)
    {
        if (!await Until(() => _stage.Find(path) is not null, seconds)) throw new DriveException(Missing(path));
        if (_stage.Find(path) is { Transform: RectTransform } found) _stage.Reveal(found);
    }

    /// <summary>Waits until the condition holds; that it doesn't is a failure.</summary>
    public async Task WaitFor(Func<bool> condition, float seconds = Patience)
    {
        if (!await Until(condition, seconds)) throw new DriveException($"it did not hold within {seconds:0.#} s");
    }

    public Task Expect(string path, string text) => Expect(path, seen => seen == text);

    public async Task Expect(string path, Func<string, bool> holds)
    {
        string? seen = null;
        bool Holds() => _stage.Find(path) is { } found && (seen = _stage.TextOf(found)) is not null && holds(seen);
        if (await Until(Holds, Patience)) return;
        if (_stage.Find(path) is not { } taken) throw new DriveException(Missing(path));

        // Several may have that name: this is the first of them.
        throw new DriveException($"{taken.Path}: it shows {(seen is null ? "no text" : $"\"{seen}\"")}");
    }

    /// <summary>
    /// Clicks in the middle of an element, once it is there and nothing covers it; scrolls to it if need be.
    /// </summary>
    public async Task Click(string path)
    {
        var place = await Aim(path);
        // A hand that means it comes from elsewhere.
        if (_world.Pointers.WantsHeed(place)) await Send(_input.Move(default));
        // As a hand does, it looks again when it is there: the step before may still be moving things.
        await Send(_input.Move(place));
        await Tap(await Aim(path));
    }

    public async Task Tap(Vector2 place)
    {
        await Press(place);
        await Release();
    }

    /// <summary>Taps on through what takes an unknown number of taps, until that view is on its way.</summary>
    public async Task TapUntil(Vector2 place, string view, float seconds)
    {
        const float Between = 0.4f;
        for (var left = seconds; left > 0 && !await Until(() => _stage.IsPresent(view), Between); left -= Between)
            await Tap(place);
        await WaitForView(view, Patience);
    }

    public Task Press(Vector2 place)
    {
        _pointer = place;
        return Send(_input.Move(place).Down(place));
    }

    /// <summary>Moves there in a few steps, as a hand does.</summary>
    public Task Drag(Vector2 place)
    {
        const int Steps = 8;
        for (var i = 1; i <= Steps; i++) _input.Move(Vector2.Lerp(_pointer, place, (float)i / Steps));
        _pointer = place;
        return Send(_input);
    }

    public Task Release() => Send(_input.Up(_pointer));

    /// <summary>Keeps the pointer down for a second.</summary>
    public async Task Hold(Vector2 place)
    {
        await Press(place);
        await Pause(1);
        await Release();
    }

    public Task Type(string text) => Send(_input.Type(text));

    public Task Key(Key key) => Send(_input.Press(key));

    public Task SetKey(Key key, bool isDown) => Send(_input.Set(key, isDown));

    /// <summary>Turns the wheel over an element; down is below 0.</summary>
    public async Task Scroll(string path, float notches)
    {
        await See(path);
        await Send(_input.Move(_pointer = _stage.PlaceOf(_stage.Find(path)!)).Scroll(notches));
    }

    public Task Pause(float seconds) => Wait.Frames(Math.Max(1, (int)MathF.Round(seconds / World.FrameTime)));

    public async Task Shoot(string file)
    {
        if (_window is null) return;
        await Wait.EndOfFrame();
        _window.SavePicture(file);
    }

    public async Task Resize(int width, int height)
    {
        var size = new Vector2(width, height);
        if (_window is null) _world.Screen.Set(size);
        else _window.Resize(width, height);
        if (!await Until(() => _world.Screen.Size == size, Patience))
            throw new DriveException($"the window is {_world.Screen.Size.X} x {_world.Screen.Size.Y}");
        await Wait.NextFrame();
    }

    /// <summary>Minimises the window, or restores it. The program is told even where no desktop does so.</summary>
    public Task SetPaused(bool isPaused)
    {
        if (isPaused) _window?.Minimize();
        else _window?.Restore();
        _world.App.IsPaused = isPaused;
        return Wait.NextFrame();
    }

    /// <summary>A place written in pixels of 1920 x 1080 from the top left, as a place on the screen.</summary>
    internal Vector2 At(DriveStep step)
    {
        var size = _world.Screen.Size;
        var place = new Vector2(step.Number(0), step.Number(1)) * size / Reference;
        return new Vector2(place.X, size.Y - place.Y);
    }

    private async Task<Vector2> Aim(string path)
    {
        if (!await Until(() => _stage.Find(path) is { } found && Reach(found), Patience))
        {
            if (_stage.Find(path) is not { } found) throw new DriveException(Missing(path));
            var place = _stage.PlaceOf(found);
            throw new DriveException(_stage.TouchedAt(place) is { } cover
                ? $"{cover.Path} covers it"
                : $"nothing takes a touch at {place.X:0} {_world.Screen.Size.Y - place.Y:0}");
        }
        return _stage.PlaceOf(_stage.Find(path)!);
    }

    private bool Reach(SceneObject element)
    {
        if (IsReachable(element))
        {
            var place = _stage.PlaceOf(element);
            return !_world.Pointers.Drops(place)
                && _stage.TouchedAt(place)!.GetAbove<IDrivenControl>()?.TakesClick != false;
        }

        // Masks follow with the next frame: only then is it known what lies there.
        _stage.Reveal(element);
        return false;
    }

    private bool IsReachable(SceneObject element)
    {
        // What is touched may be a part of the element, such as a button's picture, and the element a part of a button.
        return _stage.TouchedAt(_stage.PlaceOf(element)) is { } touched && (touched.IsWithin(element)
            || (PartOf.ControlOf(element) is { } control && PartOf.ControlOf(touched) == control));
    }

    private string Missing(string path) => $"there is no visible \"{path}\"; shown {ListViews()}";

    private string ListViews() => string.Join(", ", _stage.ShownViews.DefaultIfEmpty("is no view"));

    /// <summary>Waits until all input has been read and answered.</summary>
    private async Task Send(ScriptedInput input)
    {
        await Wait.Until(() => input.IsIdle);
        await Wait.NextFrame();
    }

    /// <summary>
    /// The seconds must have passed both really and in frames: a program that runs faster than time needs the first for
    /// what comes from outside, one on a slow machine the second for what it shows.
    /// </summary>
    private async Task<bool> Until(Func<bool> condition, float seconds)
    {
        var (end, lastFrame) = (_world.RealClock.Time + seconds, _world.Frame + seconds / World.FrameTime);
        var holds = false;
        await Wait.Until(() => (holds = condition()) || (_world.RealClock.Time >= end && _world.Frame >= lastFrame));
        return holds;
    }
}
