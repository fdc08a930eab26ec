using System.Numerics;

namespace Kobura.Game.Multiplayer;

/// <summary>Follows a point that may go to and fro.</summary>
/// <param name="at">Where it is now.</param>
internal struct Sway(Vector3 at)
{
    // Where the swing began that goes on, and how far it has come.
    private Vector3 _from = at, _to = at;

    /// <summary>The middle of the last swing that has ended.</summary>
    public Vector3 Middle { get; private set; }

    /// <summary>Metres of the swing that ends here, since the point turns back; null while it goes on.</summary>
    /// <param name="least">Metres that it has to come back for that.</param>
    public float? Ends(Vector3 at, float least)
    {
        if (Vector3.DistanceSquared(_from, at) >= Vector3.DistanceSquared(_from, _to))
        {
            _to = at;
            return null;
        }

        if (Vector3.Distance(_to, at) < least)
        {
            return null;
        }

        float wide = Vector3.Distance(_from, _to);
        (Middle, _from, _to) = ((_from + _to) / 2f, _to, at);
        return wide;
    }
}
