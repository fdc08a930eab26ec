/*
 * Lets a puppet address its opponent when following or hit.
 */
namespace Kobura.Game.Combat;

internal interface IPuppetOpponent
{
    void ExplainFollowing();

    void OfferByChance(Puppet puppet);
}
