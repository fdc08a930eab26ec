using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>
/// Synchronizes the map's students with the room. The master's game does it for all. A student who appears only for one player, such as for a
/// quest, is synchronized by that player's game.
/// </summary>
[PartOf(Home.Room)]
public sealed class SharedStudents : Component
{
    private const float LookEvery = 1f;

    // More at once would delay other messages.
    private const int Together = 12;

    // The master's game has sent all students by then.
    private const double SecondsToTell = 8d;

    private readonly Dictionary<Mind, double> _untied = [];
    private float _untilLook;

    private RoomWorld Room { get; set; } = null!;

    protected override void OnWake() => Room = World.First<RoomWorld>()!;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        var tied = World.All<SharedStudent>();
        foreach (var gone in tied.Where(static s => s.Student is null && s.View.IsMine))
        {
            Room.Remove(gone.View);
        }

        var names = tied.Select(static s => s.Who).ToHashSet();
        var untied = World.All<Mind>().Where(m => SharedStudent.IsStudent(m) && !names.Contains(m.Object.Name)).ToArray();
        foreach (var mind in untied.Where(m => Room.Client.IsMaster || IsLeftOut(m)).Take(Together))
        {
            var at = mind.Transform;
            Room.Make(StudentTemplate.Name, at.Position, at.Rotation, [mind.Object.Name], ofRoom: Room.Client.IsMaster);
        }

        foreach (var old in _untied.Keys.Except(untied).ToArray())
        {
            _untied.Remove(old);
        }
    }

    private bool IsLeftOut(Mind mind)
    {
        _untied.TryAdd(mind, World.Time.Now);
        if (mind.Nature != Nature.Student || World.Time.Now <= _untied[mind] + SecondsToTell)
        {
            return false;
        }

        // The room may refuse a student. Then she exists only in this game until the next attempt.
        _untied[mind] = World.Time.Now;
        return true;
    }
}
