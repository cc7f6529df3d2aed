namespace Tarnel.Engine.Driving;

/// <summary>What a driver asks of the program that it plays against.</summary>
public interface IStage
{
    /// <summary>Names of the views that are to be seen now and whose in-animation has ended.</summary>
    IEnumerable<string> ShownViews { get; }

    /// <summary>Whether the view is there at all, be it on its way in or out.</summary>
    bool IsPresent(string view);

    /// <summary>A visible element by its path of names, which begins with its view's and may skip levels.</summary>
    SceneObject? Find(string path);

    /// <summary>The text that an element shows, or null where it shows none.</summary>
    string? TextOf(SceneObject element);

    /// <summary>All texts that are to be seen, and what is wrong with them.</summary>
    IEnumerable<string> ReadTexts();

    /// <summary>The middle of an element on the screen.</summary>
    Vector2 PlaceOf(SceneObject element);

    /// <summary>Scrolls the areas around an element so that it is seen.</summary>
    void Reveal(SceneObject element);

    /// <summary>What takes a touch at that place; null where nothing does.</summary>
    SceneObject? TouchedAt(Vector2 place);
}

/// <summary>What a driver does to the window itself.</summary>
public interface IDrivenWindow
{
    void SavePicture(string file);
    void Resize(int width, int height);
    void Minimize();
    void Restore();
}
