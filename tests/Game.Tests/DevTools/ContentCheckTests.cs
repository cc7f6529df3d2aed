namespace Tarnel.Tests.DevTools;

public sealed class ContentCheckTests
{
    [Fact]
    public void The_shipped_documents_have_no_faults()
    {
        using var game = new TestGame();
        var faults = game.Await(ContentCheck.RunAsync(ContentFolder.OfProgram()));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void All_faults_are_found_in_one_run_each_with_its_file_and_line()
    {
        using var folder = new TemporaryFolder();
        Plant("parts/Row.xml", "<Object>\n<Image colour=\"#FFFFFF\"/>\n</Object>");
        Plant(
            "views/A.xml", "<Object>\n<Object from=\"parts/Row\"/>\n<Image sprite=\"nowhere\"/>\n<Imagee/>\n</Object>");
        Plant("views/B.xml", "<Object>\n<Image>\n</Object>");
        Plant("graphs/G.json", "{\n\"First\": [{ \"is\": \"Nobody\" }]\n}");
        Plant("data/D.json", "{\n\"a\": 1,\n\"a\": 2\n}");

        using var game = new TestGame();
        var faults = game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path)));

        Assert.Equal(
            ["data/D.json:3", "graphs/G.json:2", "parts/Row.xml:2", "views/A.xml:3", "views/A.xml:4", "views/B.xml:3"],
            faults.Select(fault => fault.Split(": ")[0]));

        void Plant(string file, string text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder.Path, file))!);
            File.WriteAllText(Path.Combine(folder.Path, file), text);
        }
    }
}
