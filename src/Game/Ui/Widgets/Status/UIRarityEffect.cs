namespace VkoUI;

/// <summary>Flashes up the star that was just won. Its children are the effects of the rarities, from 1.</summary>
public sealed class UIRarityEffect : Component
{
    public void RarityEffectPlay(int rarity)
    {
        if (rarity >= 1 && rarity <= Object.Children.Count)
            _ = Object.Children[rarity - 1].Get<ClipPlayer>()?.Play("Default");
    }
}
