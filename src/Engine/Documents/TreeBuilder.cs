using System.Xml.Linq;
using Tarnel.Engine.Clips;

namespace Tarnel.Engine.Documents;

/// <summary>
/// Builds the objects that a document describes. First all parts are made, then their fields set, so that a field can
/// refer to any part. What is wrong goes to the caller, then the rest follows.
/// </summary>
internal sealed class TreeBuilder(
    TypeIndex<Component> types, IReadOnlyDictionary<string, XElement> documents, Looks looks, PartReader reader,
    Action<DocumentException> fail)
{
    private static readonly string[] Keywords = ["from", "look", "space"];

    private readonly Dictionary<SceneObject, Component?> _mains = [];
    private readonly Dictionary<SceneObject, List<XElement>> _sources = [];
    private readonly HashSet<(Component, MarkedField)> _set = [];
    private List<(Component Component, MarkedField Field, DataNode Value)> _fields = [];

    /// <summary>Makes the objects below one that is switched off, so that none comes to life.</summary>
    public SceneObject Build(XElement element, SceneObject shelf)
    {
        shelf.World.Layouts.Build(() =>
        {
            reader.Root = BuildObject(element, shelf);
            SetFields();
            new PartBinder(_sources, _set, fail).Bind(reader.Root);
        });
        return reader.Root;
    }

    /// <summary>To be called when all fields are set.</summary>
    public void Finish()
    {
        foreach (var part in reader.Root.GetBelow<ITemplatePart>().Reverse().ToArray()) part.OnLoaded(fail);
        foreach (var player in reader.Root.GetBelow<ClipPlayer>()) ClipCheck.Check(player, fail);
    }

    /// <summary>Sets what can be set. Fields that need assets stay for another call.</summary>
    public void SetFields()
    {
        var waiting = new List<(Component, MarkedField, DataNode)>();
        foreach (var (component, field, value) in _fields)
        {
            var missing = reader.MissingCount;
            reader.Here = component.Object;
            Try(() => reader.SetField(component, field, value));
            if (reader.MissingCount > missing) waiting.Add((component, field, value));
        }
        _fields = waiting;
    }

    /// <summary>An element that is made from another document continues that document's root element.</summary>
    private SceneObject BuildObject(XElement element, SceneObject parent)
    {
        List<XElement> layers = [element];
        while (layers[0].Attribute("from") is { } from) layers.Insert(0, documents[from.Value]);

        var space = layers.FindLast(layer => layer.Attribute("space") is not null)?.Attribute("space")!.Value;
        var inSpace = space is null ? parent.Transform is not RectTransform : space == "true";
        var name = element.Name.LocalName;
        var made = inSpace ? new SceneObject(name, parent) : SceneObject.CreateRect(name, parent);
        var mains = AddMainComponents(made, layers);
        (_mains[made], _sources[made]) = (mains[^1], layers);

        var own = new Dictionary<string, DataNode>();
        var (fields, attributes) = (_fields, new List<(Component, MarkedField, DataNode)>[layers.Count]);
        for (var i = 0; i < layers.Count; i++)
        {
            _fields = attributes[i] = [];
            ReadAttributes(layers[i], made, mains[i], own);
        }
        _fields = fields;
        ObjectAttributes.Apply(made, own, fail);

        // Fields are set layer by layer, so that an attribute holds over the elements of the document it goes on from.
        for (var i = 0; i < layers.Count; i++)
        {
            _fields.AddRange(attributes[i]);
            ReadContents(layers[i], made, mains[i]);
        }
        return made;
    }

    /// <summary>One component for each layer's type, or for the one that derives from it.</summary>
    private Component?[] AddMainComponents(SceneObject made, List<XElement> layers)
    {
        var needed = new List<Type?>();
        foreach (var layer in layers)
        {
            Type? type = null;
            if (layer.Name != "Object") Try(() => type = FindType(layer, layer.Name.LocalName));
            needed.Add(type);
        }
        foreach (var type in needed)
        {
            if (type is null || needed.Exists(other => other != type && other?.IsAssignableTo(type) == true)) continue;
            if (!made.Components.Any(type.IsInstanceOfType)) Add(made, type);
        }
        return [.. needed.Select(type => type is null ? null : made.Components.First(type.IsInstanceOfType))];
    }

    private void ReadAttributes(
        XElement element, SceneObject target, Component? main, Dictionary<string, DataNode> own) => Try(() =>
    {
        if (element.Attribute("anchor") is not null) ObjectAttributes.TakeMeasures(target, own, fail);
        foreach (var attribute in looks.AttributesOf(element))
        {
            var name = attribute.Name.LocalName;
            // In space an object has no measures: there they are fields of its component.
            var isMeasure = main is not null
                && target.Transform is not RectTransform && name is "size" or "width" or "height";
            if (name == "size") ObjectAttributes.DropSides(own, unlessOf: element);
            if (ObjectAttributes.Has(name) && !isMeasure) own[name] = DataNode.Of(attribute);
            else if (!Keywords.Contains(name)) Try(() => SetLater(target, main, name, DataNode.Of(attribute)));
        }
    });

    /// <summary>Elements with a capital letter are parts of their own, all others say more about this one.</summary>
    private void ReadContents(XElement element, SceneObject made, Component? main)
    {
        foreach (var child in element.Elements())
        {
            var name = child.Name.LocalName;
            Try(() =>
            {
                if (char.IsUpper(name[0])) BuildObject(child, made);
                else if (name == "part") ChangePart(child, made);
                else if (name == "clip") AddClip(child, made);
                else if (name.StartsWith("with.", StringComparison.Ordinal)) ReadComponent(child, made, name[5..]);
                else SetLater(made, main, name, DataNode.Of(child));
            });
        }
    }

    /// <summary>Changes something inside of what came from another document.</summary>
    private void ChangePart(XElement element, SceneObject made)
    {
        var name = element.Attribute("name") ?? throw element.Error("<part> needs the name of the part to change");
        var part = made.FindPart(name.Value)
            ?? throw name.Error(
                $"{made.Name} has no part \"{name.Value}\"{NearMiss.Hint(name.Value, PathsBelow(made))}");
        var own = new Dictionary<string, DataNode>();
        ReadAttributes(element, part, _mains[part], own);
        own.Remove("name");
        ObjectAttributes.Apply(part, own, fail);
        ReadContents(element, part, _mains[part]);
    }

    private void AddClip(XElement element, SceneObject made)
    {
        var player = made.GetOrAdd<ClipPlayer>();
        var clip = ClipReader.Read(element, fail);
        player.Clips.RemoveAll(other => other.Name == clip.Name);
        player.Clips.Add(clip);
    }

    private void ReadComponent(XElement element, SceneObject made, string typeName)
    {
        var component = GetOrAdd(made, FindType(element, typeName));
        foreach (var (name, value) in DataNode.Of(element).Fields) Try(() => SetLater(made, component, name, value));
    }

    private void SetLater(SceneObject target, Component? main, string name, DataNode value)
    {
        var component = main;
        if (name.Split('.') is [var typeName, var fieldName])
        {
            component = GetOrAdd(target, types.Find(DataNode.Of(typeName, value.File, value.Line)));
            name = fieldName;
        }
        if (component is null)
            throw value.Error($"an object has no \"{name}\"{NearMiss.Hint(name, ObjectAttributes.Names)}");
        var field = MarkedField.Find(component.GetType(), name)
            ?? throw ValueReader.NoField(
                component.GetType(), name, value, component == main ? ObjectAttributes.Names : []);
        _fields.Add((component, field, value));
        _set.Add((component, field));
    }

    private static IEnumerable<string> PathsBelow(SceneObject parent) =>
        parent.Children.SelectMany(
            child => PathsBelow(child).Select(path => $"{child.Name}/{path}").Prepend(child.Name));

    private Type FindType(XElement element, string name) => types.Find(DataNode.Of(name, element.File, element.Line));

    private static Component GetOrAdd(SceneObject to, Type type) =>
        to.Components.FirstOrDefault(type.IsInstanceOfType) ?? Add(to, type);

    private static Component Add(SceneObject to, Type type) => to.Add((Component)Activator.CreateInstance(type)!);

    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (DocumentException e)
        {
            fail(e);
        }
    }
}
