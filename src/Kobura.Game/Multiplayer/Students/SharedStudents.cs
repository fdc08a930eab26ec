using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>Sees to it, in the master's game, that each student of the map is tied to the room.</summary>
[PartOf(Home.Room)]
public sealed class SharedStudents : Component
{
    private const float LookEvery = 1f;

    /// <summary>So many are told at a time, so that no newcomer holds the others up.</summary>
    private const int Together = 12;

    private float _untilLook;

    private RoomWorld Room { get; set; } = null!;

    protected override void OnWake() => Room = World.First<RoomWorld>()!;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || !Room.Client.IsMaster)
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
        foreach (var mind in World.All<Mind>().Where(m => SharedStudent.IsStudent(m) && !names.Contains(m.Object.Name)).Take(Together))
        {
            var at = mind.Transform;
            Room.Make(StudentTemplate.Name, at.Position, at.Rotation, [mind.Object.Name], ofRoom: true);
        }
    }
}
