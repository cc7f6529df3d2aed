/*
 * Checks that SVG drawings become the PNG pictures the game reads, and that faulty or missing ones
 * are reported. Except for the test on the shipped content, the tests work in a temporary root:
 * Put and Draw write sources below content, Run renders them, and Png and Pixel read the results
 * below artifacts. Run therefore has to come after the drawings and before a picture is read.
 */
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;
using Tarnel.Content;
using Tarnel.Content.Pictures;
using Tarnel.Content.Tables;
using Tarnel.Content.Tables.Rules;
using Tarnel.Engine.Content;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Raylib;

namespace Tarnel.Master.Tests;

public sealed class PictureTests : IDisposable
{
    private readonly TemporaryFolder _root = new();

    /// <summary>
    /// Drawings refer to this colour as $ember, so the palette has to exist before a run.
    /// </summary>
    public PictureTests() => Put("palette.xml", """<palette><color name="ember" value="#FF8000"/></palette>""");

    public void Dispose() => _root.Dispose();

    [Fact]
    public void EveryPictureThatAShippedRowOrLookNamesIsDrawn()
    {
        // Works on the repository's real content, found upwards from the test binaries, so a
        // missing shipped picture fails here.
        var job = new ContentJob(ContentJob.FindRoot(AppContext.BaseDirectory));
        var drawings = new DrawingFolder(job);
        var sprites = XElement.Load(Path.Combine(job.Source, "looks.xml")).Elements().Attributes("sprite");

        Assert.Empty(PictureRules.Check(TableStep.ReadTables(job), drawings));
        Assert.DoesNotContain(sprites, sprite => !drawings.Has(sprite.Value));
    }

    [Fact]
    public void ARowWhosePictureIsMissingIsReported()
    {
        Put("master/MasterPoint.json", """
            [{ "MasterPointId": 1, "Icon": "gem" },
             { "MasterPointId": 2, "Icon": "gold" }]
            """);
        // A named svg inside a drawing becomes a picture below that drawing's address, here
        // ImageAssets/Thumb/Item/gem.
        Draw("ImageAssets/Thumb/Item", """<svg name="gem"/>""");
        var job = new ContentJob(_root.Path);

        var problem = Assert.Single(PictureRules.Check(TableStep.ReadTables(job), new DrawingFolder(job)));

        // The row with the missing "gold" stands on the second line of the JSON.
        Assert.Equal(2, problem.Line);
        Assert.Contains("'ImageAssets/Thumb/Item/gold'", problem.Text);
    }

    [Fact]
    public void ASetGivesAPictureForEachNameAndFollowsWhatItShares()
    {
        Draw("_shared", """<rect id="all" width="8" height="8"/>""");
        Draw("Ui/Set", """
            <svg name="a b" data-density="2" data-border="1 2 3 4"><use href="#all" fill="$ember"/></svg>
            <svg name="lit"><use href="#all" paint="#808080" stroke="none"/></svg>
            """);

        // "a b" gives two pictures and "lit" the third; the shared drawing gives none of its own.
        Assert.Equal(3, Run().Written);
        // Eight units at density 2 make 16 pixels, so 15 is the last one. The border is scaled
        // alike, from 1 2 3 4 to 2 4 6 8.
        Assert.Equal(new SKColor(0xFFFF8000), Pixel("Ui/Set/b", 15, 15));
        Assert.Equal(new Vector4(2, 4, 6, 8), PictureInfo.Read(Png("Ui/Set/a"), "a").Border);
        // A paint, unlike a fill, is shaded: lighter than its colour at the top left and darker at
        // the bottom right.
        Assert.True(Pixel("Ui/Set/lit", 0, 0).Red > 128 && Pixel("Ui/Set/lit", 7, 7).Red < 128);

        Draw("_shared", """<rect id="all" width="4" height="4"/>""");
        // The set itself is unchanged, so only the shared file can cause a new rendering. A time
        // far ahead makes it newer than the pictures, however quickly the test runs.
        File.SetLastWriteTimeUtc(Path.Combine(_root.Path, "content/pictures/_shared.svg"), new DateTime(2100, 1, 1));
        Run();
        // The shared square now covers 4 units, or 8 pixels, which leaves pixel 15 transparent.
        Assert.Equal(0, Pixel("Ui/Set/b", 15, 15).Alpha);
    }

    [Theory]
    [InlineData(8, 255)]
    [InlineData(4, 0)]
    public void TheGameReadsAPictureAsItWasDrawnWithAndWithoutOpacity(int width, byte opacityAtTheRight)
    {
        Draw("Sign", $"<rect width='{width}' height='8' fill='$ember'/>");
        Run();
        var picture = PngFile.Read(Png("Sign"), "Sign");
        Assert.Equal([255, 128, 0, 255], picture.Pixels[..4]);
        // Pixels are four bytes with alpha last, so the eighth pixel of the top row has its alpha
        // at index 31.
        Assert.Equal(opacityAtTheRight, picture.Pixels[7 * 4 + 3]);
        Assert.Equal(opacityAtTheRight == 255, picture.IsOpaque());
    }

    [Theory]
    [InlineData("""<rect fill="$embr"/>""", "there is no colour \"$embr\"; did you mean \"ember\"?")]
    [InlineData("""<rect paint="warm"/>""", "\"warm\" is no colour")]
    [InlineData("""<g id="leaf"/><use href="#leef"/>""", "nothing has the id \"leef\"; did you mean \"leaf\"?")]
    [InlineData("""<g id="leaf"/><g id="leaf"/>""", "the id \"leaf\" stands here twice")]
    [InlineData("""<svg name="a a"/>""", "the picture \"Set/a\" is drawn twice")]
    [InlineData("""<svg name="a" width="wide"/>""", "\"wide\" is no number")]
    public void AFaultHasItsLineAndTheOtherDrawingsAreRendered(string drawing, string text)
    {
        Draw("Set", drawing);
        // A sound drawing beside the faulty one shows that a fault does not stop the run.
        Draw("Sound", """<rect width="8" height="8" fill="$ember"/>""");

        var problem = Assert.Single(Run().Problems);

        Assert.Equal(("Set.svg", 2, text), (Path.GetFileName(problem.File), problem.Line, problem.Text));
        Assert.Equal(255, Pixel("Sound", 0, 0).Red);
    }

    /// <summary>
    /// Takes a new job each time, so Written and Problems tell of this run alone.
    /// </summary>
    private ContentJob Run()
    {
        var job = new ContentJob(_root.Path);
        new PictureStep().Run(job);
        return job;
    }

    /// <summary>
    /// The canvas is 8 by 8 units, which gives 8 by 8 pixels unless a density is set. The line
    /// break after the root element matters to tests that check a problem's line.
    /// </summary>
    private void Draw(string address, string inside) => Put(
        $"pictures/{address}.svg", $"<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'>\n{inside}</svg>");

    /// <summary>
    /// Creates missing directories and overwrites an existing file, which lets a test change a
    /// source between runs.
    /// </summary>
    private void Put(string path, string text)
    {
        var file = new FileInfo(Path.Combine(_root.Path, "content", path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }

    private byte[] Png(string address) => File.ReadAllBytes($"{_root.Path}/artifacts/content/pictures/{address}.png");

    private SKColor Pixel(string address, int x, int y)
    {
        using var picture = SKBitmap.Decode(Png(address));
        return picture.GetPixel(x, y);
    }
}
