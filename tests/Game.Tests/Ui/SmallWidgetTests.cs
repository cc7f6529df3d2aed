using System.Numerics;
using static VkoUI.UIConstant;

namespace Tarnel.Tests.Ui;

public sealed class SmallWidgetTests : IDisposable
{
    private readonly ViewStage _stage = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Changers_show_their_last_picture_for_a_value_beyond_them()
    {
        var changer = _stage.Make<UICanvasRendererChanger>("""
            <UICanvasRendererChanger canvasRenderers="a, b">
              <Image name="a">
                <with.UICanvasRendererExtends/><with.UISpriteListChanger sprites="Icon/Element/0..2"/>
              </Image>
              <UIImageExtends name="b" canvasAlpha="0">
                <with.UICanvasRendererExtends/><with.UILocalizeImageChanger spriteList="Icon/Element/0..2"/>
              </UIImageExtends>
              <Image name="last" sprite="Icon/Element/2"/>
            </UICanvasRendererChanger>
            """);
        var images = changer.Object.GetBelow<Image>().ToArray();
        changer.Show(AttributeType.FIRE);
        images[0].Get<UISpriteListChanger>()!.SetSpriteAt(7);
        images[1].Get<UILocalizeImageChanger>()!.Localize(AttributeType.FIRE);
        _stage.Play("pause 0.5");

        Assert.Equal([0, 1, 1], images.Select(image => image.RendererAlpha));
        Assert.NotNull(Assert.Single(images.Select(image => image.Sprite).Distinct()));
    }

    [Fact]
    public void A_golden_medal_shines_and_a_high_option_stands_out_until_a_usual_one_is_shown()
    {
        var medal = _stage.Make<QuestResultAchievementTitleFront>("""
            <QuestResultAchievementTitleFront>
              <Image name="icon" XIUIImageChanger.spriteList="Icon/Element/0..2"/>
              <clip name="Gold"><part name="icon" alpha="0: 0.5"/></clip>
            </QuestResultAchievementTitleFront>
            """);
        var picture = medal.Object.GetBelow<Image>().Single();
        medal.Show(1, isGold: false);
        _stage.Step(2);
        Assert.Equal((1f, "1"), (picture.Color.A, picture.Sprite!.Name));
        medal.Show(2, isGold: true);
        _stage.Step(2);
        Assert.Equal((0.5f, "2"), (picture.Color.A, picture.Sprite!.Name));

        var option = _stage.Make<QuestResultEquipmentOption>("""
            <QuestResultEquipmentOption>
              <TextLabel name="label" text="HP"><with.XIUITextExtends awakeTextReset="false"/></TextLabel>
              <TextLabel name="value"><with.XIUITextExtends/></TextLabel>
            </QuestResultEquipmentOption>
            """);
        var labels = option.Object.GetBelow<TextLabel>().ToArray();
        option.SetNormal("+8");
        var usual = labels[0].Color;
        option.SetHighlight("+12");
        Assert.Equal(["HP", "+12"], labels.Select(label => label.Text));
        Assert.All(labels, label => Assert.NotEqual(usual, label.Color));
        option.SetNormal("+8");
        Assert.All(labels, label => Assert.Equal(usual, label.Color));
    }

    [Fact]
    public void A_cover_opens_and_closes_around_its_light_within_the_call_and_is_plain_when_closed()
    {
        var mask = _stage.Make<Image>("""
            <Image anchor="fill" FadeMask.light="light"><Object name="light" anchor="top right" size="0 0"/></Image>
            """).Get<FadeMask>()!;
        var cover = mask.Get<Image>()!;
        mask.Range = 0.5f;
        Assert.Equal((0.5f, 1f, 1f), (cover.Material!.Find("_Range")!.Value.X,
            cover.Material.Find("_CenterPos")!.Value.X, cover.Material.Find("_CenterPos")!.Value.Y));
        mask.Range = 0;
        Assert.Null(cover.Material);
    }

    [Fact]
    public void Two_clips_are_mixed_by_their_weight()
    {
        var mixer = _stage.Make<PlayableGraphAnimation>("""
            <PlayableGraphAnimation clip1="Left" clip2="Right" weight="0.75">
              <Object name="dot"/>
              <clip name="Left"><part name="dot" at="0: 0 0, 0.1: -100 0"/></clip>
              <clip name="Right"><part name="dot" at="0: 0 0, 0.1: 100 0"/></clip>
            </PlayableGraphAnimation>
            """);
        _stage.Step(20);
        Assert.Equal(50, mixer.Object.Find("dot")!.Rect.AnchoredPosition.X, 0.01f);
    }

    [Fact]
    public void Leaving_a_plain_button_ends_its_press_and_a_group_gives_it_one_sound()
    {
        _stage.Game.Await(ShellState.OpenAsync(_stage.Game.Container));
        _stage.Game.Await(SoundManager.Instance.Ready);
        var button = _stage.Make<VkoUIButtonExtends>("""
            <VkoUIButtonExtends transition="None">
              <with.TouchArea/><with.XIUIButton/>
              <with.UISoundPlayer><seGroupList><group xiUIButton="."/></seGroupList></with.UISoundPlayer>
            </VkoUIButtonExtends>
            """);
        (button.onDown, button.onUp, button.onExit) = (Hear("down"), Hear("up"), Hear("exit"));
        button.Get<UISoundPlayer>()!.SetButtonSe();
        button.Get<UISoundPlayer>()!.SetButtonSe();

        _stage.Stroke(new Vector2(960, 540), new Vector2(400, 540));
        _stage.Play("tap 960 540");
        Assert.Equal(["down", "exit", "down", "up"], _heard);
        Assert.Single(_stage.World.Sound.Voices);
    }

    [Fact]
    public void The_engine_s_button_calls_back_while_it_is_enabled()
    {
        var button = _stage.Make<TarnelButton>("<TarnelButton><with.TouchArea/></TarnelButton>");
        button.onClickCallback = Hear("click");
        _stage.Play("tap 960 540");
        button.isEnabled = false;
        _stage.Play("tap 960 540");
        Assert.Equal(["click"], _heard);
    }

    [Fact]
    public void A_wait_ends_with_its_owner_and_what_is_called_once_is_not_called_again()
    {
        var (kept, lost) = (_stage.Make<Image>("<Image/>").Object, _stage.Make<Image>("<Image/>").Object);
        var once = Utils.CallOnce(Hear("once"));
        Utils.Wait(0.2f, once, kept);
        Utils.Wait(3, once, kept);
        Utils.Wait(0.3f, Hear("seconds"), kept);
        Utils.Wait(5, Hear("lost"), lost);
        lost.Destroy();
        _stage.Step(6);
        Assert.Equal(["once"], _heard);
        _stage.Step(20);
        Assert.Equal(["once", "seconds"], _heard);
    }

    [Fact]
    public void Arrays_are_kept_under_the_name_Items()
    {
        Assert.Equal("""{"Items":[1,2]}""", ArrayForJsonUtility.ToJson([1, 2]));
        Vector2[] places = [new(1, 2), new(3, 4)];
        Assert.Equal(places, ArrayForJsonUtility.FromJson<Vector2>(ArrayForJsonUtility.ToJson(places, true)));
        Assert.Empty(ArrayForJsonUtility.FromJson<int>("{}"));
    }

    [Fact]
    public void A_card_of_layers_is_placed_for_its_screen_and_goes_back_for_any_other()
    {
        var card = _stage.Make<CardEffectManager>("""
            <CardEffectManager basePosition="10 0 0" baseScale="2">
              <placements><placement type="QuestResult" position="0 100 0" scale="0.5"/></placements>
              <Object name="container"/>
            </CardEffectManager>
            """);
        var layers = card.Object.Find("container")!.Transform;
        card.SetPosition(CardEffectManager.CutinType.QuestResult);
        Assert.Equal((new Vector3(20, 50, 0), Vector3.One), (layers.LocalPosition, layers.LocalScale));
        card.SetPosition(CardEffectManager.CutinType.AumraBoard);
        Assert.Equal((new Vector3(20, 0, 0), new Vector3(2)), (layers.LocalPosition, layers.LocalScale));
    }

    [Fact]
    public void Events_of_two_enumerations_stay_apart_and_a_listener_may_leave_while_it_is_told()
    {
        var events = UICustomEventDispatcher.ED;
        events.AddEvent<Rarity, string>(Rarity.NONE, Leave);
        events.AddEvent<Rarity, string>(Rarity.NONE, (_, word) => _heard.Add(word));
        events.DispatchEvent(WeaponType.NONE, "other");
        events.DispatchEvent(Rarity.NONE, "first");
        events.DispatchEvent(Rarity.NONE, "second");
        Assert.Equal(["left", "first", "second"], _heard);

        void Leave(Rarity type, string word)
        {
            _heard.Add("left");
            events.RemoveEvent<Rarity, string>(type, Leave);
        }
    }

    [Theory]
    [InlineData("lamp", "lamplighter", true, false)]
    [InlineData("lamplighter", "lighter", false, true)]
    [InlineData("", "lamp", true, true)]
    public void Either_text_may_be_the_beginning_or_the_end_of_the_other(string a, string b, bool starts, bool ends) =>
        Assert.Equal((starts, ends), (a.CustomStartsWith(b), a.CustomEndsWith(b)));

    private Action Hear(string what) => () => _heard.Add(what);
}
