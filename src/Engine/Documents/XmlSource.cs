using System.Xml;
using System.Xml.Linq;

namespace Tarnel.Engine.Documents;

/// <summary>XML whose every part knows its file and line.</summary>
public static class XmlSource
{
    private static readonly XmlReaderSettings Settings =
        new() { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true };

    public static XElement Parse(byte[] xml, string file)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(xml), Settings);
            var root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
            root.AddAnnotation(new SourceFile(file));
            return root;
        }
        catch (XmlException e)
        {
            // The reader's own text repeats the place.
            throw new DocumentException(file, Math.Max(1, e.LineNumber), e.Message.Split(" Line ")[0]);
        }
    }

    extension(XObject part)
    {
        public string File => part.Document?.Root?.Annotation<SourceFile>()?.Path ?? "";

        public int Line => ((IXmlLineInfo)part).LineNumber;

        public DocumentException Error(string what) => new(part.File, part.Line, what);
    }

    private sealed record SourceFile(string Path);
}
