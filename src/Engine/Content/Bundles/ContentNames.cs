namespace Tarnel.Engine.Content;

/// <summary>Names from outside become paths; these are the ones that stay in their folder on every system.</summary>
public static class ContentNames
{
    private const int Longest = 200;

    /// <summary>Letters, digits, '-', '_' and single inner dots.</summary>
    public static bool IsName(string name) => !name.Contains('/') && IsPath(name);

    /// <summary>Names with a '/' between them, as an asset hash may be.</summary>
    public static bool IsPath(string path)
    {
        // A plain loop: the program's start waits for this, and would spend its time compiling anything finer.
        var needsWord = true;
        foreach (var c in path)
        {
            var isJoint = c is '/' or '.';
            if (isJoint ? needsWord : !char.IsAsciiLetterOrDigit(c) && c is not ('-' or '_')) return false;
            needsWord = isJoint;
        }
        return !needsWord && path.Length <= Longest;
    }
}
