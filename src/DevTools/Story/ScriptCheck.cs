/*
 * Compiles the scripts and holds the names in them against the dictionary, the cue table and the
 * files of the content folder. RunAsync loads the tables and CheckAll picks the scripts; Check
 * compiles one and reads it line by line. Follow finds the names by regular expressions, and Lack
 * decides by their kind what is missing. Global and tutorial scripts come without a Script record,
 * so just their library members are followed.
 */
using System.Text.RegularExpressions;
using Tarnel.Engine.Sound;

namespace Tarnel;

/// <summary>
/// Compiles every script, and follows what it names: methods, texts in each language, people, faces, motions, pictures,
/// effects, fields and cues. It reads the words of the foundation with their arguments as they are written.
/// </summary>
public sealed partial class ScriptCheck(
    string content, LuaDictionary dictionary, SoundKeyTable cues, Action<DocumentException> fail)
{
    /// <summary>
    /// Script.Texts has the same order, so the index of a missing text also names its language.
    /// </summary>
    private static readonly string[] Languages = [TPLanguage.EnglishCode, TPLanguage.JapaneseCode];
    /// <summary>
    /// The prefixes of the three files of a story; the empty one is its body.
    /// </summary>
    private static readonly string[] Chunks = ["", "preload_", "setup_"];
    private static readonly IReadOnlyDictionary<string, string[]> Libraries = LuaClass.LibraryMembers;

    /// <summary>What each argument of a word is; the last kind holds for all further ones.</summary>
    private static readonly Dictionary<string, Kind[]> Words = new()
    {
        ["say"] = [Kind.Speaker, Kind.Text, Kind.Face, Kind.Motion],
        ["look"] = [Kind.Cast, Kind.Face, Kind.Motion],
        ["place"] = [Kind.Picture, Kind.Text],
        ["emote"] = [Kind.Cast, Kind.Effect],
        ["Field.Keep"] = [Kind.Person, Kind.Motion],
        ["Field.Preload"] = [Kind.Field],
        ["Village.Preload"] = [Kind.Person],
        ["narrate"] = [Kind.Text], ["choose"] = [Kind.Text], ["particles"] = [Kind.Vfx],
        ["stand"] = [Kind.Cast], ["blush"] = [Kind.Cast], ["sweat"] = [Kind.Cast], ["aside"] = [Kind.Cast],
        ["music"] = [Kind.Cue], ["sound"] = [Kind.Cue], ["Audio.PlayBGM"] = [Kind.Cue], ["Audio.PlaySE"] = [Kind.Cue],
        ["cast"] = [Kind.Person], ["places"] = [Kind.Picture], ["vfx"] = [Kind.Vfx], ["field"] = [Kind.Field],
    };

    /// <summary>
    /// Cue has no case of its own in Lack and falls to the last one, so a new kind without a case
    /// would be looked up as a cue.
    /// </summary>
    private enum Kind { Text, Speaker, Cast, Person, Face, Motion, Picture, Effect, Vfx, Field, Cue }

    public static async Task RunAsync(string content, AssetStore assets, Action<DocumentException> fail)
    {
        if (!Directory.Exists(Path.Combine(content, LuaText.Folder))) return;
        using var cues = GameServices.Get<AssetStore>().Load<SoundKeyTable>(SoundKeyTable.Address);
        using var dictionary = assets.Load<LuaDictionary>(LuaDictionary.Address);
        await ((Task)dictionary.AsTask()).Settled();
        // Without a dictionary nothing is checked, since most kinds are looked up there.
        if (dictionary.Value is { } labels) new ScriptCheck(content, labels, await cues, fail).CheckAll();
    }

    private string Scripts => Path.Combine(content, LuaText.Folder);

    private void CheckAll()
    {
        // Null stands for no story: there is no preload and there are no texts to compare with.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Scripts, LuaGlobalAssetsProvider.Folder), "*.lua"))
            Check(LuaGlobalAssetsProvider.Folder + Path.GetFileName(file), null);
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Scripts, TutorialScriptPlayer.Folder), "*.lua"))
            Check(TutorialScriptPlayer.Folder + Path.GetFileName(file), null);
        foreach (var folder in Directory.EnumerateDirectories(Path.Combine(Scripts, LuaScript.LUA_SCRIPT_PATH)))
        {
            var name = Path.GetFileName(folder);
            var preload = Path.Combine(Scripts, LuaScript.PathOf(name, "preload_"));
            // A missing preload counts as empty here, and is reported when Check comes to that
            // chunk.
            var script =
                new Script(name, File.Exists(preload) ? File.ReadAllText(preload) : "", [.. Languages.Select(TextsOf)]);
            foreach (var kind in Chunks) Check(LuaScript.PathOf(name, kind), script);

            // A language without a file gives null, and then each text that the script names is
            // reported as lacking.
            DataNode? TextsOf(string language) =>
                Path.Combine(content, $"text/{language}/stories/{name}.json") is var file
                && File.Exists(file) ? DataNode.Parse(File.ReadAllBytes(file), file) : null;
        }
    }

    private void Check(string path, Script? script)
    {
        var file = LuaText.Folder + path;
        try
        {
            var text = File.ReadAllText(Path.Combine(content, file));
            using var lua = new LuaEnvironment(Timeout.InfiniteTimeSpan);
            // Compiled first: a script that fails here is reported once, at the place the
            // exception gives, and its lines aren't followed.
            lua.Compile(new LuaText(path, text));
            foreach (var (index, line) in text.Split('\n').Index())
            {
                // Whatever follows the first "--" is cut off as a comment. Each line is read
                // alone, so a call that runs over several lines isn't followed. The index counts
                // from zero, the reported line from one.
                foreach (var fault in Follow(line.Split("--")[0], script))
                    fail(new DocumentException(file, index + 1, fault));
            }
        }
        catch (LuaScriptException e)
        {
            fail(new DocumentException(file, e.Place.Line, e.What));
        }
        catch (FileNotFoundException)
        {
            fail(new DocumentException(file, 1, "a script needs its body, its preload and its setup"));
        }
    }

    private IEnumerable<string> Follow(string line, Script? script)
    {
        foreach (Match use in LibraryUse().Matches(line))
        {
            // The pattern drops a leading "Lua" and the lookup puts it back, so Field.Keep and
            // LuaField.Keep are the same. Core is the exception, and is looked up as
            // LuaCoreMethod. A name that is no known library is passed over.
            var (library, member) =
                (use.Groups[1].Value is "Core" ? "CoreMethod" : use.Groups[1].Value, use.Groups[2].Value);
            if (Libraries.TryGetValue("Lua" + library, out var members) && !members.Contains(member))
                yield return $"Lua{library} has no {member}{NearMiss.Hint(member, members)}";
        }
        if (script is null) yield break;
        foreach (Match use in WordUse().Matches(line))
        {
            if (!Words.TryGetValue(use.Groups["word"].Value, out var kinds)) continue;
            foreach (var (index, argument) in use.Groups["arguments"].Value.Split(',').Index())
            {
                // An argument that isn't a quoted text is passed over but keeps its place: in
                // say("A", text, "B"), B is still checked as a face. Min lets the last kind hold
                // for the rest, so the second argument of choose, at index 1, is read as kind 0, a
                // text.
                if (Literal().Match(argument) is { Success: true } literal
                    && Lack(kinds[Math.Min(index, kinds.Length - 1)], literal.Groups[1].Value, script) is { } lack)
                    yield return lack;
            }
        }
    }

    /// <summary>
    /// Returns what is wrong, or null. Cases joined by ?? stop at the first fault, so a speaker
    /// without a text isn't checked for a figure as well. Of several languages that lack a text,
    /// the first is named. Cues are looked up in upper case.
    /// </summary>
    private string? Lack(Kind kind, string name, Script script) => kind switch
    {
        Kind.Text => Array.FindIndex(script.Texts, texts => texts?.Find(name) is null) is >= 0 and var language
            ? $"text/{Languages[language]}/stories/{script.Name}.json has no \"{name}\""
            : null,
        // Somebody without a figure may speak, but needs a name.
        Kind.Speaker =>
            Lack(Kind.Text, name, script) ?? (FindPerson(name) is null ? null : Lack(Kind.Cast, name, script)),
        Kind.Cast => Asked(name, script),
        Kind.Person => FindPerson(name) is { } person
            ? Absent(FigureAddress.Of(person.AdvAssetPath))
            : Unknown(name, dictionary.CharacterDatas),
        Kind.Face => Unknown(name, dictionary.FaceDatas),
        Kind.Motion => Unknown(name, dictionary.MotionDatas),
        Kind.Picture => Unknown(name, dictionary.ImageDatas) ?? Asked(name, script),
        Kind.Effect => Unknown(name, dictionary.EffectDatas),
        Kind.Vfx => Unknown(name, dictionary.VfxDatas) ?? Asked(name, script),
        Kind.Field => Absent("stages/" + name),
        _ => cues.ExistsSoundKey(name.ToUpperInvariant()) ? null : $"there is no cue \"{name}\"",
    };

    /// <summary>
    /// Both hero labels stand for the same entry, which isn't looked up in the list of characters.
    /// </summary>
    private LuaCharacterData? FindPerson(string label) =>
        label is LuaDictionary.Hero or LuaDictionary.OtherHero ? dictionary.man
            : dictionary.CharacterDatas.Find(each => each.Label == label);

    private string? Absent(string address) =>
        File.Exists(Path.Combine(content, address + ".xml")) ? null : $"there is no {address}";

    /// <summary>
    /// Looks for the name in double quotes anywhere in the preload's text, whichever word it is
    /// given to.
    /// </summary>
    private static string? Asked(string name, Script script) =>
        script.Preload.Contains($"\"{name}\"") ? null : $"the preload doesn't ask for \"{name}\"";

    private static string? Unknown(string name, IEnumerable<LuaLabelData> entries) =>
        entries.Select(entry => entry.Label).ToList() is var labels && labels.Contains(name)
            ? null
            : $"the dictionary has no \"{name}\"{NearMiss.Hint(name, labels)}";

    [GeneratedRegex(@"\b(?:Lua)?([A-Z]\w+)\.([A-Za-z]\w*)")]
    private static partial Regex LibraryUse();

    /// <summary>
    /// Matches a call, or an assignment of a table or a string; the group "arguments" is filled by
    /// whichever fits. So cast = {"A", "B"} gives two arguments, both people. Parentheses can't
    /// stand inside the arguments, so of nested calls the innermost is read.
    /// </summary>
    [GeneratedRegex(@"(?<word>[\w.]+)(?:\((?<arguments>[^()]+)\)| = (?<arguments>\{[^{}]*\}|""[^""]*""))")]
    private static partial Regex WordUse();

    /// <summary>
    /// Needs at least one character between double quotes, so an empty string is passed over.
    /// </summary>
    [GeneratedRegex("\"([^\"]+)\"")]
    private static partial Regex Literal();

    private sealed record Script(string Name, string Preload, DataNode?[] Texts);
}
