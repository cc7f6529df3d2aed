/*
 * Builds Clip objects from XML. A clip's motion is written either as keys, which give the whole
 * figure at one time, or as parts, which give a curve per property; both become ClipTracks whose
 * values ReadValue has brought to four numbers. Events become ClipCalls. Mistakes are thrown as
 * DocumentExceptions, and ReadSet and Read catch those of a single child and hand them to the
 * caller's fail, so that the rest is still read.
 */
using System.Globalization;
using System.Xml.Linq;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Clips;

/// <summary>Reads clips as the README of the content folder describes them.</summary>
internal static class ClipReader
{
    private const Ease DefaultEase = Ease.SineInOut;

    private static readonly ValueReader Values = new();
    private static readonly string[] ClipAttributes = ["name", "length", "loop", "layer", "ease", "flows"];
    private static readonly string[] CallAttributes = ["at", "call", "with"];

    /// <summary>
    /// A clip that can't be read is reported and left out of the set. Poses are skipped here
    /// because they come in through their own parameter.
    /// </summary>
    public static ClipSet ReadSet(XElement root, Poses poses, Action<DocumentException> fail)
    {
        var clips = new List<Clip>();
        foreach (var element in root.Elements().Where(element => element.Name != "pose"))
        {
            try
            {
                clips.Add(element.Name == "clip"
                    ? Read(element, fail, poses)
                    : throw element.Error($"a clip is expected, not <{element.Name}>"));
            }
            catch (DocumentException e)
            {
                fail(e);
            }
        }
        return new ClipSet(clips);
    }

    /// <summary>
    /// A wrong attribute of the clip or a mistake in its keys throws and loses the whole clip. A
    /// mistake in a part or an event goes to fail and costs only what that child had yet to give.
    /// </summary>
    public static Clip Read(XElement element, Action<DocumentException> fail, Poses? poses = null)
    {
        Check(element, ClipAttributes);
        // Null means that no ease is set, and with flows="true" the clip's own ease isn't even
        // read. A part or a key can still name one.
        Ease? ease = Read(element, "flows", false) ? null : Read(element, "ease", DefaultEase);
        var loops = Read(element, "loop", false);
        // The spread runs the lazy ReadKeys here, outside the try below, so its exceptions leave
        // this method.
        List<ClipTrack> tracks = [.. ReadKeys(element.Elements("key"), poses ?? new Poses(), ease, loops)];
        var calls = new List<ClipCall>();
        foreach (var child in element.Elements().Where(child => child.Name != "key"))
        {
            try
            {
                if (child.Name == "part") tracks.AddRange(ReadTracks(child, ease, loops));
                else if (child.Name == "event") calls.Add(ReadCall(child));
                else throw child.Error($"a clip has parts and events, not <{child.Name}>");
            }
            catch (DocumentException e)
            {
                fail(e);
            }
        }
        // The length where none is written: the latest end of a curve or time of an event. With
        // curves to 0.5 and an event at 0.75 it is 0.75; a clip with neither gets 0 from
        // DefaultIfEmpty, without which Max would throw.
        var end = tracks.Select(track => (double)track.Curve.End)
            .Concat(calls.Select(call => call.Time)).DefaultIfEmpty().Max();
        // Events may be written in any order. The sort is stable, so those at the same time stay
        // in the order of the document.
        return new Clip
        {
            Name = Read<string?>(element, "name", null) ?? throw element.Error("a clip needs a name"),
            Length = Read(element, "length", end),
            Loops = loops,
            Layer = Read(element, "layer", 0),
            Tracks = [.. tracks],
            Calls = [.. calls.OrderBy(call => call.Time)],
        };
    }

    /// <summary>
    /// Attributes other than name, ease and twin are taken as properties to move, so a misspelt one
    /// isn't noticed here but when ClipTarget.Find looks for it.
    /// </summary>
    private static IEnumerable<ClipTrack> ReadTracks(XElement element, Ease? ease, bool loops)
    {
        var part = Read(element, "name", "");
        ease = Read(element, "ease", ease);
        foreach (var attribute in element.Attributes().Where(a => a.Name.LocalName is not ("name" or "ease" or "twin")))
        {
            var (property, source) = (attribute.Name.LocalName, DataNode.Of(attribute));
            var curve = ReadCurve(source, property, ease, loops);
            yield return new ClipTrack(part, property, curve, source);
            // Only a missing twin leaves out the second track; twin="0" still adds one for the
            // other side, with no delay.
            if (Read<float?>(element, "twin", null) is not { } delay) continue;
            yield return new ClipTrack(
                Figures.Mirror.OtherSide(part), property, curve.Echo(MirrorOf(property), delay), source);
        }
    }

    /// <summary>
    /// Each key is the whole figure at one time: as at the key before, with its poses and own values.
    /// </summary>
    private static IEnumerable<ClipTrack> ReadKeys(IEnumerable<XElement> keys, Poses poses, Ease? ease, bool loops)
    {
        // Values carry over from key to key. If the key at 0 sets a and b and the key at 1 sets
        // only a, b gets a second key at 1 with its old value. A property first named at 1 has no
        // key before that.
        var values = new Dictionary<string, XAttribute>();
        var curves = new Dictionary<string, List<ClipKey>>();
        var last = 0f;
        foreach (var key in keys)
        {
            var time = Read(key, "at", 0f);
            // Equal times pass. The first key is compared with 0, so a negative time is refused.
            if (time < last) throw key.Error($"the times of keys rise: {Show(last)} comes before {Show(time)}");
            last = time;
            foreach (var value in poses.ValuesOf(key)) values[value.Name.LocalName] = value;
            foreach (var (name, value) in values)
            {
                curves.TryAdd(name, []);
                curves[name].Add(
                    new ClipKey(time, ReadValue(DataNode.Of(value), Poses.Split(name).Property),
                        Read(key, "ease", ease)));
            }
        }
        // A track's source is the attribute that set the property last; messages about the
        // property point there.
        return curves.Select(curve => new ClipTrack(Poses.Split(curve.Key).Part, Poses.Split(curve.Key).Property,
            new ClipCurve([.. curve.Value]) { Loops = loops }, DataNode.Of(values[curve.Key])));
    }

    /// <summary>
    /// Signs that carry a motion over to the other side, across the plane x = 0: a place flips x, a
    /// rotation flips its turns about y and z. Rotations are still in degrees here, not
    /// quaternions.
    /// </summary>
    private static Vector4 MirrorOf(string property) => property switch
    {
        "rotation" => new Vector4(1, -1, -1, 1),
        "at" or "move" => new Vector4(-1, 1, 1, 1),
        _ => Vector4.One,
    };

    /// <summary>
    /// An event without a time is at 0. Even an empty with counts as an argument, and ClipMethods
    /// then looks for a method with one parameter.
    /// </summary>
    private static ClipCall ReadCall(XElement element)
    {
        Check(element, CallAttributes);
        return new ClipCall(
            Read(element, "at", 0.0),
            Read<string?>(element, "call", null)
                ?? throw element.Error("an event names the method that it calls: call=\"...\""),
            element.Attribute("with") is { } argument ? DataNode.Of(argument) : null,
            DataNode.Of(element));
    }

    /// <summary>"0: 0 -40, 0.3: 0 0 QuadOut": times, values, and how a value is reached.</summary>
    private static ClipCurve ReadCurve(DataNode node, string property, Ease? ease, bool loops)
    {
        ClipKey[] keys = [.. node.Split().Select(key => ReadKey(key, property, ease))];
        if (keys.Length == 0) throw node.Error("a curve has at least one key, such as \"0: 1\"");
        for (var i = 1; i < keys.Length; i++)
        {
            if (keys[i].Time < keys[i - 1].Time)
                throw node.Error(
                    $"the times of a curve rise: {Show(keys[i - 1].Time)} comes before {Show(keys[i].Time)}");
        }
        return new ClipCurve(keys) { Loops = loops };
    }

    private static ClipKey ReadKey(DataNode node, string property, Ease? ease)
    {
        // Exactly one colon is allowed: "1" and "0.3: 1: 2" both fail.
        if (node.Text.Split(':') is not [var time, var rest])
            throw node.Error($"\"{node.Text}\" is no key; write a time and a value, such as \"0.3: 1\"");
        var words = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        // A last word that begins with a letter is the ease of this key alone. " 0 0 QuadOut"
        // gives the value "0 0" and QuadOut; a single word, such as "true", stays the value.
        if (words.Count > 1 && char.IsLetter(words[^1][0]))
        {
            ease = Values.Read<Ease>(DataNode.Of(words[^1], node.File, node.Line));
            words.RemoveAt(words.Count - 1);
        }
        return new ClipKey(
            Values.Read<float>(DataNode.Of(time, node.File, node.Line)),
            ReadValue(DataNode.Of(string.Join(' ', words), node.File, node.Line), property),
            ease);
    }

    /// <summary>One number stands for all parts, except that a rotation by one is about z.</summary>
    private static Vector4 ReadValue(DataNode node, string property)
    {
        if (node.Text is "true" or "false") return new Vector4(node.Text == "true" ? 1 : 0);
        // Tried before the numbers and for whatever property, so text that parses as a colour
        // never reaches them.
        if (Color.TryParse(node.Text, out var color)) return new Vector4(color.R, color.G, color.B, color.A);
        var numbers = node.Text.Split(' ');
        if (numbers.Length > 4) throw node.Error($"a value has at most 4 numbers, not \"{node.Text}\"");
        if (numbers.Length == 1 && property != "rotation") return new Vector4(Values.Read<float>(node));
        // Numbers left out are 1 for a scale and 0 otherwise: "2 3" becomes (2, 3, 1, 1) as a
        // scale and (2, 3, 0, 0) as a place. A single number gets here only for a rotation and
        // goes to index 2: "90" becomes (0, 0, 90, 0).
        var value = property == "scale" ? Vector4.One : Vector4.Zero;
        var first = numbers.Length == 1 ? 2 : 0;
        for (var i = 0; i < numbers.Length; i++)
            value[first + i] = Values.Read<float>(DataNode.Of(numbers[i], node.File, node.Line));
        return value;
    }

    /// <summary>
    /// The fallback is for a missing attribute only; one that is there is parsed, even if empty.
    /// Callers that must tell the two apart read a nullable type with null as the fallback.
    /// </summary>
    private static T Read<T>(XElement element, string name, T otherwise) =>
        element.Attribute(name) is { } attribute ? Values.Read<T>(DataNode.Of(attribute)) : otherwise;

    private static void Check(XElement element, string[] known)
    {
        if (element.Attributes().FirstOrDefault(attribute => !known.Contains(attribute.Name.LocalName)) is { } wrong)
            throw wrong.Error($"<{element.Name}> has no \"{wrong.Name}\"{NearMiss.Hint(wrong.Name.LocalName, known)}");
    }

    /// <summary>
    /// Shows times with a point whatever the system's culture.
    /// </summary>
    private static string Show(float time) => time.ToString(CultureInfo.InvariantCulture);
}
