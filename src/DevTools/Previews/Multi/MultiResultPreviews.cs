/*
 * Walks through the result pages of a co-op quest with made-up players. Clicks on touchCover lead
 * from the honours to growth, rewards and the list of players, and the steps look for the page's
 * touch target before they click on. The derived controller only overrides PlayerCount, and so
 * runs the same steps with six players.
 */
namespace VkoUI;

public class UIMultiQuestResultViewTestController
    : ResultPreview<UIMultiQuestResultView, UIMultiQuestResultView.Entity>
{
    private static readonly string[] Titles =
        ["No scratch", "Combo keeper", "Shield of the ferry", "Kindest hands", "Brightest blow"];

    /// <summary>
    /// Read for both the achievement players and the information cells, so the two lists stay equal
    /// in length and number their players alike. The steps click cell1, so at least two players are
    /// needed.
    /// </summary>
    protected virtual int PlayerCount => 3;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("The honours", "see touchScreen 30"),
        Step("Who has grown", "click touchCover", "see touchScreen 30", "expect userRank/rank 3"),
        Step("The rewards", "click touchCover", "see touchScreen 30"),
        Step("All who were there", "click touchCover", "see nextButton 30", "click cell1/requestButton"),
        CheckLogged("フレンドリクエスト"),
    ];

    protected override UIMultiQuestResultView.Entity CreateEntity() => new()
    {
        questTitle = "Old Drowse",
        background = "Common/background_home",
        card = $"{AnyFace()}/portrait",
        countDownTime = 120,
        achievement =
        {
            players = CreateTable<XIUIQuestResultAchievementPlayer.Entity>(PlayerCount, (i, player) =>
            {
                (player.playerNumber, player.isSelf) = (i + 1, i == 0);
                // place runs from 0 to 2, giving rarities 3 to 5 and attribute icons 1 to 3.
                player.members = CreateTable<XIUICharacterThumbnail.Entity>(3, (place, member) =>
                    (member.thumb, member.rarity, member.attributeIcon, member.displayStatus) =
                        (AnyFace(), place + 3, place + 1, UIConstant.StatusType.NONE));
                // The product is taken before the remainder, so six players get 5, 3, 1, 5, 3 and
                // 1 titles, never more than Titles holds. Halving place gives ranks 0, 0, 1, 1, 2.
                player.titles = CreateTable<XIUIQuestResultAchievementTItle.Entity>(5 - i * 2 % 6, (place, title) =>
                    (title.title, title.titleRank) = (Titles[place], (UIConstant.TitleRank)(place / 2)));
            }),
        },
        playerStats = Grown([Member(4, 6)], [Member(39, 40)], [Member(7, 8)]),
        reward =
        {
            goldReward = { gainAmount = [0, 1500], possessionAmount = [20000, 21500] },
            dropItemList = { items = AnyDrops(6) },
        },
        playersInformation =
        {
            players = CreateTable<XIUIQuestResultPlayerInfoCell.Entity>(PlayerCount, (i, player) =>
            {
                (player.userName, player.comment, player.rank) = ($"<b>Player {i}", "Mind the step.", 12 * i + 7);
                (player.playerNumber, player.isSelf) = (i + 1, i == 0);
                (player.userTitleName, player.titleTrophyType) = ("Lamplighter", (UIConstant.TitleTrophyType)(i % 4));
                (player.character.thumb, player.character.rarity) = (AnyFace(), i % 6 + 1);
                player.requestButton.onClick = () => Log("{フレンドリクエスト}");
            }),
        },
    };
}

public sealed class UIMultiQuestResultViewOfSixTestController : UIMultiQuestResultViewTestController
{
    protected override int PlayerCount => 6;
}
