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
    private const float CheckSeconds = 1f;

    private const int MostStudentsAtOnce = 12;

    private const double MasterWaitSeconds = 8d;

    private readonly Dictionary<Mind, double> _unsharedSince = [];
    private float _untilCheck;

    private RoomWorld Room { get; set; } = null!;

    protected override void OnWake() => Room = World.First<RoomWorld>()!;

    protected override void OnFrame(float seconds)
    {
        _untilCheck -= seconds;
        if (_untilCheck > 0f)
        {
            return;
        }

        _untilCheck = CheckSeconds;
        var tied = World.All<SharedStudent>();
        foreach (var gone in tied.Where(static s => s.Student is null && s.View.IsMovedHere))
        {
            Room.Remove(gone.View);
        }

        var names = tied.Select(static s => s.Who).ToHashSet();
        var untied = World.All<Mind>().Where(m => SharedStudent.IsSynchronized(m) && !names.Contains(m.Object.Name)).ToArray();
        foreach (var mind in untied.Where(m => Room.Client.IsMaster || IsLeftOut(m)).Take(MostStudentsAtOnce))
        {
            var at = mind.Transform;
            Room.Make(StudentTemplate.Name, at.Position, at.Rotation, [mind.Object.Name], ofRoom: Room.Client.IsMaster);
        }

        foreach (var old in _unsharedSince.Keys.Except(untied).ToArray())
        {
            _unsharedSince.Remove(old);
        }
    }

    private bool IsLeftOut(Mind mind)
    {
        _unsharedSince.TryAdd(mind, World.Time.Now);
        if (mind.Nature != Nature.Student || World.Time.Now <= _unsharedSince[mind] + MasterWaitSeconds)
        {
            return false;
        }

        // The room may refuse a student. Then she exists only in this game until the next attempt.
        _unsharedSince[mind] = World.Time.Now;
        return true;
    }
}
