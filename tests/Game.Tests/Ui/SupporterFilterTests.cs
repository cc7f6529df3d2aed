namespace Tarnel.Tests.Ui;

public sealed class SupporterFilterTests
{
    [Fact]
    public void A_lent_character_must_fit_every_group_in_which_something_is_ticked()
    {
        using var game = TestGame.SignedIn();
        var characters = game.Await(game.Get<CharacterRepository>().Gets())!.ToArray();
        var filter = new QuestSupporterFilterConfig();
        Assert.All(characters, character => Assert.True(filter.IsOn(character)));

        (filter.Rarities, filter.AttributeTypes) = ([], [UIConstant.AttributeType.LIGHT]);
        filter.WeaponTypes = [UIConstant.WeaponType.SWORD, UIConstant.WeaponType.AXE];
        var left = Assert.Single(characters, filter.IsOn);
        Assert.Equal((int)UIConstant.WeaponType.SWORD, left.DefaultWeaponType);

        filter.Rarities = [UIConstant.Rarity.RARITY_1];
        Assert.False(filter.IsOn(left));
    }
}
