/*
 * Gives the game Lua scripts that are wrong, endless or too curious, and checks that each fault is
 * reported with its place while the game goes on. Most tests play a script in a Theatre: Begin
 * sets the texts, ReadOn plays them, and Complaints collects the reports. The others run a
 * LuaEnvironment alone, or let ScriptCheck read a content folder without playing it.
 */
namespace Tarnel.Tests.Scenario;

public sealed class BadScriptTests
{
    private const string Body = "test_scene/test_scene.lua", Preload = "preload_test_scene.lua";

    [Fact]
    public void A_broken_script_is_reported_with_file_and_line_and_counts_as_skipped()
    {
        using var theatre = new Theatre();
        var usual = theatre.Scripts.TimeLimit;
        (string Line, string Preload, string Place, string Word)[] cases =
        [
            ("local = 1", "", Body + ":4", "near"),
            ("local nothing; nothing.at = 1", "", Body + ":4", "index"),
            ("error('by hand')", "", Body + ":4", "by hand"),
            ("while true do pcall(function() while true do end end) end", "", Body + ":4", "on and on"),
            ("while true do end", "", Body + ":4", "on and on"),
            ("", "repeat local n = 1 until false", Preload + ":2", "on and on"),
            ("Novel.TalkMesage(proxy)", "", Body + ":4", "TalkMesage"),
            ("wait('soon')", "", Body + ":4", "CustomWait"),
            ("", "proxy.provider:RegisterRequestSprite('Lost', 'Nowhere/lost')", Preload + ":2", "Nowhere/lost"),
            ("", "Story.Prelod()", Preload + ":2", "call"),
        ];

        foreach (var (line, preload, place, word) in cases)
        {
            // The theatre is shared by the cases and its complaints pile up, so the earlier ones
            // are skipped when this case's single report is sought.
            var known = theatre.Complaints.Count;
            // The short limit is for the endless scripts alone, to keep the test quick. The others
            // keep the usual one, so that a slow machine doesn't turn their fault into a timeout.
            theatre.Scripts.TimeLimit = word == "on and on" ? TimeSpan.FromSeconds(2) : usual;
            theatre.Begin(
                $"Story.Play(function() say('Pell', 'A') end)\nwait(0.1)\n{line}\nwait(999)",
                $"{Theatre.TwoInTheSquare}\n{preload}");
            theatre.ReadOn();
            var report = Assert.Single(theatre.Complaints.Skip(known), text => text.Contains(".lua"));
            Assert.True(report.Contains(place) && report.Contains(word), $"{line}{preload}: {report}");
            Assert.True(theatre.Scripts.IsUseSkip);
            Assert.False(theatre.Scripts.IsBooted());
        }

        theatre.Begin("no_such_scene");
        theatre.ReadOn();
        Assert.Contains("no_such_scene.lua:1", theatre.Complaints[^1]);
    }

    [Theory]
    [InlineData("table.sort({ 1, 2, 3 }, f)")]
    [InlineData("string.gsub('a', 'a', f)")]
    [InlineData("coroutine.wrap(f)()")]
    public void A_function_that_calls_itself_through_a_library_is_stopped_by_its_depth(string call)
    {
        // The limit of 60 seconds is far above what the recursion needs, so it is the depth that
        // stops it and not the time.
        using var lua = new LuaEnvironment(TimeSpan.FromSeconds(60));
        // The counter is a global of the script, so it outlives the error and can be read by a
        // second script in the same environment.
        var script = new LuaText("deep.lua", $"local function f() depth = (depth or 0) + 1; {call} end f()");

        var fault = Assert.Throws<LuaScriptException>(() => lua.Run(script));

        Assert.Equal(new LuaPlace("deep.lua", 1), fault.Place);
        Assert.Contains("overflow", fault.What);
        var depth = lua.Call(lua.Compile(new LuaText("ask.lua", "return depth"))).Read<double>();
        // Below 20, reasonable nesting would already fail; the upper bound shows that the
        // recursion is stopped early.
        Assert.InRange(depth, 20, 200);
    }

    [Fact]
    public void The_content_check_finds_what_a_script_names_in_vain()
    {
        using var game = new TestGame();
        using var content = new TemporaryFolder();
        var scripts = Path.Combine(content.Path, LuaText.Folder);
        Directory.CreateDirectory(Path.Combine(scripts, LuaGlobalAssetsProvider.Folder));
        Directory.CreateDirectory(Path.Combine(scripts, TutorialScriptPlayer.Folder));
        Directory.CreateDirectory(Path.Combine(scripts, LuaScript.LUA_SCRIPT_PATH, "s"));
        // The stray end stands on the second line, which is the line the report must name.
        File.WriteAllText(Path.Combine(scripts, LuaScript.PathOf("s", "preload_")), "\nend");
        // Each of the five lines names something that doesn't exist or can't be used there. No
        // setup script is written at all, and its absence is the seventh fault.
        File.WriteAllLines(Path.Combine(scripts, LuaScript.PathOf("s")),
            ["narrate(\"T01\")", "music(\"BGM_NONE\")", "Novel.Shak(proxy)", "stand(\"Pell\")", "place(\"Moon\")"]);
        var faults = new List<string>();

        game.Await(ScriptCheck.RunAsync(content.Path, game.Get<AssetStore>(), fault => faults.Add(fault.Message)));

        string[] places =
            ["/s.lua:1", "/s.lua:2", "/s.lua:3", "/s.lua:4", "/s.lua:5", "preload_s.lua:2", "setup_s.lua:1"];
        // The count is compared first because Zip stops at the shorter list and would hide a
        // missing fault. The pairs also fix the order of the reports.
        Assert.Equal(places.Length, faults.Count);
        Assert.All(places.Zip(faults), pair => Assert.Contains(pair.First, pair.Second));
    }

    [Fact]
    public void A_script_reaches_nothing_beyond_its_libraries()
    {
        using var theatre = new Theatre();

        // The checks run inside Lua, where a failed assert becomes a complaint, so the quiet
        // theatre below is what proves them. A member counts as out of reach both when reading it
        // raises an error and when it is nil.
        theatre.Begin("""
            for _, name in ipairs({ "io", "os", "debug", "package", "require", "dofile", "loadfile", "load", "CS" }) do
              assert(_G[name] == nil, name)
            end
            for _, member in ipairs({ "GetType", "World", "Object", "Dispose" }) do
              for _, host in ipairs({ parent, proxy, proxy.provider, Novel }) do
                assert(not pcall(function() return assert(host[member]) end), member)
              end
            end
            assert(LuaMethods.File == nil)
            """, "", "");
        theatre.ReadOn();
        theatre.AssertQuiet();

        theatre.Begin("", "proxy.provider:RegisterRequestScene('../../../../etc/hostname')", "");
        theatre.ReadOn();
        Assert.True(theatre.Scripts.IsUseSkip);
    }

    [Fact]
    public void Home_opens_without_its_square_when_that_script_is_broken_and_a_broken_villager_only_keeps_silent()
    {
        // The setup script fails on its second line, after Field.Setup has run. No half-built
        // square may remain, and the home view must still take a click and close.
        using (var bare = new Theatre("en", ("scripts/Adv/Lua/Home/setup_Home.lua", "Field.Setup()\nerror('no')")))
        {
            Assert.Contains("setup_Home.lua:2", Assert.Single(bare.Complaints));
            Assert.Null(Fadv.FadvHolder.Instance);
            bare.Game.Drive("click UIHomeView/quest/button", "gone UIHomeView");
        }

        // The marker fills the first line, so the fault lies on the second. The villager speaks
        // once, locks the touches and then fails without unlocking them.
        const string Breaks =
            "-- #COROUTINE_SCRIPT\nVillage.Live({ { function() say('Pell', 'T01'); "
            + "LuaMethods.LuaTutorial.LockTouch(proxy); error('no') end } })";
        using var theatre = new Theatre("en", ("scripts/Adv/Lua/npc_pell/npc_pell.lua", Breaks));
        var square = new Square(theatre);
        Assert.Single(square.TalkTo("Pell"));
        // The lock must be gone although the script never lifted it. A canvas without a
        // CanvasGroup gives null and passes too.
        Assert.NotEqual(false, CanvasContainer.GetDefaultUICanvas().Object.Get<CanvasGroup>()?.BlocksTouches);
        // After the fault Pell says nothing more and adds no second complaint, while Maud still
        // talks.
        Assert.Empty(square.TalkTo("Pell"));
        Assert.NotEmpty(square.TalkTo("Maud"));
        Assert.Contains("npc_pell.lua:2", Assert.Single(theatre.Complaints));
    }
}
