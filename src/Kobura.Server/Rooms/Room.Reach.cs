using System.Numerics;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// Rules for taking the map's things and students. Whoever takes one moves it for all players.
public sealed partial class Room
{
    /// <summary>Games allow only a few metres. The rest is for outdated positions of fast players.</summary>
    private const float ReachMetres = 20f;

    private const int MostStoredPositions = 2000;

    // Positions at which players last left things of the map, by the things' names.
    private readonly Dictionary<string, Vector3> _left = [];

    /// <summary>Things must be near the player. Students can be anywhere, unless another player keeps them.</summary>
    private bool MayTake(Member member, Thing wanted)
    {
        if (wanted.MapName is not { } name)
        {
            return true;
        }

        var own = PlaceOf(member.Number);
        var told = _things.WithMapNameOf(wanted);
        if (wanted.Template == MapThings.StudentTemplate)
        {
            return !Array.Exists(told, t => IsWithAnother(member, own, t));
        }

        Vector3?[] places = [MapThings.PlaceIn(name), _left.TryGetValue(name, out var left) ? left : null, .. told.Select(static t => (Vector3?)t.Place)];
        return _left.Count >= MostStoredPositions || Array.TrueForAll(places, static p => p is null) || Array.Exists(places, p => p is { } place && IsNear(own, place));
    }

    /// <summary>
    /// Whether another player near the student keeps her. If she is busy with that player, only the host can take her. If that player has merely
    /// taken her before, anybody near her can.
    /// </summary>
    private bool IsWithAnother(Member member, Vector3? own, Thing student)
    {
        int leader = student.Owner == 0 ? _masterNumber : student.Owner;
        return leader != member.Number && IsNear(PlaceOf(leader), student.Place)
            && (student.IsBusyWithPlayer ? !IsHost(member) : student.Owner != 0 && !IsNear(own, student.Place));
    }

    private void TakeFromOthers(Thing taken)
    {
        foreach (var last in _things.WithMapNameOf(taken).Where(t => t != taken && t.Owner != 0))
        {
            Forget(last);
            TellAll(c => c.ObjectDestroyed(last.Id));
        }
    }

    private Vector3? PlaceOf(int player) => _things.AvatarOf(player)?.Place;

    // Ignores heights, since the positions in the names of cars and some other things have the height 0.
    private static bool IsNear(Vector3? who, Vector3 place) => who is { } at && new Vector2(at.X - place.X, at.Z - place.Z).Length() < ReachMetres;
}
