namespace Kobura.Game.Combat;

internal interface IPuppetOpponent
{
    void OnFollowedByPuppet();

    void OnHit(Puppet puppet);
}
