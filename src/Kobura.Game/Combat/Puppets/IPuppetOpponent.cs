namespace Kobura.Game.Combat;

/// <summary>Learns when a puppet follows the player or is hit by the player.</summary>
internal interface IPuppetOpponent
{
    void OnFollowedByPuppet();

    void OnHit(Puppet puppet);
}
