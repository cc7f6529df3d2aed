using Tarnel.Engine.Content;

namespace Tarnel.Engine.Documents;

/// <summary>
/// A tree of objects that any number of objects are made from. It stays loaded, with its pictures, as long as one of
/// them is there.
/// </summary>
public sealed class Template
{
    private readonly SceneObject _shelf;
    private readonly AssetContext _context;

    /// <param name="shelf">A switched-off object above the root, which keeps it from coming to life.</param>
    internal Template(SceneObject shelf, SceneObject root, AssetContext context)
    {
        (_shelf, _context) = (shelf, context);
        Root = root;
    }

    /// <summary>What copies are made from; it never comes to life itself.</summary>
    public SceneObject Root { get; }

    /// <summary>Makes an object with all that is below it.</summary>
    /// <param name="prepare">Runs when its fields are set, before any of its components is created.</param>
    public SceneObject Create(SceneObject? parent = null, Action<SceneObject>? prepare = null)
    {
        if (_shelf.IsDestroyed) throw new InvalidOperationException($"The template {this} was released");
        return Root.Copy(parent, prepare: made =>
        {
            _context.KeepUntil(made.Lifetime);
            prepare?.Invoke(made);
        });
    }

    internal void Discard() => _shelf.DestroyNow();

    public override string ToString() => _shelf.Name;
}
