namespace Kobura.Game.Player;

/// <summary>What the player can't do again at once.</summary>
public enum Cooldown
{
    IceCorridor,
    Shield,
    Shoe,
    Emo,
    EnergyBall,
    Pose,
    Sprint,
    Outfit,
}
