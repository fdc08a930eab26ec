/*
 * Tells four gaits apart; an unset value reads as Hovers.
 */
namespace Kobura.Stage.Things;

internal enum Going
{
    Hovers,

    Hops,

    Scuttles,

    Waddles,
}
