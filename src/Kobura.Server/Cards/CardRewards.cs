using Kobura.Protocol.Cards;

namespace Kobura.Server.Cards;

/// <summary>Experience from battles against the computer. Stronger opponents give more of it to rarer cards.</summary>
internal static class CardRewards
{
    private static readonly int[] BarExperienceLimits = [25, 40, 60, 90, 130, 180];

    // Opponents up to CommonestRarityPower mostly fill the bar of the commonest rarity. Each PowerPerRarity more shifts this to the next rarity.
    private const float CommonestRarityPower = 16f, PowerPerRarity = 3f;

    public static int LimitOf(RarityType rarity) => BarExperienceLimits[(int)rarity];

    /// <summary>Experience that a player needs from a level to the next.</summary>
    public static int LimitOf(int level) => 25 + (25 * level);

    public static (int Least, int Most) LevelExperienceOf(CardOpponent opponent) => (opponent.Power, opponent.Power + 4 + (opponent.Power / 4));

    /// <summary>For the bar that the opponent fills most.</summary>
    public static (int Least, int Most) BarExperienceOf(CardOpponent opponent) => (opponent.Power - 5, (opponent.Power * 3 / 2) - 8);

    /// <summary>Experience for the bar of a rarity: <paramref name="most"/> if the opponent's power suits the rarity, otherwise less.</summary>
    public static int Share(CardOpponent opponent, RarityType rarity, int most)
    {
        float apart = (int)rarity - Math.Clamp((opponent.Power - CommonestRarityPower) / PowerPerRarity, 0f, BarExperienceLimits.Length - 1f);
        return (int)MathF.Round(most * MathF.Pow(apart > 0f ? 0.3f : 0.6f, MathF.Abs(apart)));
    }

    public static float RewardShare(GameOverStatus result) => result switch
    {
        GameOverStatus.PLAYER_WON => 1f,
        GameOverStatus.DRAW => 0.5f,
        _ => 0.25f,
    };
}
