/*
 * Collects the drawings while the constructor runs. It walks the folders from the top down,
 * handing each folder's definitions to those below it, and keeps every drawing under its address.
 * A file goes through Read, which resolves colours and paints, before its ids are gathered for the
 * drawings in it. Document errors become problems of the job, so a caller still gets the drawings
 * that were added.
 */
using System.Xml.Linq;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Pictures;

/// <summary>
/// All drawings of content/pictures/. A file is one drawing, or a set of them if it holds svg elements with names.
/// What a file whose name begins with "_" defines, all drawings in and below its folder can use.
/// </summary>
public sealed class DrawingFolder
{
    private readonly ContentJob _job;
    private readonly string _top;
    private readonly Palette _palette = new(null);
    private readonly Dictionary<string, Drawing> _drawings = [];

    public DrawingFolder(ContentJob job)
    {
        (_job, _top) = (job, Path.Combine(job.Source, "pictures"));
        var palette = Path.Combine(job.Source, Palette.FileName);
        try
        {
            if (File.Exists(palette)) _palette = new Palette(XmlSource.Parse(File.ReadAllBytes(palette), palette));
            // The palette is the first of the files that every drawing depends on, so changing it
            // makes all pictures stale.
            if (Directory.Exists(_top)) AddFolder(_top, Definitions.None with { Files = [palette] });
        }
        catch (DocumentException e)
        {
            // An error in the palette or in a "_" file lands here and ends the walk; what was
            // added before stays.
            Report(e);
        }
    }

    public IEnumerable<Drawing> Drawings => _drawings.Values;

    public bool Has(string address) => _drawings.ContainsKey(address);

    private void AddFolder(string folder, Definitions shared)
    {
        var files = Directory.GetFiles(folder, "*.svg").Order().ToLookup(file => Path.GetFileName(file)[0] == '_');
        // Definitions are immutable, so what is added here reaches the folders below but not those
        // beside this one.
        foreach (var file in files[true]) shared = shared.With(Read(file));
        foreach (var file in files[false])
        {
            try
            {
                AddFile(file, shared);
            }
            catch (DocumentException e)
            {
                Report(e);
            }
        }
        foreach (var below in Directory.GetDirectories(folder)) AddFolder(below, shared);
    }

    private void AddFile(string file, Definitions shared)
    {
        var root = Read(file);
        // For example, pictures/Enemy/Wolf.svg gets the address "Enemy/Wolf", and its member "a"
        // gets "Enemy/Wolf/a".
        var address = Path.ChangeExtension(Path.GetRelativePath(_top, file), null).Replace('\\', '/');
        var definitions = shared.With(root);
        var members = root.Elements(root.Name).Attributes("name").ToList();
        if (members.Count == 0) Add(address, root, definitions);
        foreach (var names in members)
        {
            // A member with name="a b" is one element drawn at two addresses.
            foreach (var name in names.Value.Split(' ')) Add($"{address}/{name}", names.Parent!, definitions);
        }
    }

    private void Add(string address, XElement element, Definitions definitions)
    {
        if (!_drawings.TryAdd(address, new Drawing(address, element, definitions)))
            throw element.Error($"the picture \"{address}\" is drawn twice");
    }

    private XElement Read(string file)
    {
        var root = XmlSource.Parse(File.ReadAllBytes(file), file);
        _palette.ApplyTo(root);
        // Any "$" that is left after the palette was applied is an unknown name. This comes before
        // Expand, which can only parse real colours.
        if (root.DescendantsAndSelf().Attributes().FirstOrDefault(found => found.Value.StartsWith('$')) is { } wrong)
            throw wrong.Error($"there is no colour \"{wrong.Value}\"{NearMiss.Hint(wrong.Value[1..], _palette.Names)}");
        Paints.Expand(root);
        return root;
    }

    private void Report(DocumentException e) => _job.Problems.Add(new Problem(e.File, e.Line, e.What));
}
