using System.Numerics;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// Whoever takes one of the map's things or students moves it for all, so they have to be near it.
public sealed partial class Room
{
    /// <summary>Metres. A game reaches a few; the others are for what moves fast, as it was told last.</summary>
    private const float Reach = 20f;

    private const int MostLeft = 2000;

    // Of the room's students a guest can lead one in so many, or a few where there aren't many.
    private const int ShareOfStudents = 3, FewStudents = 2;

    // Students whom a guest can bring along, or have come from afar.
    private const int MostBrought = 4;

    // Where things lie whose last mover has left the room.
    private readonly Dictionary<string, Vector3> _left = [];

    private bool MayTake(Member member, Thing wanted)
    {
        if (wanted.MapName is not { } name)
        {
            return true;
        }

        var own = PlaceOf(member.Number);
        var told = _things.Like(wanted);
        if (wanted.Template == MapThings.Student)
        {
            return !Array.Exists(told, t => IsWithAnother(member, own, t))
                && (member.Number == _master || told.Length == 0 || Array.Exists(told, t => IsNear(own, t.Place))
                    || _things.Of(member.Number).Count(static t => t.Template == MapThings.Student) < MostBrought);
        }

        Vector3?[] places = [MapThings.PlaceIn(name), _left.TryGetValue(name, out var left) ? left : null, .. told.Select(static t => (Vector3?)t.Place)];
        return _left.Count >= MostLeft || Array.TrueForAll(places, static p => p is null) || Array.Exists(places, p => p is { } place && IsNear(own, place));
    }

    /// <summary>They come from afar to whoever wants something of them, but not away from somebody else; and whoever follows somebody goes with no other guest.</summary>
    private bool IsWithAnother(Member member, Vector3? own, Thing student)
    {
        int leader = student.Owner == 0 ? _master : student.Owner;
        return leader != member.Number && IsNear(PlaceOf(leader), student.Place)
            && (student.Follows ? !MayTidy(member) : student.Owner != 0 && !IsNear(own, student.Place));
    }

    /// <summary>Whether a guest brings somebody whom the room doesn't have, such as for a quest: a few, and only where guests may change something.</summary>
    private RoomRefusal WeighNewcomer(Member member, Thing thing)
    {
        if (!IsLedByGuest(thing) || IsOfRoom(thing))
        {
            return RoomRefusal.None;
        }

        return _properties[RoomKeys.NoBuilding] is true && !MayRule(member) ? RoomRefusal.NotMaster
            : _things.Of(thing.Owner).Count(t => t.Template == MapThings.Student && !IsOfRoom(t)) >= MostBrought ? RoomRefusal.TooMuch
            : RoomRefusal.None;
    }

    private bool IsOfRoom(Thing student) => Array.Exists(_things.Like(student), static t => t.Owner == 0);

    /// <summary>Who moved it before does so no more.</summary>
    private void TakeFromOthers(Thing taken)
    {
        foreach (var last in _things.Like(taken).Where(t => t != taken && t.Owner != 0))
        {
            Forget(last);
            TellAll(c => c.ObjectDestroyed(last.Id));
        }
    }

    private bool IsLedByGuest(Thing thing) => thing is { Template: MapThings.Student, Owner: not 0 } && thing.Owner != _master;

    /// <summary>Whoever asks too many students to come along loses those who are farthest away: they go on with their day in the master's game.</summary>
    private void LeaveMostToOthers(Thing taken)
    {
        var ofRoom = _things.Of(0).Where(static t => t.Template == MapThings.Student).Select(static t => t.MapName).ToHashSet();
        var led = _things.Of(taken.Owner).Where(t => t.Template == taken.Template && ofRoom.Contains(t.MapName)).ToList();
        var leader = PlaceOf(taken.Owner) ?? taken.Place;
        foreach (var left in led.Where(t => t != taken).OrderByDescending(t => Vector3.Distance(t.Place, leader))
            .Take(led.Count - Math.Max(FewStudents, ofRoom.Count / ShareOfStudents)).ToArray())
        {
            Forget(left);
            TellAll(c => c.ObjectDestroyed(left.Id));
        }
    }

    private Vector3? PlaceOf(int player) => _things.AvatarOf(player)?.Place;

    // Heights don't count: not all of them are known.
    private static bool IsNear(Vector3? who, Vector3 place) => who is { } at && new Vector2(at.X - place.X, at.Z - place.Z).Length() < Reach;
}
