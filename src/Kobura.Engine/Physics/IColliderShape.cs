/*
 * Leads from a solver shape, as queries and contacts return it, back to the collider it was made
 * for.
 */
namespace Kobura.Engine;

internal interface IColliderShape
{
    Collider Owner { get; }
}
