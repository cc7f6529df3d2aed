using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Clips;

/// <summary>Finds what clips name and their object doesn't have.</summary>
internal static class ClipCheck
{
    public static void Check(ClipPlayer player, Action<DocumentException> fail)
    {
        foreach (var clip in player.Clips)
        {
            foreach (var track in clip.Tracks)
            {
                if (FaultOf(player.Object, track) is { } fault) fail(fault);
            }
            foreach (var call in clip.Calls)
            {
                if (!ClipMethods.Exists(player.Object, call)) fail(NoMethod(player.Object, call));
            }
        }
    }

    private static DocumentException? FaultOf(SceneObject on, ClipTrack track)
    {
        if (track.FindPart(on) is not { } part) return track.Source.Error($"{on.Name} has no part \"{track.Part}\"");
        try
        {
            ClipTarget.Find(part, track.Source, track.Property);
            return null;
        }
        catch (DocumentException fault)
        {
            return fault;
        }
    }

    private static DocumentException NoMethod(SceneObject on, ClipCall call) => call.Source.Error(
        $"no component of {on.Name} has a method \"{call.Method}\" with "
        + (call.Argument is null ? "no parameter" : "one parameter")
        + NearMiss.Hint(call.Method, ClipMethods.NamesOn(on)));
}
