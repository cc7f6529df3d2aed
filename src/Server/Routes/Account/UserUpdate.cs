namespace Tarnel.Server.Routes;

sealed class UserUpdate : Route<Request.User.Update, Response.User.Update>
{
    private const int NameLength = 9;
    private const int CommentLength = 32;
    private const int Woman = 2;
    private const long Hero = 600211101001, Heroine = 600211102001;

    protected override Response.User.Update Answer(Request.User.Update request, Call call)
    {
        var player = call.Player;
        var favorite = request.favoriteMasterCharacterId;
        request.name = Clean(request.name, NameLength);
        request.comment = Clean(request.comment, CommentLength);
        if (request.gender is < 0 or > 2 || !Enum.IsDefined(request.language) && request.language != 0)
            throw new Refused(ErrorCode.InvalidInputData, "There is no such choice");

        // The one that he has stays his favourite when it is sold or used up.
        if (favorite != 0 && favorite != player.status.favoriteMasterCharacterId
            && !player.characters.Exists(c => c.masterCharacterId == favorite))
            throw new Refused(ErrorCode.InvalidInputData, "The favourite character is not the player's");

        var status = player.status;
        if (string.IsNullOrWhiteSpace(request.name) && !string.IsNullOrEmpty(status.name))
            throw new Refused(ErrorCode.InvalidInputData, "Who has a name keeps one");
        // An older name comes along with every other change.
        if (request.name is { Length: > 0 } name && name != status.name && PlayerText.FaultOf(name) != NameFault.None)
            throw new Refused(ErrorCode.InvalidInputData, "The name can't be seen, or is one of the server's own");
        var hero = request.gender != 0 && request.gender != status.gender ? ChangeHero(call, request.gender) : null;
        status.name = request.name;
        status.comment = request.comment;
        status.gender = request.gender;
        // Sent as 0 with a new gender; the favourite then stays.
        if (favorite != 0) status.favoriteMasterCharacterId = favorite;
        if (request.language != 0) player.language = request.language;
        return new() { userStatus = status, reward = hero };
    }

    /// <summary>
    /// The hero keeps his place in the parties, which know him by his own id. One who has learnt something stays who he
    /// is, or a player could go on as the other whenever he likes.
    /// </summary>
    private static Reward? ChangeHero(Call call, int gender)
    {
        var player = call.Player;
        var (before, chosen) = gender == Woman ? (Hero, Heroine) : (Heroine, Hero);
        if (player.characters.Find(one => one.masterCharacterId == before) is not { exp: 0 } hero) return null;
        call.Rewards.Recast(hero, chosen);
        if (player.status.favoriteMasterCharacterId == before) player.status.favoriteMasterCharacterId = chosen;
        return call.Rewards.Changed;
    }

    private static string? Clean(string? text, int length) =>
        text?.Length > length ? throw new Refused(ErrorCode.InvalidInputData, "The text is too long")
        : text is null ? null
        : PlayerText.Clean(text);
}
