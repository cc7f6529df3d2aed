namespace Tarnel.Engine.Documents;

/// <summary>A fault in a hand-written document; the message begins with its file and line.</summary>
public sealed class DocumentException(string file, int line, string what) : Exception($"{file}:{line}: {what}")
{
    public string File => file;
    public int Line => line;

    /// <summary>The message without the place.</summary>
    public string What => what;
}
